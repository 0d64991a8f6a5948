#pragma once

#include <memory>
#include <string>

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/world/builder/AreaObjectFactory.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

// A factory whose objects are all copies of one thing, with a TController at its root.
template <class TController>
class PortalFactory : public AreaObjectFactory {
 protected:
  explicit PortalFactory(std::string portalTemplate) : _portalTemplate(std::move(portalTemplate)) {}

  // None when that fails: a door that is lost closes no place.
  template <class TData>
  Task<Ref<TController>> PlaceAsync(std::shared_ptr<TData> data, CancelToken token,
                                    Ref<SceneObject> parent = nullptr) {
    return OrNone(CreateAsync(std::move(data), token, parent), token);
  }

 private:
  template <class TData>
  Task<Ref<TController>> CreateAsync(std::shared_ptr<TData> data, CancelToken token,
                                     Ref<SceneObject> parent) {
    const Ref<SceneObject> object =
        co_await mainSystem->RemoteAssets->InstantiateAsync(_portalTemplate, parent.Get(), token);
    // A tap goes through its trigger to whom the user sees there or behind it.
    object->Layer = ZorvanLayers::Sensor;
    const Ref<TController> controller = object->Get<TController>();
    co_await controller->InitializeAsync(std::move(data));
    co_return controller;
  }

  std::string _portalTemplate;
};

}  // namespace Zorvan
