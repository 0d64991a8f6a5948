#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Zorvan {

class Material;

// Passes before AfterPostProcessing come before bloom and anti-aliasing, lower ones first.
enum class RenderPassEvent {
  AfterRenderingTransparents = 500,
  AfterPostProcessing = 600,
  AfterRendering = 1000
};

// One copy of a camera's picture through a material with a full-screen shader.
struct FullScreenPass {
  std::string Name;
  std::shared_ptr<Zorvan::Material> Material;
  RenderPassEvent Event = RenderPassEvent::AfterRendering;
};

// Adds full-screen passes to every camera's picture.
//   void AddRenderPasses(std::vector<FullScreenPass>& passes) override {
//     passes.push_back({"Haze", Material::Create("Distortion")}); }
//   RenderSettings::Current().Features.push_back(std::make_shared<HazeFeature>());
class RenderFeature {
 public:
  virtual ~RenderFeature() = default;

  // Asked for each picture. A pass without a material, or without strength, is left out.
  virtual void AddRenderPasses(std::vector<FullScreenPass>& passes) = 0;
};

}  // namespace Zorvan
