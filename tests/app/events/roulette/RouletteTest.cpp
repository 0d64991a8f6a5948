/*
 * Has several visitors share two roulettes and checks that all of them end with the same wheel and
 * the same theme. One app spins, and the others follow over the realtime connection or learn the
 * result when they arrive. Two readings are compared throughout: the theme written on the
 * roulette, and the one in the slot that the wheel itself points to. The tests also break spins
 * off, cut lines, send results from the wrong player and check that camera, menu and player are
 * free again.
 */
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/emote/EffectController.h"
#include "app/core/MainSystem.h"
#include "app/events/EventsTexts.h"
#include "app/events/roulette/InteractableRoulette.h"
#include "app/events/roulette/NetworkRouletteModel.h"
#include "app/masterdata/controllers/MasterTalkThemeController.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/social/links/DeeplinkNavigator.h"
#include "app/text/UserLanguage.h"
#include "city/relay/Relay.h"
#include "engine/input/Input.h"
#include "engine/realtime/transport/MemoryNetwork.h"
#include "engine/render/Renderer.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/Soon.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"
#include "tour/ThingSteps.h"

namespace Zorvan {
namespace {

// These match the rows added below, where the same places stand in thousandths.
constexpr Vector3 First{0, 0, 6}, Second{8, 0, 6};

// Two of them stand in the square.
void AddRoulettes(AllMasterdata& master) {
  MasterTalkTheme row = master.MasterTalkThemes[0];
  row.AreaId = 900;
  row.RotationY = 180000;
  row.Y = 1420;
  row.Z = 6000;
  for (const int x : {0, 8000}) {
    // Gives the ids 5000 and 13000. The text added after the loop is named for the first of them,
    // so that one has a known English question.
    row.Id = 5000 + x;
    row.X = x;
    master.MasterTalkThemes.Add(row);
  }
  master.MasterBasicText.Add({.Id = 5000,
                              .Name = "TalkTheme5000",
                              .Value = row.StartText,
                              .ValueEn = "Spin the wheel?"});
}

class RouletteTest : public PlaceTest {
 protected:
  RouletteTest() : PlaceTest(AddRoulettes) {}

  static InteractableRoulette& Roulette(Visitor& visitor, Vector3 place = First) {
    return Nearest<InteractableRoulette>(visitor, place);
  }
  static Quaternion Wheel(Visitor& visitor, Vector3 place = First) {
    return Roulette(visitor, place).Owner()->FindDescendant("wheel")->Rotation();
  }
  static std::string Theme(Visitor& visitor, Vector3 place = First) {
    return Roulette(visitor, place)
        .Owner()
        ->FindDescendant("judgedTalkTheme")
        ->Get<WorldText>()
        ->GetText();
  }
  // Reads the slot at the pointer, not the written result. While a wheel turns, or after a spin
  // whose result was not taken over, this can differ from Theme.
  static std::string ThemeAtPointer(Visitor& visitor, Vector3 place = First) {
    const InteractableRoulette& roulette = Roulette(visitor, place);
    const std::string slot = "theme_" + std::to_string(roulette.GetSelectedTalkThemeIndex());
    return roulette.Owner()->FindDescendant(slot)->Get<WorldText>()->GetText();
  }
  // Returns while the wheel is still turning. The wait for more than 20 degrees makes sure that
  // the spin has really begun and was not merely asked for.
  static void BeginSpin(Visitor& visitor, Vector3 place = First) {
    UseFrom(visitor, Roulette(visitor, place), place - Vector3{0, 0, 1.5f});
    const Quaternion before = Wheel(visitor, place);
    visitor.Until([&] { return Quaternion::Angle(Wheel(visitor, place), before) > 20; },
                  "the wheel to turn", 5);
  }
  // Returns with the theme still open on the screen; tap okButton before the visitor is to do
  // anything else.
  static void Spin(Visitor& visitor, Vector3 place = First) {
    BeginSpin(visitor, place);
    visitor.WaitForText(Texts::TalkThemeText());
    AwaitRest(visitor);
  }
  // Runs inside the visitor's app, since the main system belongs to the app that is current.
  static bool LooksAtTheWheel(Visitor& visitor) {
    return visitor.In([] {
      return MainSystem::Instance()->CharacterCameraManager->Mode() == CharacterCameraMode::Custom;
    });
  }
  // What a spin takes from a player and must return however it ends: the camera, the menu and the
  // freedom to use other things.
  static void ExpectAllGivenBack(Visitor& visitor) {
    EXPECT_FALSE(LooksAtTheWheel(visitor));
    EXPECT_TRUE(visitor.CanPress(MenuButton));
    EXPECT_FALSE(visitor.Player()->IsObjectInteracting());
  }
};

TEST_F(RouletteTest, AllSeeTheWheelTurnAndReadTheSameTheme) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  BeginSpin(mio);
  EXPECT_TRUE(LooksAtTheWheel(mio));
  EXPECT_FALSE(mio.CanPress(MenuButton));
  // Going back must not end a spin; the theme is still awaited below.
  mio.PressBack();
  const Quaternion seen = Wheel(riku);
  EXPECT_SOON(riku, Quaternion::Angle(Wheel(riku), seen) > 20);

