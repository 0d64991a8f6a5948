#pragma once

#include "engine/render/Still.h"
#include "studio/frame/Work.h"

namespace Zorvan::Studio {

// A finished place, set up from its files as the game does it.
class PlaceStill {
 public:
  // `hour` is "day", "dusk" or "night".
  PlaceStill(const Work& work, const std::string& bundle, const std::string& name,
             const std::string& hour);

  // Puts a thing of the studio's into it.
  SceneObject* Add(const std::string& bundle, const std::string& key);
  SceneObject* Place() const { return _set; }
  void Advance(double seconds) { _still.Advance(seconds); }
  // Without sky and backdrop, as for a map.
  void LeaveOutTheDistance();
  // As the walker's camera sees it from behind somebody who stands at `feet`.
  static Shot Behind(Vector3 feet, float yaw, int width, int height);
  std::shared_ptr<Texture> Take(const Shot& shot) { return _still.Take(shot); }

 private:
  std::string _folder;
  Still _still;
  SceneObject* _set;
};

}  // namespace Zorvan::Studio
