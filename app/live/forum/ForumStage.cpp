/*
 * Keeps people without the area manager's authority off the stage: the local player is moved once,
 * on request, while remote guests standing on it are put beside it in each late frame.
 * FindPlaceBeside serves both, and _guests remembers its result per member to spare the search.
 */
#include "app/live/forum/ForumStage.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/core/PlayerDataManager.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/world/interactables/StandUp.h"
#include "engine/core/SceneObject.h"
#include "engine/navigation/NavMesh.h"

namespace Zorvan {

namespace {

constexpr float Reach = 20;
constexpr float Beneath = 0.05f;
// A hall full of people walks about, and the search takes its time.
constexpr float Step = 0.25f;

}  // namespace

void ForumStage::LeadPlayerOff() {
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  const Vector3 place = player ? player->Owner()->Position() : Vector3();
  const auto ground = player ? NavMesh::Near(place) : nullptr;
  const auto beside = ground ? FindPlaceBeside(*ground, place) : std::nullopt;
  // Also empty when the player is not on the stage, so a call then moves nobody.
  if (!beside) return;
  StandUp();
  player->AvatarController()->SetPosAndRot(*beside, player->Owner()->Rotation());
}

void ForumStage::OnLateFrame() {
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  const auto ground = player ? NavMesh::Near(player->Owner()->Position()) : nullptr;
  if (!ground) return;
  // Built anew from those present, so members who left or gained authority drop out.
  std::map<ReplicatedObjectId, Guest> guests;
  for (const auto& member : LiveSessionManager::Instance()->MemberManager().RemoteMembers()) {
    if (SystemAuthorityExtensions::Intersect(member->Authorities(), SystemAuthority::AreaManager))
      continue;
    Guest& guest = guests[member->Id()] = _guests[member->Id()];
    const Vector3 place = member->Owner()->Position();
    // Measured from the place of the last search, so small steps add up: five of 0.06 make 0.30
    // and start a new one.
    if (!guest.Place || Vector3::Distance(place, *guest.Place) > Step)
      guest = {place, FindPlaceBeside(*ground, place)};
    if (guest.Beside) member->Owner()->SetPosition(*guest.Beside);
  }
  _guests = std::move(guests);
}

std::optional<Vector3> ForumStage::FindPlaceBeside(const NavMesh& ground, Vector3 place) {
  const int area = ground.AreaOf(Area);
  const auto stage = area < 0 ? std::nullopt : ground.SamplePosition(place, Reach, 1 << area);
  // Height is ignored: a point straight above the stage counts as on it, one 0.1 to the side does
  // not.
  if (!stage || Vector3::ProjectOnPlane(*stage - place, Vector3::Up()).Length() > Beneath)
    return std::nullopt;
  return ground.SamplePosition(place, Reach, ~(1 << area));
}

}  // namespace Zorvan
