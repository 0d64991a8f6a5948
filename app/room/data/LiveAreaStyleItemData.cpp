/*
 * Describes one choice of streaming room and loads its picture in the background. While the asset
 * manager lives, a picture that arrives is released once: by the destructor if it was already set,
 * or by the load callback if the object died before.
 */
#include "app/room/data/LiveAreaStyleItemData.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/controllers/MasterStreamRoomSettingController.h"
#include "app/room/data/RoomInfo.h"
#include "engine/graphics/Sprite.h"

namespace Zorvan {

// Only a pointer to the row is kept, so the row must outlive this object.
LiveAreaStyleItemData::LiveAreaStyleItemData(const MasterStreamRoomSetting& setting,
                                             bool hasEmptyRoom)
    : StreamRoomSetting(&setting),
      HasEmptyRoom(hasEmptyRoom),
      Name(MasterStreamRoomSettingExtensions::LocalizedName(setting).Str()),
      HasShop(MasterStreamRoomSettingExtensions::HasShop(setting)),
      HasRoulette(MasterStreamRoomSettingExtensions::HasRoulette(setting)) {
  LoadThumbnail(setting.ThumbnailAssetId);
}

LiveAreaStyleItemData::LiveAreaStyleItemData(const RoomInfo& room, bool hasShop, bool hasRoulette)
    : LiverCustomRoomId(room.CustomRoomId),
      Name(room.Name),
      HasShop(hasShop),
      HasRoulette(hasRoulette) {
  LoadThumbnail("LiverRoom/custom_room_thumbnail");
}

LiveAreaStyleItemData::~LiveAreaStyleItemData() {
  // From here on a late callback sees the cancelled token and doesn't touch this object.
  _life.Cancel();
  const auto assets = _assets.lock();
  if (assets && Thumbnail.Value()) assets->ReleaseAsset(_thumbnailAddress);
}

void LiveAreaStyleItemData::LoadThumbnail(std::string address) {
  RemoteAssetManager& assets = *MainSystem::Instance()->RemoteAssets;
  _assets = assets.weak_from_this();
  _thumbnailAddress = address;
  // The callback may run after the object is gone, so it carries its own token, address and weak
  // manager, and uses the object only while the token stands.
  assets.LoadAsset<Sprite>(address, [this, address, life = _life.Token(),
                                     assets = _assets](std::shared_ptr<Sprite> picture) {
    if (!life.IsCanceled()) return Thumbnail.Set(picture);
    if (const auto manager = assets.lock(); manager && picture) manager->ReleaseAsset(address);
  });
}

}  // namespace Zorvan
