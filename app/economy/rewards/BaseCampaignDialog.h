#pragma once

#include "app/ui/dialogs/DerivedDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// Base of the notices of a campaign: a picture that says it all, and buttons below it.
class BaseCampaignDialog : public BaseDialog<BaseCampaignDialog> {
 public:
  struct Argument {
    std::string AssetAddress;
  };
  struct Result {
    bool SelectOK = false;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }
  virtual void InitializeChild() {}

  ELEMENT(Image, _promotionImage);
  ELEMENT(Button, _okButton);
};

}  // namespace Zorvan
