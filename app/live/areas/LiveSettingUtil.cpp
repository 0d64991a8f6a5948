/*
 * Works out when a registration ends and converts between moments and the city's clock readings.
 */
#include "app/live/areas/LiveSettingUtil.h"

#include "app/masterdata/ServerDateTime.h"

namespace Zorvan {

namespace {

constexpr TimeSpan ResetTime = TimeSpan::FromHours(5);

}  // namespace

DateTime LiveSettingUtil::GetRoomResetAt(DateTime roomUseStartAt) {
  DateTime reset = roomUseStartAt.Date() + ResetTime;
  // A start at 04:00 ends the same day, one at exactly 05:00 the next day. With < instead of <=,
  // the latter would end before it began.
  if (reset <= roomUseStartAt) reset = reset.AddDays(1);
  return reset - TimeSpan{1};
}

DateTime LiveSettingUtil::CityTime() { return ToCityTime(ServerDateTime::Now()); }

DateTime LiveSettingUtil::ToCityTime(DateTime time) { return ServerDateTime::InCity(time); }

DateTime LiveSettingUtil::FromCityTime(DateTime cityTime) {
  return DateTime((cityTime - ServerDateTime::CityOffset).Ticks(), DateTime::Kind::Utc);
}

bool LiveSettingUtil::IsDeviceOnCityTime() {
  const DateTime now = ServerDateTime::Now();
  return now.ToLocal() == ToCityTime(now);
}

std::string LiveSettingUtil::ToText(DateTime cityTime) {
  return cityTime.Format("yyyy/MM/dd HH:mm:ss") + (IsDeviceOnCityTime() ? "" : " (JST)");
}

}  // namespace Zorvan
