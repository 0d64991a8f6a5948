/*
 * Checks what visitors see of each other: bodies, walks, emotes, outfits, mutes and nameplates,
 * and what happens when a connection, a place or the whole city fails. Arrive brings a visitor
 * into the test square, while Out.SignIn leaves them outside, so that a test can prepare something
 * before they enter. What one app does shows in another only after a trip through the relay, so
 * tests change something on one side and wait on the other with Until, WaitToSee or EXPECT_SOON.
 * The last group looks at where newcomers are placed.
 */
#include <cmath>
#include <set>

#include "app/api/facade/NetworkClientPresent.h"
#include "app/api/ops/item/ItemDetails.h"
#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/motion/MotionController.h"
#include "app/avatar/motion/NetworkAvatarController.h"
#include "app/avatar/motion/ZorvanMotion.h"
#include "app/core/SceneTransitionManager.h"
#include "app/live/gifts/SentGiftEffectController.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiverGiftController.h"
#include "app/masterdata/tables/StreamRoomTables.h"
#include "app/realtime/RealtimeTexts.h"
#include "app/realtime/avatars/AvatarKeys.h"
#include "app/realtime/avatars/AvatarSpawner.h"
#include "app/realtime/avatars/BotController.h"
#include "app/realtime/avatars/FreePlace.h"
#include "app/realtime/avatars/IInteractableProvider.h"
#include "app/realtime/avatars/LiveCustomEvent.h"
#include "app/realtime/avatars/NetworkAvatarNameplateSource.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/nameplates/NameplateElement.h"
#include "app/ui/settings/AccountFlows.h"
#include "app/user/UserSettings.h"
#include "app/world/areas/PublicAreaService.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "city/relay/Relay.h"
#include "engine/animation/Animator.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/input/Input.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Outline.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tests/support/Near.h"
#include "tests/support/Soon.h"
#include "tour/HomeSteps.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

class MembersTest : public MeetingTest {};

std::size_t Nameplates(Visitor& person) {
  return person.GetApp().Scenes().FindAll<NameplateElement>(true).size();
}

std::size_t Bodies(Visitor& person) {
  return person.GetApp().Scenes().FindAll<NetworkAvatarModel>(true).size();
}

TEST_F(MembersTest, PeopleSeeEachOtherArriveWalkAndLeave) {
  Visitor& mio = Arrive();
  // Mio moves before Riku comes, so he has to learn her place from her present state and not from
  // a movement he watched.
  mio.StandAt({4, 0, -3}, 90);
  std::vector<std::string> heard;
  LiveSessionMemberManager& members = Sessions(mio).MemberManager();
  // Mio is already there when this begins, so only Riku's coming and going is heard.
  members.MemberJoinedObservable().Subscribe(
      mio.Player(), [&](const auto& member) { heard.push_back("+" + member->userNameValue()); });
  members.MemberLeftObservable().Subscribe(
      mio.Player(), [&](const auto& member) { heard.push_back("-" + member->userNameValue()); });

  Visitor& riku = Arrive({.Name = "リク"});
  const SceneObject& mioThere = *WaitToSee(riku, mio).Owner();
  AwaitRest(riku);
  EXPECT_LT(Vector3::Distance(mioThere.Position(), mio.Position()), 0.01f);
  EXPECT_NEAR(mioThere.EulerAngles().Y, 90, 0.1);
  EXPECT_EQ(WaitToSee(mio, riku).userIdValue(), riku.UserId);
  EXPECT_EQ(Nameplates(mio), 2u);

  riku.WalkTo({-3, 0, 4});
  EXPECT_SOON(riku,
              Vector3::Distance(Known(mio, riku)->Owner()->Position(), riku.Position()) < 0.01f);
  // The figure must also stop moving its legs, and not only reach the right place.
  EXPECT_EQ(Known(mio, riku)->AvatarController()->GetSpeedParam(), 0);

  riku.GoTo(OtherPlace);
  EXPECT_EQ(heard, (std::vector<std::string>{"+リク", "-リク"}));
  // His plate and his body have to go with him, and Mio's own remain.
  EXPECT_EQ(Nameplates(mio), 1u);
  EXPECT_EQ(Bodies(mio), 1u);
}

TEST_F(MembersTest, TheBackKeyShutsTheSideMenuOverAnAreasMainView) {
  Visitor& mio = Arrive();
  mio.Tap(MenuButton);
  // Waits until the menu can be used, so that the back key doesn't fall into its opening.
  mio.WaitUntilReady("SideMenuMoveButton/button");
  ASSERT_TRUE(GlobalUIManager::Current().IsOpenSideMenu());
  mio.PressBack();
  EXPECT_SOON(mio, !GlobalUIManager::Current().IsOpenSideMenu());
}

TEST_F(MembersTest, AWalkLooksSmoothOverABadLine) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  const NetworkAvatarModel& seen = WaitToSee(mio, riku);
  // Both lines are bad, as a step passes over the walker's and then the watcher's. Two seconds go
  // by before the walk, so that it is measured in this weather only.
  Weather(mio) = Weather(riku) = {.Delay = 0.1, .Jitter = 0.03, .Loss = 0.05};
  mio.Step(2);

  std::vector<float> shown, real;
  riku.WalkTo(riku.Player()->Owner(), {0, 0, 36}, 0.3f, [&] {
    shown.push_back(seen.Owner()->Position().Z);
    real.push_back(riku.Position().Z);
    return false;
  });
  ASSERT_GT(shown.size(), 300u);
  // Taken from the middle of the walk, when he goes at full speed.
  const float stride = real[200] - real[199];
  std::set<std::size_t> jerkyHalfSeconds;
  // The first two seconds are left out: the walk is still gathering speed there, and the watcher
  // sees it late.
  for (std::size_t i = 120; i < shown.size(); ++i) {
    const float step = shown[i] - shown[i - 1];
    // However late a packet is, the figure must never slide backwards.
    ASSERT_GE(step, 0) << "frame " << i;
    // Frames are put into groups of 30, half a second each, and a group counts once however often
    // it jerks. Frames 150 to 179 all count as group 5, so one bad moment isn't taken for many.
    if (step < stride * 0.4f || step > stride * 1.8f) jerkyHalfSeconds.insert(i / 30);
  }
  // Of some ten. Two lost packets in a row can't be hidden.
  EXPECT_LE(jerkyHalfSeconds.size(), 3u);
  // What Mio sees lags behind, so the figure is still walking when the walk itself is over.
  EXPECT_GT(seen.AvatarController()->GetSpeedParam(), 0);
}

