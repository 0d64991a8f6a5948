#pragma once

#include "app/room/editor/CustomizeRoomController.h"
#include "app/room/editor/items/CustomizeInteriorController.h"
#include "engine/drive/AppDriver.h"

namespace Zorvan {

// What people do in the room editor, for the tour and for tests.
class EditorSteps {
 public:
  enum class Tab { Items, Ceiling, Walls, Floors, Fixtures };

  explicit EditorSteps(AppDriver& app) : _app(app) {}

  // From the own room, by the side menu.
  void Enter();
  void WaitUntilReady();
  CustomizeRoomController& Room() const;
  // The last that was placed of this master item, or none.
  Ref<CustomizeInteriorController> Placed(std::int32_t masterItemId) const;
  // In the room's own space.
  Vector3 PlaceOf(const Component& item) const;

  void OpenTab(Tab tab);
  // Scrolls the open list to the tile with this picture, such as "sofa" or "wall_night".
  SceneObject* Tile(const std::string& picture);
  void TapTile(const std::string& picture);
  // Taps its tile and waits until it is in the hand.
  void Add(const std::string& picture);

  void Select(CustomizeRoomItemController& item);
  // Puts a finger on the item and moves it to where this point of the room is seen.
  void Hold(CustomizeRoomItemController& item, Vector3 over);
  void LetGo();
  // The finger is still moving when it lifts over this point.
  void LetGo(Vector3 over);
  void Drag(CustomizeRoomItemController& item, Vector3 over) {
    Hold(item, over);
    LetGo();
  }
  // Taps a button and waits until nothing moves any more.
  void Tap(std::string_view button);

 private:
  Vector2 OnScreen(Vector3 world) const;

  AppDriver& _app;
  Vector2 _finger;
};

}  // namespace Zorvan
