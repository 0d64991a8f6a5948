#pragma once

#include <optional>

#include "app/api/ops/character/Avatar.h"
#include "app/economy/shop/buying/ShopDialog.h"
#include "app/economy/shop/preview/ShopPreviewStage.h"
#include "app/masterdata/MasterAvatarEmoteRecord.h"
#include "app/room/editor/ui/ShopItemRoomPreviewController.h"
#include "app/ui/tabs/TabToggle.h"

namespace Zorvan {

struct MasterItem;

// Shows an item before it is one's own: clothes are worn by a copy of the user's avatar, emotes are
// played, by two where it takes two, and what belongs into a room can be seen in the user's own.
//   ShopItemPreview::Open({.ItemId = item.Id});
class ShopItemPreview : public ShopDialog<ShopItemPreview> {
 public:
  struct Argument {
    std::int32_t ItemId = 0;
  };

  // Whether there is more to see than its thumbnail.
  static bool CanShow(std::int32_t itemId);

  void PlayEmote(std::int32_t emoteId);

 protected:
  void Initialize(const Argument& argument);
  void OnClose() override;

 private:
  Task<> ShowAsync();
  Task<> WearAsync();
  Task<> ShowEmoteAsync();
  Task<> PlayFirstEmoteAsync(std::int32_t emoteId);
  Task<> PlayBalloonAsync(std::int32_t groupEmoteId, CancelToken token);
  void AddEmoteButton(const MasterAvatarEmoteRecord& emote);
  // The user's avatar with the item on, without what would hide that.
  Avatar Dressed() const;

  void SetUpRoom();
  void ShowRoom(bool isShown);
  Task<> BuildRoomAsync();

  const MasterItem* _item = nullptr;
  Ref<ShopPreviewStage> _stage;
  std::vector<Ref<PlaybackEmote>> _players;
  std::size_t _emoteCount = 0;
  // It still shows for a moment then.
  bool _hasClosed = false;
  CancelSource _emote;
  Ref<SceneObject> _balloon;
  // None until the user wants to see it.
  Ref<ShopItemRoomPreviewController> _roomPreview;

  ELEMENT(SceneObject, _detail);
  ELEMENT(RenderImage, _rawImage);
  ELEMENT(Image, _giftImage);
  ELEMENT(Text, _itemName);
  ELEMENT(Text, _itemDescription);
  ELEMENT_LIST(Button, _emoteButton, 4);
  ELEMENT(SceneObject, _room);
  ELEMENT(RenderImage, _roomImage);
  ELEMENT(SceneObject, _roomControls);
  ELEMENT(SceneObject, _toggles);
  ELEMENT(TabToggle, _itemDetailToggle);
  ELEMENT(TabToggle, _roomPreviewToggle);
  ELEMENT(Button, _cancelButton);
};

}  // namespace Zorvan