// A frame of the test's clock is the least, and a busy phone shows longer ones.
void ShowFrame(Visitor& person, int sixtieths = 1) {
  // A length of 4 moves the clock by four frames but draws only one, as a phone does that can't
  // keep up.
  person.GetApp().Time().Advance(sixtieths * AppDriver::FrameTime);
  person.GetApp().RunFrame();
}

TEST_F(MembersTest, AWalkLooksSmoothThoughTheWalkersPictureAndLineStumble) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  const NetworkAvatarModel& seen = WaitToSee(mio, riku);
  // The key is held and not handed to WalkTo, because this test draws the frames of both apps
  // itself.
  riku.In([] { Input::Current().FeedKey(Key::W, true); });
  // Gives the longest way the figure covers in one of Mio's frames. For a frame of Riku's that
  // lasts four she draws four short ones, so both clocks stay level.
  const auto longestStride = [&](int from, int to, const std::function<int(int)>& lengthOf) {
    float longest = 0;
    for (int frame = from; frame < to; ++frame) {
      const int length = lengthOf(frame);
      ShowFrame(riku, length);
      for (int i = 0; i < length; ++i) {
        const Vector3 before = seen.Owner()->Position();
        ShowFrame(mio);
        longest = std::max(longest, Vector3::Distance(before, seen.Owner()->Position()));
      }
    }
    return longest;
  };
  const auto evenly = [](int) { return 1; };
  const float stride = longestStride(0, 120, evenly);
  // Somebody who stands still would pass all that follows, so he has to be walking.
  ASSERT_GT(stride, 0.05f);
  // Frames 0, 7, 14 and so on last four times as long. Each sends him a long way at once, which
  // the watcher must not see as a leap.
  EXPECT_LT(longestStride(0, 100, [](int frame) { return frame % 7 == 0 ? 4 : 1; }), 1.5f * stride);

  // For 0.3 s nothing comes, and then all at once.
  const auto hold = [&](int frame) {
    // Packets of the first 18 frames all arrive near frame 18: one sent at frame 0 after 17.5
    // frames, one sent at frame 9 after 8.7 more. The factor just below 1 keeps them in their
    // order.
    Weather(riku).Delay = std::max(18 - frame, 0) * AppDriver::FrameTime * 0.97;
    return 1;
  };
  EXPECT_LT(longestStride(0, 60, hold), 2 * stride);
}

// What is shown of a walk lies further in the past than what is heard of its end.
TEST_F(MembersTest, WhoWavesInTheMiddleOfARunIsSeenToStopFirstAndStandsAfterwards) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  const NetworkAvatarModel& seen = WaitToSee(mio, riku);
  Weather(mio) = Weather(riku) = {.Delay = 0.05};
  // Read from Mio's view of him, as his own app knows about the wave earlier.
  const auto isWaving = [&] { return !seen.Character()->MotionController()->IsDefaultState(); };
  riku.In([] { Input::Current().FeedKey(Key::W, true); });
  mio.Step(1);
  // The key is still down here and is let go a little later, so the wave begins in mid-run.
  riku.In([&] { riku.Player()->EmoteExecute(1); });
  mio.Step(0.1);
  riku.In([] { Input::Current().FeedKey(Key::W, false); });
  mio.Until(isWaving, "the wave", 1);
  // Noted when the wave appears. A figure that began to wave before its walk was shown to the end
  // would slide on from here.
  const Vector3 place = seen.Owner()->Position();
  mio.Until([&] { return !isWaving(); }, "its end", 10);
  EXPECT_LT(Vector3::Distance(place, seen.Owner()->Position()), 0.1f);
  EXPECT_EQ(seen.AvatarController()->GetSpeedParam(), 0);
}

TEST(NetworkTransformTest, SpeedsRoundToEvenAndAnglesGoTheShortWay) {
  const NetworkTransform west{.Rotation = {0, 350, 0}}, east{.Rotation = {0, 20, 0}};
  // From 350 to 20 the short way is 30 forward, so the middle is 365. The long way round would
  // give 185, and the result is not brought back below 360.
  EXPECT_EQ(NetworkTransform::Between(west, east, 0.5f).Rotation.Y, 365);
  // A half goes to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
  EXPECT_EQ(NetworkTransform::Between({.Speed = 2}, {.Speed = 3}, 0.5f).Speed, 2);
  EXPECT_EQ(NetworkTransform::Between({.Speed = 3}, {.Speed = 4}, 0.5f).Speed, 4);
  // A factor above 1 reaches beyond the second value, and the difference of these two doesn't even
  // fit into 32 bits. The result has to stop at the limit and not wrap round.
  EXPECT_EQ(NetworkTransform::Between({.Speed = INT32_MIN}, {.Speed = INT32_MAX}, 7).Speed,
            INT32_MAX);
  // A tiny tilt the other way has to become exactly 0, neither a remainder nor nearly a full turn.
  EXPECT_EQ(NetworkTransform::Of({}, Quaternion::FromEuler({-0.0002f, 30, 0}), 0).Rotation.X, 0);
}

TEST_F(MembersTest, SomebodyWhoseOutfitIsNotToldWearsTheGuestsUntilItIs) {
  Visitor& riku = Arrive({.Name = "リク"});
  Visitor& mio = Out.SignIn();
  // The first request is refused and later ones take two seconds, so Mio has to see Riku in the
  // guest's outfit before the real one comes.
  Town().Script().Always("/character/getProfileDetail", CityScript::Late(2));
  Town().Script().Once("/character/getProfileDetail", CityScript::Status(404));
  mio.GoTo(TestPlace);
  const NetworkAvatarModel& seen = WaitToSee(mio, riku);
  EXPECT_TRUE(seen.Character()->IsAvatarVisible());
  // The reference turns empty when its avatar is destroyed, which is how the wait below notices
  // the change of clothes.
  const Ref<CharacterAvatar> standIn = seen.Character()->CharacterAvatar;
  mio.Until([&] { return !standIn; }, "the real outfit", 10);
  EXPECT_EQ(seen.Owner()->AllInChildren<CharacterAvatar>().size(), 1u);
}

