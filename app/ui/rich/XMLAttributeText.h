#pragma once

#include <functional>
#include <vector>

#include "app/ui/rich/CustomText.h"
#include "app/ui/rich/XMLItemParam.h"
#include "engine/ui/IKeyboardStops.h"
#include "engine/ui/PointerHandlers.h"

namespace Zorvan {

// A text with runs that can be tapped, wherever its lines break.
class XMLAttributeText : public CustomText, public IPointerClickHandler, public IKeyboardStops {
 public:
  using OnClick = std::function<void(const Attribute& run)>;

  // The run counts in the custom text; one that lies outside of it can't be tapped.
  void SetClickable(Attribute run, OnClick onClick);
  void RemoveClickable() { _entries.clear(); }

  // Taps beside all runs are for what lies around the text.
  void OnPointerClick(PointerEvent& event) override;
  std::vector<Zorvan::Rect> KeyboardStops() override;

 private:
  struct Entry {
    Attribute Run;
    OnClick Function;
  };
  std::vector<Zorvan::Rect> AreasOf(const Attribute& run);
  bool Covers(const Attribute& run, Vector2 point);

  std::vector<Entry> _entries;
};

}  // namespace Zorvan
