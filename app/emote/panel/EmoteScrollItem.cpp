/*
 * Draws one emote as a tile and passes a tap on to the callback in its row. The list hands a tile
 * new data through OnUpdateItemData, so each part is set anew there and nothing of the former
 * emote remains.
 */
#include "app/emote/panel/EmoteScrollItem.h"

#include <optional>

#include "app/masterdata/controllers/MasterAvatarMotionController.h"
#include "app/masterdata/tables/MotionTables.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void EmoteScrollItem::OnCreate() {
  _button->AddClickSeEvent(Se::Ok);
  _button->OnClick.AddListener([this] { OnClickButton(); });
}

void EmoteScrollItem::OnClickButton() {
  // A tile without a row ignores the tap.
  if (const std::optional<EmoteScrollData> row = Row()) row->OnSelected(*row);
}

void EmoteScrollItem::OnUpdateItemData(const EmoteScrollData& data) {
  Owner()->SetName("emote" + std::to_string(data.Data.id));
  // The picture of the item that is spent takes precedence over the emote's own thumbnail.
  const std::string address =
      data.Data.icon_flag ? data.ItemIconName.value_or(data.Data.thumbnail_address) : "";
  PictureSlot::Show(_icon, PictureSource::Asset(address));
  const MasterAvatarMotion* motion = data.Data.GetAvatarMotion();
  _emoteName->SetText(motion ? MasterAvatarMotionExtensions::LocalizedMotionName(*motion) : "");
  _newIcon->SetActive(data.IsNew);
  _groupIcon->SetActive(data.Data.IsGroupEmote());
  // Emotes that cost no item have 0 here and show no count.
  _valueObject->SetActive(data.Value >= 1);
  _valueText->SetText("× " + std::to_string(data.Value));
}

}  // namespace Zorvan