TEST_F(MembersTest, WhatSomebodyGivesAwayTheOthersNoLongerSeeInTheirHand) {
  constexpr std::int32_t Fan = 4012;
  Visitor& riku = Arrive({.Name = "リク"});
  Visitor& mio = Arrive({.Outfit = {2145, 2211, 2031, 2043, 2051, 2061, 3032, 3206, 3067, Fan}});
  SceneObject* seen = WaitToSee(riku, mio).Owner();
  ASSERT_TRUE(seen->FindDescendant("fan(Clone)"));
  // Runs in Mio's app, because the gift is taken from the inventory of whoever is signed in there.
  mio.Await([&] {
    return NetworkClientPresent::Current().RequestPresentSend(
        riku.CharacterId,
        *SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(Fan).front());
  });
  EXPECT_SOON(riku, !seen->FindDescendant("fan(Clone)"));
  // Only the fan goes. The rest of the body must not vanish with it.
  EXPECT_TRUE(Known(riku, mio)->Character()->IsAvatarVisible());
}

TEST_F(MembersTest, WhatSomebodyGivesAwayWhileTheirBodyLoadsIsGoneToo) {
  constexpr std::int32_t Fan = 4012;
  Visitor& mio = Arrive({.Outfit = {2145, 2211, 2031, 2043, 2051, 2061, 3032, 3206, 3067, Fan}});
  Visitor& riku = Out.SignIn({.Name = "リク"});
  // As she was dressed when it was asked for.
  Town().Script().Once("/character/getProfileDetail", CityScript::Late(8));
  riku.GoTo(TestPlace);
  // WaitToSee would wait for the body. Here it is enough that she is known, so that the gift falls
  // into the time while her outfit is still loading.
  riku.Until([&] { return Known(riku, mio) != nullptr; }, "ミオ, without a body");
  EXPECT_FALSE(Known(riku, mio)->Character()->IsAvatarVisible());
  mio.Await([&] {
    return NetworkClientPresent::Current().RequestPresentSend(
        riku.CharacterId,
        *SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(Fan).front());
  });
  // Longer than the eight seconds of the late answer, which still shows her with the fan. The news
  // of the gift has to win over it.
  riku.Step(12);
  SceneObject* seen = WaitToSee(riku, mio).Owner();
  EXPECT_FALSE(seen->FindDescendant("fan(Clone)"));
  EXPECT_EQ(seen->AllInChildren<CharacterAvatar>().size(), 1u);
}

TEST_F(MembersTest, TenTripsLeaveNothingBehind) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  const auto trip = [&] {
    riku.GoTo(OtherPlace);
    riku.GoTo(TestPlace);
    WaitToSee(riku, mio);
    WaitToSee(mio, riku);
    // Whatever an arrival shows for a moment has to be over before the parts are counted.
    for (Visitor* person : {&mio, &riku}) AwaitRest(*person);
    const auto parts = [](Visitor& person) {
      return person.GetApp().Scenes().FindAll<Component>(true).size();
    };
    return std::pair(parts(mio), parts(riku));
  };
  // The first trip may load things that stay, so it sets the measure. Eight more and the compared
  // one make ten.
  const auto afterFirst = trip();
  for (int i = 2; i < 10; ++i) trip();
  EXPECT_EQ(trip(), afterFirst);
  EXPECT_EQ(Sessions(mio).MemberManager().AllMembers().size(), 2u);
}

TEST_F(MembersTest, HoweverOftenSomebodyTellsOfAMuteTheOthersAskOnceInAWhile) {
  Visitor& mio = Arrive();
  AwaitRest(Arrive({.Name = "リク"}));
  // Counted once both have come to rest, so the requests of the arrival are not mistaken for
  // answers to the events.
  const std::size_t asked = Asked("/character/checkIsMute");
  // Twenty events in four seconds lead to one request at once and one more after a pause, which
  // covers all that came meanwhile. After that it has to stay quiet.
  for (int i = 0; i < 20; ++i) {
    mio.In(LiveCustomEvent::InvokeMuteUserEvent);
    mio.Step(0.2);
  }
  EXPECT_EQ(Asked("/character/checkIsMute"), asked + 1);
  EXPECT_SOON(mio, Asked("/character/checkIsMute") == asked + 2);
  mio.Step(10);
  EXPECT_EQ(Asked("/character/checkIsMute"), asked + 2);
}

TEST_F(MembersTest, WhoeverChangesBadgesWithoutEndIsAskedAboutOnceInAWhile) {
  Visitor& mio = Arrive();
  mio.StandAt({0, 0, -3}, 0);
  Visitor& riku = Arrive({.Name = "リク"});
  riku.StandAt({0, 0, 0});
  WaitToSee(mio, riku);
  // Lets the requests of the arrival pass, so that only those for the badges are counted.
  mio.Step(6);
  const std::size_t asked = Asked("/character/getProfileDetail");
  // Twenty changes in four seconds, and at most one request from each of the two apps.
  for (int i = 0; i < 20; ++i) {
    riku.In([&] { UserSettings::Current().BadgeIds.Set(std::to_string(i)); });
    mio.Step(0.2);
  }
  // Each of the two has a plate for him.
  EXPECT_GE(Asked("/character/getProfileDetail"), asked + 1);
  EXPECT_LE(Asked("/character/getProfileDetail"), asked + 2);
}

TEST_F(MembersTest, AMutedUserVanishesForTheOthersAndComesBack) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  Visitor& hana = Arrive({.Name = "ハナ"});
  WaitToSee(mio, riku);
  // Hana tells of it, so both Mio and Riku learn it from somebody else's event. Riku's own body is
  // made anew too, and he has no player for a moment, hence the check before it is used.
  const auto tell = [&](bool isMuted) {
    Out.SetMuted(riku, isMuted);
    hana.In(LiveCustomEvent::InvokeMuteUserEvent);
    mio.Until(
        [&] {
          const NetworkAvatarModel* seen = Known(mio, riku);
          return seen && seen->IsMute() == isMuted &&
                 seen->Get<NetworkAvatarView>()->IsStealth() == isMuted && riku.Player() &&
                 riku.Player()->HasAvatar();
        },
        "Riku's new body", 10);
  };

  tell(true);
  EXPECT_FALSE(WaitToSee(mio, riku).Owner()->IsActive());
  EXPECT_TRUE(riku.In([] { return SignedIn::User().IsMute.Value(); }));
  // Only the others lose sight of him; to himself he looks as before.
  EXPECT_TRUE(riku.Player()->IsAvatarVisible());

  tell(false);
  EXPECT_TRUE(WaitToSee(mio, riku).Owner()->IsActive());
  EXPECT_TRUE(Known(mio, riku)->Character()->IsAvatarVisible());
  // One body for each person, so none of the exchanged ones is left over.
  EXPECT_EQ(Bodies(mio), 3u);
}

