#pragma once

#include <functional>
#include <string>

#include "engine/core/App.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

class MainSystem;

// Brings up what lives as long as the app.
class Startup {
 public:
  // Before the first scene is loaded. `fill` puts the managers on the resident object and links
  // them to the main system; it runs before any of them is created.
  static void StartUp(const std::function<void(MainSystem&)>& fill);

  // An object that stays across all scenes, with this component.
  template <class T>
  static T* InstantiateResident(const std::string& name,
                                const std::function<void(T&)>& fill = nullptr) {
    SceneObject* object = SceneObject::Create(name);
    object->SetActive(false);
    App::Current().Scenes().KeepAcrossScenes(object);
    T* component = object->Add<T>();
    if (fill) fill(*component);
    object->SetActive(true);
    return component;
  }
};

}  // namespace Zorvan
