#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "app/emote/panel/EmoteScrollData.h"
#include "app/masterdata/MasterAvatarEmoteRecord.h"

namespace Zorvan {

// Works out which emotes the player may use right now: owned ones, those that gifts grant, those of
// the added tabs and those that come with what is worn.
class EmoteDataset {
 public:
  // None without a player.
  static std::vector<EmoteScrollData> Build(const std::vector<std::int32_t>& addCategories);

 private:
  using Emote = MasterAvatarEmoteRecord;

  EmoteDataset();
  void AddOwnedEmotes();
  const Emote* FindEmoteOfItem(std::int32_t itemId);
  const Emote* FindEmoteOfGift(std::int32_t itemId);
  const Emote* FindEmoteOfGroup(std::int32_t groupId, std::int32_t giftItemId);
  void SetAddCategoryEmote(std::int32_t type);
  void AddWornEmotes();
  std::vector<EmoteScrollData> ToRows() const;
  bool CountItems(EmoteScrollData& row) const;

  const std::vector<Emote> _playable;
  std::vector<Emote> _candidates;
  // From an emote to the owned item that is spent on it.
  std::map<std::int32_t, std::int32_t> _emoteGiftDic;
};

}  // namespace Zorvan
