#pragma once

#include <string>

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct MasterBadge;

// The badge that somebody wears beside their name. Its template needs only the icon.
class GlobalBadge : public Component {
 public:
  struct BadgeViewOption {
    // The mark for badges that the user has not seen yet.
    bool IsNewBadge = true;
    bool IsButton = true;
    // It shows also while no badge is worn.
    bool IsActive = true;
    // For the caller's own use: the badge that shows is the one that the user wears.
    std::string ItemID;
  };

  // An item that is no badge changes nothing.
  Task<> SetIconAsync(std::int32_t masterItemId);
  void SetName(std::int32_t masterItemId);
  // The user's own, as the server has it.
  Task<> EquipBadgeViewAsync() { return EquipBadgeViewAsync(BadgeViewOption()); }
  Task<> EquipBadgeViewAsync(BadgeViewOption option);

 private:
  void ShowNone();

  ELEMENT(Image, _badgeIcon);
  OPTIONAL_ELEMENT(Text, _badgeNameText);
  OPTIONAL_ELEMENT(SceneObject, _newBadge);
  OPTIONAL_ELEMENT(Button, _badgeButton);
};

}  // namespace Zorvan
