/*
 * Plays emotes, seats and props on the test player and checks the animator's states, what the hand
 * shows and whether the character may walk. A play call returns a task that stays pending while
 * its motion holds the character; the tests end it by a key, a loop end, a newer request or a new
 * model, and then look for what was left behind. Many tests start a second request before the
 * first has loaded or finished, because the later one has to win whatever the order of loading.
 * Emotes also get a shared subject, whose signals are counted in EndedEffects.
 */
#include "app/avatar/motion/EquipItemAnimatorController.h"
#include "app/avatar/motion/ZorvanMotion.h"
#include "app/core/input/PlayerHold.h"
#include "app/masterdata/controllers/MasterAvatarMotionController.h"
#include "app/masterdata/controllers/MasterEmoteController.h"
#include "app/masterdata/controllers/MasterHandHeldItemController.h"
#include "app/masterdata/controllers/MasterMotionObjectController.h"
#include "tests/app/avatar/motion/PlayerTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

// Emotes of the demo city, each with the motion of the same number.
constexpr int Wave = 1, Dance = 6, Cheer = 7, Popper = 41, SeatedWave = 101;
// SitDown is the id of a motion, while Fan and CatSuit are ids of items to wear.
constexpr int SitDown = 20, Fan = 4012, CatSuit = 3071;

class MotionControllerTest : public PlayerTest {
 protected:
  MotionControllerTest() {
    Effects->Subscribe([this] { ++EndedEffects; });
  }

  static const MasterAvatarMotion* Motion(int id) {
    return MasterDataManager::Current().AvatarMotion->GetRecordById(id);
  }
  // Returns a copy, so a test may change the record without touching the master data.
  static MasterAvatarEmoteRecord EmoteOf(int id) {
    return *MasterDataManager::Current().Emote->GetEmoteById(id);
  }
  // As the character does it: a new emote cancels the one before.
  Task<> Emote(MasterAvatarEmoteRecord emote) {
    // The new source is in place before the old one is cancelled, so code that runs during Cancel
    // already finds the new one.
    std::exchange(_emoting, CancelSource()).Cancel();
    return Motions().PlayEmoteAsync(emote, Effects, _emoting.Token(), false, true);
  }
  Task<> Emote(int id) { return Emote(EmoteOf(id)); }
  // Whole-body motions are looked for on layer 0 and emotes made in a seat on layer 1. The grip of
  // a held item is on layer 3.
  void Reach(AnimatorName state, int layer = 0) {
    Until([&] { return Body().CurrentState(layer).Name == state; }, "a state", 10);
  }
  // Really moves the player, and the key press can end a loop just as a user's would. Keys walk at
  // about 1.5 metres per second, so 0.1 seconds give some 0.15 metres, enough to pass the
  // threshold.
  bool CanWalk() {
    const Vector3 from = Place();
    Hold(Key::D, 0.1);
    return Vector3::Distance(from, Place()) > 0.1f;
  }
  // An item that gives way to a prop stays attached but inactive, so only the active children
  // count.
  std::vector<SceneObject*> ShownInHand() {
    std::vector<SceneObject*> shown = Body().Owner()->FindDescendant("hand_attach_R")->Children();
    std::erase_if(shown, [](SceneObject* held) { return !held->IsActive(); });
    return shown;
  }

  MotionController::EffectSubject Effects = std::make_shared<Subject<>>();
  int EndedEffects = 0;

 private:
  CancelSource _emoting;
};

TEST_F(MotionControllerTest, AnEmoteHoldsTheCharacterUntilItHasEndedByItself) {
  const Task<> waving = Emote(Wave);
  Step(0.7);
  EXPECT_GT(PlaceOf(HumanBone::RightHand).Y, 0.9f);
  EXPECT_FALSE(CanWalk());
  Await(waving);
  EXPECT_EQ(EndedEffects, 1);
  EXPECT_TRUE(CanWalk());

  // An end that was asked of a motion without a loop does not end the next one.
  const Task<> again = Emote(Wave);
  Reach("EmoteOneShot");
  Motions().TriggerLoopEnd();
  Await(again);
  const Task<> dancing = Emote(Dance);
  // Long enough to be well inside the loop, where a leftover request would have ended the dance.
  Step(8);
  EXPECT_TRUE(dancing.IsPending());
}

