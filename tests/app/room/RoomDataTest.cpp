/*
 * Checks what becomes of a room between the city's database, the app's data managers and the scene
 * that is built from it, for a character's own room as well as for a performer's stage. The
 * fixture adds rows to the master data, then tests sign visitors in and load a room through
 * FirstRoom or FirstStage. The detail they get is changed and saved, compared with a later load,
 * or handed to a builder or a scene. Several tests alter the database behind the app, so the order
 * of change, inventory update and reload decides what the app can know.
 */
#include <algorithm>
#include <set>
#include <string>

#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/ops/liver/LiverCustomRoomRecords.h"
#include "app/api/ops/myroom/MyroomRecords.h"
#include "app/core/Constants.h"
#include "app/core/PrefsX.h"
#include "app/economy/shop/preview/ShopItemPreview.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterRoomWarpConditionController.h"
#include "app/masterdata/controllers/MasterStreamItemController.h"
#include "app/room/assets/RoomSettingsAsset.h"
#include "app/room/build/LiverCustomRoomBuilder.h"
#include "app/room/data/DefaultLayout.h"
#include "app/room/data/LiveAreaStyleItemData.h"
#include "app/room/data/LiverCustomRoomDataManager.h"
#include "app/room/items/InteriorController.h"
#include "app/room/items/StreamItemController.h"
#include "app/room/myroom/LandingEvents.h"
#include "app/world/areas/scenes/IndoorScene.h"
#include "app/world/interactables/InteractableObject.h"
#include "engine/input/Input.h"
#include "engine/json/Json.h"
#include "tests/app/room/RoomTest.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

constexpr std::int32_t Stage = 901, Jin = 71;

class RoomDataTest : public RoomTest {
 protected:
  // The passed edit runs after the fixture's own rows are in place, so a derived fixture can
  // change these too. It is held by reference and has to be called before this constructor
  // returns.
  explicit RoomDataTest(const MasterEdit& edit = nullptr)
      : RoomTest([&](AllMasterdata& master) {
          const DateTime past(2020, 1, 1), future(2099, 1, 1);
          // The fifth value orders the items, and the two dates bound the time in which they are
          // open. Item 2 ends when it begins and so counts as closed; item 4 has the lowest number
          // and comes first.
          master.MasterStreamItems = {{1, EnumStreamItemType::ROULETTE, 1, "", 5, past, future},
                                      {2, EnumStreamItemType::NPC, 1, "", 5, past, past},
                                      {3, EnumStreamItemType::NPC, Jin, "", 5, past, future},
                                      {4, EnumStreamItemType::NPC, 1, "", 1, past, future}};
          master.MasterStreamItems.Add({5, EnumStreamItemType::WEBVIEW_DISPLAY,
                                        master.MasterWebviewDisplays[0].Id, "", 9, past, future});
          // Points to a display without a row: the item still counts as open, but placing it costs
          // one failure, which the audience's test expects.
          master.MasterStreamItems.Add(
              {6, EnumStreamItemType::WEBVIEW_DISPLAY, 999999, "", 9, past, future});
          // The tests that enter a stage take the last row of MasterAreas as their place, so a row
          // added after this one would send them elsewhere.
          AddPlace(master, Stage, EnumAreaType::INDOOR);
          if (edit) edit(master);
        }) {}

  static LiverCustomRoomDataManager& Stages() {
    return *RoomDataManagerProvider::GetManager<LiverCustomRoomDataManager>();
  }
  // The id is read in a second step because it is known only once InitializeAsync has finished. A
  // detail from an earlier call keeps the state of its time and serves for comparison.
  static auto FirstRoom(Visitor& user) {
    user.Await([] { return Rooms().InitializeAsync(); });
    return user.Await([] { return Rooms().GetRoomDataAsync(Rooms().ActiveRoomId); });
  }
  static auto FirstStage(Visitor& performer) {
    performer.Await([] { return Stages().InitializeAsync(); });
    return performer.Await([] { return Stages().GetRoomDataAsync(Stages().ActiveRoomId); });
  }
};

