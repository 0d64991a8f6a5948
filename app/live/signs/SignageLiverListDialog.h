/*
 * Keeps the state of a performer list that can be searched, sorted and reloaded. What a listing
 * asks for travels in its own Listing value, apart from the search field and the sort settings, so
 * these can change while rows are still on their way. The recommendations have a list and a load
 * task of their own beside the paged one.
 */
#pragma once

#include <set>

#include "app/live/signs/LiverRecommendList.h"
#include "app/live/signs/SignageLiverListScrollItem.h"
#include "app/realtime/panels/TagListScrollItem.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/PagedList.h"
#include "app/ui/pickers/SelectorUI.h"
#include "engine/ui/InputField.h"

namespace Zorvan {

// All performers, with a search by name and hashtag, and those whom the city recommends.
class SignageLiverListDialog : public BaseDialog<SignageLiverListDialog> {
 public:
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void OnCreate() override;
  void Initialize();
  bool GoBackByKey() override;

 private:
  static constexpr int PageSize = 100;

  // As it was asked for: what is typed meanwhile is for the next one.
  struct Listing {
    LiverListRequest NextPage;
    std::set<std::string> Listed;
  };

  void SetUpSearch();
  void SetUpOrder();
  // Being const, it leaves _listing as it is: the new value counts only once the caller stores it
  // there.
  Listing NewListing(int pageSize) const;
  Task<std::vector<LiverListRow>> LoadLiversAsync(int size, int offset, CancelToken token);
  Task<> LoadTagListData();
  Task<> LoadRecommendationsAsync();
  void Search(const std::string& text);
  void OnClickReload();
  Task<> ReloadWithFadeAsync();
  void OnSortModeDecide(EnumLiverListSortByType key);
  void UpdateDisplaySort();
  void OpenProfile(const LiverListRow& row);
  void ShowRecommendations(bool isShown);

  // Together with a false _isAscending, the dialog starts out on the start of the stream, in
  // descending order.
  EnumLiverListSortByType _currentSortBy = EnumLiverListSortByType::STREAM_START_AT;
  bool _isAscending = false;
  bool _inReload = false;
  Listing _listing;

  ELEMENT(SceneObject, _recommend);
  ELEMENT(Text, _recommendText);
  ELEMENT(LiverRecommendList, _liverRecommendList);
  ELEMENT(Button, _recommendCloseButton);
  ELEMENT(InputField, _searchInputField);
  ELEMENT(Button, _searchClearButton);
  ELEMENT(LoopList<TagListScrollItem>, _tagsScrollRect);
  ELEMENT(Button, _sortButton);
  ELEMENT(Button, _sortOrderButton);
  ELEMENT(Button, _reloadButton);
  ELEMENT(CanvasGroup, _iconsCanvasGroup);
  ELEMENT(PagedList<SignageLiverListScrollItem>, _liverIconsScrollRect);
  ELEMENT(Button, _closeButton);
  Ref<SelectorUI<EnumLiverListSortByType>> _sortModeSelector;
};

}  // namespace Zorvan
