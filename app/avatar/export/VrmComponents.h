#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Vector3.h"
#include "engine/math/Vector4.h"
#include "engine/record/Enum.h"

namespace Zorvan {

class Renderer;

NUMBER_ENUM(BlendShapePreset, (Unknown, 0), (Neutral, 1), (A, 2), (I, 3), (U, 4), (E, 5), (O, 6),
            (Blink, 7), (Joy, 8), (Angry, 9), (Sorrow, 10), (Fun, 11), (LookUp, 12), (LookDown, 13),
            (LookLeft, 14), (LookRight, 15), (Blink_L, 16), (Blink_R, 17));
NUMBER_ENUM(FirstPersonFlag, (Auto, 0), (Both, 1), (ThirdPersonOnly, 2), (FirstPersonOnly, 3));

struct VRMMaterialValueBinding {
  std::string materialName;
  std::string valueName = "_MainTex_ST";
  Vector4 targetValue;
  Vector4 baseValue;
};

// On the root of a model that is to be written as VRM: its expressions.
class VrmBlendShapeProxy : public Component {
 public:
  struct Binding {
    // The name of the mesh's object.
    std::string RelativePath;
    int Index = -1;
    float Weight = 0;

    bool operator==(const Binding&) const = default;
  };
  struct Clip {
    std::string Name;
    BlendShapePreset Preset{};
    std::vector<Binding> Values;
    std::vector<VRMMaterialValueBinding> MaterialValues;
    bool IsBinary = true;
  };

  std::vector<Clip> Clips;
};

// Likewise: where its wearer looks from, and what they see of it.
class VrmFirstPerson : public Component {
 public:
  struct Annotation {
    Ref<Zorvan::Renderer> Renderer;
    FirstPersonFlag Flag{};
  };

  Ref<SceneObject> FirstPersonBone;
  Vector3 FirstPersonOffset;
  std::vector<Annotation> Renderers;
};

}  // namespace Zorvan
