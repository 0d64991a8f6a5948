/*
 * Starts a measurement as soon as the dialog is initialized and hands its outcome to whoever
 * opened it.
 */
#pragma once

#include "app/karaoke/singview/KaraokeTimingMeasurementView.h"
#include "app/ui/dialogs/BaseDialog.h"

namespace Zorvan {

// Measures once, and closes by itself.
class KaraokeTimingMeasurementDialog : public BaseDialog<KaraokeTimingMeasurementDialog> {
 public:
  // The defaults mean failure, so a measurement that breaks off needs no case of its own.
  struct Result {
    bool IsSuccess = false;
    float MeasurementValue = 0;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize() { MeasureAsync().Forget(); }

 private:
  Task<> MeasureAsync();

  ELEMENT(KaraokeTimingMeasurementView, _karaokeTimingMeasurementView);
};

}  // namespace Zorvan
