// The two kinds of own room, and what a new user finds in the first.
#include "studio/rooms/kit/Layout.h"
#include "studio/rooms/kit/Lines.h"
#include "studio/rooms/shell/Shell.h"

namespace Zorvan::Studio {
namespace {

const std::string Spawn = "object spawn at=-0.15,0,-0.8 turn=0,-25,0\n  RoomSpawnPoint\n";

void MakeHome(Work& work, int category, const Shell& shell) {
  MakeShell(work, shell);
  // The category goes only into the file's name. The lights are named after the shell, so each
  // home has its own, while both share the one skies.data that rooms/outlook writes.
  work.Write("Room/Room/RoomSettings_" + std::to_string(category) + ".data",
             "set lightingController=@room/" + shell.Name +
                 "_lights.thing skyboxAssets=@room/skies.data\n" +
                 "interiorInitTransform key=curtain localPosition=" + Written(WindowFoot) + "\n");
}

const Commission small("rooms/small", [](Work& work) {
  MakeHome(work, 12,
           {.Name = "small", .Min = {-3, -3}, .Max = {3, 3}, .DoorX = -1.5f, .Life = Spawn});
  // RoomCategoryId repeats the 12 handed to MakeHome above, so the two change together. The pieces
  // come from FirstHome, which the room's picture reads as well.
  work.Write(
      "Room/Room/DefaultLayout.json",
      R"({"Name": "", "Attribute": 1, "RoomCategoryId": 12, "WallStyleId": 6201, "FloorStyleId": 6101, )" +
          InteriorItemsOf(FirstHome()) + "}\n");
});

const Commission large("rooms/large", [](Work& work) {
  MakeHome(work, 100104001,
           {.Name = "large", .Min = {-4, -3}, .Max = {4, 5}, .DoorX = -2, .Life = Spawn});
});

}  // namespace
}  // namespace Zorvan::Studio
