#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <vector>

#include "app/emote/panel/EmoteScrollData.h"
#include "engine/core/Component.h"

namespace Zorvan {

struct MasterArea;
struct MasterAreaMotion;

// Sorts the emotes that the player may use into the lists of the panel's tabs, and remembers those
// that were played last.
class EmoteDataManager : public Component {
 public:
  using EmoteList = std::vector<EmoteScrollData>;
  enum emoteCategory {
    positive = 1,
    negative,
    action,
    dance,
    selfie,
    UsableEquip = 97,
    oneTime = 99
  };
  static constexpr std::size_t RECENT_EMOTE_COUNT_LITMIT = 10;

  EmoteList RecentEmoteList, PositiveEmoteList, NegativeEmoteList, ActionEmoteList, DanceEmoteList,
      SelfCameraEmoteList, UsableEquipEmote, OneTimeEmoteList;

  // Makes all lists anew, those of the added categories that were set before too.
  void InitData(EmoteList rows);
  void UpdateUsedEmoteInfo(EmoteScrollData row);

  // A category that is known keeps its list.
  void SetAddCategoryList(std::int32_t type, EmoteList list = {});
  const EmoteList* GetAddCategoryListData(std::int32_t type) const;

  // The current area, if it offers the emote; none for an emote that no area offers.
  static std::optional<std::vector<const MasterArea*>> GetNowAreaMotionDataBase(std::int32_t id);
  // None outside the areas.
  static std::optional<std::vector<const MasterAreaMotion*>> GetAreaMotionList();
  static std::vector<std::int32_t> WornItemIds();

 private:
  void RebuildRecentList(const EmoteList& rows);

  std::map<std::int32_t, EmoteList> _addEmoteCategoryDic;
};

}  // namespace Zorvan
