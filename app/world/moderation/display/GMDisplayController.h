#pragma once

#include "app/ui/widgets/DisplayScrollItem.h"
#include "app/world/moderation/display/NetworkDisplayModel.h"

namespace Zorvan {

// Lets a moderator choose what the displays of a place show to everybody there. Its button is a row
// of the settings. For anybody else it does nothing.
class GMDisplayController : public Component {
 public:
  UiEvent<const EventDisplayScrollData&> OnSelected;

  void OnClickOpenDisplay(bool on);
  Task<> OpenDisplayListDialog(std::vector<EventDisplayScrollData> displayList);
  Task<> OnSelectDisplay(EventDisplayScrollData data);

 protected:
  void OnCreate() override;

 private:
  // 0 clears them.
  Task<> DisplayAsync(std::int32_t displayItemId);
  Task<Ref<NetworkDisplayModel>> SpawnNetworkDisplayModelAsync();
};

}  // namespace Zorvan
