#pragma once

#include <functional>
#include <string>

#include "engine/assets/Element.h"
#include "engine/core/Component.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The head of the stream history: the month, and the arrows to the others.
class LiverHistoricalTopUI : public Component {
 public:
  // To the older months on the left. No action leaves a button without one.
  void SetButtonEvent(std::function<void()> action, bool isLeft);
  void SetBackButtonEvent(std::function<void()> action);
  void SetDayText(const std::string& text) { _dayText->SetText(text); }
  // Like a tap on the back button.
  void OnEnterBackButton() { _historyBackButton->Click(); }

 protected:
  void OnCreate() override;

 private:
  static void SetAction(Button& button, std::function<void()> action);

  ELEMENT(Text, _dayText);
  ELEMENT(Button, _leftButton);
  ELEMENT(Button, _rightButton);
  // The stream menu around it has a back button and a title of its own.
  ELEMENT(Button, _historyBackButton);
  ELEMENT(Text, _historyTitleText);
};

}  // namespace Zorvan
