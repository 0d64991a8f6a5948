#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/assets/Template.h"
#include "engine/core/Component.h"

namespace Zorvan {

// On the root of what has a second template for a screen that lies. When the screen turns under it,
// it becomes what the other template draws, and keeps its state: see FormChange.
class TurningForm final : public Component {
 public:
  // The key is that of the template for the screen as it is.
  template <class T>
  static void Add(T* form, std::function<std::string()> key) {
    Add(form->Owner(), {.Key = std::move(key),
                        .Instantiate = [](std::string_view key, SceneObject* parent) {
                          return Template::Instantiate<T>(key, parent)->Owner();
                        }});
  }

  struct Source {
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