// Keys are plain substrings, and the first match in list order wins: curtain_blue contains both
// curtain and blue and gets the earlier entry. Read as a regular expression, the first key would
// backtrack almost endlessly over fifty a's and an exclamation mark; as plain text it is simply
// not contained.
TEST(RoomSettingsTest, APlaceIsFoundByAPartOfTheFileNameAndNoPatternRuns) {
  RoomSettingsAsset settings;
  settings.InteriorInitTransforms = {{.Key = "(a+)+$"}, {.Key = "curtain"}, {.Key = "blue"}};
  EXPECT_EQ(settings.TryGetInitTransform("curtain_blue"), &settings.InteriorInitTransforms[1]);
  EXPECT_EQ(settings.TryGetInitTransform(std::string(50, 'a') + "!"), nullptr);
}

TEST_F(RoomDataTest, TheFirstRoomIsMadeOnceAndKeepsWhatIsSaved) {
  Visitor& mio = Out.SignIn();
  const auto room = FirstRoom(mio);
  ASSERT_GT(room->InteriorItems.size(), 5u);
  EXPECT_EQ(room->Attribute, RoomAttribute::Active);

  room->InteriorItems.resize(1);
  room->InteriorItems[0].Position = {1.25f, 0, -2};
  room->InteriorItems[0].Rotation = Quaternion::FromEuler({0, -90.2f, 0});
  room->LightIntensity = LightIntensityLevel::Default;
  mio.Await([&] { return Rooms().SaveRoomAsync(room, RequestLevel::Block); });

  const auto again = FirstRoom(mio);
  EXPECT_EQ(Asked("/myroom/getNewCustomRoomId"), 1u);
  ASSERT_EQ(again->InteriorItems.size(), 1u);
  EXPECT_EQ(again->InteriorItems[0].Position, Vector3(1.25f, 0, -2));
  // Turned by -90.2 degrees, the piece stands at 269.8 when counted from 0 to 360. A tolerance of
  // 0.01 around 270 therefore expects the angle to be rounded on its way through the save.
  EXPECT_NEAR(again->InteriorItems[0].Rotation.ToEuler().Y, 270, 0.01);
  // Default is not kept as such; what was saved under it loads as Max.
  EXPECT_EQ(again->LightIntensity, LightIntensityLevel::Max);
}

TEST_F(RoomDataTest, NineLayoutsFitBesideTheRoom) {
  Visitor& mio = Out.SignIn();
  const auto layout = FirstRoom(mio);
  const std::string home = Rooms().ActiveRoomId;
  layout->Attribute = RoomAttribute::Layout;
  // Each creation stores a room of its own, so the same detail can serve nine times. The tenth
  // question is answered with no.
  for (int saved = 0; saved < 9; ++saved) {
    ASSERT_TRUE(Rooms().CanSaveNewLayout());
    mio.Await([&] { return Rooms().CreateNewRoomAsync(layout); });
  }
  EXPECT_FALSE(Rooms().CanSaveNewLayout());
  mio.Await([] { return Rooms().DeleteRoomAsync(Rooms().RoomInfoList().back().CustomRoomId); });
  EXPECT_TRUE(Rooms().CanSaveNewLayout());
  EXPECT_EQ(Rooms().ActiveRoomId, home);
}

