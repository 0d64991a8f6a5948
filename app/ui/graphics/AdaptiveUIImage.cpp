#include "app/ui/graphics/AdaptiveUIImage.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/graphics/Sprite.h"
#include "engine/ui/Image.h"

namespace Zorvan {

void AdaptiveUIImage::OnImageAdaptive() {
  auto* image = Get<Image>();
  const auto& picture = image->GetSprite();
  // Filled and stretched pictures have the size that the layout gives them.
  if (!picture || image->Fill().Way != ImageFill::Direction::None || !picture->Border().IsEmpty())
    return;
  const Vector2 size = picture->NativeSize();
  const Vector2 room = image->Rect()->Parent()->Size();
  float scale = std::min(1.f, room.X / size.X);
  if (IsAdaptHeight) scale = std::min(scale, room.Y / size.Y);
  image->Rect()->SetSize(size * scale);
}

}  // namespace Zorvan
