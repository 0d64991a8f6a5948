#include "app/economy/WaitUntilFree.h"

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/user/SignedIn.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<> WaitUntilFreeAsync() {
  const Ref<MainSystem> main = MainSystem::Instance();
  const std::string payer = SignedIn::User().ID();
  co_await WaitUntil(
      [main] {
        return !main->Dialog->IsOpenDialog() && !main->SceneTransition->IsChangingScene();
      },
      main->LifeToken());
  // Whoever has signed in since paid nothing.
  const std::string now = SignedIn::User().ID();
  if (!now.empty() && now != payer) throw Canceled();
}

}  // namespace Zorvan
