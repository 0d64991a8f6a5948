#pragma once

#include <concepts>
#include <optional>

#include "app/ui/lists/RecyclingScroll.h"
#include "engine/assets/Element.h"
#include "engine/assets/Template.h"
#include "engine/core/Callback.h"
#include "engine/core/Cancel.h"
#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"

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
class ScrollItemBase : public Component, public ITemplateForm {
 public:
  using Data = TData;

  // Also a row that equals the shown one is bound again: its look may follow a mode or the language.
  void UpdateItemData(const TData& data) {
    Owner()->SetActive(true);
    _rowLife.Cancel();
    _rowLife = CancelSource();
    _data = data;
    OnUpdateItemData(*_data);
  }
  bool Shows(const TData& data) const {
    if constexpr (std::equality_comparable<TData>) return _data == data;
    return false;
  }
  void Hide() { Owner()->SetActive(false); }
  // The row that it shows.
  const std::optional<TData>& Row() const { return _data; }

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
  CancelSource _rowLife;
};

}  // namespace Zorvan
