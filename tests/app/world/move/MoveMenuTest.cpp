/*
 * Tries the ways of travelling that start from a screen rather than a door: the move menu with its
 * city and recommended lists, a game master's transfer dialog, the forum's floor list and the rows
 * of city details. The fixture hands its base a function that adds places, menu entries and a show
 * to the masterdata. Tests then set the day, let visitors arrive and press rows by index, so the
 * order of the entries decides what a press means. The last test does without the fixture and runs
 * on the masterdata that an Outing brings along.
 */
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterTransportMenuController.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/holdings/CharacterSpecialEventDetailInventory.h"
#include "app/world/move/forum/EventManageFloorSelectEditView.h"
#include "app/world/move/transfer/TransferSelectConfirmDialog.h"
#include "app/world/unused/CityDetailContainerItem.h"
#include "app/world/warp/JoinableEvents.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "tests/app/world/portals/PortalTest.h"
#include "tests/support/LayoutCheck.h"
#include "tour/Cast.h"
#include "tour/MenuSteps.h"
#include "tour/Outing.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

// AddEntries creates the first two places. Forum is not added here, so its id has to match an area
// that the masterdata already holds.
constexpr std::int32_t ClosingSoon = 902, BackRoom = 903, Forum = 140;

class MoveMenuTest : public PortalTest {
 protected:
  MoveMenuTest() : PortalTest(AddEntries) {}

  static void AddEntries(AllMasterdata& master) {
    // Open on the 9th and closed on the 11th, the two days between which the first test moves
    // while the menu is open.
    AddPlace(master, ClosingSoon, EnumAreaType::INDOOR).CloseAt = Day(10);
    AddPlace(master, BackRoom, EnumAreaType::BACK_STAGE);
    // The negated id reverses the order: entries 1 to 4 appear as rows 4, 3, 2, 1. Index 0 is
    // therefore entry 4 and index 3 is entry 1, which ends on the 10th.
    const auto entry = [](std::int32_t id, std::int32_t type, std::int32_t spawnPoint,
                          DateTime end = Never) {
      return MasterTransportMenu{id, 1,          0,   type,    "menu/plaza.png",
                                 "", spawnPoint, -id, LongAgo, end};
    };
    // They are listed the other way round.
    master.MasterTransportMenu = {
        entry(1, 1, OtherPlace, Day(10)), entry(2, 1, ClosingSoon), entry(3, 1, BackRoom),
        entry(4, 1, OtherPlace),          entry(5, 2, 12345),   entry(6, 2, 10301)};
    // The key is "TransportMenu" followed by the entry's id, so this text names entry 6, the
    // recommended row to 10301.
    master.MasterBasicText.Add({.Id = 900, .Name = "TransportMenu6", .Value = "裏の入口"});
    MasterLive& show = master.MasterLives.Edit()[0];
    // The show starts on the 10th, so it is still to come on the 9th and running on the 11th.
    show.SpawnPointId = OtherPlace;
    show.StartsAt = Day(10);
  }

  static void OpenMoveMenu(Visitor& visitor) {
    OpenMenu(visitor, "SideMenuMoveButton");
    AwaitRest(visitor);
  }
  // The list must be on the screen, since the result of Find is used unchecked. Children are read
  // anew at every call because rows can vanish while the menu is open.
  static std::vector<SceneObject*> RowsOf(Visitor& visitor, const char* list) {
    return visitor.Find(list)->Children();
  }
  // Clicks the button itself instead of a point on the screen, so a row need not be scrolled into
  // view. A row that does not exist makes at() throw.
  static void PressRow(Visitor& visitor, const char* list, int row) {
    RowsOf(visitor, list).at(row)->GetInChildren<Button>()->Click();
    visitor.Frames(2);
  }
};

