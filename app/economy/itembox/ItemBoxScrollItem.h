/*
 * Holds the elements of one row and the steps that fill them. New data comes in through
 * OnUpdateItemData, which hands it on to ShowPresent, ShowDates and ShowTags; each of these looks
 * after its own group of elements.
 */
#pragma once

#include "app/economy/itembox/ItemBoxScrollData.h"
#include "app/economy/itembox/ItemFace.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// An item or a present in the list of the item box, with all that there is to say of it.
class ItemBoxScrollItem : public ScrollItemBase<ItemBoxScrollData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const ItemBoxScrollData& data) override;

 private:
  void ShowPresent(const ItemBoxScrollData& data);
  void ShowDates(const ItemBoxScrollData& data);
  void ShowTags(const ItemBoxScrollData& data);

  ELEMENT(ItemFace, _itemFace);
  ELEMENT(Text, _itemName);
  ELEMENT(Text, _itemType);
  ELEMENT(Text, _itemCount);
  ELEMENT(Text, _from);
  ELEMENT(Text, _message);
  ELEMENT(Text, _giftItemExpiryDate);
  ELEMENT(Text, _bgmExpirationText);
  // Holds the tags as a group and is active only if at least one of the three below is.
  ELEMENT(SceneObject, _tags);
  ELEMENT(SceneObject, _tagLive);
  ELEMENT(SceneObject, _tagMeetAndGreet);
  ELEMENT(SceneObject, _tagGallery);
  ELEMENT(Text, _liveTagText);
  ELEMENT(Text, _meetAndGreetTagText);
  ELEMENT(Text, _galleryTagText);
  // Active for presents only; _dateDelete is written only then.
  ELEMENT(SceneObject, _rootReceiveInfo);
  ELEMENT(Text, _dateDelete);
  ELEMENT(Button, _receiveButton);
  ELEMENT(Button, _eventInfoButton);
  // Active only for a stamp card that is already owned.
  ELEMENT(SceneObject, _stampCard);
  ELEMENT(Button, _itemDetailButton);
  ELEMENT(SceneObject, _presentIcon);
  // Active while the row can't be chosen.
  ELEMENT(SceneObject, _blocker);
};

}  // namespace Zorvan
