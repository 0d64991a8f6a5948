#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/math/Matrix4.h"

namespace Zorvan {

class SkinnedMeshRenderer;
class SpringBone;

// The nodes of a body as they were when it was bare, for the parts that are bound to them by name.
class BodySkeleton {
 public:
  // What a bone that only the part has keeps when it moves onto the body.
  enum class Keep { WorldPose, LocalPose };

  BodySkeleton() = default;
  BodySkeleton(SceneObject& body, bool includeInactive);

  // Root first, depth first.
  const std::vector<Ref<SceneObject>>& Nodes() const { return _nodes; }
  const std::vector<Ref<SceneObject>>& AttachPoints() const { return _attachPoints; }
  SceneObject* First(const std::string& name) const;

  // Makes a part's mesh follow the body, also one whose bones have other axes or another scale. Its
  // own bones, such as those of a ponytail, move below the namesakes of their parents, and are
  // returned.
  std::vector<Ref<SceneObject>> BoneSwitch(SkinnedMeshRenderer& mesh, Keep keep) const;
  // A spring like the part's, on `holder`, about the body's namesake of its centre.
  SpringBone* CopySpring(SpringBone& source, SceneObject& holder) const;

 private:
  struct Namesakes {
    Ref<SceneObject> First, Last;
    // Of the last one: its place in the body at rest.
    Matrix4 Rest;
  };
  const Namesakes* Find(const std::string& name) const;
  Matrix4 PlaceInBody(const SceneObject* node) const;

  std::vector<Ref<SceneObject>> _nodes;
  std::vector<Ref<SceneObject>> _attachPoints;
  std::map<std::string, Namesakes> _byName;
};

// The object and all below it that would be active if the object were: a model may be built below a
// hidden parent.
std::vector<SceneObject*> ActiveNodes(SceneObject& root);
template <class T>
std::vector<T*> ActiveWithin(SceneObject& root) {
  std::vector<T*> found;
  for (SceneObject* node : ActiveNodes(root)) {
    for (Component* component : node->Components()) {
      if (T* match = dynamic_cast<T*>(component)) found.push_back(match);
    }
  }
  return found;
}

inline bool NameContains(const auto& named, std::string_view piece) {
  return named->Name().find(piece) != std::string::npos;
}

}  // namespace Zorvan
