#include "app/realtime/avatars/LiveCharacterTapController.h"

#include <algorithm>

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/camera/IWorldTapTarget.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "engine/core/AppStatic.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

constexpr float ReachMetres = 10;
constexpr int SingleTapMask =
    ZorvanLayers::PlayerMask | ZorvanLayers::DefaultMask | ZorvanLayers::NPCMask;

const AppStatic<std::vector<std::function<bool()>>> ProfileChecks;

// Indoors an audience stands close together: a single tap is for the performer alone.
bool IsTapForProfile(const NetworkAvatarModel& member, bool isDoubleTap) {
  const Box<MasterArea>& area = PlayerDataManager::Current().CurrentArea();
  if (!area || area->Type != EnumAreaType::INDOOR) return true;
  return SystemAuthorityExtensions::Contains(member.Authorities(), SystemAuthority::Liver) !=
         isDoubleTap;
}

bool IsOwnBody(const RaycastHit& hit) {
  const auto* member = hit.Collider->Owner()->Get<NetworkAvatarModel>();
  return member && member->IsSpawned() &&
         member->characterIdValue() == SignedIn::Character().ID;
}

}  // namespace

void LiveCharacterTapController::AddProfileCheck(std::function<bool()> mayOpen) {
  ProfileChecks->push_back(std::move(mayOpen));
}

void LiveCharacterTapController::OnCreate() {
  const MainSystem* system = MainSystem::Instance();
  if (!system || !system->GlobalUIManager) return;
  system->GlobalUIManager->OnControlBackPanelClickedObservable().Subscribe(
      this, [this](const PointerEvent& tap) { OnTap(tap.PressPosition, false); });
  system->GlobalUIManager->OnControlBackPanelDoubleClickedObservable().Subscribe(
      this, [this](const PointerEvent& tap) { OnTap(tap.PressPosition, true); });
}

void LiveCharacterTapController::OnTap(Vector2 pressPosition, bool isDoubleTap) {
  if (MainSystem::Instance()->ViewManager->TakesWorldTaps()) return;
  const Ref<Camera> camera = MainSystem::Instance()->CharacterCameraManager->MainCamera();
  auto hits = Physics::RaycastAll(camera->ScreenPointToRay(pressPosition), ReachMetres,
                                  isDoubleTap ? ZorvanLayers::PlayerMask : SingleTapMask);
  std::ranges::sort(hits, {}, &RaycastHit::Distance);
  // The user's own body stands between the camera and whoever they talk to, so taps go through it;
  // but a tap on the seat in front of it must not open the profile of somebody behind that.
  const auto hit = std::ranges::find_if_not(hits, IsOwnBody);
  if (hit == hits.end()) return;
  SceneObject& object = *hit->Collider->Owner();
  if (object.Layer == ZorvanLayers::Player) {
    if (hit == hits.begin()) OnTapPlayer(object, isDoubleTap);
    return;
  }
  if (auto* target = object.Get<IWorldTapTarget>()) target->OnWorldTap(pressPosition);
}

void LiveCharacterTapController::OnTapPlayer(SceneObject& hit, bool isDoubleTap) {
  const NetworkAvatarModel* member = hit.Get<NetworkAvatarModel>();
  if (!member || !member->IsSpawned() || !member->Character()->IsAvatarVisible()) return;
  if (!IsTapForProfile(*member, isDoubleTap)) return;
  if (MainSystem::Instance()->Dialog->IsOpenDialog()) return;
  if (!std::ranges::all_of(*ProfileChecks, [](const auto& mayOpen) { return mayOpen(); })) return;
  SharedScreen<UserProfileParam>::Open(
      {.CharacterId = member->characterIdValue(),
       .UseLiveStatus = true,
       .IsDisplayPresentBtn = SharedScreen<ItemBoxParam>::IsProvided()});
}

}  // namespace Zorvan
