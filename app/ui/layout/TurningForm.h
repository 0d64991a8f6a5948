#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/Component.h"

namespace Zorvan {

// On the root of what has a second template for a screen that lies. When the screen turns under it,
// it becomes what the other template draws, and keeps its state: see FormChange.
class TurningForm final : public Component {
 public:
  struct Source {
    // Of the template for the screen as it is.
    std::function<std::string()> Key;
    std::function<SceneObject*(std::string_view key, SceneObject* parent)> Instantiate;
  };
  static void Add(SceneObject* root, Source source);

 private:
  void FollowScreen();

  Source _source;
  std::string _key;
};

}  // namespace Zorvan
