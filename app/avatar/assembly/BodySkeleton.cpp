/*
 * Indexes the nodes of a body by name and uses that to rig other meshes to it. The constructor
 * notes where each bone lies within the body; BoneSwitch then swaps a garment's bones for the
 * body's namesakes and moves over those the body lacks. Places are reckoned from local poses up to
 * the first node, so the part has to hang below the body by then.
 */
#include "app/avatar/assembly/BodySkeleton.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/SpringBone.h"
#include "engine/animation/SpringBoneColliderGroup.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace Zorvan {

namespace {

void AddActive(SceneObject& node, std::vector<SceneObject*>& nodes) {
  nodes.push_back(&node);
  for (SceneObject* child : node.Children()) {
    if (child->IsActiveSelf()) AddActive(*child, nodes);
  }
}

// How a bone with the same name is turned and scaled differently. Its place stays the body's own,
// so that a garment follows a body of other proportions.
Matrix4 AxesFrom(const Matrix4& part, const Matrix4& body) {
  // What is left of the part's bone once the body's is taken away. Equal bones give the identity;
  // a part scaled by 1.1 on an unscaled bone gives 1.1. The last column is the offset, which is
  // cleared.
  Matrix4 axes = body.Inverse() * part;
  axes.SetColumn(3, {0, 0, 0, 1});
  return axes;
}

bool IsNone(const Matrix4& change) {
  constexpr Matrix4 None;
  // Rounding in the products above leaves small remains; a difference of 0.0005 counts as none.
  return std::ranges::equal(change.M, None.M,
                            [](float a, float b) { return std::abs(a - b) < 1e-3f; });
}

void SetPlace(SceneObject& object, const Matrix4& place) {
  Vector3 position, scale;
  Quaternion rotation;
  place.Decompose(position, rotation, scale);
  object.SetLocalPose(position, rotation, scale);
}

}  // namespace

std::vector<SceneObject*> ActiveNodes(SceneObject& root) {
  std::vector<SceneObject*> nodes;
  AddActive(root, nodes);
  return nodes;
}

BodySkeleton::BodySkeleton(SceneObject& body, bool includeInactive) {
  for (SceneObject* node : includeInactive ? body.Descendants(true) : ActiveNodes(body)) {
    // Must come before PlaceInBody, which takes the first node as the end of its walk.
    _nodes.emplace_back(node);
    if (NameContains(node, "attach")) _attachPoints.emplace_back(node);
    Namesakes& namesakes = _byName[node->Name()];
    // Names may occur twice. Of two nodes called "hand", First stays with the earlier, while Last
    // and Rest go to the later; Rest must describe the same node as Last.
    if (!namesakes.First) namesakes.First = node;
    namesakes.Last = node;
    namesakes.Rest = PlaceInBody(node);
  }
}

// Without a look at the world: a body that is dressed may be too far out for its floats.
Matrix4 BodySkeleton::PlaceInBody(const SceneObject* node) const {
  Matrix4 place;
  // Stops before the body itself, whose own position, turn and scale don't count.
  for (; node && node != _nodes.front().Get(); node = node->Parent()) {
    place = Matrix4::TRS(node->LocalPosition(), node->LocalRotation(), node->LocalScale()) * place;
  }
  return place;
}

const BodySkeleton::Namesakes* BodySkeleton::Find(const std::string& name) const {
  const auto found = _byName.find(name);
  // A bone that has been destroyed since counts as not found.
  return found != _byName.end() && found->second.Last ? &found->second : nullptr;
}

SceneObject* BodySkeleton::First(const std::string& name) const {
  const auto found = _byName.find(name);
  return found == _byName.end() ? nullptr : found->second.First.Get();
}

std::vector<Ref<SceneObject>> BodySkeleton::BoneSwitch(SkinnedMeshRenderer& mesh, Keep keep) const {
  std::vector<Ref<SceneObject>> moved;
  std::vector<Matrix4> changes(mesh.Bones.size());
  for (std::size_t i = 0; i < mesh.Bones.size(); ++i) {
    Ref<SceneObject>& bone = mesh.Bones[i];
    if (!bone) continue;
    if (const Namesakes* namesake = Find(bone->Name())) {
      // Worked out before the bone is replaced, as it compares the garment's own with the body's.
      changes[i] = AxesFrom(PlaceInBody(bone), namesake->Rest);
      bone = namesake->Last;
    } else if (const Namesakes* parent = bone->Parent() ? Find(bone->Parent()->Name()) : nullptr) {
      // For a bone that only the garment has, such as one in a skirt, below a bone that both have.
      // Its place is taken before SetParent, which changes the parent it is reckoned from. Bones
      // further down have an unknown parent, stay where they are and move along with it.
      const Matrix4 place = parent->Rest.Inverse() * PlaceInBody(bone);
      const bool isForeign = !IsNone(AxesFrom(PlaceInBody(bone->Parent()), parent->Rest));
      bone->SetParent(parent->Last, keep == Keep::WorldPose);
      // If the two parents have different axes, the old local pose would turn or scale the bone
      // wrongly, so it gets the place worked out above.
      if (isForeign && keep == Keep::LocalPose) SetPlace(*bone, place);
      moved.push_back(bone);
    }
  }
  // Bones that were not swapped keep the identity here. When all are the identity, the mesh is
  // spared the list.
  if (!std::ranges::all_of(changes, IsNone)) mesh.BoneChanges = std::move(changes);
  // Null when the body has no bone of that name; the mesh then counts in its own object's space.
  if (mesh.RootBone) mesh.RootBone = First(mesh.RootBone->Name());
  return moved;
}

SpringBone* BodySkeleton::CopySpring(SpringBone& source, SceneObject& holder) const {
  SpringBone* copy = holder.Add<SpringBone>();
  copy->Settings() = source.Settings();
  // The centre must be a bone of the body too, since the source's belongs to the part.
  if (source.Center) copy->Center = First(source.Center->Name());
  return copy;
}

}  // namespace Zorvan
