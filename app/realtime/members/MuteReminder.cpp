/*
 * Counts the muted remote members and, while there are any, sends the mute event at intervals. The
 * count is taken anew when a mute state changes or a member leaves, and its value starts or stops
 * a single loop. That loop reads _remindTime on each pass, so the deadline can move without a
 * restart.
 */
#include "app/realtime/members/MuteReminder.h"

#include <algorithm>

#include "app/realtime/avatars/LiveCustomEvent.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

DateTime Now() {
  return App::Current().Time().WallClock();
}
DateTime NextRemindTime() {
  return Now() + TimeSpan::FromMinutes(3);
}

}  // namespace

MuteReminder::MuteReminder(LiveSessionMemberManager& members) : _memberManager(members) {
  _mutedCount.Subscribe(_subscriptions, [this](int count) {
    count < 1 ? StopReminderIfNeed() : StartReminderIfNeed();
  });
  members.MemberJoinedObservable().Subscribe(_subscriptions,
                                             [this](const Ref<NetworkAvatarModel>& member) {
                                               if (!member->HasStateAuthority())
                                                 ObserverMuteState(*member);
                                             });
  // The manager removes a member before it announces the leaving, so the new count no longer
  // includes it.
  members.MemberLeftObservable().Subscribe(_subscriptions, [this] { CountRemoteMuted(); });
}

void MuteReminder::ObserverMuteState(NetworkAvatarModel& model) {
  model.IsMuteObservable().Subscribe(_subscriptions, [this] { CountRemoteMuted(); });
}

void MuteReminder::CountRemoteMuted() {
  _mutedCount.Set(static_cast<int>(std::ranges::count_if(
      _memberManager.RemoteMembers(), [](const auto& member) { return member->IsMute(); })));
}

void MuteReminder::StartReminderIfNeed() {
  // A second mute two minutes after the first moves the reminder from minute three to minute five,
  // as the change itself has just been announced or seen.
  _remindTime = NextRemindTime();
  if (!_reminding) RemindAsync(_reminding.emplace().Token()).Forget();
}

void MuteReminder::StopReminderIfNeed() {
  // Emptying the optional lets the next mute start a new loop with a fresh token.
  if (auto reminding = std::exchange(_reminding, std::nullopt)) reminding->Cancel();
}

Task<> MuteReminder::RemindAsync(CancelToken token) {
  while (true) {
    co_await WaitUntil([this] { return Now() >= _remindTime; }, token);
    LiveCustomEvent::InvokeMuteUserEvent();
    _remindTime = NextRemindTime();
  }
}

}  // namespace Zorvan
