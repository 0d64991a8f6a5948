#pragma once

#include "app/karaoke/sing/NetworkSongClock.h"

namespace Zorvan {

// Where a recorded performance is that the members of a room watch together. Whoever has asked for
// it is its host.
class NetworkKaraokeArchiveTimeSynchronizer : public NetworkSongClock {
 public:
  static constexpr const char* NO_HOST_ID = Nobody;

  Task<> StartAsync(std::int32_t reservationId, std::string hostId, CancelToken token);
  Task<> StopAsync(CancelToken token = {});
  void SetSyncTime(std::int64_t syncTime) { SetTime(syncTime, 1); }
  // Whoever knows the host's viewing may see the same.
  Task<> SetArchiveViewIdAsync(std::string archiveViewId, CancelToken token);

  std::string HostId() const { return PerformerId(); }
  // Empty until the host has opened the recording.
  std::string ArchiveViewId() const { return IsSpawned() ? _archiveViewId.Value() : ""; }
  std::int64_t SyncTime() const { return Time(); }
  bool IsHost() const { return IsPerformer(); }
  bool IsHostExist() const { return IsPerformerExist(); }

 private:
  REPLICATED(ReplicatedString<64>, _archiveViewId);
};

}  // namespace Zorvan
