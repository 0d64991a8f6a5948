/*
 * Lists the floors, marks the current one and closes with the spawn point of the tapped row.
 */
#include "app/world/move/floors/SelectFloorOptionDialog.h"

#include <algorithm>


namespace Zorvan {

void SelectFloorOptionDialog::Initialize(const Argument& argument) {
  // Set before any tap, so the result starts as the floor that is already selected.
  SetResult({argument.SelectedSpwanPoint});
  std::vector<SelectFloorOptionData> rows = argument.SelectFloorOptionDatas;
  // Falling order, the reverse of the calling dialog's: priorities 1, 2, 3 become 3, 2, 1.
  std::ranges::stable_sort(rows, std::greater(), &SelectFloorOptionData::Priority);
  for (SelectFloorOptionData& row : rows) row.SelectedSpawnPoint = argument.SelectedSpwanPoint;
  auto& items = _selectFloorOptionScrollRect->Items;
  items.Template = "Floors/Option";
  items.OnClickRow.AddListener({this, &SelectFloorOptionDialog::OnSelectFloor});
  _selectFloorOptionScrollRect->SetRows(std::move(rows));
  PlaySe(Se::Popup);
}

void SelectFloorOptionDialog::OnSelectFloor(const SelectFloorOptionData& floorData) {
  PlaySe(Se::Select);
  CloseWith({floorData.SpawnPoint()});
}

}  // namespace Zorvan
