/*
 * Runs one measurement and closes the dialog with its outcome.
 */
#include "app/karaoke/singview/KaraokeTimingMeasurementDialog.h"

#include "engine/core/AtEnd.h"

namespace Zorvan {

Task<> KaraokeTimingMeasurementDialog::MeasureAsync() {
  Result result;
  // Runs however the measurement ends; if it breaks off, the default result reports a failure.
  const AtEnd closed([&] {
    if (!IsDestroyed()) CloseWith(result);
  });
  const auto measured = co_await _karaokeTimingMeasurementView->StartMeasurementAsync(LifeToken());
  result = {measured.Success, measured.Value};
}

}  // namespace Zorvan
