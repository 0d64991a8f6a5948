#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/record/Box.h"
#include "engine/render/SpriteRenderer.h"

namespace Zorvan {

struct GiftedItemInfo;
struct ItemDetails;

// A frame that shows the photo which came with it as a gift.
class RoomPhotoItemController : public Component {
 public:
  Task<> InitAsync(Box<GiftedItemInfo> giftedItemInfo, std::int32_t masterItemId);
  Task<> InitAsync(const ItemDetails& itemDetails);

 private:
  // Its object stands at the picture's lower left corner.
  ELEMENT(SpriteRenderer, _spriteRenderer);
};

}  // namespace Zorvan
