/*
 * Declares the builder of user rooms. BuildRoomAsync answers for the root and its removal, and
 * leaves the loading to the private FillAsync.
 */
#pragma once

#include "app/room/build/CharacterRoomController.h"
#include "app/room/build/RoomBuilder.h"

namespace Zorvan {

// Builds a user's room below a new root in the active scene.
class CharacterRoomBuilder final
    : public RoomBuilderOf<CharacterRoomDetail, CharacterRoomController> {
 public:
  Task<std::shared_ptr<CharacterRoomController>> BuildRoomAsync(
      std::shared_ptr<CharacterRoomDetail> roomDetail, CancelToken token = {}) override;
  // Has nothing to release, so destroying the root is enough to remove the room.
  Task<> UnloadRoomAsync(std::shared_ptr<const CharacterRoomDetail> roomDetail,
                         CancelToken token = {}) override;

  // None for a room without one.
  Task<Ref<SceneObject>> CreateFloorAsync(Ref<SceneObject> parent, RoomFloorDetail floor,
                                          CancelToken token = {});
  Task<Ref<SceneObject>> CreateWallAsync(Ref<SceneObject> parent, RoomWallDetail wall,
                                         CancelToken token = {});

 private:
  // Expects a live root and leaves it standing when it throws; the caller has to destroy it.
  Task<std::shared_ptr<CharacterRoomController>> FillAsync(
      Ref<SceneObject> root, std::shared_ptr<CharacterRoomDetail> roomDetail, CancelToken token);
};

}  // namespace Zorvan
