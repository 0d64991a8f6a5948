/*
 * Declares a labelled total and the list item that shows it, with a line that sets it off from the
 * next.
 */
#pragma once

#include <string>

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// One total. The number holds tags.
struct LiverInfoSummaryScrollData {
  std::string Label;
  std::string Number;
  // Set by whoever builds the rows, as the item does not know its place in the list; true hides
  // the line.
  bool IsLastScroll = false;

  bool operator==(const LiverInfoSummaryScrollData&) const = default;
};

class LiverInfoSummaryScrollItem : public ScrollItemBase<LiverInfoSummaryScrollData> {
 protected:
  void OnUpdateItemData(const LiverInfoSummaryScrollData& data) override {
    _textLabel->SetText(data.Label);
    _textNumber->SetText(data.Number);
    _line->SetActive(!data.IsLastScroll);
  }

 private:
  ELEMENT(Text, _textLabel);
  ELEMENT(Text, _textNumber);
  ELEMENT(Image, _line);
};

}  // namespace Zorvan
