#pragma once

#include <functional>

#include "app/core/SceneParam.h"
#include "app/world/builder/AreaObjectFactory.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

// Turns the parameters of an area scene into a loaded area. A feature adds its factory in its own
// function:
//   mainSystem.AreaBuilder->AddFactory<AreaPortalFactory>();
class AreaBuilder : public Component {
 public:
  void Init(Ref<MainSystem> mainSystem);
  template <class T>
  T* AddFactory() {
    T* factory = Owner()->Add<T>();
    factory->Init(_mainSystem);
    _objectFactories.push_back(factory);
    return factory;
  }
  template <class T>
  T* GetAreaObjectFactory() const {
    for (const Ref<AreaObjectFactory>& factory : _objectFactories) {
      if (T* found = dynamic_cast<T*>(factory.Get())) return found;
    }
    return nullptr;
  }

  // Whatever goes wrong ends as cancelled, with nothing left loaded.
  Task<std::shared_ptr<AreaHandler>> BuildAsync(SceneParamPtr sceneParams, CancelToken token);

  // Makes the handler for parameters that carry a performer's own room; the rooms set it.
  std::function<std::shared_ptr<AreaHandler>(const SceneParam& sceneParams)>
      CreateCustomRoomHandler;

 private:
  std::shared_ptr<AreaHandler> ChooseHandler(const SceneParam* sceneParams) const;

  AreaHandler::Factories _objectFactories;
  Ref<MainSystem> _mainSystem;
};

}  // namespace Zorvan
