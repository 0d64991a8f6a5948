/*
 * Runs the cheering balloon and the floating light through their timed changes, and reads the
 * results from material values, particle counts and pixels. The balloon fixture keeps references
 * into one instantiated thing, so its fields must be set up in the order they are declared. Each
 * wait is chosen against the durations written in the thing's text.
 */
#include "app/world/effects/FxCheersBalloonController.h"
#include "app/world/effects/FxFragmentLight.h"
#include "tests/app/world/effects/EffectsTest.h"

namespace Zorvan {
namespace {

class BalloonTest : public EffectsTest {
 protected:
  FxCheersBalloonController* _fx = Make<FxCheersBalloonController>(R"(FxCheersBalloonController
object balloonRenderer
  MeshRenderer shape=sphere shader=Unlit color=#ff0000
    material keywords=_ALPHABLEND_ON
object textRenderer
  WorldText text=Yeah
object expansionFx
  ParticleSystem loop=false playOnStart=false duration=0.1 emissionRate=0 bursts=40 startLifetime=3 startSize=0.2 startSpeed=4
)");
  Material& _skin = *_fx->GetInChildren<MeshRenderer>()->OwnMaterial();
  SceneObject& _text = *_fx->Owner()->FindChild("textRenderer");
  ParticleSystem& _confetti = *_fx->GetInChildren<ParticleSystem>();
};

TEST_F(BalloonTest, ItAppearsSwellsAndBurstsIntoConfettiAndText) {
  EXPECT_EQ(CountOf(Red), 0);
  Step(1.1);
  const int small = CountOf(Red);
  EXPECT_GT(small, 50);
  _fx->SetExpansionRatio(0.5f, false);
  EXPECT_FLOAT_EQ(_skin.GetFloat("_Expansion"), 1.5f);
  EXPECT_GT(CountOf(Red), small * 1.4);

  _fx->SetExpansionRatio(1, true);
  const Task<> burst = _fx->StartBurstAsync(0.5f);
  Step(0.6);
  EXPECT_FLOAT_EQ(_skin.GetFloat("_Expansion"), 9);
  EXPECT_EQ(_skin.MainColor().A, 0);
  // Half of the 40 particles in the text, as the burst was started with 0.5.
  EXPECT_EQ(_confetti.ParticleCount(), 20);
  Step(2.2);
  EXPECT_FLOAT_EQ(_text.LocalScale().X, 0.5f);
  EXPECT_LT(_text.Forward().Z, -0.99f);
  EXPECT_EQ(_text.Get<Renderer>()->OwnMaterial()->MainColor(), Red.WithAlpha(0));
  // By now 2.8 seconds have passed, less than the confetti's lifetime of 3, so the task must wait.
  // The next step brings the total to 3.6, enough even for confetti released late in the first
  // 0.6.
  EXPECT_TRUE(burst.IsPending()) << "confetti is still falling";
  Step(0.8);
  EXPECT_FALSE(burst.IsPending());
}

TEST_F(BalloonTest, TheConfettiIsScaledWithinLimits) {
  _fx->SetParticleBurstRatio(0.05f);
  // Plain scaling by 0.05 would give 2 particles, a size of 0.01 and a speed of 0.2. Lower limits
  // raise these to 4, 0.1 and 0.3.
  EXPECT_EQ(_confetti.Bursts[0].MaxCount, 4);
  EXPECT_FLOAT_EQ(_confetti.StartSize.Max, 0.1f);
  EXPECT_FLOAT_EQ(_confetti.StartSpeed.Min, 0.3f);
  _fx->SetParticleBurstRatio(2);
  // A ratio above 1 is held at the values written in the text.
  EXPECT_EQ(_confetti.Bursts[0].MaxCount, 40);
  EXPECT_FLOAT_EQ(_confetti.StartSpeed.Max, 4);
}

TEST_F(BalloonTest, ACancelledBurstEndsAtOnceAndThePreviewKeepsAllConfetti) {
  CancelSource source;
  const Task<> burst = _fx->StartBurstAsync(1, source.Token());
  Step(0.4);
  source.Cancel();
  const float expansion = _skin.GetFloat("_Expansion");
  Step(1);
  EXPECT_FALSE(burst.IsPending());
  // The balloon keeps the size it had when cancelled; nothing goes on animating it.
  EXPECT_EQ(_skin.GetFloat("_Expansion"), expansion);
  EXPECT_FALSE(_confetti.IsPlaying());

  _text.SetRotation({});
  _fx->SetExpansionRatio(0.2f, false);
  _fx->StartBurstShopPreview();
  Step(0.6);
  // All 40 are released whatever the expansion ratio of 0.2, and the text keeps the rotation it
  // was just given, unlike in a real burst.
  EXPECT_EQ(_confetti.ParticleCount(), 40);
  EXPECT_GT(_text.Forward().Z, 0.99f);
  // Destroyed in the middle of the preview, whose remaining steps must cope with that.
  Destroy(_fx->Owner());
  Step(3);
}

TEST_F(EffectsTest, AFragmentLightDimsAndLightsUpWhileItGoesOnFloating) {
  auto* light = Make<FxFragmentLight>(
      R"(FxFragmentLight cubeBaseTrans=cube cubeTrans=cube cubeRenderer=cube rotateSpeed=0,0,1 floatSpeed=1 floatLength=0.5
object cube scale=3
  MeshRenderer shape=cube shader=Unlit color=#00ff00
object fxParticles at=0,20,0
  ParticleSystem emissionRate=7
)");
  const SceneObject& cube = *light->Owner()->FindChild("cube");
  light->TurnOff();
  Step(1.1);
  EXPECT_TRUE(Shows({}, Black));
  EXPECT_EQ(light->GetInChildren<ParticleSystem>()->ParticleCount(), 0);
  // One degree fifty times a second makes 1.1 * 50 = 55; the tolerance allows for about one turn
  // more or less.
  EXPECT_NEAR(cube.EulerAngles().Z, 55, 1.1f);
  // The height follows the clock itself, so it is the same whether the light is on or off.
  EXPECT_NEAR(cube.Position().Y, 0.5f * std::sin(App::Current().Time().RealTime()), 0.02f);
  light->TurnOn();
  Step(1.1);
  EXPECT_TRUE(Shows({}, Green));
  // Seven a second for 1.1 seconds is 7.7, of which 7 are whole.
  EXPECT_EQ(light->GetInChildren<ParticleSystem>()->ParticleCount(), 7);
}

}  // namespace
}  // namespace Zorvan
