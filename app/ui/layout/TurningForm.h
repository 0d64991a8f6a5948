#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Object.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

// On the root of a view or dialog with a second template for a screen that lies: when the screen
// turns under it, its parts go where the other template has them.
class TurningForm final : public Component {
 public:
  struct Source {
    // Of the template for the screen as it is.
    std::function<std::string()> Key;
    std::function<SceneObject*(std::string_view key, SceneObject* parent)> Instantiate;
  };
  // Before anything has been moved.
  static void Add(SceneObject* root, Source source);

 private:
  struct Place {
    Vector2 AnchorMin, AnchorMax, Pivot, Position, Size;
    // As its layout sees it.
    Vector2 Least, Preferred;
    bool operator==(const Place&) const = default;
  };
  struct Part {
    Ref<SceneObject> Object;
    std::string Name;
    Place Drawn;
  };

  static std::vector<Part> PartsOf(SceneObject* root);
  static Place PlaceOf(SceneObject* part);
  static void Move(SceneObject* part, const Place& from, const Place& to);
  void FollowScreen();

  Source _source;
  std::string _key;
  std::vector<Part> _parts;
};

}  // namespace Zorvan
