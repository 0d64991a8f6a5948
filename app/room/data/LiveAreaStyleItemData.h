#pragma once

#include <memory>
#include <string>

#include "engine/core/Stream.h"

namespace Zorvan {

class RemoteAssetManager;
class Sprite;
struct MasterStreamRoomSetting;
struct RoomInfo;

// A kind of room that a performer may stream from: one of the city's, or one of their own. It holds
// its picture for as long as it lives.
class LiveAreaStyleItemData {
 public:
  LiveAreaStyleItemData(const MasterStreamRoomSetting& setting, bool hasEmptyRoom);
  LiveAreaStyleItemData(const RoomInfo& room, bool hasShop, bool hasRoulette);
  ~LiveAreaStyleItemData();

  const MasterStreamRoomSetting* StreamRoomSetting = nullptr;
  std::string LiverCustomRoomId;
  bool HasEmptyRoom = true;
  std::string Name;
  bool HasShop = false;
  bool HasRoulette = false;
  // None until it is loaded, and when it can't be.
  ObservableValue<std::shared_ptr<Sprite>> Thumbnail;

 private:
  void LoadThumbnail(std::string address);

  CancelSource _life;
  std::weak_ptr<RemoteAssetManager> _assets;
  std::string _thumbnailAddress;
};

}  // namespace Zorvan
