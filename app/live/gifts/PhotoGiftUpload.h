#pragma once

#include <functional>
#include <memory>

#include "app/masterdata/tables/GiftTables.h"
#include "app/user/holdings/GiftDetail.h"
#include "engine/core/Task.h"

namespace Zorvan {

class Texture;

// A performer answers a photo gift: she takes one of her photos, cuts it to the size of the frame,
// and the city sends it to the giver.
struct PhotoGiftUpload {
  // Shows the album, over the present screen or in its place, and returns at once. `onUploaded` runs
  // when the photo is on its way.
  static void ProcessPhotoUpload(GiftDetail giftDetail, MasterLiverGift masterLiverGift,
                                 bool isAddView, std::function<void()> onUploaded = nullptr);
  // Cancelled when the user cancels.
  static Task<std::shared_ptr<Texture>> CropImageAsync(int width, int height,
                                                       std::shared_ptr<const Texture> original);
};

}  // namespace Zorvan
