#pragma once

#include "engine/core/Task.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

class Graphic;
class RawImage;

namespace GraphicExtensions {

// Not a fade: the change comes at once after the delay.
Task<> SetAlphaAsync(Ref<Graphic> graphic, float alpha, double delay, CancelToken token);

}  // namespace GraphicExtensions

namespace RawImageExtensions {

// As large as the box allows without distorting the texture.
void FixAspect(RawImage& image, Vector2 box);

}  // namespace RawImageExtensions

}  // namespace Zorvan