TEST_F(MoveMenuTest, WhatCannotBeEnteredLeavesTheMenuUsable) {
  SetDay(9);
  Visitor& mio = Arrive();
  OpenMoveMenu(mio);
  ExpectGoodLayout("move menu");
  ASSERT_EQ(RowsOf(mio, "cityScrollView").size(), 4u);
  EXPECT_EQ(RowsOf(mio, "recommendScrollView").size(), 2u) << "a show and a place";
  EXPECT_TRUE(mio.IsTextShown("裏の入口"));
  // The menu stays open while the day changes, so the rows pressed next were built on the 9th.
  SetDay(11);
  mio.Frames(2);

  // Index 1 is the way to BackRoom, which does nothing. Index 3 is entry 1, which has ended by
  // now, and pressing it takes it off the list. Index 2 is then ClosingSoon, whose refusal has to
  // be confirmed with okButton.
  PressRow(mio, "cityScrollView", 1);
  PressRow(mio, "cityScrollView", 3);
  EXPECT_EQ(RowsOf(mio, "cityScrollView").size(), 3u);
  PressRow(mio, "cityScrollView", 2);
  mio.Tap("okButton");
  mio.Step(1);
  EXPECT_EQ(AreaId(), TestPlace);

  // Entry 4 starts the journey. The press on ClosingSoon that follows must not put up its refusal
  // while the journey is under way.
  PressRow(mio, "cityScrollView", 0);
  PressRow(mio, "cityScrollView", 2);
  EXPECT_FALSE(IsDialogOpen());
  mio.WaitForArrival();
  EXPECT_EQ(AreaId(), OtherPlace);
}

TEST_F(MoveMenuTest, AShowComesFirstAndItsTicketsAreAskedForBeforeTheMove) {
  SetDay(9);
  Visitor& mio = Arrive();
  JoinableEvents::Inventory().UpdateLiveDetails(
      {{.Id = 1, .Status = SpecialEventStatus::COMINGSOON, .CanJoin = true}});
  OpenMoveMenu(mio);
  EXPECT_EQ(mio.TextOf("recommendScrollView/name"), "灯りホール");
  EXPECT_TRUE(mio.Find("nextEventObj") && !mio.Find("liveNowObj"));

  // The start of the show passes with the menu open, and its mark has to change without opening
  // the menu again.
  SetDay(11);
  mio.Drag("nestedScrollRect", {0, -800}, 0.5);
  mio.Step(1);
  EXPECT_TRUE(mio.Find("liveNowObj") && !mio.Find("nextEventObj"));
  Town().Script().ForgetRequests();
  // The next request, whatever it asks for, is answered three seconds late. After 2.5 seconds the
  // visitor must therefore still be in the old place with the menu open.
  Town().Script().Once("*", CityScript::Late(3));
  PressRow(mio, "recommendScrollView", 0);
  mio.Step(2.5);
  EXPECT_EQ(AreaId(), TestPlace);
  EXPECT_NE(mio.Find("recommendScrollView"), nullptr);
  mio.WaitForArrival();
  EXPECT_EQ(AreaId(), OtherPlace);
}

TEST_F(MoveMenuTest, TurnedItsListsLieSideBySideAndBackLeadsToTheSideMenu) {
  Visitor& mio = Arrive();
  mio.Await([] { return GlobalUIManager::Current().ScreenRotate(); });
  OpenMoveMenu(mio);
  ExpectGoodLayout("turned move menu");
  const auto place = [&](const char* name) {
    return RectTransform::Of(mio.Find(name))->WorldRect();
  };
  EXPECT_LT(place("cityScrollView").MaxX(), place("recommendScrollView").X);
  // The screen was turned before the menu opened, so the first turn here brings it back upright
  // and the second lays it on its side again.
  for (const bool isLandscape : {false, true}) {
    mio.Await([] { return GlobalUIManager::Current().ScreenRotate(); });
    AwaitRest(mio);
    ExpectGoodLayout("move menu turned while it is open");
    EXPECT_EQ(place("cityScrollView").MaxX() < place("recommendScrollView").X, isLandscape);
  }
  mio.Tap("backButton");
  mio.WaitUntilReady("SideMenuMoveButton/button");
}

