/*
 * Walks visitors into doors, zones and lifts and checks who is taken where, who is refused and
 * what the door shows meanwhile. AddDoors writes one portal row for each value of Door, and that
 * value fixes both the row's id and its position, so At and Portal find the same door without a
 * table. Most tests step into a door and then look at the player's pause, the dialog or the area
 * reached. A second fixture covers a street whose assets cannot be loaded, and a plain test covers
 * the line break in portal labels.
 */
#include <gmock/gmock.h>

#include "app/api/facade/NetworkClientSystem.h"
#include "app/api/ops/item/ItemDetails.h"
#include "app/api/ops/liver/LiverListRecords.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/SystemMasterdataGetResponse.h"
#include "app/masterdata/tables/DisplayTables.h"
#include "app/masterdata/tables/PortalTables.h"
#include "app/realtime/avatars/FreePlace.h"
#include "app/text/UserLanguage.h"
#include "app/user/SignedIn.h"
#include "app/world/areas/NavigationTarget.h"
#include "app/world/maps/NavigationManager.h"
#include "app/world/portals/PortalTextUtil.h"
#include "app/world/portals/area/AreaPortalController.h"
#include "app/world/portals/presenters/AreaPortalPresenter.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "tests/app/world/portals/PortalTest.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

constexpr std::int32_t ClosedPlace = 902, ShutPlace = 903, Upstairs = 904, Ticket = 77777;
// The value goes into the id and the position: Plain is portal 9001 at x = 4, Lift is 9006 at x =
// 24. Reordering the values moves the doors along with them.
enum Door { Plain = 1, Closed, Shut, Ticketed, Timed, Lift, Nowhere, Ended };

class AreaPortalTest : public PortalTest {
 protected:
  AreaPortalTest() : PortalTest(AddDoors) {}

  // Must agree with AddDoors, which gives the same place in thousandths: door * 4000 there is door
  // * 4 here, and 10000 is 10.
  static Vector3 At(Door door) { return {static_cast<float>(door * 4), 0, 10}; }
  static void AddDoors(AllMasterdata& master) {
    AddPlace(master, ClosedPlace, EnumAreaType::INDOOR).CloseAt = LongAgo;
    AddPlace(master, ShutPlace, EnumAreaType::BACK_STAGE);
    AddPlace(master, Upstairs, EnumAreaType::INDOOR);
    // Returns the row just added so that a caller can change single fields. Use the reference
    // before the next add, which may move the rows.
    const auto add = [&](Door door, std::int32_t spawnPointId) -> MasterAreaPortal& {
      master.MasterAreaPortals.Add({.Id = 9000 + door,
                                    .GroupId = TestPlace,
                                    .X = door * 4000,
                                    .Z = 10000,
                                    .Radius = 1000,
                                    .SpawnPointId = spawnPointId,
                                    .DestinationAreaName = "となりへ",
                                    .DestinationAreaNameEn = "Next door",
                                    .AssetId = "portal/gate",
                                    .StartAt = LongAgo,
                                    .EndAt = Never,
                                    .PortalType = EnumAreaPortalType::DEFAULT});
      return master.MasterAreaPortals.Edit().back();
    };
    add(Plain, OtherPlace);
    // The asset id is the word null, not a missing value. This door must still stand and be walked
    // into.
    add(Closed, ClosedPlace).AssetId = "null";
    add(Shut, ShutPlace);
    add(Timed, OtherPlace).StartAt = Day(10);
    // No spawn point has this id, so the row must not produce a door.
    add(Nowhere, 12345);
    add(Ended, OtherPlace).EndAt = LongAgo;
    MasterAreaPortal& ticketed = add(Ticketed, OtherPlace);
    ticketed.PortalType = EnumAreaPortalType::TICKET_PORTAL;
    // What Param1 means depends on the portal's type: here it is the item that opens the door, for
    // the lift below it is the group of its floors.
    ticketed.Param1 = Ticket;
    MasterAreaPortal& lift = add(Lift, OtherPlace);
    lift.PortalType = EnumAreaPortalType::SELECT_PORTAL;
    lift.Param1 = 9;
    // The rows stand out of order on purpose: sorted from the top they are 3F, 2F, 1F, which are
    // rows 0, 1 and 2 for ChooseFloor. The list of ids on 3F names further areas whose performers
    // belong to that floor. It has to be split at the commas: 103 is in it, but 110 is not,
    // although "1103" contains those digits.
    master.MasterAreaPortalSpawnPointGroups = {{1, 9, "3F", "", 3, Upstairs, "1103,103,7"},
                                               {2, 9, "1F", "", 1, OtherPlace},
                                               {3, 9, "2F", "", 2, ClosedPlace}};
    // Twelve units long and turned by 90 degrees, so its long side runs along Z, from -6 to 6
    // around x = -20.
    master.MasterZonePortals.Add({.Id = 9,
                                  .GroupId = TestPlace,
                                  .X = -20000,
                                  .RotationY = 90000,
                                  .RangeX = 12000,
                                  .RangeY = 2000,
                                  .RangeZ = 1000,
                                  .SpawnPointId = OtherPlace,
                                  .StartAt = LongAgo,
                                  .EndAt = Never});
  }

