#pragma once

#include "app/karaoke/singview/GuideMelodyView.h"
#include "app/karaoke/singview/KaraokeSongViewParam.h"
#include "app/ui/pickers/LongPressableParamController.h"
#include "engine/ui/AspectRatioFitter.h"
#include "engine/ui/Button.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

class KaraokeSongModelBase;
class Texture;

// The words of the song, its melody, who sings, and what the singer and the listeners can set.
class KaraokeSingingView : public Component {
 public:
  static constexpr int SONG_KEY_MIN = -6, SONG_KEY_MAX = 6;

  void Init(KaraokeSongModelBase& songModel, std::shared_ptr<Texture> lyricTexture);
  void SetView(const KaraokeSongViewParam& param);
  void SetUserNameAndIcon(const ReservationInfo& reservation);
  void HideSingingUI();
  // Also for a song that could not begin here. A test of the microphone goes before it.
  void ShowLyricLoadRetry() { SetLyricLoadFailed(true); }
  void HideLyricLoadRetry() { SetLyricLoadFailed(false); }
  void SetKeyValueWithoutNotify(int value);
  // The one whose turn it is.
  void SetSongLoading(bool isLoading);

  // --- For a test of the microphone.

  void ShowRecordPlayButton() { _recordPlayButton->SetActive(true); }
  void HideRecordPlayButton() { _recordPlayButton->SetActive(false); }
  void SetActiveMicTestPlayButton(bool active) { _micTestPlayButton->SetActive(active); }

  Zorvan::GuideMelodyView& GuideMelodyView() const { return *_guideMelodyView; }
  Stream<int>& KeyObservable() { return _keyStepper->CurrentValueObservable(); }
  Stream<Unit>& OnClickSkip() { return _onClickSkip; }
  Stream<Unit>& OnClickRetry() { return _onClickRetry; }
  Stream<Unit>& OnClickRecordPlay() { return _onClickRecordPlay; }
  Stream<Unit>& OnClickSongInfo() { return _onClickSongInfo; }
  Stream<Unit>& OnClickMicTestPlay() { return _onClickMicTestPlay; }

 private:
  void InitLyricTiming(KaraokeSongModelBase& songModel);
  void ShowLyricTiming();
  void NameControls();
  void SetButtons();
  void SetLyricLoadFailed(bool hasFailed);
  void ShowNotices();
  void ShowSongState();
  Task<> ShowLyricsLaterAsync();

  // Follow the present singer.
  SubscriptionBag _disposable;
  bool _isMicTesting = false, _isKeyFixed = false, _hasLyricLoadFailed = false,
       _isSongLoading = false;
  ReservationType _reservationType = ReservationType::Karaoke;
  int _latestLyrics = 0;
  Subject<> _onClickSkip, _onClickRetry, _onClickRecordPlay, _onClickSongInfo, _onClickMicTestPlay;

  ELEMENT(SceneObject, _singingUI);
  ELEMENT(SceneObject, _nobodySings);
  ELEMENT(Text, _nobodySingsText);
  ELEMENT(SceneObject, _singingUserSection);
  ELEMENT(RawImage, _userIcon);
  ELEMENT(Text, _userName);
  ELEMENT(Text, _nowSingingText);
  ELEMENT(Text, _songNameText);
  ELEMENT(AspectRatioFitter, _lyricFrame);
  ELEMENT(RawImage, _lyricImage);
  ELEMENT(SceneObject, _lyricLoadFailedWarningRoot);
  ELEMENT(Text, _lyricLoadFailedText);
  ELEMENT(Button, _lyricLoadRetryButton);
  ELEMENT(Zorvan::GuideMelodyView, _guideMelodyView);
  ELEMENT(SceneObject, _steppers);
  ELEMENT(Text, _keyCaption);
  ELEMENT(LongPressableParamController, _keyStepper);
  ELEMENT(SceneObject, _lyricTimingRoot);
  ELEMENT(Text, _lyricTimingCaption);
  ELEMENT(LongPressableParamController, _lyricTimingStepper);
  // The same for the singer and for those who listen, each in its own place.
  ELEMENT(Text, _selfLyricTimingText);
  ELEMENT(Text, _othersLyricTimingText);
  ELEMENT(Button, _skipButton);
  ELEMENT(SceneObject, _songInfoRoot);
  ELEMENT(Button, _songInfoButton);
  ELEMENT(Button, _recordPlayButton);
  ELEMENT(Button, _micTestPlayButton);
};

}  // namespace Zorvan
