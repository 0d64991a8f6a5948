#pragma once

#include "app/ui/loading/Spinner.h"
#include "engine/assets/Element.h"

namespace Zorvan {

class Canvas;
class NetworkShieldController;

// What covers the screen while the app waits for the server.
class NetworkOverlays : public Component {
 public:
  // The controller that shows them, on the given object.
  NetworkShieldController* AddController(SceneObject* object) const;

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  Ref<Canvas> _loadingCanvas;

  ELEMENT(SceneObject, _shieldObject);
  ELEMENT(SceneObject, _loadingObject);
  ELEMENT(SceneObject, _transparentShieldObject);
  ELEMENT(Spinner, _spinner);
};

}  // namespace Zorvan
