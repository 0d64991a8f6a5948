/*
 * Lets visitors sit, lie, read, open windows and turn pages, and checks what each of them then
 * sees of the thing and of the others. A seat is Waiting while out of reach and Ready within it;
 * two taps or the key F bring up a question, and its okButton asks for the seat. Once that is
 * granted, the sitter's copy is LocalInteracting and the copies of the others are
 * RemoteInteracting. Each visitor has an app with its own copy of every object, so things are
 * looked up per visitor, and In runs a call inside one visitor's app.
 */
#include "app/api/ops/area/AreaRecords.h"
#include "app/api/ops/liver/LiverListRecords.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/camera/Spectacle.h"
#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/motion/MotionController.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/text/UserLanguage.h"
#include "app/user/SignedIn.h"
#include "app/world/areas/NavigationTarget.h"
#include "app/world/interactables/displays/InteractableRecommendDisplay.h"
#include "app/world/interactables/displays/InteractableRecommendDisplayUI.h"
#include "app/world/interactables/displays/InteractableWebviewDisplay.h"
#include "app/world/interactables/kinds/InteractableBed.h"
#include "app/world/interactables/kinds/InteractableBookShelf.h"
#include "app/world/interactables/kinds/InteractableCurtains.h"
#include "app/world/interactables/kinds/InteractableLamp.h"
#include "app/world/interactables/kinds/InteractableSeat.h"
#include "app/world/interactables/kinds/InteractableSlidingDoor.h"
#include "app/world/maps/TargetMove.h"
#include "city/relay/Relay.h"
#include "engine/animation/Animator.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/realtime/transport/MemoryNetwork.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "tests/app/room/RoomTest.h"
#include "tests/support/Soon.h"
#include "tour/MenuSteps.h"
#include "tour/ProfileSteps.h"
#include "tour/ScreenRest.h"
#include "tour/ThingSteps.h"