  // Returns null when no such door stands, which tests expect for Nowhere and Ended. PartOf uses
  // the result unchecked, so it is for doors that do stand.
  static AreaPortalController* Portal(Door door) {
    for (auto* portal : All<AreaPortalController>()) {
      if (portal->Data->MasterAreaPortal->Id == 9000 + door) return portal;
    }
    return nullptr;
  }
  static SceneObject* PartOf(Door door, const char* name) {
    return Portal(door)->Owner()->FindDescendant(name);
  }
  // Rows count from the top floor. The options exist only once the dropdown has opened, hence the
  // wait before its children are read.
  static void ChooseFloor(Visitor& visitor, int row) {
    visitor.Tap("selectFloorDropdown");
    visitor.WaitFor("selectFloorOptionScrollRect");
    visitor.Tap(visitor.Find("selectFloorOptionScrollRect")->Children().at(row));
    AwaitRest(visitor);
  }
};

TEST_F(AreaPortalTest, WhoArrivesBesideSomebodyNearADoorStandsBeforeIt) {
  Visitor& mio = Arrive();
  // The spot is 1.6 from the middle of a door with radius 1, so just outside it. A newcomer's free
  // place has to lie farther off than that, not between this player and the door.
  mio.StandAt(At(Plain) - Vector3{1.6f, 0, 0});
  const TransformPoint taken(mio.Position(), {});
  const Vector3 free = mio.In([&] { return FreePlace::Near(taken).Position; });
  EXPECT_GT(Vector3::Distance(free, At(Plain)), 1.6f);
}

TEST_F(AreaPortalTest, ADoorTakesOnlyItsOwnPlayerThrough) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  EXPECT_EQ(Portal(Nowhere), nullptr);
  EXPECT_EQ(Portal(Ended), nullptr);
  EXPECT_EQ(PartOf(Plain, "portalLabel")->Get<WorldText>()->GetText(), "となりへ");
  // The label has to change on the door that is already standing, without entering the street
  // again.
  UserLanguage().Set(SystemLanguage::English);
  EXPECT_EQ(PartOf(Plain, "portalLabel")->Get<WorldText>()->GetText(), "Next door");

  StepInto(riku, At(Plain));
  EXPECT_TRUE(riku.Player()->IsPaused());
  riku.WaitForArrival();
  // In asks on リク's side. The bare calls after it answer for Mio, who has to stay where she is.
  EXPECT_EQ(riku.In(AreaId), OtherPlace);
  EXPECT_EQ(AreaId(), TestPlace);
  EXPECT_FALSE(mio.Player()->IsPaused());
}

TEST_F(AreaPortalTest, NewTermsThatComeOnTheWayPutUpNoSecondDoor) {
  Visitor& mio = Out.SignIn();
  auto terms =
      mio.Await([] { return NetworkClientSystem::Current().RequestMasterDataUnseenAsync(); });
  // Without a question about the download, nothing stops the journey while the terms change.
  WarpParamsBuilder::TryBuildWarpParam(TestPlace)->Go({.NeedConfirmAssetDownload = false});
  const auto isOnTheWay = [] {
    return MainSystem::Instance()->SceneTransition->IsChangingScene();
  };
  mio.Until(isOnTheWay, "the journey");
  // Every check raises the version and takes the terms again, so new terms fall into each stage of
  // the loading until the visitor has arrived.
  mio.Until(
      [&] {
        ++terms.TermsVersion;
        MasterDataManager::Current().TakeTerms(terms);
        return !isOnTheWay();
      },
      "the arrival");
  std::vector<std::int32_t> doors;
  for (const auto* door : All<AreaPortalController>())
    doors.push_back(door->Data->MasterAreaPortal->Id);
  // The match counts duplicates, so a door put up twice fails it. Six of the eight rows remain, as
  // Nowhere and Ended give no door.
  EXPECT_THAT(doors, testing::UnorderedElementsAre(9000 + Plain, 9000 + Closed, 9000 + Shut,
                                                   9000 + Ticketed, 9000 + Timed, 9000 + Lift));
}

