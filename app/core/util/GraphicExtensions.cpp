/*
 * Sets a graphic's alpha after an optional delay, and fits an image's rectangle into a box in its
 * texture's proportions.
 */
#include "app/core/util/GraphicExtensions.h"

#include <algorithm>

#include "engine/core/Wait.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

Task<> GraphicExtensions::SetAlphaAsync(Ref<Graphic> graphic, float alpha, double delay,
                                        CancelToken token) {
  // The token counts only during the delay; without one the alpha is set regardless.
  if (delay > 0) co_await Delay(delay, token);
  graphic->SetAlpha(std::clamp(alpha, 0.f, 1.f));
}

void RawImageExtensions::FixAspect(RawImage& image, Vector2 box) {
  if (!IsUsable(image.GetTexture())) return;
  const Vector2 size{static_cast<float>(image.GetTexture()->Width()),
                     static_cast<float>(image.GetTexture()->Height())};
  // The smaller ratio decides: a 200 by 100 texture in a 100 by 100 box is scaled by 0.5 to 100 by
  // 50.
  image.Rect()->SetSize(size * std::min(box.X / size.X, box.Y / size.Y));
}

}  // namespace Zorvan
