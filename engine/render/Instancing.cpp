/*
 * Turns one call into a single batch in the current RenderWorld: a look, one instance for each
 * place, and bounds around them all. Height and phase of the instances come from float buffers
 * among the properties, read after the instances exist, because their number limits how much is
 * copied.
 */
#include "engine/render/Instancing.h"

#include <algorithm>

#include "engine/render/Material.h"
#include "engine/render/RenderSettings.h"
#include "engine/render/frame/RenderWorld.h"

namespace Zorvan {

namespace {

// Room for the bodies of a crowd to grow and jump.
constexpr float CrowdMargin = 1.6f;

// Decided name by name: a property missing from the draw's own set still comes from the material.
const MaterialProperties& With(std::string_view name, const InstancedDraw& draw) {
  return draw.Properties && draw.Properties->HasProperty(name) ? *draw.Properties : *draw.Material;
}

void Fill(std::vector<MeshInstance>& instances, float MeshInstance::*member,
          std::string_view buffer, const InstancedDraw& draw) {
  const MaterialProperties::Floats values = With(buffer, draw).GetFloats(buffer);
  const float offset = With("_InstanceIDOffset", draw).GetFloat("_InstanceIDOffset");
  // Written as a negation so that NaN is turned away too, before the cast to an index.
  if (!values || !(offset >= 0 && offset < values->size())) return;
  const auto first = static_cast<std::size_t>(offset);
  // With 12 values and an offset of 10, the first two instances get values 10 and 11 and the
  // others keep their defaults.
  for (std::size_t i = 0; i < instances.size() && first + i < values->size(); ++i) {
    instances[i].*member = (*values)[first + i];
  }
}

}  // namespace

void DrawInstanced(const InstancedDraw& draw, std::span<const Matrix4> places) {
  if (!draw.Mesh || !draw.Material || places.empty()) return;
  const MaterialProperties& globals = RenderSettings::Current().Globals;
  // Own properties need a look built for this call; without them the material's cached one serves.
  const auto look = draw.Properties ? Look::Of(*draw.Material, draw.Properties, globals)
                                    : draw.Material->Resolved(globals);
  Bounds one = draw.Mesh->LocalBounds();
  if (look->IsCrowd) {
    one = one.Transformed(Matrix4::Scale(look->Values.Inner.Xyz()));
    one.Extents *= CrowdMargin;
  }
  const auto instances = std::make_shared<std::vector<MeshInstance>>();
  instances->reserve(places.size());
  // Starts from the first place, as empty bounds would pull the origin in.
  Bounds all = one.Transformed(places[0]);
  for (const Matrix4& place : places) {
    instances->push_back({place});
    all.Encapsulate(one.Transformed(place));
  }
  Fill(*instances, &MeshInstance::Height, "_InstanceScaleBuffer", draw);
  Fill(*instances, &MeshInstance::Phase, "_InstanceRadianBuffer", draw);
  RenderWorld::Current().Batches.push_back({{.Mesh = draw.Mesh,
                                             .Look = look,
                                             .Range = draw.Mesh->Data().SubMeshes.at(draw.SubMesh),
                                             .Instances = instances},
                                            all,
                                            draw.Layer});
}

}  // namespace Zorvan
