#pragma once

#include "app/karaoke/booth/KaraokeArchiveSongModel.h"
#include "app/karaoke/singview/GuideMelodyView.h"
#include "app/karaoke/singview/KaraokeSettingView.h"
#include "engine/ui/AspectRatioFitter.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

// While the user sings for a recording: the words, the melody, and the ways to end it.
class KaraokeSingleArchiveSongView : public Component {
 public:
  std::function<void()> OnClickFinish, OnClickResing;

  // The model lives as long as the view.
  void Init(KaraokeArchiveSongModel& model, std::shared_ptr<Texture> lyricTexture);
  void Show(const MasterKaraokeSong* song);

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  Task<> ShowLyricsLaterAsync();
  void ShowTime();

  Ref<KaraokeSettingView> _karaokeSettingView;
  std::shared_ptr<KaraokeArchiveSongModel> _model;
  std::int64_t _karaokeFinishButtonAvailableTime = 0;
  int _latestLyrics = 0, _shownSecond = -1;
  // Until the song begins, or can't.
  bool _isGettingReady = false;

  ELEMENT(SceneObject, _recordingMark);
  ELEMENT(CanvasGroup, _recordingLight);
  ELEMENT(Text, _recordingText);
  ELEMENT(Text, _getReadyText);
  ELEMENT(Text, _songText);
  ELEMENT(Text, _timeText);
  ELEMENT(AspectRatioFitter, _lyricFrame);
  ELEMENT(RawImage, _lyricImg);
  ELEMENT(GuideMelodyView, _guideMelodyView);
  ELEMENT(Button, _resingButton);
  ELEMENT(Button, _finishButton);
  ELEMENT(SceneObject, _settingRoot);
};

}  // namespace Zorvan