TEST_F(RoomDataTest, ASaveWhoseStyleIsRefusedIsNoSuccess) {
  Visitor& mio = Out.SignIn();
  const auto room = FirstRoom(mio);
  bool isSaved = false;
  SubscriptionBag bag;
  Rooms().SaveSucceedObservable().Subscribe(bag, [&] { isSaved = true; });
  Town().Script().Once(
      "/myroom/setStyle",
      CityScript::Json(MyroomSetStyleResponse{MyroomSetStyleResponseCode::_200402}));
  // The task is kept instead of awaited, because the refusal puts up a dialog and the save ends
  // only after okButton has answered it. It then counts as canceled, and subscribers to successful
  // saves hear nothing.
  const Task<> save = Rooms().SaveRoomAsync(room, RequestLevel::Block);
  mio.Tap("okButton");
  mio.Until([&] { return !save.IsPending(); }, "the save");
  EXPECT_EQ(save.Status(), TaskStatus::Canceled);
  EXPECT_FALSE(isSaved);
}

TEST_F(RoomDataTest, FurnitureThatIsNoLongerOwnedIsLeftOutAndThenForgotten) {
  Visitor& mio = Out.SignIn();
  Visitor& riku = Out.SignIn({.Name = "リク"});
  const auto room = FirstRoom(mio);
  Sql("UPDATE items SET character_id = '" + riku.CharacterId + "' WHERE item_id = '" +
      room->InteriorItems[0].ItemId + "'");
  mio.Await([] { return NetworkClientInventory::Current().RequestUpdateCharacterInventories(); });

  EXPECT_EQ(FirstRoom(mio)->InteriorItems.size(), room->InteriorItems.size() - 1);
  // The first round removes the lost piece from the stored room; the second finds nothing to
  // remove and sends nothing, hence one updateObject request for two calls.
  for (int i = 0; i < 2; ++i) mio.Await([&] { return Rooms().DropLostItemsAsync(room->RoomId); });
  EXPECT_EQ(Number("SELECT count(*) FROM room_objects"), std::ssize(room->InteriorItems) - 1);
  EXPECT_EQ(Asked("/myroom/updateObject"), 1u);
}

TEST_F(RoomDataTest, FurnitureThatAnotherPhoneHasBoughtAndPlacedStays) {
  Visitor& mio = Out.SignIn();
  const auto room = FirstRoom(mio);
  // The new piece copies the owner and the kind of an existing one, and no inventory update
  // follows. The app thus meets a placed item that it does not know and must not take it for lost.
  Sql("INSERT INTO items (item_id, character_id, master_item_id, created_at) "
      "SELECT 'new', character_id, master_item_id, created_at FROM items WHERE item_id = '" +
      room->InteriorItems[0].ItemId + "'");
  Sql("INSERT INTO room_objects (room_id, item_id, type, x, y, z, turn_x, turn_y, turn_z, "
      "direction) VALUES ('" + room->RoomId + "', 'new', 3, 0, 0, 0, 0, 0, 0, 0)");
  EXPECT_EQ(FirstRoom(mio)->InteriorItems.size(), room->InteriorItems.size() + 1);
}

TEST_F(RoomDataTest, ADefaultLayoutUsesEachOwnedCopyOnce) {
  Out.SignIn();
  // The character has one copy of 6003: the first entry takes it, so the second gets none, and
  // item 1 is not owned at all. Such entries stay in the list. Coordinates that the text leaves
  // out become 0, as y and z do in the first entry.
  const auto items =
      DefaultLayout(R"({"InteriorItems": [{"MasterItemId": 6003, "Position": {"x": 2}},
                                       {"MasterItemId": 6003}, {"MasterItemId": 1}]})")
          .InteriorItems();
  ASSERT_EQ(items.size(), 3u);
  EXPECT_EQ(items[0].Position, Vector3(2, 0, 0));
  EXPECT_NE(items[0].ItemId, "");
  EXPECT_EQ(items[1].ItemId, "");
  EXPECT_EQ(items[2].ItemId, "");
}

