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
  bool CanCloseByBackKey() const override { return !_isBuying; }

  // What can be pressed rests until the purchase is over, however it ends.
  void Buy(const BuyPackages& buy, int count, std::vector<Ref<Selectable>> controls) {
    if (_isBuying || !buy) return;
    const auto setBuying = [dialog = Ref<ShopDialog>(this), controls](bool isBuying) {
      if (!dialog) return;
      dialog->_isBuying = isBuying;
      for (const Ref<Selectable>& control : controls) control->SetInteractable(!isBuying);
    };
    setBuying(true);
    Task<> purchase = buy(count);
    purchase.OnEnd([setBuying] { setBuying(false); });
    purchase.Forget();
  }

 private:
  bool _isBuying = false;
};

}  // namespace Zorvan