TEST_F(MotionControllerTest, ALoopIsEndedOnceByMovingButNotWhileItBegins) {
  int loopEnds = 0;
  Motions().OnTriggerLoopEnd.Subscribe([&] { ++loopEnds; });
  const Task<> dancing = Emote(Dance);
  Reach("EmoteIn");
  // The key is down and up again before the loop begins, so it must not be remembered.
  Hold(Key::W, 0.02);
  EXPECT_EQ(loopEnds, 0);
  Step(6);
  EXPECT_TRUE(Body().CurrentState().Name == "EmoteLoop");
  {
    // While this object lives, keys belong to a dialog. The braces end its life before the next
    // key press.
    const PlayerHold dialog = PlayerHold::TakeForDialog();
    Hold(Key::W, 0.02);
    EXPECT_EQ(loopEnds, 0) << "the key chose a row";
  }
  Hold(Key::W, 0.02);
  // The second key comes when the end has already been asked for, and must not announce it again.
  Hold(Key::A, 0.02);
  Await(dancing);
  EXPECT_EQ(loopEnds, 1);
  EXPECT_TRUE(CanWalk());

  // A key that goes down at the beginning and stays down says nothing more, but counts.
  const Task<> again = Emote(Dance);
  Reach("EmoteIn");
  Input::Current().FeedKey(Key::W, true);
  Await(again);
  EXPECT_EQ(loopEnds, 2);
}

TEST_F(MotionControllerTest, WhoEmotesInASeatStaysSeatedUntilGettingUp) {
  // The fan makes visible when the hand is free: it has to be hidden in the seat and back after
  // getting up.
  Dress(*Player, {Fan});
  int gotUp = 0;
  const Task<> sitting = Motions().PlayMotionAsync(Motion(SitDown), false, [&] { ++gotUp; });
  EXPECT_TRUE(Motions().IsSit());
  Reach("MotionLoop");
  const float hips = PlaceOf(HumanBone::Hips).Y;
  const auto playable = MasterDataManager::Current().Emote->GetPlayableEmoteList();
  // The list depends on the posture: in a seat it offers the seated wave once and leaves out the
  // standing one.
  EXPECT_EQ(std::ranges::count(playable, SeatedWave, &MasterAvatarEmoteRecord::id), 1);
  EXPECT_EQ(std::ranges::count(playable, Wave, &MasterAvatarEmoteRecord::id), 0);

  const Task<> waving = Emote(SeatedWave);
  Step(0.7);
  EXPECT_TRUE(Body().CurrentState(1).Name == "EmoteOneShot");
  // The emote runs on its own layer above the sitting motion, so the hips must stay at the height
  // of the seat.
  EXPECT_NEAR(PlaceOf(HumanBone::Hips).Y, hips, 0.02f);
  Await(waving);
  // The end of an emote normally gives the character back its movement; in a seat it must not.
  EXPECT_TRUE(Motions().IsSit());
  EXPECT_FALSE(Movement().IsEnabled());

  const Task<> talking = Motions().PlayTextEmoteAsync(Effects, {}, false);
  Reach("EmoteOneShot", 1);
  Await(talking);
  EXPECT_TRUE(ShownInHand().empty());
  Hold(Key::W, 0.02);
  Await(sitting);
  EXPECT_EQ(ShownInHand().size(), 1u);
  EXPECT_EQ(gotUp, 1);
  EXPECT_TRUE(Motions().IsStand() && CanWalk());
}

