#include "app/emote/panel/EmoteScrollItem.h"

#include <optional>

#include "app/masterdata/controllers/MasterAvatarMotionController.h"
#include "app/masterdata/tables/MotionTables.h"
#include "app/ui/graphics/RemotePicture.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void EmoteScrollItem::OnCreate() {
  _button->AddClickSeEvent(Se::Ok);
  _button->OnClick.AddListener([this] { OnClickButton(); });
}

void EmoteScrollItem::OnClickButton() {
  if (const std::optional<EmoteScrollData> row = Row()) row->OnSelected(*row);
}

void EmoteScrollItem::OnUpdateItemData(const EmoteScrollData& data) {
  Owner()->SetName("emote" + std::to_string(data.Data.id));
  WaitForLoadThumbnail(data);
  const MasterAvatarMotion* motion = data.Data.GetAvatarMotion();
  _emoteName->SetText(motion ? MasterAvatarMotionExtensions::LocalizedMotionName(*motion) : "");
  _newIcon->SetActive(data.IsNew);
  _groupIcon->SetActive(data.Data.IsGroupEmote());
  _valueObject->SetActive(data.Value >= 1);
  _valueText->SetText("× " + std::to_string(data.Value));
}

void EmoteScrollItem::WaitForLoadThumbnail(const EmoteScrollData& data) {
  const std::string address =
      data.Data.icon_flag ? data.ItemIconName.value_or(data.Data.thumbnail_address) : "";
  if (address == _address && _icon->IsEnabled()) return;
  _address = address;
  // The picture of the view's last row must not stand in for this one's.
  _icon->SetEnabled(false);
  _icon->SetSprite(nullptr);
  if (address.empty()) return;
  RemotePicture::ShowAsync(_icon, address).OnEnd([item = Ref(this), address] {
    if (item && item->_address == address)
      item->_icon->SetEnabled(item->_icon->GetSprite() != nullptr);
  });
}

}  // namespace Zorvan
