/*
 * Answers where a performer's icon stands on a map, whether it shows there and whether she has
 * gone, from one copied row of the streaming list. The row is renewed from LiverSessionManager's
 * list, without a request to the server. The live session is looked up anew at each question, so
 * in a city her position switches to her avatar once she is a member of it. Without a known master
 * area, the building in the row gives the place.
 */
#include "app/world/livers/LiverNavigationTarget.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterBuildingController.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/world/WorldTexts.h"
#include "app/world/building/BuildingAreaExtensions.h"
#include "app/world/livers/LiverSessionManager.h"
#include "engine/core/App.h"
#include "engine/text/Plain.h"

namespace Zorvan {

namespace {

constexpr double ReloadSeconds = 5;

const NetworkAvatarModel* MemberOf(const LiverListRow& row) {
  return LiveSessionManager::Instance()->MemberManager().TryGetMember(row.CharacterId.Str());
}

}  // namespace

std::shared_ptr<NavigationTarget> NavigationTarget::FromLiverListResponseLivers(
    const LiverListRow& row) {
  return std::make_shared<LiverNavigationTarget>(row);
}

const MasterArea* LiverNavigationTarget::area() const {
  return master().Area->GetRecordById(data.MasterAreaId);
}

Vector3 LiverNavigationTarget::worldPosition() const {
  if (const MasterArea* where = area()) {
    // Anywhere but in a city the entrance counts, even while her avatar is in the session.
    if (!MasterAreaExtensions::IsCity(*where))
      return MasterAreaExtensions::GetEntranceWorldPosition(*where);
    const NetworkAvatarModel* member = MemberOf(data);
    return member ? member->Owner()->Position()
                  : MasterAreaExtensions::GetCenterWorldPosition(*where);
  }
  const MasterBuilding* building =
      data.BuildingArea ? BuildingAreaExtensions::GetBuilding(*data.BuildingArea) : nullptr;
  // With neither an area nor a building known, the result is the zero vector.
  return building ? MasterBuildingExtensions::PortalWorldPosition(*building) : Vector3();
}

bool LiverNavigationTarget::IsShowIcon(const MasterArea& mapArea,
                                       const MasterArea* playerArea) const {
  if (const MasterArea* where = area()) {
    if (where->WorldId != mapArea.WorldId) return false;
    // In the player's own area the icon shows only while there is an avatar to follow; elsewhere
    // in the same world the area must be reachable from the city.
    if (playerArea && playerArea->Id == where->Id) return isInChase();
    return MasterAreaExtensions::CanReachFromCity(*where);
  }
  const MasterWorld* around = world();
  return around && around->Id == mapArea.WorldId.ToInt32();
}

bool LiverNavigationTarget::isInChase() const {
  return MemberOf(data) != nullptr;
}

std::string LiverNavigationTarget::GoneMessage() const {
  // Empty while she is listed, and also before she has been found for the first time.
  if (!_wasListed || _isListed) return {};
  return Texts::StreamIsOverText({Plain(data.CharacterName)});
}

void LiverNavigationTarget::ReloadFromCacheIfNeeded() {
  const double now = App::Current().Time().RealTime();
  // After a reload at 100, calls up to and including 105 do nothing, and the next one after that
  // reloads.
  if (now <= lastReloadTargetCacheAt + ReloadSeconds) return;
  lastReloadTargetCacheAt = now;
  ReloadFromCache();
}

void LiverNavigationTarget::ReloadFromCache() {
  const LiverListRow* fresher = LiverSessionManager::Current().FindLiver(data.CharacterId);
  _isListed = fresher != nullptr;
  // The last known row stays, so that GoneMessage still has her name and the map a place.
  if (!fresher) return;
  _wasListed = true;
  // Copied, because the row found belongs to the manager and ends with its next Update.
  data = *fresher;
}

}  // namespace Zorvan
