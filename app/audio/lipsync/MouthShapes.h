#pragma once

#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace Zorvan {

// A mouth is a mesh whose first blend shapes are the vowels, in this order.
namespace MouthShapes {

inline constexpr const char* Phonemes[] = {"A", "I", "U", "E", "O"};
inline constexpr int Count = 5;
using Renderers = std::vector<Ref<SkinnedMeshRenderer>>;

inline Renderers Among(Renderers renderers) {
  std::erase_if(renderers, [](const Ref<SkinnedMeshRenderer>& renderer) {
    return !renderer || !renderer->IsEnabled() || renderer->BlendShapeCount() < Count;
  });
  return renderers;
}

// The faces of an assembled avatar.
inline Renderers Of(const SceneObject& body) {
  Renderers faces;
  for (auto* renderer : body.AllInChildren<SkinnedMeshRenderer>(true)) {
    const bool isFace = renderer->Name() == "mouth_obj" || renderer->Name() == "head_obj";
    if (isFace && renderer->Owner()->IsActiveSelf()) faces.push_back(renderer);
  }
  return faces;
}

inline void Set(const Renderers& mouths, int shape, float weight) {
  for (const auto& mouth : mouths) {
    if (mouth) mouth->SetBlendShapeWeight(shape, weight);
  }
}

inline void Close(const Renderers& mouths) {
  for (int shape = 0; shape < Count; ++shape) Set(mouths, shape, 0);
}

}  // namespace MouthShapes

}  // namespace Zorvan
