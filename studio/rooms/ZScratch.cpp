/*
 * Renders trial views of furnished rooms: the small home by day and by night, and the stage in its
 * own air. For each it loads the written light and sky texts, the shell, the cat and the first
 * layout into a fresh Still, then takes three pictures from two standpoints. It does its work only
 * in a folder under /tmp.
 */
#include <sstream>
#include "engine/assets/AssetLoader.h"
#include "engine/graphics/Texture.h"
#include "engine/render/Environment.h"
#include "engine/render/Still.h"
#include "engine/scene/Thing.h"
#include "studio/frame/Work.h"
#include "studio/rooms/kit/Layout.h"
namespace Zorvan::Studio { namespace {
SceneObject* Add(const std::string& key) { return AssetLoader::Current().Load<Thing>(key)->Instantiate(); }
std::vector<std::string> Sources() {
  std::vector<std::string> works{"rooms/small", "rooms/stage", "rooms/styles","rooms/outlook","rooms/cat"};
  for (const Placed& placed : FirstHome()) works.push_back("rooms/interior/" + placed.Piece);
  return works;
}
const Commission pictures("rooms/scratch", [](Work& work) {
 if (!work.Folder().starts_with("/tmp")) return;
 for (std::string hour : {"day","night","stage_air"}) {
  Still still; const std::string room = hour=="stage_air"?"stage":"small";
  AssetLoader::Current().AddFolder(work.Folder() + "/Room");
  // Cuts the sky text before its RoomExteriorController, which also drops the clock node below;
  // the town and the light stay. stage_air has no such line, so find gives npos and the whole text
  // is kept.
  std::string t=work.Read("Room/room/"+hour+".thing"); t=t.substr(0,t.find("  RoomExt")); Thing::FromFile(t,"a.thing")->Instantiate();
  t=work.Read("Room/room/"+room+"_lights.thing"); t=t.substr(0,t.find("RoomLi")); Thing::FromFile(t,"b.thing")->Instantiate();
  Add("room/"+room+"_floor.glb"); Add("room/"+room+"_wall.glb");
  Add("room/cat.glb")->SetLocalPosition({-.25,0,-3.5});
  for (const Placed& placed : room=="stage"?FirstStage():FirstHome())
    Add("interior/" + placed.Piece + ".glb")->SetLocalPose(placed.Position, Quaternion::FromEuler({0, placed.Yaw, 0}), Vector3::One());
  still.Advance(.5);
  work.Write("S/"+hour+"_up.png", still.Take({.Width=450,.Height=800,.Eye={-1.07,1.65,2.7},.Target={.2,1.6,-1},.FieldOfView=60})->EncodePng());
  work.Write("S/"+hour+"_wide.png", still.Take({.Width=1300,.Height=800,.Eye={-1.07,1.65,2.7},.Target={.2,1.6,-1},.FieldOfView=60})->EncodePng());
  work.Write("S/"+hour+"_back.png", still.Take({.Width=1300,.Height=800,.Eye={2,1.65,-2},.Target={-1,1.2,1},.FieldOfView=60})->EncodePng());
 }
}, Sources());
}}
