/*
 * Turns a function that builds shapes into a picture file. A Treasure wraps that function in a
 * commission; when it runs, the build fills a new kit, Filled measures the points to place a flat
 * camera, Portrait lights the model and takes the picture, and the work writes it. The build has
 * to come first, as the camera is fitted to what it left in the kit.
 */
#include "studio/treasures/Treasure.h"

#include <algorithm>
#include <optional>

#include "engine/core/SceneObject.h"
#include "engine/graphics/Texture.h"
#include "engine/model/Model.h"
#include "engine/render/Still.h"
#include "engine/scene/Thing.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"

namespace Zorvan::Studio {

namespace {

// Without perspective, so that a picture can be filled to its edges.
Shot Filled(const Kit& kit, Vector3 from) {
  // The direction must not be zero or straight up, or the cross product below has no length.
  const Vector3 toEye = from.Normalized();
  const Vector3 side = Vector3::Cross(Vector3::Up(), toEye).Normalized();
  const Vector3 top = Vector3::Cross(toEye, side);
  std::optional<Bounds> seen;
  for (const Patch& patch : kit.Patches) {
    for (const Point& point : patch.Points) {
      const Vector3 place{Vector3::Dot(point.Position, side), Vector3::Dot(point.Position, top),
                          Vector3::Dot(point.Position, toEye)};
      // Starts at the first point and not at zero, so that the origin isn't counted in. The kit
      // has to hold at least one point, as the bounds are read below.
      if (!seen) seen = Bounds{place, {}};
      seen->Encapsulate(place);
    }
  }
  const Vector3 middle = side * seen->Center.X + top * seen->Center.Y + toEye * seen->Center.Z;
  // The larger half size decides, with 3 percent to spare: extents of .5 and .4 give .515. Without
  // perspective the distance of 4 doesn't change the size.
  return {.Width = 256,
          .Height = 256,
          .Eye = middle + toEye * 4,
          .Target = middle,
          .OrthographicSize = std::max(seen->Extents.X, seen->Extents.Y) * 1.03f,
          .Samples = 3};
}

}  // namespace

std::shared_ptr<Texture> Portrait(const Kit& kit, const Shot& shot) {
  Still still({.ToSun = {-.35, .7, .75},
               .SunLight = {.5, .44, .34},
               .SkyLight = {.88, .86, .92},
               .GroundLight = {.64, .55, .66},
               .Glow = .3f,
               .Bloom = 0,
               .ShadowReach = 0});
  // The model isn't handed to the still, so it has to enter the scene after the still is set up
  // and before the picture is taken.
  Thing::FromModel(Model::Create(MakeModel(kit, {.BakeReach = .16f})), "treasure")->Instantiate();
  return still.Take(shot);
}

Treasure::Treasure(std::string key, std::function<void(Kit&)> build, Vector3 from,
                   std::source_location where) {
  const auto make = [=](Work& work) {
    Kit kit(work.Roll);
    build(kit);
    work.Write("Basics/" + key + ".png", Portrait(kit, Filled(kit, from))->EncodePng());
  };
  Commission("treasures/" + key, make, {}, where.file_name());
}

}  // namespace Zorvan::Studio
