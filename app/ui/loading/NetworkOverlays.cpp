/*
 * Gives two of the waiting covers a late fade-in, keeps the loading canvas above a waiting dialog,
 * and hands all three cover objects to the controller that shows them.
 */
#include "app/ui/loading/NetworkOverlays.h"

#include "app/api/client/NetworkShieldController.h"
#include "app/core/MainSystem.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/layout/UiLayers.h"
#include "app/ui/loading/LateFadeIn.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

void NetworkOverlays::OnCreate() {
  _shieldObject->Add<LateFadeIn>();
  _loadingObject->Add<LateFadeIn>();
  _loadingCanvas = _loadingObject->GetOrAdd<Canvas>();
}

// Behind the shade of a dialog that waits, nobody would see it.
void NetworkOverlays::OnEachFrame() {
  const Ref<DialogManager> dialogs = MainSystem::Instance()->Dialog;
  // Worked out anew in each frame, as dialogs come and go: a waiting layer of 40 gives 41, and
  // without one the order is one above UiLayers::Requests.
  _loadingCanvas->SortOrder = dialogs->WaitingLayer().value_or(UiLayers::Requests) + 1;
}

NetworkShieldController* NetworkOverlays::AddController(SceneObject* object) const {
  return object->Add<NetworkShieldController>(_shieldObject, _loadingObject,
                                              _transparentShieldObject);
}

}  // namespace Zorvan
