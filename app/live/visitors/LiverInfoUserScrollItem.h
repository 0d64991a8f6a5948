#pragma once

#include <cstdint>
#include <string>

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/time/DateTime.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// One visitor of a performer.
struct LiverInfoUserScrollData {
  // In the device's time; the first day there is for one who only sent gifts.
  DateTime LastVisit;
  std::string Name;
  std::int32_t El = 0;
  std::int32_t VisitCount = 0;
  Callback<void(const LiverInfoUserScrollData&)> OnClicked;
  std::string CharacterId;
  std::string UserId;

  bool operator==(const LiverInfoUserScrollData&) const = default;

  // "Last visit: …", with the end of the line.
  std::string LastVisitLine() const;
};

class LiverInfoUserScrollItem : public ScrollItemBase<LiverInfoUserScrollData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const LiverInfoUserScrollData& data) override;

 private:
  ELEMENT(Image, _imageIcon);
  ELEMENT(Text, _textName);
  ELEMENT(Text, _textInfo);
  ELEMENT(Button, _buttonLog);
  ELEMENT(Text, _detailButtonText);
};

}  // namespace Zorvan
