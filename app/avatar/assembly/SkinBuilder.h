#pragma once

#include "app/avatar/assembly/AvatarPartBuilder.h"

namespace Zorvan {

// Gives all that shows skin the pictures of one tone. It comes after all other parts.
class SkinBuilder final : public AvatarPartBuilder {
 public:
  std::int64_t TargetMask() const override { return BitMask::GetLongMask({Category::Skin}); }
  Task<> BuildAsync(Equip equip, Structure structure, CancelToken token) const override;

  // What still shows of body, face and costumes.
  static std::vector<Renderer*> GetTargetRenderers(const AvatarStructure& structure);
};

}  // namespace Zorvan
