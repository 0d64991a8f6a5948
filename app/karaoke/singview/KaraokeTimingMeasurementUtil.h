#pragma once

#include "engine/core/Task.h"

namespace Zorvan {

// Finds out by clapping how late the singer's voice comes.
class KaraokeTimingMeasurementUtil {
 public:
  struct MeasurementResult {
    bool IsCanceled = true;
    // Seconds; 0 when cancelled.
    float MeasurementValue = 0;
  };

  // Until the user takes a result, or gives up.
  static Task<MeasurementResult> OpenAsnc(CancelToken caller);
  // The user is needed elsewhere.
  static void GiveUp();
  // True when the user takes it.
  static Task<bool> OpenTimingMeasurementResultDialogAsync(float measurementValue,
                                                           CancelToken token);
  // True when the user tries again.
  static Task<bool> OpenTimingMeasurementFailureDialogAsync(CancelToken token);
};

}  // namespace Zorvan
