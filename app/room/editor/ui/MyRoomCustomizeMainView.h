/*
 * Holds the parts of the editor's screen and the little state that lasts between events: the
 * controller, the raycaster, the camera mode, the framed corners and the back key's hash.
 * InitAsync has to run first, as it takes the controller from Params and the other methods work on
 * it. List events then lead to adds, and camera events to measuring or framing again.
 */
#pragma once

#include "app/room/editor/lists/OwnedItemLists.h"
#include "app/room/editor/lists/StreamItemScrollViewController.h"
#include "app/room/editor/selection/CustomizeRoomSelectionController.h"
#include "app/room/myroom/LightIntensitySettingButton.h"
#include "app/ui/tabs/TabToggle.h"
#include "app/ui/views/SceneViewBase.h"
#include "engine/render/RenderImage.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

// The editor's one screen: the room above, or beside, the lists of what can be put into it.
class MyRoomCustomizeMainView : public SceneViewBase {
 public:
  struct Params {
    // Must not be null, as InitAsync uses it without a test. The layout flows hold copies of it
    // while their dialogs are open.
    std::shared_ptr<CustomizeRoomController> RoomController;
  };

  void BeginView() override;
  Task<> EndViewAsync(CancelToken token) override;
  void Format() override;

  int CountInterior() const { return _roomController->CountInterior(); }

 protected:
  Task<> InitAsync(const Params& params, CancelToken token);
  void OnEachFrame() override;

 private:
  std::array<RoomCustomizeScrollViewController*, 5> Lists() const;
  void SetUpButtons();
  void SetUpRoomPicture();
  void SetUpTabs();
  void SetUpLists();
  void Arrange();
  void WatchCamera();
  void InitCamera();
  void OnBackKey();

  void OnInteriorItemSelected(const MasterItemScrollItemDataContext& row);
  void OnStreamItemSelected(const MasterStreamItemScrollItemDataContext& row);
  void OpenGiftDialog(const MasterItemScrollItemDataContext& row);
  // False when the controller is busy or the room is full, true once the add has started.
  bool TryAddGift(Box<ItemDetails> gift);
  Task<> AddGiftAsync(Box<ItemDetails> gift);
  // Says so when there is none.
  bool HasRoomFor(int illuminantCost) const;

  std::shared_ptr<CustomizeRoomController> _roomController;
  // Empty until SetUpRoomPicture adds it to the picture's owner.
  Ref<CustomizeRoomRaycaster> _raycaster;
  // Asked for by the list that last reported itself, and kept across room loads.
  MyRoomCustomizeCameraMode _cameraMode = MyRoomCustomizeCameraMode::Floor;
  // The corners InitCamera last framed for. A difference makes OnEachFrame frame again.
  std::array<Vector3, 4> _shownViewport{};
  std::size_t _clickBackButtonActionHash = 0;

  ELEMENT(RenderImage, _roomRenderer);
  ELEMENT(RectTransform, _freeArea);
  ELEMENT(RectTransform, _roomViewArea);
  ELEMENT(RectTransform, _sheet);
  ELEMENT(Text, _title);
  ELEMENT(Button, _backBtn);
  ELEMENT(Button, _resetBtn);
  ELEMENT(Button, _loadBtn);
  ELEMENT(Button, _saveBtn);
  ELEMENT(Button, _cameraRotateBtn);
  ELEMENT(LightIntensitySettingButton, _lightButton);
  ELEMENT(CustomizeRoomSelectionController, _roomSelection);
  ELEMENT(SceneObject, _scrollArea);
  // One for each of Lists().
  ELEMENT_LIST(TabToggle, _roomEditorTab, 5);
  ELEMENT(InteriorLowerViewController, _interiorList);
  ELEMENT(InteriorUpperScrollViewController, _ceilingList);
  ELEMENT(WallStyleScrollViewController, _wallStyleList);
  ELEMENT(FloorStyleScrollViewController, _floorStyleList);
  ELEMENT(StreamItemScrollViewController, _streamItemList);
  // The height counts in portrait, the width in landscape.
  TUNED(float, _sheetHeight, 640);
  TUNED(float, _sheetWidth, 700);
};

}  // namespace Zorvan
