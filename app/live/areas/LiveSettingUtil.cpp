#include "app/live/areas/LiveSettingUtil.h"

#include "app/masterdata/ServerDateTime.h"

namespace Zorvan {

namespace {

constexpr TimeSpan CityOffset = TimeSpan::FromHours(9);
constexpr TimeSpan ResetTime = TimeSpan::FromHours(5);

}  // namespace

DateTime LiveSettingUtil::GetRoomResetAt(DateTime roomUseStartAt) {
  DateTime reset = roomUseStartAt.Date() + ResetTime;
  if (reset <= roomUseStartAt) reset = reset.AddDays(1);
  return reset - TimeSpan{1};
}

DateTime LiveSettingUtil::CityTime() { return ToCityTime(ServerDateTime::Now()); }

DateTime LiveSettingUtil::ToCityTime(DateTime time) {
  return DateTime((time.ToUtc() + CityOffset).Ticks());
}

std::string LiveSettingUtil::ToText(DateTime cityTime) {
  const DateTime now = ServerDateTime::Now();
  const bool isInCity = now.ToLocal() == ToCityTime(now);
  return cityTime.Format("yyyy/MM/dd HH:mm:ss") + (isInCity ? "" : " (JST)");
}

}  // namespace Zorvan
