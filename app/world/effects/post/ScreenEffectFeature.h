#pragma once

#include "engine/render/RenderFeature.h"

namespace Zorvan {

// Draws every camera's picture once more through a material. That costs nothing while the
// material's "_Strength" and "_Distortion" are 0.
class ScreenEffectFeature : public RenderFeature {
 public:
  // Makes the pass of the material and the timing as they are now.
  void Create() { _pass = {_pass.Name, material, timing}; }
  void AddRenderPasses(std::vector<FullScreenPass>& passes) override { passes.push_back(_pass); }

  std::shared_ptr<Material> material;
  RenderPassEvent timing;

 protected:
  ScreenEffectFeature(std::string name, RenderPassEvent defaultTiming)
      : timing(defaultTiming), _pass{.Name = std::move(name)} {}

 private:
  FullScreenPass _pass;
};

struct DistortionEffectFeature : ScreenEffectFeature {
  DistortionEffectFeature()
      : ScreenEffectFeature("DistortionEffect", RenderPassEvent::AfterRendering) {}
};

struct GlitchEffectFeature : ScreenEffectFeature {
  GlitchEffectFeature()
      : ScreenEffectFeature("GlitchEffect", RenderPassEvent::AfterRenderingTransparents) {}
};

}  // namespace Zorvan