TEST_F(MotionControllerTest, WhoDancesInsteadOfCheeringHasNoLightStickLeftInTheHand) {
  // Cheer is cancelled without a frame in between. Whatever it was still fetching must not turn up
  // in the hand later, and the half second below gives it time to do so.
  Emote(Cheer).Forget();
  Emote(Dance).Forget();
  Reach(ZorvanMotion::EmoteLoopStayState);
  Step(0.5);
  EXPECT_TRUE(ShownInHand().empty());
}

TEST_F(MotionControllerTest, AnEmoteThatIsLoadedTooLateGetsNobodyUp) {
  // The seat is asked for before the wave has had a frame to load, so the wave arrives at a
  // character that is already claimed.
  Emote(Wave).Forget();
  Motions().PlayMotionAsync(Motion(SitDown), false, nullptr).Forget();
  Reach("MotionLoop");
  EXPECT_TRUE(Motions().IsSit());
}

TEST_F(MotionControllerTest, AnEmoteThatEndsWhileTheSeatIsLoadedLeavesItsUserSeated) {
  const Task<> waving = Emote(Wave);
  Reach("EmoteOneShot");
  Motions().PlayMotionAsync(Motion(SitDown), false, nullptr).Forget();
  // Ends the wave while the seat is still loading. What the wave does on its way out must not free
  // the character for walking.
  Motions().ChangeDefaultState();
  Await(waving);
  Reach("MotionLoop");
  EXPECT_TRUE(Motions().IsSit());
  EXPECT_FALSE(CanWalk());
}

TEST_F(MotionControllerTest, WhoseSeatCannotBeLoadedStandsWhateverTheyDidBefore) {
  // Changes a copy, so the table keeps its valid seat. The copy has to live until the awaited call
  // is over.
  MasterAvatarMotion broken = *Motion(SitDown);
  broken.StartAnimAddress = "motion/missing.anim";
  for (const bool isWaving : {false, true}) {
    // The first round has no wave, only an empty task, so it must not be awaited.
    const Task<> waving = isWaving ? Emote(Wave) : Task<>();
    if (isWaving) Reach("EmoteOneShot");
    Await(Motions().PlayMotionAsync(&broken, false, nullptr));
    if (isWaving) Await(waving);
    EXPECT_TRUE(Motions().IsStand() && CanWalk()) << isWaving;
  }
  // One failure is reported in each of the two rounds; the exchange takes them out of the list.
  EXPECT_EQ(std::exchange(Failures, {}).size(), 2u);
}

TEST_F(MotionControllerTest, AMotionForAnotherPostureEndsAtOnce) {
  Motions().OnStartPlayMotion.Subscribe([] { ADD_FAILURE(); });
  Await(Emote(SeatedWave));
  EXPECT_TRUE(CanWalk());
  // The motion never starts, but those who wait for the effects must still hear that they are
  // over.
  EXPECT_EQ(EndedEffects, 1);
}

TEST_F(MotionControllerTest, ARequestThatCannotPlayReleasesWhomTheLastEmoteHeld) {
  MasterAvatarMotion broken = *Motion(Wave);
  broken.StartAnimAddress = "motion/missing.anim";
  CancelSource first;
  Motions().PlayAvatarMotionAsync(Motion(Dance), false, nullptr, first.Token()).Forget();
  Reach("EmoteLoop");
  // Cancelled in the middle of the loop, as when a newer emote takes over. The request below
  // cannot load, and yet has to bring the character back to its default state.
  first.Cancel();

  int ends = 0;
  Await(Motions().PlayAvatarMotionAsync(&broken, false, [&] { ++ends; }));
  Frames(2);
  EXPECT_EQ(std::exchange(Failures, {}).size(), 1u);
  EXPECT_EQ(ends, 1);
  EXPECT_TRUE(Motions().IsDefaultState() && CanWalk());
}

