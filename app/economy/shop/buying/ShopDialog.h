#pragma once

#include "app/api/ops/shop/ShopRecords.h"
#include "app/ui/dialogs/BaseDialog.h"

namespace Zorvan {

// Buys so many packages; a dialog below it that is done with is closed by whoever buys.
using BuyPackages = std::function<Task<>(int count)>;

// The dialogs of the shop lie on top of each other; back closes one after the other.
template <class T>
class ShopDialog : public BaseDialog<T> {
 public:
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  bool CanCloseByBackKey() const override { return true; }
};

}  // namespace Zorvan
