#pragma once

#include <memory>
#include <string>

#include "app/api/ops/item/ItemDetails.h"
#include "app/masterdata/tables/GiftTables.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

class Texture;

// The photos that performers take for gifts.
class NftTextureProcessingController : public Component {
 public:
  // Writes the photo as an instant photo or a poster, with its caption, to a file of the app's
  // cache. The colour is for the performer's name: "ff8800".
  Task<> CombineTexturesAsync(MasterPhotoItemGift gift, Box<GiftedItemInfo> giftedItemInfo,
                              std::string filePath, std::shared_ptr<Texture> photo,
                              std::string colorCode);
};

}  // namespace Zorvan
