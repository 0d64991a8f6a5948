/*
 * Declares the panel that shows emotes in tabs, plays the chosen one and offers it to group
 * partners nearby. Opening fills the lists and turns on a tab, whose listener fills the scroll; a
 * tap on a tile comes back through the row's callback to OnSelectEmoteScrollItem. From there an
 * emote either plays at once or, if it uses up an item, after the panel has slid away. The tabs
 * outlive a closing and are reused, while their rows are replaced.
 */
#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "app/emote/panel/EmoteDataManager.h"
#include "app/emote/panel/EmoteScrollData.h"
#include "app/emote/panel/EmoteScrollItem.h"
#include "app/emote/panel/EmoteScrollTargetData.h"
#include "app/emote/panel/EmoteScrollTargetItem.h"
#include "app/emote/widgets/SlidingPanel.h"
#include "app/masterdata/MasterAvatarEmoteRecord.h"
#include "app/ui/lists/LoopList.h"
#include "engine/assets/Element.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class EmoteAddCategoryToggle;
class NetworkGroupEmote;
class TabToggle;
class ToggleGroup;
struct MasterEmoteAddCategory;

// The player's emotes, tab by tab; a tap plays one. Everything is worked out anew at each opening.
class EmotePanel : public SlidingPanel {
 public:
  // The values from 0 on are indices into _tabs and into the table of fixed tabs, so a new type
  // needs its place in both. None is no index.
  enum EEmoteToggleType {
    None = -1,
    RecentUsedEmote,
    PositiveCamera,
    NegativeCamera,
    Action,
    Dance,
    Self,
    UsableEquipEmote,
    OneTimeEmote
  };

  // Not for a sequence.
  Subject<MasterAvatarEmoteRecord> OnPlayEmote;
  // This panel closes after every emote, whatever its host wishes.
  bool IsCloseAfterPlayEmote = true;
  // Only what suits a selfie, from the next opening on.
  bool IsForSelfies = false;

  // Takes the row by value, because the coroutine goes on after the caller's row may be gone.
  Task<> OnSelectEmoteScrollItem(EmoteScrollData data);
  void PlayEmote(const EmoteScrollData& data);

 protected:
  void OnCreate() override;
  Task<> ShowInternalAsync(CancelToken token) override;
  Task<> HideInternalAsync(CancelToken token) override;

 private:
  using EmoteList = EmoteDataManager::EmoteList;

  static EmoteDataManager& DataManager();
  // Exactly one of the two pages is active: the emotes for true, the list of targets for false.
  void PanelShowState(bool isEmote);
  void SetupEmoteScroll();
  EmoteList SetupEmoteDataset();
  void InitToggleState();
  void UpdateEmoteScroll(EmoteList rows, TabToggle& tab);
  void SetNotificationState();

  void CreateAddCategory();
  void CreateCategoryTabObject(const MasterEmoteAddCategory& data);
  void CheckCategoryTabShowState();

  Task<> HideSilentlyAsync();
  static void SetDefaultState();
  Task<> OneTimeEmotePlay(EmoteScrollData emoteData);
  EmoteScrollTargetData CreateEmoteTargetData(const EmoteScrollData& data);
  Task<> OneTimeEmotePlayAsync(EmoteScrollTargetData data);
  // The group functions are static because they run on while the panel closes, and use nothing of
  // it.
  static Task<> ExecDoubleGroupEmoteAsync(std::int32_t groupEmoteId);
  // False for one who is alone with it.
  static Task<bool> ExecGroupEmoteAsync(std::int32_t groupEmoteId, CancelToken cancelToken);
  static Task<Ref<NetworkGroupEmote>> SpawnBalloonAsync(std::int32_t groupEmoteId,
                                                        Ref<SceneObject> partner,
                                                        CancelToken cancelToken);

  // By their type.
  std::vector<Ref<TabToggle>> _tabs;
  // Keyed by category id, whose order is also the order of the tabs. Entries stay once made; a
  // category that is not on offer has its tab hidden.
  std::map<std::int32_t, Ref<EmoteAddCategoryToggle>> _addCategoryDic;
  Ref<ToggleGroup> _toggleGroup;
  // False from an accepted tap until its guard time is over; taps in between are dropped.
  bool _enableEmoteButton = true;
  // Read when the slide out begins; false just while HideSilentlyAsync starts the closing.
  bool _isPlayPanelCloseSe = true;

  ELEMENT(SceneObject, _emotePage);
  ELEMENT(Text, _titleText);
  ELEMENT(SceneObject, _categoryToggleParent);
  ELEMENT(LoopList<EmoteScrollItem>, _scroll);
  ELEMENT(Text, _emptyText);
  ELEMENT(SceneObject, _giftTargetListObject);
  ELEMENT(Text, _chooseWhoToUseText);
  ELEMENT(Button, _giftMenuCloseButton);
  ELEMENT(LoopList<EmoteScrollTargetItem>, _giftTargetScroll);
};

}  // namespace Zorvan