TEST_F(RoomDataTest, TablesAnswerByPriorityAndByWhatIsOwned) {
  Out.SignIn();
  // Sorted by the number in each row: 1 for item 4, then 5 for items 1 and 3, then 9 for items 5
  // and 6, with equals in the order of their ids. Item 2 has ended and is missing.
  EXPECT_EQ(MasterDataManager::Current()
                .StreamItem->GetOpeningRecords()
                .Select(&MasterStreamItem::Id)
                .ToList(),
            (std::vector{4, 1, 3, 5, 6}));
  // Type 1 holds if the item in Value1 is owned, as 6003 is and 1 is not. For the same item 1,
  // type 2 holds.
  EXPECT_TRUE(MasterRoomWarpConditionExtensions::IsSatisfied({.Type = 1, .Value1 = 6003}));
  EXPECT_FALSE(MasterRoomWarpConditionExtensions::IsSatisfied({.Type = 1, .Value1 = 1}));
  EXPECT_TRUE(MasterRoomWarpConditionExtensions::IsSatisfied({.Type = 2, .Value1 = 1}));
}

TEST_F(RoomDataTest, LandingEventsComeByPriorityWhileTheyLast) {
  Out.SignIn();
  const auto notice = [](std::int64_t id, int tag, std::optional<int> priority,
                         const char* until = "2026-05-01T00:00:00") {
    return SystemInformations{id, tag, "", id != 109, {}, priority, "2026-04-01T00:00:00", until};
  };
  // The time given last is both the beginning of every notice and the end of notice 105: at that
  // very moment a beginning counts as reached and an end as past.
  const LandingEvents events({notice(101, 1, 5), notice(102, 1, {}), notice(103, 1, 5),
                              notice(104, 2, -1), notice(105, 1, 9, "2026-04-01T00:00:00"),
                              notice(109, 1, 9)},
                             DateTime(2026, 4, 1));
  const auto ids = [](const std::vector<SystemInformations>& list) {
    std::vector<std::int64_t> all;
    for (const auto& one : list) all.push_back(one.Id);
    return all;
  };
  PrefsX::SetBool(Constants::GetLandingEventReadFlagKey(103), true);
  // Higher priorities come first, and of the two with 5 the higher id. Notice 104 has another tag,
  // and 109 is switched off by its fourth value.
  EXPECT_EQ(ids(events.ForButton()), (std::vector<std::int64_t>{103, 101, 102}));
  // Notice 103 has been read and drops out. Notice 102 without a priority comes even after 104
  // with -1, so a missing priority is not treated as 0.
  EXPECT_EQ(ids(events.Unread()), (std::vector<std::int64_t>{101, 104, 102}));
}

TEST_F(RoomDataTest, APerformersRoomLosesClosedFixturesAndTellsItsWatchers) {
  Visitor& mio = Out.SignIn({.IsPerformer = true});
  const auto stage = FirstStage(mio);
  // A question that fails ends no later one.
  Town().Script().Once("/liver/customRoom/get", CityScript::Status(500));
  const auto newer = Stages().WaitForUpdateAsync(stage);
  mio.Step(5);

  // A copy is changed, since the wait still holds the old detail and would lose its point of
  // comparison.
  const auto changed = std::make_shared<LiverCustomRoomDetail>(*stage);
  changed->Name = "ミオの舞台";
  changed->StreamItems.clear();
  // Item 1 is open and item 2 has ended, so the watcher gets only the first, the roulette.
  for (const int id : {1, 2}) {
    changed->StreamItems.emplace_back(*MasterDataManager::Current().StreamItem->GetRecordById(id),
                                      Vector3(), Quaternion());
  }
  mio.Await([&] { return Stages().SaveRoomAsync(changed, RequestLevel::Block); });
  EXPECT_EQ(Stages().RoomInfoList().front().Name, "ミオの舞台");
  // After 5 and 100 seconds the news has not come, and 20 more bring it: the next question after
  // the failed one follows roughly two minutes later.
  mio.Step(100);
  EXPECT_TRUE(newer.IsPending());
  mio.Step(20);
  ASSERT_FALSE(newer.IsPending());
  ASSERT_EQ(newer.Result()->StreamItems.size(), 1u);
  EXPECT_EQ(newer.Result()->InteriorItems.size(), stage->InteriorItems.size());

  const auto styles = mio.Await([] { return Stages().GetAllCustomRoomAreaStyleAsync(); });
  ASSERT_EQ(styles.size(), 1u);
  EXPECT_EQ(styles[0]->Name, "ミオの舞台");
  EXPECT_TRUE(styles[0]->HasRoulette);
  EXPECT_FALSE(styles[0]->HasShop);
  mio.Until([&] { return styles[0]->Thumbnail.Value() != nullptr; }, "the room's picture");
}

