/*
 * Keeps one song position in step for a whole room. The performer writes time, speed, performer
 * and reservation into replicated slots; the others note when a time arrived, and OnRender carries
 * it on frame by frame into _shownTime, which Time() reads. IsPlaying holds only while the
 * followed queue's turn matches the reservation in the slots, so nothing counts as playing before
 * Follow. A change of performer, reservation, queue, members or speakers leads to RouteVoices,
 * which moves the privilege of being heard everywhere to the current performer.
 */
#include "app/karaoke/sing/NetworkSongClock.h"

#include "app/karaoke/rooms/NetworkKaraokeReservationSynchronizer.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/AvatarAudioSourceController.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/user/SignedIn.h"
#include "engine/core/App.h"

namespace Zorvan {

namespace {

// Who is silent for longer than this many seconds has stopped.
constexpr double LongestSilence = 2;
// Times arrive unevenly. So much of the difference is made up in a second; a jump at once.
constexpr double CatchUp = 3, JumpMilliseconds = 300;

// Passes over a user who is no member or whose voice object is not there yet. RouteVoices runs
// again when a member joins or a speaker is linked, and makes up for it.
void SetHeardEverywhere(const std::string& userId, bool isHeardEverywhere) {
  const auto* member = LiveSessionManager::Instance()->MemberManager().TryGetMemberByUserId(userId);
  auto* voice = member ? member->GetInChildren<AvatarAudioSourceController>(true) : nullptr;
  if (voice) voice->SetHeardEverywhere(isHeardEverywhere);
}

}  // namespace

void NetworkSongClock::OnCreate() {
  _song.Time.Changes().Subscribe(this, [this](float time) {
    // Zero must be taken over here: OnRender rests while the newest time is 0 and would leave the
    // old position standing.
    if (time == 0) _shownTime = 0;
    _newestTime = time;
    _newestAt = App::Current().Time().GameTime();
  });
  _song.PerformerId.Changes().Subscribe(this, [this] { RouteVoices(); });
  _song.ReservationId.Changes().Subscribe(this, [this] { RouteVoices(); });
}

void NetworkSongClock::Spawned() {
  // Who joins in mid-song begins at the time in the slots, counted as if it had arrived just now.
  _newestTime = _shownTime = _song.Time;
  _newestAt = App::Current().Time().GameTime();
  LiveSessionManager& session = *LiveSessionManager::Instance();
  const auto route = [this] { RouteVoices(); };
  session.MemberManager().MemberJoinedObservable().Subscribe(_people, route);
  session.MemberManager().MemberLeftObservable().Subscribe(_people, route);
  session.Voice().OnNewSpeakerLinked().Subscribe(_people, route);
  session.Voice().OnSpeakerUnlinked().Subscribe(_people, route);
}

void NetworkSongClock::Follow(NetworkKaraokeReservationSynchronizer* queue) {
  _queue = queue;
  queue->OnUpdatedStream().Subscribe(this, [this] { RouteVoices(); });
  RouteVoices();
}

bool NetworkSongClock::IsPlaying() const {
  return IsSpawned() && _song.IsPlaying && _queue && _queue->PlayingId() == _song.ReservationId;
}

void NetworkSongClock::RouteVoices() {
  const std::string performer = PerformerId();
  // Only a performer who is really replaced loses the privilege. The current one gets it on each
  // call, because the voice may have been linked since the last.
  if (performer != _heardEverywhere) SetHeardEverywhere(_heardEverywhere, false);
  SetHeardEverywhere(performer, true);
  _heardEverywhere = performer;
}

void NetworkSongClock::Begin(const std::string& performerId, std::int32_t reservationId) {
  _song.PerformerId = performerId;
  _song.Time = 0;
  _shownTime = _newestTime = 0;
  _song.ReservationId = reservationId;
  _song.IsPlaying = true;
  RPC_Play(reservationId);
}

void NetworkSongClock::End() {
  _song.Time = 0;
  _shownTime = 0;
  _song.PerformerId = std::string(Nobody);
  _song.IsPlaying = false;
}

Task<> NetworkSongClock::BroadcastSongLoadFailedAsync(CancelToken token) {
  if (!IsSpawned()) throw Canceled();
  if (!HasStateAuthority()) co_await NetworkObject()->TakeStateAuthorityAsync(token);
  RPC_SongLoadFailed();
}

// Made for repeated calls: one that finds the authority elsewhere only starts the takeover, those
// during it do nothing, and a later one writes. The shown time is set here too, since OnRender
// leaves the performer's own clock alone.
void NetworkSongClock::SetTime(std::int64_t time, float speed) {
  if (!IsSpawned() || _taking.IsPending()) return;
  if (!HasStateAuthority()) {
    _taking = NetworkObject()->TakeStateAuthorityAsync(LifeToken());
    return;
  }
  _song.Time = static_cast<float>(time);
  _song.Speed = speed;
  _shownTime = static_cast<double>(time);
}

void NetworkSongClock::OnRender() {
  // Also before it knows its queue, or whoever comes later would begin behind the others.
  const bool hasBegun = _song.IsPlaying && _newestTime > 0;
  if (IsPerformer() || !hasBegun) return;
  const Clock& clock = App::Current().Time();
  const double passed = clock.GameTime() - _newestAt;
  // Seconds become milliseconds of the song. From 10000 at speed 1, half a second later now is
  // 10500; after five seconds of silence it stays at 12000.
  const double now = _newestTime + std::min(passed, LongestSilence) * 1000 * _song.Speed;
  // Beside a time that stands still it would run ahead and jump back, again and again.
  if (passed < LongestSilence) _shownTime += clock.Delta() * 1000 * _song.Speed;
  const double late = now - _shownTime;
  const bool isJump = std::abs(late) > JumpMilliseconds;
  // With 100 ms to make up and a frame of 0.02 s, the share is 0.06, so 6 ms are added; 400 ms
  // would be added whole. The limit of 1 keeps a frame longer than a third of a second from
  // overshooting.
  _shownTime += isJump ? late : late * std::min(clock.Delta() * CatchUp, 1.0);
}

bool NetworkSongClock::IsMoving() const {
  return IsPlaying() && App::Current().Time().GameTime() - _newestAt < LongestSilence;
}

bool NetworkSongClock::IsPerformer() const {
  return PerformerId() == SignedIn::User().ID();
}

bool NetworkSongClock::IsPerformerExist() const {
  return LiveSessionManager::Instance()->MemberManager().IsMemberExist(PerformerId());
}

void NetworkSongClock::OnRPC_Play(PlayerRef, std::int32_t reservationId) {
  _onPlay.Publish(reservationId);
}

void NetworkSongClock::OnRPC_SongLoadFailed(PlayerRef) {
  _onSongLoadFailed.Publish();
}

}  // namespace Zorvan
