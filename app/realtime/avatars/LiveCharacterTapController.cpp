#include "app/realtime/avatars/LiveCharacterTapController.h"

#include <algorithm>

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/camera/IWorldTapTarget.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/character/PlayerZone.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/App.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Wait.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/ui/EventSystem.h"

namespace Zorvan {

namespace {

constexpr float ReachMetres = 10;
// Later ones make no double tap.
constexpr double SecondTapSeconds = EventSystem::DoubleClickSeconds;
constexpr int SingleTapMask = ZorvanLayers::PlayerMask | ZorvanLayers::DefaultMask |
                              ZorvanLayers::NPCMask | ZorvanLayers::RoomFloorMask;

const AppStatic<std::vector<std::function<bool()>>> ProfileChecks;
// A double tap comes in the frame of its second tap.
const AppStatic<std::int64_t> FrameOfTakenTap;

// Indoors an audience stands close together: a single tap is for the performer alone.
bool IsTapForProfile(const NetworkAvatarModel& member, bool isDoubleTap) {
  const Box<MasterArea>& area = PlayerDataManager::Current().CurrentArea();
  if (!area || area->Type != EnumAreaType::INDOOR) return true;
  return SystemAuthorityExtensions::Contains(member.Authorities(), SystemAuthority::Liver) !=
         isDoubleTap;
}

const NetworkAvatarModel* MemberOf(const RaycastHit& hit) {
  return hit.Collider->Owner()->Get<NetworkAvatarModel>();
}

// A part of it may be in front, such as the body of a stamp stand.
IWorldTapTarget* TargetOf(const SceneObject& tapped) {
  return tapped.GetInParents<IWorldTapTarget>();
}

// Hidden people, and the zones around things and halls.
bool IsUnseen(const RaycastHit& hit) {
  const NetworkAvatarModel* member = MemberOf(hit);
  if (member) return !(member->IsSpawned() && member->Character()->IsAvatarVisible());
  return hit.Collider->IsTrigger && !TargetOf(*hit.Collider->Owner());
}

// Also where the user is alone, and so no member.
bool IsOwnBody(const RaycastHit& hit) {
  return ColliderExtension::IsMyPlayerCollider(*hit.Collider);
}

// A sofa is one block, so a tap on somebody who sits in it meets the sofa first.
void PassWhatHoldsThem(std::vector<RaycastHit>& hits) {
  const auto person = std::ranges::find_if(
      hits, [](const RaycastHit& hit) { return MemberOf(hit) && !IsOwnBody(hit); });
  if (person == hits.end()) return;
  const auto holds = [spot = person->Point](const RaycastHit& hit) {
    return !MemberOf(hit) && Vector3::Distance(hit.Collider->ClosestPoint(spot), spot) < 0.01f;
  };
  hits.erase(std::remove_if(hits.begin(), person, holds), person);
}

SceneObject* FindTapped(Vector2 screenPoint, float reach, int mask) {
  const Ref<Camera> camera = MainSystem::Instance()->CharacterCameraManager->MainCamera();
  if (!camera) return nullptr;
  auto hits = Physics::RaycastAll(camera->ScreenPointToRay(screenPoint), reach, mask);
  std::erase_if(hits, IsUnseen);
  std::ranges::sort(hits, {}, &RaycastHit::Distance);
  PassWhatHoldsThem(hits);
  // The user's own body stands between the camera and whoever they talk to, so taps go through it;
  // but a tap on the seat in front of it must not open the profile of somebody behind that.
  const auto hit = std::ranges::find_if_not(hits, IsOwnBody);
  if (hit == hits.end() || (MemberOf(*hit) && hit != hits.begin())) return nullptr;
  return hit->Collider->Owner();
}

bool IsForSomebodyBefore(float distance, Vector2 screenPoint, bool isDoubleTap) {
  const SceneObject* tapped =
      FindTapped(screenPoint, distance, ZorvanLayers::PlayerMask | ZorvanLayers::NPCMask);
  if (!tapped) return false;
  const NetworkAvatarModel* member = tapped->Get<NetworkAvatarModel>();
  // The first tap of a double one may have opened the profile already.
  return member ? isDoubleTap || IsTapForProfile(*member, false) : TargetOf(*tapped) != nullptr;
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

void LiveCharacterTapController::TakeTap() {
  *FrameOfTakenTap = App::Current().Time().FrameNumber();
}

void LiveCharacterTapController::OnTap(Vector2 pressPosition, bool isDoubleTap) {
  if (MainSystem::Instance()->ViewManager->TakesWorldTaps()) return;
  if (isDoubleTap && *FrameOfTakenTap == App::Current().Time().FrameNumber()) return;
  SceneObject* tapped = FindTapped(pressPosition, ReachMetres,
                                   isDoubleTap ? ZorvanLayers::PlayerMask : SingleTapMask);
  if (!tapped) return;
  if (const auto* member = tapped->Get<NetworkAvatarModel>())
    return OnTapPlayer(*member, isDoubleTap);
  if (IWorldTapTarget* target = TargetOf(*tapped)) target->OnWorldTap(pressPosition);
}

Task<> LiveCharacterTapController::TapThingAsync(float distance, Vector2 screenPoint,
                                                 bool isDoubleTap, std::function<void()> use,
                                                 CancelToken token) {
  if (IsForSomebodyBefore(distance, screenPoint, isDoubleTap)) co_return;
  if (!isDoubleTap && IsForSomebodyBefore(distance, screenPoint, true)) {
    bool isSecond = false;
    SubscriptionBag taps;
    GlobalUIManager::Current().OnControlBackPanelDoubleClickedObservable().Subscribe(
        taps, [&] { isSecond = true; });
    co_await Delay(SecondTapSeconds, token, TimeKind::Unscaled);
    if (isSecond) co_return;
  }
  use();
}

void LiveCharacterTapController::OnTapPlayer(const NetworkAvatarModel& member, bool isDoubleTap) {
  if (!IsTapForProfile(member, isDoubleTap)) return;
  if (MainSystem::Instance()->Dialog->IsOpenDialog()) return;
  if (!std::ranges::all_of(*ProfileChecks, [](const auto& mayOpen) { return mayOpen(); })) return;
  SharedScreen<UserProfileParam>::Open(
      {.CharacterId = member.characterIdValue(),
       .UseLiveStatus = true,
       .IsDisplayPresentBtn = SharedScreen<ItemBoxParam>::IsProvided()});
}

}  // namespace Zorvan
