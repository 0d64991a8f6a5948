/*
 * Fills the settings panel of a karaoke room and keeps its steppers and volume rows in step with
 * the settings they edit. What the user changes goes from a control through its observable into
 * the settings, and a change made elsewhere comes back to the control through the setting's own
 * subscription. Init has to run first, as it makes these subscriptions and the volume rows that
 * the later methods walk through. The tempo is only read here; its changes leave through
 * TempoObservable. The remaining methods choose what is seen and what can be used while one sings,
 * listens, tests or records.
 */
#include "app/karaoke/singview/KaraokeSettingView.h"

#include <cmath>

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/singview/KaraokeSongViewParam.h"
#include "app/karaoke/singview/KaraokeTimingMeasurementUtil.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/dialogs/OkCancelDialog.h"

namespace Zorvan {

namespace {

// Milliseconds either way, so the shown timing runs from -10 to 10 seconds.
constexpr int MicTimingLimit = 10'000;
const Color ActiveTiming = Color::Rgb(0x784296), InactiveTiming = Color::Rgb(0x8d8c8d);

// Halves to the even neighbour.
int PercentOf(const SoundSettings& setting) {
  // Rounds, since a bare cast would cut a product such as 69.99999 down to 69. A percent that a
  // row stored as percent * 0.01f therefore comes back as the same number.
  return static_cast<int>(std::nearbyint(setting.Volume.Value() * 100));
}

}  // namespace

// A second call would add every volume row again, because AddVolume appends to _volumes and never
// looks for an earlier row.
void KaraokeSettingView::Init(KaraokeSongSetting& settings, bool isIncludeResetMicTiming) {
  _isIncludeResetMicTiming = isIncludeResetMicTiming;
  NameControls();
  for (LongPressableParamController* stepper : {_tempoStepper.Get(), _micTimingStepper.Get()})
    stepper->SetButtonSize(KaraokeVolumeController::StepperSize);
  // The whole range has only eleven values, so a long press also goes by single steps.
  _tempoStepper->ChangeIntervalLong = 1;
  // Hundredths of a second, as they are shown.
  _micTimingStepper->ChangeIntervalShort = 10;
  // The stepper counts milliseconds, so 100 moves the shown value by 0.1 s.
  _micTimingStepper->ChangeIntervalLong = 100;
  _tempoStepper->Init(settings.Tempo, SONG_TEMPO_MIN, SONG_TEMPO_MAX);
  _micTimingStepper->Init(settings.MicTimingSetting.Number(), -MicTimingLimit, MicTimingLimit);
  _micTimingStepper->CurrentValueObservable().Subscribe(this, [this, &settings](int milliseconds) {
    settings.MicTimingSetting.SetNumber(milliseconds);
    ShowTiming();
  });
  // Other screens offer the measurement too.
  settings.MicTimingSetting.NumberObservable().Subscribe(this, [this](int milliseconds) {
    // The subscription above writes the stepper's value into the setting, which then reports here.
    // The comparison ends that circle: after a step from 120 to 130 the setting reports 130, the
    // stepper already holds it, and nothing more happens.
    if (milliseconds != _micTimingStepper->CurrentValue())
      _micTimingStepper->SetCurrentValue(milliseconds);
  });
  // The seconds are put into a finished string, so it has to be built again for another language.
  UserLanguage().Subscribe(this, [this] { ShowTiming(); });
  SetInteractableTimingMeasurement(true);
// Each entry of the included list becomes one AddVolume call, so an entry added there gets its row
// without more code here. The field is bound by reference, `first` is what a reset goes back to,
// and `use` picks the section.
#define KARAOKE_VOLUME(member, type, name, first, text, use) \
  AddVolume(name "Volume", Texts::text, {settings.member, first, KaraokeVolumeUse::use});
#include "app/karaoke/sing/KaraokeVolumes.inc"
#undef KARAOKE_VOLUME
  // The state until SetView says more: the listening section is shown and the tempo can be set.
  SetMicTesting(false);
  ActiveKeyAndTempoController();
}

// Makes the row, ties it to its setting in both directions and keeps the pair in _volumes for
// ShowForTake, ResetView and the reset.
void KaraokeSettingView::AddVolume(const char* name, LocalizedText::CatalogueText caption,
                                   Volume volume) {
  // Any other use goes to the singing section, OnlySinging among them.
  const bool isForListening = volume.Use == KaraokeVolumeUse::Listening;
  volume.Row = Template::Instantiate<KaraokeVolumeController>(
      isForListening ? _listeningVolumes : _singingVolumes);
  volume.Row->Owner()->SetName(name);
  volume.Row->Init(caption);
  // Setting is a reference, so the capture binds to the SoundSettings object itself and not to the
  // parameter, which is gone when this method returns. The row is captured as a copy for the same
  // reason.
  const auto show = [row = volume.Row, &setting = volume.Setting] {
    row->Init(PercentOf(setting), setting.IsOn.Value());
  };
  show();
  volume.Row->CurrentValueObservable().Subscribe(
      this, [&setting = volume.Setting](int percent) { setting.Volume.Set(percent * 0.01f); });
  volume.Row->OnSwitched().AddListener(
      this, [&setting = volume.Setting](bool isOn) { setting.IsOn.Set(isOn); });
  // Other screens set it too.
  volume.Setting.Volume.SubscribeChanges(this, show);
  volume.Setting.IsOn.SubscribeChanges(this, show);
  // Comes last, since the stored copy must already hold its Row.
  _volumes.push_back(volume);
}

// Turns milliseconds into seconds: 1230 is handed over as 1.23.
void KaraokeSettingView::ShowTiming() {
  _timingValueText->SetText(
      Texts::KaraokeSecondsText({_micTimingStepper->CurrentValue() * 0.001f}));
}

void KaraokeSettingView::NameControls() {
  LocalizedText::Show(_singingSectionText, Texts::KaraokeSingingSectionText);
  LocalizedText::Show(_listeningSectionText, Texts::KaraokeListeningSectionText);
  LocalizedText::Show(_micTestNoticeText, Texts::KaraokeTestNoticeText);
  LocalizedText::Show(_tempoCaption, Texts::KaraokeTempoText);
  LocalizedText::Show(_notMySongText, Texts::KaraokeNotMySongText);
  LocalizedText::Show(_rankingWarningText, Texts::KaraokeRankingLockText);
  LocalizedText::Show(_micTimingCaption, Texts::KaraokeMicTimingText);
  LocalizedText::Show(_measurementButton->Label(), Texts::KaraokeMeasureText);
  LocalizedText::Show(_resetButton->Label(), Texts::KaraokeResetButtonText);
  LocalizedText::Show(_singingHelpText, Texts::KaraokeSingingSettingsText);
  LocalizedText::Show(_listeningHelpText, Texts::KaraokeViewingSettingsText);
  // Both start closed, because ToggleHelp flips the present state and the first click should open.
  _singingHelpPopup->SetActive(false);
  _listeningHelpPopup->SetActive(false);
  _singingHelpButton->AddClickWithAnimation(
      [this] { ToggleHelp(*_singingHelpPopup, *_listeningHelpPopup); }, Se::Select);
  _listeningHelpButton->AddClickWithAnimation(
      [this] { ToggleHelp(*_listeningHelpPopup, *_singingHelpPopup); }, Se::Select);
  _measurementButton->AddClickWithAnimation([this] { MeasureAsync().Forget(); }, Se::Select);
  _resetButton->AddClickWithAnimation([this] { AskForResetAsync().Forget(); }, Se::Select);
}

// Who doesn't sing gets a notice in place of the tempo. In ranking mode the singer still sees the
// tempo, but locked and with a warning. Settings is read only for one's own song.
void KaraokeSettingView::SetView(const KaraokeSongViewParam& param) {
  _notMySongText->SetActive(!param.IsMySong);
  _tempoStepper->SetActive(param.IsMySong);
  _rankingWarning->SetActive(param.IsMySong && param.IsRankingMode);
  if (param.IsMySong) {
    _tempoStepper->SetCurrentValue(param.Settings->Tempo);
    if (param.IsRankingMode) _tempoStepper->ForceDisableButton();
  }
  SetMicTesting(param.IsMicTesting);
}

// The notice takes the place of the listening section, so the two are switched against each other.
void KaraokeSettingView::SetMicTesting(bool isMicTesting) {
  _listeningSection->SetActive(!isMicTesting);
  _micTestNotice->SetActive(isMicTesting);
}

// Opens the tempo only; the key stepper belongs to KaraokeSingingView.
void KaraokeSettingView::ActiveKeyAndTempoController() {
  _notMySongText->SetActive(false);
  _rankingWarning->SetActive(false);
  _tempoStepper->SetActive(true);
  _tempoStepper->SetInteractable(true);
}

// The button and the stepper change the same value, so they are locked together, and the grey
// value shows the lock.
void KaraokeSettingView::SetInteractableTimingMeasurement(bool active) {
  _measurementButton->SetInteractable(active);
  _micTimingStepper->SetInteractable(active);
  _timingValueText->SetColor(active ? ActiveTiming : InactiveTiming);
}

// The timing stays locked while a song runs. SetFinishSongView undoes both steps.
void KaraokeSettingView::SetStartSongView(bool isArchive) {
  _singingSection->SetActive(!isArchive);
  SetInteractableTimingMeasurement(false);
}

void KaraokeSettingView::ShowForRecording() {
  // Hides the parent, so that whatever else hangs under it goes as well.
  _tempoStepper->Owner()->Parent()->SetActive(false);
  _micTimingStepper->Owner()->Parent()->SetActive(false);
  _measurementButton->SetActive(false);
  _listeningSection->SetActive(false);
}

// The microphone timing and its measurement stay, unlike in ShowForRecording.
void KaraokeSettingView::ShowForTake() {
  _tempoStepper->Owner()->Parent()->SetActive(false);
  for (const Volume& volume : _volumes)
    if (volume.Use == KaraokeVolumeUse::OnlySinging) volume.Row->SetActive(false);
  _listeningSection->SetActive(false);
}

void KaraokeSettingView::SetFinishSongView() {
  _singingSection->SetActive(true);
  SetInteractableTimingMeasurement(true);
}

// The rows read the settings that Init bound them to, and only the timing comes from the argument.
// The tempo is left as it is.
void KaraokeSettingView::ResetView(const KaraokeSongSetting& settings) {
  _micTimingStepper->Init(settings.MicTimingSetting.Number(), -MicTimingLimit, MicTimingLimit);
  for (const Volume& volume : _volumes)
    volume.Row->Init(PercentOf(volume.Setting), volume.Setting.IsOn.Value());
}

void KaraokeSettingView::ResetScrollPosition() {
  _scroll->SetVerticalPosition(1);
}

// Closing the other first keeps the two popups from being open together; a second click on the
// same button closes its own.
void KaraokeSettingView::ToggleHelp(SceneObject& shown, SceneObject& other) {
  other.SetActive(false);
  shown.SetActive(!shown.IsActiveSelf());
}

Task<> KaraokeSettingView::AskForResetAsync() {
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message = _isIncludeResetMicTiming ? Texts::KaraokeResetWithTimingQuestionText()
                                           : Texts::KaraokeResetQuestionText(),
       .OKButtonText = Texts::KaraokeResetOkText(),
       .CancelButtonText = Texts::CloseText()},
      LifeToken());
  if (!answer.SelectOK) co_return;
  // The values go through the controls, whose subscriptions carry them into the settings.
  // Listening volumes keep theirs.
  for (const Volume& volume : _volumes)
    if (volume.Use != KaraokeVolumeUse::Listening) volume.Row->SetCurrentValue(volume.First);
  if (_isIncludeResetMicTiming) _micTimingStepper->SetCurrentValue(0);
}

// The dialogs hold the player still.
Task<> KaraokeSettingView::MeasureAsync() {
  const CancelToken token = LifeToken();
  const auto answer =
      co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                          .Title = Texts::KaraokeBeforeMeasuringTitleText(),
                                          .Message = Texts::KaraokeBeforeMeasuringText(),
                                          .OKButtonText = Texts::KaraokeStartMeasuringText(),
                                          .CancelButtonText = Texts::CancelText()},
                                         {.DialogType = EDialogType::Leave}, token);
  if (!answer.SelectOK) co_return;
  // Published after the consent and before the measurement opens, so that listeners can silence
  // what plays. A cancelled measurement leaves the old timing.
  _onStartTimingMeasurement.Publish();
  const auto measured = co_await KaraokeTimingMeasurementUtil::OpenAsnc(token);
  if (!measured.IsCanceled) OnUpdateTimingMeasurement(measured.MeasurementValue);
}

void KaraokeSettingView::OnUpdateTimingMeasurement(float seconds) {
  // Cuts toward zero, so 0.1239 s becomes 123 ms. The stepper's subscription then stores and shows
  // it.
  _micTimingStepper->SetCurrentValue(static_cast<int>(seconds * 1000));
}

}  // namespace Zorvan
