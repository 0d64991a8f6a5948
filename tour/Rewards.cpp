/*
 * Leads Mio through what the city gives away: login bonuses, draws, stamps, an exchange, fortune
 * slips and a campaign, and then through several of them again in English on a turned screen. Many
 * steps ask the city first and then open the dialog with its answer directly, without awaiting it,
 * so that it can be pictured and tapped while open. What happens builds up: days pass on the
 * city's clock, calendars fill and stamps are collected. The steps therefore can't be reordered
 * freely.
 */
#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/facade/NetworkClientItem.h"
#include "app/api/facade/NetworkClientNpc.h"
#include "app/api/facade/NetworkClientSystem.h"
#include "app/api/ops/loginbonus/LoginBonusRecords.h"
#include "app/api/ops/user/UserRecords.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/economy/rewards/CampaignItemRewardDialog.h"
#include "app/economy/rewards/CampaignPromotionDialog.h"
#include "app/economy/rewards/ExchangeItemDialog.h"
#include "app/economy/rewards/LotteryFxController.h"
#include "app/economy/rewards/LotteryScrollItem.h"
#include "app/economy/rewards/RandomLotteryAnimationDialog.h"
#include "app/economy/rewards/RandomLotteryDetailDialog.h"
#include "app/economy/rewards/RandomLotteryGetInfoDialog.h"
#include "app/economy/rewards/StampCardReceiveView.h"
#include "app/economy/rewards/StampCardView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterIdCampaignController.h"
#include "app/masterdata/controllers/MasterNpcOmikujiRateController.h"
#include "app/text/UserLanguage.h"
#include "app/user/SignedIn.h"
#include "tour/Arrivals.h"
#include "tour/AtHome.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/HomeSteps.h"
#include "tour/ItemBoxSteps.h"
#include "tour/MenuSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

// Counter and LanternWalk are both 1 but not interchangeable: one is the exchange that Trade
// opens, the other the stamp card that Stamp asks for.
constexpr std::int32_t StarFragment = 7201, LanternCard = 7203, Counter = 1, LanternWalk = 1;

// Enters the own room afresh, after which the bonus dialogs are expected.
void ComeHome(Visitor& visitor) {
  visitor.In([] { MainSystem::Instance()->SceneTransition->GoTo("MyRoom"); });
  visitor.WaitForArrival();
}

// Counts from the city's present time, so repeated calls add up.
void PassDays(Tour& tour, int days) {
  tour.Out().SetTime(tour.Out().Now().AddDays(days));
}

// The reward, then the calendar with its stamp.
void LookAtBonus(Tour& tour, const std::string& picture) {
  tour.WaitFor("getItemDialog/okButton");
  tour.Show(picture + "-present");
  tour.Tap("getItemDialog/okButton");
  tour.WaitFor("LoginBonusDialog(Clone)/closeButton");
  // The calendar stays open: the caller pages back in it or closes it.
  tour.Show(picture);
}

// Two calendars follow each other after coming home, each with its present first. A dialog left
// open would stand in the way of the next, so they are closed strictly in that order.
void LoginBonuses(Tour& tour, Visitor& mio) {
  ComeHome(mio);
  CloseTips(tour.App());
  LookAtBonus(tour, "flower-week-day-1");
  tour.Tap("LoginBonusDialog(Clone)/closeButton");
  LookAtBonus(tour, "daily-day-1");
  tour.Tap("LoginBonusDialog(Clone)/closeButton");

  // Seven days pass. On days 2 to 7 the bonus is fetched straight from the city, without a dialog;
  // day 8 is left unclaimed, so that ComeHome has something to show.
  for (int day = 2; day < 9; ++day) {
    PassDays(tour, 1);
    if (day < 8) mio.Await([] { return NetworkClientSystem::Current().RequestLoginBonus(); });
  }
  ComeHome(mio);
  // The first bonus of day 8 is closed without a picture, to get to the daily one behind it.
  tour.Tap("getItemDialog/okButton");
  tour.Tap("LoginBonusDialog(Clone)/closeButton");
  LookAtBonus(tour, "daily-day-8");
  // Day 8 begins a second week, so one page back lies the full first one.
  tour.Tap("leftArrowButton");
  tour.Show("daily-first-week");
  tour.Tap("LoginBonusDialog(Clone)/closeButton");
  SettleAtHome(tour.App());
}

// Rows count from 0. Their buttons share one name, so the row's item is found first and the button
// looked up beneath it.
void PressRow(Tour& tour, int row) {
  const auto* list = tour.App().Find<LoopList<LotteryScrollItem>>("jenreScrollController/scroll");
  tour.App().Tap(list->ItemOf(row)->Owner()->FindChild("button"));
}

