/*
 * Prepares the target before a worker reads it back; the captured pointer keeps it alive until
 * that is done.
 */
#include "engine/render/LatePicture.h"

#include "engine/core/Tasks.h"
#include "engine/graphics/Texture.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/gl/Gpu.h"

namespace Zorvan {

Task<std::shared_ptr<Texture>> ReadLater(std::shared_ptr<RenderTexture> target) {
  Gpu::Prepare(target);
  co_return co_await OnWorker([target] { return target->ReadBack(); });
}

}  // namespace Zorvan
