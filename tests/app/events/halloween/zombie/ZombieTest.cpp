#include <map>

#include "app/avatar/character/LiveCharacter.h"
#include "app/core/MainSystem.h"
#include "app/events/halloween/player/MiniGamePlayerController.h"
#include "app/events/halloween/zombie/ZombieController.h"
#include "app/events/halloween/zombie/ZombieFactory.h"
#include "app/events/halloween/zombie/ZombieSpawnPoint.h"
#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/WorldText.h"
#include "engine/scene/Thing.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/Soon.h"
#include "tour/HalloweenSteps.h"

namespace Zorvan {
namespace {

// Ids of rows that are made up below, except Unknown, which gets no row at all.
constexpr std::int32_t Quick = 90, Mute = 91, Invisible = 92, Unknown = 93;

void AddZombies(AllMasterdata& master) {
  MasterHalloween2023Zombie row = master.MasterHalloween2023Zombies[0];
  row.Id = Quick;
  row.ZombieMovingSpeedNormal = row.ZombieMovingSpeedChase = 1000;
  row.WaitTime = 2999;
  // The sight test leans on these two values: somebody 5.8 away at 58 degrees has to be seen, but
  // not at 6.1 straight ahead nor at 62 degrees to either side.
  row.SightDistance = 36000;
  row.SightAngle = 6099;
  row.ChaseTime = 20000;
  master.MasterHalloween2023Zombies.Add(row);
  // The same row is changed further each time, so Mute keeps the speed and sight of Quick, and
  // Invisible also has the lost sounds and the text group of Mute.
  row.Id = Mute;
  row.VoiceAddress1 = row.VoiceAddress3 = "Ingame/Sound/lost.ogg";
  row.Halloween2023ZombiePurificationTextGroupId = 999;
  master.MasterHalloween2023Zombies.Add(row);
  row.Id = Invisible;
  row.AssetId = "Ingame/Zombie/lost";
  master.MasterHalloween2023Zombies.Add(row);
}

// Counts what would hurt.
class Victim : public MiniGamePlayerController {
 public:
  void Init(Ref<LiveCharacter>) override {}
  bool ActiveSkill(ESkillName skill) override {
    // Adds one for TakeDamage and nothing for any other skill.
    Hits += skill == ESkillName::TakeDamage;
    return true;
  }
  std::string GetAssetAddress(std::int32_t) override { return {}; }

  int Hits = 0;
};

class ZombieTest : public PlaceTest {
 protected:
  ZombieTest() : PlaceTest(AddZombies) {
    Out.SetCityHour(19);
    // The zombie looks north from the origin, so this place is behind it and far out of reach.
    Mio.StandAt({0, 0, -30});
  }

  // One that stands at the origin and looks north.
  Ref<ZombieController> Wake(std::int32_t id, const std::string& more = "") {
    // Writes the scene as text: a factory, a spawn point with the wanted id, and whatever a test
    // adds, such as a route. Any lines in more must bring their own indentation.
    const auto lines = "object zombies\n  ZombieFactory\nobject start\n  ZombieSpawnPoint id=" +
                       std::to_string(id) + "\n" + more;
    Mio.In([&] { _street = Thing::FromFile(lines, "street.thing")->Instantiate(); });
    return Mio.Await([] {
      return ZombieFactory::Instance()->GenerateAsync(
          App::Current().Scenes().FindFirst<ZombieSpawnPoint>(), {});
    });
  }
  // The old street has to go before the next Wake, which takes the first spawn point it finds and
  // could otherwise pick the old one.
  void Clear() {
    Mio.In([&] { Destroy(_street.Get()); });
    Mio.StandAt({0, 0, -30});
    Mio.Step(.1);
  }
  Victim& MakeVictim() {
    return *Mio.In([&] {
      auto* victim = Mio.Player()->Owner()->Add<Victim>();
      // Puts the counter in the place of the player's mini game controller, so that a strike ends
      // up in its ActiveSkill.
      Mio.Player()->Get<LiveCharacter>()->InitMiniGamePlayerController(victim);
      return victim;
    });
  }
  void WaitForState(const ZombieController& zombie, const char* state, double seconds = 10) {
    Mio.Until([&] { return StateOf(zombie) == state; }, state, seconds);
  }
  static AnimatorName StateOf(const ZombieController& zombie) {
    return Model(zombie).Get<Animator>()->CurrentState().Name;
  }
  static SceneObject& Model(const ZombieController& zombie) {
    // The model is found through its hips bone, whose parent carries the animator.
    return *zombie.Owner()->FindDescendant("hips")->Parent();
  }

  Visitor& Mio = Arrive();

