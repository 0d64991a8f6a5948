#pragma once

#include "app/ui/graphics/ImageNumberController.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

// A score in large digits, down to thousandths, which counts up.
class KaraokeScoreView : public Component {
 public:
  // Ends when it has arrived. A later call takes the place of an earlier one.
  Task<> SetNumberAsync(float num);
  // Thousandths, at once. Leading zeros may be pale.
  void SetImageNumber(int number, bool grayedOut);

 protected:
  void OnDisabled() override {
    if (_effect) _effect->SetActive(false);
  }

 private:
  void BuildDigits();

  int _latest = 0;

  ELEMENT(CanvasGroup, _effect);
  // The highest first.
  ELEMENT_LIST(ImageNumberController, _digits, 6);
  TUNED(int, _countUpfrequency, 50);
  TUNED(int, _countUpIntervalTime, 5);
  // Of the first three; the others are half as large.
  TUNED(float, _digitSize, 170);
};

}  // namespace Zorvan
