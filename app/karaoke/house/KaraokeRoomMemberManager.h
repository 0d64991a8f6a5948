#pragma once

#include <map>
#include <memory>
#include <vector>

#include "app/api/client/RequestLevel.h"
#include "app/api/ops/karaoke/KaraokeRoomRecords.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Who is in the karaoke rooms, asked once a minute for each room whose door is in sight.
class KaraokeRoomMemberManager {
 public:
  static constexpr int MEMBERS_UPDATE_INTERVAL_MINUTES = 1;
  using Member = KaraokeRoomGetMembersResponseMembers;

  class RoomMembers {
   public:
    explicit RoomMembers(std::int32_t roomId);
    ~RoomMembers() { Dispose(); }
    RoomMembers(const RoomMembers&) = delete;

    const std::int32_t RoomId;
    // Who still shows them.
    int Doors = 0;
    const std::vector<Member>& Members() const { return _members; }
    Stream<std::vector<Member>>& MembersObservable() { return _memberListSubject; }
    // At once, for a user who waits for it.
    Task<> UpdateRoomAsync(CancelToken token);
    void Dispose();

   private:
    Task<> UpdateAsync(CancelToken token);
    Task<> FetchAsync(RequestLevel level, CancelToken token);

    std::vector<Member> _members;
    Subject<std::vector<Member>> _memberListSubject;
    CancelSource _cts;
  };

  // The doors of a room share its list; it goes with the last one.
  RoomMembers& RegisterRoom(std::int32_t roomId);
  void UnregisterRoom(std::int32_t roomId);
  // None for a room that is not registered.
  const std::vector<Member>* TryGetRoomMembers(std::int32_t roomId) const;
  void Clear() { _roomMembers.clear(); }

 private:
  std::map<std::int32_t, std::unique_ptr<RoomMembers>> _roomMembers;
};

}  // namespace Zorvan
