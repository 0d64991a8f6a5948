#pragma once

#include "app/core/input/PlayerHold.h"
#include "app/karaoke/booth/KaraokeSingleArchiveEditView.h"
#include "app/karaoke/booth/KaraokeSingleArchiveSongView.h"
#include "app/karaoke/booth/KaraokeSingleResultView.h"
#include "app/karaoke/roomview/KaraokeViewBase.h"
#include "app/text/LocalizedText.h"

namespace Zorvan {

class Camera;
class KaraokeWipeCameraController;
struct KaraokeArchiveSetting;

// Covers the room for one while a song is recorded, and leads through it: sing, see the result,
// hear and mix the take, upload it. The singer is seen beside the words.
class KaraokeSingleSongView : public KaraokeViewBase {
 public:
  // It is none of the side panel's views.
  KaraokeContentViewType ContentViewType() const override { return KaraokeContentViewType::None; }
  void OnShow() override {}
  void OnHide() override {}

  using KaraokeViewBase::Init;
  // Once. The models live as long as the view.
  void Init(KaraokeArchiveSongModel& songModel, KaraokeArchiveEditModel& editModel,
            Ref<Camera> lyricRendererCamera);
  void ShowArchiveSongUI();
  void ShowResultUI(float score, const KaraokeResultData& result);
  void ShowArchiveEditUI();
  void Hide();

 protected:
  void OnCreate() override;
  void OnEnabled() override;
  void OnDestroyed() override;

 private:
  void BindSongModel();
  // With what the user is told when the song can't be started.
  void BindWords(KaraokeSongModelBase& model, LocalizedText::CatalogueText failure);
  void ShowOnly(Component* shown);
  void SingAgain();
  Task<> FinishAsync();
  Task<> ResingAsync();
  Task<> StopEditAsync();
  Task<> UploadAsync(bool hasScore);
  Task<bool> UploadOnceAsync(KaraokeArchiveSetting setting);
  Task<> WaitForReasonAsync();
  Task<> ShowFailureAsync(std::string message);
  void OnBackKey();

  std::shared_ptr<KaraokeArchiveSongModel> _karaokeArchiveSongModel;
  std::shared_ptr<KaraokeArchiveEditModel> _karaokeArchiveEditModel;
  Ref<Camera> _lyricRendererCamera;
  Ref<KaraokeWipeCameraController> _wipeController;
  // The singer stays on the stage.
  PlayerHold _hold;
  const MasterKaraokeSong* _currentSong = nullptr;
  // Of the last take; 0 when it has none.
  float _lastScore = 0;
  bool _isShowingSkipPopupOnFail = false;
  // One question at a time, also when somebody taps and presses the back key.
  bool _isAsking = false;

  ELEMENT(AspectRatioFitter, _wipeFrame);
  ELEMENT(RawImage, _wipeImage);
  ELEMENT(KaraokeSingleArchiveSongView, _karaokeSingleArchiveSongView);
  ELEMENT(KaraokeSingleResultView, _karaokeSingleResultView);
  ELEMENT(KaraokeSingleArchiveEditView, _karaokeSingleArchiveEditView);
};

}  // namespace Zorvan
