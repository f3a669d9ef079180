// Metro minifies each module by itself, and the minifier chooses names by the frequency of letters in it. With the same
// letters for all modules, they resemble each other and compress better.
const minify = require('metro-minify-terser');

const letters = 'etnraiosclduhmpfgybvwkxjzqETSACRNOIPLMDFBHGUVWKYXJQZ_$';
const further = `${letters}0123456789`;

function get(number) {
  let name = letters[number % letters.length];
  for (let rest = Math.floor(number / letters.length); rest > 0; rest = Math.floor(rest / further.length)) {
    rest--;
    name += further[rest % further.length];
  }
  return name;
}

module.exports = ({ config, ...module }) =>
  minify({ ...module, config: { ...config, mangle: { ...config.mangle, nth_identifier: { get } } } });