  mio.WaitForText(Texts::TalkThemeText());
  AwaitRest(mio);
  const std::string theme = ThemeAtPointer(mio);
  EXPECT_TRUE(mio.IsTextShown(theme));
  EXPECT_EQ(Theme(riku), theme);
  EXPECT_LT(Quaternion::Angle(Wheel(riku), Wheel(mio)), 0.2f);
  // Only the one who spins has the camera led to the wheel; those who watch keep their own.
  EXPECT_FALSE(LooksAtTheWheel(riku));

  mio.Tap("okButton");
  mio.WaitUntilReady(MenuButton);
  EXPECT_EQ(Theme(mio), theme);
  ExpectAllGivenBack(mio);
}

TEST_F(RouletteTest, TheKeyThatTurnsTheWheelAlsoClosesItsTheme) {
  Visitor& mio = Arrive();
  Spin(mio);
  // The F key that asks for a spin must be accepted as an answer here too, without a tap on the
  // button.
  mio.In([] { Input::Current().FeedKey(Key::F, true); });
  mio.WaitUntilGone("okButton", 2);
}

TEST_F(RouletteTest, WhoComesLateFindsEachWheelAsItStandsAndSeesTheSpinThatGoesOn) {
  Visitor& mio = Arrive();
  const auto spin = [&](Vector3 place) {
    Spin(mio, place);
    mio.Tap("okButton");
    AwaitRest(mio);
  };
  spin(First);
  // Chance may stop both at the same theme.
  do {
    // With both wheels at the same angle, a newcomer who mixed them up would go unnoticed, so the
    // second is spun until they differ by at least a degree.
    spin(Second);
  } while (Quaternion::Angle(Wheel(mio, First), Wheel(mio, Second)) < 1);
  Visitor& riku = Arrive({.Name = "リク"});
  riku.Step(1);
  for (const Vector3 place : {First, Second}) {
    EXPECT_LT(Quaternion::Angle(Wheel(riku, place), Wheel(mio, place)), 0.2f);
    EXPECT_EQ(Theme(riku, place), Theme(mio, place));
  }

  // The master need not be the one who spins; a slower clock makes the wheel turn for long.
  BeginSpin(riku, Second);
  // At 0.05 a second of the spin lasts twenty, long enough for a third visitor to arrive while it
  // goes on.
  riku.In([] { App::Current().Time().TimeScale = 0.05; });
  Visitor& yuna = Arrive({.Name = "ユナ"});
  yuna.Step(1);
  const Quaternion seen = Wheel(yuna, Second);
  EXPECT_SOON(yuna, Quaternion::Angle(Wheel(yuna, Second), seen) > 10);
  // Back to full speed, or the theme would take twenty times as long to come.
  riku.In([] { App::Current().Time().TimeScale = 1; });
  riku.WaitForText(Texts::TalkThemeText());
  for (Visitor* other : {&mio, &yuna})
    EXPECT_SOON(*other, Theme(*other, Second) == ThemeAtPointer(riku, Second));
}

TEST_F(RouletteTest, NoStarsOfADancerHideTheWheelWithoutTheDancer) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  BeginSpin(mio);
  // Mio uses the wheel from z 4.5 and it stands at z 6, so a dancer at z 5.5 is right in her view.
  riku.StandAt(First + Vector3{0.2f, 0, -0.5f}, 180);
  riku.Step(0.5);
  riku.In([&] { riku.Player()->EmoteExecute(7); });
  // Throws if there is no effect at all; otherwise stars that never came would pass for stars that
  // are hidden.
  const auto seesStars = [&] {
    const auto* effect = mio.GetApp().Scenes().FindFirst<EffectController>();
    if (!effect) throw DriveError("there are no stars");
    return std::ranges::any_of(effect->Owner()->AllInChildren<Renderer>(), &Renderer::IsVisible);
  };
  mio.WaitForText(Texts::TalkThemeText());
  AwaitRest(mio);
  EXPECT_FALSE(seesStars());
  mio.Tap("okButton");
  // They are hidden only while the wheel is being looked at, and must come back once the theme is
  // closed.
  EXPECT_SOON(mio, seesStars());
}

