/*
 * Repeats the clap measurement until a value is accepted, the user stops or the run is cancelled.
 * Each round opens the measuring dialog and then asks about its outcome. A shared cancel source
 * lets GiveUp end the run from elsewhere.
 */
#include "app/karaoke/singview/KaraokeTimingMeasurementUtil.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/singview/KaraokeTimingMeasurementDialog.h"
#include "app/ui/RuntimePermissionUtil.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// Each OpenAsnc replaces the source, so GiveUp reaches the latest run.
const AppStatic<CancelSource> Measuring;

Task<bool> ConfirmMeasuringAsync(std::string message, std::string ok, std::string cancel,
                                 CancelToken token) {
  const auto answer =
      co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                          .Title = Texts::KaraokeMeasuredTitleText(),
                                          .Message = std::move(message),
                                          .OKButtonText = std::move(ok),
                                          .CancelButtonText = std::move(cancel)},
                                         {.DialogType = EDialogType::Leave}, token);
  co_return answer.SelectOK;
}

}  // namespace

Task<KaraokeTimingMeasurementUtil::MeasurementResult> KaraokeTimingMeasurementUtil::OpenAsnc(
    CancelToken caller) {
  *Measuring = CancelSource::Linked({caller});
  // Taken once, so this run keeps its own token even if a later call replaces the source.
  const CancelToken token = Measuring->Token();
  while (!token.IsCanceled()) {
    // Checked again in each round; without the permission the run ends as cancelled.
    if (!RuntimePermissionUtil::HasUserAuthorizedMicrophone()) {
      RuntimePermissionUtil::OpenMicrophoneAdviceDialog();
      break;
    }
    const auto measured = co_await KaraokeTimingMeasurementDialog::OpenAsync({}, token);
    // Comes before the look at the result, so that a cancelled run does not open the failure
    // question.
    if (token.IsCanceled()) {
      break;
    } else if (!measured.IsSuccess) {
      if (!co_await OpenTimingMeasurementFailureDialogAsync(token)) break;
    } else if (co_await OpenTimingMeasurementResultDialogAsync(measured.MeasurementValue, token)) {
      // The false is IsCanceled: the user took the value.
      co_return MeasurementResult{false, measured.MeasurementValue};
    } else {
      // The user wants to measure again; a frame passes before the next dialog opens.
      co_await NextFrame();
    }
  }
  // The default result is cancelled, with value 0.
  co_return MeasurementResult();
}

void KaraokeTimingMeasurementUtil::GiveUp() {
  Measuring->Cancel();
}

Task<bool> KaraokeTimingMeasurementUtil::OpenTimingMeasurementResultDialogAsync(
    float measurementValue, CancelToken token) {
  return ConfirmMeasuringAsync(
      Texts::KaraokeMeasuredText({Texts::KaraokeSecondsText({measurementValue})}),
      Texts::KaraokeApplyText(), Texts::KaraokeAgainText(), std::move(token));
}

Task<bool> KaraokeTimingMeasurementUtil::OpenTimingMeasurementFailureDialogAsync(
    CancelToken token) {
  // Here OK means again, while in the result dialog the cancel button does. The loop in OpenAsnc
  // relies on this difference.
  return ConfirmMeasuringAsync(Texts::KaraokeNotMeasuredText(), Texts::KaraokeAgainText(),
                               Texts::KaraokeStopMeasuringText(), std::move(token));
}

}  // namespace Zorvan
