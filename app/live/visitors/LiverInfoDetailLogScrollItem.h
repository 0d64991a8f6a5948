/*
 * Wraps a history entry from the server together with its converted date, and declares the list
 * item that draws it.
 */
#pragma once

#include "app/api/ops/liver/LiverVisitorRecords.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/time/DateTime.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A visit or a gift of one visitor.
class LiverInfoDetailLogScrollData {
 public:
  explicit LiverInfoDetailLogScrollData(LiverHistory history);

  EnumUserInteractionType UserInteractionType() const { return _liverHistory.Type; }
  std::string Name() const { return _liverHistory.GiftedItemName; }
  std::int32_t El() const { return _liverHistory.EL; }
  // In the device's time.
  DateTime Date;

  bool operator==(const LiverInfoDetailLogScrollData&) const = default;

 private:
  // Has to stay declared after Date: members are initialised in the order of declaration, and the
  // constructor reads CreatedAt for Date before it moves the entry in here.
  LiverHistory _liverHistory;
};

class LiverInfoDetailLogScrollItem : public ScrollItemBase<LiverInfoDetailLogScrollData> {
 protected:
  void OnUpdateItemData(const LiverInfoDetailLogScrollData& data) override;

 private:
  ELEMENT(Text, _textDate);
  ELEMENT(Text, _textName);
  ELEMENT(Text, _textGift);
};

}  // namespace Zorvan
