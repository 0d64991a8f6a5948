#include "app/avatar/assembly/BodySkeleton.h"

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

}  // namespace

std::vector<SceneObject*> ActiveNodes(SceneObject& root) {
  std::vector<SceneObject*> nodes;
  AddActive(root, nodes);
  return nodes;
}

BodySkeleton::BodySkeleton(SceneObject& body, bool includeInactive) {
  for (SceneObject* node : includeInactive ? body.Descendants(true) : ActiveNodes(body)) {
    _nodes.emplace_back(node);
    if (NameContains(node, "attach")) _attachPoints.emplace_back(node);
    Namesakes& namesakes = _byName[node->Name()];
    if (!namesakes.First) namesakes.First = node;
    namesakes.Last = node;
  }
}

SceneObject* BodySkeleton::First(const std::string& name) const {
  const auto found = _byName.find(name);
  return found == _byName.end() ? nullptr : found->second.First.Get();
}

SceneObject* BodySkeleton::Last(const std::string& name) const {
  const auto found = _byName.find(name);
  return found == _byName.end() ? nullptr : found->second.Last.Get();
}

std::vector<Ref<SceneObject>> BodySkeleton::BoneSwitch(SkinnedMeshRenderer& mesh, Keep keep) const {
  std::vector<Ref<SceneObject>> moved;
  for (Ref<SceneObject>& bone : mesh.Bones) {
    if (!bone) continue;
    if (SceneObject* namesake = Last(bone->Name())) {
      bone = namesake;
    } else if (SceneObject* parent = bone->Parent() ? Last(bone->Parent()->Name()) : nullptr) {
      bone->SetParent(parent, keep == Keep::WorldPose);
      moved.push_back(bone);
    }
  }
  if (mesh.RootBone) mesh.RootBone = First(mesh.RootBone->Name());
  return moved;
}

SpringBone* BodySkeleton::CopySpring(SpringBone& source, SceneObject& holder) const {
  SpringBone* copy = holder.Add<SpringBone>();
  copy->Settings() = source.Settings();
  if (source.Center) copy->Center = First(source.Center->Name());
  return copy;
}

}  // namespace Zorvan