TEST_F(MembersTest, APerformerRemindsTheOthersWhileSomebodyIsMuted) {
  Visitor& performer = Arrive({.IsPerformer = true});
  Visitor& riku = Out.SignIn({.Name = "リク"});
  // He is muted before he comes, so the performer has to see it from his state on arrival.
  Out.SetMuted(riku, true);
  riku.GoTo(TestPlace);
  WaitToSee(performer, riku);
  int reminders = 0;
  riku.In(LiveCustomEvent::MuteUserEventObservable).Subscribe(riku.Player(), [&] { ++reminders; });
  // Moves only the wall clock by minutes and lets a moment pass for the event. The reminders come
  // about every three: none at 2.5, one at 3.1, and the next at 6.2.
  const auto pass = [&](double minutes) {
    Clock& clock = performer.GetApp().Time();
    clock.SetWallClock(clock.WallClock().AddMinutes(minutes));
    performer.Step(0.3);
    return reminders;
  };
  EXPECT_EQ(pass(2.5), 0);
  EXPECT_EQ(pass(0.6), 1);
  EXPECT_EQ(pass(3.1), 2);
  // With nobody muted any more the reminders end, even though more than three minutes go by.
  Known(performer, riku)->SetAvatarMute(false);
  EXPECT_EQ(pass(4), 2);
}

TEST_F(MembersTest, AGameMasterInStealthIsNotSeen) {
  Visitor& mio = Arrive();
  Visitor& master = Out.SignIn({.Name = "GM", .IsGameMaster = true});
  // Set before the arrival, so that the others never get a visible body first.
  master.In([] { UserSettings::Current().IsStealthState.Set(true); });
  master.GoTo(TestPlace);
  NetworkAvatarModel& seen = WaitToSee(mio, master);
  EXPECT_EQ(seen.userNameValue(), "透明化中");
  EXPECT_EQ(seen.Authorities(), SystemAuthority::GM);
  EXPECT_FALSE(seen.Get<NetworkAvatarView>()->NameplateSource()->IsEnable());
  EXPECT_FALSE(seen.Character()->IsAvatarVisible());
  EXPECT_TRUE(master.Player()->IsAvatarVisible());
  const auto* gift = MasterDataManager::Current().LiverGift->Data().FirstOrNone();
  // Called directly, as if a gift had just been sent. Its effect would give away where the unseen
  // one stands.
  seen.OnRPC_GiftSent(NoPlayer, "somebody", gift->ItemId, 1);
  EXPECT_FALSE(seen.Get<SentGiftEffectController>());
}

TEST_F(MembersTest, NobodyPassesForAnotherOrForAGameMaster) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  Visitor& liar = Arrive({.Name = "うそつき"});
  // He changes what his own app believes about him and then spawns a new body from it. The others
  // must still see him under his own name and without any authority, and Riku must remain Riku.
  liar.Await([&] {
    SignedIn::Character().ID = riku.CharacterId;
    SignedIn::Character().Name.Set("リク");
    SignedIn::Character().AssignAuthority(SystemAuthority::GM | SystemAuthority::Official);
    Sessions(liar).MemberManager().DespawnLocalMembers();
    return Sessions(liar).SpawnAvatarAsync({}, {});
  });
  mio.Step(1);
  EXPECT_EQ(Known(mio, riku)->userIdValue(), riku.UserId);
  EXPECT_EQ(WaitToSee(mio, liar).Authorities(), SystemAuthority::Default);
  EXPECT_EQ(WaitToSee(mio, liar).userNameValue(), "うそつき");

  // Whoever says nothing must not become an unseen listener.
  liar.In([&] {
    // The second attempt claims nothing at all, and again his own name has to be shown.
    SignedIn::Character().ID = "";
    SignedIn::Character().Name.Set("");
    Sessions(liar).MemberManager().DespawnLocalMembers();
    Sessions(liar).SpawnAvatarAsync({}, {}).Forget();
  });
  mio.Step(1);
  EXPECT_EQ(WaitToSee(mio, liar).userNameValue(), "うそつき");
}

TEST_F(MembersTest, WhoComesBackOutlastsWhatTheLostConnectionLeftBehind) {
  Visitor& mio = Arrive();
  // Others have one body.
  Visitor& riku = Arrive({.Name = "リク", .IsGameMaster = true});
  const Ref<NetworkAvatarModel> old = &WaitToSee(mio, riku);
  // The second body comes while the first still stands, as after a return before the lost
  // connection has ended.
  const auto second = riku.Await([&] { return Sessions(riku).SpawnAvatarAsync({}, {}); });
  // Mio has to know the new body before the old one goes. Otherwise the test would show a plain
  // leaving and coming.
  EXPECT_SOON(mio, Sessions(mio).Runner()->FindObject(second->Id()));
  riku.In([&] { Sessions(riku).Despawn(Sessions(riku).Runner()->FindObject(old->Id()), false); });
  mio.Until([&] { return !old; }, "the old body to go");
  ASSERT_TRUE(Known(mio, riku));
  // The end of the old body must not take the member with it, because the entry already belongs to
  // the new one.
  EXPECT_EQ(Known(mio, riku)->Id(), second->Id());
}

TEST_F(MembersTest, WhoeverGetsNoBodyIsToldAndGoesHomeFreeToGoOn) {
  Visitor& mio = Out.SignIn();
  GoHome(mio);
  mio.GoTo(OtherPlace);
  // Whoever comes and goes all the time gets no more there for a while.
  LiveSessionManager& sessions = Sessions(mio);
  sessions.MemberManager().DespawnLocalMembers();
  // Bodies are spawned and given back until one is refused. OrNone turns the refusal into an empty
  // result, which ends the loop.
  const auto spawn = [&] { return OrNone(sessions.SpawnAsync(AvatarKeys::Normal, {}), {}); };
  while (const auto body = mio.Await(spawn)) sessions.Despawn(body.Get(), false);

  GoHome(mio);
  WarpParamsBuilder::TryBuildWarpParam(OtherPlace)->Go({.NeedConfirmAssetDownload = false});
  mio.WaitForArrival();
  // The warp counts as failed without a body, and she is taken home instead of standing unseen in
  // the place.
  EXPECT_EQ(mio.SceneName(), "MyRoom");
  EXPECT_SOON(mio, mio.CanPress("okButton"));
  EXPECT_TRUE(mio.IsTextShown("会場内混雑"));
  mio.Tap("okButton");
  mio.Step(10);
  EXPECT_FALSE(mio.IsTextShown("会場内混雑"));
  // After the ten seconds above the allowance has recovered, and the same place lets her in.
  mio.GoTo(OtherPlace);
  EXPECT_TRUE(Known(mio, mio));
  // The refusals were wanted here, so they are taken off the list of failures.
  mio.Failures.clear();
}

