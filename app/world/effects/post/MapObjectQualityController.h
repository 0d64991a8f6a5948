#pragma once

#include "engine/assets/AssetLoader.h"
#include "engine/assets/Element.h"
#include "engine/scene/Thing.h"

namespace Zorvan {

// Puts plain boxes in the place of a map's far buildings while the user wants a simple picture.
class MapObjectQualityController : public Component {
 public:
  // All objects with a level-of-detail group whose name holds the suffix.
  void SetActive(const std::string& targetSuffix, bool active);
  void ReplaceDummyObject(SceneObject& target, bool originActive);

 private:
  void OnFirstFrame() override;
  SceneObject* MakeDummy(const SceneObject& target, const SceneObject& body) const;

  TUNED(std::shared_ptr<Thing>, _dummyObjectPref, nullptr);
  TUNED(Vector3, _dummySizeRatio, Vector3::One());
  TUNED(std::string, _suffixFarObj, "_far");
  TUNED(std::string, _suffixMiddleObj, "_mid");
  TUNED(std::string, _suffixBuildingBody, "body_LOD0");
  // Each body with its box.
  std::vector<std::pair<Ref<SceneObject>, Ref<SceneObject>>> _controlObjectDict;
};

}  // namespace Zorvan
