/*
 * Works the room editor as a finger would, with taps and touches, and reads the editor's
 * controllers to learn where tiles and items are on the screen. Steps that set the screen moving
 * mostly end in AwaitRest, so that the next one reads settled positions. Hold leaves the finger
 * down and keeps its place in _finger, where LetGo lifts it, so each Hold needs a LetGo after it.
 */
#include "tour/EditorSteps.h"

#include "app/room/editor/MyRoomCustomizeScene.h"
#include "app/room/editor/camera/MyRoomCustomizeCameraController.h"
#include "app/room/editor/lists/RoomCustomizeScrollViewController.h"
#include "engine/core/SceneManager.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

void EditorSteps::Enter() {
  OpenMenu(_app, "SideMenuMyRoomCustomizeButton");
  WaitUntilReady();
}

void EditorSteps::WaitUntilReady() {
  _app.WaitUntilReady("saveBtn");
  AwaitRest(_app);
}

// Looks the scene up at each call and needs it loaded, so Enter or WaitUntilReady comes first.
CustomizeRoomController& EditorSteps::Room() const {
  return *_app.GetApp().Scenes().FindFirst<MyRoomCustomizeScene>()->Editor();
}

Ref<CustomizeInteriorController> EditorSteps::Placed(std::int32_t masterItemId) const {
  Ref<CustomizeInteriorController> last;
  for (const auto& interior : Room().CustomizeInteriors()) {
    // Goes on after a match, so the last one stays: of the items 5, 7, 5 it gives the third for 5.
    if (interior->MasterItemId() == masterItemId) last = interior;
  }
  return last;
}

Vector3 EditorSteps::PlaceOf(const Component& item) const {
  return Room().Root()->InverseTransformPoint(item.Owner()->Position());
}

void EditorSteps::OpenTab(Tab tab) {
  // The order of Tab must match the order of the tabs on the screen: Walls is 2, the third child.
  _app.Tap(_app.Find("tabs")->Children()[static_cast<int>(tab)]);
  AwaitRest(_app);
}

SceneObject* EditorSteps::Tile(const std::string& picture) {
  auto* list = _app.Find("lists")->GetInChildren<RoomCustomizeScrollViewController>();
  for (int row = 0; row < std::ssize(list->Rows()); ++row) {
    // The slash makes the whole file name count: "sofa" does not find "bigsofa.png".
    if (!list->Rows()[row]->ThumbnailAddress().ends_with("/" + picture + ".png")) continue;
    list->ScrollTo(row);
    // Gives the list time to lay out the row before its object is asked for.
    _app.Frames(2);
    return list->ItemOf(row)->Owner();
  }
  return nullptr;
}

void EditorSteps::TapTile(const std::string& picture) {
  SceneObject* tile = Tile(picture);
  if (!tile) throw DriveError("the list has no " + picture);
  _app.Tap(tile->FindChild("button"));
  AwaitRest(_app);
}

void EditorSteps::Add(const std::string& picture) {
  TapTile(picture);
  _app.WaitFor("roomSelection/deleteButton");
}

Vector2 EditorSteps::OnScreen(Vector3 world) const {
  const Vector3 point = Room().CameraController()->MainCamera()->WorldToScreenPoint(world);
  return {point.X, point.Y};
}

void EditorSteps::Select(CustomizeRoomItemController& item) {
  _app.TapAt(OnScreen(BoundsOf(item.Colliders()).Center));
  // Something in front may have caught the tap, so the item itself is asked.
  if (!item.IsSelected()) throw DriveError(item.Name() + " was not picked");
}

void EditorSteps::Hold(CustomizeRoomItemController& item, Vector3 over) {
  constexpr float Steps = 12;
  const Vector2 from = OnScreen(BoundsOf(item.Colliders()).Center);
  _finger = OnScreen(Room().Root()->TransformPoint(over));
  // Makes 13 touches: step 0 puts the finger down on the item, step 6 is halfway and step 12 is at
  // the goal.
  for (float step = 0; step <= Steps; ++step) {
    Input::Current().FeedTouch(0, step == 0 ? TouchPhase::Began : TouchPhase::Moved,
                               from + (_finger - from) * (step / Steps));
    _app.Step();
  }
  _app.Frames(4);
}

void EditorSteps::LetGo() {
  Input::Current().FeedTouch(0, TouchPhase::Ended, _finger);
  _app.Frames(5);
}

void EditorSteps::LetGo(Vector3 over) {
  // Moves the goal without a touch in between, so the lift itself is the first to report the new
  // point.
  _finger = OnScreen(Room().Root()->TransformPoint(over));
  LetGo();
}

void EditorSteps::Tap(std::string_view button) {
  _app.Tap(button);
  AwaitRest(_app);
}

}  // namespace Zorvan
