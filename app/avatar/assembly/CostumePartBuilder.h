#pragma once

#include "app/avatar/assembly/AvatarPartBuilder.h"

namespace Zorvan {

// Dresses the body, and prints the photo of a gift on a shirt that has a place for one.
class CostumePartBuilder final : public AvatarPartBuilder {
 public:
  std::int64_t TargetMask() const override { return CostumeCategoryMask; }
  Task<> BuildAsync(Equip equip, Structure structure, CancelToken token) const override;
};

}  // namespace Zorvan
