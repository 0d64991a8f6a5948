/*
 * Scales a finished picture down for the hall and writes it as JPEG beside a full-size one.
 */
#include "studio/gallery/Exhibit.h"

#include <algorithm>

#include "engine/graphics/Texture.h"
#include "studio/gallery/Sheet.h"
#include "studio/gallery/WriteJpeg.h"

namespace Zorvan::Studio {

void Exhibit(Work& work, const std::string& name, const Texture& picture) {
  constexpr int FarSide = 768;
  // The longer side becomes 768 and the shape is kept: 2560 by 1280 becomes 768 by 384. A smaller
  // picture is enlarged.
  const float scale = static_cast<float>(FarSide) / std::max(picture.Width(), picture.Height());
  const auto far = Sheet(picture)
                       .Scaled(static_cast<int>(picture.Width() * scale),
                               static_cast<int>(picture.Height() * scale))
                       .ToTexture();
  work.Write("Gallery/art/" + name + ".jpg", WriteJpeg(*far, 90));
  work.Write("Art_" + name + "/art/" + name + "_hd.jpg", WriteJpeg(picture, 90));
}

}  // namespace Zorvan::Studio