TEST_F(RouletteTest, TheSameThemeAndQuestionShowInAnotherLanguage) {
  Visitor& mio = Arrive();
  Spin(mio);
  mio.Tap("okButton");
  AwaitRest(mio);
  const std::string before = Theme(mio);
  mio.In([] { UserLanguage().Set(SystemLanguage::English); });
  // The label has to be written anew when the language changes, and still agree with the slot, so
  // the slots must change too.
  EXPECT_NE(Theme(mio), before);
  EXPECT_EQ(Theme(mio), ThemeAtPointer(mio));
  EXPECT_EQ(Roulette(mio).ConfirmMessage(), "Spin the wheel?");
}

// The wheel has other themes each week; it begins on Monday morning in the city.
TEST_F(RouletteTest, WhoHasStayedFromLastWeekReadsTheSameThemeAsANewcomer) {
  // The new week begins between this time and the one set below, while Mio stays in the place.
  Out.SetTime(DateTime(2026, 4, 5, 19, 0, 0, 0, DateTime::Kind::Utc));
  Visitor& mio = Arrive();
  const std::string before = Theme(mio);
  Out.SetTime(DateTime(2026, 4, 5, 20, 1, 0, 0, DateTime::Kind::Utc));
  Visitor& riku = Arrive({.Name = "リク"});
  // First make sure that the themes did change; only then does the equality show that Mio's wheel
  // was renewed without her leaving.
  EXPECT_NE(Theme(riku), before);
  EXPECT_EQ(Theme(riku), Theme(mio));
  Spin(mio);
  EXPECT_EQ(Theme(riku), ThemeAtPointer(mio));
}

TEST_F(RouletteTest, ASpinCountsAlsoWhereNobodySawIt) {
  Visitor& mio = Arrive();
  Visitor& riku = Out.SignIn({.Name = "リク"});
  // Set after both have signed in and before Riku enters, so this answer is still outstanding
  // while Riku is in the place and spinning.
  Town().Script().Always("/character/getProfileDetail", CityScript::Late(60));
  riku.GoTo(TestPlace);
  Spin(mio);
  // Remembered so that Riku can spin until something else comes up; an equal theme could not show
  // whose spin Mio sees.
  const std::string old = ThemeAtPointer(mio);
  // One of eight comes up again now and then.
  do {
    Spin(riku);
    riku.Tap("okButton");
    AwaitRest(riku);
  } while (Theme(riku) == old);
  // Spin left Mio's theme open all this time. Once it is closed, her wheel must show the newer
  // spin and not return to her own.
  mio.Tap("okButton");
  mio.Step(1);
  EXPECT_EQ(Theme(mio), Theme(riku));
  EXPECT_EQ(ThemeAtPointer(mio), ThemeAtPointer(riku));
}

TEST_F(RouletteTest, CameraAndControlsComeBackWhateverEndsTheSpin) {
  Visitor& mio = Arrive();
  // The last way takes a roulette away for good in each of its two rounds, so it has to stay at
  // the end.
  const std::pair<const char*, std::function<void()>> ends[] = {
      {"made to stop", [&] { mio.In([&] { Roulette(mio).TryFinish(mio.Player()); }); }},
      {"the connection is lost", [&] { Town().Relay().DropAll(); }},
      {"the place is left", [&] { mio.GoTo(TestPlace); }},
      {"the roulette goes", [&] { mio.In([&] { Destroy(Roulette(mio).Owner()); }); }}};
  for (const auto& [name, end] : ends) {
    for (const bool isReading : {false, true}) {
      SCOPED_TRACE(std::string(name) + (isReading ? " while reading" : " while it turns"));
      // Making it stop is tried only while the wheel turns.
      if (isReading && std::string_view(name) == "made to stop") continue;
      // Once the first is gone.
      const bool isFirstThere = (Roulette(mio).Owner()->Position() - First).Length() < 2;
      const Vector3 place = isFirstThere ? First : Second;
      isReading ? Spin(mio, place) : BeginSpin(mio, place);
      end();
      mio.Step(8);
      ExpectAllGivenBack(mio);
      // After the very last round no roulette is left whose wheel could be read.
      if (mio.GetApp().Scenes().FindAll<InteractableRoulette>().empty()) continue;
      const Quaternion rest = Wheel(mio, Second);
      mio.Step(0.2);
      EXPECT_EQ(Wheel(mio, Second), rest);
    }
  }
}

