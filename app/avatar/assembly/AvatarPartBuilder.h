#pragma once

#include <memory>

#include "app/avatar/assembly/AvatarStructure.h"
#include "app/avatar/data/AvatarEquipData.h"
#include "app/core/util/StringExtensions.h"
#include "engine/core/Task.h"

namespace Zorvan {

class Thing;

// Builds the parts of some categories onto a body. Builders keep nothing between two models.
class AvatarPartBuilder {
 public:
  using Category = EnumAvatarPartCategory;
  using Equip = AvatarEquipData::Equip;
  // The parts that are still under way keep it when another one has failed.
  using Structure = std::shared_ptr<AvatarStructure>;

  static constexpr auto FaceCategoryMask =
      BitMask::GetLongMask({Category::Hair, Category::Nose, Category::Mouth, Category::Eyebrow,
                            Category::Eye, Category::Freckles});
  static constexpr auto CostumeCategoryMask = BitMask::GetLongMask(
      {Category::Set, Category::Tops, Category::Bottoms, Category::Socks, Category::Shoes});
  static constexpr auto AccessoryCategoryMask =
      BitMask::GetLongMask({Category::Covering, Category::Head, Category::Face, Category::FaceDown,
                            Category::Neck, Category::Hand, Category::Waist, Category::Leg,
                            Category::Floating, Category::Back, Category::Handheld, Category::Ear,
                            Category::FaceMask, Category::LeftHandBack, Category::RightHandBack});

  virtual ~AvatarPartBuilder() = default;

  virtual std::int64_t TargetMask() const = 0;
  virtual Task<> BuildAsync(Equip equip, Structure structure, CancelToken token) const = 0;

  // For a body. Only so many of them, and of parts, are made in one frame, whoever arrives: a
  // crowd appears one by one and holds up no frame.
  static Task<> TakeTurnAsync(CancelToken token);
  // Not a whole house, which a crowd would bring along a thousand times. What moves has no baked
  // light.
  static bool IsWearable(const Thing& piece);

 protected:
  // Below the body, which holds its asset from then on.
  static Task<Ref<SceneObject>> InstancePartAsync(Structure structure, std::string dataPath,
                                                  CancelToken token);
  static void CopySpringBone(AvatarStructure& structure, SceneObject& partInstance);

 private:
  static void CopyColliderGroupIfNeeded(AvatarStructure& structure, SpringBoneColliderGroup& group);
};

// For categories that nobody builds.
class DefaultAvatarPartBuilder final : public AvatarPartBuilder {
 public:
  std::int64_t TargetMask() const override { return -1; }
  Task<> BuildAsync(Equip, Structure, CancelToken) const override { co_return; }
};

}  // namespace Zorvan
