/*
 * Gives tests of rooms a signed-in visitor who stands at home, the room that is built there, the
 * manager of its data, and direct SQL on the city's database. Number and Sql go past the app, so a
 * running visitor knows nothing of a change until it asks the city again.
 */
#pragma once

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/room/RoomSceneBase.h"
#include "app/room/build/CharacterRoomController.h"
#include "app/room/data/CharacterRoomDataManager.h"
#include "app/room/data/RoomDataManagerProvider.h"
#include "engine/core/SceneManager.h"
#include "tests/support/PlaceTest.h"
#include "tour/AtHome.h"
#include "tour/HomeSteps.h"

namespace Zorvan {

// People at home.
class RoomTest : public PlaceTest {
 protected:
  explicit RoomTest(const MasterEdit& edit = nullptr) : PlaceTest(edit) {}

  Visitor& AtHome(const VisitorProfile& profile = {}) {
    Visitor& visitor = Out.SignIn(profile);
    GoHome(visitor);
    return visitor;
  }
  template <class T>
  static T* First(Visitor& visitor) {
    return visitor.GetApp().Scenes().FindFirst<T>();
  }
  // Needs a visitor who is in a room scene, as after AtHome, because the scene that is found is
  // dereferenced unchecked.
  static CharacterRoomController& RoomOf(Visitor& visitor) {
    return *First<RoomSceneBase>(visitor)->Room();
  }
  static CharacterRoomDataManager& Rooms() {
    return *RoomDataManagerProvider::GetManager<CharacterRoomDataManager>();
  }
  std::int64_t Number(const std::string& query) {
    std::int64_t number = 0;
    Town().Edit([&](Database& db) { number = db.Number(query); });
    return number;
  }
  void Sql(const std::string& change) {
    Town().Edit([&](Database& db) { db.Run(change); });
  }
};

}  // namespace Zorvan
