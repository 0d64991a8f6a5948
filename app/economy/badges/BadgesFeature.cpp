#include "app/economy/badges/BadgesFeature.h"

#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/economy/badges/BadgeView.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/widgets/BadgePrefs.h"
#include "app/user/UserData.h"

namespace Zorvan {

void AddBadgesFeature(MainSystem& mainSystem) {
  SharedScreen<BadgeViewParam>::Provide([](BadgeViewParam) { return BadgeView::ChooseAsync(); });
  // The next user of this device has seen none of theirs.
  mainSystem.PlayerData->User->ForgottenObservable().Subscribe(
      [] { Prefs::BadgePackageIsDisplayed.Delete(); });
}

}  // namespace Zorvan
