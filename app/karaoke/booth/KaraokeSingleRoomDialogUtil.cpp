/*
 * Builds the questions and notices of the room for one and turns the answers into values the
 * caller can branch on. The two questions about singing again share one template and differ in
 * their message and answer type. The others fill in the arguments of a ready-made dialog and hand
 * on its result, or reduce it to a bool.
 */
#include "app/karaoke/booth/KaraokeSingleRoomDialogUtil.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/MultiButtonDialog.h"

namespace Zorvan {

namespace {

// The answers are those of both questions.
template <class TAnswer>
Task<TAnswer> AskWhetherToSingAgainAsync(std::string message) {
  auto question = MultiButtonDialog::Argument::GetDefault();
  question.Message = std::move(message);
  // The position here is the position of the button, so reordering the rows reorders the dialog.
  const std::pair<std::string, TAnswer> buttons[] = {
      {Texts::CancelText(), TAnswer::Cancel},
      {Texts::KaraokeResingText(), TAnswer::Retry},
      {Texts::KaraokeTerminateText(), TAnswer::Terminate}};
  // Overwrites entries that the default argument must already hold, at least three of them; none
  // is added here.
  for (std::size_t i = 0; i < std::size(buttons); ++i)
    std::tie(question.ButtonParams[i].Text, question.ButtonParams[i].Value) = buttons[i];
  const auto answer = co_await MultiButtonDialog::OpenAsync(std::move(question));
  // The cast must name the very type stored in the button's value, which is why both use TAnswer.
  // The second button thus gives Retry, and a dialog closed without a choice gives None.
  co_return answer.Selected.has_value() ? std::any_cast<TAnswer>(answer.Selected) : TAnswer::None;
}

}  // namespace

using DialogUtil = KaraokeSingleRoomDialogUtil;

Task<DialogUtil::ResingConfirmResult> DialogUtil::ShowKaraokeResingConfirmAsync() {
  return AskWhetherToSingAgainAsync<ResingConfirmResult>(Texts::KaraokeResingQuestionText());
}

Task<DialogUtil::StopEditConfirmResult> DialogUtil::ShowKaraokeStopEditConfirmAsync() {
  return AskWhetherToSingAgainAsync<StopEditConfirmResult>(
      Texts::KaraokeAdjustResingQuestionText());
}

Task<OkCancelDialog::Result> DialogUtil::ShowKaraokeRecordingStopConfirmAsync() {
  return OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                    .Message = Texts::KaraokeRecordingStopText(),
                                    .OKButtonText = Texts::KaraokeProceedText(),
                                    .CancelButtonText = Texts::CancelText()});
}

Task<KaraokeArchiveSettingDialog::Result> DialogUtil::ShowKaraokeArchiveSettingAsync(
    bool hasScore) {
  return KaraokeArchiveSettingDialog::OpenAsync({.HasScore = hasScore});
}

Task<> DialogUtil::ShowKaraokeArchiveSettingSavedAsync() {
  co_await OkCancelDialog::OpenAsync(
      {.Message = Texts::KaraokeArchiveSettingSaveText(), .OKButtonText = Texts::CloseText()});
}

Task<bool> DialogUtil::ShowKaraokeArchiveSaveFailedAsync() {
  const auto answer =
      co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                          .Message = Texts::KaraokeArchiveSaveFailText(),
                                          .OKButtonText = Texts::RetryText(),
                                          .CancelButtonText = Texts::ReturnText()});
  // The OK button carries the retry text, so SelectOK means another attempt; the upload loop in
  // the song view goes on as long as this is true.
  co_return answer.SelectOK;
}

}  // namespace Zorvan