// Starts and ends where the menu button is on the screen; the views opened on the way are closed
// from the innermost outwards.
void Draws(Tour& tour) {
  tour.Tap(MenuButton);
  tour.Show("menu-with-draws");
  tour.Tap("SideMenuLotteryButton/button");
  tour.WaitFor("jenreScrollController/avatarTab");
  tour.Show("draws");
  PressRow(tour, 0);
  tour.Show("enter-the-draw");
  tour.Tap("enterButton");
  // These are Japanese words, so the draws have to come before the language is switched.
  tour.WaitForText("当選の発表");
  tour.Show("entered");
  tour.Tap("okButton");
  tour.Show("draws-with-an-entry");
  // This row asks for a message instead of a plain entry and thanks for it with a reward at once.
  PressRow(tour, 2);
  tour.Type("LotteryPresentContainer(Clone)/inputText", "水辺の灯りがきれいでした。");
  tour.Show("a-word-to-the-city");
  tour.Tap("applyButton");
  tour.WaitFor("LotteryPresentRewardDialog(Clone)/closeButton");
  tour.Show("thanks");
  tour.Tap("LotteryPresentRewardDialog(Clone)/closeButton");
  tour.Tap("LotteryPresentView(Clone)/backButton");
  tour.Tap("LotteryView(Clone)/backButton");
  tour.WaitFor("header/closeButton");
  tour.Tap("header/closeButton");
  tour.WaitFor(MenuButton);
}

// Next to the lantern that gives it.
void Stamp(Tour& tour, Visitor& mio, int page, const std::string& picture) {
  // Pages count from 1 and places from 0: page 1 is the plaza, 2 the riverside, 3 the hill.
  // Another page makes at() throw.
  mio.GoTo(std::array{Plaza, Riverside, Hill}.at(page - 1));
  Settle(tour.App(), {MenuButton}, "the street");
  // The city records the stamp here; the view below merely plays back its answer.
  const auto response = mio.Await([page] {
    return NetworkClientNpc::Current().RequestStampCardReceiveAsync(LanternWalk, page);
  });
  // Not awaited, because the pictures are taken while the view is still open.
  mio.In([&] { return StampCardReceiveView::ShowAsync(response); }).Forget();
  // At 3.3 the stamp is still in the air, hence ShowNow; at 5.2 in all it has landed.
  mio.Step(3.3);
  tour.ShowNow(picture + "-falls");
  mio.Step(1.9);
  tour.Show(picture);
  // The reward dialog is expected just when the answer carries items. It lies over the view, so it
  // is closed before the back button is tapped.
  if (!response.Items.empty()) {
    tour.WaitFor("itemNameText");
    tour.Show(picture + "-reward");
    tour.Tap("okButton");
  }
  tour.Tap("backButton");
  tour.WaitFor(MenuButton);
}

void LookAtCard(Tour& tour, Visitor& mio, const std::string& picture) {
  // Brings the app's inventory up to date before the card is looked up in it; at(0) throws if Mio
  // holds no copy. The view wants the id of that copy, not the master id of the item.
  mio.Await([] { return NetworkClientItem::Current().RequestItemInventory(); });
  mio.Await([] {
    const auto copies =
        SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(LanternCard);
    return StampCardView::OpenAsync(copies.at(0)->ItemId);
  });
  tour.Show(picture);
  tour.Tap("nextPageButton");
  tour.Show(picture + "-next-pages");
  tour.Tap("rewardInfoButton");
  tour.WaitFor("groupContentRoot/contentRoot");
  tour.Show(picture + "-rewards");
  tour.Tap("closeButton");
  tour.Tap("backButton");
  tour.WaitFor(MenuButton);
}

// Hands over the fragments first, so that the offer can be paid. With isTraded the exchange is
// carried out, otherwise the offer is pictured and cancelled; either way the list is still open
// afterwards and is closed last.
void Trade(Tour& tour, Visitor& mio, const std::string& picture, bool isTraded) {
  HandOver(tour.Servers(), mio, StarFragment, 4);
  const auto lineups =
      mio.Await([] { return NetworkClientNpc::Current().RequestExchangeList(Counter); });
  mio.In([&] {
       return ExchangeItemDialog::OpenAsync({.ExchangeId = Counter, .ExchangeLineUpList = lineups});
     })
      .Forget();
  tour.Show(picture);
  tour.App().Tap(tour.App().Find<LoopList<ExchangeScrollItem>>("exchangeList")->ItemOf(0)->Owner());
  tour.WaitFor("createButton");
  tour.Show(picture + "-offer");
  if (isTraded) {
    tour.Tap("createButton");
    tour.WaitFor("GenerateItemOkDialog(Clone)/okButton");
    tour.Show(picture + "-done");
    tour.Tap("GenerateItemOkDialog(Clone)/okButton");
  } else {
    tour.Tap("cancelButton");
  }
  tour.Tap("closeBtn");
}

