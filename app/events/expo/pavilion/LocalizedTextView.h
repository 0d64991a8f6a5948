#pragma once

#include <string>

#include "app/events/expo/pavilion/PanelView.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A few words about a thing. All such views of a scene share one panel.
class LocalizedTextView : public PanelView {
 public:
  const std::string& Message() const;
  void OpenView() override;
  void CloseView() override;

 private:
  TUNED(std::string, _japanese, "");
  TUNED(std::string, _english, "");
  ELEMENT(SceneObject, _notePanel);
  ELEMENT(Text, _noteText);
  ELEMENT(Button, _noteButton);
};

}  // namespace Zorvan
