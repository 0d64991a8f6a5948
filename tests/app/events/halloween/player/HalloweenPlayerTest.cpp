/*
 * Tries the skills, the cleaners and the meetings with zombies on a plain place that has the area
 * type of the street. Enter signs a visitor in and waits for the cleaner; PutRubbish, PutZombie
 * and PutGame then add just what a test needs. Each visitor has an app of their own, so a zombie
 * that two should share is put into both at the same spot, and what one does must reach the other
 * through the network. Time moves only when it is stepped or waited for, so the seconds between
 * two calls decide which part of a skill they meet.
 */
#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/avatar/motion/MotionController.h"
#include "app/core/MainSystem.h"
#include "app/events/halloween/game/RubbishGame.h"
#include "app/events/halloween/level/HalloweenItem.h"
#include "app/events/halloween/player/HalloweenPlayer.h"
#include "app/events/halloween/player/NetworkHalloweenPlayerModel.h"
#include "app/events/halloween/zombie/ZombieController.h"
#include "app/events/halloween/zombie/ZombieFactory.h"
#include "app/events/halloween/zombie/ZombieSpawnPoint.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterHalloween2023GameStartItemController.h"
#include "app/media/photos/CameraView.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/interactables/kinds/InteractableSeat.h"
#include "city/relay/Relay.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/scene/Thing.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tests/support/Soon.h"
#include "tour/ThingSteps.h"

namespace Zorvan {
namespace {

// The flat square, with the rules of the street.
class HalloweenPlayerTest : public MeetingTest {
 protected:
  // The default cleaner shows as VaccumCleaner01, Pumpkin as 02 and Bat as 03. Lost is added to
  // the master data below with an asset that cannot be loaded.
  static constexpr std::int32_t Stage = 910, Pumpkin = 7211, Bat = 7212, Lost = 7299;
  static constexpr int Wave = 1;
  // A skill and the way back from it.
  static constexpr double Busy = 1.9;

  HalloweenPlayerTest()
      : MeetingTest([](AllMasterdata& master) {
          AddPlace(master, Stage, EnumAreaType::HALLOWEEN2023_STAGE);
          // A copy of a working row with only the ids and the asset changed, so nothing but the
          // file can be the reason that Lost fails.
          MasterHalloween2023GameStartItem lost = master.MasterHalloween2023GameStartItems[0];
          lost.Id = lost.ItemId = Lost;
          lost.AssetId = "Ingame/Item/Lost";
          master.MasterHalloween2023GameStartItems.Add(lost);
        }) {}

  Visitor& Enter(const VisitorProfile& profile = {}) {
    Visitor& visitor = Out.SignIn(profile);
    // What comes with the street's own scene.
    visitor.Await([] {
      return MainSystem::Instance()->RemoteAssets->DownloadAsync(
          nullptr, {HalloweenPlayer::DefaultEquipItem});
    });
    visitor.GoTo(Stage);
    // The component and its cleaner come some time after the arrival, and skills need both. The
    // component is asked for first because Gadget() is called on it.
    visitor.Until([&] { return Own(visitor) && Own(visitor)->Gadget(); }, "the cleaner", 10);
    return visitor;
  }
  static HalloweenPlayer* Own(Visitor& visitor) { return visitor.Player()->Get<HalloweenPlayer>(); }
  // Returns whether the skill began; false means that it was refused.
  static bool Do(Visitor& visitor, ESkillName skill) {
    return visitor.In([&] { return Own(visitor)->ActiveSkill(skill); });
  }
  static bool CanMove(Visitor& visitor) {
    return visitor.Player()->AvatarController()->IsEnabled();
  }
  static AnimatorName State(Visitor& visitor) {
    return visitor.Player()->CharacterAvatar->Animator->CurrentState().Name;
  }

  // The cleaners that a member has on their back, as this app shows them.
  static std::string Carried(const SceneObject& member) {
    std::string names;
    for (const HalloweenGadget* gadget : member.AllInChildren<HalloweenGadget>())
      names += gadget->Name().substr(0, gadget->Name().find('(')) + " ";
    return names;
  }
  static void WaitToCarry(Visitor& watcher, const SceneObject& member, const std::string& cleaner) {
    // Compares the whole text, so the wait goes on while an old cleaner still hangs beside the new
    // one.
    watcher.Until([&] { return Carried(member) == cleaner + " "; }, cleaner, 10);
  }

