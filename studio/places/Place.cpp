#include "studio/places/Place.h"

#include <sstream>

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

}  // namespace

void MakePlace(Work& work, const Place& place) {
  const std::string key = "area/" + place.Name, path = place.Bundle + "/" + key;
  const auto object = [&](const std::string& thing) {
    return "object " + thing + " thing=" + key + "/" + thing + ".thing\n";
  };

  Kit kit(work.Roll);
  place.Build(kit);
  ModelData model = MakeModel(std::move(kit), {.IsPlace = true,
                                               .BakeReach = place.BakeReach,
                                               .ChunkSize = 12,
                                               .FarDistance = place.FarDistance});
  std::string set = "root model=" + key + "/model.glb\n";
  if (place.Turns) {
    const auto round = [](float t) { return t * 360; };
    const auto& [part, axis, seconds] = *place.Turns;
    model.Animations.push_back({"Turn", {TurnTrack(model, part, axis, seconds, round)}, {}});
    set += "ClipPlayer clip=@" + key + "/model.glb#Turn loop=true\n";
  }
  NavMeshBaker navigation;
  navigation.Add(model);
  work.Write(path + "/model.glb", WriteGlb(model));
  work.Write(path + "/ground.navmesh", navigation.Bake());
  work.Write(path + "/set.thing", set + place.Effects);
  work.Write(path + "/day.thing", place.Day);

  const bool hasHours = !place.Night.empty();
  work.Write(path + ".scene",
             object("set") + Indented(place.Life) + (hasHours ? "" : object("day")) +
                 "object navigation\n  NavMeshSurface mesh=@" + key + "/ground.navmesh\n");
  if (!hasHours) return;
  work.Write(path + "/dusk.thing", place.Dusk);
  work.Write(path + "/night.thing", place.Night);
  const std::string twilight = object("dusk") + "  ShownAtHours hours=5;17;18\n";
  work.Write(path + "_day.scene", object("day") + twilight);
  work.Write(path + "_night.scene", object("night") + twilight);
}

}  // namespace Zorvan::Studio
