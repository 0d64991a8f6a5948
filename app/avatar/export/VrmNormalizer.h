#pragma once

#include <map>

#include "engine/core/SceneObject.h"
#include "engine/model/ModelData.h"

namespace Zorvan {

// The bones of a person by the names that VRM has for them.
using HumanBoneMap = std::map<std::string, Ref<SceneObject>>;

// A model as VRM wants it: in a T-pose, facing -z, with no node turned or scaled.
struct NormalizedModel {
  ModelData Data;
  std::map<const SceneObject*, int> NodeOf;

  // -1 for what is not in the model.
  int Node(const SceneObject* object) const {
    const auto found = NodeOf.find(object);
    return found == NodeOf.end() ? -1 : found->second;
  }
};

namespace VrmNormalizer {

// Throws std::runtime_error when one is missing that every person has.
HumanBoneMap FindHumanBones(SceneObject& root);
// Leaves the object in the T-pose, at the origin, so it is for a copy.
NormalizedModel Normalize(SceneObject& root, const HumanBoneMap& bones);

}  // namespace VrmNormalizer

}  // namespace Zorvan
