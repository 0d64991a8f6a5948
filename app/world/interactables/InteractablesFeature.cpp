/*
 * Registers the kinds of things a player can use under their names, then gives the area builder
 * the factory for them. Some kinds are added through an AddKind of their own; that of the webview
 * display, for one, also binds a field. The others are added here by name alone.
 */
#include "app/world/interactables/InteractablesFeature.h"

#include "app/core/MainSystem.h"
#include "app/world/builder/AreaBuilder.h"
#include "app/world/interactables/InteractableFactory.h"
#include "app/world/interactables/displays/InteractableRecommendDisplay.h"
#include "app/world/interactables/displays/InteractableWebviewDisplay.h"
#include "app/world/interactables/kinds/InteractableBed.h"
#include "app/world/interactables/kinds/InteractableBookShelf.h"
#include "app/world/interactables/kinds/InteractableCurtains.h"
#include "app/world/interactables/kinds/InteractableLamp.h"
#include "app/world/interactables/kinds/InteractableSeat.h"
#include "app/world/interactables/kinds/InteractableSlidingDoor.h"

namespace Zorvan {

void AddInteractablesFeature(MainSystem& mainSystem) {
  InteractableSeat::AddKind();
  InteractableObject::AddKind<InteractableBed>("InteractableBed");
  InteractableLamp::AddKind();
  InteractableSlidingDoor::AddKind();
  InteractableObject::AddKind<InteractableCurtains>("InteractableCurtains");
  InteractableBookShelf::AddKind();
  InteractableWebviewDisplay::AddKind();
  InteractableObject::AddKind<InteractableRecommendDisplay>("InteractableRecommendDisplay");
  ComponentKinds::Add<InteractableRecommendDisplayCameraController>(
      "InteractableRecommendDisplayCameraController");
  // The area builder has to exist by now, hence the order that the header asks for.
  mainSystem.AreaBuilder->AddFactory<InteractableFactory>();
}

}  // namespace Zorvan