void Slips(Tour& tour, Visitor& mio, const std::string& picture) {
  const auto slips = mio.Await([] { return NetworkClientNpc::Current().RequestOmikujiGetInfo(1); });
  mio.In([&] { return RandomLotteryGetInfoDialog::OpenAsync({.Items = slips}); }).Forget();
  tour.Show(picture);
  tour.Tap("okButton");
  // The city draws the slip and answers with an id. The film doesn't depend on it; the words are
  // looked up by that id in the app's master data, which must have such a record.
  const std::int32_t drawn =
      mio.Await([] { return NetworkClientNpc::Current().RequestOmikujiLottery(1); })
          .MasterNpcOmikujiRateId;
  mio.In([] {
       return RandomLotteryAnimationDialog::OpenAsync(
           {.AssetId = "films/fortune_draw", .IsMaskOn = true});
     })
      .Forget();
  mio.Step(3.5);
  tour.ShowNow(picture + "-film");
  // The detail opens once the film is gone, so that the two don't overlap.
  mio.WaitUntilGone("RandomLotteryAnimationDialog(Clone)");
  mio.In([drawn] {
       const auto& slip = *MasterDataManager::Current().NpcOmikujiRate->GetRecordById(drawn);
       return RandomLotteryDetailDialog::OpenAsync(
           {.Title = MasterNpcOmikujiRateExtensions::LocalizedName(slip),
            .Detail = MasterNpcOmikujiRateExtensions::LocalizedDescription(slip)});
     })
      .Forget();
  tour.Show(picture + "-detail");
  tour.Tap("buttonClose");
}

void Effects(Tour& tour, Visitor& mio) {
  for (const char* sign : {"star", "comet", "clouds"}) {
    const Ref<SceneObject> player = mio.Player()->Owner();
    // Kept in a variable rather than forgotten, so the task lives until the step below is over and
    // the next sign starts with a new one. For "star" this plays effect/fortune_star and the
    // picture is drawn-star.
    const Task<> effect = mio.In([&] {
      return LotteryFxController::PresentAsync(std::string("effect/fortune_") + sign, 4000, player);
    });
    tour.Show(std::string("drawn-") + sign);
    mio.Step(4);
  }
}

void Campaign(Tour& tour, Visitor& mio, const std::string& picture) {
  // Takes the first campaign of the master data, so there has to be one. Its asset ids depend on
  // the language, which is why a second call after the switch is worth its pictures.
  const MasterIdCampaign& campaign =
      *mio.In([] { return MasterDataManager::Current().IdCampaign->Data().FirstOrNone(); });
  mio.In([&] {
       return CampaignPromotionDialog::OpenAsync(
           {MasterIdCampaignExtensions::LocalizedNoticeAssetId(campaign).Str()});
     })
      .Forget();
  tour.Show(picture + "-notice");
  tour.Tap("cancelButton");
  mio.In([&] {
       return CampaignItemRewardDialog::OpenAsync(
           {MasterIdCampaignExtensions::LocalizedCheckAssetId(campaign).Str()});
     })
      .Forget();
  tour.Show(picture + "-reward");
  tour.Tap("okButton");
}

}  // namespace

void Rewards(Tour& tour) {
  // A copy, so that the change stays within this chapter. Tips come up for her, and LoginBonuses
  // closes them on the first arrival.
  VisitorProfile newcomer = Mio;
  newcomer.ReadsTips = true;
  Visitor& mio = tour.SignIn(newcomer);
  LoginBonuses(tour, mio);
  Draws(tour);
  Stamp(tour, mio, 1, "stamp");
  Stamp(tour, mio, 2, "second-stamp");
  LookAtCard(tour, mio, "stamp-card");
  Trade(tour, mio, "exchange", true);
  Slips(tour, mio, "slips");
  Effects(tour, mio);
  Campaign(tour, mio, "campaign");

  UserLanguage().Set(SystemLanguage::English);
  // The city is told as well, so that it knows the language before the bonuses of the next day are
  // asked for.
  mio.Await([] { return NetworkClientAccount::Current().RequestLanguageSetAsync(); });
  Turn(mio);
  // A new day brings new bonuses: first the lantern week, then the daily calendar, whose present
  // is closed without a picture.
  PassDays(tour, 1);
  ComeHome(mio);
  LookAtBonus(tour, "lantern-week-turned-english");
  tour.Tap("closeButton");
  tour.Tap("getItemDialog/okButton");
  tour.Tap("leftArrowButton");
  tour.Show("daily-first-week-turned-english");
  tour.Tap("closeButton");
  SettleAtHome(tour.App());
  Stamp(tour, mio, 3, "last-stamp-turned-english");
  LookAtCard(tour, mio, "stamp-card-turned-english");
  // The trade itself was shown before, so here the offer is enough.
  Trade(tour, mio, "exchange-turned-english", false);
  Slips(tour, mio, "slips-turned-english");
  Campaign(tour, mio, "campaign-turned-english");
}

}  // namespace Zorvan