TEST_F(RoomDataTest, APerformersRoomIsSavedWithoutFurnitureThatHasBeenRetired) {
  Visitor& mio = Out.SignIn({.IsPerformer = true});
  const auto stage = FirstStage(mio);
  const std::string gone = std::to_string(stage->InteriorItems.back().MasterItemId);
  // Items and stored stage are changed alike, so the piece is still owned and placed but has lost
  // its master row. Several pieces may share the id, which is why the load is expected to be
  // smaller, not smaller by one.
  Sql("UPDATE items SET master_item_id = 999999 WHERE master_item_id = " + gone);
  Sql("UPDATE custom_rooms SET content = replace(content, '\"masterItemId\":" + gone +
      "', '\"masterItemId\":999999')");
  const auto rest = FirstStage(mio);
  EXPECT_LT(rest->InteriorItems.size(), stage->InteriorItems.size());
  mio.Await([&] { return Stages().SaveRoomAsync(rest, RequestLevel::Block); });
}

TEST_F(RoomDataTest, APerformersRoomKeepsWhatHasBeenRetiredUntilSheChoosesAnother) {
  Visitor& mio = Out.SignIn({.IsPerformer = true});
  FirstStage(mio);
  Sql("UPDATE custom_rooms SET content = json_set(content, '$.style.masterFloorStyleId', 999, "
      "'$.style.masterWallStyleId', 999, '$.masterLiverRoomCustomizeSettingId', 999)");
  const auto stage = FirstStage(mio);
  EXPECT_FALSE(std::exchange(mio.Failures, {}).empty());
  const auto kept = [&] {
    mio.Await([&] { return Stages().SaveRoomAsync(stage, RequestLevel::Block); });
    // Removes every ':999' from the text and divides the lost length by 4, the length of that
    // piece: 12 characters fewer mean three retired ids.
    return Number("SELECT (length(content) - length(replace(content, ':999', ''))) / 4 "
                  "FROM custom_rooms");
  };
  EXPECT_EQ(kept(), 3);
  // Setting even the style that is shown already counts as a choice, so the wall's 999 gives way
  // while floor and setting keep theirs.
  stage->SetWallStyle(stage->WallDetail.WallStyle);
  EXPECT_EQ(kept(), 2);
}

// Removes the floor and the wall that the first customize setting names but leaves the setting
// itself, so a new stage starts from ids that lead nowhere.
class RetiredStageTest : public RoomDataTest {
 protected:
  // What a performer's room begins with.
  RetiredStageTest()
      : RoomDataTest([](AllMasterdata& master) {
          const MasterLiverRoomCustomizeSetting first = master.MasterLiverRoomCustomizeSettings[0];
          std::erase_if(master.MasterFloorStyles.Edit(),
                        [&](const auto& floor) { return floor.Id == first.FloorId; });
          std::erase_if(master.MasterWallStyles.Edit(),
                        [&](const auto& wall) { return wall.Id == first.WallId; });
        }) {}
};

TEST_F(RetiredStageTest, APerformerFurnishesItWithTheRest) {
  Visitor& mio = Out.SignIn({.IsPerformer = true});
  const auto stage = FirstStage(mio);
  EXPECT_TRUE(stage->FloorDetail.FloorStyle && stage->WallDetail.WallStyle);
  mio.Await([&] { return Stages().SaveRoomAsync(stage, RequestLevel::Block); });
  EXPECT_FALSE(std::exchange(mio.Failures, {}).empty());
}

