/*
 * Keeps a member list for each registered room and publishes it whenever a fetch succeeds.
 * RegisterRoom starts a room's polling with its first door, and UnregisterRoom ends it with the
 * last by destroying the entry.
 */
#include "app/karaoke/house/KaraokeRoomMemberManager.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/core/util/TaskUtils.h"

namespace Zorvan {

KaraokeRoomMemberManager::RoomMembers::RoomMembers(std::int32_t roomId) : RoomId(roomId) {
  TaskUtils::Loop([this](CancelToken token) { return UpdateAsync(token); },
                  TimeSpan::FromMinutes(MEMBERS_UPDATE_INTERVAL_MINUTES), _cts.Token());
}

// A refused call keeps the last list until the next minute: a door must not stay shut for it.
Task<> KaraokeRoomMemberManager::RoomMembers::UpdateAsync(CancelToken token) {
  try {
    co_await FetchAsync(RequestLevel::Silent, token);
  } catch (const Canceled&) {
    // Throws again only if the room's own token was cancelled, which ends the loop; any other
    // Canceled is dropped here.
    token.ThrowIfCanceled();
  }
}

// Ends when either the caller or the room is cancelled; unlike in the polling, a failure reaches
// the caller.
Task<> KaraokeRoomMemberManager::RoomMembers::UpdateRoomAsync(CancelToken token) {
  return FetchAsync(RequestLevel::Block, CancelSource::Linked({token, _cts.Token()}).Token());
}

Task<> KaraokeRoomMemberManager::RoomMembers::FetchAsync(RequestLevel level, CancelToken token) {
  const List<Member> members =
      co_await NetworkClientKaraoke::Current().GetKaraokeRoomMembersAsync(RoomId, level, token);
  // The room may have been destroyed during the wait, so this comes before any member is touched.
  token.ThrowIfCanceled();
  // Stored before publishing, so a listener that calls TryGetRoomMembers finds the new list.
  _members.assign(members.begin(), members.end());
  _memberListSubject.Publish(_members);
}

void KaraokeRoomMemberManager::RoomMembers::Dispose() {
  _cts.Cancel();
  _memberListSubject.Complete();
}

KaraokeRoomMemberManager::RoomMembers& KaraokeRoomMemberManager::RegisterRoom(std::int32_t roomId) {
  std::unique_ptr<RoomMembers>& room = _roomMembers[roomId];
  if (!room) room = std::make_unique<RoomMembers>(roomId);
  ++room->Doors;
  return *room;
}

void KaraokeRoomMemberManager::UnregisterRoom(std::int32_t roomId) {
  const auto room = _roomMembers.find(roomId);
  if (room != _roomMembers.end() && --room->second->Doors == 0) _roomMembers.erase(room);
}

const std::vector<KaraokeRoomMemberManager::Member>* KaraokeRoomMemberManager::TryGetRoomMembers(
    std::int32_t roomId) const {
  // Null means not registered; a registered room without an answer yet gives an empty list.
  const auto found = _roomMembers.find(roomId);
  return found == _roomMembers.end() ? nullptr : &found->second->Members();
}

}  // namespace Zorvan
