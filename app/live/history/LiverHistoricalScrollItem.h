#pragma once

#include "app/api/ops/liver/LiverStreamRecords.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A day on which the performer streamed.
struct LiverHistoricalScrollDataBase {
  LiverStreamHistorySummaryData HistoryData;

  bool operator==(const LiverHistoricalScrollDataBase&) const = default;

  // "5/12 (Sun)"
  std::string DayText() const;
  // With its caption, in two colours.
  std::string TotalTimeText() const;
};

class LiverHistoricalScrollItem : public ScrollItemBase<LiverHistoricalScrollDataBase> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const LiverHistoricalScrollDataBase& data) override;

 private:
  ELEMENT(Text, _dayText);
  ELEMENT(Text, _liveTimeText);
  ELEMENT(Button, _detailButton);
  ELEMENT(Text, _detailButtonText);
};

}  // namespace Zorvan
