#pragma once

#include <memory>
#include <vector>

#include "engine/assets/Element.h"

namespace Zorvan {

class FFTHelper;
class Material;

// Makes materials follow the music that an FFTHelper hears.
class CommonMaterialController : public Component {
 public:
  using Materials = std::vector<std::shared_ptr<Material>>;

  // In a thing each list names the renderers whose materials it takes.
  static void RegisterKind();

  Ref<FFTHelper> Fft;
  // Of a screen effect; may be none.
  std::shared_ptr<Material> PostProcessMaterial;
  Materials TransitionableMaterials;
  Materials AudioReactiveMaterials;
  // These get the whole spectrum, as "SpectrumBuffer".
  Materials AudioReactiveEffects;
  float SpectrumReduction = 1;
  int DefaultShapeIndex = 0;
  int ShapeCount = 3;
  // At 0 the default shape holds, at 1 only the music counts.
  float SpectrumRate = 0;
  float GlitchStrength = 0;
  float GlitchDistortion = 0;

  float ShapeRatio() const;

 protected:
  void OnFirstFrame() override;
  void OnPhysicsStep() override;

 private:
  std::shared_ptr<std::vector<float>> _spectrumBuffer;
};

}  // namespace Zorvan
