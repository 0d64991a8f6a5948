/*
 * Keeps the last list of streaming performers and answers questions about it from memory. Lists
 * reach Update through the subscription made in Init, and Update replaces the sessions, notes the
 * time and tells the listeners. ReloadLiversIfNeeded only sets off a request and waits; it doesn't
 * store the answer itself. Init must come before a reload or a lookup by master area, as both use
 * its pointers.
 */
#include "app/world/livers/LiverSessionManager.h"

#include <algorithm>
#include <functional>

#include "app/api/facade/NetworkClient.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "engine/core/App.h"

namespace Zorvan {

namespace {
constexpr double FreshSeconds = 2;
}

LiverSessionManager& LiverSessionManager::Current() {
  return *MainSystem::Instance()->LiverSessionManager;
}

void LiverSessionManager::Init(MasterDataManager* masterDataManager, NetworkClient* networkClient) {
  _master = masterDataManager;
  _networkClient = networkClient;
  // The callback holds this manager, which must therefore live as long as the subscription.
  networkClient->StreamingLiversObservable().Subscribe(
      networkClient, [this](const List<LiverListRow>& livers) { Update(livers); });
}

Task<> LiverSessionManager::ReloadLiversIfNeeded(CancelToken token) {
  const double now = App::Current().Time().RealTime();
  // With a list from 100.0, a call at 101.9 returns at once and one at 102.0 goes on. Only Update
  // sets the time, so a request that brings no list doesn't make the old one count as fresh.
  if (_lastSessionsUpdateAt && now < *_lastSessionsUpdateAt + FreshSeconds) co_return;
  // Whoever asks meanwhile shares the answer.
  if (!_reload.IsPending()) _reload = _networkClient->RequestLiverListWhereIsStreamingAll();
  co_await _reload;
  // The token is looked at only after the wait and isn't passed to the request, which other
  // callers may share.
  token.ThrowIfCanceled();
}

void LiverSessionManager::Update(const List<LiverListRow>& livers) {
  _sessions = std::vector<LiverSession>(livers.begin(), livers.end());
  // Set before publishing, so that a listener that asks for a reload finds the list fresh and
  // starts no new request.
  _lastSessionsUpdateAt = App::Current().Time().RealTime();
  _updated.Publish({});
}

// The place is a getter of LiverSession, called through std::invoke; 32-bit ids widen to 64 bits
// for the comparison.
template <class TPlace>
bool LiverSessionManager::IsOnStream(TPlace place, std::int64_t id) const {
  return std::ranges::any_of(_sessions, [&](const LiverSession& session) {
    return session.IsStreaming() && std::invoke(place, session) == id;
  });
}

bool LiverSessionManager::IsOnStreamByMasterAreaId(std::int32_t masterAreaId) const {
  const MasterArea* area = _master->Area->GetRecordById(masterAreaId);
  // Refused before the sessions are searched, so one performer on a street doesn't mark the whole
  // city as live.
  if (!area || area->Type == EnumAreaType::CITY) return false;
  return IsOnStream(&LiverSession::MasterAreaId, masterAreaId);
}

bool LiverSessionManager::IsOnStreamByMasterBuildingId(std::int32_t masterBuildingId) const {
  return IsOnStream(&LiverSession::MasterBuildingId, masterBuildingId);
}

bool LiverSessionManager::IsOnStreamByBuildingAreaId(std::int64_t buildingAreaId) const {
  return IsOnStream(&LiverSession::BuildingAreaId, buildingAreaId);
}

std::vector<LiverSession> LiverSessionManager::GetSessionsByBuildingAreaIds(
    const std::vector<std::int64_t>& buildingAreaIds) const {
  std::vector<LiverSession> found;
  for (const LiverSession& session : _sessions) {
    // The result keeps the order of the list, with a session in it once even if its id is repeated
    // in the argument. Sessions outside buildings have id 0 and would match a 0 there.
    if (std::ranges::count(buildingAreaIds, session.BuildingAreaId())) found.push_back(session);
  }
  return found;
}

const LiverListRow* LiverSessionManager::FindLiver(std::string_view characterId) const {
  for (const LiverSession& session : _sessions) {
    if (session.Raw().CharacterId == characterId) return &session.Raw();
  }
  return nullptr;
}

}  // namespace Zorvan
