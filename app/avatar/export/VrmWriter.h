#pragma once

#include "app/avatar/export/VrmNormalizer.h"

namespace Zorvan {

// A model as a VRM 0.x file: binary glTF with the person's bones, expressions, springs and view.
// They are taken from the components of `root`, which `model` was made of.
std::string WriteVrm(const NormalizedModel& model, SceneObject& root, const HumanBoneMap& bones);

}  // namespace Zorvan
