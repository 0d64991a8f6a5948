/*
 * Builds the tabs of the emote panel and fills the tile list from whichever tab is switched on.
 * Fixed tabs are made once in OnCreate; added ones come from the master data, are made when first
 * on offer and then hidden or shown again at later openings. An opening prepares the added tabs,
 * has EmoteDataset build the rows, lets EmoteDataManager sort them, and then turns on a start tab,
 * whose listener fills the scroll. The saved list of seen item ids decides the marks for new
 * emotes on tabs and is extended whenever a tab is shown.
 */
#include "app/emote/panel/EmotePanel.h"

#include <algorithm>

#include "app/core/MainSystem.h"
#include "app/emote/EmoteTexts.h"
#include "app/emote/panel/EmoteAddCategoryToggle.h"
#include "app/emote/panel/EmoteDataset.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/controllers/MasterEmoteAddCategoryController.h"
#include "app/masterdata/controllers/MasterEmoteController.h"
#include "app/masterdata/tables/EmoteTables.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/tabs/TabToggle.h"
#include "app/user/EmoteDataLoader.h"
#include "engine/assets/Template.h"
#include "engine/record/Decimal.h"
#include "engine/ui/ToggleGroup.h"

namespace Zorvan {

namespace {

// List is a pointer to member, so a tab knows which list of the manager it shows without holding
// the list itself.
struct FixedTab {
  const char* Name;
  const char* Icon;
  LocalizedText::CatalogueText Caption;
  EmoteDataManager::EmoteList EmoteDataManager::*List;
};

// In the order of their types.
const FixedTab FixedTabs[] = {
    {"recentUsedEmoteToggle", "clock", Texts::EmoteTabRecentText,
     &EmoteDataManager::RecentEmoteList},
    {"positiveCameraToggle", "smile", Texts::EmoteTabPositiveText,
     &EmoteDataManager::PositiveEmoteList},
    {"negativeCameraToggle", "frown", Texts::EmoteTabNegativeText,
     &EmoteDataManager::NegativeEmoteList},
    {"actionCameraToggle", "star-outline", Texts::EmoteTabActionText,
     &EmoteDataManager::ActionEmoteList},
    {"danceCameraToggle", "music", Texts::EmoteTabDanceText, &EmoteDataManager::DanceEmoteList},
    {"selfCameraToggle", "camera", Texts::EmoteTabSelfText, &EmoteDataManager::SelfCameraEmoteList},
    {"usableEquipToggle", "shirt", Texts::EmoteTabEquipText, &EmoteDataManager::UsableEquipEmote},
    {"oneTimeToggle", "ticket", Texts::EmoteTabOneTimeText, &EmoteDataManager::OneTimeEmoteList}};

// The recent list can hold emotes of clothes that were taken off since. A row of category
// UsableEquip with item 12 goes when 8 and 9 are worn; rows of other categories stay whatever is
// worn.
EmoteDataManager::EmoteList WithoutWhatIsNotWorn(EmoteDataManager::EmoteList rows) {
  const std::vector<std::int32_t> worn = EmoteDataManager::WornItemIds();
  std::erase_if(rows, [&](const EmoteScrollData& row) {
    return row.Data.category == EmoteDataManager::UsableEquip &&
           std::ranges::count(worn, row.Data.item_id) == 0;
  });
  return rows;
}

// Since seen grows inside the loop, an item that occurs twice is added once: with 5 seen and rows
// of items 5, 6 and 6, the result is 5 and 6. Nothing is saved and the button is left alone when
// the size has not changed.
void MarkAsSeen(const EmoteDataManager::EmoteList& rows) {
  std::vector<std::int64_t> seen = EmoteDataLoader::LoadLocalData();
  const std::size_t before = seen.size();
  for (const EmoteScrollData& row : rows) {
    if (std::ranges::count(seen, row.Data.item_id) == 0) seen.push_back(row.Data.item_id);
  }
  if (seen.size() == before) return;
  EmoteDataLoader::LocalDataSave(seen);
  GlobalUIManager::Current().UpdateEmoteButtonNotificationState();
}

// A limited-time category is on offer everywhere, an area category just where the current area has
// the emote. Other types yield false, and so does being outside the areas.
bool IsOfferedHere(std::int32_t emoteId, const MasterEmoteAddCategory& category) {
  if (category.Type != EmoteAddCategory::eArea)
    return category.Type == EmoteAddCategory::eLimitedTime;
  const auto areas = EmoteDataManager::GetNowAreaMotionDataBase(emoteId);
  return areas && !areas->empty();
}

}  // namespace

// The manager belongs to MainSystem, so MainSystem has to exist before the panel is opened.
EmoteDataManager& EmotePanel::DataManager() {
  return *MainSystem::Instance()->EmoteDataManager;
}

void EmotePanel::OnCreate() {
  SlidingPanel::OnCreate();
  _toggleGroup = Owner()->Add<ToggleGroup>();
  for (const FixedTab& fixed : FixedTabs) {
    TabToggle* tab =
        TabToggle::Create(fixed.Name, fixed.Icon, fixed.Caption, _categoryToggleParent);
    tab->SetGroup(_toggleGroup);
    // The list is looked up at the moment of the switch, so the tab shows what the latest InitData
    // or the last played emote left there.
    tab->OnValueChanged.AddListener([this, tab, list = fixed.List](bool isOn) {
      if (isOn) UpdateEmoteScroll(DataManager().*list, *tab);
    });
    // Pushed in table order, which makes the index in _tabs equal to the EEmoteToggleType.
    _tabs.push_back(tab);
  }
  _scroll->Items.Template = "Emote/Tile";
  _scroll->CellWidth = 236;
  _giftTargetScroll->Items.Template = "Emote/Target";
  _giftMenuCloseButton->OnClick.AddListener([this] { PanelShowState(true); });
  LocalizedText::Show(_titleText, Texts::EmoteText);
  LocalizedText::Show(_chooseWhoToUseText, Texts::ChooseWhoToUseText);
}

Task<> EmotePanel::ShowInternalAsync(CancelToken token) {
  // The content is ready before the slide begins. The check of the added tabs has to follow,
  // because it looks at the tabs that this call has activated.
  SetupEmoteScroll();
  CheckCategoryTabShowState();
  HideWithPose();
  co_await SlideInAsync(token);
}

Task<> EmotePanel::HideInternalAsync(CancelToken token) {
  co_await SlideOutAsync(token, _isPlayPanelCloseSe);
  for (const auto& [id, tab] : _addCategoryDic) tab->ReleaseAsset();
  // Emptied after the slide, so the tiles stay visible while the panel moves out. The next opening
  // fills the scroll again through its start tab.
  _scroll->Refill({});
}

void EmotePanel::PanelShowState(bool isEmote) {
  _emotePage->SetActive(isEmote);
  _giftTargetListObject->SetActive(!isEmote);
}

// The order is binding. The added tabs come first, because the dataset asks which of them are
// active and InitData sorts into their lists. The lists must be filled before a tab is turned on,
// since that shows one of them. The marks come last, so that the start tab's emotes already count
// as seen.
void EmotePanel::SetupEmoteScroll() {
  PanelShowState(true);
  CreateAddCategory();
  DataManager().InitData(SetupEmoteDataset());
  InitToggleState();
  SetNotificationState();
}

EmotePanel::EmoteList EmotePanel::SetupEmoteDataset() {
  std::vector<std::int32_t> categories;
  for (const auto& [id, tab] : _addCategoryDic) {
    // Tabs of earlier openings stay in the map while hidden, and their categories must not bring
    // in emotes.
    if (tab->Owner()->IsActiveSelf()) categories.push_back(id);
  }
  EmoteList rows = EmoteDataset::Build(categories);
  for (EmoteScrollData& row : rows) {
    // Set here because EmoteDataset knows nothing of the panel. The tap starts the task and does
    // not wait for it.
    row.OnSelected = [panel = Ref(this)](const EmoteScrollData& chosen) {
      panel->OnSelectEmoteScrollItem(chosen).Forget();
    };
  }
  return rows;
}

void EmotePanel::InitToggleState() {
  // Everything goes off first, so that turning on the start tab is a change even if the same tab
  // was on at the last closing; its listener has to refill the emptied scroll.
  _toggleGroup->TurnAllOff();
  const EEmoteToggleType usual =
      DataManager().RecentEmoteList.empty() ? PositiveCamera : RecentUsedEmote;
  // Outside selfies the panel starts on the recent emotes, or on index 1, the positive ones, while
  // nothing recent exists.
  _tabs.at(IsForSelfies ? Self : usual)->SetIsOn(true);
  for (const EEmoteToggleType type : {Dance, RecentUsedEmote}) {
    _tabs[type]->SetActive(!IsForSelfies);
  }
  _tabs[OneTimeEmote]->SetUsable(!DataManager().OneTimeEmoteList.empty());
}

// The rows keep their marks for this showing; the tab's and the button's go out at once.
void EmotePanel::UpdateEmoteScroll(EmoteList rows, TabToggle& tab) {
  // rows is a copy, so neither this filter nor the reordering below touches the manager's list.
  if (_tabs[RecentUsedEmote] == &tab) rows = WithoutWhatIsNotWorn(std::move(rows));
  // New emotes move to the front and both groups keep their order: old A, new B, old C, new D
  // becomes B, D, A, C.
  std::ranges::stable_partition(rows, &EmoteScrollData::IsNew);
  LocalizedText::Show(_emptyText, _tabs[RecentUsedEmote] == &tab    ? Texts::EmoteNoneRecentText
                                  : _tabs[UsableEquipEmote] == &tab ? Texts::EmoteNoneWornText
                                                                    : Texts::EmoteNoneHereText);
  _emptyText->SetActive(rows.empty());
  _scroll->Refill(rows);
  MarkAsSeen(rows);
  tab.SetNotificationShowState(false);
}

void EmotePanel::SetNotificationState() {
  const std::vector<std::int64_t> seen = EmoteDataLoader::LoadLocalData();
  const auto hasNew = [&](const EmoteList& rows) {
    return std::ranges::any_of(rows, [&](const EmoteScrollData& row) {
      // Asks the saved list and not IsNew, which was fixed when the rows were built and stays true
      // after the tab was looked at.
      return std::ranges::count(seen, row.Data.item_id) == 0;
    });
  };
  for (std::size_t type = 0; type < _tabs.size(); ++type) {
    _tabs[type]->SetNotificationShowState(hasNew(DataManager().*FixedTabs[type].List));
  }
  for (const auto& [id, tab] : _addCategoryDic) {
    // The pointer can be dereferenced because CreateCategoryTabObject registers the list of an id
    // when it makes the tab.
    tab->SetNotificationShowState(hasNew(*DataManager().GetAddCategoryListData(id)));
  }
}

// --- The tabs that the master data adds.

void EmotePanel::CreateAddCategory() {
  // Hides the added tabs first; the loop below brings back those whose category is open and on
  // offer at this moment.
  for (const auto& [id, tab] : _addCategoryDic) tab->SetActive(false);
  for (const MasterAvatarEmoteRecord& emote : MasterDataManager::Current().Emote->Emote) {
    if (!emote.add_category) continue;
    const auto* category = MasterDataManager::Current().EmoteAddCategory->GetEmoteAddCategoryDataId(
        emote.add_category->ToInt32());
    if (category && OpenTermExtension::IsOpen(*category) && IsOfferedHere(emote.id, *category)) {
      CreateCategoryTabObject(*category);
    }
  }
}

void EmotePanel::CreateCategoryTabObject(const MasterEmoteAddCategory& data) {
  // For an unknown id this inserts an empty entry, which is filled further down in the same call.
  Ref<EmoteAddCategoryToggle>& tab = _addCategoryDic[data.Id];
  // Several emotes can name one category. With three emotes of category 5, the first activates the
  // tab and the other two end here.
  if (tab && tab->Owner()->IsActiveSelf()) return;
  if (!tab) {
    DataManager().SetAddCategoryList(data.Id);
    tab = Template::Instantiate<EmoteAddCategoryToggle>("Emote/AddedTab", _categoryToggleParent);
    tab->Owner()->SetName("category" + std::to_string(data.Id));
    tab->SetCaption(data.Type == EmoteAddCategory::eArea ? Texts::AreaMotionText
                                                         : Texts::EmoteTabLimitedText);
    tab->SetGroup(_toggleGroup);
    // tab is a reference to the map entry, and the capture copies the Ref, so the listener does
    // not depend on that reference.
    tab->OnValueChanged.AddListener([this, tab, id = data.Id](bool isOn) {
      if (isOn) UpdateEmoteScroll(*DataManager().GetAddCategoryListData(id), *tab);
    });
  }
  tab->SetActive(true);
  // Requested at each activation, because closing the panel releases the pictures.
  tab->SetImageData(data.BeforeAssetId, data.AfterAssetId).Forget();
}

// CreateAddCategory tested the term of the category; here the emotes' own terms count too, and a
// tab without an open emote is hidden again. The rest line up by id from index 1: if 4, 6 and 9
// are active and 6 has nothing open, 4 gets index 1 and 9 gets index 2.
void EmotePanel::CheckCategoryTabShowState() {
  int position = 1;
  for (const auto& [id, tab] : _addCategoryDic) {
    if (!tab->Owner()->IsActiveSelf()) continue;
    const auto* category =
        MasterDataManager::Current().EmoteAddCategory->GetEmoteAddCategoryDataId(id);
    const bool hasEmote =
        category &&
        MasterDataManager::Current()
            .Emote->Data()
            .Where(&MasterEmote::AddCategory, Decimal(id))
            .Where(OpenTermExtension::WhenOpen)
            .Where([&](const MasterEmote* emote) { return IsOfferedHere(emote->Id, *category); })
            .Any();
    tab->SetActive(hasEmote);
    if (hasEmote) tab->Owner()->SetSiblingIndex(position++);
  }
}

}  // namespace Zorvan