TEST_F(RouletteTest, ANoticeThatIsTappedDuringASpinLeadsOn) {
  Visitor& mio = Arrive();
  // The two cases differ in who closes the theme: during the turning the visitor still gets to
  // read and close it, while an open one makes way by itself.
  for (const bool isReading : {false, true}) {
    isReading ? Spin(mio) : BeginSpin(mio);
    mio.In([] {
      DeeplinkNavigator::TryNavigateAsync(DeeplinkNavigator::RequestTargetType::ItemBox).Forget();
    });
    // Who has the theme before their eyes has read it.
    if (!isReading) {
      mio.WaitForText(Texts::TalkThemeText());
      mio.Tap("okButton");
    }
    // The item box was asked for during the spin and must not be forgotten; it is open by now in
    // both cases.
    mio.Tap("ItemBoxView(Clone)/backButton");
    mio.WaitUntilGone("ItemBoxView(Clone)");
    ExpectAllGivenBack(mio);
  }
}

TEST_F(RouletteTest, AnAbortedSpinHasNoThemeAndANewerOneStays) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  const std::string before = Theme(riku);
  // First an abort before any result is known, then one after the other players have already been
  // told a result.
  for (const bool hasResult : {false, true}) {
    BeginSpin(mio);
    mio.In([&] {
      // The others hear of one, and the city does not.
      if (hasResult)
        mio.Player()->Get<NetworkRouletteModel>()->RPC_SetResult(3, Quaternion::Identity());
      Roulette(mio).TryFinish(mio.Player());
    });
    mio.Step(5);
  }
  Visitor& yuna = Arrive({.Name = "ユナ"});
  yuna.Step(1);
  for (Visitor* one : {&mio, &riku, &yuna}) {
    // Someone who was there and someone who came later must agree, in the writing as well as in
    // the position of the wheel.
    EXPECT_EQ(Theme(*one), before);
    EXPECT_EQ(ThemeAtPointer(*one), before);
  }

  Spin(mio);
  const std::string old = ThemeAtPointer(mio);
  // Riku's result has to differ from the one Mio is still reading, or it would not show which of
  // them won.
  do {
    Spin(riku);
    riku.Tap("okButton");
    AwaitRest(riku);
  } while (Theme(riku) == old);
  // A newer spin by someone else must not change the theme that Mio has open; it takes effect on
  // her side when she closes it.
  EXPECT_TRUE(mio.IsTextShown(old));
  mio.Tap("okButton");
  mio.Step(1);
  EXPECT_EQ(Theme(mio), Theme(riku));
}

TEST_F(RouletteTest, WhatTheWheelComesToOverADeadLineHoldsForAll) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  const std::string before = Theme(mio);
  NetworkWeather& line =
      mio.In([]() -> NetworkWeather& { return MemoryNetwork::Current().Weather(); });
  // Repeated until the wheel comes to something new. If it stopped at the old theme, nobody could
  // tell whether the result was kept.
  do {
    BeginSpin(mio);
    // Cut only once the wheel turns, so the spin was granted but its end happens without a
    // connection.
    line.IsCut = true;
    mio.WaitForText(Texts::TalkThemeText());
    mio.Until([&] { return !mio.IsTextShown(Texts::TalkThemeText()); }, "the lost line", 20);
    line.IsCut = false;
    // While she is away there is no player object, so its return shows that she is back in the
    // place.
    mio.Until([&] { return mio.Player(); }, "her return", 20);
    mio.Step(3);
  } while (ThemeAtPointer(mio) == before);
  // Riku saw no end of this spin, yet must show the theme that Mio's wheel came to while she was
  // cut off.
  for (Visitor* one : {&mio, &riku}) EXPECT_EQ(Theme(*one), ThemeAtPointer(mio));
}

