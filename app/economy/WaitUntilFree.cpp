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
        const SceneTransitionManager& way = *main->SceneTransition;
        // At the title nobody has arrived anywhere.
        return !main->Dialog->IsOpenDialog() && !way.IsChangingScene() && way.LastOpenedScene();
      },
      main->LifeToken());
  // Whoever has signed in since paid nothing.
  if (!payer.empty() && payer != SignedIn::User().ID()) throw Canceled();
}

}  // namespace Zorvan
