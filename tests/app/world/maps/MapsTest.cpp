/*
 * Tests the minimap, the full map, the world map and the navigation that links them, played
 * through a visitor who taps, drags and walks. The fixture replaces the spots in the master data,
 * so that the distances and refusals below follow from its numbers. Most tests arrive in the test
 * square, open a map and wait for the screen to rest before they measure, since maps move and fold
 * over time. Navigation is shared state that outlives a single area.
 */
#include "app/api/ops/liver/LiverListRecords.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterWorldController.h"
#include "app/text/UserLanguage.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/areas/NavigationTarget.h"
#include "app/world/maps/CityMainView.h"
#include "app/world/maps/FullMapView.h"
#include "app/world/maps/MapSettings.h"
#include "app/world/maps/MiniMapPanel.h"
#include "app/world/maps/NavigationManager.h"
#include "app/world/maps/WorldMapComponent.h"
#include "app/world/maps/spots/MiniMapSpotIcon.h"
#include "engine/input/Input.h"
#include "engine/window/Screen.h"
#include "tests/app/world/portals/PortalTest.h"
#include "tests/support/Soon.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

// The test square lies in Minamo here, whose minimap has five units to the metre.
class MapsTest : public PortalTest {
 protected:
  MapsTest() : PortalTest(AddSpots) {}

  static constexpr std::int32_t ClosedArea = 203, BehindTheGate = 902;

  // Places the spots at most 20 metres from the origin along each axis, and gives most of them one
  // trait of their own: a closed area, no detail view, no opening date, another world or a limited
  // time. The areas from the test place on join world 1, except the one behind the gate, which
  // goes to world 2.
  static void AddSpots(AllMasterdata& master) {
    AddPlace(master, BehindTheGate, EnumAreaType::CITY);
    for (MasterArea& area : master.MasterAreas.Edit()) {
      if (area.Id >= TestPlace) area.WorldId = Decimal(area.Id == BehindTheGate ? 2 : 1);
      if (area.Id == ClosedArea) area.CloseAt = LongAgo;
    }
    const auto add = [&](std::int32_t id, std::int32_t x, std::int32_t z,
                         std::int32_t spawnPoint) -> auto& {
      // Positions are stored in thousandths of a metre, so 20 becomes 20000.
      master.MasterMiniMapObjects.Add({.Id = id,
                                       .CityId = 1,
                                       .Type = "",
                                       .Name = "目印",
                                       .X = x * 1000,
                                       .Z = z * 1000,
                                       .IconAddress = "map/icon_song.png",
                                       .OpenAt = LongAgo,
                                       .ClosesAt = Never,
                                       .DetailViewAllowed = true,
                                       .Description = "about",
                                       .SpawnPointId = spawnPoint});
      return master.MasterMiniMapObjects.Edit().back();
    };
    master.MasterMiniMapObjects.Reset();
    add(1, 20, 0, TestPlace);
    // The spot still appears and can be tapped in the tests below, so this date alone does not
    // take it off the map.
    add(2, 0, 20, OtherPlace).UnpublisheAt = LongAgo;
    // Here the spawn point's number is built from the area's: 203 * 100 + 1 = 20301.
    add(3, -20, 0, ClosedArea * 100 + 1);
    add(4, 0, -20, TestPlace).DetailViewAllowed = false;
    add(5, 0, 0, TestPlace).OpenAt = std::nullopt;
    add(6, 20, 20, BehindTheGate);
    MasterMiniMapObject& festival = add(7, -20, 20, TestPlace);
    festival.OpenAt = Day(10);
    festival.ClosesAt = Day(11);
  }

  static NavigationManager& Navigation() { return NavigationManager::Current(); }
  static std::shared_ptr<NavigationTarget> Performer(std::int32_t areaId,
                                                     const std::string& characterId = "c") {
    return NavigationTarget::FromLiverListResponseLivers(
        {.CharacterId = characterId, .MasterAreaId = areaId});
  }
  static void OpenMiniMap(Visitor& visitor) {
    visitor.Tap("MiniMapPanel(Clone)/openButton");
    AwaitRest(visitor);
  }
  static void OpenFullMap(Visitor& visitor, const FullMapViewParam& param) {
    FullMapView::OpenFullMapView(param);
    AwaitRest(visitor);
  }
  // In metres from the player's mark, as the eye sees it: x to the right, y up.
  static Vector2 OnMiniMap(Visitor& visitor, const char* name) {
    visitor.WaitFor(name, 1);
    const Vector2 screen = RectTransform::Of(visitor.Find(name))->WorldRect().Center();
    // Measured inside the scrolled object, so its turning and moving are already taken out. At
    // five units to the metre, a mark 100 units to the right is 20 metres away.
    return *RectTransform::Of(visitor.Find("scrollObject"))->ToLocal(screen) / 5;
  }
  static void ExpectAt(Vector2 is, Vector2 wanted) {
    EXPECT_LT((is - wanted).Length(), 0.7f) << is.X << ", " << is.Y;
  }
};