TEST_F(MembersTest, WhoeverGetsNoOtherBodyIsToldOnceAndComesBackForOne) {
  Visitor& mio = Arrive();
  // Every change of the mute asks for a new body. Changing it twice a second uses up what is
  // allowed, and 40 turns limit this to 20 seconds.
  for (int turn = 0; turn < 40 && !mio.CanPress("okButton"); ++turn) {
    SignedIn::User().IsMute.Set(turn % 2 == 0);
    mio.Step(0.5);
  }
  EXPECT_FALSE(mio.Player());
  EXPECT_TRUE(mio.IsTextShown("通信が不安定"));
  mio.Tap("okButton");
  // Closing the dialog is all she does; a body has to follow, in the same place and without
  // another dialog.
  mio.Until([&] { return mio.Player(); }, "a body");
  EXPECT_FALSE(mio.CanPress("okButton"));
  EXPECT_EQ(AreaOf(mio), TestPlace);
  mio.Failures.clear();
}

// Stands in for furniture and writes down what the session makes it do: the id for a beginning, 0
// for an end. One list for both keeps their order.
struct Seats : Component, IInteractableProvider {
  Stream<InteractEvent>& OnBeginInteract() override { return Begins; }
  Stream<InteractEvent>& OnEndInteract() override { return Ends; }
  void Execute(Ref<CharacterBase>, std::int32_t id) override { Played.push_back(id); }
  void TryFinish(Ref<CharacterBase>) override { Played.push_back(0); }

  // The tests publish here to act as the person who sits down or gets up.
  Subject<InteractEvent> Begins, Ends;
  std::vector<int> Played;
};

TEST_F(MembersTest, WhatOneDoesReachesTheOthersAndALateComerSeesWhoSits) {
  Visitor& mio = Arrive();
  auto* own = SceneObject::Create("Seats")->Add<Seats>();
  Known(mio, mio)->SetInteractableProvider(*own);
  // She sits down before Riku signs in, so he can only learn it from her state and not from the
  // event.
  own->Begins.Publish({mio.Player(), 7});

  Visitor& riku = Out.SignIn({.Name = "リク"});
  // Added before he arrives, so that the seats are there when Mio's state comes in.
  auto* theirs = riku.In([&] { return Sessions(riku).Owner()->Add<Seats>(); });
  riku.GoTo(TestPlace);
  NetworkAvatarModel& seen = WaitToSee(riku, mio);
  EXPECT_SOON(mio, theirs->Played == std::vector{7});
  // This begins for Riku's figure in Mio's app. Only her own doings may be passed on, so no 8
  // appears in the list below.
  own->Begins.Publish({Known(mio, riku)->Character(), 8});
  own->Ends.Publish({mio.Player(), 7});
  mio.Player()->EmoteExecute(3);
  EXPECT_SOON(mio, theirs->Played == (std::vector{7, 0}));
  EXPECT_EQ(seen.Character()->ExecuteEmoteId.Value(), 3);

  // An id that is no emote, and a text sent in Riku's name. Both have to be dropped, and the emote
  // before them stays.
  Known(mio, mio)->RPC_PlayEmote(-1);
  Known(mio, mio)->RPC_PlayTextEmote("うそ", riku.CharacterId);
  mio.Step(0.5);
  EXPECT_EQ(seen.Character()->ExecuteEmoteId.Value(), 3);
  EXPECT_EQ(seen.Character()->ExecuteTextEmote.Value(), "");
}

TEST_F(MembersTest, ALateComerSeesWhoStillDances) {
  constexpr int Dance = 6;
  Visitor& mio = Arrive();
  mio.Player()->EmoteExecute(Dance);
  // By now the message that began the dance is long past, so late comers depend on the state.
  mio.Step(2);
  const auto seenBy = [&](Visitor& late) {
    const NetworkAvatarModel& seen = WaitToSee(late, mio);
    late.Step(1);
    return seen.Character()->ExecuteEmoteId.Value();
  };
  EXPECT_EQ(seenBy(Arrive({.Name = "リク"})), Dance);
  // Ends the dance from within; whoever comes afterwards must not be shown it again.
  mio.In([&] { mio.Player()->MotionController()->TriggerLoopEnd(); });
  EXPECT_SOON(mio, mio.Player()->MotionController()->IsDefaultState());
  EXPECT_EQ(seenBy(Arrive({.Name = "ハナ"})), LiveCharacter::NoEmote);
}

TEST_F(MembersTest, FriendsDanceInStepThoughOneBeganLater) {
  constexpr int Dance = 6;
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  WaitToSee(mio, riku);
  WaitToSee(riku, mio);
  Weather(riku) = {.Delay = 0.08};
  mio.Player()->EmoteExecute(Dance);
  // Riku begins in the middle of one of Mio's rounds, so the two only match if he is moved into
  // her step.
  mio.Step(2.6);
  riku.In([&] { riku.Player()->EmoteExecute(Dance); });
  mio.Step(5);
  for (Visitor* watcher : {&mio, &riku}) {
    const auto roundsOf = [&](const Visitor& dancer) {
      const LiveCharacter& seen = *Known(*watcher, dancer)->Character();
      const AnimatorStateInfo state = seen.CharacterAvatar->Animator->CurrentState();
      // Times can only be compared once both are in the loop and past the beginning of the dance.
      EXPECT_EQ(state.Name, ZorvanMotion::EmoteLoopStayState);
      return state.NormalizedTime;
    };
    // Whole rounds don't matter: 5.98 and 3.01 differ by 2.97, which leaves -0.03 to the nearest
    // whole round.
    EXPECT_NEAR(std::remainder(roundsOf(mio) - roundsOf(riku), 1.f), 0, 0.05);
  }
}