  // The player stands at it.
  static HalloweenItem& PutRubbish(Visitor& visitor, Vector3 place) {
    return *visitor.In([&] {
      auto* piece = SceneObject::Create("piece")->Add<HalloweenItem>();
      piece->Owner()->SetPosition(place);
      // The player is told of the piece directly, as no LevelManager is there to notice who stands
      // near it.
      Own(visitor)->TriggerItem(piece, std::make_shared<ItemData>(ItemData{.IsTrigger = true}));
      return piece;
    });
  }
  static ZombieController& PutZombie(Visitor& visitor, Vector3 place) {
    // The point gets its place and Id before GenerateAsync, which takes the zombie's start from
    // it. Await returns once the zombie is there.
    const Ref<ZombieController> zombie = visitor.Await([&] {
      auto* point = SceneObject::Create("point")->Add<ZombieSpawnPoint>();
      point->Owner()->SetPosition(place);
      point->Id = 1;
      return SceneObject::Create("zombies")->Add<ZombieFactory>()->GenerateAsync(point, {});
    });
    return *zombie;
  }
  static ScoreManager& PutGame(Visitor& visitor, int power) {
    return *visitor.In([&] {
      // The game is not enabled, so no round starts by itself, but its managers can be found
      // through RubbishGame::Instance().
      Thing::FromFile(
          "RubbishGame enabled=false\nobject timeManager\n  TimeManager\n"
          "object scoreManager\n  ScoreManager\nobject levelManager\n  LevelManager\n",
          "game.thing")
          ->Instantiate();
      RubbishGame::Instance()->ScoreManager()->CurrentPower.Set(power);
      return RubbishGame::Instance()->ScoreManager();
    });
  }
};

TEST_F(HalloweenPlayerTest, EverybodySeesWhatTheOthersCarry) {
  Visitor& mio = Enter();
  Visitor& riku = Enter({.Name = "リク"});
  NetworkAvatarModel& mioForRiku = WaitToSee(riku, mio);
  // Riku must see the default too, which nobody has set by hand.
  WaitToCarry(riku, *mioForRiku.Owner(), "VaccumCleaner01");

  mio.In([&] { Own(mio)->SetEquipItem(Pumpkin); });
  WaitToCarry(mio, *mio.Player()->Owner(), "VaccumCleaner02");
  WaitToCarry(riku, *mioForRiku.Owner(), "VaccumCleaner02");
  // Yuna comes after the change and cannot have heard of it as it happened, so the present cleaner
  // has to be told to newcomers as well.
  Visitor& yuna = Enter({.Name = "ユナ"});
  WaitToCarry(yuna, *WaitToSee(yuna, mio).Owner(), "VaccumCleaner02");

  mio.GoTo(TestPlace);
  EXPECT_EQ(mio.GetApp().Scenes().FindFirst<NetworkHalloweenPlayerModel>(), nullptr);
}

TEST_F(HalloweenPlayerTest, TheCleanerTakesThePlaceOfWhatWasOnTheBackAndInTheHands) {
  constexpr std::int32_t backpack = 4027, lantern = 4011;
  Visitor& mio = Enter(
      {.Outfit = {2164, 2242, 2032, 2044, 2052, 2065, 2072, 3107, 3201, 3064, backpack, lantern}});
  const auto worn = [&](const char* point) {
    return mio.Player()->Owner()->FindDescendant(point)->Children().size();
  };
  const Ref<CharacterAvatar> avatar = mio.Player()->CharacterAvatar;
  // One thing on the back before and after leaving: here it is the cleaner, in the other place the
  // backpack. The lantern is missing from the left hand as long as the cleaner is carried.
  EXPECT_EQ(worn("back_attach"), 1u);
  EXPECT_EQ(worn("hand_attach_L"), 0u);
  EXPECT_EQ(avatar->Animator->LayerWeight(2), 0);
  mio.GoTo(TestPlace);
  EXPECT_EQ(worn("back_attach"), 1u);
  EXPECT_EQ(worn("hand_attach_L"), 1u);
}

TEST_F(HalloweenPlayerTest, ALostConnectionGivesTheCleanerAndTheControlsBack) {
  Visitor& mio = Enter();
  // The hit locks the controls and the emote button, and the connection is lost before the skill
  // could release them. The new avatar must not inherit the lock.
  Do(mio, ESkillName::TakeDamage);
  mio.Step(0.5);
  // Kept to tell the new avatar from the old one, which may still be there for a moment after the
  // drop.
  const Ref<CharacterBase> before = mio.Player();
  Town().Relay().DropAll();
  mio.Until([&] { return mio.Player() && mio.Player() != before; }, "the new avatar", 30);
  WaitToCarry(mio, *mio.Player()->Owner(), "VaccumCleaner01");
  EXPECT_TRUE(mio.In([] { return GlobalUIManager::Current().GetEmoteButtonInteractable(); }));
  EXPECT_TRUE(CanMove(mio));
}

TEST_F(HalloweenPlayerTest, TheLastOfTwoCleanersStaysAndWaitsForTheSkillToEnd) {
  Visitor& mio = Enter();
  PutRubbish(mio, mio.Position() + Vector3{0, 0, 1});
  ASSERT_TRUE(Do(mio, ESkillName::CleanRubbish));
  // Two changes in one frame while the skill runs. After a second the old cleaner is still there;
  // then Bat comes, the last one asked for.
  mio.In([&] {
    Own(mio)->SetEquipItem(Pumpkin);
    Own(mio)->SetEquipItem(Bat);
  });
  mio.Step(1);
  EXPECT_EQ(Carried(*mio.Player()->Owner()), "VaccumCleaner01 ");
  WaitToCarry(mio, *mio.Player()->Owner(), "VaccumCleaner03");
  // If Pumpkin were merely slower to load, it would replace Bat or hang beside it in these two
  // seconds.
  mio.Step(2);
  EXPECT_EQ(Carried(*mio.Player()->Owner()), "VaccumCleaner03 ");
}

TEST_F(HalloweenPlayerTest, ACleanerWhoseFileIsLostLeavesThePlayerWithAnother) {
  Visitor& mio = Enter();
  mio.In([&] { Own(mio)->SetEquipItem(Bat); });
  WaitToCarry(mio, *mio.Player()->Owner(), "VaccumCleaner03");
  mio.In([&] { Own(mio)->SetEquipItem(Lost); });
  // Time for the load to fail. The cleaner that was there must not be taken off before its
  // successor has arrived.
  mio.Step(2);
  EXPECT_EQ(Carried(*mio.Player()->Owner()), "VaccumCleaner03 ");
  // A new avatar needs its cleaner put on afresh. With Lost still chosen that cannot work, so the
  // default takes its place.
  mio.In([&] { mio.Player()->ReplaceAvatarAsync(SignedIn::Character().Avatar).Forget(); });
  WaitToCarry(mio, *mio.Player()->Owner(), "VaccumCleaner01");
  // Two failures are expected on the way here, so the list is emptied once they are counted.
  EXPECT_EQ(mio.Failures.size(), 2u);
  mio.Failures.clear();
}

TEST_F(HalloweenPlayerTest, ASavedCleanerThatIsGoneGivesNoBetterPoints) {
  Visitor& mio = Enter();
  mio.In([&] { Own(mio)->SetEquipItem(Pumpkin); });
  WaitToCarry(mio, *mio.Player()->Owner(), "VaccumCleaner02");
  mio.GoTo(TestPlace);
  ScoreManager& score = PutGame(mio, 0);
  mio.In([&] {
    // The score is told of Pumpkin before the new HalloweenPlayer starts. Exactly 100 points at
    // the end show that falling back to the default also took back Pumpkin's bonus.
    score.SetGadget(
        *MasterDataManager::Current().Halloween2023GameStartItem->TryGetRecordByItemId(Pumpkin));
    mio.Player()->Owner()->Add<HalloweenPlayer>()->Init(mio.Player()->Get<LiveCharacter>());
  });
  WaitToCarry(mio, *mio.Player()->Owner(), "VaccumCleaner01");
  mio.In([&] { score.AddScore(100, 10); });
  EXPECT_EQ(score.CurrentScore.Value(), 100);
}

TEST_F(HalloweenPlayerTest, ASelfieShowsThePlayerReadyAndEndsWhatTheyDid) {
  Visitor& mio = Enter();
  PutRubbish(mio, mio.Position() + Vector3{0, 0, 1});
  Do(mio, ESkillName::CleanRubbish);
  mio.Step(0.4);
  mio.In([] { MainSystem::Instance()->ViewManager->ChangeViewAsync<CameraView>().Forget(); });
  mio.Tap("selfieButton/button");
  // CLEAN is the state in which the player stands ready and to which a skill returns. The cleaning
  // itself is called "CleanRubbish".
  EXPECT_SOON(mio, State(mio) == HalloweenPlayer::CLEAN);
  EXPECT_FALSE(Own(mio)->IsPlayingSkill(ESkillName::CleanRubbish));
}

TEST_F(HalloweenPlayerTest, CleaningTurnsToThePieceAndHoldsThePlayerForItsTime) {
  Visitor& mio = Enter();
  // Without a piece at hand there is nothing to clean, so the skill is refused.
  EXPECT_FALSE(Do(mio, ESkillName::CleanRubbish));
  PutRubbish(mio, mio.Position() + Vector3{1, 0, 0});
  EXPECT_TRUE(Do(mio, ESkillName::CleanRubbish));
  // Checked without a step in between: the turn towards the piece is made as the skill starts.
  EXPECT_GT(mio.Player()->Owner()->Forward().X, 0.99f);

  mio.Step(0.7);
  EXPECT_FALSE(CanMove(mio));
  // Both hands are on the wand.
  for (const auto& [bone, grip] : {std::pair{HumanBone::LeftHand, "LeftHandIKPoint"},
                                   std::pair{HumanBone::RightHand, "RightHandIKPoint"}}) {
    // The hands are read from the bones of the animated avatar and must be within two centimetres
    // of the grips on the wand.
    const SceneObject* hand = mio.Player()->CharacterAvatar->Animator->Bone(bone);
    const SceneObject* point = mio.Player()->Owner()->FindDescendant(grip);
    EXPECT_LT(Vector3::Distance(hand->Position(), point->Position()), 0.02f) << grip;
  }

  // Together with the 0.7 seconds above this makes 1.9, after which the player is free again.
  mio.Step(Busy - 0.7);
  EXPECT_TRUE(CanMove(mio));
  EXPECT_EQ(State(mio), HalloweenPlayer::CLEAN);
  EXPECT_GT(mio.Player()->Owner()->Forward().X, 0.99f);
  // The piece has been used up, so it cannot be cleaned a second time.
  EXPECT_FALSE(Own(mio)->CanCleanRubbish());
}

TEST_F(HalloweenPlayerTest, AnEmoteAndASkillEndEachOther) {
  Visitor& mio = Enter();
  PutRubbish(mio, mio.Position() + Vector3{0, 0, 1});
  Do(mio, ESkillName::CleanRubbish);
  mio.Step(0.4);
  // The emote ends the skill within the same call, before any frame has passed.
  mio.In([&] { mio.Player()->EmoteExecute(Wave); });
  EXPECT_FALSE(Own(mio)->IsPlayingSkill(ESkillName::CleanRubbish));
  mio.Step(0.5);
  EXPECT_TRUE(State(mio) == "EmoteOneShot" || State(mio) == "EmoteIn");

  // The cleaning was broken off and never completed, so the same piece is still there for another
  // try.
  EXPECT_TRUE(Do(mio, ESkillName::CleanRubbish));
  mio.Step(0.5);
  EXPECT_EQ(State(mio), "CleanRubbish");
  EXPECT_SOON(mio, CanMove(mio));
  EXPECT_EQ(State(mio), HalloweenPlayer::CLEAN);
}

TEST_F(HalloweenPlayerTest, AHitEndsTheCleaningAndThenThePlayerIsLeftAloneForAWhile) {
  Visitor& mio = Enter();
  const auto canEmote = [&] {
    return mio.In([] { return GlobalUIManager::Current().GetEmoteButtonInteractable(); });
  };
  ASSERT_TRUE(canEmote());
  PutRubbish(mio, mio.Position() + Vector3{0, 0, 1});
  Do(mio, ESkillName::CleanRubbish);
  mio.Step(0.4);
  EXPECT_TRUE(Do(mio, ESkillName::TakeDamage));
  EXPECT_FALSE(Own(mio)->IsPlayingSkill(ESkillName::CleanRubbish));
  mio.Step(0.4);
  EXPECT_EQ(State(mio), "TakeDamage");
  EXPECT_FALSE(canEmote());
  // The reverse does not hold: a hit breaks off the cleaning, but cleaning cannot break off a hit.
  EXPECT_FALSE(Do(mio, ESkillName::CleanRubbish));

  // 2.3 seconds after the hit the controls are back, yet another hit is still refused. At 5.3
  // seconds it counts again.
  mio.Step(Busy);
  EXPECT_TRUE(canEmote());
  EXPECT_TRUE(CanMove(mio));
  EXPECT_FALSE(Do(mio, ESkillName::TakeDamage));
  mio.Step(3);
  EXPECT_TRUE(Do(mio, ESkillName::TakeDamage));
}

TEST_F(HalloweenPlayerTest, WhoVanishesAsASkillEndsTakesItAlong) {
  Visitor& mio = Arrive();
  // The motion is over after a hundred frames.
  for (int frames = 99; frames < 103; ++frames) {
    mio.In([&] {
      mio.Player()->Owner()->Add<HalloweenPlayer>()->Init(mio.Player()->Get<LiveCharacter>());
    });
    ASSERT_TRUE(Do(mio, ESkillName::TakeDamage));
    mio.Step(frames / 60.);
    mio.In([&] { Destroy(Own(mio)); });
    // Whatever the skill still had to do comes due here, when its owner no longer exists.
    mio.Step(0.1);
  }
}

TEST_F(HalloweenPlayerTest, AZombieThatIsMissedGoesOn) {
  Visitor& mio = Enter();
  // At 2.1 metres the attack is refused and at 1.9 it is accepted, so the reach ends between the
  // two.
  ZombieController& zombie = PutZombie(mio, mio.Position() + Vector3{0, 0, 2.1f});
  EXPECT_FALSE(Do(mio, ESkillName::AttackZombie));
  mio.Step(0.6);
  mio.In([&] { zombie.Owner()->SetPosition(mio.Position() + Vector3{0, 0, 1.9f}); });
  // An attacked zombie is held by switching its behaviour tree off, so a running tree means that
  // it walks on.
  const auto isAwake = [&] { return zombie.GetInChildren<BehaviourTree>()->IsEnabled(); };
  ASSERT_TRUE(isAwake());
  EXPECT_TRUE(Do(mio, ESkillName::AttackZombie));
  EXPECT_FALSE(isAwake());
  mio.Step(0.4);
  // Moves the zombie five metres away while the attack is under way. The hit finds nobody, and the
  // zombie must be let go instead of standing still for good.
  mio.In([&] { zombie.Get<NavMeshAgent>()->Warp(mio.Position() + Vector3{0, 0, 5}); });
  EXPECT_SOON(mio, isAwake());
}

TEST_F(HalloweenPlayerTest, AZombieGoesOnWhenWhoPurifiesItVanishes) {
  Visitor& mio = Enter();
  Visitor& riku = Enter({.Name = "リク"});
  WaitToSee(riku, mio);
  // Riku's app has its own zombie at the spot where Mio's will stand, so Mio's attack has
  // something to hold there.
  ZombieController& zombie = PutZombie(riku, mio.Position() + Vector3{0, 0, 1.2f});
  PutZombie(mio, mio.Position() + Vector3{0, 0, 1.2f});
  riku.Step(0.6);
  const auto isAwake = [&] { return zombie.GetInChildren<BehaviourTree>()->IsEnabled(); };
  ASSERT_TRUE(isAwake());
  ASSERT_TRUE(Do(mio, ESkillName::AttackZombie));
  // Mio's attack has reached Riku's app and stopped the zombie there. Mio then leaves before the
  // hit, and the zombie must not wait for one that never comes.
  riku.Until([&] { return !isAwake(); }, "the attack", 1);
  mio.In([] { LiveSessionManager::Instance()->DisconnectAsync(SessionShutdownReason::Ok).Forget(); });
  riku.Until([&] { return !Known(riku, mio); }, "the other to vanish", 1);
  riku.Step(0.5);
  EXPECT_TRUE(isAwake());
}

TEST_F(HalloweenPlayerTest, WhoBreaksOffLeavesTheZombieToTheOtherWhoPurifiesIt) {
  Visitor& mio = Enter();
  Visitor& riku = Enter({.Name = "リク"});
  WaitToSee(riku, mio);
  for (Visitor* who : {&mio, &riku}) PutZombie(*who, mio.Position() + Vector3{0, 0, 1.2f});
  const Ref<ZombieController> zombie = riku.GetApp().Scenes().FindFirst<ZombieController>();
  const auto isAwake = [&] { return zombie->GetInChildren<BehaviourTree>()->IsEnabled(); };
  riku.Until(isAwake, "the zombie", 2);
  // The order matters: Mio holds the zombie first and Riku joins while it is already held.
  ASSERT_TRUE(Do(mio, ESkillName::AttackZombie));
  riku.Until([&] { return !isAwake(); }, "the first", 1);
  ASSERT_TRUE(Do(riku, ESkillName::AttackZombie));
  // The emote breaks off Mio's attack only. Riku's goes on, so the zombie must stay held until
  // that hit purifies it.
  mio.In([&] { mio.Player()->EmoteExecute(Wave); });
  riku.Step(0.4);
  EXPECT_FALSE(isAwake());
  EXPECT_SOON(riku, zombie->IsPurified());
}

TEST_F(HalloweenPlayerTest, TheSecondOfTwoHitsCostsNothing) {
  Visitor& mio = Enter();
  Visitor& riku = Enter({.Name = "リク"});
  WaitToSee(riku, mio);
  const ScoreManager& rikus = PutGame(riku, 100);
  for (Visitor* who : {&mio, &riku}) PutZombie(*who, mio.Position() + Vector3{0, 0, 1.2f});
  ASSERT_TRUE(Do(mio, ESkillName::AttackZombie));
  // Mio is 0.4 seconds ahead, so that hit lands first. Riku's attack has begun by then, but finds
  // the zombie purified and leaves the power at 100.
  riku.Step(0.4);
  ASSERT_TRUE(Do(riku, ESkillName::AttackZombie));
  riku.Step(Busy);
  EXPECT_TRUE(riku.GetApp().Scenes().FindFirst<ZombieController>()->IsPurified());
  EXPECT_EQ(rikus.CurrentPower.Value(), 100);
}

TEST_F(HalloweenPlayerTest, AnothersHitPurifiesMyZombieButCostsMeNothing) {
  Visitor& mio = Enter();
  Visitor& riku = Enter({.Name = "リク"});
  NetworkAvatarModel& mioForRiku = WaitToSee(riku, mio);
  const ScoreManager &mios = PutGame(mio, 100), &rikus = PutGame(riku, 100);
  for (Visitor* who : {&mio, &riku}) PutZombie(*who, mio.Position() + Vector3{0, 0, 1.2f});
  ASSERT_TRUE(Do(mio, ESkillName::AttackZombie));
  const Animator& mioSeen = *mioForRiku.Character()->CharacterAvatar->Animator;
  // Riku must also see the motion of the attack and not only what comes of it.
  EXPECT_SOON(riku, mioSeen.CurrentState().Name == "Attack");
  riku.Step(Busy);
  EXPECT_FALSE(Do(mio, ESkillName::AttackZombie)) << "it is on its way home already";
  // A zombie that is done may already be destroyed, so a missing one counts like a dead one.
  const auto isPurified = [](Visitor& who) {
    const auto* zombie = who.GetApp().Scenes().FindFirst<ZombieController>();
    return !zombie || zombie->IsDead.Value();
  };
  riku.Until([&] { return isPurified(riku) && isPurified(mio); }, "both zombies to go", 15);
  // The hit uses up the whole 100 of the one who made it. Riku's zombie goes as well, but Riku's
  // power is untouched.
  EXPECT_EQ(mios.CurrentPower.Value(), 0);
  EXPECT_EQ(rikus.CurrentPower.Value(), 100);
}

// On the street itself, without its zombies.
TEST_F(HalloweenPlayerTest, WhoIsHitOnABenchGetsUpForGood) {
  constexpr std::int32_t street = 50101;
  Out.SetCityHour(19);
  Visitor& mio = Arrive({}, street);
  // Without the game no round runs that could end or interfere during the test.
  mio.In([] { Destroy(RubbishGame::Instance()->Owner()); });
  InteractableSeat& seat = Nearest<InteractableSeat>(mio);
  // The hit comes once while the player sits still and once in the middle of getting up.
  for (const bool isGettingUp : {false, true}) {
    Use(mio, seat);
    mio.Until([&] { return mio.Player()->MotionController()->IsSit(); }, "the seat", 5);
    mio.Step(1);
    if (isGettingUp) {
      // The key is held for 0.2 seconds, enough to begin getting up. The assertion below makes
      // sure that the seat has not been left yet when the hit comes.
      mio.In([] { Input::Current().FeedKey(Key::W, true); });
      mio.Step(0.2);
      mio.In([] { Input::Current().FeedKey(Key::W, false); });
      ASSERT_TRUE(mio.Player()->IsObjectInteracting());
    }
    ASSERT_TRUE(Do(mio, ESkillName::TakeDamage));
    EXPECT_SOON(mio, CanMove(mio));
    // The hit must end the sitting as well. Otherwise the player could move but would still belong
    // to the seat.
    EXPECT_FALSE(mio.Player()->IsObjectInteracting());
    EXPECT_EQ(State(mio), HalloweenPlayer::CLEAN);
    // A player who was just hit is spared for a while, so without this pause the hit of the second
    // turn could be refused.
    mio.Step(3);
  }
}

}  // namespace
}  // namespace Zorvan
