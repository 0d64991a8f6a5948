#pragma once

#include "app/avatar/unused/AvatarShopItem.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/InputField.h"

namespace Zorvan {

// The editor's back action must not run below them.
template <class T>
class AvatarShopDialog : public BaseDialog<T> {
 public:
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }
};

// What is to be bought, what it costs and what the player has. All lines but one can be taken out.
class AvatarShopConfirmDialog : public AvatarShopDialog<AvatarShopConfirmDialog> {
 public:
  using BuyItem = AvatarShopLine;
  struct Argument {
    std::vector<BuyItem> BuyItems;
  };
  struct Result {
    bool IsDecide = false;
    bool NotEnough = false;
    std::int64_t NotEnoughPrice = 0;
    std::vector<BuyItem> Items;
  };

 protected:
  void Initialize(const Argument& argument);

 private:
  void UpdateItemList();

  ELEMENT(Text, _titleText);
  ELEMENT(SceneObject, _contents);
  ELEMENT(Text, _totalText);
  ELEMENT(Text, _totalPrice);
  ELEMENT(Text, _havePrice);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _decideButton);
  Color _baseColor;
  Result _answer;
};

// A second confirmation. What is typed does not leave it.
class AvatarShopNFTDialog : public AvatarShopDialog<AvatarShopNFTDialog> {
 public:
  struct Result {
    bool IsDecide = false;
  };

 protected:
  void Initialize();

 private:
  ELEMENT(Text, _messageText);
  ELEMENT(InputField, _inputField);
  ELEMENT(Text, _inputText);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _decideButton);
};

// What has been bought.
class AvatarShopOkDialog : public AvatarShopDialog<AvatarShopOkDialog> {
 public:
  struct Argument {
    std::vector<AvatarShopLine> BuyItems;
  };

 protected:
  void Initialize(const Argument& argument);

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(SceneObject, _contents);
  ELEMENT(Button, _okButton);
};

}  // namespace Zorvan