// As while a web page lies over the app.
TEST_F(MembersTest, AfterAWaitNobodyWavesAgainButADanceGoesOn) {
  constexpr int Wave = 1, Dance = 6;
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  Visitor& hana = Arrive({.Name = "ハナ"});
  const LiveCharacter& waver = *WaitToSee(mio, riku).Character();
  const LiveCharacter& dancer = *WaitToSee(mio, hana).Character();
  mio.Step(1);
  // From here Mio's app stands still while the others go on, and it gets everything at once when
  // it wakes.
  mio.GetApp().SetPaused(true);
  riku.In([&] { riku.Player()->EmoteExecute(Wave); });
  hana.In([&] { hana.Player()->EmoteExecute(Dance); });
  riku.Step(10);
  // A later message from the same person must not bring the finished wave back with it.
  riku.In([&] { riku.Player()->TextEmoteExecute("やあ"); });
  riku.Step(10);
  mio.GetApp().SetPaused(false);
  mio.Step(1);
  EXPECT_TRUE(waver.MotionController()->IsDefaultState());
  EXPECT_FALSE(dancer.MotionController()->IsDefaultState());

  // The same emote again is a new wave, and has to be shown although its id hasn't changed.
  riku.In([&] { riku.Player()->EmoteExecute(Wave); });
  EXPECT_SOON(mio, !waver.MotionController()->IsDefaultState());
}

TEST_F(MembersTest, SessionEventsReachOnlyTheOthersInThousandths) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  std::vector<RandomLotteryEffectEventArgs> heard;
  // Both listen, and one event in all shows that the sender doesn't hear their own.
  for (Visitor* person : {&mio, &riku}) {
    person->In(LiveCustomEvent::RandomLotteryEffectEventObservable)
        .Subscribe(person->Player(), [&](const auto& event) { heard.push_back(event); });
  }
  LiveCustomEvent::InvokeRandomLotteryEffectEvent("fx/くじ", 1500, {1.23456f, 0, 0}, {});
  mio.Step(0.5);
  ASSERT_EQ(heard.size(), 1u);
  EXPECT_EQ(heard[0].AssetId, "fx/くじ");
  // Positions travel in thousandths: 1.23456 arrives as 1.235.
  EXPECT_FLOAT_EQ(heard[0].Position.X, 1.235f);
}

TEST_F(MembersTest, AnOutlineLastsWhileAnyPerformerFocuses) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク", .IsPerformer = true});
  Visitor& hana = Arrive({.Name = "ハナ", .IsPerformer = true});
  // Lets a visitor focus on somebody and waits until Mio's app has heard of it. One more step
  // gives the outline time to follow.
  const auto focus = [&](Visitor& performer, const std::string& target) {
    performer.In([&] { Known(performer, performer)->SetFocusing(target); });
    const NetworkAvatarModel& seen = WaitToSee(mio, performer);
    EXPECT_SOON(mio, seen.focusCharacterIdValue() == target);
    mio.Step();
    return mio.Player()->Outline()->IsEnabled();
  };
  EXPECT_FALSE(focus(Arrive({.Name = "ソラ"}), mio.CharacterId)) << "no performer";
  EXPECT_TRUE(focus(riku, mio.CharacterId));
  EXPECT_TRUE(focus(hana, mio.CharacterId));
  // Riku looks away, but Hana still focuses, so the outline stays.
  EXPECT_TRUE(focus(riku, ""));
  // She leaves without letting go, and her focus has to end with her.
  hana.GoTo(OtherPlace);
  EXPECT_FALSE(mio.Player()->Outline()->IsEnabled());
}

TEST_F(MembersTest, ABotWalksToThePlayerAgainAndAgainAndIsNoMember) {
  Visitor& mio = Arrive({.IsGameMaster = true});
  const Ref<ReplicatedObject> bot = mio.Await([&] {
    return AvatarSpawner::SpawnBotAsync(Sessions(mio).Runner(), {{6, 0, 0}, {}}, {});
  });
  // The bot runs on Mio's connection, yet it must not take her place as the member.
  EXPECT_EQ(Known(mio, mio)->Owner(), mio.Player()->Owner());
  for (const Vector3 place : {Vector3{0, 0, 0}, Vector3{0, 0, 7}}) {
    mio.StandAt(place);
    bot->Get<BotController>()->Move();
    // It stops about a metre away, between 0.6 and 1.4, and has to stand still there. The second
    // place shows that it can be sent off again.
    EXPECT_SOON(mio, std::abs(Vector3::Distance(bot->Owner()->Position(), place) - 1) < 0.4f &&
                         bot->Get<NetworkAvatarController>()->GetSpeedParam() == 0);
  }
}

TEST_F(MembersTest, ALostConnectionIsJoinedAgainWhereOneStood) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  riku.StandAt({5, 0, 5});
  Weather(riku).IsCut = true;
  riku.WaitForText(riku.In([] { return Texts::CommunicationIsUnstableErrorText(); }));
  // The line stays cut until Mio's app has given him up, so his return needs a new body.
  mio.Until([&] { return !Known(mio, riku); }, "Riku to be gone", 10);
  Weather(riku).IsCut = false;
  // Nobody touches the dialog; it has to close by itself once he is back.
  riku.Until([&] { return riku.Player() && !riku.Find("okButton"); }, "the way back", 100);
  const NetworkAvatarModel& seen = WaitToSee(mio, riku);
  AwaitRest(mio);
  // The height is left out, as only the spot on the ground has to be the same.
  EXPECT_LT(Vector3::Distance(seen.Owner()->Position().WithY(0), {5, 0, 5}), 0.1f);
  riku.WalkTo({7, 0, 7});
}

TEST_F(MembersTest, ALongLossIsToldOnceAndOverWithTheWayBack) {
  Visitor& mio = Arrive();
  const auto notices = [&] { return mio.GetApp().Scenes().FindAll<OkCancelDialog>().size(); };
  Weather(mio).IsCut = true;
  // Long enough for several attempts to fail, and they still share a single dialog.
  mio.Step(40);
  EXPECT_EQ(notices(), 1u);
  Weather(mio).IsCut = false;
  mio.Until([&] { return Known(mio, mio); }, "the way back");
  AwaitRest(mio);
  EXPECT_EQ(notices(), 0u);
}