TEST(MapSettingsTest, ProjectsAboutItsCentreAndTurnsByItsCorrection) {
  MapSettings settings{.Center = {100, 0, 200}, .MapSize = {400, 400}};
  // The point is 200 right of the centre and 200 below it. Over a map of 400 that is 0.5 and -0.5,
  // times 1000 for the picture. The height of 5 plays no part.
  EXPECT_EQ(settings.Project({300, 5, 0}, {1000, 1000}), Vector2(500, -500));
  settings.DirectionCorrection = Quaternion::FromEuler({0, 90, 0});
  // The turn carries the 100 metres of z over to x. It comes before the scaling, so the quarter is
  // taken of the width, 1000, and gives 250; the height would have given 200.
  EXPECT_LT((settings.Project({100, 0, 300}, {1000, 800}) - Vector2(250, 0)).Length(), 0.01f);
}

TEST_F(MapsTest, WhatOpensForAWhileIsOnAnOpenMapForAsLong) {
  SetDay(9);
  Visitor& mio = Arrive();
  OpenMiniMap(mio);
  EXPECT_FALSE(mio.Find("spot7"));
  // The map stays open throughout, so it has to notice the change of day by itself. The closing
  // day no longer counts as open.
  SetDay(10);
  EXPECT_SOON(mio, mio.Find("spot7"));
  SetDay(11);
  EXPECT_SOON(mio, !mio.Find("spot7"));
}

TEST_F(MapsTest, TheMinimapFollowsAndTurnsWithThePlayerAndIsSwipedAway) {
  Visitor& mio = Arrive();
  OpenMiniMap(mio);
  EXPECT_EQ(mio.Find("openChatButton"), nullptr);
  ExpectAt(OnMiniMap(mio, "spot1"), {20, 0});
  mio.StandAt({5, 0, 0}, 90);
  AwaitRest(mio);
  // The player has walked 5 metres towards the spot and faces it, so it lies 20 - 5 = 15 metres
  // straight ahead, which is up. The icon itself stays upright while the map turns.
  ExpectAt(OnMiniMap(mio, "spot1"), {0, 15});
  EXPECT_NEAR(mio.Find("spot1")->Up().Y, 1, 0.001);

  UserLanguage().Set(SystemLanguage::English);
  mio.Step(1);
  // A change of language must replace the icons, not add a second set. Five of the seven spots
  // remain: one has no opening date and one opens only on day 10.
  EXPECT_EQ(All<MiniMapSpotIcon>().size(), 5u);
  // A short drag springs back, while the longer one below folds the map away and brings back the
  // chat and map buttons.
  mio.Drag("you", {-35, 0});
  AwaitRest(mio);
  ExpectAt(OnMiniMap(mio, "you"), {0, 0});
  EXPECT_EQ(mio.Find("zoomInButton"), nullptr);
  mio.Drag("you", {-160, 0});
  AwaitRest(mio);
  EXPECT_FALSE(Navigation().isMinimapOpen);
  EXPECT_TRUE(mio.CanPress("openChatButton") && mio.CanPress("MiniMapPanel(Clone)/openButton"));
}

TEST_F(MapsTest, AMinimapThatIsOpenedWhileItStillFoldsStaysOpen) {
  Visitor& mio = Arrive();
  OpenMiniMap(mio);
  auto* map = mio.Find<MiniMapPanel>("MiniMapPanel(Clone)");
  mio.Tap("foldButton");
  // Opens the map while the fold is still running. The end of that fold must not close what has
  // been opened since.
  mio.In([&] { map->OpenAsync().Forget(); });
  AwaitRest(mio);
  EXPECT_TRUE(map->IsOpen() && Navigation().isMinimapOpen);
  EXPECT_TRUE(mio.CanPress("foldButton"));
}

