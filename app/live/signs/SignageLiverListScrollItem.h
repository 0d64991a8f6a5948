#pragma once

#include "app/api/ops/liver/LiverListRecords.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A performer in the list, with a mark while she is on the air.
class SignageLiverListScrollItem : public ScrollItemBase<LiverListRow> {
  void OnUpdateItemData(const LiverListRow& row) override {
    _inLiveIcon->SetActive(row.IsStreaming);
    _nameText->SetPlainText(row.CharacterName);
    PictureSlot::Show(_userIcon, PictureSource::UserIcon(row.IconPath));
  }

  ELEMENT(SceneObject, _inLiveIcon);
  ELEMENT(RawImage, _userIcon);
  ELEMENT(Text, _nameText);
};

}  // namespace Zorvan
