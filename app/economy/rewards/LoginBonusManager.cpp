/*
 * Asks the server whether login bonuses are due, receives them with a second request and shows a
 * dialog for each in master data order. The user may leave home during a wait, so the scene is
 * looked at again after the check and after each dialog.
 */
#include "app/economy/rewards/LoginBonusManager.h"

#include <algorithm>

#include "app/api/facade/NetworkClientSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/economy/rewards/LoginBonusDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLoginBonusController.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/SceneNames.h"
#include "engine/core/App.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

Task<bool> LoginBonusManager::CheckLoginBonus(std::function<Task<>()> beforeFirst) {
  if (!IsAtHome()) co_return false;
  GlobalUIManager::Current().MenuButtonInteractState(false);
  // Runs on every way out, exceptions included, so the menu can't stay locked.
  const AtEnd done([] { GlobalUIManager::Current().MenuButtonInteractState(true); });
  const auto receivable = co_await NetworkClientSystem::Current().CheckLoginBonus();
  if (receivable.empty() || !IsAtHome()) co_return false;
  if (beforeFirst) co_await beforeFirst();

  co_await sceneTransition().WaitWhileLoadingWindowActive();
  // The sorted list holds copies, so the loop doesn't depend on the reply staying alive.
  for (const LoginBonus& bonus :
       SortLoginBonusList(co_await NetworkClientSystem::Current().RequestLoginBonus())) {
    // One that can't be shown keeps nobody from the next.
    co_await WithoutCancel(LoginBonusDialog::ShowAsync(bonus));
    // Whoever was taken elsewhere meanwhile finds the presents in the item box.
    if (!IsAtHome() || sceneTransition().IsChangingScene()) break;
  }
  co_return true;
}

bool LoginBonusManager::IsAtHome() {
  return App::Current().Scenes().Find(std::string(SceneNames::MyRoom)) != nullptr;
}

std::vector<LoginBonus> LoginBonusManager::SortLoginBonusList(const List<LoginBonus>& received) {
  std::vector<LoginBonus> sorted;
  // Walking the master list gives the order: with masters 3, 1, 2 and received 1, 3, 9 the result
  // is 3, 1, and 9 is dropped. Of two received with the same id the first is taken.
  for (const MasterLoginBonus* master :
       MasterDataManager::Current().LoginBonus->GetSortedMstLoginBonusList()) {
    const auto bonus = std::ranges::find(received, master->Id, &LoginBonus::MasterLoginBonusId);
    if (bonus != received.end()) sorted.push_back(*bonus);
  }
  return sorted;
}

}  // namespace Zorvan