TEST_F(MapsTest, TheEnterKeyOpensTheChatOverAnOpenMinimapWhichComesBack) {
  Visitor& mio = Arrive();
  OpenMiniMap(mio);
  // Press and release get a frame each, so that they are seen as separate events.
  for (const bool isDown : {true, false}) {
    mio.In([&] { Input::Current().FeedKey(Key::Enter, isDown); });
    mio.Step(0);
  }
  mio.WaitUntilReady("closeChatButton");
  EXPECT_FALSE(mio.CanPress("foldButton"));
  mio.Tap("closeChatButton");
  AwaitRest(mio);
  EXPECT_TRUE(mio.CanPress("foldButton"));
  // The open minimap returns in place of the chat button, just as it was before the chat.
  EXPECT_EQ(mio.Find("openChatButton"), nullptr);
}

TEST_F(MapsTest, AboveAPerformersGiftsMapAndChatStayAtHand) {
  Visitor& yuna = Arrive({.Name = "ユナ", .IsPerformer = true});
  yuna.Tap("LiverGiftButton/button");
  AwaitRest(yuna);
  EXPECT_NE(yuna.Find("LiverGiftView(Clone)"), nullptr);
  // The gift view must not cover or disable these two buttons.
  EXPECT_TRUE(yuna.CanPress("openChatButton") && yuna.CanPress("MiniMapPanel(Clone)/openButton"));
}

TEST_F(MapsTest, ASpotIsReachedByItsMarkerAlsoAfterATurnOfTheScreen) {
  Visitor& mio = Arrive();
  OpenMiniMap(mio);
  mio.Tap("spot1/iconButton");
  mio.Tap("guideButton");
  AwaitRest(mio);
  // The screen is turned during the navigation, so every distance below is measured on the map as
  // laid out anew.
  mio.Await([] { return GlobalUIManager::Current().ScreenRotate(); });
  mio.StandAt({-35, 0, 0});
  AwaitRest(mio);
  // The spot is 20 + 35 = 55 metres away, beyond the map's edge, so its marker is held at 38.5 in
  // the same direction.
  ExpectAt(OnMiniMap(mio, "naviTargetIcon"), {38.5f, 0});
  mio.StandAt({14.5f, 0, 0});
  AwaitRest(mio);
  // At 5.5 metres the marker shows the true place and there is no arrival yet. One metre further
  // on, at 4.5, the arrival dialog must come.
  ExpectAt(OnMiniMap(mio, "naviTargetIcon"), {5.5f, 0});
  EXPECT_FALSE(IsDialogOpen());

  mio.StandAt({15.5f, 0, 0});
  mio.WaitForText("目的地に到着しました。");
  mio.Tap("okButton");
  AwaitRest(mio);
  // Confirming the arrival ends the navigation and folds the minimap as well.
  EXPECT_FALSE(IsDialogOpen() || Navigation().isInNavigation() || Navigation().isMinimapOpen);
}

TEST_F(MapsTest, NothingCoversATargetThatLiesBehindThePlayer) {
  Visitor& mio = Arrive();
  OpenMiniMap(mio);
  mio.Tap("spot1/iconButton");
  mio.Tap("guideButton");
  for (const float metres : {15, 25, 35}) {
    // Facing away from the spot puts its marker straight below the player's, towards the button
    // that ends the navigation. Three distances move it down through that region.
    mio.StandAt({20 - metres, 0, 0}, 270);
    AwaitRest(mio);
    ExpectAt(OnMiniMap(mio, "naviTargetIcon"), {0, -metres});
    const auto place = [&](const char* name) {
      return RectTransform::Of(mio.Find(name))->WorldRect();
    };
    EXPECT_FALSE(place("finishNaviButton").Overlaps(place("naviTargetIcon"))) << metres;
  }
}

TEST_F(MapsTest, TheWayToASpotEndsInAnotherWorldAlsoWhenItsGateLeadsThere) {
  Visitor& mio = Arrive();
  // The first spot leads into the other world itself, the second stays in this one. Both ways must
  // survive a visit to another area of the same world and end without a dialog in world 2.
  for (const char* spot : {"spot6/iconButton", "spot1/iconButton"}) {
    OpenMiniMap(mio);
    mio.Tap(spot);
    mio.Tap("guideButton");
    mio.GoTo(OtherPlace);
    EXPECT_TRUE(Navigation().isInNavigation()) << spot;
    mio.GoTo(BehindTheGate);
    EXPECT_FALSE(Navigation().isInNavigation() || IsDialogOpen()) << spot;
    mio.GoTo(TestPlace);
  }
}

