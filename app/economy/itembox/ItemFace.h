#pragma once

#include "engine/assets/Element.h"
#include "engine/time/DateTime.h"
#include "engine/ui/Image.h"

namespace Zorvan {

struct ItemDetails;
struct MasterItem;

// An item's picture with the marks that tell what comes with it: an emote, music, an NFT.
//   ELEMENT(ItemFace, _itemFace);
//   _itemFace->Show(copy);
class ItemFace : public Component {
 public:
  // An item that the master data does not know shows nothing.
  void Show(const ItemDetails& copy);
  void Show(const MasterItem& item);

 protected:
  void OnCreate() override;

 private:
  void ShowMarks(const MasterItem& item, DateTime createdAt);

  ELEMENT(Image, _thumbnail);
  ELEMENT(SceneObject, _nftIcon);
  ELEMENT(SceneObject, _emoteIcon);
  ELEMENT(SceneObject, _groupEmoteIcon);
  ELEMENT(SceneObject, _bgmIcon);
};

}  // namespace Zorvan
