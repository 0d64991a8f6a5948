/*
 * Hooks the Song House into the world: AddSongHouse registers its scenes, terminals, portal, desk
 * action and commands with the systems that will call them. The helpers above it are callbacks for
 * those registries. They read the master data and the main view when they are called, not when
 * they are registered, so their answers follow the current state.
 */
#include "app/karaoke/house/SongHouse.h"

#include "app/core/MainSystem.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/booth/KaraokeSingleRoomScene.h"
#include "app/karaoke/house/InteractableKaraokeRoomPortal.h"
#include "app/karaoke/house/KaraokeCommands.h"
#include "app/karaoke/house/KaraokeFrontScene.h"
#include "app/karaoke/house/KaraokeRoomGateAwaiter.h"
#include "app/karaoke/house/KaraokeRoomMemberManager.h"
#include "app/karaoke/house/KaraokeRoomPortalData.h"
#include "app/karaoke/house/KaraokeRoomScene.h"
#include "app/karaoke/house/KaraokeTerminalFactory.h"
#include "app/karaoke/house/NPCKaraokeFrontAction.h"
#include "app/karaoke/roomview/KaraokeRoomMainView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeRoomController.h"
#include "app/masterdata/controllers/MasterKaraokeRoomOpenSpanController.h"
#include "app/npc/actions/NPCSimpleActions.h"
#include "app/npc/script/NPCActionDict.h"
#include "app/realtime/avatars/LiveCharacterTapController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/areas/AreaKinds.h"
#include "app/world/builder/AreaBuilder.h"

namespace Zorvan {

namespace {

// Three things are needed: a room for the area, a group on that room, and an agenda of that group
// that is holding. If one is missing the result is null instead of scene parameters, so a room
// without a group gets none at any hour.
template <class TParams>
SceneParamPtr InOpeningHours(const AreaDestination& to) {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterKaraokeRoom* room = master.KaraokeRoom->TryGetRecordByAreaId(to.Area.Id);
  if (!room || !room->GroupId) return nullptr;
  if (!master.KaraokeRoomOpenSpan->GetAgendaByGroupId(*room->GroupId).IsHolding()) return nullptr;
  return std::make_shared<TParams>(to.Area, room, to.Pose);
}

// None for an area that is no karaoke room after all.
std::shared_ptr<AreaPortalData> DoorOf(const MasterAreaPortal* row, const MasterArea* destination) {
  const auto* room =
      MasterDataManager::Current().KaraokeRoom->TryGetRecordByAreaId(destination->Id);
  return room ? std::make_shared<KaraokeRoomPortalData>(row, destination, *room) : nullptr;
}

// Who is on the stage can't look at something else; the reason is told.
bool IsFreeFor(LocalizedText::CatalogueText reason) {
  const auto* room = MainSystem::Instance()->ViewManager->GetMainView<KaraokeRoomMainView>();
  // No karaoke room view at all counts as free, and so does one whose user isn't singing; neither
  // shows a dialog.
  if (!room || !room->IsSinging()) return true;
  OkCancelDialog::Open({.Message = reason({}), .OKButtonText = Texts::ConfirmationText()});
  return false;
}

}  // namespace

void AddSongHouse(MainSystem& mainSystem) {
  mainSystem.KaraokeRoomMemberManager = std::make_unique<KaraokeRoomMemberManager>();
  mainSystem.AreaBuilder->AddFactory<KaraokeTerminalFactory>();
  InteractableKaraokeRoomPortal::AddKind();
  AreaKinds::Add<KaraokeFrontScene>({.Type = EnumAreaType::KARAOKE_FRONT,
                                     .BuildParam = AreaKind::OpenToAll<KaraokeFrontSceneParams>});
  // One gate object is made here at registration, not one for each visit, so what it keeps is
  // shared between visits.
  AreaKinds::Add<KaraokeRoomScene>({.Type = EnumAreaType::KARAOKE_ROOM,
                                    .BuildParam = InOpeningHours<KaraokeRoomSceneParams>,
                                    .Gate = std::make_shared<KaraokeRoomGateAwaiter>(),
                                    .Door = DoorOf});
  // Takes the same opening hours and door data as the shared room, but has its own parameter type
  // and no gate.
  AreaKinds::Add<KaraokeSingleRoomScene>(
      {.Type = EnumAreaType::KARAOKE_ARCHIVE_ROOM,
       .BuildParam = InOpeningHours<KaraokeSingleRoomSceneParams>,
       .Door = DoorOf});
  NPCActionDict::Add<NPCKaraokeFrontAction>();
  AddKaraokeCommands();
  // Both checks share IsFreeFor and differ only in the text, which is built only when the answer
  // is no.
  LiveCharacterTapController::AddProfileCheck(
      [] { return IsFreeFor(Texts::KaraokeNoProfileText); });
  NPCOpenShopAction::AddCheck([] { return IsFreeFor(Texts::KaraokeNoShopText); });
}

}  // namespace Zorvan
