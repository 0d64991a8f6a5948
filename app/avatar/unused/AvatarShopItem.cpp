#include "app/avatar/unused/AvatarShopItem.h"

#include "app/avatar/assembly/LoadFor.h"
#include "app/ui/sound/Se.h"
#include "engine/assets/Template.h"

namespace Zorvan {

AvatarShopItem* AvatarShopItem::Create(const AvatarShopLine& line, SceneObject* parent) {
  auto* row = Template::Instantiate<AvatarShopItem>("Create/AvatarShopItem", parent);
  row->Owner()->SetName("line" + std::to_string(line.ItemId));
  row->_line = line;
  row->_itemName->SetPlainText(line.ItemName);
  row->_price->SetText(std::to_string(line.Price));
  if (AssetLoader::Current().Has(line.ThumbPath)) {
    row->_itemThumbnail->SetSprite(LoadFor<Sprite>(*row->Owner(), line.ThumbPath));
    row->_itemThumbnail->SetColor(Color::White());
  }
  return row;
}

void AvatarShopItem::SetCancelButtonEvent(std::function<void()> callback) {
  _removeButton->OnClick.AddListener(std::move(callback));
  _removeButton->AddClickSeEvent(Se::Cancel);
  SetButtonActive(true);
}

}  // namespace Zorvan
