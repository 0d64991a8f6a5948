/*
 * Runs the room editor's screen by binding the lists, tabs, buttons and the touchable room picture
 * to one room controller, which carries out the changes. InitAsync lays out the sheet and wires
 * the parts in a fixed order, as the raycaster made with the picture is needed once the camera is
 * watched. Taps on items are checked for a busy controller, stock and free room before an add
 * starts. A room load brings WatchCamera back, and a changed view area brings InitCamera. The back
 * key is held off from InitAsync until BeginView.
 */
#include "app/room/editor/ui/MyRoomCustomizeMainView.h"

#include "app/api/ops/item/ItemDetailsExtensions.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterInteriorController.h"
#include "app/room/RoomTexts.h"
#include "app/room/editor/CustomizeLiverCustomRoomController.h"
#include "app/room/editor/camera/MyRoomCustomizeCameraController.h"
#include "app/room/editor/dialogs/RoomGiftSelectDialog.h"
#include "app/room/editor/items/CustomizeInteriorController.h"
#include "app/room/editor/ui/RoomLayoutFlows.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/gestures/GestureDetector.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Wait.h"
#include "engine/render/Camera.h"
#include "engine/ui/ToggleGroup.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

// Nothing waits for an answer here: the dialog is opened and the caller simply returns.
void Refuse(std::string title, std::string message) {
  OkCancelDialog::Open({.Title = title, .Message = message, .OKButtonText = Texts::OKText()});
}

void ShowOutOfAmountDialog() {
  Refuse(Texts::ShowOutOfAmountDialogTitleText(), Texts::ShowOutOfAmountDialogMessageText());
}

// An item without an interior record counts as 0, so HasRoomFor skips the light limit for it.
int IlluminantCostOf(std::int32_t masterItemId) {
  const MasterInterior* interior =
      MasterDataManager::Current().Interior->GetRecordByItemId(masterItemId);
  return interior ? interior->IlluminantCost : 0;
}

}  // namespace

Task<> MyRoomCustomizeMainView::InitAsync(const Params& params, CancelToken token) {
  // Held off while the screen is being built, since OnBackKey reads the controller and the
  // selection. BeginView lets the key through again.
  MainSystem::Instance()->StopBackKeyEvent = true;
  MainSystem::Instance()->CharacterCameraManager->SetEnable(false);
  _roomController = params.RoomController;
  LocalizedText::Show(_title, _roomController->RoomType() == RoomType::CharacterRoom
                                  ? Texts::MyRoomCustomizeText
                                  : Texts::LiverCustomRoomTitleText);
  Arrange();
  Screen::Current().OnChanged().Subscribe(this, [this] { Arrange(); });
  SetUpButtons();
  SetUpRoomPicture();
  SetUpTabs();
  co_await NextFrame(token);

  SetUpLists();
  WatchCamera();
  // The handlers and the viewport belong to the camera the controller has at the time, so they are
  // set up again after a load.
  _roomController->RoomLoadedObservable().Subscribe(this, [this] { WatchCamera(); });
}

// With the tuned 700, a landscape sheet reaches from 700 left of the right edge to that edge, and
// the free area gives up the same 700. Upright, the sheet takes the lower 640 and the free area
// ends above it. The camera is not touched here: OnEachFrame notices the changed corners and
// frames the room anew.
void MyRoomCustomizeMainView::Arrange() {
  // The sheet's far corners lie beyond the screen.
  constexpr float Round = 52;
  if (Screen::Current().IsLandscape()) {
    _sheet->SetAnchors({1, 0}, {1, 1});
    _sheet->SetOffsetMin({-_sheetWidth, 0});
    _sheet->SetOffsetMax({});
    _sheet->Get<Image>()->SetCorners({Round, 0, 0, Round});
    _freeArea->Stretch(0, 0, _sheetWidth, 0);
    _roomViewArea->Stretch(150, 50, 150, 110);
  } else {
    _sheet->SetAnchors({0, 0}, {1, 0});
    _sheet->SetOffsetMin({});
    _sheet->SetOffsetMax({0, _sheetHeight});
    _sheet->Get<Image>()->SetCorners({Round, Round, 0, 0});
    _freeArea->Stretch(0, 0, 0, _sheetHeight);
    _roomViewArea->Stretch(12, 170, 12, 70);
  }
}