TEST_F(MotionControllerTest, APhraseWithoutAMotionStaysAndItsSpeakerIsFree) {
  CancelSource first;
  Motions().PlayAvatarMotionAsync(Motion(Dance), false, nullptr, first.Token()).Forget();
  Reach("EmoteLoop");
  first.Cancel();
  const std::vector<MasterEmote> none;
  // With an empty emote table the phrase finds no motion. Its effects must then go on, which is
  // why EndedEffects stays 0, unlike for an emote in the wrong posture.
  MasterDataManager::Current().Emote->SetData(std::make_shared<List<MasterEmote>>(none));
  Await(Motions().PlayTextEmoteAsync(Effects, {}, false));
  Frames(2);
  EXPECT_EQ(EndedEffects, 0);
  EXPECT_TRUE(Motions().IsDefaultState() && CanWalk());
}

TEST_F(MotionControllerTest, AModelThatIsReplacedDuringAMotionLetsTheCharacterGo) {
  const Task<> dancing = Emote(Dance);
  Reach("EmoteLoop");
  // Replaces the model in the middle of the loop, and its animator with it; the pending task must
  // end nevertheless.
  Dress(*Player);
  Await(dancing);
  EXPECT_TRUE(CanWalk());
}

TEST_F(MotionControllerTest, APropTakesThePlaceOfTheHeldItemForItsEmote) {
  Dress(*Player, {Fan});
  Step(0.5);
  const std::vector<SceneObject*> fan = ShownInHand();
  ASSERT_EQ(fan.size(), 1u);
  EXPECT_TRUE(Body().CurrentState(3).Name == "RightHand");

  const Task<> cheering = Emote(Cheer);
  Step(2);
  ASSERT_EQ(ShownInHand().size(), 1u);
  // A Ref turns false once its object is destroyed, which is how the end of the prop is seen
  // below.
  const Ref<SceneObject> prop = ShownInHand().front();
  EXPECT_EQ(prop->Name(), "light_stick(Clone)");
  EXPECT_EQ(Body().LayerWeight(3), 0);

  Motions().TriggerLoopEnd();
  Await(cheering);
  EXPECT_SOON(*this, Body().LayerWeight(3) == 1);
  EXPECT_FALSE(prop);
  // Compares pointers: the fan that was hidden has to come back, not a new one.
  EXPECT_EQ(ShownInHand(), fan);
}

TEST_F(MotionControllerTest, AWholeBodyRaisesNoHandForWhatItDoesNotShow) {
  // The suit hides the fan, so the arm must not be posed for something nobody sees.
  Dress(*Player, {Fan, CatSuit});
  Step(0.5);
  EXPECT_FALSE(Body().CurrentState(3).Name == "RightHand");
}

TEST_F(MotionControllerTest, TheStepsOfASequenceShareTheirPropAndEndWithTheLast) {
  Dress(*Player, {Fan});
  Step(0.5);
  const std::vector<SceneObject*> fan = ShownInHand();
  // The task of a step ends while the character still holds its pose. Prop, hidden fan and effects
  // last through steps 41 and 42 and are given up only after 43.
  Await(Emote(Popper));
  Step(1);
  ASSERT_EQ(ShownInHand().size(), 1u);
  const Ref<SceneObject> prop = ShownInHand().front();
  EXPECT_EQ(prop->Name(), "popper(Clone)");
  EXPECT_EQ(Body().LayerWeight(3), 0);
  Await(Emote(Popper + 1));
  EXPECT_EQ(ShownInHand(), std::vector{prop.Get()});
  EXPECT_TRUE(Body().CurrentState().Name == "EmoteOneShot");
  EXPECT_EQ(EndedEffects, 0);

  Await(Emote(Popper + 2));
  EXPECT_FALSE(prop);
  EXPECT_EQ(ShownInHand(), fan);
  EXPECT_TRUE(CanWalk());
  Reach(ZorvanMotion::DefaultState);
}

