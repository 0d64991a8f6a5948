#pragma once

#include <memory>

#include "engine/core/App.h"
#include "engine/math/Bounds.h"
#include "engine/render/Material.h"
#include "engine/render/MeshData.h"
#include "engine/render/Mood.h"

namespace Zorvan {

class SceneObject;

struct Shot {
  int Width = 512;
  int Height = 512;
  Vector3 Eye{0, 1, 3};
  Vector3 Target{0, 1, 0};
  // The picture's top; for a view straight down, say (0, 0, 1).
  Vector3 Up = Vector3::Up();
  float FieldOfView = 30;
  // Above 0: without perspective, this many metres above and below the middle, and without fog.
  float OrthographicSize = 0;
  // Shows where the mood has no sky; may be transparent.
  Color Background = Color::Clear();
  // Samples along each side of a pixel.
  int Samples = 2;
  // Levels of detail as in the game, in place of the finest.
  bool UsesLevelsOfDetail = false;

  // Looks from this direction at the middle of the bounds, from as near as shows them whole.
  Shot& Frame(const Bounds& bounds, Vector3 from, float margin = 1.08f);
};

// A stage for pictures without a game: an app of its own, current on this thread while it lives.
// Put objects on it as in any app. Each thread may have one.
//   Still still(Mood::Day());
//   SceneObject* chair = still.Add(meshData, {material});
//   std::string png = still.Take(Shot{}.Frame(still.WorldBounds(), {1, 0.6f, 1}))->EncodePng();
class Still {
 public:
  explicit Still(Mood mood = {});
  ~Still();

  SceneObject* Add(MeshData mesh, std::vector<std::shared_ptr<Material>> materials);
  // Around all that shows.
  Bounds WorldBounds() const;
  // Runs frames, for animators, particles, wind and water.
  void Advance(double seconds);
  std::shared_ptr<Texture> Take(const Shot& shot);

 private:
  App _app;
  App::Scope _scope{_app};
};

}  // namespace Zorvan