void MyRoomCustomizeMainView::SetUpButtons() {
  LocalizedText::Show(_loadBtn->Label(), Texts::LoadText);
  LocalizedText::Show(_resetBtn->Label(), Texts::ResetText);
  LocalizedText::Show(_saveBtn->Label(), Texts::SaveText);
  // The controller is read and the flow started at the click, not at the wiring. The flow gets the
  // screen's own token, so its waits can end with the screen.
  const auto leadTo = [this](Button* button, auto flow, const char* sound) {
    button->AddClickWithAnimation([this, flow] { flow(_roomController, LifeToken()).Forget(); },
                                  sound);
  };
  leadTo(_backBtn, RoomLayoutFlows::LeaveAsync, "");
  leadTo(_resetBtn, RoomLayoutFlows::ResetAsync, Se::Select);
  leadTo(_loadBtn, RoomLayoutFlows::LoadAsync, Se::Select);
  leadTo(_saveBtn, RoomLayoutFlows::SaveRoomAsync, Se::Select);
  _lightButton->Init(_roomController);
  _cameraRotateBtn->AddClickSeEvent(Se::Select);
  _cameraRotateBtn->OnClick.AddListener([this] {
    const auto camera = _roomController->CameraController();
    // A turn during a drag would move the room under the item in hand.
    if (camera && !_roomSelection->IsDragging()) camera->DoRotateCameraAsync().Forget();
  });
}

void MyRoomCustomizeMainView::SetUpRoomPicture() {
  // Made and initialized first, as the selection is handed it here and WatchCamera switches it on
  // and off later.
  _raycaster = _roomRenderer->Owner()->Add<CustomizeRoomRaycaster>();
  _raycaster->Initialize(_roomController);
  _roomSelection->Initialize(_roomController, *_raycaster);
  _roomSelection->HasSelection().Subscribe(this,
                                           [this](bool isOn) { _scrollArea->SetActive(!isOn); });

  auto* gestures = _roomRenderer->Owner()->Add<GestureDetector>();
  // Asked anew for each gesture. It gives no camera while an item is dragged, so that one finger
  // does not move item and view at once, and otherwise the controller's present camera, which may
  // be another one after a load.
  const auto freeCamera = [this] {
    return _roomSelection->IsDragging() ? nullptr : _roomController->CameraController();
  };
  gestures->DragObservable().Subscribe(this, [freeCamera](Vector2 delta) {
    if (const auto camera = freeCamera()) camera->DoMoveCamera(delta);
  });
  gestures->PinchObservable().Subscribe(this, [freeCamera, gestures](float delta) {
    if (const auto camera = freeCamera()) camera->DoZoomCamera(delta, gestures->PinchCenter());
  });
}

// The order is shared with _roomEditorTab and with the looks in SetUpTabs: place 1 is the ceiling
// list, the second tab and the "light-on" look. Whoever moves one has to move all three.
std::array<RoomCustomizeScrollViewController*, 5> MyRoomCustomizeMainView::Lists() const {
  return {_interiorList, _ceilingList, _wallStyleList, _floorStyleList, _streamItemList};
}

void MyRoomCustomizeMainView::SetUpTabs() {
  const std::pair<const char*, LocalizedText::CatalogueText> looks[] = {
      {"sofa", Texts::ItemText},
      {"light-on", Texts::CeilingStyleText},
      {"image", Texts::WallStyleText},
      {"palette", Texts::FloorStyleText},
      {"broadcast", Texts::StreamItemText}};
  auto* group = Owner()->Add<ToggleGroup>();
  _roomEditorTab[0]->SetIsOn(true);
  for (int place = 0; RoomCustomizeScrollViewController * list : Lists()) {
    TabToggle* tab = _roomEditorTab[place];
    tab->SetLook(looks[place].first, looks[place].second);
    tab->SetGroup(group);
    list->Validate(*_roomController, *tab);
    ++place;
  }
}

