#pragma once

#include "app/avatar/assembly/AvatarPartBuilder.h"

namespace Zorvan {

// Hangs a thing, as a whole, on one of the body's attach points.
class AccessoriesPartBuilder final : public AvatarPartBuilder {
 public:
  std::int64_t TargetMask() const override { return AccessoryCategoryMask; }
  Task<> BuildAsync(Equip equip, Structure structure, CancelToken token) const override;

  // The first one, depth first; none when the model has no such point.
  static SceneObject* FindAttachPoint(SceneObject& model, EnumAttachCategory category);
  // In any case of letters, Head is "head…_attach…" and Ear_L is "ear…attach…_L". Throws
  // std::out_of_range for a number that is no category.
  static bool IsMatch(const SceneObject& object, EnumAttachCategory category);
};

}  // namespace Zorvan
