#pragma once

#include "app/karaoke/KaraokeSceneParams.h"
#include "app/karaoke/rooms/KaraokeService.h"
#include "app/realtime/session/ILiveServiceSubscriber.h"
#include "app/world/areas/MasterAreaControlSceneBase.h"

namespace Zorvan {

class Camera;
class Karaoke;
class KaraokeRoomMainView;
struct KaraokeSongSaveResultResponseResult;

// A room of the Song House: its guests share one queue and one stage.
class KaraokeRoomScene : public MasterAreaControlSceneBase,
                         public ILiveServiceSubscriber<KaraokeService> {
 public:
  using SceneParams = KaraokeRoomSceneParams;

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
  void OnFormatted() override;
  // Karaoke is sung in landscape: nothing turns the screen.
  std::optional<GlobalUISetting> GetGlobalUISetting() override;

  // --- What the city and other guests say over the moderators' channel.

  Task<> FetchRoomInfoAsync();
  // It is still this user's turn: only then can a result be theirs.
  bool IsTurnOf(const std::string& userId) const;
  void OnReceivedOtherUserSongResult(const KaraokeSongSaveResultResponseResult& songResult,
                                     float lastScore);

 protected:
  void OnCreate() override;
  void OnEachFrame() override;
  GlobalUISetting CreateGlobalUISetting() override;
  Task<LiveServiceReply> JoinSessionAsync(CancelToken token) override;
  Task<LiveServiceReply> RejoinSessionAsync(CancelToken token) override;
  bool TryLeaveFullSession() override;

 private:
  Task<> SetUpAfterRejoinAsync(CancelToken token);
  static Task<> RequestHeartBeatAsync(CancelToken token);
  void ExitRoom();

  Ref<KaraokeRoomMainView> _mainView;
  Ref<Karaoke> _karaoke, _micTestKaraoke;
  Ref<Camera> _lyricRendererCamera;
};

}  // namespace Zorvan