TEST_F(MotionControllerTest, APropsOwnAnimatorFollowsTheEmoteAndItsGripDrawsTheHand) {
  // A small state machine that leaves "in" only on LoopEnd, so its state shows whether the end of
  // the emote was passed on to the prop.
  AssetLoader::Current().AddFile("Drum.controller",
                                 "trigger LoopEnd\nlayer Base\n  state idle\n"
                                 "  state in\n    to out when=LoopEnd\n  state out");
  AssetLoader::Current().AddFile("Drum.thing",
                                 "Animator controller=@Drum.controller\n"
                                 "EquipItemAnimatorController\n"
                                 "object leftHandIKPoint at=-0.1,0,0.2");
  MasterAvatarEmoteRecord drumming = EmoteOf(Dance);
  drumming.attach_item_address = "Drum.thing";
  drumming.attach_item_parent = "chest";
  const Task<> playing = Emote(drumming);
  Reach("EmoteLoop");
  const Ref<EquipItemAnimatorController> drum = Body().GetInChildren<EquipItemAnimatorController>();
  EXPECT_TRUE(drum->Get<Animator>()->CurrentState().Name == "in");
  // Gives the left hand full weight, which pulls it to the prop's only child, leftHandIKPoint.
  drum->OnAnimationEvent({.Name = "SetLeftHandWeightAnimEvent", .Number = 1});
  Frames(1);
  EXPECT_LT(
      Vector3::Distance(PlaceOf(HumanBone::LeftHand), drum->Owner()->Children()[0]->Position()),
      0.01f);

  Motions().TriggerLoopEnd();
  Frames(3);
  EXPECT_TRUE(drum->Get<Animator>()->CurrentState().Name == "out");
  Await(playing);
}

TEST_F(MotionControllerTest, AtALowSeatTheModelSinksAndRisesWhileItsFeetStayOnTheFloor) {
  // The offset of the model from its character, not its height in the world.
  const auto height = [&] { return Body().Owner()->LocalPosition().Y; };
  const Task<> sitting = Motions().PlayMotionAsync(Motion(SitDown), false, nullptr);
  Reach("MotionIn");
  // The given point lies 0.1 above the character, so there is nothing to sink to and the offset
  // stays 0.
  Motions().SetEnableIK(InteractableType::Seat, true, {}, {0, 0.1f, 0});
  EXPECT_EQ(height(), 0);

  Player->Owner()->SetPosition({0, -0.15f, 0});
  Motions().SetEnableIK(InteractableType::Seat, true, {}, Place());
  // The character now stands at -0.15, and an offset of 0.15 puts the model back at 0, so it does
  // not jump. The offset then runs down to 0 while the feet are held at floor height.
  EXPECT_FLOAT_EQ(height(), 0.15f);
  Step(0.5);
  EXPECT_NEAR(height(), 0.05f, 0.005f);
  Reach("MotionLoop");
  Step(0.5);
  EXPECT_EQ(height(), 0);
  EXPECT_NEAR(PlaceOf(HumanBone::LeftFoot).Y, 0.085f, 0.005f);

  Motions().TriggerLoopEnd();
  Step(0.9);
  // The rise does not start with the request: after 0.9 seconds the offset is still 0, and 0.2
  // seconds later it has reached about 0.05.
  EXPECT_EQ(height(), 0);
  Step(0.2);
  EXPECT_NEAR(height(), 0.05f, 0.02f);
}

TEST_F(MotionControllerTest, LookupsPassOverWhatTheTablesLack) {
  const MasterDataManager& master = MasterDataManager::Current();
  EXPECT_EQ(master.HandHeldItem->GetAvatarMotion(1), nullptr);
  // Entries that are not numbers, "x" and the empty one, are dropped, but the unknown number 999
  // keeps its place as nullptr. Who walks through the list has to expect null.
  EXPECT_EQ(MasterMotionObjectExtensions::GetAvatarMotions({.AvatarMotionIdList = "1,x,,999,20"})
                .ToList(),
            (std::vector<const MasterAvatarMotion*>{Motion(Wave), nullptr, Motion(SitDown)}));
  EXPECT_FALSE(MasterAvatarMotionExtensions::IsEmote(*Motion(SitDown)));
  EXPECT_TRUE(master.Emote->GetRecordsByItemId(0).empty());
}

}  // namespace
}  // namespace Zorvan
