/*
 * Registers made-up people with the shared nameplate panel, lets frames pass and reads back which
 * plates show, where they hang and what they say. The panel knows a person by address, so the
 * fixture keeps people in place from Add until TearDown unregisters them. Most tests put people at
 * chosen depths before a camera at the origin and compare the plates as that eye sees them. Others
 * change the rights, the scene or a setting and check which names or lines are left.
 */
#include <deque>
#include <utility>

#include "app/api/ops/liver/LiverVisitorRecords.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/karaoke/singview/KaraokeWipeCameraController.h"
#include "app/ui/global/nameplates/LabelRow.h"
#include "app/ui/global/nameplates/NameplateElement.h"
#include "app/ui/global/nameplates/NameplatePanel.h"
#include "app/ui/global/nameplates/PlayerNameSwitcher.h"
#include "app/user/UserSettings.h"
#include "engine/core/Layers.h"
#include "engine/core/SceneManager.h"
#include "engine/graphics/Sprite.h"
#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/WorldCanvas.h"
#include "tests/app/ui/global/GlobalUiTest.h"

namespace Zorvan {

namespace {

// Hands the panel pointers to its own streams, so it must stay alive and unmoved for as long as it
// is registered. By default it is somebody else, not the player.
struct Person : INameplateSource {
  bool IsEnable() const override { return true; }
  bool IsRemote() const override { return IsOther; }
  Vector3 Position() const override { return Place; }
  Stream<std::string>* Name() override { return &Called; }
  Stream<SystemAuthority>* Authorities() override { return &Rights; }
  Stream<Zorvan::VoiceState>* VoiceState() override { return &Voice; }
  Stream<bool>* IsLive() override { return &Live; }
  Stream<std::string>* CharacterId() override { return &Id; }
  Stream<Box<LiverListenerSummary>>* VisitorSummary() override { return &Summary; }

  bool IsOther = true;
  Vector3 Place;
  ObservableValue<std::string> Called{"ハナ"};
  ObservableValue<std::string> Id;
  ObservableValue<SystemAuthority> Rights;
  ObservableValue<Zorvan::VoiceState> Voice;
  ObservableValue<bool> Live;
  // A Subject, unlike the values above: the tests publish to it after Add has registered the
  // person.
  Subject<Box<LiverListenerSummary>> Summary;
};

class NameplateTest : public GlobalUiTest {
 protected:
  void SetUp() override {
    GlobalUiTest::SetUp();
    Plates().SetCamera(SceneObject::Create("eye")->Add<Camera>());
  }
  void TearDown() override {
    // The people are destroyed after TearDown, so the panel has to forget their addresses here.
    for (Person& person : People) Plates().Unregister(&person);
  }

  static NameplatePanel& Plates() { return *Ui().NameplatePanel(); }
  Person& Add(Vector3 place = {0, 0, 5}) {
    Person& person = People.emplace_back();
    person.Place = place;
    // Registered after the place is set, so the panel finds the person there from the start.
    Plates().Register(&person);
    return person;
  }
  // Answers in the order of People. A person without an element counts as not shown, so a caller
  // needn't know why a name is missing.
  std::vector<bool> Shown() {
    App().Frames(4);
    std::vector<bool> shown;
    for (const Person& person : People) {
      const NameplateElement* element = Plates().ElementOf(&person);
      shown.push_back(element && element->IsShown());
    }
    return shown;
  }
  // Joins the texts below the plate in child order, each closed by a bar. Unlike Shown it lets no
  // frame pass, so it sees what a stream changed at once, and it needs a person who has a plate.
  static std::string Words(const Person& person) {
    std::string words;
    for (const Text* text : Plates().ElementOf(&person)->Owner()->AllInChildren<Text>()) {
      words += text->GetText() + "|";
    }
    return words;
  }

