/*
 * Declares the room view that joins the singing view, the settings and the reservation list. Init
 * must run before the other calls, since it creates the child views they use. Two kinds of state
 * decide what is shown: the current song with its reservation, and whether the test model is
 * testing.
 */
#pragma once

#include <optional>

#include "app/karaoke/catalogue/KaraokeReservationListView.h"
#include "app/karaoke/roomview/KaraokeViewBase.h"
#include "app/karaoke/singview/KaraokeSettingView.h"
#include "app/karaoke/singview/KaraokeSingingViewController.h"
#include "app/ui/tabs/TabToggle.h"

namespace Zorvan {

// The song of a karaoke room: its words, the queue and the settings, each on a tab. While the
// microphone is tested it belongs to the test.
class KaraokeSongView : public KaraokeViewBase {
 public:
  KaraokeContentViewType ContentViewType() const override {
    return KaraokeContentViewType::SongView;
  }
  void Init(const KaraokeRoomParts& room) override;
  void OnShow() override {}
  void OnHide() override {}
  // Switching the toggle on is enough: the listener from BuildTabs activates the content.
  void ShowLyrics() override { _karaokeToggle->SetIsOn(true); }
  void ShowReservations() override { _reservationToggle->SetIsOn(true); }

  void OnUpdateTimingMeasurement(float seconds) {
    _karaokeSettingView->OnUpdateTimingMeasurement(seconds);
  }

 protected:
  void OnDestroyed() override;

 private:
  void BuildTabs();
  void BindModelBase(KaraokeSongModelBase& model);
  // Needs a current model, as it reads that model's settings.
  void ShowSong();
  void BindMicTestModel();
  KaraokeSongViewParam TestParam() const;
  void SetAllView(const KaraokeSongViewParam& param);
  void SetTabView(bool isMicTesting);
  void OnSongStop();
  void OnTestEnd();
  Task<> WaitListenerRetryActionAsync(CancelToken cancellation);
  Task<> ShowSkipPopupOnFailAsync();

  // Keeps repeated load failures from stacking popups.
  bool _isShowingSkipPopupOnFail = false;
  std::shared_ptr<KaraokeTestMicSongModel> _testModel;
  // Whose song started last and has not finished.
  std::shared_ptr<KaraokeSongModelBase> _currentModel;
  // Stays behind when a song finishes, so it means something only while _currentModel is set.
  ReservationInfo _currentReservation;
  Ref<KaraokeSingingViewController> _singingViewController;
  Ref<KaraokeSettingView> _karaokeSettingView;
  // Lives outside this view's objects; OnDestroyed removes it.
  Ref<KaraokeWipeCameraController> _wipeController;

  ELEMENT(TabToggle, _karaokeToggle);
  ELEMENT(TabToggle, _reservationToggle);
  ELEMENT(TabToggle, _settingToggle);
  ELEMENT(SceneObject, _lyricsRoot);
  ELEMENT(SceneObject, _reservationRoot);
  ELEMENT(KaraokeReservationListView, _reservationListView);
  ELEMENT(SceneObject, _settingRoot);
};

}  // namespace Zorvan
