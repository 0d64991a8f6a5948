#pragma once

#include "app/karaoke/house/KaraokeRoomSceneBase.h"

namespace Zorvan {

class KaraokeRoomMainView;
struct KaraokeSongSaveResultResponseResult;

// A room of the Song House: its guests share one queue and one stage.
class KaraokeRoomScene : public KaraokeRoomSceneBase {
 public:
  using SceneParams = KaraokeRoomSceneParams;

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;

  // --- What the city and other guests say over the moderators' channel.

  Task<> FetchRoomInfoAsync();
  // It is still this user's turn: only then can a result be theirs.
  bool IsTurnOf(const std::string& userId) const;
  void OnReceivedOtherUserSongResult(const KaraokeSongSaveResultResponseResult& songResult,
                                     float lastScore);

 protected:
  void OnEachFrame() override;
  ControlType Controls() const override {
    return ControlType::Microphone | ControlType::Chat | ControlType::LiverGift | ControlType::Live;
  }
  Task<LiveServiceReply> JoinSessionAsync(CancelToken token) override;
  Task<LiveServiceReply> RejoinSessionAsync(CancelToken token) override;

 private:
  Task<> SetUpAfterRejoinAsync(CancelToken token);

  Ref<KaraokeRoomMainView> _mainView;
};

}  // namespace Zorvan
