/*
 * Drives a visitor around a home room and saves numbered pictures for a person to look at; nothing
 * about them is asserted. One test furnishes the room and uses three of its objects, the other
 * loads the room again with different data.
 */
#include "app/room/build/CharacterRoomBuilder.h"
#include "app/room/furniture/RoomPhotoItemController.h"
#include "app/world/interactables/InteractableObject.h"
#include "app/avatar/character/CharacterBase.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/window/Screen.h"
#include "tests/app/room/RoomTest.h"
namespace Zorvan {
class ZLook : public RoomTest {};
TEST_F(ZLook, Look) {
  Visitor& m = AtHome(); Screen::Current().Resize(540,960); m.Step(1); m.SavePicture("/tmp/decor/z0.png");
  Screen::Current().Resize(1100,620); m.Step(1); m.SavePicture("/tmp/decor/z1.png");
  const auto b = std::make_shared<CharacterRoomBuilder>();
  auto put=[&](int id, Vector3 at, float yaw){ return m.Await([&] { return b->CreateInteriorObjectAsync(RoomOf(m).Root, {id, "c", at, Quaternion::FromEuler({0,yaw,0})}); }); };
  put(6006,{.6,0,2.7},180); put(6011,{1.9,0,2.6},180); put(6012,{-2.5,0,2.4},180);
  put(7012,{-.3,1.5,3},180)->GetInChildren<SpriteRenderer>()->SetSprite(std::make_shared<Sprite>(std::make_shared<Texture>(836,1290,Color32{255,0,0,255}), Rect(0,0,836,1290), Vector2(0,0)));
  m.StandAt({.3,0,1.4},0); m.Step(1); m.SavePicture("/tmp/decor/z2.png");
  int n=3;
  for (auto type : {InteractableType::Curtains, InteractableType::Seat, InteractableType::Bed}) {
    // The room must hold an object of each type, as u stays null without a match. With several,
    // the last one wins.
    Ref<InteractableObject> u; for (auto& o : RoomOf(m).InteractableObjects()) if (o->Type()==type) u=o;
    // Forget leaves the interaction running, so the picture catches it after 4 seconds. TryFinish
    // and 3 more seconds end it before the next.
    m.StandAt({1,0,-1}, type==InteractableType::Seat?70:140); u->InteractAsync(m.Player()).Forget(); m.Step(4); m.SavePicture("/tmp/decor/z"+std::to_string(n++)+".png"); u->TryFinish(m.Player()); m.Step(3);
  }
}
TEST_F(ZLook, Large) {
  // The update has no WHERE and changes every room. GoHome follows it so that the room is entered
  // with the new values.
  Visitor& m = AtHome(); Sql("UPDATE rooms SET room_data = 100104001, wall_style=6202, floor_style=6103"); GoHome(m);
  Screen::Current().Resize(1100,620); m.Step(1); m.SavePicture("/tmp/decor/z6.png");
}
}
