/*
 * Feeds a generated tone through an emitter and FFTHelper into a material, and checks what
 * CommonMaterialController writes there at two settings of SpectrumRate. The same material stands
 * in the three lists of the controller, so the values can be compared with each other.
 */
#include <cmath>

#include "app/live/effects/CommonMaterialController.h"
#include "app/live/effects/FFTHelper.h"
#include "engine/render/Material.h"
#include "tests/support/AppTest.h"

namespace Zorvan {

namespace {

class CommonMaterialControllerTest : public AppTest {};

TEST_F(CommonMaterialControllerTest, MaterialsFollowTheMusicAsFarAsTheRateSays) {
  SceneObject* stage = SceneObject::Create("Stage");
  stage->SetActive(false);
  auto* speaker = stage->Add<AudioEmitter>();
  // The phase lives in the lambda, so the sine goes on from one block of samples to the next
  // without a jump.
  speaker->Source().AddFilter([phase = 0.f](std::span<float> samples) mutable {
    for (float& sample : samples) sample = 0.5f * std::sin(phase += 0.2f);
  });
  auto* fft = stage->Add<FFTHelper>();
  fft->_audioSource.Set(speaker);
  fft->_sampleRatio.Set(0.5f);
  fft->_spectrumSelectPoint.Set(0.25f);
  fft->_selectRange.Set(0.125f);
  const auto material = Material::Create("Unlit");
  auto* controller = stage->Add<CommonMaterialController>();
  controller->Fft = fft;
  controller->TransitionableMaterials = controller->AudioReactiveMaterials =
      controller->AudioReactiveEffects = {material};
  controller->DefaultShapeIndex = 2;
  // At -1 the transition comes from the shape index, here 2 / 3; at 2 it equals the audio scale.
  controller->SpectrumRate = -1;
  stage->SetActive(true);
  Step(1);
  EXPECT_FLOAT_EQ(material->GetFloat("_Transition"), 2 / 3.f);
  EXPECT_GT(material->GetFloat("_AudioScale"), 0.1f);
  EXPECT_EQ(material->GetFloats("SpectrumBuffer")->size(), 32u);

  controller->SpectrumRate = 2;
  Step(0.1);
  EXPECT_FLOAT_EQ(material->GetFloat("_Transition"), material->GetFloat("_AudioScale"));
}

}  // namespace

}  // namespace Zorvan
