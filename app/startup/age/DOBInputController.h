#pragma once

#include <functional>

#include "app/startup/age/DOBInputScrollRect.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// The panel at the bottom of the screen on which a birth date is chosen with three wheels.
class DOBInputController : public Component {
 public:
  // The user is done. The panel is gone afterwards, as it is when the user erases.
  std::function<void(int year, int month, int day)> OnFinished;

 protected:
  void OnCreate() override;
  void OnFirstFrame() override;

 private:
  void Finish();
  void Slide(bool isOpen);
  // Switches off the days that the chosen month does not have.
  void CheckLastDay();
  void PlaceWheels();

  ELEMENT(RectTransform, _inputPanel);
  ELEMENT(RectTransform, _operatePanel);
  ELEMENT(DOBInputScrollRect, _yearPanel);
  ELEMENT(DOBInputScrollRect, _monthPanel);
  ELEMENT(DOBInputScrollRect, _dayPanel);
  ELEMENT(Button, _openButton);
  ELEMENT(Button, _closeButton);
  ELEMENT(Button, _deleteButton);
  ELEMENT(Button, _finishButton);
};

}  // namespace Zorvan
