/*
 * Turns the description of a place into its files: a model, a mesh to walk on, and texts for the
 * set, the light and the scene. The place's Build fills a Kit, MakeModel makes a model of it, and
 * the helpers then search the model's nodes by name to write the matching text. Node names are
 * thus the link between building and behaviour. Places with a Night text get separate day and
 * night scenes; the others carry their day in the main scene.
 */
#include "studio/places/Place.h"

#include <sstream>

#include "engine/math/Bounds.h"
#include "engine/model/Glb.h"
#include "engine/navigation/NavMeshBaker.h"
#include "studio/kit/ModelMaker.h"
#include "studio/kit/Tracks.h"

namespace Zorvan::Studio {

namespace {

std::string Indented(const std::string& text) {
  std::istringstream lines(text);
  std::string indented;
  for (std::string line; std::getline(lines, line);) indented += "  " + line + "\n";
  return indented;
}

// The camera keeps in front of this layer alone; over a brink it may hang in the open air.
std::string Walls(const ModelData& model) {
  std::string lines;
  for (const ModelNode& node : model.Nodes) {
    // Colliders are known by the prefix COL_, and those starting with COL_brink are left out.
    if (!node.Name.starts_with("COL_") || node.Name.starts_with("COL_brink")) continue;
    lines += "node " + node.Name + " layer=BackGroundObject\n";
  }
  return lines;
}

// Every seat marker becomes a place to sit, which lights the outline of the part that it is on.
std::string Seats(const ModelData& model) {
  std::string lines;
  for (const ModelNode& node : model.Nodes) {
    if (node.Name.starts_with("bench_"))
      lines += "node " + node.Name + "\n  Outline enabled=false\n";
    if (!node.Name.starts_with("seat_")) continue;
    // The seat's parent supplies the outline, so a seat node needs a valid Parent index.
    lines += "node " + node.Name + R"(
  SphereCollider center=0,0.5,0.2 radius=1.3 trigger=true
  InteractableSeat playerInteractStart=. outlines=)" +
             model.Nodes[node.Parent].Name + R"(
  object sittingPlace active=false
    BoxCollider center=0,0.45,-0.35 size=0.8,0.9,0.7 trigger=true
)";
  }
  return lines;
}

std::string Clocks(const ModelData& model) {
  std::string lines;
  for (const ModelNode& node : model.Nodes) {
    if (node.Name.starts_with("clock_")) lines += "node " + node.Name + "\n  InteriorClockAnalog\n";
  }
  return lines;
}

std::string Text(Vector3 vector) {
  return std::to_string(vector.X) + "," + std::to_string(vector.Y) + "," + std::to_string(vector.Z);
}

// A far tower's collider only tells the size of the box that stands for it.
std::string FarTowers(const ModelData& model) {
  std::string lines;
  for (const ModelNode& node : model.Nodes) {
    if (!node.Name.ends_with("_far_body_LOD0")) continue;
    // The size comes from the mesh's own points, so the node must have a mesh.
    const Vector3 size = Bounds::Around(model.Meshes[node.Mesh].Positions).Size();
    lines += "node " + node.Name + "\n  BoxCollider enabled=false size=" + Text(size) + "\n";
  }
  // The controller line is written only if there is at least one far tower.
  if (lines.empty()) return lines;
  return "MapObjectQualityController dummyObjectPref=@effect/dummy_box.thing\n" + lines;
}

std::string FieldSounds(const Place& place) {
  std::string lines;
  for (const auto& [clip, at, near, far] : place.Sounds) {
    lines += "object sound at=" + Text(at) +
             "\n  AudioEmitter minDistance=" + std::to_string(near) +
             " maxDistance=" + std::to_string(far) + "\n  FieldSoundPlayer clip=" + clip + "\n";
  }
  return lines;
}

// Ground of a part "area_<Name>" is an area of its own for those who walk.
void NameAreas(ModelData& model) {
  constexpr std::string_view Prefix = "COL_area_";
  for (ModelNode& node : model.Nodes) {
    // "COL_area_Garden" gets the area "Garden".
    if (node.Name.starts_with(Prefix)) node.Extras["area"] = node.Name.substr(Prefix.size());
  }
}

}  // namespace

void MakePlace(Work& work, const Place& place) {
  const std::string key = "area/" + place.Name, path = place.Bundle + "/" + key;
  const auto object = [&](const std::string& thing) {
    return "object " + thing + " thing=" + key + "/" + thing + ".thing\n";
  };

  Kit kit(work.Roll);
  place.Build(kit);
  // The kit is moved from here and must not be used afterwards.
  ModelData model = MakeModel(std::move(kit), {.IsPlace = true,
                                               .BakeReach = place.BakeReach,
                                               .IsOpenAir = place.IsOpenAir,
                                               .ChunkSize = 12,
                                               .FarDistance = place.FarDistance});
  std::string set = "root model=" + key + "/model.glb\n";
  if (place.Turns) {
    // Maps the clip's course from 0 to 1 onto 0 to 360 degrees, so the loop closes without a jump.
    const auto round = [](float t) { return t * 360; };
    const auto& [part, axis, seconds] = *place.Turns;
    model.Animations.push_back({"Turn", {TurnTrack(model, part, axis, seconds, round)}, {}});
    set += "ClipPlayer clip=@" + key + "/model.glb#Turn loop=true\n";
  }
  // Areas and the turning clip go into the model before it is baked and written, or the files
  // would lack them.
  NameAreas(model);
  NavMeshBaker navigation;
  navigation.Add(model);
  work.Write(path + "/model.glb", WriteGlb(model));
  work.Write(path + "/ground.navmesh", navigation.Bake());
  work.Write(path + "/set.thing", set + Walls(model) + place.Effects);
  work.Write(path + "/day.thing", place.Day);

  const bool hasHours = !place.Night.empty();
  const std::string life =
      Seats(model) + Clocks(model) + FarTowers(model) + FieldSounds(place) + place.Life;
  // Indenting puts the life text under the set object, where its node lines can refer to the set's
  // model.
  work.Write(path + ".scene", object("set") + Indented(life) + (hasHours ? "" : object("day")) +
                                  "object navigation\n  NavMeshSurface mesh=@" + key +
                                  "/ground.navmesh\n");
  // Dusk is written only for a place that has a Night.
  if (!hasHours) return;
  work.Write(path + "/dusk.thing", place.Dusk);
  work.Write(path + "/night.thing", place.Night);
  // Both scenes carry the dusk, shown at the hours 5, 17 and 18.
  const std::string twilight = object("dusk") + "  ShownAtHours hours=5;17;18\n";
  work.Write(path + "_day.scene", object("day") + twilight);
  work.Write(path + "_night.scene", object("night") + twilight);
}

}  // namespace Zorvan::Studio
