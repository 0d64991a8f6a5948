#pragma once

#include <functional>

#include "app/karaoke/sing/KaraokeSongModelBase.h"
#include "app/karaoke/singview/KaraokeLargeSingingView.h"
#include "app/karaoke/singview/KaraokeMicTestPlayerView.h"
#include "app/karaoke/singview/KaraokeResultView.h"

namespace Zorvan {

class Camera;
class KaraokeArchivePlaySongModelBase;
class KaraokeSettingView;
class KaraokeTestMicSongModel;

// Leads from a song's words to its result, and through a test of the microphone.
class KaraokeSingingViewController : public Component {
 public:
  // The models live as long as the view; there may be none for archives.
  void Init(KaraokeSongModelBase& songModel,
            std::shared_ptr<KaraokeArchivePlaySongModelBase> archiveModel,
            KaraokeTestMicSongModel& micTestModel, Ref<Camera> lyricRendererCamera,
            KaraokeSettingView& settingView);

  void SetAllView(const KaraokeSongViewParam& param);
  void UpdateSingingView(const KaraokeSongViewParam& param);
  void SetWipeController(Ref<KaraokeWipeCameraController> controller) {
    _largeSingingView->SetWipeController(controller);
  }
  void SetCallBackClickSongInfo(std::function<void(const MasterKaraokeSong&)> callback) {
    _onClickOpenSongInfo = std::move(callback);
  }

  // When the words could not be loaded.
  void ShowLyricLoadRetryButton();
  void HideLyricLoadRetryButton();
  Task<> WaitRetyrButtonClickObservable(CancelToken cancellation);

  // The model goes on to the next song when the result has been seen.
  Task<> ShowResultViewAsync(std::shared_ptr<KaraokeSongModelBase> model, float score,
                             KaraokeResultData result);

  void MuteKaraokeRoom();
  void UnmuteKaraokeRoom();

 protected:
  void OnEachFrame() override;
  void OnDestroyed() override;

 private:
  void BindControls();
  void BindModel(KaraokeSongModelBase& model);
  void BindMicTest();
  void OnSongStarted(KaraokeSongModelBase& model, const KaraokeSongModelBase::StartedSong& song);
  void PrepareResult(const ReservationInfo& reservation);
  void OnSongFinished();
  void OnMicTestStart();
  void OnMicTestSongEnd(std::shared_ptr<AudioClip> recording);
  void OnMicTestEnd();
  void ShowOnly(const Component* shown);
  Task<> PlayTestAsync(Task<bool> start);
  Task<> CloseMicTestAsync();
  Task<> SkipAsync();
  void OpenSongInfo();

  Ref<KaraokeSingingView> _singingView;
  Ref<KaraokeLargeSingingView> _largeSingingView;
  Ref<KaraokeResultView> _resultView;
  Ref<KaraokeMicTestPlayerView> _micTestPlayerView;
  Ref<KaraokeSettingView> _settingView;
  Ref<Camera> _lyricRendererCamera;
  // Whose song started last.
  std::shared_ptr<KaraokeSongModelBase> _currentPlayModel;
  std::shared_ptr<KaraokeSongModelBase> _songModel;
  std::shared_ptr<KaraokeArchivePlaySongModelBase> _archivePlayModel;
  std::shared_ptr<KaraokeTestMicSongModel> _micTestModel;
  // None between songs.
  const MasterKaraokeSong* _currentKaraokeSong = nullptr;
  std::function<void(const MasterKaraokeSong&)> _onClickOpenSongInfo;
  int _startedSongs = 0;
  bool _isRoomMuted = false;

  ELEMENT(SceneObject, _content);
  ELEMENT(Button, _enlargeButton);
};

}  // namespace Zorvan
