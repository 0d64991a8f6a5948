/*
 * Hooks the doors, the move menu and the street creatures into the main system. Component kinds
 * and factories are registered first, then the event calendar is followed, and then the managers,
 * the range tip handler and the side menu entry are made. AreaBuilder, MasterData, NetworkClient
 * and GlobalUIManager are taken from the main system, so they have to exist before the call.
 */
#include "app/world/portals/PortalsFeature.h"

#include "app/text/LocalizedTextList.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"
#include "app/world/builder/AreaBuilder.h"
#include "app/world/creatures/CrabController.h"
#include "app/world/creatures/KuidaoreController.h"
#include "app/world/livers/LiverSessionManager.h"
#include "app/world/move/menu/SideMenuMoveButton.h"
#include "app/world/portals/area/AreaPortalFactory.h"
#include "app/world/portals/building/BuildingAreaObjectFactory.h"
#include "app/world/portals/building/BuildingPortalFactory.h"
#include "app/world/portals/liveroom/LiveRoomPortalFactory.h"
#include "app/world/portals/liveroom/LiveRoomPortalManager.h"
#include "app/world/portals/presenters/AreaPortalPresenter.h"
#include "app/world/portals/presenters/RovintaPortalPresenter.h"
#include "app/world/portals/tips/RangeTipPortalFactory.h"
#include "app/world/portals/tips/RangeTipPriorityHandler.h"
#include "app/world/portals/zone/ZonePortalFactory.h"
#include "app/world/warp/JoinableEvents.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

namespace {

// Ties component classes to the names they are registered under. The strings are separate from the
// class names: when a class is renamed its string should stay, or whatever refers to the old name
// no longer finds it.
void AddKinds() {
  // This presenter brings its own registration instead of being given a name here.
  AreaPortalPresenter::AddKind();
  ComponentKinds::Add<RovintaPortalPresenter>("RovintaPortalPresenter");
  ComponentKinds::Add<LiveRoomPortalPresenter>("LiveRoomPortalPresenter");
  ComponentKinds::Add<AreaPortalController>("AreaPortalController");
  ComponentKinds::Add<BuildingPortalController>("BuildingPortalController");
  ComponentKinds::Add<BuildingFloorPortalController>("BuildingFloorPortalController");
  ComponentKinds::Add<LiveRoomPortalController>("LiveRoomPortalController");
  ComponentKinds::Add<RangeTipPortalController>("RangeTipPortalController");
  ComponentKinds::Add<ZonePortalController>("ZonePortalController");

  ComponentKinds::Add<CrabController>("CrabController");
  ComponentKinds::Add<CrabAnimationEventReceiver>("CrabAnimationEventReceiver");
  ComponentKinds::Add<KuidaoreController>("KuidaoreController");
  ComponentKinds::Add<KuidaoreAnimationEventReceiver>("KuidaoreAnimationEventReceiver");
  // The field keys are strings of their own too: isLoop is the key for the member IsLoop.
  ComponentKinds::Add<ZombieRoute>("ZombieRoute")
      .Field("positionList", &ZombieRoute::positionList)
      .Field("isLoop", &ZombieRoute::IsLoop);
}

// Area, building, live room, range tip and zone doors appear both here, with their factories, and
// in AddKinds, with their controllers. A new sort of door takes a line in each.
void AddFactories(AreaBuilder& builder) {
  builder.AddFactory<AreaPortalFactory>();
  builder.AddFactory<BuildingPortalFactory>();
  builder.AddFactory<BuildingAreaObjectFactory>();
  builder.AddFactory<LiveRoomPortalFactory>();
  builder.AddFactory<RangeTipPortalFactory>();
  builder.AddFactory<ZonePortalFactory>();
}

}  // namespace

void AddPortalsFeature(MainSystem& mainSystem) {
  AddKinds();
  AddFactories(*mainSystem.AreaBuilder);
  JoinableEvents::FollowCalendar(*mainSystem.MasterData);
  // Made before the live room manager, whose Initialize is given the whole main system and can
  // already find this one there.
  mainSystem.LiverSessionManager = std::make_unique<LiverSessionManager>();
  mainSystem.LiverSessionManager->Init(mainSystem.MasterData.Get(), mainSystem.NetworkClient.Get());
  mainSystem.LiveRoomPortalManager = std::make_unique<LiveRoomPortalManager>();
  mainSystem.LiveRoomPortalManager->Initialize(mainSystem);
  // Unlike the two managers above, which the main system owns through unique_ptr, this is a
  // component added to the main system's own object.
  mainSystem.RangeTipPriorityHandler = mainSystem.Owner()->Add<RangeTipPriorityHandler>();
  // The caption is passed uncalled, as a source of the text and not as a finished string.
  mainSystem.GlobalUIManager->SideMenu().AddEntry<SideMenuMoveButton>(
      {.Icon = "compass",
       .Caption = Texts::MoveDoText,
       .Place = 20,
       .WideTemplate = "SideMenu/Primary"});
}

}  // namespace Zorvan