 private:
  Ref<SceneObject> _street;
};

TEST_F(ZombieTest, ARouteIsWalkedRoundOrThereAndBack) {
  const std::map<char, Vector3> places{{'a', {0, 0, 1}}, {'b', {0, 0, 5}}, {'c', {4, 0, 3}}};
  // Seven stops are enough to tell the two apart: a loop goes from c on to a, while the other way
  // turns round at c and again at a.
  for (const auto& [isLoop, expected] : {std::pair("true", "abcabca"), {"false", "abcbabc"}}) {
    const Ref<ZombieController> zombie =
        Wake(Quick, "object way\n  ZombieRoute positionList=a;b;c isLoop=" + std::string(isLoop) +
                        "\n  object a at=0,0,1\n  object b at=0,0,5\n  object c at=4,0,3\n");
    std::string visited;
    const auto hasVisitedAll = [&] {
      for (const auto& [name, place] : places) {
        const bool isThere = Vector3::Distance(zombie->Owner()->Position(), place) < .4f;
        // A place is noted only if it isn't the last one noted, so standing there over several
        // looks counts once.
        if (isThere && !visited.ends_with(name)) visited += name;
      }
      return visited.size() == 7;
    };
    Mio.Until(hasVisitedAll, "seven waypoints");
    EXPECT_EQ(visited, expected);
    Clear();
  }
}

TEST_F(ZombieTest, WhoStaysIsHitAndWhoStepsAsideIsMissed) {
  const Victim& mio = MakeVictim();
  for (const bool stepsAside : {false, true}) {
    const Ref<ZombieController> zombie = Wake(Quick);
    Mio.StandAt({0, 0, 5}, 180);
    WaitForState(*zombie, "prepare");
    EXPECT_EQ(zombie->Target(), Mio.Player()->Owner());
    // One step behind its back, after the strike has been prepared but before it lands.
    if (stepsAside) Mio.StandAt(zombie->Owner()->Position() - zombie->Owner()->Forward());
    Mio.Until([&] { return !zombie->Target(); }, "the end of the strike", 5);
    // Still 1 in the second pass: the hit is from the first, and stepping aside must not add
    // another.
    EXPECT_EQ(mio.Hits, 1) << stepsAside;
    WaitForState(*zombie, "idle", 2);
    // It is tired now, and sees nobody for two seconds.
    Mio.StandAt(zombie->Owner()->Position() + zombie->Owner()->Forward() * 3);
    // Three steps ahead is well within its sight, so staying idle shows that it is the tiredness
    // that holds it back.
    Mio.Step(.8);
    EXPECT_EQ(StateOf(*zombie), "idle");
    Clear();
  }
}

TEST_F(ZombieTest, OnlyWhoStandsInItsSightIsChasedUntilTheyAreFarAway) {
  const Ref<ZombieController> zombie = Wake(Quick);
  Mio.Step(1);
  const auto at = [](float degrees, float distance) {
    return Quaternion::FromEuler({0, degrees, 0}) * Vector3{0, 0, distance};
  };
  // In turn too far away, too far to the right, too far to the left, and behind it.
  for (const Vector3 unseen : {at(0, 6.1f), at(62, 3), at(-62, 3), at(180, 2)}) {
    Mio.StandAt(unseen);
    Mio.Step(.1);
    EXPECT_FALSE(zombie->Target()) << unseen.X << " " << unseen.Z;
  }
  Mio.StandAt(at(58, 5.8f));
  EXPECT_SOON(Mio, StateOf(*zombie) == "walk");
  EXPECT_TRUE(zombie->Target());
  // Far beyond its sight the target is dropped almost at once, and it has to come to rest within a
  // second.
  Mio.StandAt({0, 0, 20});
  Mio.Step(.1);
  EXPECT_FALSE(zombie->Target());
  WaitForState(*zombie, "idle", 1);
}

TEST_F(ZombieTest, APurifiedOneGetsItsColoursBackSaysSomethingAndFadesAway) {
  const Ref<ZombieController> zombie = Wake(1);
  Mio.Step(1);
  const auto skin = [&] {
    return Model(*zombie).FindDescendant("head_obj")->Get<Renderer>()->SharedMaterial();
  };
  Mio.In([&] {
    // All three calls are made in one go, with no frame between them, so the last one meets a
    // zombie that is already dying.
    zombie->ReceiveAttack();
    zombie->Die(false);
    // Whoever lets go of it now doesn't wake its old mind.
    zombie->ResetAfterPlayerInterrupt();
  });
  Mio.StandAt({0, 0, 3});
  Mio.Until([&] { return zombie->GetInChildren<WorldText>(); }, "its words", 3);
  EXPECT_FALSE(zombie->GetInChildren<WorldText>()->GetText().empty());
  EXPECT_LT(zombie->GetInChildren<SpriteRenderer>()->WorldBounds().Size().Length(), 3)
      << "a flash over the whole picture";
  // The words come first: at this moment the colours have not begun to return.
  EXPECT_EQ(skin()->GetFloat("_MapRatio"), 0);
  Mio.Until([&] { return skin()->GetFloat("_MapRatio") == 1; }, "its colours", 5);
  EXPECT_FALSE(zombie->Target());
  EXPECT_EQ(skin()->GetFloat("_ClipDither"), 0);
  // The time is taken when the colours are back; from there to its end it must be five seconds,
  // give or take 0.2.
  const double now = Mio.GetApp().Time().GameTime();
  Mio.Until([&] { return zombie->IsDead.Value(); }, "its end", 6);
  EXPECT_NEAR(Mio.GetApp().Time().GameTime() - now, 5, .2);
  EXPECT_EQ(skin()->GetFloat("_ClipDither"), 1);
  EXPECT_EQ(skin()->GetFloat("_FadeRatio"), 0);
}

TEST_F(ZombieTest, ItsWordsAreWholeInAnUprightWindow) {
  const Ref<ZombieController> zombie = Wake(1);
  Mio.In([&] { zombie->ReceiveAttack(); });
  Mio.StandAt({.8f, 0, .3f}, 0);
  Mio.Step(1);
  Mio.In([&] { zombie->Die(false); });
  Mio.Until([&] { return zombie->GetInChildren<SpriteRenderer>(); }, "its words", 3);
  const Vector3 middle = zombie->GetInChildren<SpriteRenderer>()->Owner()->Position();
  Mio.In([&] {
    const Camera& camera = *Camera::Main();
    // The point 0.6 to the left of the middle stands for the edge of the words. At 0 or more it is
    // inside the window; the check below 0.3 makes sure that the player stood where they could
    // have been cut off.
    const float left = camera.WorldToViewportPoint(middle - camera.Owner()->Right() * .6f).X;
    EXPECT_GE(left, 0);
    EXPECT_LT(left, .3f) << "it was not at the edge";
  });
}

TEST_F(ZombieTest, OneThatIsLetGoGoesOn) {
  const Ref<ZombieController> zombie = Wake(Quick);
  // Also one that was caught before it could begin.
  Mio.In([&] { zombie->ReceiveAttack(); });
  Mio.StandAt({0, 0, 4});
  Mio.Step(2);
  // Somebody stands four steps in front of it, and it still does nothing until it is let go.
  EXPECT_EQ(StateOf(*zombie), "idle");
  Mio.In([&] { zombie->ResetAfterPlayerInterrupt(); });
  // A strike that was under way lands on nobody, and the next one lands when its arm does.
  const Victim& mio = MakeVictim();
  const auto strike = [&] {
    Mio.Until([&] { return StateOf(*zombie) == "attack_l" || StateOf(*zombie) == "attack_r"; },
              "a strike", 9);
  };
  strike();
  Mio.In([&] { zombie->ReceiveAttack(); });
  WaitForState(*zombie, "idle", 3);
  // The strike that was broken off counts as spent, although it touched nobody, so it can't land
  // later.
  EXPECT_TRUE(zombie->AttackHit);
  Mio.In([&] { zombie->ResetAfterPlayerInterrupt(); });
  strike();
  Mio.Step(.05);
  // No hit so soon after the arm starts, which also proves that the broken strike did no harm.
  // Half a second later there has to be exactly one.
  EXPECT_EQ(mio.Hits, 0);
  Mio.Step(.5);
  EXPECT_EQ(mio.Hits, 1);
}

TEST_F(ZombieTest, OnlyOnesOwnHitCostsPowerAndTheStreetIsEmptyAfterTheRound) {
  constexpr std::int32_t street = 50101;
  Mio.GoTo(street);
  WaitForRound(Mio, RubbishGame::GameState::Play);
  const auto zombies = [&] { return Mio.GetApp().Scenes().FindAll<ZombieController>(); };
  Mio.Until([&] { return zombies().size() == 6; }, "zombies");
  const Ref<ScoreManager> score = RoundOf(Mio)->ScoreManager();
  Mio.In([&] {
    // Starting from 80 shows the difference: Die(false) leaves the power alone, and Die(true)
    // brings it down to 0.
    score->CurrentPower.Set(80);
    zombies()[0]->Die(false);
    EXPECT_EQ(score->CurrentPower.Value(), 80);
    zombies()[1]->Die(true);
    EXPECT_EQ(score->CurrentPower.Value(), 0);
    // Setting the state is enough to end the round here; the zombies have to leave because of it.
    RoundOf(Mio)->CurrentState.Set(RubbishGame::GameState::Finished);
  });
  EXPECT_SOON(Mio, zombies().empty());
}

TEST_F(ZombieTest, WhatIsMissingIsLeftOutAndNobodyWalksWithoutABody) {
  const Ref<ZombieController> mute = Wake(Mute);
  EXPECT_TRUE(mute->IsInitialized.Value());
  // The lost things are reported, exactly two of them, but the zombie is ready all the same. The
  // list is emptied before the next case.
  EXPECT_EQ(Mio.Failures.size(), 2u);
  Mio.Failures.clear();
  // Dying has to work too with a text group that its row names as 999.
  Mio.In([&] { mute->Die(false); });
  Mio.Step(3);
  Clear();
  // An id without a row must not throw, unlike a row whose model can't be loaded, which has to
  // throw and leave no zombie behind.
  Wake(Unknown);
  Mio.Step(2);
  Clear();
  EXPECT_THROW(Wake(Invisible), std::exception);
  EXPECT_TRUE(Mio.GetApp().Scenes().FindAll<ZombieController>().empty());
  Mio.Step(2);
  Mio.Failures.clear();
}

}  // namespace
}  // namespace Zorvan
