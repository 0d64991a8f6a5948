#pragma once

#include "app/avatar/unused/CreateMenuBase.h"
#include "app/core/SingletonComponent.h"
#include "engine/assets/Element.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// A screen for trying the shop's dialog. It sets the balance that the app shows to 500, so it
// belongs into no scene of the app.
class AvatarShopManager : public SingletonComponent<AvatarShopManager> {
 public:
  void OnClickDecision() { PurchaseAsync().Forget(); }
  void OnClickCancel() {}

 protected:
  void OnFirstFrame() override;

 private:
  Task<> PurchaseAsync();

  OPTIONAL_ELEMENT_LIST(Image, _menuIcon);
  OPTIONAL_ELEMENT_LIST(CreateMenuBase, _menus);
};

// Marks the trial screen's menu.
class AvatarShopMenuController : public Component {};

}  // namespace Zorvan
