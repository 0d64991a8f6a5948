#pragma once

#include "app/karaoke/booth/KaraokeArchiveEditModel.h"
#include "app/karaoke/singview/GuideMelodyView.h"
#include "app/karaoke/singview/KaraokeSettingView.h"
#include "engine/ui/AspectRatioFitter.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Slider.h"

namespace Zorvan {

// Plays a take with its words, lets the user shift and balance it, and leads on to the upload.
class KaraokeSingleArchiveEditView : public Component {
 public:
  // The first gets whether the take has a score.
  std::function<void(bool)> OnClickUpload;
  std::function<void()> OnClickResing;

  // The model lives as long as the view.
  void Init(KaraokeArchiveEditModel& model, std::shared_ptr<Texture> lyricTexture);
  // Begins to play. 0 stands for no score.
  void Show(float score, const MasterKaraokeSong* karaokeSong);

 protected:
  void OnCreate() override;

 private:
  void BindModel();
  void BindSlider();
  Task<> StartPlayAsync();
  void TogglePlay();
  void Play();
  void PlayAgain();
  void Upload();
  void UpdatePlayButtons();
  void UpdateTime();
  void ShowScore();

  Ref<KaraokeSettingView> _karaokeSettingView;
  std::shared_ptr<KaraokeArchiveEditModel> _model;
  // While the words load.
  bool _isStarting = false;
  // None when it is 0.
  float _score = 0;

  ELEMENT(Text, _takeText);
  ELEMENT(Text, _songNameText);
  ELEMENT(Text, _singerNameText);
  ELEMENT(Text, _scoreText);
  ELEMENT(AspectRatioFitter, _lyricFrame);
  ELEMENT(RawImage, _lyricImg);
  ELEMENT(Button, _largePlayButton);
  ELEMENT(GuideMelodyView, _guideMelodyView);
  ELEMENT(Button, _restartButton);
  ELEMENT(Button, _playPauseButton);
  ELEMENT(Slider, _playtimeSlider);
  ELEMENT(Text, _playtimeText);
  ELEMENT(Button, _resingButton);
  ELEMENT(Button, _uploadButton);
  ELEMENT(SceneObject, _settingRoot);
};

}  // namespace Zorvan
