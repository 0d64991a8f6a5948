#pragma once

#include <string>

#include "engine/ui/IKeyboardStops.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextPlaces.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

// Beside a text: reports the taps on its links.
class HyperLinkUI : public Component, public IPointerClickHandler, public IKeyboardStops {
 public:
  // The link's id.
  UiEvent<const std::string&> OnClick;

  void OnPointerClick(PointerEvent& event) override {
    if (const std::string* link = Get<Text>()->LinkAt(event.Position)) OnClick.Invoke(*link);
  }
  std::vector<Rect> KeyboardStops() override { return LinkPlaces(*Get<Text>()); }
};

}  // namespace Zorvan
