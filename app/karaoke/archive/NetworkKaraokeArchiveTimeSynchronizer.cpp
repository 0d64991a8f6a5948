#include "app/karaoke/archive/NetworkKaraokeArchiveTimeSynchronizer.h"

namespace Zorvan {

Task<> NetworkKaraokeArchiveTimeSynchronizer::StartAsync(std::int32_t reservationId,
                                                         std::string hostId, CancelToken token) {
  co_await GetStateAuthorityAsync(token);
  _archiveViewId = std::string();
  Begin(hostId, reservationId);
}

Task<> NetworkKaraokeArchiveTimeSynchronizer::StopAsync(CancelToken token) {
  co_await GetStateAuthorityAsync(token);
  _archiveViewId = std::string();
  End();
}

Task<> NetworkKaraokeArchiveTimeSynchronizer::SetArchiveViewIdAsync(std::string archiveViewId,
                                                                    CancelToken token) {
  co_await GetStateAuthorityAsync(token);
  _archiveViewId = archiveViewId;
}

}  // namespace Zorvan