TEST_F(MapsTest, ASpotsDialogWarpsUnlessItsAreaIsClosed) {
  Visitor& mio = Arrive();
  OpenFullMap(mio, FullMapViewParam::OfCity(TestPlace));
  // This spot allows no detail view, so the tap goes to its place on the screen and must open
  // nothing.
  mio.TapAt(RectTransform::Of(mio.Find("spot4"))->WorldRect().Center());
  EXPECT_FALSE(IsDialogOpen());
  mio.Tap("spot3/iconButton");
  mio.Tap("moveButton");
  // The closed area answers with a notice in place of a warp, and the spot's description is still
  // there.
  mio.WaitFor("okButton");
  EXPECT_TRUE(mio.IsTextShown("about"));
  mio.Tap("okButton");

  mio.Tap("spot2/iconButton");
  mio.WaitForText("目印に移動しますか？");
  // The spot was given no banner, so no empty picture may be left in the dialog.
  EXPECT_EQ(mio.Find("bannerImage"), nullptr);
  // The enter key goes too, once one has had time to read.
  mio.Step(1);
  mio.In([] { Input::Current().FeedKey(Key::Enter, true); });
  mio.WaitForArrival();
  EXPECT_EQ(AreaId(), OtherPlace);
}

TEST_F(MapsTest, TheFullMapZoomsAndMovesWithinItsLimits) {
  Visitor& mio = Arrive();
  OpenMenu(mio, "SideMenuFullMapButton");
  AwaitRest(mio);
  const auto* content = mio.Find<RectTransform>("mapContent");
  mio.Drag("window", {100, 0}, 1);
  // At the smallest scale the map has no room to move, so the drag has no effect.
  EXPECT_EQ(content->AnchoredPosition(), Vector2());
  mio.Pinch(2);
  // 2.5 is the largest scale, which is why the button for zooming in can no longer be pressed. The
  // title gives way while the map is enlarged.
  EXPECT_EQ(content->Owner()->LocalScale().X, 2.5f);
  EXPECT_FALSE(mio.CanPress("zoomInButton") || mio.Find("titleObject"));
  mio.Drag("window", {200, 0}, 4);
  // The drag goes on past the edge, and the map stops at its limit. Zooming out again must bring
  // it back to the middle, or a gap would show.
  EXPECT_EQ(content->AnchoredPosition(), Vector2(1540, 0));
  mio.Pinch(0.5f);
  EXPECT_EQ(content->AnchoredPosition(), Vector2());
  EXPECT_NE(mio.Find("titleObject"), nullptr);

  mio.Tap("backButton");
  // The map was opened from the menu, so going back leads there.
  mio.WaitUntilReady("SideMenuFullMapButton/button");
}

TEST_F(MapsTest, TheWheelZoomsAroundWhatLiesBelowTheMouse) {
  Visitor& mio = Arrive();
  Screen::Current().Resize(1920, 1080);
  AwaitRest(mio);
  OpenFullMap(mio, FullMapViewParam::OfCity(TestPlace));
  const auto* content = mio.Find<RectTransform>("mapContent");
  const Rect frame = mio.Find<RectTransform>("window")->WorldRect();
  EXPECT_GT(frame.Height, 1080 * 0.85f);
  // A place well away from the middle: zooming around the centre would shift the point below it
  // and fail the check.
  const Vector2 mouse{frame.X + frame.Width * 0.25f, frame.Y + frame.Height * 0.7f};
  const Vector2 below = *content->ToLocal(mouse);
  // Three notches in and one out. The same point of the map has to stay under the mouse after
  // each, within one unit.
  for (const float notch : {1.f, 1.f, 1.f, -1.f}) {
    Input::Current().FeedPointer(mouse);
    Input::Current().FeedScroll({0, notch});
    mio.Step(0.1f);
    EXPECT_LT((*content->ToLocal(mouse) - below).Length(), 1) << content->Owner()->LocalScale().X;
  }
}

