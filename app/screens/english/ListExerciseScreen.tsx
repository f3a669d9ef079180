import { type RouteProp, useRoute } from '@react-navigation/native';
import type { Routes } from '@/foundation/routes';
import { useAppNavigation } from '@/ui/navigation';
import { ExerciseItemListView } from './ExerciseItemListView';

export default function ListExerciseScreen() {
  const { goBack } = useAppNavigation();
  const { DATA, MODULE_NAME, isExercise, onPress } = useRoute<RouteProp<Routes, 'LIST_EXERCISE'>>().params;
  return (
    <ExerciseItemListView
      rows={DATA}
      title={MODULE_NAME}
      isExercise={isExercise}
      goBack={goBack}
      onSelected={(row) => {
        goBack();
        onPress(row);
      }}
    />
  );
}
