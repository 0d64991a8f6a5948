/*
 * Builds views from their templates and destroys them again.
 */
#include "app/ui/views/IViewAssetProvider.h"
#include "app/ui/views/ViewBase.h"

namespace Zorvan {

Task<Ref<ViewBase>> ResourceViewAssetProvider::InstantiateViewAsync(ViewClass view,
                                                                    SceneObject* parent,
                                                                    CancelToken token) {
  // Nothing is awaited here, so the token plays no part.
  co_return view.Instantiate(parent);
}

// Destroying the owner takes the view's whole object away, not just this component.
void ResourceViewAssetProvider::ReleaseView(ViewBase* view) { Destroy(view->Owner()); }

}  // namespace Zorvan
