#pragma once

#include <vector>

#include "app/ui/lists/PlainList.h"
#include "app/world/move/menu/MoveScrollItem.h"

namespace Zorvan {

// One list of the move menu. It is built anew when a row turns out to be over.
template <class TItem>
class MoveScrollView : public PlainList<TItem> {
 public:
  using Row = typename TItem::Data;

  UiEvent<const Row&> OnSelectScrollItem;

  void SetUp(std::string rowTemplate, std::vector<Row> (*buildData)()) {
    _buildData = buildData;
    this->Items.Template = std::move(rowTemplate);
    this->Items.OnItemCreated = [this](TItem& item) {
      item.OnItemSelected.AddListener([this](const Row& row) { OnSelectScrollItem.Invoke(row); });
      item.OnItemExpired.AddListener([this](const Row&) { Refresh(); });
    };
  }
  void Refresh() { this->SetRows(_buildData()); }
  void SetButtonsEnable(bool isEnable) {
    for (int i = 0; i < std::ssize(this->Rows()); ++i) this->ItemOf(i)->SetButtonEnable(isEnable);
  }

 private:
  std::vector<Row> (*_buildData)() = nullptr;
};

}  // namespace Zorvan
