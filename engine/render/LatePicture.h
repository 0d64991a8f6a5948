#pragma once

#include <memory>

#include "engine/core/Task.h"

namespace Zorvan {

class RenderTexture;
class Texture;

// What cameras have drawn into the target up to now, for pictures that take long: they are carried
// out on other threads while the app goes on. Nothing may draw into the target until then.
//   photo->Render();
//   const std::shared_ptr<Texture> picture = co_await ReadLater(photo->Target);
Task<std::shared_ptr<Texture>> ReadLater(std::shared_ptr<RenderTexture> target);

}  // namespace Zorvan
