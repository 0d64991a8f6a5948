#pragma once

#include "app/ui/views/ViewClass.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Builds views and throws them away.
class IViewAssetProvider {
 public:
  virtual ~IViewAssetProvider() = default;
  virtual Task<Ref<ViewBase>> InstantiateViewAsync(ViewClass view, SceneObject* parent,
                                                   CancelToken token) = 0;
  virtual void ReleaseView(ViewBase* view) = 0;
};

// From the templates that the app has at hand.
class ResourceViewAssetProvider : public IViewAssetProvider {
 public:
  Task<Ref<ViewBase>> InstantiateViewAsync(ViewClass view, SceneObject* parent,
                                           CancelToken token) override;
  void ReleaseView(ViewBase* view) override;
};

}  // namespace Zorvan
