#pragma once

#include "app/world/effects/crowd/Crowd.h"
#include "engine/assets/Element.h"
#include "engine/core/Swarm.h"
#include "engine/render/MeshRenderer.h"

namespace Zorvan {

// An audience of one body, drawn a block at a time. It stays where it was at its first frame.
class CrowdRenderer : public Component {
 public:
  Crowd Layout;

  void UpdateCrowdAnimJob();
  bool IsIgnoreBlock(IntPair block) const;

 private:
  void OnFirstFrame() override;
  void OnEachFrame() override;

  // Lends its mesh, which has its origin in its middle, and its material; it is not shown itself.
  ELEMENT(MeshRenderer, _body);
  TUNED(std::vector<IntPair>, _ignoreBlockList, {});
  TUNED(std::int64_t, _randomSeed, 0);

  std::shared_ptr<const Mesh> _mesh;
  std::shared_ptr<Material> _material;
  Crowd _crowd;  // as it was laid out
  Swarm<Matrix4> _matrices;
  std::shared_ptr<std::vector<float>> _scales = std::make_shared<std::vector<float>>();
  std::shared_ptr<std::vector<float>> _radians = std::make_shared<std::vector<float>>();
  MaterialProperties _matProps;
};

}  // namespace Zorvan
