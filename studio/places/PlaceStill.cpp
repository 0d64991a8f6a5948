/*
 * Sets a written place up for pictures: loads its set and one hour through the engine's loader,
 * then lets a tenth of a second pass before anything is taken.
 */
#include "studio/places/PlaceStill.h"

#include "engine/assets/AssetLoader.h"
#include "engine/render/Environment.h"
#include "engine/scene/Thing.h"

namespace Zorvan::Studio {

// Members start in the order they are declared: Add reads _folder, so _folder has to stand before
// _set in the class.
PlaceStill::PlaceStill(const Work& work, const std::string& bundle, const std::string& name,
                       const std::string& hour)
    : _folder(work.Folder()), _set(Add(bundle, "area/" + name + "/set.thing")) {
  Add(bundle, "area/" + name + "/" + hour + ".thing");
  _still.Advance(.1);
}

SceneObject* PlaceStill::Add(const std::string& bundle, const std::string& key) {
  AssetLoader::Current().AddFolder(_folder + "/" + bundle);
  return AssetLoader::Current().Load<Thing>(key)->Instantiate();
}

void PlaceStill::LeaveOutTheDistance() {
  Environment::CurrentMood().Sky = nullptr;
  for (SceneObject* object : _set->Descendants()) {
    if (object->Name().starts_with("backdrop") || object->Name() == "wheel")
      object->SetActive(false);
  }
}

Shot PlaceStill::Behind(Vector3 feet, float yaw, int width, int height) {
  const Vector3 ahead = Quaternion::FromEuler({0, yaw, 0}).Rotate(Vector3::Forward());
  // 3.9 behind and 1.6 up, looking at a point 1.65 up: almost level, a trifle upward.
  return {.Width = width,
          .Height = height,
          .Eye = feet - ahead * 3.9f + Vector3{0, 1.6, 0},
          .Target = feet + Vector3{0, 1.65, 0},
          .FieldOfView = 60};
}

}  // namespace Zorvan::Studio
