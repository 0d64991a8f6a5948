/*
 * Puts two screen effects over a white card and checks that each takes part in a frame only when
 * it has a material with some strength.
 */
#include "app/world/effects/post/ScreenEffectFeature.h"
#include "engine/render/RenderSettings.h"
#include "engine/render/frame/Frame.h"
#include "tests/engine/render/RenderTest.h"

namespace Zorvan {
namespace {

using ScreenEffectTest = RenderTest;

TEST_F(ScreenEffectTest, BothEffectsChangeThePictureButOnlyWithAMaterialThatHasStrength) {
  Card({}, 5, White);
  const auto distortion = std::make_shared<DistortionEffectFeature>();
  const auto glitch = std::make_shared<GlitchEffectFeature>();
  RenderSettings::Current().Features = {distortion, glitch};
  EXPECT_TRUE(Eye->Record()->Effects.empty());
  distortion->material = Material::Create("Distortion");
  glitch->material = Material::Create("Glitch");
  distortion->Create();
  glitch->Create();
  // The materials are there now, but their strength is still zero, so no pass is recorded.
  EXPECT_TRUE(Eye->Record()->Effects.empty());

  EXPECT_GT(ChangedBy([&] { distortion->material->SetFloat("_Distortion", 1); }), 100);
  EXPECT_GT(ChangedBy([&] { glitch->material->SetFloat("_Strength", 1); }), 100);
  // Glitch comes first although distortion is listed first, so the list does not set the order.
  EXPECT_EQ(Eye->Record()->Effects.front().Look->Kind, ShaderKind::Glitch);
  Eye->PostProcessing = false;
  // With post-processing off the card is untouched: 50 by 50 pixels.
  EXPECT_EQ(CountOf(White), 2500);
}

}  // namespace
}  // namespace Zorvan
