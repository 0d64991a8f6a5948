/*
 * Holds the furniture of two default rooms as tables and writes such a table as a JSON member. A
 * row gives an item's number, its piece, its place and its yaw in degrees, which is 0 where it is
 * left out. The piece's name does not reach the JSON, so a row's number and name have to be kept
 * in step by hand. The tables are made at the first call and then stay, so the references remain
 * valid.
 */
#include "studio/rooms/kit/Layout.h"

#include "studio/rooms/kit/Lines.h"
#include "studio/rooms/shell/Shell.h"

namespace Zorvan::Studio {

// The first look goes from the door's side past the avatar to the window and the bed. What is tall
// stands by the window's wall, where it does not come between the camera and the avatar.
const Layout& FirstHome() {
  // What stands on another piece has that piece's height as its y: .7 on the desk, .5 on the
  // nightstand, .36 on the table, .46 on the bed. If one of these is moved, the rows of what it
  // carries have to follow. Pieces on the walls lie at x or z = ±3 and are turned into the room: 0
  // at z = -3, 90 at x = -3, 180 at z = 3, 270 at x = 3.
  static const Layout layout = {
      {6007, "curtain", WindowFoot},
      {6003, "bed", {2.3, 0, -1.9}},
      {6025, "rabbit", {2.56, .46, -2.25}, 0},
      {6016, "nightstand", {1.42, 0, -2.55}},
      {6005, "lamp", {1.42, .5, -2.55}},
      {6015, "bookshelf", {-2.1, 0, -2.78}},
      {6018, "tall_plant", {-2.62, 0, -1.1}},
      {6014, "desk", {-2.62, 0, .1}, 90},
      {6024, "laptop", {-2.58, .7, .1}, 90},
      {6004, "plant", {-2.68, .7, .56}},
      {6020, "desk_clock", {-2.7, .7, -.32}, 90},
      {6002, "chair", {-1.85, 0, .1}, 270},
      {6013, "sofa", {2.54, 0, .45}, 270},
      {6017, "floor_lamp", {2.66, 0, 1.7}},
      {6035, "sideboard", {1.3, 0, 2.74}, 180},
      {6004, "plant", {1.7, .72, 2.74}},
      {6021, "wall_shelf", {1.1, 1.5, 3}, 180},
      {6022, "string_lights", {1.3, 2.62, 3}, 180},
      {6009, "carpet", {.35, 0, .05}},
      {6001, "table", {.55, 0, .3}},
      {6023, "tea_set", {.55, .36, .3}},
      {6026, "cushion", {-.4, 0, .6}},
      {6010, "poster", {3, 1.65, -.45}, 270},
      {6032, "festival_poster", {-2.1, 2.02, -3}},
      {6019, "wall_clock", {2.25, 1.85, -3}},
      {6021, "wall_shelf", {3, 1.45, -1.9}, 270},
      {6022, "string_lights", {1.55, 2.62, -3}},
      {6022, "string_lights", {-1.55, 2.62, -3}},
      {6022, "string_lights", {3, 2.62, -1.5}, 270},
      {6040, "bunting", {-3, 2.25, -1.5}, 90},
      {6008, "ceiling_light", {0, RoomHeight, -.5}},
      {6029, "hanging_plant", {-1.45, RoomHeight, -2.3}},
      {6030, "star_mobile", {-.55, RoomHeight, -1.9}},
  };
  return layout;
}

const Layout& FirstStage() {
  // Here the side walls are at x = ±4, with the same turns of 90 and 270. The sofa, table,
  // armchair and carpet share the line z = -.4, and the tea set has to stay on the table's x and
  // z.
  static const Layout layout = {
      {6009, "carpet", {0, 0, -.4}},
      {6013, "sofa", {3.5, 0, -.4}, 270},
      {6001, "table", {2.2, 0, -.4}},
      {6023, "tea_set", {2.2, .36, -.4}},
      {6037, "microphone", {0, 0, -1.72}},
      {6038, "speaker", {-2.65, 0, -3}},
      {6038, "speaker", {2.65, 0, -3}},
      {6028, "armchair", {-2.4, 0, -.4}, 180},
      {6026, "cushion", {-.6, 0, -.1}},
      {6026, "cushion", {.6, 0, -.1}},
      {6035, "sideboard", {3.72, 0, 2.2}, 270},
      {6040, "bunting", {4, 2.1, 2.2}, 270},
      {6018, "tall_plant", {-3.5, 0, -3.4}},
      {6017, "floor_lamp", {3.6, 0, 1.07}},
      {6010, "poster", {4, 1.7, -.4}, 270},
      {6032, "festival_poster", {-4, 1.7, -.4}, 90},
      {6022, "string_lights", {4, 2.55, -.4}, 270},
      {6022, "string_lights", {-4, 2.55, -.4}, 90},
      {6030, "star_mobile", {0, RoomHeight, -.6}},
  };
  return layout;
}

std::string InteriorItemsOf(const Layout& layout) {
  // Leaves the braces to the caller, because the rotation has "w" as a fourth member.
  const auto members = [](Vector3 vector) {
    return R"("x": )" + Written(vector.X) + R"(, "y": )" + Written(vector.Y) + R"(, "z": )" +
           Written(vector.Z);
  };
  std::string items;
  for (const Placed& placed : layout) {
    // A turn around y as a quaternion takes half the angle: yaw 90 gives y = w = .7071. Yaw 270
    // gives y = .7071 and w = -.7071, which is the same turn as -90.
    items += std::string(items.empty() ? "" : ",\n") + R"(  {"MasterItemId": )" +
             std::to_string(placed.Item) + R"(, "Position": {)" + members(placed.Position) +
             R"(}, "Rotation": {)" + members({0, Sin(placed.Yaw / 2), 0}) + R"(, "w": )" +
             Written(Cos(placed.Yaw / 2)) + "}}";
  }
  // Neither a comma nor a line end follows, so the caller adds them. An empty layout gives an
  // empty list.
  return "\"InteriorItems\": [\n" + items + "]";
}

}  // namespace Zorvan::Studio