TEST_F(RoomDataTest, APerformersFurnitureKeepsItsOrderWhicheverLoadsFirst) {
  Visitor& mio = Out.SignIn({.IsPerformer = true});
  const auto stage = FirstStage(mio);
  const auto builder = std::make_shared<LiverCustomRoomBuilder>();
  // Creating the last piece beforehand with the same builder may make it ready before the others.
  // A build that listed pieces as they finish would then put it first.
  mio.Await([&] {
    return builder->CreateInteriorObjectAsync(SceneObject::Create("Elsewhere"),
                                              stage->InteriorItems.back());
  });
  const auto room = mio.Await([&] { return builder->BuildRoomAsync(stage); });
  ASSERT_GT(room->Interiors.size(), 2u);
  EXPECT_TRUE(std::ranges::is_sorted(
      room->Interiors, {}, [](const auto& interior) { return interior->Owner()->SiblingIndex(); }));
}

// By that they are numbered, and other devices may lack some of the furniture.
TEST_F(RoomDataTest, APerformersSeatsKeepTheirPathsWhateverElseIsThere) {
  Visitor& mio = Out.SignIn({.IsPerformer = true});
  const auto stage = FirstStage(mio);
  const auto build = [&] {
    const auto builder = std::make_shared<LiverCustomRoomBuilder>();
    const auto room = mio.Await([&] { return builder->BuildRoomAsync(stage); });
    std::set<std::string> paths;
    for (const auto& thing : room->InteractableObjects()) paths.insert(thing->GetTransformPath());
    mio.Await([&] { return builder->UnloadRoomAsync(stage); });
    return paths;
  };
  const std::set<std::string> all = build();
  std::ranges::reverse(stage->InteriorItems);
  EXPECT_EQ(build(), all);
  // A path contains the item id of its furniture, which is how a piece with something to use on it
  // is found.
  const auto chair = std::ranges::find_if(stage->InteriorItems, [&](const auto& item) {
    return std::ranges::any_of(
        all, [&](const std::string& path) { return path.find(item.ItemId) != std::string::npos; });
  });
  ASSERT_NE(chair, stage->InteriorItems.end());
  stage->InteriorItems.erase(chair);
  const std::set<std::string> others = build();
  EXPECT_LT(others.size(), all.size());
  // The paths that are left must be the same as before, not renumbered to close the gap. Both sets
  // are sorted, as includes requires.
  EXPECT_TRUE(std::ranges::includes(all, others));
}

