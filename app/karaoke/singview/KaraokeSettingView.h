#pragma once

#include "app/karaoke/sing/KaraokeSongSetting.h"
#include "app/karaoke/singview/KaraokeVolumeController.h"
#include "engine/ui/ScrollView.h"

namespace Zorvan {

struct KaraokeSongViewParam;

// The volumes and timings of a karaoke room, and the tempo of the song that one sings.
class KaraokeSettingView : public Component {
 public:
  static constexpr int SONG_TEMPO_MIN = -5, SONG_TEMPO_MAX = 5;

  // Once. The settings live as long as the view.
  void Init(KaraokeSongSetting& settings, bool isIncludeResetMicTiming);
  void SetView(const KaraokeSongViewParam& param);
  // After the settings were changed elsewhere.
  void ResetView(const KaraokeSongSetting& settings);
  // In a test of the microphone nobody else is heard.
  void SetMicTesting(bool isMicTesting);
  void ActiveKeyAndTempoController();
  void SetStartSongView(bool isArchive);
  // Only what counts while a song is recorded, or while the recording is heard and mixed.
  void ShowForRecording();
  void ShowForTake();
  void SetFinishSongView();
  void SetInteractableTimingMeasurement(bool active);
  void ResetScrollPosition();
  void OnUpdateTimingMeasurement(float seconds);

  Stream<int>& TempoObservable() { return _tempoStepper->CurrentValueObservable(); }
  // The user is about to measure; what sounds must stop.
  Stream<Unit>& OnStartTimingMeasurement() { return _onStartTimingMeasurement; }

 private:
  void NameControls();
  void ShowTiming();
  struct Volume {
    SoundSettings& Setting;
    int First;
    KaraokeVolumeUse Use;
    Ref<KaraokeVolumeController> Row;
  };

  void AddVolume(const char* name, LocalizedText::CatalogueText caption, Volume volume);
  static void ToggleHelp(SceneObject& shown, SceneObject& other);
  Task<> AskForResetAsync();
  Task<> MeasureAsync();

  bool _isIncludeResetMicTiming = false;
  Subject<> _onStartTimingMeasurement;
  std::vector<Volume> _volumes;

  ELEMENT(ScrollView, _scroll);
  ELEMENT(SceneObject, _singingSection);
  ELEMENT(Text, _singingSectionText);
  ELEMENT(Button, _singingHelpButton);
  ELEMENT(SceneObject, _singingHelpPopup);
  ELEMENT(Text, _singingHelpText);
  ELEMENT(SceneObject, _micTestNotice);
  ELEMENT(Text, _micTestNoticeText);
  ELEMENT(Text, _tempoCaption);
  ELEMENT(LongPressableParamController, _tempoStepper);
  ELEMENT(Text, _notMySongText);
  ELEMENT(SceneObject, _rankingWarning);
  ELEMENT(Text, _rankingWarningText);
  ELEMENT(SceneObject, _singingVolumes);
  ELEMENT(Text, _micTimingCaption);
  ELEMENT(LongPressableParamController, _micTimingStepper);
  ELEMENT(Text, _timingValueText);
  ELEMENT(Button, _measurementButton);
  ELEMENT(SceneObject, _listeningSection);
  ELEMENT(Text, _listeningSectionText);
  ELEMENT(Button, _listeningHelpButton);
  ELEMENT(SceneObject, _listeningHelpPopup);
  ELEMENT(Text, _listeningHelpText);
  ELEMENT(SceneObject, _listeningVolumes);
  ELEMENT(Button, _resetButton);
};

}  // namespace Zorvan