TEST_F(AreaPortalTest, ARefusedDownloadLetsThePlayerWalkAndTryAgain) {
  Visitor& mio = Arrive();
  int asked = 0;
  CompletionSource<void> answer;
  // Stands in for the download and leaves it pending until the test settles the answer. Adding the
  // flag counts the calls that want a confirmation.
  MainSystem::Instance()->SceneTransition->DownloadAreaAssets = [&](const MasterArea&, std::string,
                                                                    bool needConfirm) {
    asked += needConfirm;
    return answer.GetTask();
  };
  StepInto(mio, At(Plain));
  // The first question is still unanswered, so stepping in again must not ask a second time.
  StepInto(mio, At(Plain));
  EXPECT_EQ(asked, 1);
  EXPECT_TRUE(mio.Player()->IsPaused());

  // A fresh source takes the old one's place before the refusal is sent, so the next attempt gets
  // a pending task and not the cancelled one.
  std::exchange(answer, {}).TrySetCanceled();
  mio.Frames(2);
  EXPECT_FALSE(mio.Player()->IsPaused());
  StepInto(mio, At(Plain));
  answer.TrySetResult();
  mio.WaitForArrival();
  EXPECT_EQ(AreaId(), OtherPlace);
}

TEST_F(AreaPortalTest, AClosedAreaIsToldOnceAndAShutWayOnlyLooksIt) {
  Visitor& mio = Arrive();
  EXPECT_TRUE(PartOf(Shut, "stateLabel")->IsActive());
  EXPECT_FALSE(PartOf(Shut, "arrow")->IsActive());
  EXPECT_FALSE(PartOf(Plain, "stateLabel")->IsActive());
  StepInto(mio, At(Shut));
  EXPECT_FALSE(IsDialogOpen() || mio.Player()->IsPaused());

  StepInto(mio, At(Closed));
  mio.Tap("okButton");
  EXPECT_SOON(mio, !IsDialogOpen());
  // The refusal has been confirmed once; walking in again must stay silent and still lead nowhere.
  StepInto(mio, At(Closed));
  EXPECT_FALSE(IsDialogOpen());
  EXPECT_EQ(AreaId(), TestPlace);
}

TEST_F(AreaPortalTest, DoorsAppearWithTheirTicketOrTheirDay) {
  SetDay(9);
  Visitor& mio = Arrive();
  for (const Door door : {Ticketed, Timed}) {
    EXPECT_FALSE(PartOf(door, "surface")->IsActive());
    StepInto(mio, At(door));
    EXPECT_FALSE(mio.Player()->IsPaused());
  }
  // The loop left her at Timed. She steps away before the 10th, or she would be standing in the
  // door as it opens.
  mio.StandAt({});
  SetDay(10);
  mio.Frames(3);
  EXPECT_TRUE(PartOf(Timed, "surface")->IsActive());
  EXPECT_FALSE(PartOf(Ticketed, "surface")->IsActive());

  // The door looks for the master item id that its Param1 holds, so this one item is enough to
  // open it.
  SignedIn::Character().ItemInventory.UpdateInventory(
      {ItemDetails{.ItemId = "t", .MasterItemId = Ticket}});
  StepInto(mio, At(Ticketed));
  mio.WaitForArrival();
  EXPECT_EQ(AreaId(), OtherPlace);
}

TEST_F(AreaPortalTest, AZoneIsAsLongAndAsTurnedAsItsRow) {
  Visitor& mio = Arrive();
  // Both points are 5 from the middle. This one lies along X and would be inside if the turn were
  // ignored; the next lies along Z and is inside because half of 12 is 6.
  StepInto(mio, {-15, 0, 0});
  EXPECT_FALSE(mio.Player()->IsPaused());
  StepInto(mio, {-20, 0, 5});
  mio.WaitForArrival();
  EXPECT_EQ(AreaId(), OtherPlace);
}

TEST_F(AreaPortalTest, ALiftListsItsFloorsFromTheTopAndRefusesAClosedOne) {
  Visitor& mio = Arrive();
  StepInto(mio, At(Lift));
  EXPECT_TRUE(mio.Player()->IsPaused());
  EXPECT_EQ(mio.TextOf("floorText"), "1F");
  mio.Tap("exitButton");
  EXPECT_SOON(mio, !(IsDialogOpen() || mio.Player()->IsPaused()));

  StepInto(mio, At(Lift));
  // Row 1 is 2F, which leads to the closed place. After the refusal the choice of floors must
  // still be open, so that row 0 can be taken.
  ChooseFloor(mio, 1);
  mio.Tap("selectedButton");
  mio.Tap("okButton");
  ChooseFloor(mio, 0);
  EXPECT_EQ(mio.TextOf("floorText"), "3F");
  mio.Tap("selectedButton");
  mio.WaitForArrival();
  EXPECT_EQ(AreaId(), Upstairs);
}

