#pragma once

#include <optional>
#include <vector>

#include "app/world/livers/LiverSession.h"
#include "engine/core/Object.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class MasterDataManager;
class NetworkClient;
struct LiverListResponse;

// Who streams now, as the server listed them last. Every live mark in the world reads this instead
// of asking the server itself.
class LiverSessionManager {
 public:
  static LiverSessionManager& Current();
  // From here on every list of all streaming performers that the client loads ends in Update.
  void Init(MasterDataManager* masterDataManager, NetworkClient* networkClient);

  // Unless the list is less than two seconds old.
  Task<> ReloadLiversIfNeeded(CancelToken token = {});
  void Update(const List<LiverListRow>& livers);

  const std::vector<LiverSession>& Sessions() const { return _sessions; }
  // After each Update, for what shows a live mark.
  Stream<Unit>& SessionsObservable() { return _updated; }
  // Never for the streets of a city.
  bool IsOnStreamByMasterAreaId(std::int32_t masterAreaId) const;
  bool IsOnStreamByMasterBuildingId(std::int32_t masterBuildingId) const;
  bool IsOnStreamByBuildingAreaId(std::int64_t buildingAreaId) const;
  std::vector<LiverSession> GetSessionsByBuildingAreaIds(
      const std::vector<std::int64_t>& buildingAreaIds) const;
  // None for somebody who is not listed. It lasts until the next Update.
  const LiverListRow* FindLiver(std::string_view characterId) const;

 private:
  template <class TPlace>
  bool IsOnStream(TPlace place, std::int64_t id) const;

  std::vector<LiverSession> _sessions;
  Subject<Unit> _updated;
  std::optional<double> _lastSessionsUpdateAt;
  Task<LiverListResponse> _reload;
  MasterDataManager* _master = nullptr;
  Ref<NetworkClient> _networkClient;
};

}  // namespace Zorvan
