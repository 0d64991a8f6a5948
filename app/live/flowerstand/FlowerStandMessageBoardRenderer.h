#pragma once

#include <memory>

#include "app/api/ops/item/ItemDetails.h"
#include "engine/core/Component.h"

namespace Zorvan {
class Texture;
}

namespace Zorvan::UI {

// Writes the boards of flower stands, downwards and from right to left.
class FlowerStandMessageBoardRenderer : public Component {
 public:
  std::shared_ptr<Texture> GetMessageBoardTexture(const GiftMessageInfo& giftMessageInfo) const;
};

}  // namespace Zorvan::UI
