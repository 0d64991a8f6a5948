// The picture by which lists and dialogs show the show.
#include "engine/assets/AssetLoader.h"
#include "engine/graphics/Texture.h"
#include "engine/render/Environment.h"
#include "studio/kit/Kit.h"
#include "studio/places/PlaceStill.h"
#include "studio/shows/LightRig.h"
#include "studio/shows/Script.h"
#include "studio/shows/ShowSong.h"
#include "studio/shows/StagePlan.h"

namespace Zorvan::Studio {
namespace {

// Everybody on the stage, under light that stands still.
std::string Scene(const ShowSong& finale) {
  std::string text;
  for (const Part& part : finale.Cast) {
    // The place of a part is relative to the stage. StageHeight and StageFront carry it into the
    // hall, and .01 keeps the feet just clear of the floor.
    const Vector3 at = part.At + Vector3{0, StagePlan::StageHeight + .01f, StagePlan::StageFront};
    text += "object " + part.Star + " model=show/" + part.Star + ".glb at=" + Text(at.X) + "," +
            Text(at.Y) + "," + Text(at.Z) + " turn=0,180,0 scale=1.5\n  ClipPlayer clip=@show/" +
            finale.Name + ".anim#" + DancedBy(part, "sway") + " loop=true\n" +
            "  node hand_attach_L\n    object lantern model=avatar/handheld/lantern.glb\n";
  }
  for (const LightRig::Group& group : LightRig::Groups) {
    for (int i = 0; i < group.Count; ++i) {
      const Vector3 at = group.At + group.Step * static_cast<float>(i);
      // Runs from -1 to 1 along the group, so the beams spread by 40 degrees to either side: with
      // 5 beams it is -1, -.5, 0, .5 and 1, and they turn by 220, 200, 180, 160 and 140. A group
      // needs at least two beams, or this divides by zero.
      const float place = i * 2.f / (group.Count - 1) - 1;
      text += "object beam at=" + Text(at.X) + "," + Text(at.Y) + "," + Text(at.Z) +
              " turn=" + Text(group.Tilt == 0 ? 66 : -72) + "," + Text(180 - place * 40) +
              ",0 scale=" + Text(group.Length * 2) +
              "\n  MeshRenderer shape=beam shader=Beam shadows=off\n" +
              "    material _Color=" + (i % 2 ? "#ff6cb8" : "#60d8ff") +
              " _Width=0.2 _WidthOuter=" + Text(group.Width) + " _Loss=1 _Glow=0.4\n";
    }
  }
  return text + "object key at=0,4.6,4\n  Light range=9 intensity=1.2 tint=#fff0e0\n";
}

// Names the works whose files the poster uses: the hall, the lantern in each hand, the moves and
// the cast. Scene gets the same last song, so to show another one, change it in both places.
std::vector<std::string> Ingredients() {
  std::vector<std::string> works{"places/lantern_hall", "avatar/handheld/lantern"};
  const ShowSong& finale = ShowSongs().back();
  works.push_back("shows/" + finale.Name + "/moves");
  for (const Part& part : finale.Cast) works.push_back("shows/cast/" + part.Star);
  return works;
}

const Commission poster(
    "shows/poster",
    [](Work& work) {
      PlaceStill still(work, "LanternHall", "lantern_hall", "day");
      Environment::CurrentMood().Lamps = .5f;
      AssetLoader::Current().AddFolder(work.Folder() + "/Avatar");
      // The scene exists only as text, registered under the name that still.Add asks for below, so
      // this has to come first.
      AssetLoader::Current().AddFile("show/poster.thing", Scene(ShowSongs().back()));
      still.Add("LanternNight", "show/poster.thing");
      still.Advance(1.2);
      work.Write("Maps/live/lantern_show.png", still
                                                   .Take({.Width = 640,
                                                          .Height = 360,
                                                          .Eye = {-2.6f, 1.9f, -3.4f},
                                                          .Target = {.2f, 4.1f, 10},
                                                          .FieldOfView = 50})
                                                   ->EncodePng());
    },
    Ingredients());

}  // namespace
}  // namespace Zorvan::Studio
