#pragma once

#include <memory>
#include <string>

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/world/builder/AreaObjectFactory.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

// A factory whose objects are all copies of one thing, with a TController at its root.
template <class TController>
class PortalFactory : public AreaObjectFactory {
 protected:
  explicit PortalFactory(std::string portalTemplate) : _portalTemplate(std::move(portalTemplate)) {}

  template <class TData>
  Task<Ref<TController>> PlaceAsync(std::shared_ptr<TData> data, CancelToken token,
                                    Ref<SceneObject> parent = nullptr) {
    const Ref<SceneObject> object =
        co_await mainSystem->RemoteAssets->InstantiateAsync(_portalTemplate, parent.Get(), token);
    const Ref<TController> controller = object->Get<TController>();
    co_await controller->InitializeAsync(std::move(data));
    co_return controller;
  }

 private:
  std::string _portalTemplate;
};

}  // namespace Zorvan
