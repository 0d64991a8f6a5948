#pragma once

#include "engine/model/ModelData.h"
#include "studio/kit/Kit.h"

namespace Zorvan::Studio {

struct ModelOptions {
  // A place keeps its traced light. A thing that is put into places is lit by them, and only has
  // its own creases darkened.
  bool IsPlace = false;
  // What is farther away than this does not darken a point; 0 traces nothing.
  float BakeReach = .4f;
  // Lamps light pools, as they do under the sky.
  bool IsOpenAir = false;
  // Above 0 the root is cut into squares of this size, which are culled one by one.
  float ChunkSize = 0;
  // Above 0 the meshes have a far level, which shows from this distance on.
  float FarDistance = 0;
  // One mesh "body" whose bones are the parts, in place of a mesh for each. All must be in a part.
  bool IsPuppet = false;
};

// Each of the kit's parts becomes a node, and its solid shapes a collider "COL_…" below that.
ModelData MakeModel(Kit kit, const ModelOptions& options = {});

}  // namespace Zorvan::Studio
