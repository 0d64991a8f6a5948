/*
 * Builds what the rooms of the house have in common. A room is described by a SongRoom, and
 * MakeSongRoom turns it into a place: its Build function makes the geometry, while Screens writes
 * the text that puts displays on the named screens. A Build function can call SongStage,
 * QueueScreens and WayBack for the stage, the side screens and the door. Widths exist twice, as
 * numbers in the geometry and as text here, and must agree.
 */
#include "studio/places/songhouse/SongRoom.h"

#include "studio/places/Palette.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/Music.h"

namespace Zorvan::Studio {

using namespace Palette;

namespace {

// The widths are those of the markers' screens.
std::string Screens(const char* stageWidth) {
  std::string lines;
  const auto add = [&](const char* marker, const char* width) {
    lines += std::string("node ") + marker + "\n  KaraokeDisplay width=" + width + "\n";
  };
  add("lyric_screen_1", stageWidth);
  // Belongs to lyric_screen_1, since it follows that node's lines; added after the loop it would
  // fall under queue_screen_2.
  lines += "  Spectacle\n";
  for (const char* marker : {"queue_screen_1", "queue_screen_2"}) add(marker, "2.2");
  return lines;
}

}  // namespace

void MakeSongRoom(Work& work, const SongRoom& room) {
  MakePlace(work, {.Bundle = "SongHouse",
                   .Name = room.Name,
                   .Build = room.Build,
                   .Day = std::string("Environment mood=room sky=none sunLight=0,0,0 shadowReach=0 "
                                      "ambientIntensity=") +
                          room.Ambient + "\n",
                   .Effects = room.Effects,
                   .Life = Screens(room.ScreenWidth),
                   .Turns = room.Turns,
                   .BakeReach = 1.6f,
                   .FarDistance = 0});
}

void SongStage(Kit& kit, const StageLook& look, float screenWidth, float screenFoot) {
  {
    // Ends with the braces, so the bulbs, screen and microphone are made without it.
    const auto solid = kit.Solid();
    kit.Lathe({}, {{look.Radius, 0}, {look.Radius, StageRise}, {0, StageRise}}, look.Boards, 32,
              180);
  }
  // The bound is a little past 86 so the row reaches the far end: a radius of 4.7 gives steps of
  // about 5.23 degrees and 34 balls, the last near 86.5.
  for (float yaw = -86; yaw < 87; yaw += 86 / (look.Radius * 3.5f))
    kit.Ball(Toward(yaw, look.Radius + .02f).WithY(StageRise * .55f), .05f, look.Rim.Glowing(1), 6);
  WallScreen(kit, "lyric_screen", {0, screenFoot, 0}, {screenWidth, screenWidth * 9 / 16},
             look.Frame);
  kit.Mark("stage", {0, StageRise, look.Radius * .55f});
  // As high as a singer's chin: the face is filmed over it.
  const auto standing = kit.At({0, StageRise, look.Radius * .55f + .5f});
  const auto low = kit.Scaled(.87f);
  MicrophoneStand(kit, {}, Gold);
}

void QueueScreens(Kit& kit, Vector3 size, float z, Paint frame) {
  for (const float side : {-1, 1}) {
    const auto wall = kit.At({side * size.X / 2, 0, z}, side * -90);
    WallScreen(kit, "queue_screen", {0, 1.5, 0}, {2.2, 1.5}, frame);
  }
}

void WayBack(Kit& kit, Vector3 size, Paint frame) {
  const auto wall = kit.At({0, 0, -size.Z / 2});
  Doorway(kit, frame);
}

}  // namespace Zorvan::Studio
