/*
 * Declares the dialogs that accompany the purchase of a currency pack. Arguments carry text that
 * is ready to show, so the dialogs know nothing of packs or their records. Two of them take their
 * behaviour from ShopDialog, while the other two derive from BaseDialog directly and so do not get
 * its consent to closing by the back key.
 */
#pragma once

#include "app/economy/shop/buying/LegalLinks.h"
#include "app/economy/shop/buying/ShopDialog.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Whether to buy a pack.
class ElShopConfirmDialog : public ShopDialog<ElShopConfirmDialog> {
 public:
  struct Argument {
    // Despite the name this holds the amount, such as "×1200", as ElShopView builds it.
    std::string ItemName;
    // With currency sign and digit grouping, such as "¥1,200".
    std::string Price;
  };
  struct Result {
    // Only the purchase button makes it true; cancel hands back this default.
    bool IsDecide = false;
  };

 protected:
  void Initialize(const Argument& argument);

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _itemName);
  ELEMENT(Text, _dialogMsgText);
  ELEMENT(Text, _priceTitleText);
  ELEMENT(Text, _price);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _decideButton);
  ELEMENT(LegalLinks, _legalLinks);
};

// A pack was bought.
class ElShopChangedDialog : public ShopDialog<ElShopChangedDialog> {
 public:
  struct Argument {
    std::string ItemName;
  };

 protected:
  void Initialize(const Argument& argument);

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _itemName);
  ELEMENT(Text, _dialogMsgText);
  ELEMENT(Button, _decideButton);
};

// What minors may spend; once on each device.
class ElShopInformationDialog : public BaseDialog<ElShopInformationDialog> {
 public:
  struct Result {
    // There is nothing to refuse.
    bool SelectOK = true;
  };

 protected:
  void Initialize();

 private:
  ELEMENT(Text, _informationText);
  ELEMENT(Text, _purchaseInformationText);
  ELEMENT(Text, _purchaseAgeText);
  ELEMENT(Text, _purchaseMonthlyLimitText);
  ELEMENT(Button, _termOfServiceButton);
  ELEMENT(Button, _nextButton);
};

// A pack that is above what the user may still spend this month.
class PurchaseLimitConfirmationDialog : public BaseDialog<PurchaseLimitConfirmationDialog> {
 public:
  struct Argument {
    // Digits alone, as Initialize puts the yen sign in front.
    std::string BeforeLestLimit;
  };
  // Stated here because this class does not inherit the options of ShopDialog.
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  ELEMENT(Text, _purchaseRestrictionsConfirmationText);
  ELEMENT(Text, _purchaseRestrictionMessageText);
  ELEMENT(Text, _remainingPurchaseAmountText);
  ELEMENT(Text, _beforeLestLimit);
  ELEMENT(Button, _okButton);
};

}  // namespace Zorvan