void MyRoomCustomizeMainView::SetUpLists() {
  for (RoomCustomizeScrollViewController* list : Lists()) {
    list->Initialize(_roomController);
    list->ScrollEnableObservable().Subscribe(this, [this, list] {
      // Kept as well as applied, so that WatchCamera can set it on the camera found after a load,
      // and so that it is not lost while there is no camera.
      _cameraMode = list->RequireCameraMode();
      if (const auto camera = _roomController->CameraController())
        camera->SetCameraMode(_cameraMode);
    });
  }
  _interiorList->OnSelected.AddListener([this](auto& row) { OnInteriorItemSelected(row); });
  _ceilingList->OnSelected.AddListener([this](auto& row) { OnInteriorItemSelected(row); });
  _streamItemList->OnSelected.AddListener([this](auto& row) { OnStreamItemSelected(row); });
  // Styles go straight to the controller, without the checks on stock and limits that items get.
  _wallStyleList->OnSelected.AddListener([this](auto& row) {
    _roomController->SetWallStyleAsync(row.Master->Id, LifeToken()).Forget();
  });
  _floorStyleList->OnSelected.AddListener([this](auto& row) {
    _roomController->SetFloorStyleAsync(row.Master->Id, LifeToken()).Forget();
  });
}

void MyRoomCustomizeMainView::WatchCamera() {
  const auto camera = _roomController->CameraController();
  // A turn that had begun but not ended before a load would otherwise leave the raycaster off.
  _raycaster->SetEnabled(true);
  camera->CameraRotateBeginObservable().Subscribe(this, [this] { _raycaster->SetEnabled(false); });
  camera->CameraRotateEndObservable().Subscribe(this, [this] {
    // Measured before picking is let back in, so that the next touch meets the selection as it
    // lies after the turn.
    _roomSelection->MeasureSelection();
    _raycaster->SetEnabled(true);
  });
  camera->SetCameraMode(_cameraMode);
  InitCamera();
}

// Remembers the corners it frames for, sets the viewport, frames the room and last hands the
// camera's target to the picture. That target is also what lets OnEachFrame start comparing, so
// nothing is reframed before the first call.
void MyRoomCustomizeMainView::InitCamera() {
  const auto camera = _roomController->CameraController();
  if (!camera) return;
  _shownViewport = _roomViewArea->WorldCorners();
  camera->SetViewportByRectTransform(*_roomViewArea);
  camera->FrameRoom();
  _roomRenderer->SetTarget(camera->MainCamera()->Target);
}

void MyRoomCustomizeMainView::OnEachFrame() {
  if (_roomRenderer->Target() && _shownViewport != _roomViewArea->WorldCorners()) InitCamera();
}

// OnBackKey calls this too, to register for the next press. The stored hash is renewed each time,
// and EndViewAsync removes the registration by it.
void MyRoomCustomizeMainView::BeginView() {
  const MainSystem::BackAction action(this, &MyRoomCustomizeMainView::OnBackKey);
  _clickBackButtonActionHash = action.Hash();
  MainSystem::Instance()->AddBackKeyEvent(action, true);
  MainSystem::Instance()->StopBackKeyEvent = false;
}

// An action serves one press, and a scene's comes before the dialogs.
void MyRoomCustomizeMainView::OnBackKey() {
  // Comes before the returns below, so that each way out of this method leaves the key registered.
  BeginView();
  if (dialogManager().HasOpenedDialog()) return void(dialogManager().BackButtonPressHandle());
  // First the panel that lies over the lists, unless its item can't stay where it is.
  const auto item = _roomSelection->SelectingItem();
  // A press during a drag ends here as well and changes nothing, as OnDecideBtnClicked does
  // nothing then. With a colliding item the press goes on to leaving.
  if (item && !item->IsColliding()) return _roomSelection->OnDecideBtnClicked();
  // Who leaves before the city has answered may come home to the old room.
  if (!_roomController->IsSaving())
    RoomLayoutFlows::LeaveAsync(_roomController, LifeToken()).Forget();
}

Task<> MyRoomCustomizeMainView::EndViewAsync(CancelToken token) {
  MainSystem::Instance()->RemoveBackKeyHash(_clickBackButtonActionHash, true);
  return SceneViewBase::EndViewAsync(token);
}

// Gives back what InitAsync took. The key's flag is cleared here too, so that it does not depend
// on BeginView having run.
void MyRoomCustomizeMainView::Format() {
  MainSystem::Instance()->StopBackKeyEvent = false;
  MainSystem::Instance()->CharacterCameraManager->SetEnable(true);
}