  // A deque leaves its elements where they are when one is added at the end. A vector could move
  // them, and the panel would hold dangling pointers.
  std::deque<Person> People;
};

TEST_F(NameplateTest, APlateShowsAheadWithinItsDistanceAndCount) {
  // Four places for five people. At depth 30 a name shows and at 30.1 it doesn't; the next two
  // stand beside and behind the eye. The fifth is close ahead, but the places went to those who
  // registered earlier, shown or not. Once the first has left and the fifth registers again, its
  // name appears.
  Plates().MaxCount = 4;
  for (const Vector3 place : {Vector3{0, 0, 30}, {0, 0, 30.1f}, {3, 0, 0}, {0, 0, -2}, {0, 0, 2}}) {
    Add(place);
  }
  EXPECT_EQ(Shown(), (std::vector{true, false, false, false, false}));
  Plates().Unregister(&People[0]);
  Plates().Register(&People[4]);
  EXPECT_EQ(Shown(), (std::vector{false, false, false, false, true}));
}

TEST_F(NameplateTest, NoNameFloatsWhereThePeopleAreNotDrawn) {
  Add();
  EXPECT_EQ(Shown(), std::vector{true});
  auto* closeUp = SceneObject::Create("closeUp")->Add<Camera>();
  // With the player layers out of its mask, this camera draws no people, so a name would float
  // over an empty spot.
  closeUp->CullingMask &= ~ZorvanLayers::PlayerMask;
  Plates().SetCamera(closeUp);
  EXPECT_EQ(Shown(), std::vector{false});
}

TEST_F(NameplateTest, NamesOfPeopleWhoStandTogetherMakeRoomForEachOther) {
  // Three stand almost in line at depths 5.6, 5 and 7; the fourth is well to the side.
  for (const Vector3 place : {Vector3{0.1f, 0, 5.6f}, {0, 0, 5}, {-0.1f, 0.1f, 7}, {2, 0, 5}})
    Add(place);
  App().Step(1);
  // As the camera sees them from the world's origin.
  const auto seen = [](const Person& person) {
    // Dividing by the depth projects the plate onto a plane at distance 1, where plates at
    // different depths can be compared. The position is the middle of the lower edge, hence half
    // the width to the left. A plate 1 wide at depth 5 covers 0.2 there. The depth must be above
    // zero.
    const auto* plate = Plates().ElementOf(&person)->Picture();
    const Vector3 foot = plate->Owner()->Position();
    const Vector2 size = plate->GetSprite()->NativeSize() * plate->Owner()->LocalScale().X;
    return Rect{(foot.X - size.X / 2) / foot.Z, foot.Y / foot.Z, size.X / foot.Z, size.Y / foot.Z};
  };
  for (const Person& one : People) {
    for (const Person& other : People)
      EXPECT_TRUE(&one == &other || !seen(one).Overlaps(seen(other)));
  }
  EXPECT_EQ(seen(People[1]).Y, 0) << "the nearest one stays";
  EXPECT_EQ(seen(People[3]).Y, 0) << "and who stands alone";
  // With the nearest gone to the left, the one at depth 5.6 is in front of the one at 7 and comes
  // down to its own height again.
  People[1].Place.X = -3;
  App().Step(2);
  EXPECT_NEAR(seen(People[0]).Y, 0, 1e-3);
}

TEST_F(NameplateTest, InACrowdTheNamesThatFindNoRoomWaitBehindTheNearerOnes) {
  // The depths fall from 10 to 10 - 14 * 0.3 = 5.8, so the first is the farthest and the last the
  // nearest.
  for (int i = 0; i < 15; ++i) Add({0, 0, 10 - i * 0.3f});
  App().Step(2);
  const std::vector<bool> shown = Shown();
  EXPECT_TRUE(shown.back()) << "the nearest";
  EXPECT_FALSE(shown.front()) << "nobody could read either of two names in one place";
  // The performer's rights outweigh the distance: the farthest name now goes before fourteen
  // nearer ones, until the rights are taken back.
  People[0].Rights.Set(SystemAuthority::Liver);
  App().Step(2);
  EXPECT_TRUE(Shown().front()) << "a performer is whom many look for";
  People[0].Rights.Set(SystemAuthority::Default);
  App().Step(2);
  EXPECT_FALSE(Shown().front());
  int changes = 0;
  bool wasShown = false;
  for (int turn = 0; turn <= 20; ++turn) {
    // On even turns the others step aside to x 5, on odd ones they return. A plate that followed
    // at once would change on each of the 21 turns, so fewer than 6 changes means that it waits
    // before it reacts. The last turn is even, which leaves the way free for the check after the
    // loop.
    for (int i = 1; i < 15; ++i) People[i].Place.X = turn % 2 == 0 ? 5 : 0;
    const bool isShown = Shown().front();
    changes += std::exchange(wasShown, isShown) != isShown;
  }
  EXPECT_LT(changes, 6) << "no flicker where people come and go";
  App().Step(2);
  EXPECT_TRUE(Shown().front());
}

TEST_F(NameplateTest, NoNameLiesOverAScreenThatPeopleWatch) {
  WorldCanvas* screen = WorldCanvas::Create("screen", nullptr, {4000, 2000});
  screen->Owner()->SetPosition({0, 0, 10});
  LabelRow::KeepClear(*screen);
  // Carried on to the screen's depth of 10, the three points double to (0, 0.4), (0, -1.6) and (5,
  // 0). Only the first falls on the screen.
  for (const Vector3 place : {Vector3{0, 0.2f, 5}, {0, -0.8f, 5}, {2.5f, 0, 5}}) Add(place);
  App().Step(1);
  EXPECT_EQ(Shown(), (std::vector{false, true, true}));
  screen->Owner()->SetActive(false);
  App().Step(2);
  EXPECT_EQ(Shown(), (std::vector{true, true, true})) << "nothing shows there any more";

  screen->Owner()->SetActive(true);
  screen->Owner()->SetPosition({0, 0, -10});
  SceneObject* otherEye = SceneObject::Create("other eye");
  otherEye->SetRotation(Quaternion::FromEuler({0, 180, 0}));
  // This camera looks backwards and keeps the screen visible, though not to the eye that the
  // plates are laid out for. Being visible to some camera must not be enough to hide a name.
  otherEye->Add<Camera>();
  App().Step(2);
  EXPECT_TRUE(screen->IsVisible());
  EXPECT_EQ(Shown(), (std::vector{true, true, true})) << "it hangs behind the player";

  // The screen now runs alongside the player, partly ahead of the eye and partly behind it, so its
  // corners can't all be projected by a plain division. The line of sight to the third person
  // crosses x 1 at depth 2, where the screen still is; the first two, at x 0, are clear of it.
  screen->Owner()->SetPositionAndRotation({1, 0, 0}, Quaternion::FromEuler({0, 90, 0}));
  otherEye->SetRotation(Quaternion::FromEuler({0, 90, 0}));
  SceneObject* ownEye = SceneObject::Create("own eye");
  ownEye->SetRotation(Quaternion::FromEuler({0, -40, 0}));
  Plates().SetCamera(ownEye->Add<Camera>());
  App().Step(2);
  EXPECT_TRUE(screen->IsVisible());
  EXPECT_EQ(Shown(), (std::vector{true, true, false})) << "it passes the player on the right";
}

TEST_F(NameplateTest, NoNameLiesOverTheFaceOfWhoPerforms) {
  Person& performer = Add({0, 0.3f, 8});
  performer.Rights.Set(SystemAuthority::Liver);
  const Person& guest = Add({0, 0, 3});
  const auto rise = [&] {
    App().Step(2);
    return Plates().ElementOf(&guest)->Picture()->Owner()->Position().Y;
  };
  // Rights alone don't push the guest's name up; the performance has to be live.
  EXPECT_EQ(rise(), 0);
  // Heights are compared as slopes from the eye. The head's 0.27 / 8 is about 0.034, so at depth 3
  // the guest's plate has to rise above about 0.1. The performer's own plate stays at 0.3.
  performer.Live.Set(true);
  // The top of her head is seen there.
  EXPECT_GT(rise() / 3, 0.27f / 8);
  EXPECT_EQ(Shown(), (std::vector{true, true}));
  EXPECT_NEAR(Plates().ElementOf(&performer)->Picture()->Owner()->Position().Y, 0.3f, 1e-3);
}

TEST_F(NameplateTest, ThePictureOfASingerLeavesOutTheNamesWhichFaceSomebodyElse) {
  Add();
  EXPECT_EQ(Shown(), std::vector{true});
  const auto plates = App().GetApp().Scenes().FindAll<SpriteRenderer>();
  // One person makes one sprite in the scene, so the first renderer is sure to be the plate.
  ASSERT_EQ(plates.size(), 1u);
  const Ref<Camera> eye = KaraokeWipeCameraController::Create()->WipeCamera();
  EXPECT_FALSE(Layers::IsInMask(plates[0]->Owner()->Layer, eye->CullingMask));
}

TEST_F(NameplateTest, TheSwitcherGoesRoundAndOnlyTheCityRemembersIt) {
  // The player, an official and a moderator, in the order of the columns below. The fourth press
  // closes the circle with all three shown.
  Add().IsOther = false;
  Add().Rights.Set(SystemAuthority::Official);
  Add().Rights.Set(SystemAuthority::AreaModerator);
  for (const auto& shown : {std::vector{true, true, false},
                            {true, false, false},
                            {false, false, false},
                            {true, true, true}}) {
    Use("PlayerNameSwitcher/button");
    EXPECT_EQ(Shown(), shown);
  }

  using enum PlayerNameSwitcher::ShowMode;
  Enter("City");
  Use("PlayerNameSwitcher/button");
  // From City to City the mode is kept. Live turns it OFF and MyRoom ON, and City then goes on
  // with ON instead of the earlier OFFICIAL_ME.
  for (const auto& [scene, mode] :
       {std::pair{"City", OFFICIAL_ME}, {"Live", OFF}, {"MyRoom", ON}, {"City", ON}}) {
    Enter(scene);
    EXPECT_EQ(Ui().PlayerNameSwitcher()->Mode.Value(), mode) << scene;
  }
}

TEST_F(NameplateTest, OnlyAPerformerReadsWhatListenersHaveSpent) {
  // The visit is in milliseconds since 1970 and comes out as 2024/01/01 on the plate.
  const LiverListenerSummary summary{.UserId = "u1", .LastVisitedAt = 1704067200000, .EL = 1200};
  Person& before = Add();
  before.Summary.Publish(summary);
  Ui().DisplayLiverUI(true);
  EXPECT_EQ(Words(before), "ハナ|");

  Me().AssignAuthority(SystemAuthority::Liver);
  Person& listener = Add();
  listener.Summary.Publish(summary);
  EXPECT_EQ(Words(listener), "1200|eL|ID: u1|2024/01/01|ハナ|");
  // Without a visit time the plate says so in words, and the amount falls back to 0.
  listener.Summary.Publish(LiverListenerSummary{.UserId = "u1"});
  EXPECT_EQ(Words(listener), "0|eL|ID: u1|来場なし|ハナ|");
  // The setting hides the id and the date but leaves the amount. DisplayLiverUI(false) takes that
  // away too, even with the setting on again.
  UserSettings::Current().IsVisitorInfoDisplay.Set(false);
  EXPECT_EQ(Words(listener), "0|eL|ハナ|");
  Ui().DisplayLiverUI(false);
  UserSettings::Current().IsVisitorInfoDisplay.Set(true);
  EXPECT_EQ(Words(listener), "ハナ|");
}

TEST_F(NameplateTest, ACrowdThatMovesIsNotPaintedAgainAndNoNameBlowsUpItsPlate) {
  // Ten rows of ten: x runs from -3 to 2.4, and the whole-number i / 10 lifts each row by 0.1 and
  // sets it 1 farther back.
  for (int i = 0; i < 100; ++i) Add({(i % 10 - 5) * 0.6f, i / 10 * 0.1f, 5.f + i / 10});
  People[0].Called.Set("<size=999>" + std::string(200, 'W'));
  App().Step(1);
  const auto pictures = [] {
    // Holding the sprites keeps them alive, so a newly painted one can't get the address of an old
    // one and pass for it in the comparison.
    std::vector<std::shared_ptr<const Sprite>> sprites;
    for (const auto* picture : Plates().Owner()->AllInChildren<SpriteRenderer>()) {
      sprites.push_back(picture->GetSprite());
    }
    return sprites;
  };
  const auto before = pictures();
  ASSERT_EQ(std::ranges::count(before, nullptr), 0);
  EXPECT_LT(before[0]->NativeSize().X, 600);
  // The size tag in the name must not make the plate higher than its neighbour's.
  EXPECT_EQ(before[0]->NativeSize().Y, before[1]->NativeSize().Y);

  for (Person& person : People) person.Place.X += 1;
  // Person 7 alone gets a new value; the notifications below repeat what is already there. So just
  // that plate may have a new sprite.
  People[7].Voice.Set(VoiceState::Speaking);
  // As a session does with every tick.
  for (Person& person : People) person.Voice.ForceNotify();
  App().Step(0.1);
  const auto after = pictures();
  for (std::size_t i = 0; i < 100; ++i) EXPECT_EQ(before[i] == after[i], i != 7) << i;
}

TEST_F(NameplateTest, TheBadgeIsAskedForOnceThePlateIsSeen) {
  // At 50 the plate is too far away to show, so setting the id asks the city for nothing. Coming
  // to 5 sends a single request.
  Person& person = Add({0, 0, 50});
  const std::size_t before = Asked("/character/getProfileDetail");
  person.Id.Set(Me().ID);
  App().Step(1);
  EXPECT_EQ(Asked("/character/getProfileDetail"), before);
  person.Place.Z = 5;
  App().Step(1);
  EXPECT_EQ(Asked("/character/getProfileDetail"), before + 1);
}

}  // namespace

}  // namespace Zorvan