TEST_F(RoomDataTest, TheAudienceSeesThePerformersRoomInPlaceOfTheArea) {
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Visitor& mio = Out.SignIn({.IsPerformer = true});
  const std::string id = FirstStage(mio)->RoomId;
  const auto stage = riku.Await([&] { return Stages().GetRoomDataAsync(id); });
  ASSERT_FALSE(stage->InteriorItems.empty());
  const Vector3 onTheWall(1, 2, 3);
  // The first one's display has been retired, which costs nobody the rest of the stage.
  const auto& fixtures = *MasterDataManager::Current().StreamItem;
  // The broken display comes first, so a loop that stopped at a failure would lose the good one
  // behind it.
  stage->StreamItems = {{*fixtures.GetRecordById(6), Vector3(), Quaternion()},
                        {*fixtures.GetRecordById(5), onTheWall, Quaternion()}};

  const AllMasterdata& master = Town().Content().Master();
  MasterArea area = master.MasterAreas.Items().back();
  area.AreaWarpGateGroupId = master.MasterAreaPortals.Items().front().GroupId;
  MainSystem::Instance()->SceneTransition->GoTo<IndoorScene>(
      std::make_shared<IndoorScene::SceneParams>(area, TransformPoint(), stage),
      {.NeedConfirmAssetDownload = false});
  riku.WaitForArrival();
  SceneManager& scenes = riku.GetApp().Scenes();
  EXPECT_EQ(riku.SceneName(), "Indoor");
  EXPECT_FALSE(scenes.IsLoaded("test"));
  EXPECT_EQ(scenes.FindAll<InteriorController>().size(), stage->InteriorItems.size());
  ASSERT_EQ(scenes.FindAll<StreamItemController>().size(), 1u);
  EXPECT_EQ(std::exchange(riku.Failures, {}).size(), 1u);
  EXPECT_EQ(scenes.FindFirst<StreamItemController>()->Owner()->LocalPosition(), onTheWall);

  // Whoever declines the download of what lies outside stays, and may change their mind.
  riku.In([] {
    // Stands for a visitor who declines the download. The co_return that is never reached makes
    // the lambda a coroutine, so the cancellation ends the returned task instead of being thrown
    // at the caller.
    MainSystem::Instance()->SceneTransition->DownloadAreaAssets =
        [](const MasterArea&, std::string, bool) -> Task<> {
      throw Canceled();
      co_return;
    };
  });
  for (int time = 0; time < 2; ++time) {
    riku.Tap("exitButton");
    riku.Tap("okButton");
    AwaitRest(riku);
  }
  EXPECT_EQ(riku.SceneName(), "Indoor");

  GoHome(riku);
  EXPECT_FALSE(scenes.IsLoaded("stage"));
}

TEST_F(RoomDataTest, WhoeverAPerformerInvitesToHerStageTalksByTheKeyToo) {
  Visitor& mio = Out.SignIn({.IsPerformer = true});
  const auto stage = FirstStage(mio);
  // The furniture goes so that no piece competes with the NPC for the key.
  stage->InteriorItems.clear();
  stage->StreamItems = {
      {*MasterDataManager::Current().StreamItem->GetRecordById(3), {0, 0, 1.2f}, Quaternion()}};
  MainSystem::Instance()->SceneTransition->GoTo<IndoorScene>(
      std::make_shared<IndoorScene::SceneParams>(
          Town().Content().Master().MasterAreas.Items().back(), TransformPoint(), stage),
      {.NeedConfirmAssetDownload = false});
  mio.WaitForArrival();
  AwaitRest(mio);
  mio.In([] { Input::Current().FeedKey(Key::E, true); });
  mio.WaitForText("拍手は大きく");
}

TEST_F(RoomDataTest, APerformerWhoPreviewsAPurchaseOnHerStageStillStandsOnIt) {
  Visitor& mio = Out.SignIn({.IsPerformer = true});
  const auto stage = FirstStage(mio);
  MainSystem::Instance()->SceneTransition->GoTo<IndoorScene>(
      std::make_shared<IndoorScene::SceneParams>(
          Town().Content().Master().MasterAreas.Items().back(), TransformPoint(), stage),
      {.NeedConfirmAssetDownload = false});
  mio.WaitForArrival();
  const auto furniture = [&] { return mio.GetApp().Scenes().FindAll<InteriorController>().size(); };
  // Counted before and after, because the preview loads a second stage in a scene named with an
  // apostrophe. After cancelling, that one's furniture must be gone and the performer's still
  // there, which gives the same number again.
  const std::size_t before = furniture();
  ASSERT_GT(before, 0u);

  ShopItemPreview::Open({.ItemId = 6011});
  mio.Tap("roomPreviewToggle");
  mio.Tap("roomTypeChangeButton");
  mio.Until([&] { return mio.GetApp().Scenes().IsLoaded("stage'"); }, "the stage in the shop");
  mio.Tap("cancelButton");
  mio.WaitUntilGone("cancelButton");
  EXPECT_EQ(furniture(), before);
}

}  // namespace

}  // namespace Zorvan
