#pragma once

#include <optional>

#include "engine/core/SceneObject.h"

namespace Zorvan {

struct BloomOverride {
  bool IsActive = true;
  // Times the mood's.
  float Intensity = 1;
};

// A scene's post-processing; the first active one among the loaded scenes counts. Without one
// nothing blooms.
//   PostVolume* volume = PostVolume::First();
//   if (volume && volume->Bloom) volume->Bloom->IsActive = false;
class PostVolume final : public Component {
 public:
  static PostVolume* First();

  std::optional<BloomOverride> Bloom = BloomOverride{};

 private:
  void OnEnabled() override;
  void OnDisabled() override;
};

}  // namespace Zorvan
