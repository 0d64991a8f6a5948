#pragma once

#include <optional>

#include "app/api/ops/item/ItemDetails.h"
#include "app/economy/shop/preview/ShopPreviewStage.h"
#include "engine/assets/Element.h"
#include "engine/render/RenderImage.h"

namespace Zorvan {

// The flower stand as it will be given, with its message. A finger turns it.
class FlowerStandPreview : public Component {
 public:
  // Returns at once. A gift without a stand leaves the stage empty.
  void InitAsync(std::int32_t itemId, GiftMessageInfo giftMessageInfo);
  // Writes the board anew.
  void UpdatePreview(GiftMessageInfo giftMessageInfo);
  void StopPreview();

 protected:
  void OnDestroyed() override { StopPreview(); }

 private:
  Task<> LoadAsync(std::int32_t itemId);

  Ref<ShopPreviewStage> _stage;
  std::optional<GiftMessageInfo> _message;

  ELEMENT(RenderImage, _rawImage);
};

}  // namespace Zorvan
