#include "app/masterdata/ServerDateTime.h"

#include <cmath>

#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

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
    const double seconds = device.RealTime() - serverClock->UpTimeAtLastReceived;
    serverClock->NowInFrame =
        serverClock->LastReceived + TimeSpan::FromMilliseconds(std::llround(seconds * 1000));
    serverClock->Frame = device.FrameNumber();
  }
  return serverClock->NowInFrame;
}

void ServerDateTime::SetServerTime(DateTime dateTime) {
  if (dateTime == DateTime::MinValue()) return;
  serverClock->LastReceived = dateTime;
  serverClock->UpTimeAtLastReceived = App::Current().Time().RealTime();
}

DateTime ServerDateTime::InCity(DateTime time) {
  return DateTime((time.ToUtc() + CityOffset).Ticks());
}

DateTime ServerDateTime::UnixTimeMillisecondsToLocalDateTime(std::int64_t unixTimeMilliseconds) {
  return DateTime::FromUnixMilliseconds(unixTimeMilliseconds, DateTime::Kind::Local);
}

}  // namespace Zorvan
