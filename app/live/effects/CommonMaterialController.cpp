/*
 * Passes values from an FFTHelper to materials on each physics step: a blended shape position, the
 * sound level or the whole spectrum, depending on the list a material is in. RegisterKind ties the
 * fields and lists to the names used in data. OnFirstFrame creates the spectrum buffer, and until
 * then OnPhysicsStep returns before it reaches the effects.
 */
#include "app/live/effects/CommonMaterialController.h"

#include <algorithm>
#include <cmath>

#include "app/live/effects/FFTHelper.h"
#include "engine/core/Needed.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void CommonMaterialController::RegisterKind() {
  using Self = CommonMaterialController;
  using Renderers = std::vector<Ref<Renderer>>;
  // Makes a setter for one of the lists. It appends and doesn't look for duplicates, so a material
  // shared by two renderers is entered twice.
  const auto into = [](Materials Self::*list) {
    return [list](Self& self, const Renderers& renderers) {
      for (const Ref<Renderer>& renderer : renderers) {
        for (const auto& material : renderer->SharedMaterials()) (self.*list).push_back(material);
      }
    };
  };
  ComponentKinds::Add<FFTHelper>("FFTHelper");
  ComponentKinds::Add<Self>("CommonMaterialController")
      .Field("fft", &Self::Fft)
      .With<Renderers>("transitionable", into(&Self::TransitionableMaterials))
      .With<Renderers>("audioReactive", into(&Self::AudioReactiveMaterials))
      .With<Renderers>("effects", into(&Self::AudioReactiveEffects))
      .Field("spectrumReduction", &Self::SpectrumReduction)
      .Field("defaultShapeIndex", &Self::DefaultShapeIndex)
      .Field("shapeCount", &Self::ShapeCount)
      .Field("spectrumRate", &Self::SpectrumRate)
      .Field("glitchStrength", &Self::GlitchStrength)
      .Field("glitchDistortion", &Self::GlitchDistortion);
}

float CommonMaterialController::ShapeRatio() const {
  // The cast avoids integer division: shape 1 of 3 gives 0.333 and not 0. A count of zero gives 0
  // instead of dividing by it.
  return ShapeCount > 0 ? static_cast<float>(DefaultShapeIndex) / ShapeCount : 0;
}

void CommonMaterialController::OnFirstFrame() {
  _spectrumBuffer = std::make_shared<std::vector<float>>(Needed(*this, Fft.Get()).SampleCount());
}

void CommonMaterialController::OnPhysicsStep() {
  if (PostProcessMaterial) {
    PostProcessMaterial->SetFloat("_Strength", GlitchStrength);
    PostProcessMaterial->SetFloat("_Distortion", GlitchDistortion);
  }
  const FFTHelper& fft = Needed(*this, Fft.Get());
  const float level = fft.SpectrumAvrRange();
  // With a ratio of 0.333, a level of 2.5 and a reduction of 0.5, the product 1.25 wraps to 0.25;
  // a rate of 0.5 then gives about 0.29.
  const float transition = std::lerp(ShapeRatio(), std::fmod(level * SpectrumReduction, 1.f),
                                     std::clamp(SpectrumRate, 0.f, 1.f));
  for (const auto& material : TransitionableMaterials)
    material->SetFloat("_Transition", transition);
  for (const auto& material : AudioReactiveMaterials) material->SetFloat("_AudioScale", level);
  if (!_spectrumBuffer || AudioReactiveEffects.empty()) return;
  *_spectrumBuffer = fft.SpectrumBuffer();
  // All effects are given the same buffer, which is filled once per step just before.
  for (const auto& effect : AudioReactiveEffects)
    effect->SetFloats("SpectrumBuffer", _spectrumBuffer);
}

}  // namespace Zorvan
