/*
 * Pairs the data of one line in the news list with the item that shows it; Id isn't shown but
 * tells which notice to open.
 */
#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct NewsRow {
  std::int64_t Id = 0;
  std::string Title;
  std::string Date;

  bool operator==(const NewsRow&) const = default;
};

class NewsItem : public ScrollItemBase<NewsRow> {
 protected:
  void OnUpdateItemData(const NewsRow& row) override {
    _titleText->SetText(row.Title);
    _dateText->SetText(row.Date);
  }

 private:
  ELEMENT(Text, _dateText);
  ELEMENT(Text, _titleText);
};

}  // namespace Zorvan
