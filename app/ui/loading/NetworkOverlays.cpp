#include "app/ui/loading/NetworkOverlays.h"

#include "app/api/client/NetworkShieldController.h"
#include "app/ui/loading/LateFadeIn.h"

namespace Zorvan {

void NetworkOverlays::OnCreate() {
  _shieldObject->Add<LateFadeIn>();
  _loadingObject->Add<LateFadeIn>();
}

NetworkShieldController* NetworkOverlays::AddController(SceneObject* object) const {
  return object->Add<NetworkShieldController>(_shieldObject, _loadingObject,
                                              _transparentShieldObject);
}

}  // namespace Zorvan
