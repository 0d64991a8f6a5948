#include "app/karaoke/sing/NetworkKaraokeLyricTimeSynchronizer.h"

#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "engine/voice/RemoteVoiceEntry.h"
#include "engine/voice/VoiceSpeaker.h"

namespace Zorvan {

namespace {

VoiceSpeaker* SpeakerOf(const Ref<NetworkAvatarModel>& member) {
  return member ? member->GetInChildren<VoiceSpeaker>(true) : nullptr;
}

LiveSessionMemberManager& Members() {
  return LiveSessionManager::Instance()->MemberManager();
}

}  // namespace

void NetworkKaraokeLyricTimeSynchronizer::Spawned() {
  NetworkSongClock::Spawned();
  Members().MemberLeftObservable().Subscribe(_members, [this] { SetSingerSpeakerVolume(); });
}

Task<> NetworkKaraokeLyricTimeSynchronizer::PlayAsync(SungSong song, CancelToken token) {
  co_await ChangeAsync(
      [&] {
        _singerMicLatencyMs = song.SingerMicLatency;
        _singingRecordId = song.SingingRecordId;
        Begin(song.SingerId, song.ReservationId);
      },
      token);
}

Task<> NetworkKaraokeLyricTimeSynchronizer::StopAsync(CancelToken token) {
  co_await ChangeAsync(
      [this] {
        _singingRecordId = std::string();
        End();
      },
      token);
}

void NetworkKaraokeLyricTimeSynchronizer::SetSingerAudioSourceTo2D() {
  for (const auto& member : Members().AllMembers()) {
    if (member) SetHeardEverywhere(member, member->userIdValue() == SingerId());
  }
}

void NetworkKaraokeLyricTimeSynchronizer::SetSingerSpeakerVolume() {
  const VoiceSpeaker* speaker = SpeakerOf(Members().TryGetMemberByUserId(SingerId()));
  LiveSessionManager::Instance()->Voice().LiverPlayerId.Set(
      speaker && speaker->IsLinked() ? speaker->RemoteVoice()->PlayerId
                                     : IVoiceSessionManager::DEFAULT_LIVER_PLAYER_ID);
}

}  // namespace Zorvan
