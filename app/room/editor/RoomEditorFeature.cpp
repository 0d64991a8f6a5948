/*
 * Enters the room editor in the program's registries: component kinds under their names, the scene
 * under its type, and a button in the side menu. It needs the global UI manager to exist already,
 * as the button is added through it.
 */
#include "app/room/editor/RoomEditorFeature.h"

#include "app/core/MainSystem.h"
#include "app/room/editor/MyRoomCustomizeScene.h"
#include "app/room/editor/camera/MyRoomCustomizeCameraController.h"
#include "app/room/editor/placement/OrnamentPlacementArea.h"
#include "app/room/editor/placement/RoomPlacementAreaController.h"
#include "app/room/editor/ui/SideMenuMyRoomCustomizeButton.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"
#include "app/world/areas/AreasFeature.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void AddRoomEditorFeature(MainSystem& mainSystem) {
  RoomPlacementAreaController::AddKind();
  // Files refer to the component by this string, so it has to stay the same if the class is
  // renamed.
  ComponentKinds::Add<OrnamentPlacementArea>("OrnamentPlacementArea");
  MyRoomCustomizeCameraController::AddKinds();
  RegisterAreaScene<MyRoomCustomizeScene>();
  mainSystem.GlobalUIManager->SideMenu().AddEntry<SideMenuMyRoomCustomizeButton>(
      {.Icon = "sofa", .Caption = Texts::MyRoomCustomizeText, .Place = 90});
}

}  // namespace Zorvan
