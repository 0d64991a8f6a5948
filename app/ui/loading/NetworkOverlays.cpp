#include "app/ui/loading/NetworkOverlays.h"

#include "app/api/client/NetworkShieldController.h"

namespace Zorvan {

NetworkShieldController* NetworkOverlays::AddController(SceneObject* object) const {
  return object->Add<NetworkShieldController>(_shieldObject, _loadingObject,
                                              _transparentShieldObject);
}

}  // namespace Zorvan
