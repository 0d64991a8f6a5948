/*
 * Holds what is known of a model under construction and applies the changes that concern several
 * parts at once. The constructor gathers the body's meshes; builders then add to the lists, and
 * the methods here search them by name or category. Bounds are therefore shared and pieces hidden
 * only among what is listed at the time of the call.
 */
#include "app/avatar/assembly/AvatarStructure.h"

#include <algorithm>

#include "app/core/util/Bounds.h"
#include "app/user/MasterAvatarPartDataExtension.h"
#include "engine/animation/SpringBone.h"
#include "engine/animation/SpringBoneColliderGroup.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace Zorvan {

namespace {

template <class T>
T* FirstOf(const std::vector<Ref<T>>& list, auto test) {
  const auto found = std::ranges::find_if(list, test);
  return found == list.end() ? nullptr : found->Get();
}

// A skinned mesh keeps its bounds in the space of its root bone, or of its own object when it has
// none.
const SceneObject& SpaceOf(const SkinnedMeshRenderer& mesh) {
  return mesh.RootBone ? *mesh.RootBone : *mesh.Owner();
}

}  // namespace

AvatarStructure::Near::Near(SceneObject& body) : _body(&body), _place(body.LocalPosition()) {
  body.SetLocalPosition({});
}

AvatarStructure::Near::~Near() {
  // The body may have been destroyed in the meantime; then there is nothing to put back.
  if (_body) _body->SetLocalPosition(_place);
}

// Only active nodes are taken, so meshes switched off in the model are not listed. The spring root
// is made after the skeleton has been gathered and is not among its nodes.
AvatarStructure::AvatarStructure(SceneObject& body) : Body(&body), Skeleton(body, false) {
  for (const Ref<SceneObject>& node : Skeleton.Nodes()) {
    if (auto* mesh = node->Get<SkinnedMeshRenderer>()) BodyPartRenderers.emplace_back(mesh);
  }
  SpringRoot = SceneObject::Create("spring_root", &body);
}

void AvatarStructure::TakeBounds(SkinnedMeshRenderer& mesh, const SkinnedMeshRenderer& from) {
  // The two meshes may hang on different bones, so the numbers can't be copied as they are: they
  // are carried from one space to the other.
  mesh.SetLocalBounds(
      BoundsExtension::TransformBounds(from.LocalBounds(), SpaceOf(from), SpaceOf(mesh)));
}

void AvatarStructure::ModifyHeadPartsRenderersBounds() {
  const auto* head =
      FirstOf(BodyPartRenderers, [](const auto& mesh) { return mesh->Name().starts_with("head"); });
  if (!head) return;
  // The bounds pass through world places, which are too coarse where the body waits.
  const Near near(*Body);
  for (const std::string_view name : HeadPartNames) {
    for (const auto& mesh : BodyPartRenderers) {
      if (mesh->Name().starts_with(name)) TakeBounds(*mesh, *head);
    }
  }
}

void AvatarStructure::ModifyFoodPartsRenderers() {
  const auto* leg =
      FirstOf(BodyPartRenderers, [](const auto& mesh) { return NameContains(mesh, "leg"); });
  if (!leg) return;
  SceneObject* shin =
      FirstOf(Skeleton.Nodes(), [](const auto& node) { return NameContains(node, "lower_leg_R"); });
  const Near near(*Body);
  // Besides the bounds they share one probe anchor, so that foot, leg and shoe are lit from the
  // same spot and show no seam. Without such a shin the anchors stay as they were.
  const auto follow = [&](SkinnedMeshRenderer& mesh) {
    TakeBounds(mesh, *leg);
    if (shin) mesh.ProbeAnchor = shin;
  };
  for (const auto& mesh : BodyPartRenderers) {
    if (NameContains(mesh, "foot") || NameContains(mesh, "leg")) follow(*mesh);
  }
  const auto shoes = ItemRenderers.find(EnumAvatarPartCategory::Shoes);
  // Barefoot, or the shoes failed to load: the body's own meshes are already done.
  if (shoes == ItemRenderers.end()) return;
  for (const Ref<Renderer>& shoe : shoes->second) {
    if (auto* mesh = dynamic_cast<SkinnedMeshRenderer*>(shoe.Get())) follow(*mesh);
  }
}

void AvatarStructure::HidePartIfNeeded(const MasterAvatarPartData& part) {
  for (const std::string& piece : MasterAvatarPartDataExtension::ExclusionBodyParts(part)) {
    // A stray separator would hide the whole body.
    if (piece.empty()) continue;
    for (const auto& mesh : BodyPartRenderers) {
      // Any mesh with the piece in its name goes: "leg" hides each one whose name contains it,
      // left or right.
      if (NameContains(mesh, piece)) mesh->SetActive(false);
    }
  }
  for (const EnumAvatarPartCategory category : GetExclusionEquipCategories(part)) {
    const auto worn = ItemRenderers.find(category);
    // A category that is excluded but not worn has no entry, and nothing needs hiding. Looking it
    // up with find adds none.
    if (worn == ItemRenderers.end()) continue;
    for (const Ref<Renderer>& renderer : worn->second) renderer->SetActive(false);
  }
}

std::vector<EnumAvatarPartCategory> AvatarStructure::GetExclusionEquipCategories(
    const MasterAvatarPartData& part) {
  using namespace MasterAvatarPartDataExtension;
  std::vector<EnumAvatarPartCategory> categories = ExclusionCostumeCategories(part);
  std::ranges::copy(ExclusionAccessoryCategories(part), std::back_inserter(categories));
  return categories;
}

}  // namespace Zorvan
