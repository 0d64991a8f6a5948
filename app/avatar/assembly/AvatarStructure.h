#pragma once

#include <array>
#include <map>

#include "app/avatar/assembly/BodySkeleton.h"
#include "app/masterdata/tables/AvatarPartTables.h"

namespace Zorvan {

class Renderer;
class SpringBoneColliderGroup;

// One model while it is built; every part's builder works on it.
class AvatarStructure {
 public:
  static constexpr std::array<std::string_view, 3> HeadPartNames = {"eye", "mouth", "nose"};

  // A body waits far above the scene, where a float knows places only to a centimetre. This holds
  // it on its parent for the length of a block in which something is measured.
  class Near {
   public:
    explicit Near(SceneObject& body);
    ~Near();
    Near(const Near&) = delete;

   private:
    Ref<SceneObject> _body;
    Vector3 _place;
  };

  explicit AvatarStructure(SceneObject& body);

  Ref<SceneObject> Body;
  BodySkeleton Skeleton;
  // The body's own meshes, then those of the face parts.
  std::vector<Ref<SkinnedMeshRenderer>> BodyPartRenderers;
  // Of costumes and accessories.
  std::map<EnumAvatarPartCategory, std::vector<Ref<Renderer>>> ItemRenderers;
  Ref<SceneObject> SpringRoot;
  std::vector<Ref<SpringBone>> SpringBones;
  std::map<std::string, Ref<SpringBoneColliderGroup>> SpringBoneColliderGroups;

  // Small meshes take the bounds of a large one, so that they come into view together.
  void ModifyHeadPartsRenderersBounds();
  void ModifyFoodPartsRenderers();
  static void TakeBounds(SkinnedMeshRenderer& mesh, const SkinnedMeshRenderer& from);

  void HidePartIfNeeded(const MasterAvatarPartData& part);
  static std::vector<EnumAvatarPartCategory> GetExclusionEquipCategories(
      const MasterAvatarPartData& part);
};

}  // namespace Zorvan