TEST_F(AreaPortalTest, WhoWavesInADoorwayIsNotAskedAgain) {
  constexpr std::int32_t Wave = 1;
  Visitor& mio = Arrive();
  StepInto(mio, At(Lift));
  mio.Tap("exitButton");
  AwaitRest(mio);
  // She still stands in the doorway after leaving the dialog. An emote there must not count as a
  // new entry, while really stepping in again does.
  mio.Player()->EmoteExecute(Wave);
  mio.Step(5);
  EXPECT_FALSE(IsDialogOpen());
  StepInto(mio, At(Lift));
  EXPECT_TRUE(IsDialogOpen());
}

TEST_F(AreaPortalTest, WhoStandsInADoorwayCanBeTapped) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  // A shut door is used because it takes nobody away. Mio stands about 2.4 from its middle,
  // outside the radius of 1, and the tap at a height of 0.7 has to hit the player and not the
  // door.
  riku.StandAt(At(Shut));
  mio.StandAt(At(Shut) + Vector3{1, 0, -2.2f});
  mio.Step(1);
  mio.TapInWorld(At(Shut) + Vector3{0, 0.7f, 0});
  EXPECT_SOON(mio, mio.IsTextShown("リク") && IsDialogOpen());
}

TEST_F(AreaPortalTest, ALiftBeginsAtTheFloorOfTheSoughtPerformer) {
  Visitor& mio = Arrive();
  // 103 stands in the list of ids on 3F, the closed place is where 2F itself leads, and 110
  // belongs to no floor, so the lift begins at 1F without an icon.
  const std::pair<std::int32_t, std::string> cases[] = {
      {103, "3F"}, {ClosedPlace, "2F"}, {110, ""}};
  for (const auto& [areaId, floor] : cases) {
    NavigationManager::Current().StartNavigationMode(NavigationTarget::FromLiverListResponseLivers(
        {.CharacterId = "c", .MasterAreaId = areaId}));
    StepInto(mio, At(Lift));
    EXPECT_EQ(mio.TextOf("floorText"), floor.empty() ? "1F" : floor);
    EXPECT_EQ(mio.Find("liverIcon") != nullptr, !floor.empty());
    // Row 2 is 1F, where the sought performer is in none of the cases, so the icon has to go.
    ChooseFloor(mio, 2);
    EXPECT_EQ(mio.Find("liverIcon"), nullptr);
    mio.Tap("exitButton");
    AwaitRest(mio);
  }
}

TEST(PortalTextTest, BreaksOnceAfterThirteenCharacters) {
  // Thirteen characters stay whole and the fourteenth moves down. Line ends and tabs are dropped
  // before counting. There is one break at most: the fourth text leaves 15 characters in its
  // second line. An accent written as a mark of its own counts with its letter, so the last text
  // breaks after the accent.
  const std::pair<const char*, const char*> cases[] = {
      {"", ""},
      {"あいうえおかきくけこさしす", "あいうえおかきくけこさしす"},
      {"あいうえおかきくけこさしすせ", "あいうえおかきくけこさしす\nせ"},
      {"123456\r\n789\t0123456789012345678", "1234567890123\n456789012345678"},
      {"123456789012e\u0301x", "123456789012e\u0301\nx"}};
  for (const auto& [text, broken] : cases) EXPECT_EQ(PortalTextUtil::InsertLineBreak(text), broken);
}

class LostThingsTest : public PortalTest {
 protected:
  LostThingsTest() : PortalTest(AddLosses) {}

  static void AddLosses(AllMasterdata& master) {
    master.MasterAreaPortals.Add({.Id = 9001,
                                  .GroupId = TestPlace,
                                  .Z = 10000,
                                  .Radius = 1000,
                                  .SpawnPointId = OtherPlace,
                                  .AssetId = "portal/gone",
                                  .StartAt = LongAgo,
                                  .EndAt = Never,
                                  .PortalType = EnumAreaPortalType::DEFAULT});
    master.MasterWebviewDisplays.Add({.Id = 9001,
                                      .AreaId = TestPlace,
                                      .DisplayAssetId = "display/gone",
                                      .OpenAt = LongAgo,
                                      .CloseAt = Never});
  }
};

TEST_F(LostThingsTest, AStreetIsEnteredWithoutWhatIsMissing) {
  // Every request for the list gets a bare response code and no performers, which must not keep
  // the visitor out either.
  Town().Script().Always("/liver/list", CityScript::Status(200, R"({"responseCode":"300199"})"));
  Visitor& mio = Arrive();
  // Exactly these two failures may be reported. Taking them out of the list leaves it empty for
  // the rest of the test.
  EXPECT_THAT(std::exchange(mio.Failures, {}),
              testing::UnorderedElementsAre(testing::HasSubstr("portal/gone"),
                                            testing::HasSubstr("display/gone")));
  // The door has to work even though its asset could not be loaded.
  StepInto(mio, {0, 0, 10});
  mio.WaitForArrival();
  EXPECT_EQ(AreaId(), OtherPlace);
}

}  // namespace

}  // namespace Zorvan