// Everybody is told then how all stands.
TEST_F(RouletteTest, WhoeverComesBackLeavesAWheelAloneThatJustComesToRest) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  Quaternion rest;
  // Stores the present rotation and compares it with the one from the call before. Two equal
  // readings mean rest, and the variable then holds the resting rotation for the check at the end.
  const auto isAtRest = [&] { return std::exchange(rest, Wheel(mio)) == Wheel(mio); };
  while (true) {
    BeginSpin(mio);
    mio.Until(isAtRest, "the wheel's rest", 6);
    // What is wanted is the short moment when the wheel stands still but the label still has the
    // old theme. If the same theme came up again that moment cannot be seen, so close it and spin
    // once more.
    if (ThemeAtPointer(mio) != Theme(mio)) break;
    mio.Tap("okButton");
    AwaitRest(mio);
  }
  // Sends the state of things as it is sent to somebody who comes back, with a 0 for this wheel,
  // at the moment when Mio's spin is not yet finished.
  riku.In([&] {
    const ReplicatedObjectId body = riku.Player()->Get<NetworkAvatarModel>()->Id();
    const std::map<std::int32_t, std::int32_t> known{{Roulette(riku).InteractableId, 0}};
    LiveCustomEvent::InvokeInteractableStateResponseEvent(body, known, 100);
  });
  mio.WaitForText(Texts::TalkThemeText());
  // The message must neither take the theme from Mio nor move the wheel that has just stopped.
  EXPECT_EQ(Wheel(mio), rest);
}

TEST_F(RouletteTest, AWheelGrantedUnderTheNextQuestionIsTheOnlyOneTurned) {
  Visitor& idle = Arrive({.Name = "るす"});
  Visitor& riku = Arrive({.Name = "リク"});
  // Somebody else answers in the end.
  idle.In([&] { Destroy(&Nearest<InteractableObjectManager>(idle)); });
  UseFrom(riku, Roulette(riku), First - Vector3{0, 0, 1.5f});
  riku.StandAt(Second - Vector3{0, 0, 1.5f}, 0);
  riku.Step(1);
  riku.In([] { Input::Current().FeedKey(Key::F, true); });
  riku.WaitUntilReady("okButton");
  // The question for the second wheel must be open before the first is granted. Without this order
  // the test would not reach the case it is about, so it stops here.
  ASSERT_FALSE(riku.Player()->IsObjectInteracting());
  riku.Until([&] { return riku.Player()->IsObjectInteracting(); }, "the first to be granted", 5);
  // Says yes to the second question although the first wheel is already Riku's; the yes must not
  // give Riku a second one.
  riku.Tap("okButton");
  riku.Step(1);
  EXPECT_EQ(Roulette(riku).User().Get(), riku.Player().Get());
  EXPECT_FALSE(Roulette(riku, Second).User());
}

TEST_F(RouletteTest, NobodySpeaksForAnotherPlayerOrTheMaster) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  Visitor& liar = Arrive({.Name = "うそつき"});
  const ReplicatedObjectId ofRiku = riku.Player()->Get<NetworkAvatarModel>()->Id();
  BeginSpin(mio);
  const ReplicatedObjectId ofMio = mio.Player()->Get<NetworkAvatarModel>()->Id();
  const std::string before = Theme(riku);
  const Quaternion other = Wheel(riku, Second);
  liar.In([&] {
    // The liar's app has its own copy of Mio's model. A result sent through that copy must not
    // pass for Mio's.
    for (auto* model : liar.GetApp().Scenes().FindAll<NetworkRouletteModel>()) {
      if (model->Id() == ofMio) model->RPC_SetResult(5, Quaternion::Identity());
    }
    // Here the liar tells Riku how the second wheel stands, with a slot and an angle that differ
    // from the true ones.
    LiveCustomEvent::InvokeRouletteStateResponseEvent(ofRiku, Roulette(liar, Second).InteractableId,
                                                      5, Quaternion::FromEuler({0, 180, 99}));
  });
  // Long enough for the messages to arrive, but short so that Mio's own spin does not end
  // meanwhile and change the theme rightly.
  riku.Step(0.3);
  EXPECT_EQ(Theme(riku), before);
  EXPECT_EQ(Wheel(riku, Second), other);
}

}  // namespace
}  // namespace Zorvan
