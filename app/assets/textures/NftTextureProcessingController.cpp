/*
 * Builds the caption for a gift's photo and chooses its frame, then leaves drawing and writing to
 * TextureCombiner.
 */
#include "app/assets/textures/NftTextureProcessingController.h"

#include "app/assets/textures/TextureCombiner.h"

namespace Zorvan {

Task<> NftTextureProcessingController::CombineTexturesAsync(MasterPhotoItemGift gift,
                                                            Box<GiftedItemInfo> giftedItemInfo,
                                                            std::string filePath,
                                                            std::shared_ptr<Texture> photo,
                                                            std::string colorCode) {
  const auto& uploadedAt = giftedItemInfo->PhotoUploadedAt;
  // The performer's name passes through Plain inside GetRichTextString, before the colour tags go
  // round it; the user's name does so only when the caption is drawn. A photo without an upload
  // time gets an empty date.
  const PhotoCaption caption = {
      .UserName = giftedItemInfo->FromUserName.Str() + "さん",
      .DistributorName = TextureCombiner::GetRichTextString(giftedItemInfo->LiverName, colorCode),
      .ShootingDate = uploadedAt ? uploadedAt->Format("yyyy/M/d") : ""};
  // Every type other than POSTER gets the instant photo.
  const auto frame = gift.Type == EnumPhotoItemType::POSTER ? TextureCombiner::Frame::Poster
                                                            : TextureCombiner::Frame::Cheki;
  return TextureCombiner::CombineTexturesAsync(filePath, photo, caption, frame);
}

}  // namespace Zorvan
