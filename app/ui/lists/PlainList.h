#pragma once

#include <vector>

#include "app/ui/lists/RowViews.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Widget.h"

namespace Zorvan {

// A short list with a view for each of its rows, as long as they are together; for a long one there
// is LoopList.
//   ELEMENT(PlainList<TagItem>, _tagList);
//   _tagList->SetRows(tags);
template <class TItem>
class PlainList : public Widget {
 public:
  using Row = typename TItem::Data;

  RowViews<TItem> Items;

  const std::vector<Row>& Rows() const { return _rows; }
  // Views that are there already are used again.
  void SetRows(std::vector<Row> rows) {
    _rows = std::move(rows);
    while (_views.size() > _rows.size()) {
      Destroy(_views.back().Get());
      _views.pop_back();
    }
    while (_views.size() < _rows.size()) _views.push_back(Items.Create(Owner()));
    for (std::size_t i = 0; i < _rows.size(); ++i) Items.Show(*_views[i], _rows[i]);
  }
  TItem* ItemOf(int row) const { return _views.at(row)->template Get<TItem>(); }

  void BuildParts() override {
    if (Get<LayoutGroup>()) return;
    Owner()->template Add<VerticalLayoutGroup>()->Spacing = Theme::Current().SpaceSmall;
  }

 private:
  std::vector<Row> _rows;
  std::vector<Ref<SceneObject>> _views;
};

}  // namespace Zorvan