TEST_F(MapsTest, TheFullMapFillsItsFrameInAWindowOfAnyShape) {
  Visitor& mio = Arrive();
  OpenFullMap(mio, FullMapViewParam::OfCity(TestPlace));
  for (const auto [width, height] : {std::pair{1920, 1080}, {2520, 1080}, {1080, 2520}}) {
    Screen::Current().Resize(width, height);
    AwaitRest(mio);
    const Rect frame = mio.Find<RectTransform>("window")->WorldRect();
    // The part of the map inside the frame must be as large as the frame, or an empty strip would
    // show on some side.
    const Rect shown = frame.Intersection(mio.Find<RectTransform>("mapContent")->WorldRect());
    EXPECT_NEAR(shown.Width, frame.Width, 1) << width << " x " << height;
    EXPECT_NEAR(shown.Height, frame.Height, 1) << width << " x " << height;
  }
}

TEST_F(MapsTest, TheWayToSomebodyIsOfferedWithinAScreenOfAnyShape) {
  Visitor& mio = Arrive();
  Screen::Current().Resize(1440, 1080);
  AwaitRest(mio);
  OpenFullMap(mio, FullMapViewParam::OfTarget(Performer(TestPlace)));
  // Upright and wide shapes alternate in one open view, so values left over from an earlier layout
  // would show as well.
  for (const auto [width, height] : {std::pair{1440, 1080},
                                     {1280, 800},
                                     {1920, 1080},
                                     {1080, 1920},
                                     {1440, 1080},
                                     {2520, 1080}}) {
    Screen::Current().Resize(width, height);
    AwaitRest(mio);
    const Rect frame = mio.Find<RectTransform>("frame")->WorldRect();
    const Rect title = mio.Find<RectTransform>("headerTitle")->WorldRect();
    EXPECT_FALSE(title.Overlaps(frame)) << width << " x " << height;
    const Rect button = mio.Find<RectTransform>("startNaviButton")->WorldRect();
    const Rect screen{0, 0, static_cast<float>(width), static_cast<float>(height)};
    // Cutting the button with the screen must leave its size unchanged, which means that no part
    // of it is outside.
    EXPECT_EQ(button.Intersection(screen).Size(), button.Size()) << width << " x " << height;
    EXPECT_TRUE(mio.CanPress("startNaviButton")) << width << " x " << height;
    if (width < height) continue;
    const auto* buttons = mio.Find<RectTransform>("liverNavigationModeContent");
    // Taking off half the parent's height turns the position into one measured from the middle.
    // The widths 1280 and 1440 expect -400, while 1920 and 2520 expect -552.
    const float fromMiddle = buttons->AnchoredPosition().Y - buttons->Parent()->Height() / 2;
    EXPECT_EQ(fromMiddle, width < 1920 ? -400 : -552) << width << " x " << height;
  }
}

TEST_F(MapsTest, APerformerInTheSameStreetIsReachedWithoutAChangeOfScene) {
  Visitor& mio = Arrive();
  Visitor& yuna = Arrive({.Name = "ユナ"});
  yuna.StandAt({30, 0, 30});
  AwaitRest(mio);
  const Ref<CharacterBase> player = mio.Player();
  OpenFullMap(mio, FullMapViewParam::OfTarget(Performer(TestPlace, yuna.CharacterId)));
  EXPECT_NE(mio.Find("mapContent/naviTargetIcon"), nullptr);
  mio.WaitUntilReady("startNaviButton");
  mio.Step(1);
  mio.In([] { Input::Current().FeedKey(Key::Enter, true); });
  EXPECT_SOON(mio, Vector3::Distance(mio.Position(), {30, 0, 30}) < 1);
  mio.WaitUntilGone("mapContent");
  // The reference was taken before the move. It would be empty now had the scene been loaded again
  // and the player made anew.
  EXPECT_TRUE(player);
}

TEST_F(MapsTest, APerformersAreaIsEnteredFromTheMapUnlessItIsClosed) {
  Visitor& mio = Arrive();
  OpenFullMap(mio, FullMapViewParam::OfTarget(Performer(ClosedArea)));
  mio.Tap("startNaviButton");
  mio.Tap("okButton");
  // After the notice about the closed area the map goes away and a list of performers opens
  // instead.
  EXPECT_EQ(mio.Find("mapContent"), nullptr);
  // Others may be found instead.
  mio.Tap("SignageLiverListDialog(Clone)/closeButton");
  AwaitRest(mio);

  // This area belongs to another city, so the map has no icon for the performer and the guide
  // button asks about changing cities first. Cancelling leads back to the map.
  OpenFullMap(mio, FullMapViewParam::OfTarget(Performer(110)));
  EXPECT_EQ(mio.Find("characterIcon"), nullptr);
  mio.Tap("guideButton");
  mio.WaitForText("このライバーは別の街で配信しています。\nほしみに移動しますか？");
  mio.Tap("cancelButton");
  mio.Tap("backButton");
  AwaitRest(mio);

  OpenFullMap(mio, FullMapViewParam::OfTarget(Performer(OtherPlace)));
  mio.Tap("startNaviButton");
  mio.WaitForArrival();
  EXPECT_EQ(AreaId(), OtherPlace);
}

