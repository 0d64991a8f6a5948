#pragma once

#include "app/economy/itembox/ItemBoxScrollData.h"
#include "app/economy/itembox/ItemBoxTabs.h"
#include "app/economy/itembox/ItemFace.h"
#include "app/economy/itembox/PresentUserSelectDialog.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// An item of the item box, with all that belongs to it and the way to give it to a friend.
class OriginalItemDetailDialog : public BaseDialog<OriginalItemDetailDialog> {
 public:
  struct Argument {
    ItemBoxScrollData Data;
    ItemBoxTab TabType = ItemBoxTab::Receive;
  };
  struct Result {
    bool IsPresentSent = false;
    // For dialogs that leave the giving or discarding to their opener; this one does both itself.
    std::string PresentCharacterId;
    bool IsDelete = false;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  void ShowLabels();
  void ShowTags(const MasterItem& item);
  void ShowDates(const MasterItem& item);
  bool CanBeGiven() const;
  // What has become too old to be given can be thrown away.
  void OfferDiscard();
  Task<> DiscardAsync(std::vector<ItemDetails> expired);
  void OpenPresentDialog();
  void OnSelectUser(const PresentUserData& user, PresentUserChoice choice);
  Task<> SendPresentAsync(PresentUserData user);

  Argument _argument;
  Ref<PresentUserSelectDialog> _userSelect;

  ELEMENT(ItemFace, _itemFace);
  ELEMENT(Text, _itemName);
  ELEMENT(Text, _itemType);
  ELEMENT(Text, _explanation);
  ELEMENT(Text, _itemCountText);
  ELEMENT(Text, _itemCount);
  ELEMENT(Text, _expiryDateText);
  ELEMENT(Text, _bgmExpirationDateText);
  ELEMENT(SceneObject, _presentIcon);
  ELEMENT(SceneObject, _tags);
  ELEMENT(SceneObject, _tagLive);
  ELEMENT(SceneObject, _tagMeetAndGreet);
  ELEMENT(SceneObject, _tagGallery);
  ELEMENT(Text, _tagLiveText);
  ELEMENT(Text, _tagMeetAndGreetText);
  ELEMENT(Text, _tagGalleryText);
  ELEMENT(Button, _discardButton);
  ELEMENT(Button, _eventInfoButton);
  ELEMENT(Button, _presentButton);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
