#pragma once

#include "app/ui/widgets/DisplayScrollItem.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// Lets a moderator choose what the event room's display shows. It hides itself; the screen that
// wants it shows it.
class GMDisplayController : public Component {
 public:
  UiEvent<const EventDisplayScrollData&> OnSelected;

  void OnClickOpenDisplay(bool on);
  Task<> OpenDisplayListDialog(std::vector<EventDisplayScrollData> displayList);
  Task<> OnSelectDisplay(EventDisplayScrollData data);

 protected:
  void OnCreate() override;

 private:
  // 0 clears it.
  void Display(std::int32_t displayItemId);

  ELEMENT(Toggle, _toggle);
};

}  // namespace Zorvan