TEST_F(MembersTest, WhenTheCityRestartsEverybodyIsBackWhereTheyStood) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  riku.StandAt({5, 0, 5});
  // No request gets an answer and every connection is dropped, as if the city were down. Clearing
  // the script brings it up again.
  Town().Script().Always("*", CityScript::NoConnection());
  Town().Relay().DropAll();
  mio.Step(25);
  EXPECT_FALSE(Known(mio, riku));
  Town().Script().Clear();
  const NetworkAvatarModel& seen = WaitToSee(mio, riku);
  AwaitRest(mio);
  EXPECT_LT(Vector3::Distance(seen.Owner()->Position().WithY(0), {5, 0, 5}), 0.1f);
  for (Visitor* person : {&mio, &riku}) {
    // A request may have failed meanwhile; what it asks leads nobody away.
    if (person->CanPress("okButton")) person->Tap("okButton");
    person->Step(2);
    EXPECT_FALSE(person->Find("okButton"));
    EXPECT_TRUE(person->Player());
  }
}

TEST_F(MembersTest, WhomTheCitySendsAwayGoesHome) {
  Visitor& mio = Arrive();
  // Only Mio is there, so this sends away whoever is admitted without having to look for her.
  for (const Admission& admission : Town().Relay().Admissions()) {
    Town().Relay().SendAway(admission, SessionShutdownReason::AlreadyRunning);
  }
  mio.WaitForText("ほかの端末");
  mio.Tap("okButton");
  mio.WaitForArrival();
  // She is led home and not back into the place, where she would be sent away again.
  EXPECT_EQ(mio.SceneName(), "MyRoom");
}

TEST_F(MembersTest, WhomTheCitySendsAwayOnArrivalReadsWhyWhereverTheyEndUp) {
  Visitor& mio = Arrive();
  // Each round sends her away a little later, from the moment of entry to well over a second after
  // it, so that different stages of the arrival are met.
  for (const double secondsThere : {0.0, 0.3, 0.6, 0.9, 1.2}) {
    SCOPED_TRACE(secondsThere);
    Weather(mio).Delay = 0.15;
    mio.In([] {
      WarpParamsBuilder::TryBuildWarpParam(OtherPlace)->Go({.NeedConfirmAssetDownload = false});
    });
    const std::string area = std::to_string(OtherPlace);
    // Asks the relay and not the app, because on a slow line the relay counts her in before her
    // own app is done arriving.
    mio.Until([&] { return Town().Relay().PlaceOf(mio.CharacterId, 0).ends_with(area); }, "entry");
    mio.Step(secondsThere);
    for (const Admission& admission : Town().Relay().Admissions())
      Town().Relay().SendAway(admission, SessionShutdownReason::AlreadyRunning);
    mio.WaitForText("ほかの端末");
    // The notice has to outlast the change of scene that may still be going on.
    mio.Step(3);
    mio.Tap("okButton");
    mio.Step(3);
    Weather(mio).Delay = 0;
    EXPECT_FALSE(mio.Find("okButton"));
    mio.GoTo(TestPlace);
  }
}

TEST_F(MembersTest, WhoeverDeletesTheirAccountReadsNothingElseAndGoesToTheTitle) {
  Visitor& mio = Arrive();
  mio.In([] { AccountFlows::DeleteAccountAsync({}).Forget(); });
  mio.Tap("okButton");
  mio.WaitForText("アカウントを削除しました。");
  mio.Step(5);
  // The session ends together with the account, but that must not be told as a bad line on top.
  EXPECT_FALSE(mio.IsTextShown("通信が不安定な状態です。"));
  mio.Tap("okButton");
  mio.WaitFor("guestLoginButton");
  mio.Step(3);
  EXPECT_FALSE(mio.Find("okButton"));
}

TEST_F(MembersTest, SixFailedAttemptsEndAtTheTitle) {
  Visitor& mio = Arrive();
  const auto handler = std::make_shared<LiveServiceShutdownHandler>(mio.Player());
  int attempts = 0;
  handler->OnReconnectAsync = [&](CancelToken token) {
    // This inner coroutine captures nothing and gets the number and the token as parameters.
    // Parameters are kept in the coroutine's frame, while captures would be gone with the lambda
    // at the first wait.
    return [](int attempt, CancelToken token) -> Task<TaskCompletionStatus> {
      co_await Delay(1, token);
      // Cancelled, thrown and returned as a fault: each of these endings counts as one failed
      // attempt, and the next one follows.
      if (attempt == 2) throw Canceled();
      if (attempt == 3) throw std::runtime_error("a fault of the scene's");
      co_return TaskCompletionStatus::Fault;
    }(++attempts, token);
  };
  Subject<SessionShutdownReason> shutdowns;
  handler->HandleShutDown(shutdowns);
  shutdowns.Publish(SessionShutdownReason::Ok);
  // A shutdown that was wanted must not start any attempt.
  EXPECT_EQ(attempts, 0);
  shutdowns.Publish(SessionShutdownReason::CloudTimeout);
  // The second loss comes while the first is being dealt with. It must not start a second row of
  // attempts, so there are six and not twelve.
  shutdowns.Publish(SessionShutdownReason::CloudTimeout);
  mio.Tap("okButton");
  mio.WaitForText("タイトル画面に戻ります");
  EXPECT_EQ(attempts, 6);
  // Only the error thrown in the third attempt is recorded. Taking the list away also clears it.
  EXPECT_EQ(std::exchange(mio.Failures, {}).size(), 1u);
  mio.Tap("okButton");
  mio.WaitForArrival();
  EXPECT_EQ(mio.SceneName(), "Title");
}

class SmallAreaTest : public MeetingTest {
 protected:
  SmallAreaTest()
      : MeetingTest([](AllMasterdata& master) {
          // Makes two places for one person each: 910, which may have several sessions, and 911,
          // which has a single one.
          for (const bool isSingle : {false, true}) {
            MasterArea& area = AddPlace(master, 910 + isSingle, EnumAreaType::CITY);
            area.ParticipaintLimit = 1;
            area.IsSingleInstance = isSingle;
          }
        }) {}
};

TEST_F(SmallAreaTest, AFullAreaOpensAnotherSessionOrSaysSo) {
  Visitor& mio = Arrive({}, 910);
  Visitor& riku = Arrive({.Name = "リク"}, 910);
  EXPECT_NE(Sessions(mio).SessionName(), Sessions(riku).SessionName());

  mio.GoTo(911);
  EXPECT_EQ(Sessions(mio).SessionName(), "SESSION_PUBLIC_MASTER_AREA_911");
  riku.In(
      [] { WarpParamsBuilder::TryBuildWarpParam(911)->Go({.NeedConfirmAssetDownload = false}); });
  riku.WaitForText(riku.In([] { return Texts::CongestionInVenueEntranceErrorText(); }));
  riku.Tap("okButton");
  riku.WaitForArrival();
  // She gets no place in 911, and after the dialog stands in 910 as before.
  EXPECT_EQ(AreaOf(riku), 910);
}

