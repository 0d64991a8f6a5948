#pragma once

#include "app/room/editor/camera/MyRoomCustomizeCameraMode.h"
#include "app/room/editor/lists/RoomCustomizeScrollItemController.h"
#include "app/ui/lists/LoopList.h"

namespace Zorvan {

class CustomizeRoomController;
class Toggle;

// One of the editor's lists. It shows while its tab is on, and keeps its tiles in step with the
// room.
class RoomCustomizeScrollViewController : public LoopList<RoomCustomizeScrollItemController> {
 public:
  // A list that is not for this kind of room hides its tab, and stays empty.
  void Validate(const CustomizeRoomController& roomController, Toggle& headerToggle);
  void Initialize(std::shared_ptr<CustomizeRoomController> roomController);

  virtual MyRoomCustomizeCameraMode RequireCameraMode() const {
    return MyRoomCustomizeCameraMode::Floor;
  }
  // Its tab was switched on.
  Stream<Unit>& ScrollEnableObservable() { return _scrollEnableSubject; }

 protected:
  virtual bool CheckValidity(const CustomizeRoomController& roomController) const { return true; }
  virtual std::vector<Row> MakeDataContext() = 0;
  // After every change of the room's items, and after a load.
  virtual void UpdateRows() = 0;
  virtual void OnItemSelect(const Row& row) = 0;

  std::shared_ptr<CustomizeRoomController> RoomController;

 private:
  void OnHeaderToggleValueChanged(bool isOn);

  Ref<Toggle> _headerToggle;
  bool _isValid = false;
  Subject<> _scrollEnableSubject;
};

// Whose tiles are TData.
template <class TData>
class RoomCustomizeScrollViewControllerOf : public RoomCustomizeScrollViewController {
 public:
  UiEvent<TData&> OnSelected;

 protected:
  virtual void UpdateRow(TData& data) = 0;

  void UpdateRows() override {
    for (const Row& row : Rows()) UpdateRow(static_cast<TData&>(*row));
  }
  void OnItemSelect(const Row& row) override {
    OnSelected.Invoke(static_cast<TData&>(*row));
    UpdateRows();
  }
};

}  // namespace Zorvan
