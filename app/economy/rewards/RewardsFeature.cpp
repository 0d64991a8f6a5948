/*
 * Connects the rewards features to the rest of the app at startup. It provides the login bonus and
 * account link screens, hooks both into the homecoming, and adds the lottery entry to the side
 * menu. It also clears the seen lotteries when the user is forgotten, and registers the effect
 * components before it listens for other players' draws.
 */
#include "app/economy/rewards/RewardsFeature.h"

#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/economy/rewards/IdCampaignUtility.h"
#include "app/economy/rewards/LoginBonusManager.h"
#include "app/economy/rewards/LotteryFxController.h"
#include "app/economy/rewards/OthersLotteryEffects.h"
#include "app/economy/rewards/RewardsPrefs.h"
#include "app/economy/rewards/SideMenuLotteryButton.h"
#include "app/room/myroom/Homecoming.h"
#include "app/ui/UiTexts.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"
#include "app/user/UserData.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

namespace {

void AddLoginBonus(MainSystem& mainSystem) {
  // Stored on MainSystem because the screen provider below fetches the manager from there each
  // time it is opened.
  mainSystem.LoginBonusManager = mainSystem.Owner()->Add<LoginBonusManager>();
  SharedScreen<LoginBonusParam>::Provide([](LoginBonusParam param) {
    return MainSystem::Instance()->LoginBonusManager->CheckLoginBonus(std::move(param.BeforeFirst));
  });
  // Goes through the shared screen, so the homecoming and any other opener run the same check;
  // awaiting it keeps this step unfinished until the bonus is done.
  Homecoming::Add(Homecoming::Moment::Greeting, [](CancelToken) -> Task<> {
    co_await SharedScreen<LoginBonusParam>::OpenAsync();
  });
}

void AddAccountLinkCampaign() {
  SharedScreen<AccountLinkRewardParam>::Provide([](AccountLinkRewardParam) -> Task<> {
    co_await IdCampaignUtility::VerifyIdentityLinkAsync();
  });
  // Registered for a later moment than the login bonus, which belongs to the greeting.
  Homecoming::Add(Homecoming::Moment::Afterwards, IdCampaignUtility::AnnounceAsync);
}

}  // namespace

// Expects a MainSystem whose side menu and player data already exist, as both are used at once.
void AddRewardsFeature(MainSystem& mainSystem) {
  AddLoginBonus(mainSystem);
  AddAccountLinkCampaign();
  mainSystem.GlobalUIManager->SideMenu().AddEntry<SideMenuLotteryButton>(
      {.Icon = "ticket", .Caption = Texts::LotteryButtonText, .Place = 120});
  // The next user of this device has seen none of them.
  mainSystem.PlayerData->User->ForgottenObservable().Subscribe(
      [] { Prefs::LotteryIsDisplayed.Delete(); });
  AddLotteryEffectKinds();
  OthersLotteryEffects::Show(mainSystem);
}

// Ties each component type to a name in text form; that name has to stay as it is wherever it is
// used to find the type.
void AddLotteryEffectKinds() {
  ComponentKinds::Add<LotteryFxAnimEventReceiver>("LotteryFxAnimEventReceiver");
  ComponentKinds::Add<LotteryFxController>("LotteryFxController");
}

}  // namespace Zorvan
