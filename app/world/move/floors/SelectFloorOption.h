/*
 * Shows one floor of the list: its name, a check mark on the current choice and the icon of the
 * sought performer, if she is there.
 */
#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "app/world/livers/SignageLiverIcon.h"
#include "app/world/move/floors/SelectFloorOptionData.h"

namespace Zorvan {

class SelectFloorOption : public ScrollItemBase<SelectFloorOptionData> {
  void OnUpdateItemData(const SelectFloorOptionData& data) override {
    _floorNoText->SetText(data.Name());
    _checkMark->SetActive(data.SelectedSpawnPoint == data.SpawnPoint());
    const LiverListRow* liver = data.SoughtLiver();
    // Switched both ways, so an item given new data does not keep an earlier floor's icon.
    _liverIcon->SetActive(liver != nullptr);
    if (liver) _liverIcon->SetData(*liver);
  }

  ELEMENT(Text, _floorNoText);
  ELEMENT(SceneObject, _checkMark);
  ELEMENT(SignageLiverIcon, _liverIcon);
};

}  // namespace Zorvan
