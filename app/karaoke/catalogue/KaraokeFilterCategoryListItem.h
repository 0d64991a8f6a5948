/*
 * Puts a list inside a list: a row is a category, and its filters fill a nested list under its
 * name.
 */
#pragma once

#include "app/karaoke/catalogue/KaraokeFilterListItem.h"
#include "app/ui/lists/PlainList.h"

namespace Zorvan {

struct KaraokeFilterCategoryRow {
  std::string Name;
  std::vector<UserFilterData> Filters;
};

class KaraokeFilterCategoryListItem : public ScrollItemBase<KaraokeFilterCategoryRow> {
 private:
  void OnUpdateItemData(const KaraokeFilterCategoryRow& row) override {
    _categoryText->SetText(row.Name);
    // The OnChanged callbacks travel along in the filters.
    _contentRoot->SetRows(row.Filters);
  }

  ELEMENT(Text, _categoryText);
  ELEMENT(PlainList<KaraokeFilterListItem>, _contentRoot);
};

}  // namespace Zorvan