// The count limit holds for each item, the light limit only for one that costs light: at a cost of
// 0, a room over its light limit still takes the item. The refusal is shown here, so callers only
// have to stop.
bool MyRoomCustomizeMainView::HasRoomFor(int illuminantCost) const {
  if (_roomController->IsExceedMaxInteriorCount()) {
    Refuse(Texts::ShowExceedMaxInteriorDialogTitleText(),
           Texts::ShowExceedMaxInteriorDialogMessageText());
    return false;
  }
  if (illuminantCost > 0 && _roomController->IsExceedIlluminantCost()) {
    Refuse(Texts::ShowExceedMaxInteriorDialogTitleText(),
           Texts::ShowExceedIlluminantCostDialogMessageText(
               {CustomizeRoomController::IlluminantLimit()}));
    return false;
  }
  return true;
}

void MyRoomCustomizeMainView::OnInteriorItemSelected(const MasterItemScrollItemDataContext& row) {
  if (_roomController->IsBusy()) return;
  const bool hasGift = std::ranges::any_of(row.GetItemDetails(), [](const auto& copy) {
    return static_cast<bool>(copy->GiftedItemInfo);
  });
  // Gifted copies are picked one by one in a dialog, so they let a row pass even at an amount of
  // 0. With 0 and no gift the user is told that none is left.
  if (row.AvailableAmount.Value() < 1 && !hasGift) return ShowOutOfAmountDialog();
  if (!HasRoomFor(IlluminantCostOf(row.Master->Id))) return;
  if (hasGift) return OpenGiftDialog(row);
  _roomController->AddNewInteriorAsync(row.Master, row.GetAvailableItemId(), LifeToken()).Forget();
}

void MyRoomCustomizeMainView::OpenGiftDialog(const MasterItemScrollItemDataContext& row) {
  // Both lists are taken when the dialog opens, and the place callback holds its own copy of the
  // gifts, as it runs after this method has returned.
  const auto gifts = row.GetItemDetails();
  std::vector<std::string> placed;
  for (const auto& interior : _roomController->CustomizeInteriors())
    placed.push_back(interior->ItemId());
  // The id has to be one of the gifts, as the search result is used without a test for the end.
  const auto place = [this, gifts](std::string itemId) {
    return TryAddGift(
        *std::ranges::find_if(gifts, [&](const auto& gift) { return gift->ItemId == itemId; }));
  };
  const auto remove = [this](std::string itemId) {
    _roomController->RemoveInteriorByItemId(itemId);
  };
  RoomGiftSelectDialog::OpenAsync({gifts, placed, place, remove}, LifeToken()).Forget();
}

// Asks again what OnInteriorItemSelected asked, because the room may have filled up or become busy
// while the dialog was open. True means that the add has begun, not that it is done.
bool MyRoomCustomizeMainView::TryAddGift(Box<ItemDetails> gift) {
  if (_roomController->IsBusy() || !HasRoomFor(IlluminantCostOf(gift->MasterItemId))) return false;
  AddGiftAsync(gift).Forget();
  return true;
}

Task<> MyRoomCustomizeMainView::AddGiftAsync(Box<ItemDetails> gift) {
  co_await _roomController->AddNewInteriorAsync(GetMasterItem(*gift), gift->ItemId, LifeToken());
  // Waits for the add, then ends the selection as the button would, which leaves an item alone
  // that is being dragged.
  _roomSelection->OnDecideBtnClicked();
}

void MyRoomCustomizeMainView::OnStreamItemSelected(
    const MasterStreamItemScrollItemDataContext& row) {
  // Null when the controller is of another kind, and the tap is then dropped without a dialog.
  const auto performers =
      std::dynamic_pointer_cast<CustomizeLiverCustomRoomController>(_roomController);
  // A second tap during the first add would place it twice.
  if (!performers || performers->IsBusy()) return;
  if (row.AvailableAmount.Value() < 1) return ShowOutOfAmountDialog();
  // A cost of 0 leaves only the count limit to be checked.
  if (HasRoomFor(0)) performers->AddNewStreamItemAsync(row.Master, LifeToken()).Forget();
}

}  // namespace Zorvan
