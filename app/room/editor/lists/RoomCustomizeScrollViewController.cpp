/*
 * Runs the life of an editor list: Validate decides whether the list suits the room, and
 * Initialize, which has to come after it, fills the list and subscribes to the room and the tab.
 */
#include "app/room/editor/lists/RoomCustomizeScrollViewController.h"

#include "app/room/editor/CustomizeRoomController.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

void RoomCustomizeScrollViewController::Validate(const CustomizeRoomController& roomController,
                                                 Toggle& headerToggle) {
  _headerToggle = &headerToggle;
  _isValid = CheckValidity(roomController);
  headerToggle.SetActive(_isValid);
  SetActive(_isValid && headerToggle.IsOn());
}

void RoomCustomizeScrollViewController::Initialize(
    std::shared_ptr<CustomizeRoomController> roomController) {
  // An unsuitable list stops here, so its RoomController stays null and it has no rows or
  // subscriptions.
  if (!_isValid) return;
  RoomController = std::move(roomController);
  CellWidth = 184;
  Spacing = 16;
  Padding = {28, 12, 28, 28};
  // Set before Refill, so that tiles created while filling get their listener. The handler works
  // on its own copy of the row pointer, which keeps the data alive while the selection is handled.
  Items.OnItemCreated = [this](RoomCustomizeScrollItemController& tile) {
    tile.OnTapped.AddListener([this, &tile] { OnItemSelect(Row(*tile.Row())); });
  };
  Refill(MakeDataContext());
  UpdateRows();

  const auto update = [this] { UpdateRows(); };
  RoomController->AddItemObservable().Subscribe(this, update);
  RoomController->RemoveItemObservable().Subscribe(this, update);
  RoomController->RoomResetObservable().Subscribe(this, update);
  RoomController->RoomLoadedObservable().Subscribe(this, update);
  _headerToggle->OnValueChanged.AddListener(
      [this](bool isOn) { OnHeaderToggleValueChanged(isOn); });
}

void RoomCustomizeScrollViewController::OnHeaderToggleValueChanged(bool isOn) {
  // The list is shown before the event goes out, so listeners find it active. Switching off is
  // silent.
  SetActive(isOn);
  if (!isOn) return;
  PlaySe(Se::Select);
  _scrollEnableSubject.Publish();
}

}  // namespace Zorvan
