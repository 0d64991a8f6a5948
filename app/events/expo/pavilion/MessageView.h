#pragma once

#include <string>

#include "app/events/expo/pavilion/PanelView.h"
#include "app/ui/sound/Se.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// What the pavilion's guide says, with a button to go on.
class MessageView : public PanelView {
 public:
  void OpenView() override { OpenView(""); }
  void OpenView(const std::string& message);
  void CloseView() override;
  void OpenNextView() { CloseView(); }

 private:
  TUNED(std::string, _buttonTextJp, "つぎへ");
  TUNED(std::string, _buttonTextEn, "Next");
  TUNED(std::string, _closeSe, Se::Ok);
  ELEMENT(Text, _text);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
