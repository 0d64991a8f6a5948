#pragma once

#include "app/avatar/assembly/AvatarPartBuilder.h"

namespace Zorvan {

// Hair and the features of the face take the place of the body's own meshes of their names.
class FacePartBuilder final : public AvatarPartBuilder {
 public:
  std::int64_t TargetMask() const override { return FaceCategoryMask; }
  Task<> BuildAsync(Equip equip, Structure structure, CancelToken token) const override;
};

}  // namespace Zorvan
