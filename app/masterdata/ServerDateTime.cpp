/*
 * Derives the server's time from the last one it told and the seconds of RealTime that have passed
 * since. SetServerTime stores that pair, Now adds the difference and keeps the sum for the rest of
 * the frame, and the other methods only convert times that are given to them.
 */
#include "app/masterdata/ServerDateTime.h"

#include <cmath>

#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

// The time on this device so long after another: its clock may have been put forward or back
// meanwhile, for the summer or the winter.
DateTime Later(DateTime time, double seconds) {
  // Rounded to whole milliseconds: 1.2346 seconds count as 1235.
  const TimeSpan passed = TimeSpan::FromMilliseconds(std::llround(seconds * 1000));
  // A local time is moved on in UTC: an hour after 01:30, in a night that skips from 02:00 to
  // 03:00, is then 03:30 and not 02:30.
  return time.GetKind() == DateTime::Kind::Local ? (time.ToUtc() + passed).ToLocal() : time + passed;
}

struct ServerClock {
  DateTime LastReceived = App::Current().Time().WallClock();
  double UpTimeAtLastReceived = App::Current().Time().RealTime();
  DateTime NowInFrame;
  std::int64_t Frame = -1;
};
const AppStatic<ServerClock> serverClock;

}  // namespace

DateTime ServerDateTime::Now() {
  const Clock& device = App::Current().Time();
  if (serverClock->Frame != device.FrameNumber()) {
    serverClock->NowInFrame = Later(serverClock->LastReceived,
                                    device.RealTime() - serverClock->UpTimeAtLastReceived);
    serverClock->Frame = device.FrameNumber();
  }
  return serverClock->NowInFrame;
}

void ServerDateTime::SetServerTime(DateTime dateTime) {
  if (dateTime == DateTime::MinValue()) return;
  // Both have to change together: with the old RealTime, the seconds before this reply would be
  // added to the new time again.
  serverClock->LastReceived = dateTime;
  serverClock->UpTimeAtLastReceived = App::Current().Time().RealTime();
}

DateTime ServerDateTime::InCity(DateTime time) {
  // Rebuilt from the shifted ticks alone: 20:00 in UTC gives 05:00 of the next day.
  return DateTime((time.ToUtc() + CityOffset).Ticks());
}

DateTime ServerDateTime::UnixTimeMillisecondsToLocalDateTime(std::int64_t unixTimeMilliseconds) {
  return DateTime::FromUnixMilliseconds(unixTimeMilliseconds, DateTime::Kind::Local);
}

}  // namespace Zorvan
