/*
 * Pairs the texts of one stream with the row that shows them, so that the row does no formatting
 * and needs no stream record.
 */
#pragma once

#include <string>

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Declared only, since this header just refers to it; the constructor's source includes the full
// record.
struct LiverStreamHistoryData;

// One stream of a day.
struct LiverHistoricalDialogScrollDataBase {
  // Needed because the constructor below takes away the implicit one.
  LiverHistoricalDialogScrollDataBase() = default;
  explicit LiverHistoricalDialogScrollDataBase(const LiverStreamHistoryData& stream);

  std::string liveTimeText;
  std::string liveNametext;
  std::string liveTotalTimeText;

  bool operator==(const LiverHistoricalDialogScrollDataBase&) const = default;
};

class LiverHistoricalRecordDialogObject
    : public ScrollItemBase<LiverHistoricalDialogScrollDataBase> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const LiverHistoricalDialogScrollDataBase& data) override;

 private:
  ELEMENT(Text, _liveTitleText);
  ELEMENT(Text, _liveTimeText);
  ELEMENT(Text, _liveTotalTimeText);
  ELEMENT(Text, _liveNameTagText);
  ELEMENT(Text, _liveTimeTagText);
  ELEMENT(Text, _totalTimeTagText);
};

}  // namespace Zorvan
