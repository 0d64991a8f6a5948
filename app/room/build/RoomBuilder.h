#pragma once

#include <memory>
#include <vector>

#include "app/room/build/RoomController.h"

namespace Zorvan {

// Turns a room's detail into its objects, as far as they can be loaded: one retired item must not
// keep anybody out of their home. Builders live in a std::shared_ptr, so that they last as
// long as their work. After a build that has failed, UnloadRoomAsync clears what is left of it.
class RoomBuilder : public std::enable_shared_from_this<RoomBuilder> {
 public:
  virtual ~RoomBuilder() = default;

  Task<Ref<InteriorController>> CreateInteriorObjectAsync(Ref<SceneObject> parent,
                                                          InteriorItemData interior,
                                                          CancelToken token = {});

 protected:
  // Without those that can't be built, whose places in the detail stay theirs.
  Task<RoomControllerBase::InteriorList> CreateInteriorsAsync(Ref<SceneObject> parent,
                                                              std::vector<InteriorItemData> items,
                                                              CancelToken token);
  // The asset is released with the root.
  static Task<std::shared_ptr<const RoomSettingsAsset>> LoadSettingsAsync(Ref<SceneObject> root,
                                                                          std::string address,
                                                                          CancelToken token);
  static std::vector<Task<>> GetRoomSetStyleTasks(RoomControllerBase& roomController,
                                                  const RoomDetail& roomDetail, CancelToken token);
};

template <class TData, class TController>
class RoomBuilderOf : public RoomBuilder {
 public:
  virtual Task<std::shared_ptr<TController>> BuildRoomAsync(std::shared_ptr<TData> roomDetail,
                                                            CancelToken token = {}) = 0;
  // Lets go of what destroying the room's root does not.
  virtual Task<> UnloadRoomAsync(std::shared_ptr<const TData> roomDetail,
                                 CancelToken token = {}) = 0;
};

}  // namespace Zorvan
