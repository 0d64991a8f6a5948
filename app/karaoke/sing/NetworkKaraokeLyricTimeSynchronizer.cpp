#include "app/karaoke/sing/NetworkKaraokeLyricTimeSynchronizer.h"

#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "engine/voice/RemoteVoiceEntry.h"
#include "engine/voice/VoiceSpeaker.h"

namespace Zorvan {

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

void NetworkKaraokeLyricTimeSynchronizer::RouteVoices() {
  NetworkSongClock::RouteVoices();
  LiveSessionManager& session = *LiveSessionManager::Instance();
  const auto* singer = session.MemberManager().TryGetMemberByUserId(SingerId());
  const auto* speaker = singer ? singer->GetInChildren<VoiceSpeaker>(true) : nullptr;
  session.Voice().LiverPlayerId.Set(speaker && speaker->IsLinked()
                                        ? speaker->RemoteVoice()->PlayerId
                                        : IVoiceSessionManager::DEFAULT_LIVER_PLAYER_ID);
}

// In the next session the singer's number is somebody else's.
void NetworkKaraokeLyricTimeSynchronizer::Despawned(SessionRunner& runner) {
  NetworkSongClock::Despawned(runner);
  if (const auto session = LiveSessionManager::Instance())
    session->Voice().LiverPlayerId.Set(IVoiceSessionManager::DEFAULT_LIVER_PLAYER_ID);
}

}  // namespace Zorvan
