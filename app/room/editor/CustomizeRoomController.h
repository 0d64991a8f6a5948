#pragma once

#include "app/room/build/RoomController.h"
#include "app/room/editor/InteriorDataValidator.h"
#include "app/room/editor/items/InteriorPartTypeCounter.h"
#include "app/room/editor/placement/RoomItemPositionCalculator.h"

namespace Zorvan {

class CustomizeInteriorController;
class CustomizeRoomItemController;
class MyRoomCustomizeCameraController;
class RoomBuilder;
class RoomDataManager;
class RoomExteriorController;
struct MasterItem;

struct RoomNotBuilt : std::runtime_error {
  RoomNotBuilt() : std::runtime_error("the room could not be built") {}
};

// Owns a room while it is being edited; it lives in a std::shared_ptr. The limits are for the
// caller to test. While no room is loaded, changes are ignored and saves end as cancelled.
class CustomizeRoomController : public ILightIntensityController,
                                public std::enable_shared_from_this<CustomizeRoomController> {
 public:
  using Item = Ref<CustomizeRoomItemController>;
  using Interior = Ref<CustomizeInteriorController>;

  virtual Zorvan::RoomType RoomType() const = 0;
  virtual std::shared_ptr<Zorvan::RoomDataManager> RoomDataManager() const = 0;
  virtual Zorvan::RoomBuilder& RoomBuilder() const = 0;
  virtual InteriorDataValidator GetInteriorDataValidator() const = 0;

  // Loads the active room.
  Task<> InitializeAsync(CancelToken token = {});
  // The room that is shown stays, with its unsaved changes, when the other can't be had: that ends
  // as cancelled when the server does not give it, and with RoomNotBuilt when it can't be built.
  Task<> LoadRoomAsync(std::string roomId, CancelToken token = {});
  // Ends a load that is still under way, too.
  Task<> FormatAsync(CancelToken token = {});

  bool IsLoaded() const { return _roomController != nullptr; }
  SceneObject* Root() const {
    RequireRoom();
    return _roomController->Root;
  }
  const RoomFloorController& Floor() const { return _roomController->Floor; }
  const RoomWallController& Wall() const { return _roomController->Wall; }
  Zorvan::RoomAttribute RoomAttribute() const { return _roomDetail->Attribute; }
  const std::string& RoomName() const { return _roomDetail->Name; }
  // 0 without a style.
  std::int32_t WallStyleId() const;
  std::int32_t FloorStyleId() const;
  // Each load brings a new one.
  Ref<MyRoomCustomizeCameraController> CameraController() const { return _cameraController; }
  const std::vector<Ref<RoomPlacementAreaController>>& PlacementAreas() const {
    return _placementAreaControllers;
  }
  const std::vector<Ref<RoomExteriorController>>& RoomExteriors() const { return _roomExteriors; }
  const std::vector<Interior>& CustomizeInteriors() const { return _interiorControllers; }
  virtual std::vector<Item> CustomizeRoomItems() const;

  int CountInterior() const { return static_cast<int>(CustomizeRoomItems().size()); }
  // Whether there is room for no more.
  bool IsExceedMaxInteriorCount() const;
  bool IsExceedIlluminantCost() const;
  static int IlluminantLimit();
  // The owned copies of it that are placed.
  std::vector<std::string> GetUsingItemIds(const MasterItem& masterItem) const;

  // Onto a free spot if there is one. Ends as cancelled for a copy that the player does not own.
  Task<Interior> AddNewInteriorAsync(const MasterItem* masterItem, std::string itemId,
                                     CancelToken token = {});
  virtual void RemoveItem(Item item);
  void RemoveInteriorByItemId(const std::string& itemId);
  // Takes out every item and turns the light up; the styles stay.
  virtual void Reset();
  Task<> SetWallStyleAsync(std::int32_t styleId, CancelToken token = {});
  Task<> SetFloorStyleAsync(std::int32_t styleId, CancelToken token = {});

  Zorvan::LightIntensityLevel LightIntensityLevel() const override {
    return _roomDetail->LightIntensity;
  }
  Stream<Zorvan::LightIntensityLevel>& LightIntensityLevelObservable() override {
    return _lightIntensityLevelSubject;
  }
  void NextLightIntensity() override;

  // Whether what SaveAsync replaces is still there: the user may have deleted that layout.
  bool CanOverwrite() const;
  // Over the room that it came from, or was last saved as.
  Task<> SaveAsync();
  Task<> SaveAsync(std::string roomName);
  Task<> SaveAsNewLayoutAsync(std::string layoutName);
  Task<> SaveAsActiveAsync();

  bool IsDirty() const { return _isDirty || !CanOverwrite(); }
  void MarkAsDirty() { _isDirty = true; }
  bool IsSaving() const { return _isSaving; }
  // Something is being added.
  bool IsBusy() const { return _runningAdds > 0; }

  Stream<Item>& AddItemObservable() { return _addItemSubject; }
  // Comes when the item is no longer part of the room, just before its object goes.
  Stream<Item>& RemoveItemObservable() { return _removeItemSubject; }
  Stream<Unit>& RoomLoadedObservable() { return _roomLoadedSubject; }
  Stream<Unit>& RoomResetObservable() { return _roomResetSubject; }

  RoomItemPositionCalculator PositionCalculator{21};

 protected:
  virtual Task<std::shared_ptr<RoomDetail>> GetRoomDataAsync(std::string roomId,
                                                             CancelToken token) = 0;
  // These work on _roomDetail.
  virtual Task<std::shared_ptr<RoomControllerBase>> BuildNewRoomAsync(CancelToken token) = 0;
  virtual std::string CameraAddress() const = 0;
  virtual void UpdateRoomDetail();
  virtual Task<> SaveRoomAsync() = 0;
  virtual Task<> CreateNewRoomAsync() = 0;
  virtual Task<> ReleaseCurrentRoomAssetAsync(CancelToken token) = 0;

  // Holds IsBusy while it lives.
  class Busy {
   public:
    explicit Busy(CustomizeRoomController& editor) : _editor(editor.shared_from_this()) {
      ++_editor->_runningAdds;
    }
    Busy(const Busy&) = delete;
    ~Busy() { --_editor->_runningAdds; }

   private:
    std::shared_ptr<CustomizeRoomController> _editor;
  };
  void RequireRoom() const;
  void MoveToEmptySpace(CustomizeRoomItemController& item);
  void FinishAdd(Item item);
  void FinishRemove(Item item);

  std::shared_ptr<RoomDetail> _roomDetail;
  std::shared_ptr<RoomControllerBase> _roomController;

 private:
  Task<> ShowRoomAsync(std::shared_ptr<RoomDetail> detail, CancelToken token);
  Task<> ClearRoomAsync(CancelToken token);
  void FindShell();
  Task<> LoadCameraAsync(CancelToken token);
  Task<> SetUpInteriorHierarchyAsync(CancelToken token);
  Interior Wrap(const InteriorController& interior);
  Task<Interior> InstanceInteriorAsync(std::int32_t masterItemId, std::string itemId,
                                       CancelToken token);
  void ForgetUnbuilt(const std::string& itemId);
  void RemoveInteriorByPartTypeIfNeed(std::int32_t masterItemId);
  bool PlacingFixedInterior(CustomizeInteriorController& interior);
  Task<> MoveInteriorToEmptySpace(Item item);
  void RemoveInterior(Interior interior);
  Task<> SaveOrRemoveLostAsync(Task<> save);

  std::vector<Interior> _interiorControllers;
  // Whose files can't be read now. They keep their places until something else takes them.
  std::vector<InteriorItemData> _unbuilt;
  std::vector<Ref<RoomPlacementAreaController>> _placementAreaControllers;
  std::vector<Ref<RoomExteriorController>> _roomExteriors;
  Ref<MyRoomCustomizeCameraController> _cameraController;
  InteriorPartTypeCounter _interiorPartTypeCounter;
  // Until the next FormatAsync.
  CancelSource _use;
  bool _isDirty = false;
  bool _isSaving = false;
  int _runningAdds = 0;
  Subject<Item> _addItemSubject;
  Subject<Item> _removeItemSubject;
  Subject<> _roomLoadedSubject;
  Subject<> _roomResetSubject;
  Subject<Zorvan::LightIntensityLevel> _lightIntensityLevelSubject;
};

}  // namespace Zorvan
