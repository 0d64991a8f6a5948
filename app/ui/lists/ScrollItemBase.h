#pragma once

#include <concepts>
#include <optional>
#include <utility>

#include "app/ui/lists/RecyclingScroll.h"
#include "engine/assets/Element.h"
#include "engine/assets/Template.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Callback.h"
#include "engine/core/Cancel.h"
#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/IShowsOneOfMany.h"

namespace Zorvan {

// The view of one row in a list. A row is a plain record with all that its view shows and does:
//   struct FriendRow {
//     std::string Name;
//     Callback<void()> OnOpen;
//   };
//   class FriendItem : public ScrollItemBase<FriendRow> {
//     void OnUpdateItemData(const FriendRow& row) override { _nameText->SetPlainText(row.Name); }
//     ELEMENT(Text, _nameText);
//   };
template <class TData>
class ScrollItemBase : public Component, public ITemplateForm, public IShowsOneOfMany {
 public:
  using Data = TData;

  // Also a row that equals the shown one is bound again: its look may follow a mode or the language.
  void UpdateItemData(const TData& data) {
    Owner()->SetActive(true);
    _rowLife.Cancel();
    _rowLife = CancelSource();
    _data = data;
    const auto pressed = std::exchange(_pressed, nullptr);
    const AtEnd shown([&] { _pressed = pressed; });
    OnUpdateItemData(*_data);
  }
  bool Shows(const TData& data) const {
    if constexpr (std::equality_comparable<TData>) return _data == data;
    return false;
  }
  void Hide() { Owner()->SetActive(false); }
  // The row that it shows. In what a button does after its bounce, the one that was pressed: the
  // list may have been filled anew meanwhile.
  const std::optional<TData>& Row() const { return _pressed ? *_pressed : _data; }
  Callback<void()> ForShown(Callback<void()> action) override {
    return [this, action = std::move(action), row = _data] {
      const auto before = std::exchange(_pressed, &row);
      const AtEnd done([&] { _pressed = before; });
      action();
    };
  }

  TemplateForm GetTemplateForm() const override { return TemplateForm::Row; }

 protected:
  // Fills in everything that depends on the row: the view has mostly shown another one before.
  virtual void OnUpdateItemData(const TData& data) = 0;
  // Cancelled when the view gets another row; for pictures that are still loading.
  CancelToken RowToken() const { return _rowLife.Token(); }
  // Tells the list that the row takes another size from now on.
  void SizeChanged() {
    if (auto* list = GetInParents<RecyclingScroll>()) list->SizesChanged();
  }
  void OnDestroyed() override { _rowLife.Cancel(); }

 private:
  std::optional<TData> _data;
  // While its action runs.
  const std::optional<TData>* _pressed = nullptr;
  CancelSource _rowLife;
};

}  // namespace Zorvan
