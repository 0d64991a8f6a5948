/*
 * Computes every body's matrix, scale and angle in one go, at the first frame or when
 * UpdateCrowdAnimJob is called, then draws the stored result block by block each frame. A changed
 * Layout shows only after another call, since drawing reads the copy that matches the matrices.
 */
#include "app/world/effects/crowd/CrowdRenderer.h"

#include <algorithm>

#include "app/world/effects/crowd/CrowdAnimJob.h"
#include "engine/core/App.h"
#include "engine/render/Instancing.h"
#include "engine/render/ParallelFor.h"

namespace Zorvan {

namespace {

constexpr std::size_t JobBatch = 64;

}  // namespace

void CrowdRenderer::OnFirstFrame() {
  _mesh = _body->GetMesh();
  _material = _body->SharedMaterial();
  _body->SetEnabled(false);
  _matProps.SetFloats("_InstanceScaleBuffer", _scales);
  _matProps.SetFloats("_InstanceRadianBuffer", _radians);
  UpdateCrowdAnimJob();
}

void CrowdRenderer::UpdateCrowdAnimJob() {
  // A layout with too many bodies throws here, before the old crowd is touched.
  _matrices.Resize(Layout.WholeStandCount());
  const std::size_t count = _matrices.size();
  _crowd = Layout;
  _scales->resize(count);
  _radians->resize(count);
  // The job holds spans over the three buffers, so they must have their final size by now.
  const CrowdAnimJob job{_crowd,
                         Owner()->LocalToWorld(),
                         static_cast<float>(App::Current().Time().GameTime()),
                         static_cast<int>(*_randomSeed),
                         _matrices,
                         *_scales,
                         *_radians};
  ParallelFor(count, JobBatch, [&job](std::size_t i) { job.Execute(static_cast<int>(i)); });
}

bool CrowdRenderer::IsIgnoreBlock(IntPair block) const {
  return std::ranges::count(*_ignoreBlockList, block) > 0;
}

void CrowdRenderer::OnEachFrame() {
  _matProps.SetVector("_Scale", Vector4::From(_crowd.unitScale, 0));
  const std::size_t inBlock = _crowd.BlockStandCount();
  // A block without stands would make the step 0, but then there are no matrices either and the
  // loop doesn't start.
  for (std::size_t start = 0; start < _matrices.size(); start += inBlock) {
    if (IsIgnoreBlock(_crowd.GetCoordinatesFromIndex(static_cast<int>(start)).Block)) continue;
    // The scale and angle buffers cover the whole crowd while each draw gets one block's matrices,
    // so the draw carries its first index: 40 for block 2 by default.
    _matProps.SetFloat("_InstanceIDOffset", static_cast<float>(start));
    DrawInstanced(
        {.Mesh = _mesh, .Material = _material, .Properties = &_matProps, .Layer = Owner()->Layer},
        std::span(_matrices).subspan(start, std::min(inBlock, _matrices.size() - start)));
  }
}

}  // namespace Zorvan
