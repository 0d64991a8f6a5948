#pragma once

#include <memory>
#include <set>
#include <vector>

#include "app/karaoke/rooms/ReservationInfo.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Has on this device in time what the user will sing, and the recording that comes next: on a slow
// line a song takes half a minute. The words of others' songs are small.
class SongsAhead : public std::enable_shared_from_this<SongsAhead> {
 public:
  // After each change.
  void Follow(const std::vector<ReservationInfo>& queue);
  void Dispose() { _life.Cancel(); }

 private:
  Task<> FetchAllAsync(CancelToken token);
  static Task<> FetchAsync(ReservationInfo song, CancelToken token);

  std::vector<ReservationInfo> _next;
  // By the ids of their reservations.
  std::set<std::int32_t> _ready;
  CancelSource _life;
  Task<> _fetching;
};

}  // namespace Zorvan