namespace Zorvan {
namespace {

using enum InteractableReadyState;

class InteractablesTest : public RoomTest {
 protected:
  static constexpr std::int32_t Plaza = 10101;
  // Gives this visitor's own copy of one particular seat, found by its place in the Plaza, so it
  // is of use only to visitors who are there.
  static InteractableSeat& Seat(Visitor& visitor) {
    return Nearest<InteractableSeat>(visitor, {6.6f, 0, 18.5f});
  }
  // The other place of a bench.
  static InteractableSeat* Beside(Visitor& visitor, const InteractableSeat& place) {
    return visitor.In([&]() -> InteractableSeat* {
      for (InteractableSeat* seat : App::Current().Scenes().FindAll<InteractableSeat>()) {
        // The places of one bench share their outlines, which is how they are told from other
        // seats. A seat that shares its outlines with no other gives null.
        if (seat != &place && seat->Outlines() == place.Outlines()) return seat;
      }
      return nullptr;
    });
  }
  static void PressKey(Visitor& visitor, Key key) {
    // The key is down for 0.3 seconds and then up for 0.3, so the app sees both changes in
    // different frames.
    for (const bool isDown : {true, false}) {
      visitor.In([&] { Input::Current().FeedKey(key, isDown); });
      visitor.Step(0.3);
    }
  }
  // Gives the body that stands for one visitor in the app of another. Both must be in the same
  // session, as the member is used without asking whether it was found.
  static CharacterBase& AsSeenBy(Visitor& watcher, const Visitor& who) {
    return *watcher.In([&] {
      const auto& members = LiveSessionManager::Instance()->MemberManager();
      return members.TryGetMember(who.CharacterId)->Character();
    });
  }
};

TEST_F(InteractablesTest, OneOfTwoGetsASeatAndItIsFreeAgainWhenTheyGetUpOrVanish) {
  Visitor& mio = Arrive({}, Plaza);
  Visitor& riku = Arrive({.Name = "リク"}, Plaza);
  EXPECT_EQ(Seat(mio).InteractableId, Seat(riku).InteractableId);
  // Both have the question open before either says yes, so that two requests meet at one free
  // seat.
  for (Visitor* one : {&mio, &riku}) {
    Approach(*one, Seat(*one));
    TapThing(*one, Seat(*one));
    one->WaitForText("座りますか？");
  }
  const Vector3 before = mio.Position();
  mio.Tap("okButton");
  riku.Tap("okButton");
  mio.Step(2);
  EXPECT_EQ(Seat(mio).ReadyState.Value(), LocalInteracting);
  // The loser must see the seat as taken by another, and must not be left in the middle of an
  // interaction that was refused.
  EXPECT_EQ(Seat(riku).ReadyState.Value(), RemoteInteracting);
  EXPECT_FALSE(riku.Player()->IsObjectInteracting());
  EXPECT_LT((mio.Position() - Seat(mio).Owner()->Position()).Length(), 0.05f);

  GetUp(mio);
  // Getting up leads back to the spot in front of the seat, not to the seat itself.
  EXPECT_LT((mio.Position() - before).Length(), 0.2f);
  mio.Step(1);
  Use(riku, Seat(riku));
  mio.Until([&] { return Seat(mio).ReadyState.Value() == RemoteInteracting; }, "the other to sit",
            3);

  // Riku leaves while still seated, so the seat has to be freed by the leaving alone. Mio still
  // stands within reach, hence Ready and not Waiting.
  GoHome(riku);
  mio.Step(1);
  EXPECT_EQ(Seat(mio).ReadyState.Value(), Ready);
  Use(mio, Seat(mio));
  mio.Until([&] { return mio.Player()->IsObjectInteracting(); }, "the seat to be granted", 3);
}

TEST_F(InteractablesTest, OthersSeeOneSitDownAndGetUpWithoutHoppingToAndFro) {
  Visitor& mio = Arrive({}, Plaza);
  Visitor& riku = Arrive({.Name = "リク"}, Plaza);
  // With a delay on both lines, the news of the seat and of the body's place reach riku late, as
  // they would between real devices.
  for (Visitor* one : {&mio, &riku})
    one->In([] { MemoryNetwork::Current().Weather() = {.Delay = 0.05}; });
  Approach(mio, Seat(mio));
  mio.Step(1);
  const Ref<CharacterBase> seen = &AsSeenBy(riku, mio);
  // The counter is shared because the app keeps the callback, which may still run when the locals
  // of this test are gone.
  const auto hops = std::make_shared<int>();
  riku.GetApp().OnPhase(FramePhase::Draw, [=, last = seen->Owner()->Position()]() mutable {
    // A body that is gone counts as standing still. Otherwise a move of more than 0.1 between two
    // drawn frames is a hop, which walking does not reach.
    const Vector3 place = seen ? seen->Owner()->Position() : last;
    *hops += Vector3::Distance(std::exchange(last, place), place) > 0.1f;
  });
  TapThing(mio, Seat(mio));
  mio.Tap("okButton");
  mio.Step(2);
  EXPECT_TRUE(seen->IsObjectInteracting());
  // Sitting down moves the body onto the seat in one hop. Going there, back and there again would
  // count three.
  EXPECT_EQ(*hops, 1);
  GetUp(mio);
  mio.Step(2);
  EXPECT_FALSE(seen->IsObjectInteracting());
  // The second hop is the one off the seat.
  EXPECT_EQ(*hops, 2);
}

TEST_F(InteractablesTest, ASeatCanBeTakenWhileTheFirstToComeSleepsAndOnlyWithAPermission) {
  Visitor& mio = Arrive({}, Plaza);
  Visitor& riku = Arrive({.Name = "リク"}, Plaza);
  // Mio came first and now has her app in the background. Riku's request has to be granted within
  // five seconds all the same, and mio has to learn of it when she returns.
  mio.In([] { Platform::Current().Device().Life.Leave(); });
  Use(riku, Seat(riku));
  riku.Until([&] { return riku.Player()->IsObjectInteracting(); }, "the seat to be granted", 5);
  mio.In([] { Platform::Current().Device().Life.Return(); });
  mio.Until([&] { return Seat(mio).ReadyState.Value() == RemoteInteracting; }, "the other to sit",
            5);

  Visitor& liar = Arrive({.Name = "うそつき"}, Plaza);
  mio.Step(1);
  GetUp(riku);
  mio.Step(1);
  liar.In([&] {
    // The call claims the seat without having asked for it. Riku has just got up, so the seat is
    // free and only the missing permission can keep mio's copy from showing it as taken.
    liar.Player()->Get<NetworkAvatarModel>()->RPC_SetInteracting(Seat(liar).InteractableId);
  });
  mio.Step(1);
  EXPECT_NE(Seat(mio).ReadyState.Value(), RemoteInteracting);
}

// Bodies take a while on a slow line, and people don't wait for them.
TEST_F(InteractablesTest, ASeatIsFreeAgainThoughNobodySawWhoSat) {
  Visitor& mio = Arrive({}, Plaza);
  Visitor& riku = Out.SignIn({.Name = "リク"});
  // Set after both have signed in but before riku travels, so that it is his details that come a
  // minute late. He sits and gets up well before that.
  Town().Script().Always("/character/getProfileDetail", CityScript::Late(60));
  riku.GoTo(Plaza);
  for (Visitor* one : {&mio, &riku}) {
    one->In([] { MemoryNetwork::Current().Weather() = {.Delay = 0.15, .Loss = 0.05}; });
  }
  Use(riku, Seat(riku));
  riku.Until([&] { return riku.Player()->IsObjectInteracting(); }, "the seat to be granted", 5);
  AwaitRest(riku);
  GetUp(riku);
  riku.Step(2);
  // Mio has not walked up to the seat yet, so a free one is Waiting for her. RemoteInteracting
  // would mean that it is still held for riku.
  EXPECT_EQ(Seat(mio).ReadyState.Value(), Waiting);
  Use(mio, Seat(mio));
  mio.Until([&] { return mio.Player()->IsObjectInteracting(); }, "the seat to be granted", 5);
}

TEST_F(InteractablesTest, ASeatAskedForAsTheLineDiedKeepsNeitherTheScreenNorTheSeat) {
  Visitor& mio = Arrive({}, Plaza);
  Visitor& riku = Arrive({.Name = "リク"}, Plaza);
  // Cuts only riku's line; mio stays connected throughout.
  const auto setCut = [&](bool isCut) {
    riku.In([&] { MemoryNetwork::Current().Weather().IsCut = isCut; });
  };
  Approach(riku, Seat(riku));
  TapThing(riku, Seat(riku));
  riku.WaitForText("座りますか？");
  // The line dies between the question and the answer, so the request is made but cannot get
  // through.
  setCut(true);
  riku.Tap("okButton");
  riku.Step(12);
  setCut(false);
  // There may be no player for a while after the line is back, so that is asked first. A screen
  // that still waits for the answer would not let the menu be pressed.
  riku.Until([&] { return riku.Player() && riku.CanPress(MenuButton); }, "the screen to take taps",
             12);

  // Whoever is the master later has nothing more to do with it.
  riku.Step(10);
  // With mio gone riku is alone in the place, and she comes back as the later of the two. A
  // request of his that was still kept somewhere would now stand in her way.
  GoHome(mio);
  riku.Step(1);
  mio.GoTo(Plaza);
  AwaitRest(mio);
  Use(mio, Seat(mio));
  mio.Until([&] { return mio.Player()->IsObjectInteracting(); }, "the seat to be granted", 3);
}

TEST_F(InteractablesTest, WhoSatAsTheLineDiedStandsWhereTheyHadStoodBefore) {
  Visitor& mio = Arrive({}, Plaza);
  Approach(mio, Seat(mio));
  // The spot in front of the seat, from before sitting down; the new body has to appear here and
  // not inside the seat.
  const Vector3 before = mio.Position();
  Use(mio, Seat(mio));
  mio.Until([&] { return mio.Player()->IsObjectInteracting(); }, "the seat to be granted", 3);
  AwaitRest(mio);
  const Ref<CharacterBase> old = mio.Player();
  Town().Relay().DropAll();
  // The old reference turns false once its body is destroyed. Asking for a player alone would be
  // true at once, before the line has even been missed.
  mio.Until([&] { return !old && mio.Player(); }, "the rejoin", 30);
  mio.Step(2);
  EXPECT_LT((mio.Position() - before).Length(), 0.2f);
}

// Somebody has given away what they wore, or their clothes came late.
TEST_F(InteractablesTest, ANewBodySitsWhereTheOldOneDid) {
  Visitor& mio = Arrive({}, Plaza);
  Visitor& riku = Arrive({.Name = "リク"}, Plaza);
  Use(riku, Seat(riku));
  riku.Until([&] { return riku.Player()->IsObjectInteracting(); }, "the seat to be granted", 5);
  AwaitRest(riku);
  // Each app holds its own copy of riku's body, so the exchange is made in both, his own included.
  for (Visitor* watcher : {&mio, &riku}) {
    watcher->Await(
        [&] { return AsSeenBy(*watcher, riku).ReplaceAvatarAsync(SignedIn::Character().Avatar); });
  }
  riku.Step(2);
  for (Visitor* watcher : {&mio, &riku}) {
    const CharacterBase& seen = AsSeenBy(*watcher, riku);
    EXPECT_TRUE(seen.IsObjectInteracting());
    // The interaction belongs to the character, but the pose must be carried over to the new body,
    // which would otherwise stand on the seat.
    EXPECT_TRUE(seen.MotionController()->IsSit());
    EXPECT_FALSE(seen.MotionController()->IsDefaultState());
    EXPECT_LT((seen.Owner()->Position() - Seat(*watcher).Owner()->Position()).Length(), 0.05f);
  }

  GetUp(riku);
  EXPECT_SOON(riku, Seat(mio).ReadyState.Value() == Waiting);
  EXPECT_TRUE(AsSeenBy(mio, riku).MotionController()->IsStand());
  const Vector3 before = riku.Position();
  // The key is held from here on. Walking shows that the new body obeys its player again and is
  // not still tied to the seat.
  riku.In([] { Input::Current().FeedKey(Key::S, true); });
  EXPECT_SOON(riku, (riku.Position() - before).Length() > 0.3f);
}

TEST_F(InteractablesTest, AMasterWhoAnswersNobodyKeepsNobodyStanding) {
  Visitor& idle = Arrive({.Name = "るす"}, Plaza);
  Visitor& riku = Arrive({.Name = "リク"}, Plaza);
  // Idle came first and stays connected, but without this manager nothing in her app answers
  // requests for things.
  idle.In([&] { Destroy(First<InteractableObjectManager>(idle)); });
  Use(riku, Seat(riku));
  // Ten seconds, more than in the other tests, leave time to notice that no answer comes and to go
  // on without one.
  riku.Until([&] { return riku.Player()->IsObjectInteracting(); }, "the seat to be granted", 10);
}

TEST_F(InteractablesTest, ASeatWantsTwoTapsAndOneWhoIsMadeToGetUpStandsAgain) {
  Visitor& mio = Arrive({}, Plaza);
  // The line round a seat is shown only while the seat is within reach, so it is off at arrival
  // and on after walking up.
  EXPECT_FALSE(Seat(mio).Outlines()[0]->IsEnabled());
  Approach(mio, Seat(mio));
  EXPECT_TRUE(Seat(mio).Outlines()[0]->IsEnabled());
  const Vector3 middle = Seat(mio).InteractColliders()[0]->Get<Collider>()->WorldBounds().Center;
  // A single tap asks nothing. The second that follows lets it grow old, so that the next tap
  // begins a new pair instead of completing this one.
  mio.TapInWorld(middle);
  mio.Step(1);
  EXPECT_FALSE(mio.IsTextShown("座りますか？"));
  // As slowly as many double-click a mouse.
  mio.TapInWorld(middle);
  mio.Step(0.25);
  mio.TapInWorld(middle);
  mio.WaitForText("座りますか？");
  mio.Tap("cancelButton");

  Use(mio, Seat(mio));
  mio.Step(2);
  EXPECT_TRUE(mio.Player()->MotionController()->IsSit());
  // Finishing works once. The second call finds nobody seated and says so, instead of making the
  // player get up twice.
  EXPECT_TRUE(Seat(mio).TryFinish(mio.Player()));
  EXPECT_FALSE(Seat(mio).TryFinish(mio.Player()));
  EXPECT_TRUE(mio.Player()->MotionController()->IsStand());

  mio.StandAt({0, 0, 0});
  EXPECT_SOON(mio, Seat(mio).ReadyState.Value() == Waiting);
}

// The line runs round both of its places.
TEST_F(InteractablesTest, ATapOnTheFarEndOfASofaIsForThePlaceInReach) {
  Visitor& mio = AtHome();
  auto& near = *ThingNamed<InteractableSeat>(mio, "left")->Get<InteractableSeat>();
  auto& far = *ThingNamed<InteractableSeat>(mio, "right")->Get<InteractableSeat>();
  const Vector3 place = near.Owner()->Position();
  // Stands 0.7 beyond the near place, on the side away from the far one. With near at 0 and far at
  // 1 that is -0.7, so 0.7 from one and 1.7 from the other.
  mio.StandAt(place + (place - far.Owner()->Position()).Normalized() * 0.7f);
  EXPECT_SOON(mio, near.ReadyState.Value() == Ready);
  ASSERT_EQ(far.ReadyState.Value(), Waiting);
  // The taps go to the middle of the far place, yet it is the near one that must be taken.
  const Vector3 end = far.InteractColliders()[0]->Get<Collider>()->WorldBounds().Center;
  mio.TapInWorld(end);
  mio.TapInWorld(end);
  mio.WaitForText("座りますか？");
  mio.Tap("okButton");
  EXPECT_SOON(mio, near.ReadyState.Value() == LocalInteracting);
}

TEST_F(InteractablesTest, ATapBesideWhoSitsOnABenchIsForThePlaceNextToThem) {
  Visitor& mio = Arrive({}, Plaza);
  Visitor& riku = Arrive({.Name = "リク"}, Plaza);
  Approach(riku, Seat(riku));
  Use(riku, Seat(riku));
  Approach(mio, Seat(mio));
  EXPECT_SOON(mio, Seat(mio).ReadyState.Value() == RemoteInteracting);
  InteractableSeat* free = Beside(mio, Seat(mio));
  ASSERT_TRUE(free);
  EXPECT_SOON(mio, free->ReadyState.Value() == Ready);
  // Their body is in the middle.
  const Bounds taken = Seat(mio).InteractColliders()[0]->Get<Collider>()->WorldBounds();
  // Aims at the edge of the taken place that is turned away from the free one. With the taken
  // centre at 0, its half width 0.4 and the free place at 1, away is -1 and the point is held at
  // -0.4.
  const Vector3 away = taken.Center - free->Owner()->Position();
  const Vector3 end = taken.ClosestPoint(taken.Center + Vector3{away.X, 0, away.Z});
  mio.TapInWorld(end);
  mio.TapInWorld(end);
  mio.WaitForText("座りますか？");
}

TEST_F(InteractablesTest, ATapOnWhoSitsOnABenchIsForThem) {
  constexpr std::int32_t Conservatory = 10301;
  constexpr Vector3 Bench{0, 0, 13.4f};
  Visitor& mio = Arrive({}, Conservatory);
  Visitor& riku = Arrive({.Name = "リク"}, Conservatory);
  Use(riku, Nearest<InteractableSeat>(riku, Bench));
  const InteractableSeat& taken = Nearest<InteractableSeat>(mio, Bench);
  EXPECT_SOON(mio, taken.ReadyState.Value() == RemoteInteracting);
  InteractableSeat* free = Beside(mio, taken);
  ASSERT_TRUE(free);
  // The free place has to be within reach, or the taps below would have no seat that could wrongly
  // claim them.
  Approach(mio, *free);
  EXPECT_SOON(mio, free->ReadyState.Value() == Ready);
  // Indoors this asks for their profile.
  for (int i = 0; i < 2; ++i) mio.TapInWorld(taken.Owner()->Position().WithY(.7f));
  // A tap on the seated body opens the dialog about that person, though the place beside them is
  // ready and would otherwise answer.
  mio.WaitFor("UserDialog(Clone)");
  EXPECT_FALSE(mio.IsTextShown("座りますか？"));
}

TEST_F(InteractablesTest, TheKeyFUsesWhatIsInReach) {
  Visitor& mio = Arrive({}, Plaza);
  const auto press = [&](Key key) { PressKey(mio, key); };
  const auto pressF = [&] { press(Key::F); };
  // With nothing in reach the key must do nothing at all.
  pressF();
  EXPECT_FALSE(mio.CanPress("okButton"));
  InteractableSeat& nearest = Seat(mio);
  Approach(mio, nearest);
  pressF();
  mio.WaitForText("座りますか？");
  // The first button is the no.
  for (const Key key : {Key::Tab, Key::Enter}) press(key);
  mio.WaitUntilGone("okButton");
  EXPECT_FALSE(mio.Player()->IsObjectInteracting());
  // Things can stand closely together.
  mio.Tap("EmoteButton/button");
  AwaitRest(mio);
  pressF();
  AwaitRest(mio);
  EXPECT_TRUE(mio.CanPress("okButton"));
  // The hand is there already.
  pressF();
  mio.Until([&] { return mio.Player()->IsObjectInteracting(); }, "the seat to be granted", 5);
  mio.Step(0.5);
  EXPECT_FALSE(mio.Find("emotePage")) << "it lists what one does upright";
  // After the no, the key went on to another thing in reach, so the player is interacting but not
  // with the seat that was asked about first.
  EXPECT_NE(nearest.ReadyState.Value(), InteractableReadyState::LocalInteracting);
}

TEST_F(InteractablesTest, WhoGetsUpIsNoLongerOfferedWhatOneDoesSeated) {
  constexpr std::int32_t Roof = 10401;
  Visitor& mio = Arrive({}, Roof);
  Use(mio, Nearest<InteractableSeat>(mio));
  mio.Until([&] { return mio.Player()->MotionController()->IsSit(); }, "the seat to be taken", 5);
  mio.Tap("areaMotionRightButton/button");
  // Seated, this button has nothing to offer in this area and says so.
  mio.WaitForText("いま使えるエモートはありません");
  mio.Tap("closeButton");
  mio.Tap("EmoteButton/button");
  mio.WaitFor("emotePage");
  GetUp(mio);
  // The page was filled for someone seated, so it has to close by itself when they get up.
  mio.WaitUntilGone("emotePage", 2);

  // Phrases are for every pose.
  Use(mio, Nearest<InteractableSeat>(mio));
  mio.Until([&] { return mio.Player()->IsObjectInteracting(); }, "the seat to be granted", 5);
  AwaitRest(mio);
  // This key starts the getting up. The phrases are opened while that is still going on, so the
  // interaction ends with their page open, and the page has to stay.
  PressKey(mio, Key::W);
  EXPECT_TRUE(mio.Player()->IsObjectInteracting()) << "getting up takes a while";
  mio.Press("TextEmoteButton/button");
  mio.Until([&] { return !mio.Player()->IsObjectInteracting(); }, "getting up", 5);
  AwaitRest(mio);
  EXPECT_TRUE(mio.Find("addPhrase"));
}

TEST_F(InteractablesTest, WhoSitsIsOfferedNothingElse) {
  Visitor& mio = Arrive({}, Plaza);
  InteractableSeat& other = Nearest<InteractableSeat>(mio, {-6.6f, 0, 18.5f});
  // Should both lookups find the same seat, the rest would prove nothing.
  ASSERT_NE(&other, &Seat(mio));
  Use(mio, Seat(mio));
  mio.Until([&] { return mio.Player()->IsObjectInteracting(); }, "the seat to be granted", 3);
  // As if it stood beside the seat.
  other.Owner()->SetPosition(mio.Position());
  mio.Step(1);
  EXPECT_EQ(other.ReadyState.Value(), Waiting);
  GetUp(mio);
  mio.Step(1);
  // Ready as soon as she stands, without another step. So the seat was within reach all along, and
  // only the sitting kept it from being offered.
  EXPECT_EQ(other.ReadyState.Value(), Ready);
}

TEST_F(InteractablesTest, EverySeatOnTheHillCanBeReached) {
  Visitor& mio = Arrive({}, 11001);
  for (const InteractableSeat* seat : mio.GetApp().Scenes().FindAll<InteractableSeat>()) {
    // The spot from which one sits down. If a wall or another thing filled it, the visitor would
    // be pushed away by more than 0.1 in the moment after.
    const Vector3 front = seat->Owner()->Position() + seat->Owner()->Forward() * 0.7f;
    mio.StandAt(front);
    mio.Step(0.2);
    EXPECT_LT((mio.Position() - front).Length(), 0.1f) << seat->InteractableId;
  }
}

// The others see it too, and nobody gets up only after the arrival.
TEST_F(InteractablesTest, WhoIsTakenElsewhereArrivesStandingWhateverTheyDid) {
  constexpr std::int32_t dance = 6, seatedWave = 101;
  Visitor& yuna = Arrive({.Name = "ユナ"}, Plaza);
  // Mio is taken to yuna below, so this fixes where she has to arrive, away from the seat.
  yuna.StandAt({0, 0, 4});
  Visitor& mio = Arrive({}, Plaza);
  const auto sit = [&] {
    Use(mio, Seat(mio));
    mio.Until([&] { return mio.Player()->IsObjectInteracting(); }, "the seat to be granted", 5);
  };
  const auto sitFor = [&](double seconds) {
    sit();
    AwaitRest(mio);
    mio.Step(seconds);
  };
  const auto emote = [&](std::int32_t id) {
    mio.In([&] { mio.Player()->EmoteExecute(id); });
    mio.Step(1);
  };
  // The deeds run one after another in the same place, so each also depends on the journey before
  // it having left mio standing and the seat free.
  const std::pair<const char*, std::function<void()>> deeds[] = {
      {"sits down", sit},
      {"sits", [&] { sitFor(1); }},
      {"gets up",
       [&] {
         sitFor(1);
         // Only starts the getting up; the journey then begins in the middle of that motion.
         mio.In([&] { mio.Player()->MotionController()->TriggerLoopEnd(); });
       }},
      {"waves in the seat",
       [&] {
         sitFor(1);
         emote(seatedWave);
       }},
      {"dances", [&] { emote(dance); }}};
  for (const auto& [name, begin] : deeds) {
    SCOPED_TRACE(name);
    begin();
    mio.In([&] {
      TargetMove::Go(*NavigationTarget::FromLiverListResponseLivers(
                         {.CharacterId = yuna.CharacterId, .MasterAreaId = 101}),
                     []() -> Task<> { co_return; });
    });
    // Kept short on purpose: a body that arrived seated and got up only afterwards would still be
    // caught at it.
    mio.Step(0.5);
    EXPECT_LT((mio.Position() - Vector3{0, 0, 4}).Length(), 1.5f);
    for (Visitor* watcher : {&mio, &yuna}) {
      const CharacterBase& seen = AsSeenBy(*watcher, mio);
      EXPECT_TRUE(seen.MotionController()->IsStand());
      EXPECT_TRUE(seen.MotionController()->IsDefaultState());
      EXPECT_FALSE(seen.IsObjectInteracting());
    }
    // Yuna is far from the seat, so a free one is Waiting in her app.
    EXPECT_EQ(Seat(yuna).ReadyState.Value(), Waiting);
  }
}

TEST_F(InteractablesTest, AnOpenWindowKeepsTheCurtainsAndALampGlowsTenfold) {
  using enum InteractableReadyState;
  Visitor& mio = AtHome();
  auto& curtains = Nearest<InteractableCurtains>(mio);
  auto& window = Nearest<InteractableSlidingDoor>(mio);
  Use(mio, window);
  mio.Step(2.5);
  EXPECT_TRUE(window.IsOpen());
  // The cloth is switched off while the window is open, so that taps cannot land on it.
  for (const SceneObject* cloth : curtains.InteractColliders()) EXPECT_FALSE(cloth->IsActive());
  EXPECT_SOON(mio, window.ReadyState.Value() == Ready);
  EXPECT_EQ(curtains.ReadyState.Value(), Waiting) << "they must not look usable";
  // Nor does the key reach past the window, when that is to stay open.
  for (int press = 0; press < 2; ++press) {
    for (const bool isDown : {true, false}) {
      mio.In([&] { Input::Current().FeedKey(Key::F, isDown); });
      mio.Step(0.5);
    }
    // Asked twice, since after a no the key may go on to the next thing in reach, which here would
    // be the curtains.
    EXPECT_TRUE(mio.IsTextShown("窓を閉めますか？"));
    mio.Tap("cancelButton");
    mio.Step(0.5);
  }
  Use(mio, window);
  EXPECT_SOON(mio, !window.IsOpen() && !mio.Player()->IsObjectInteracting());
  EXPECT_TRUE(curtains.InteractColliders()[1]->IsActive());
  EXPECT_SOON(mio, curtains.ReadyState.Value() == Ready);

  auto& lamp = Nearest<InteractableLamp>(mio, {1.4f, 0, -2.5f});
  const auto glow = [&] {
    return lamp.Owner()
        ->Parent()
        ->FindDescendant("glow")
        ->Get<Renderer>()
        ->OwnMaterial()
        ->GetColor("_EmissionColor")
        .R;
  };
  const float dark = glow();
  UseFrom(mio, lamp, {1.1f, 0, -1.7f});
  mio.Step(2.5);
  // The lamp does not go on at the request. After 2.5 seconds the motion is still on its way, and
  // the light is on by the time it has ended.
  EXPECT_FALSE(lamp.IsOn());
  EXPECT_SOON(mio, !mio.Player()->IsObjectInteracting());
  EXPECT_TRUE(lamp.IsOn());
  // Were the unlit glow 0, ten times that would be 0 as well and the next check would hold for a
  // lamp that never changed.
  EXPECT_GT(dark, 0);
  EXPECT_FLOAT_EQ(glow(), dark * 10);
}

TEST_F(InteractablesTest, WhoSitsDownLooksWhereTheSeatLooks) {
  constexpr std::int32_t forum = 14001;
  using enum CharacterCameraMode;
  Visitor& mio = Arrive({}, forum);
  InteractableSeat& seat = Nearest<InteractableSeat>(mio, {-4.7f, 0, 4});
  const auto lookThrough = [&](CharacterCameraMode mode) {
    mio.In([=] { MainSystem::Instance()->CharacterCameraManager->TrySetMode(mode); });
  };
  // The mode is set between the question and the yes, so that sitting down happens in it. Then
  // third person is chosen again, and the view must look along the seat in both cases.
  for (const CharacterCameraMode mode : {ThirdPerson, FirstPerson}) {
    Approach(mio, seat);
    TapThing(mio, seat);
    lookThrough(mode);
    mio.Tap("okButton");
    mio.Step(2);
    lookThrough(ThirdPerson);
    mio.Step(2);
    const Vector3 ahead = mio.Player()->Owner()->Forward();
    const Vector3 view = mio.In([] { return Camera::Main()->Owner()->Forward(); });
    // Measured level with the floor, as the camera may look down. A product of 0.95 allows about
    // 18 degrees to either side.
    EXPECT_GT(Vector3::Dot(view.WithY(0).Normalized(), ahead), 0.95f);
    GetUp(mio);
  }
}

TEST_F(InteractablesTest, WhoSitsAtTheWallLooksAtTheStage) {
  constexpr std::int32_t songRoom = 20201;
  using enum CharacterCameraMode;
  Visitor& mio = Arrive({}, songRoom);
  Use(mio, Nearest<InteractableSeat>(mio, {-5.4f, 0, -2.9f}));
  for (const CharacterCameraMode mode : {ThirdPerson, FirstPerson}) {
    mio.In([=] { MainSystem::Instance()->CharacterCameraManager->TrySetMode(mode); });
    mio.Step(3);
    const Vector3 view = mio.In([] { return Camera::Main()->Owner()->Forward(); });
    // The way from the seat to the stage, not the way the seat faces, is what the view is held
    // against. 0.97 allows about 14 degrees.
    const Vector3 way = Nearest<Spectacle>(mio).Owner()->Position() - mio.Position();
    EXPECT_GT(Vector3::Dot(view.WithY(0).Normalized(), way.WithY(0).Normalized()), 0.97f);
  }
}

TEST_F(InteractablesTest, TheBookThatThePlayerStandsBeforeIsRead) {
  Visitor& mio = AtHome();
  Use(mio, Nearest<InteractableBookShelf>(mio));
  mio.WaitForText("本を取りますか？");
  mio.Tap("okButton");
  mio.WaitForText("本②");
  // A book in use hangs from this part of the right hand, so its children tell whether one is
  // held: one while reading, none after it is put back.
  const SceneObject* hand = mio.Player()->Owner()->FindDescendant("hand_attach_R");
  const auto held = [&] { return hand->Children().size(); };
  EXPECT_EQ(held(), 1u);
  mio.Tap("okButton");
  EXPECT_SOON(mio, held() == 0);
}

TEST_F(InteractablesTest, ABookIsTakenAndPutBackWithTheKeyF) {
  Visitor& mio = AtHome();
  Approach(mio, Nearest<InteractableBookShelf>(mio));
  // Each press of the same key takes the next step: the first asks, the second takes the book, and
  // the one after the loop puts it back. The rest between them lets each dialog settle first.
  for (const char* shown : {"本を取りますか？", "本②"}) {
    PressKey(mio, Key::F);
    mio.WaitForText(shown);
    AwaitRest(mio);
  }
  PressKey(mio, Key::F);
  mio.WaitUntilGone("okButton", 2);
}

TEST_F(InteractablesTest, WhoDancesHasLetGoOfTheShelf) {
  constexpr std::int32_t dance = 7;
  Visitor& mio = AtHome();
  Use(mio, Nearest<InteractableBookShelf>(mio));
  mio.Until([&] { return mio.Player()->IsObjectInteracting(); }, "the hand at the shelf", 3);
  // The dance begins while the hand is still on its way, before the question about the book has
  // come up. That question must then not appear.
  mio.Step(0.5);
  mio.In([&] { mio.Player()->EmoteExecute(dance); });
  EXPECT_SOON(mio, !mio.Player()->IsObjectInteracting());
  EXPECT_FALSE(mio.Player()->MotionController()->IsDefaultState());
  EXPECT_FALSE(mio.IsTextShown("本を取りますか？"));
}

TEST_F(InteractablesTest, ThePlaceCanBeLeftFromABed) {
  Visitor& mio = AtHome();
  UseFrom(mio, Nearest<InteractableBed>(mio), {1.3f, 0, -1.2f});
  EXPECT_SOON(mio, mio.Player()->IsObjectInteracting());
  // Leaves while lying down, without getting up first. The journey has to end the interaction by
  // itself and without a single complaint.
  mio.GoTo(TestPlace);
  EXPECT_FALSE(mio.Player()->IsObjectInteracting());
  EXPECT_EQ(mio.Failures, std::vector<std::string>());
}

TEST_F(InteractablesTest, WhoLiesInBedIsNotCutOffInASelfie) {
  Visitor& mio = AtHome();
  UseFrom(mio, Nearest<InteractableBed>(mio), {1.3f, 0, -1.2f});
  mio.Until([&] { return mio.Player()->IsObjectInteracting(); }, "the bed to be granted", 5);
  mio.Step(3);
  mio.Tap("CameraButton/button");
  mio.WaitFor("captureButton");
  mio.Step(1);
  mio.Tap("selfieButton/button");
  mio.Step(2);
  const Vector3 face =
      Camera::Main()->WorldToViewportPoint(mio.Player()->HeadObjectTransform->Position());
  // Places in the picture run from 0 to 1, so this keeps the face between 0.3 and 0.7, near the
  // middle.
  EXPECT_NEAR(face.X, 0.5f, 0.2f);
  EXPECT_NEAR(face.Y, 0.5f, 0.2f);
}

TEST_F(InteractablesTest, WhoLiesInBedIsSeenWithTheFaceFromAllSides) {
  Visitor& mio = AtHome();
  UseFrom(mio, Nearest<InteractableBed>(mio), {1.3f, 0, -1.2f});
  mio.Until([&] { return mio.Player()->IsObjectInteracting(); }, "the bed to be granted", 5);
  mio.Step(5);
  const SceneObject& hair = *mio.Player()->CharacterAvatar->Owner()->FindDescendant("head_GP");
  // The view is first lowered by 400 and then raised by 200 twice, and at each height it goes
  // round in eight turns.
  for (const float upwards : {-400, 200, 200}) {
    mio.LookAround({0, -upwards});
    for (int side = 0; side < 8; ++side) {
      mio.LookAround({152, 0});
      mio.Step(1);
      const Vector3 face =
          Camera::Main()->WorldToViewportPoint(mio.Player()->HeadObjectTransform->Position());
      // The depth is checked as well, because a point behind the camera can also come out between
      // 0 and 1.
      EXPECT_TRUE(face.Z > 0 && std::abs(face.X - 0.5f) < 0.5f && std::abs(face.Y - 0.5f) < 0.5f)
          << side << " " << upwards;
      // The head may be in the picture and yet be switched off, so its hair has to be active too.
      EXPECT_TRUE(hair.IsActive()) << side << " " << upwards;
    }
  }
}

TEST_F(InteractablesTest, APosterOpensItsPageOnlyForWhoTappedIt) {
  Visitor& mio = Arrive({}, Plaza);
  Visitor& riku = Arrive({.Name = "リク"}, Plaza);
  Use(riku, Nearest<InteractableWebviewDisplay>(riku, {7, 0, -10}), 2.6f);
  riku.Step(1);
  // Each visitor has a device of their own, so the pages opened by one are not listed for the
  // other.
  const auto opened = [] { return Platform::Current().Device().Browser->Shown; };
  EXPECT_EQ(riku.In(opened), std::vector<std::string>{"https://help.zorvan.example/hc/ja"});
  EXPECT_TRUE(mio.In(opened).empty());

  const auto picture = [&] {
    return Nearest<InteractableWebviewDisplay>(riku, {7, 0, -10})
        .Owner()
        ->FindDescendant("screen")
        ->Get<Renderer>()
        ->OwnMaterial()
        ->MainTexture();
  };
  // Kept for comparison: the picture has to change with the language, and the very same one has to
  // be back when the language is.
  const auto japanese = picture();
  riku.In([] { UserLanguage().Set(SystemLanguage::English); });
  EXPECT_SOON(riku, picture() != japanese);
  riku.In([] { UserLanguage().Set(SystemLanguage::Japanese); });
  EXPECT_SOON(riku, picture() == japanese);
}

TEST_F(InteractablesTest, ATapOnWhoStandsBeforeAPosterIsForThem) {
  Visitor& mio = Arrive({}, Plaza);
  Visitor& riku = Arrive({.Name = "リク"}, Plaza);
  InteractableWebviewDisplay& poster = Nearest<InteractableWebviewDisplay>(mio, {7, 0, -10});
  Approach(mio, poster, 2.6f);
  const SceneObject& board = *poster.Owner();
  riku.StandAt(mio.Position() + board.Right() * 0.9f - board.Forward() * 1.2f);
  // Mio stands close enough to use the poster. A tap that went past riku would open its page
  // instead of his profile.
  OpenProfile(mio, riku);
}

TEST_F(InteractablesTest, ASignboardWithoutPerformersFollowsTheLanguage) {
  Visitor& mio = Out.SignIn();
  EnterLobby(mio);
  const auto picture = [&] {
    const auto& board = Nearest<InteractableRecommendDisplay>(mio);
    return board.Owner()->FindDescendant("screen")->Get<Renderer>()->OwnMaterial()->MainTexture();
  };
  const auto japanese = picture();
  // Without a picture to begin with, the comparisons below would say nothing.
  ASSERT_TRUE(japanese);
  mio.In([] { UserLanguage().Set(SystemLanguage::English); });
  EXPECT_SOON(mio, picture() != japanese);
  mio.In([] { UserLanguage().Set(SystemLanguage::Japanese); });
  EXPECT_SOON(mio, picture() == japanese);
}

TEST_F(InteractablesTest, TheSignboardPagesThroughPerformersAndLeadsToTheChosenOne) {
  Visitor& mio = Out.SignIn();
  // The order counts: the first to open gets room 101 and the second 102, which the end of this
  // test relies on.
  for (const char* name : {"ソラ", "ユナ"})
    OpenStreamRoom(Out.SignIn({.Name = name, .IsPerformer = true}));
  EnterLobby(mio);
  auto& board = Nearest<InteractableRecommendDisplay>(mio);
  const auto shown = [&] {
    return board.Owner()->FindDescendant("liverNameText")->Get<WorldText>()->GetText();
  };
  for (int turn = 0; turn < 3; ++turn) {
    const std::string before = shown();
    // Before anyone uses the board it turns its pages by itself, one within about five seconds.
    mio.Until([&] { return shown() != before; }, "the next performer", 5.1);
  }

  Approach(mio, board, 1.8f);
  const Vector3 here = mio.Position();
  // Two quick presses, 0.4 seconds in all, as from someone impatient. The second falls into the
  // opening of the board and must not upset it.
  const auto pressTwice = [&](Key key) {
    for (const bool isDown : {true, false, true, false}) {
      mio.In([&] { Input::Current().FeedKey(key, isDown); });
      mio.Step(0.1);
    }
  };
  pressTwice(Key::F);
  mio.WaitFor("hintText");
  pressTwice(Key::F);
  pressTwice(Key::W);
  EXPECT_LT(Vector3::Distance(mio.Position(), here), 0.01f) << "nobody sees where they walk";

  // Without a finger the arrows turn the pages, and the hint is what the enter key presses.
  const std::string open = shown();
  mio.Press("nextButton");
  EXPECT_NE(shown(), open);
  mio.Press("previousButton");
  EXPECT_EQ(shown(), open);
  const auto type = [&](Key key) {
    mio.In([&] { Input::Current().FeedKey(key, true); });
    mio.Step(0.1);
    mio.In([&] { Input::Current().FeedKey(key, false); });
    mio.Step(0.1);
  };
  const auto isAtTheHint = [&] {
    const SceneObject* at = mio.In([] { return EventSystem::Current().Selected(); });
    return at && at->Get<InteractableRecommendDisplayUI>();
  };
  // Tabs until the hint is selected, five times at most so that the search ends. If it is not
  // found, the cancelButton below does not come up and the test fails there.
  for (int stop = 0; stop < 5 && !isAtTheHint(); ++stop) type(Key::Tab);
  type(Key::Enter);
  mio.Tap("cancelButton");
  mio.WaitUntilGone("surface");
  AwaitRest(mio);
  pressTwice(Key::F);
  mio.Tap("closeButton");
  mio.WaitUntilGone("surface");
  AwaitRest(mio);
  Use(mio, board, 1.8f);
  mio.WaitFor("hintText");
  const std::string first = shown();
  // Turns 260 units of the canvas into the measure of a drag: at a scale factor of 2 that is 130,
  // at 0.5 it is 520. So the same share of the board is dragged at any scale.
  const float page = 260 / mio.Find("surface")->GetInParents<Canvas>()->ScaleFactor();
  mio.Drag("surface", {-page, 0});
  const std::string chosen = shown();
  EXPECT_NE(chosen, first);
  // There and back in quick drags, which ends on the chosen performer again.
  for (const float way : {page, -page}) mio.Drag("surface", {way, 0}, 0.1);
  mio.Step(0.5);
  EXPECT_EQ(mio.Find("deciceButton"), nullptr) << "whoever turns pages quickly has not chosen yet";
  // Longer than the board took for a page at the start. While somebody browses, it must not turn
  // by itself.
  mio.Step(6);
  EXPECT_EQ(shown(), chosen);

  mio.Press("surface");
  mio.Press("surface");
  mio.Tap("deciceButton");
  mio.WaitForArrival();
  // Which performer was shown at first depends on the time that has passed, so either room can be
  // the right one.
  EXPECT_EQ(PlayerDataManager::Current().CurrentBuildingArea()->RoomNumber,
            chosen == "ソラ" ? 101 : 102);
  EXPECT_EQ(mio.Find("surface"), nullptr);
}

TEST_F(InteractablesTest, BrowsingOutlastsAnothersTapButNotThePlace) {
  Visitor& mio = Out.SignIn();
  Visitor& riku = Out.SignIn({.Name = "リク"});
  OpenStreamRoom(Out.SignIn({.Name = "ソラ", .IsPerformer = true}));
  for (Visitor* one : {&mio, &riku}) EnterLobby(*one);
  for (Visitor* one : {&mio, &riku}) {
    // Riku opens the board in his app after mio has opened it in hers. The board is not held by
    // one person like a seat, so hers has to stay open.
    Use(*one, Nearest<InteractableRecommendDisplay>(*one), 1.8f);
    one->WaitFor("hintText");
  }
  EXPECT_NE(mio.Find("surface"), nullptr);
  EXPECT_EQ(mio.Find("nextButton"), nullptr) << "a single performer has no pages to turn";

  GoHome(riku);
  EXPECT_EQ(riku.Find("surface"), nullptr);
  riku.In([&] {
    // The board must not keep the camera when its user leaves with it still open, or riku would be
    // at home with a view that he cannot steer.
    EXPECT_NE(MainSystem::Instance()->CharacterCameraManager->Mode(), CharacterCameraMode::Custom);
  });
}

}  // namespace
}  // namespace Zorvan