TEST_F(MapsTest, ANavigationOutlastsTheStreetsAndEndsInTheTargetsRoomOrWhenStopped) {
  Visitor& mio = Out.SignIn();
  // Started before any street is entered, so the navigation has to be picked up on arrival.
  Navigation().StartNavigationMode(Performer(TestPlace));
  mio.GoTo(TestPlace);
  mio.Tap("finishNaviButton");
  // Declining the question must leave the navigation running, which the requests counted below
  // confirm.
  mio.Tap("cancelButton");
  mio.Step(16);
  Town().Script().ForgetRequests();
  mio.Step(45);
  // The live marks alone ask twice at most.
  EXPECT_GE(Asked("/liver/list"), 3u);
  mio.Tap("finishNaviButton");
  mio.Tap("okButton");
  EXPECT_SOON(mio, !Navigation().isInNavigation());

  Navigation().StartNavigationMode(Performer(OtherPlace));
  mio.GoTo(OtherPlace);
  // Entering the target's area is the arrival itself, so no dialog appears.
  EXPECT_FALSE(Navigation().isInNavigation() || IsDialogOpen());
}

TEST_F(MapsTest, TheWayToAPerformerEndsWithHerStream) {
  Visitor& mio = Arrive();
  const std::vector<LiverListRow> live = {{.CharacterId = "c",
                                           .CharacterName = "ソラ",
                                           .MasterAreaId = OtherPlace,
                                           .IsStreaming = true}};
  Town().Script().Always("/liver/list", CityScript::Json(LiverListResponse{
                                            .Livers = live, .StreamingLiverCount = 1}));
  Navigation().StartNavigationMode(Performer(OtherPlace));
  OpenMiniMap(mio);
  mio.Step(25);
  // Her stream is still in the answers, so asking again during these 25 seconds must not end the
  // way.
  EXPECT_TRUE(Navigation().isInNavigation());
  // From here on the list no longer names her. The next request finds that out, and the dialog
  // uses the name learned from the earlier answers, as the target was created without one.
  Town().Script().Clear("/liver/list");
  mio.Step(20);
  mio.WaitForText("ソラさんの配信は\n終了しました。");
  mio.Tap("okButton");
  EXPECT_FALSE(Navigation().isInNavigation());
}

TEST_F(MapsTest, TheWorldMapShowsOnlyTheLatestMarkersWithPinsOnTop) {
  using enum MapIconInfo::IconType;
  Visitor& mio = Out.SignIn();
  auto* map =
      Template::Instantiate<WorldMapComponent>("worldMap", MainSystem::Instance()->PopupRoot.Get());
  const MasterWorld* minamo = MasterDataManager::Current().World->GetRecordById(1);
  map->SetData({minamo, {{{}, Enable}}});
  // Follows the first call at once, without a frame between them. Only these three markers may
  // remain, not four.
  map->SetData({minamo, {{{51, 0, 60}, Pin}, {{}, Disable}, {{}, Highlighted}}});
  mio.Step(2);
  const auto icons = map->Owner()->AllInChildren<MapAreaIcon>();
  ASSERT_EQ(icons.size(), 3u);
  // The highlighted marker was given last but comes first, and the pin, given first, comes last
  // and so lies on top. The order therefore follows the kind of marker.
  EXPECT_EQ(icons[0]->iconInfo.iconType, Highlighted);
  EXPECT_EQ(RectTransform::Of(icons[2]->Owner())->AnchoredPosition(), Vector2(195, 0));
  EXPECT_EQ(map->Owner()->AllInChildren<MiniMapSpotIcon>().size(), 5u);
  EXPECT_EQ(mio.TextOf("headerText"), "みなもマップ");
}

}  // namespace

}  // namespace Zorvan