TEST_F(SmallAreaTest, ToWhomThePlaceBelongsComesInHoweverFullItIs) {
  Visitor& mio = Arrive({}, 911);
  Visitor& yuna = Out.SignIn({.Name = "ユナ", .IsPerformer = true});
  // The place becomes hers before she goes there, since the limit of one is already used up by
  // Mio.
  Out.HoldRoom(yuna, 911);
  yuna.GoTo(911);
  EXPECT_EQ(Sessions(yuna).SessionName(), Sessions(mio).SessionName());
  Visitor& master = Arrive({.Name = "運営", .IsGameMaster = true}, 911);
  EXPECT_EQ(Sessions(master).SessionName(), Sessions(mio).SessionName());
}

TEST_F(MembersTest, ARoomsOwnSettingHoldsOverItsBuildings) {
  Out.SignIn();
  const MasterLiverRoomCustomizeSetting setting{.ParticipaintLimit = 3, .IsSingleInstance = true};
  // The id is too large for 32 bits and has to appear whole in the session's name.
  const BuildingArea room{.Id = 5'000'000'000, .MasterBuildingId = 1};
  const auto request = PublicAreaService::SessionRequest::Of(room, &setting);
  EXPECT_EQ(request.AuthSessionName, "SESSION_PUBLIC_BUILDING_AREA_5000000000");
  EXPECT_EQ(request.ParticipantLimit, 3);
  // A single session leaves nothing to choose from, so no random join. Without the setting, as the
  // last line shows, the room is joined at random.
  EXPECT_FALSE(request.IsJoinRandom || request.TextChatAllowed);
  EXPECT_TRUE(PublicAreaService::SessionRequest::Of(room, nullptr).IsJoinRandom);
}

TEST_F(MembersTest, NobodyArrivesInsideSomebodyElse) {
  std::vector<Vector3> places;
  for (const char* name : {"ミオ", "リク", "ハナ"}) {
    const Vector3 place = Arrive({.Name = name}).Position();
    // Each newcomer is compared with all who came before, as every one of them still stands there.
    for (const Vector3& taken : places) EXPECT_GT(Vector3::Distance(place, taken), 0.5f) << name;
    places.push_back(place);
  }
}

TEST_F(MembersTest, NorInsideThoseWhoComeInTheSameSecond) {
  std::vector<Visitor*> people;
  for (const char* name : {"ミオ", "リク", "ハナ"}) people.push_back(&Out.SignIn({.Name = name}));
  for (Visitor* one : people) {
    // All set out without waiting for each other, so nobody can yet see where the others will
    // stand.
    one->In([] {
      WarpParamsBuilder::TryBuildWarpParam(TestPlace)->Go({.NeedConfirmAssetDownload = false});
    });
  }
  for (const Visitor* one : people) WaitToSee(*people[0], *one);
  people[0]->Step(1);
  for (Visitor* one : people) {
    for (Visitor* other : people)
      if (one != other) EXPECT_GT(Vector3::Distance(one->Position(), other->Position()), 0.5f);
  }
}

TEST_F(MembersTest, NorBetweenSomebodyAndTheirCamera) {
  Visitor& mio = Arrive();
  // The direction Mio faces. After a step of 1.5 forward, the spot where she arrived lies behind
  // her back.
  const Vector3 ahead = mio.Player()->Owner()->Rotation() * Vector3{0, 0, 1};
  mio.StandAt(mio.Position() + ahead * 1.5f);
  mio.Step(1);
  const Vector3 way = Arrive({.Name = "リク"}).Position() - mio.Position();
  // Takes away the part of the way along her line of sight and measures what is left to the side.
  // With her looking along Z, a newcomer at {0.3, 0, -1.5} would be only 0.3 off the line, which
  // is too little.
  EXPECT_GT((way - ahead * Vector3::Dot(way, ahead)).Length(), 0.5f);
}

TEST_F(MembersTest, WhoComesToSeeAPerformerSeesThemPastTheirOwnHead) {
  Visitor& mio = Arrive();
  const SceneObject& body = *mio.Player()->Owner();
  // Mio stands well ahead of the spot where people arrive, and somebody placed straight behind her
  // would have her in the middle of their picture.
  mio.StandAt(body.TransformPoint({0, 0, 5.6f}));
  mio.Step(1);
  // X in her own space is the distance to her left or right, and either side will do.
  EXPECT_GT(std::abs(body.InverseTransformPoint(Arrive({.Name = "リク"}).Position()).X), 0.9f);
}

TEST_F(MembersTest, APlaceIsFreeAgainOnceItsFirstVisitorHasGoneAside) {
  Visitor& mio = Arrive();
  const Vector3 place = mio.Position();
  // One and a half to the side is enough to free the spot, and the next visitor has to get it and
  // not one beside it.
  mio.StandAt(place + Vector3{1.5f, 0, 0});
  mio.Step(1);
  EXPECT_LT(Vector3::Distance(Arrive({.Name = "リク"}).Position(), place), 0.1f);
}

TEST_F(MembersTest, NobodyArrivesInsideAThing) {
  Visitor& mio = Arrive();
  mio.In([&] {
    const TransformPoint taken(mio.Position(), {});
    // First finds out which spot beside Mio would be chosen, so the bench can be put in its way.
    const Vector3 beside = FreePlace::Near(taken).Position;
    auto* bench = SceneObject::Create("bench")->Add<BoxCollider>();
    bench->Size = {0.2f, 1.4f, 0.2f};
    // Pushed 0.2 further out, so the bench is in the way of the spot without standing exactly on
    // it.
    bench->Owner()->SetPosition(beside + (beside - taken.Position).Normalized() * 0.2f);
    // Not behind somebody, where nobody would see either of them.
    const Vector3 otherSide = taken.Position * 2 - beside;
    EXPECT_LT(Vector3::Distance(FreePlace::Near(taken).Position, otherSide), 0.01f);
    // Now the wanted spot is inside the bench itself, and the search has to lead out of it.
    const TransformPoint inside(bench->Owner()->Position(), {});
    EXPECT_GT(Vector3::Distance(FreePlace::Near(inside).Position, inside.Position), 0.5f);
  });
}

}  // namespace

}  // namespace Zorvan
