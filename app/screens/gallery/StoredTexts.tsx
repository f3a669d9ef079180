/*
 * Feeds stored HTML to `RichText` in three ways: a long post with many kinds of tags, a short text
 * with `breaks`, and a caption limited to two lines. There is no state; the long post is put
 * together once, when the module loads.
 */
import { StyleSheet } from 'react-native';
import { storedPicture } from '@/foundation/storedPicture';
import { Card } from '@/ui/Card';
import { RichText } from '@/ui/RichText';

/**
 * Mixes Latin and Khmer text and nests an ordered list inside a list item. The line ends of this
 * template literal are part of the string and reach `RichText` as white space between tags. The
 * image address is inserted unescaped, so it must not contain a double quote, which would end the
 * `src` attribute early.
 */
const news = `<h2>Science fair · ពិព័រណ៍វិទ្យាសាស្ត្រ</h2>
<p>Bring <b>one question</b>, <i>one experiment</i> and <u>one poster</u>. H<sub>2</sub>O rises 10<sup>3</sup> mm.<br>The
<a href="https://school.example/fair">whole plan</a> is on the school’s page, <span style="color: #DA2427">in red</span>
what is due on the 1<sup>st</sup>.</p>
<p>សូមនាំមកនូវ<b>សំណួរមួយ</b> ពិសោធន៍មួយ និងផ្ទាំងរូបភាពមួយ។ ពិព័រណ៍ចាប់ផ្តើមម៉ោង 8 ព្រឹក នៅទីធ្លាសាលា។</p>
<ul><li>Paper, a ruler and a pencil that is long enough for a line that runs over the edge of a phone</li>
<li>Water<ol><li>cold</li><li>warm</li></ol></li></ul>
<blockquote>តក់ៗ ពេញបំពង់</blockquote>
<table><tr><th>Day</th><th>Room</th></tr><tr><td>Monday</td><td>Library</td></tr><tr><td>អង្គារ</td><td>បន្ទប់ 12</td></tr></table>
<img alt="The library" src="${storedPicture('samples/photo-library.jpg')}"><hr><p style="text-align: center">See you there!</p>`;

/**
 * The caption repeats a sentence of 44 characters six times, 264 in all, which is more than two
 * lines hold on a phone, so `numberOfLines` has something to cut.
 */
export const StoredTexts = () => (
  <>
    <Card style={styles.card}>
      <RichText html={news} />
    </Card>
    <Card style={styles.card}>
      <RichText html="<p>Three lines<br>of a post<br>ដែលសិស្សសរសេរ</p>" breaks />
    </Card>
    <Card style={styles.card}>
      <RichText
        html={`<p>${'A long caption that is cut after two lines. '.repeat(6)}</p>`}
        numberOfLines={2}
        kind="note"
      />
    </Card>
  </>
);

const styles = StyleSheet.create({ card: { flexDirection: 'column', alignItems: 'stretch' } });