TEST_F(MoveMenuTest, ATransferMovesThoseWhoAreThereAndTellsOfTheRest) {
  Visitor& master = Arrive({.IsGameMaster = true});
  Visitor& riku = Arrive({.Name = "リク"});
  master.Step(1);
  // "nobody" is not in town and accounts for the failure text, while リク, in the same request,
  // still has to be moved.
  TransferSelectConfirmDialog::Open({{{"gone", "nobody"}, {"リク", riku.UserId}},
                                     MasterDataManager::Current().Area->GetRecordById(OtherPlace)});
  master.Tap("confirmButton");
  master.WaitForText("転移失敗");
  // The transfer may carry リク off directly or ask him first; both are accepted, and okButton is
  // tapped if he has not moved yet.
  master.Until([&] { return riku.In(AreaId) == OtherPlace || riku.CanPress("okButton"); },
               "the transfer");
  if (riku.In(AreaId) != OtherPlace) riku.Tap("okButton");
  master.Until([&] { return riku.In(AreaId) == OtherPlace; }, "the arrival");
}

TEST_F(MoveMenuTest, WithoutTheChatATransferOfSomebodyElseFails) {
  // This game master signs in without arriving in a street, unlike the one in the test above.
  Visitor& master = Out.SignIn({.IsGameMaster = true});
  TransferSelectConfirmDialog::Open(
      {{{"リク", "somebody"}}, MasterDataManager::Current().Area->GetRecordById(OtherPlace)});
  master.Tap("confirmButton");
  master.WaitForText("転移失敗");
}

TEST_F(MoveMenuTest, ForumFloorsAreOfferedByName) {
  Visitor& mio = Arrive();
  mio.Await([] {
    return MainSystem::Instance()->ViewManager->ChangeViewAsync<EventManageFloorSelectEditView>();
  });
  std::vector<std::int32_t> chosen;
  // The handler keeps a reference to the local vector, so it must not be called after this test
  // ends.
  All<EventManageFloorEdit>().at(0)->SelectFloorSubject.Subscribe(
      [&](const MasterArea* area) { chosen.push_back(area->Id); });
  mio.Step(1);
  EXPECT_EQ(mio.TextOf("floorScroll/title"), "みなもフォーラム");
  mio.Tap("ForumFloor(Clone)");
  EXPECT_EQ(chosen, std::vector{Forum});
}

TEST_F(MoveMenuTest, DetailRowsHideTheirSpareSlots) {
  Arrive();
  auto* row =
      Template::Instantiate<CityDetailContainerItem>(MainSystem::Instance()->PopupRoot.Get());
  // One item fills one slot, and the search below must find just that one. The same slot is used
  // again for the second update, so the pointer in slots stays good for the last checks.
  row->UpdateItemData({{HotLiveMoveScrollData{{"name"}, "about"}}});
  const auto slots = row->Owner()->AllInChildren<CityDetailScrollItem>();
  ASSERT_EQ(slots.size(), 1u);
  EXPECT_EQ(slots[0]->Owner()->FindDescendant("description")->Get<Text>()->GetText(), "about");
  row->UpdateItemData({{CityMoveScrollData()}});
  EXPECT_FALSE(slots[0]->Owner()->FindDescendant("name")->IsActive());
  EXPECT_EQ(RectTransform::Of(slots[0]->Owner())->Height(), 440);
}

// Only some may enter the room of a riddle, and only for some questions a day.
TEST(CityMoveMenuTest, EveryRowLeadsSomewhereForWhoHasAskedAllQuestions) {
  Outing out;
  out.SignIn(Mio);
  // Both riddle rooms get details with nothing but an id, so permission to enter stays at its
  // default. Each row offered must still give warp parameters.
  JoinableEvents::Inventory().UpdateRiddleRoomDetails({{.Id = Decimal(1)}, {.Id = Decimal(2)}});
  const auto& menu = *MasterDataManager::Current().TransportMenu;
  for (const auto& rows :
       {menu.GetOpeningCityTransportRecords(), menu.GetOpeningRecommendTransportRecords()}) {
    for (const MasterTransportMenu* row : rows)
      EXPECT_TRUE(WarpParamsBuilder::TryBuildWarpParam(row->SpawnPointId)) << "row " << row->Id;
  }
}

}  // namespace

}  // namespace Zorvan
