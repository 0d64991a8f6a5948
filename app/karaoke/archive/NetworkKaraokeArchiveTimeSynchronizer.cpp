/*
 * Changes the shared state of a performance: who hosts which reservation, and which viewing the
 * others may join. Each change runs inside ChangeAsync and is awaited, so the captured parameters
 * still exist when it is made.
 */
#include "app/karaoke/archive/NetworkKaraokeArchiveTimeSynchronizer.h"

namespace Zorvan {

Task<> NetworkKaraokeArchiveTimeSynchronizer::StartAsync(std::int32_t reservationId,
                                                         std::string hostId, CancelToken token) {
  co_await ChangeAsync(
      [&] {
        // Emptied together with the new start, so that an id from the last performance is not
        // taken for this one.
        _archiveViewId = std::string();
        Begin(hostId, reservationId);
      },
      token);
}

Task<> NetworkKaraokeArchiveTimeSynchronizer::StopAsync(CancelToken token) {
  co_await ChangeAsync(
      [this] {
        _archiveViewId = std::string();
        End();
      },
      token);
}

Task<> NetworkKaraokeArchiveTimeSynchronizer::SetArchiveViewIdAsync(std::string archiveViewId,
                                                                    CancelToken token) {
  co_await ChangeAsync([&] { _archiveViewId = archiveViewId; }, token);
}

}  // namespace Zorvan
