#pragma once

#include "engine/core/AppStatic.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

// Base of a component of which the app has one at most; everybody reaches it through Instance.
//   class LiveTimer : public SingletonComponent<LiveTimer> { … };
// A class that overrides OnCreate calls this one first and stops when it returns destroyed.
template <class T>
class SingletonComponent : public Component {
 public:
  // Looks for one in the loaded scenes while none is known.
  static Ref<T> Instance() {
    Ref<T>& instance = *_instance;
    if (!instance) instance = App::Current().Scenes().FindFirst<T>();
    return instance;
  }
  // Whether one is known; never looks for it.
  static bool IsInstance() { return static_cast<bool>(*_instance); }

 protected:
  void OnCreate() override { CheckInstance(); }
  // A second component of the type takes its whole object with it.
  bool CheckInstance() {
    const Ref<T> instance = Instance();
    if (!instance) *_instance = static_cast<T*>(this);
    if (!instance || instance == static_cast<T*>(this)) return true;
    Destroy(Owner());
    return false;
  }

 private:
  static inline AppStatic<Ref<T>> _instance;
};

// The same for a component that belongs to one scene. References never outlive their object, so
// there is nothing to forget with the scene.
template <class T>
using SingletonComponentCurrentSceneOnly = SingletonComponent<T>;

}  // namespace Zorvan
