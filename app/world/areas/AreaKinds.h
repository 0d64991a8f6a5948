#pragma once

#include <functional>
#include <memory>
#include <string>

#include "app/core/util/TransformPoint.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/world/areas/AreasFeature.h"

namespace Zorvan {

class AreaPortalData;
class GateAwaiter;
struct MasterAreaPortal;

// Where somebody wants to go.
struct AreaDestination {
  const MasterArea& Area;
  TransformPoint Pose;
  // Of a meeting that goes on there; mostly empty.
  const std::string& SessionName;
};

// How the areas of one type are entered, and by which door. The feature with their scene adds it:
//   AreaKinds::Add<RoofScene>({.Type = EnumAreaType::ROOF,
//                              .BuildParam = AreaKind::OpenToAll<RoofScene::SceneParams>});
struct AreaKind {
  EnumAreaType Type;
  std::string SceneName;
  // What the scene is entered with; none while the player may not enter.
  std::function<SceneParamPtr(const AreaDestination& to)> BuildParam;
  // For areas that open and close with an event: tells their doors when.
  std::shared_ptr<GateAwaiter> Gate;
  // For a door with more to it than the usual one; none leaves the door out.
  std::function<std::shared_ptr<AreaPortalData>(const MasterAreaPortal* row,
                                                const MasterArea* destination)>
      Door;

  template <class TParams>
  static SceneParamPtr OpenToAll(const AreaDestination& to) {
    return std::make_shared<TParams>(to.Area, to.Pose);
  }
};

struct AreaKinds {
  // With its scene. A later one of the same type takes the place of the first.
  template <class TScene>
  static void Add(AreaKind kind) {
    RegisterAreaScene<TScene>();
    kind.SceneName = SceneNameOf<TScene>();
    Add(std::move(kind));
  }
  static void Add(AreaKind kind);
  // None for a type that nobody plays.
  static const AreaKind* Find(EnumAreaType type);
};

}  // namespace Zorvan
