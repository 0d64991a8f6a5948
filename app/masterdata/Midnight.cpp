/*
 * Publishes an event when the date changes, by the city's clock or the device's. Each subject is
 * made together with its own endless task, which shares its ownership. The task notes the date,
 * waits until the clock shows another one, publishes and starts over.
 */
#include "app/masterdata/Midnight.h"

#include "app/masterdata/ServerDateTime.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Guard.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

using DayClock = DateTime (*)();

// A device that has slept through a night wakes up to one midnight, however many have passed.
Task<> WatchDaysAsync(std::shared_ptr<Subject<Unit>> midnight, DayClock now) {
  while (true) {
    const DateTime today = now().Date();
    // Any different date ends the wait, even an earlier one after the clock was set back.
    co_await WaitUntil([=] { return now().Date() != today; });
    RunGuarded([&] { midnight->Publish(); });
  }
}

std::shared_ptr<Subject<Unit>> WatchDays(DayClock now) {
  const auto midnight = std::make_shared<Subject<Unit>>();
  WatchDaysAsync(midnight, now).Forget();
  return midnight;
}

const AppStatic<std::shared_ptr<Subject<Unit>>> cityMidnight{
    [] { return WatchDays([] { return ServerDateTime::InCity(ServerDateTime::Now()); }); }};
const AppStatic<std::shared_ptr<Subject<Unit>>> deviceMidnight{
    [] { return WatchDays([] { return App::Current().Time().WallClock(); }); }};

}  // namespace

Stream<Unit>& Midnight::InCity() { return **cityMidnight; }
Stream<Unit>& Midnight::OnDevice() { return **deviceMidnight; }

}  // namespace Zorvan
