#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "app/api/ops/item/ItemDetails.h"
#include "app/assets/textures/NftTextureProcessingController.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/graphics/Texture.h"

namespace Zorvan {

// Pictures by their address, kept as files in the app's cache; among them the framed photos of
// photo gifts.
class TextureProcessingManager : public Component {
 public:
  // White when the picture can't be had.
  Task<std::shared_ptr<Texture>> DownloadOrLoadTextureAsync(std::string url);
  // The photo in its frame. White without a gift; none when there is no framed picture.
  Task<std::shared_ptr<Texture>> GetOrCreateCombinedTextureAsync(Box<GiftedItemInfo> giftedItemInfo,
                                                                 std::int32_t masterItemId);
  // Makes the framed picture ahead of time.
  Task<> CombineTextures(Box<GiftedItemInfo> giftedItemInfo, std::int32_t masterItemId);
  Task<> CombineTextures(List<ItemDetails> items);
  void RemoveCacheTexture();

  Zorvan::NftTextureProcessingController& NftTextureProcessingController() const {
    return *_nftTextureProcessingController;
  }

 protected:
  void OnCreate() override;

 private:
  Ref<Zorvan::NftTextureProcessingController> _nftTextureProcessingController;
};

}  // namespace Zorvan
