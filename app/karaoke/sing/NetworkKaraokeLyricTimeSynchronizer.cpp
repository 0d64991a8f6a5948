#include "app/karaoke/sing/NetworkKaraokeLyricTimeSynchronizer.h"

#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/AvatarAudioSourceController.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/user/UserData.h"
#include "engine/core/AtEnd.h"
#include "engine/voice/RemoteVoiceEntry.h"
#include "engine/voice/VoiceSpeaker.h"

namespace Zorvan {

namespace {

// A singer who is silent for longer than this many seconds has stopped.
constexpr double LongestSilence = 2;
// Times arrive unevenly. So much of the difference is made up in a second; a jump at once.
constexpr double CatchUp = 3, JumpMilliseconds = 300;

VoiceSpeaker* SpeakerOf(const Ref<NetworkAvatarModel>& member) {
  return member ? member->GetInChildren<VoiceSpeaker>(true) : nullptr;
}

LiveSessionMemberManager& Members() {
  return LiveSessionManager::Instance()->MemberManager();
}

}  // namespace

void NetworkKaraokeLyricTimeSynchronizer::OnCreate() {
  _drawTime.Changes().Subscribe(this, [this](float time) {
    _newestTime = time;
    _newestAt = App::Current().Time().GameTime();
  });
}

void NetworkKaraokeLyricTimeSynchronizer::Spawned() {
  _newestTime = _shownTime = _drawTime;
  _newestAt = App::Current().Time().GameTime();
  Members().MemberJoinedObservable().Subscribe(_members, [this] { SetSingerAudioSourceTo2D(); });
  Members().MemberLeftObservable().Subscribe(_members, [this] { SetSingerSpeakerVolume(); });
}

Task<> NetworkKaraokeLyricTimeSynchronizer::GetStateAuthorityAsync(CancelToken token) {
  if (!IsSpawned()) throw Canceled();
  if (HasStateAuthority()) co_return;
  _isWaitingStateAuthorityChanged = true;
  const AtEnd done([this] { _isWaitingStateAuthorityChanged = false; });
  co_await NetworkObject()->TakeStateAuthorityAsync(token);
}

Task<> NetworkKaraokeLyricTimeSynchronizer::PlayAsync(SungSong song, CancelToken token) {
  co_await GetStateAuthorityAsync(token);
  _singerId = song.SingerId;
  _drawTime = 0;
  _shownTime = _newestTime = 0;
  _reservationId = song.ReservationId;
  _isPlaying = true;
  _singerMicLatencyMs = song.SingerMicLatency;
  _singingRecordId = song.SingingRecordId;
  RPC_Play(song.ReservationId);
}

Task<> NetworkKaraokeLyricTimeSynchronizer::StopAsync(CancelToken token) {
  co_await GetStateAuthorityAsync(token);
  _drawTime = 0;
  _shownTime = 0;
  _singerId = std::string(NO_SINGER_ID);
  _isPlaying = false;
  _singingRecordId = std::string();
}

Task<> NetworkKaraokeLyricTimeSynchronizer::BroadcastSongLoadFailedAsync(CancelToken token) {
  co_await GetStateAuthorityAsync(token);
  RPC_SongLoadFailed();
}

void NetworkKaraokeLyricTimeSynchronizer::SetDrawTime(std::int64_t drawTime, float speed) {
  if (!IsSpawned() || _isWaitingStateAuthorityChanged) return;
  if (!HasStateAuthority()) {
    GetStateAuthorityAsync(LifeToken()).Forget();
    return;
  }
  _drawTime = static_cast<float>(drawTime);
  _speed = speed;
  _shownTime = static_cast<double>(drawTime);
}

void NetworkKaraokeLyricTimeSynchronizer::OnRender() {
  if (IsSinger() || !IsPlaying()) return;
  const Clock& clock = App::Current().Time();
  const double passed = std::min(clock.GameTime() - _newestAt, LongestSilence);
  const double now = _newestTime + passed * 1000 * _speed;
  _shownTime += clock.Delta() * 1000 * _speed;
  const double late = now - _shownTime;
  const bool isJump = std::abs(late) > JumpMilliseconds;
  _shownTime += isJump ? late : late * std::min(clock.Delta() * CatchUp, 1.0);
}

bool NetworkKaraokeLyricTimeSynchronizer::IsSinger() const {
  return SingerId() == MainSystem::Instance()->PlayerData->User->ID();
}

bool NetworkKaraokeLyricTimeSynchronizer::IsSingerExist() const {
  return Members().IsMemberExist(SingerId());
}

void NetworkKaraokeLyricTimeSynchronizer::SetSingerAudioSourceTo2D() {
  for (const auto& member : Members().AllMembers()) {
    auto* voice = member ? member->GetInChildren<AvatarAudioSourceController>(true) : nullptr;
    if (voice) voice->SetHeardEverywhere(member->userIdValue() == SingerId());
  }
}

void NetworkKaraokeLyricTimeSynchronizer::SetSingerSpeakerVolume() {
  const VoiceSpeaker* speaker = SpeakerOf(Members().TryGetMemberByUserId(SingerId()));
  LiveSessionManager::Instance()->Voice().LiverPlayerId.Set(
      speaker && speaker->IsLinked() ? speaker->RemoteVoice()->PlayerId
                                     : IVoiceSessionManager::DEFAULT_LIVER_PLAYER_ID);
}

void NetworkKaraokeLyricTimeSynchronizer::OnRPC_Play(PlayerRef, std::int32_t reservationId) {
  _onPlay.Publish(reservationId);
}

void NetworkKaraokeLyricTimeSynchronizer::OnRPC_SongLoadFailed(PlayerRef) {
  _onSongLoadFailed.Publish();
}

}  // namespace Zorvan
