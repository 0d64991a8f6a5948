/*
 * Lists the performers who stream, with search, tags, sorting, recommendations and a reload.
 * OnCreate wires the controls; Initialize opens the paged list and starts loading tags and
 * recommendations beside it. Every change of search or order only updates the field or the sort
 * state and then reloads the list. That asks LoadLiversAsync for offset 0, where NewListing reads
 * this state afresh, while later pages go on from _listing.
 */
#include "app/live/signs/SignageLiverListDialog.h"

#include "app/api/facade/NetworkClientLiver.h"
#include "app/live/LiveTexts.h"
#include "app/social/profile/UserDialog.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/ui/TakesBack.h"

namespace Zorvan {

namespace {

constexpr double FadeSeconds = 0.2;
constexpr float IconCellWidth = 200;

// Every key but NAME gets the title of the start time.
std::string TitleOf(EnumLiverListSortByType key) {
  return key == EnumLiverListSortByType::NAME ? Texts::NameText() : Texts::LiveStartTimeText();
}

}  // namespace

void SignageLiverListDialog::OnCreate() {
  LocalizedText::Show(_recommendText, Texts::RecommendedLiverForYouText);
  LocalizedText::Show(_searchInputField->Placeholder(), Texts::SearchByNameOrHashtagText);
  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  _recommendCloseButton->AddClickWithAnimation([this] { ShowRecommendations(false); }, Se::Close);
  _reloadButton->AddClickWithAnimation({this, &SignageLiverListDialog::OnClickReload}, Se::Ok);
  SetUpSearch();
  SetUpOrder();
}

void SignageLiverListDialog::SetUpSearch() {
  _searchInputField->OnSubmit.AddListener([this](const std::string&) {
    _searchInputField->Deactivate();
    _liverIconsScrollRect->Reload();
  });
  // An empty text lifts the filter and reloads the list.
  _searchClearButton->OnClick.AddListener([this] { Search(""); });
  _tagsScrollRect->Horizontal = true;
  _tagsScrollRect->Vertical = false;
  _tagsScrollRect->Items.Template = "Live/Tag";
  _tagsScrollRect->ItemSelectObservable().Subscribe(
      this, [this](const std::string& tag) { Search(" " + tag); });
}

void SignageLiverListDialog::SetUpOrder() {
  _sortModeSelector =
      Template::Instantiate<SelectorUI<EnumLiverListSortByType>>("Live/SortSelector", Owner());
  _sortModeSelector->SetDataList(
      {EnumLiverListSortByType::STREAM_START_AT, EnumLiverListSortByType::NAME}, TitleOf);
  _sortModeSelector->OnDecide = [this](EnumLiverListSortByType key) { OnSortModeDecide(key); };
  // Hidden until the sort button is pressed, and GoBackByKey relies on this state.
  _sortModeSelector->SetActive(false);
  _sortButton->AddClickWithAnimation(
      [this] {
        _sortModeSelector->SetActive(true);
        _sortModeSelector->SetSelected(_currentSortBy);
      },
      Se::Ok);
  _sortOrderButton->Owner()->Add<TakesBack>();
  _sortOrderButton->AddClickWithAnimation(
      [this] {
        _isAscending = !_isAscending;
        UpdateDisplaySort();
        _liverIconsScrollRect->Reload();
      },
      Se::Ok);
  // The labels are set as finished strings, so they must be set again when the language changes.
  UserLanguage().Subscribe(this, [this] { UpdateDisplaySort(); });
}

void SignageLiverListDialog::UpdateDisplaySort() {
  _sortButton->SetLabel(TitleOf(_currentSortBy));
  _sortOrderButton->SetLabel(_isAscending ? Texts::AscendingOrderText()
                                          : Texts::DescendingOrderText());
  _sortOrderButton->SetIcon(_isAscending ? "up" : "down");
}

void SignageLiverListDialog::OnSortModeDecide(EnumLiverListSortByType key) {
  _sortModeSelector->SetActive(false);
  // The exchange stores the new key and hands back the old one. Choosing the same key again just
  // closes the selector, with no reload.
  if (std::exchange(_currentSortBy, key) == key) return;
  UpdateDisplaySort();
  _liverIconsScrollRect->Reload();
}

// From the wheel to the list.
bool SignageLiverListDialog::GoBackByKey() {
  // Read before the selector is hidden, as the answer must tell whether the key had something to
  // close.
  const bool isChoosing = _sortModeSelector->IsActive();
  _sortModeSelector->SetActive(false);
  return isChoosing;
}

void SignageLiverListDialog::Initialize() {
  PlaySe(Se::Popup);
  _liverIconsScrollRect->CellWidth = IconCellWidth;
  _liverIconsScrollRect->NothingHere = {Texts::NotCurrentlyLiverText, "broadcast"};
  _liverIconsScrollRect->ItemSelectObservable().Subscribe(
      this, [this](const LiverListRow& row) { OpenProfile(row); });
  // The list calls this loader for each page it needs, so what Initialize sets up for the list
  // comes first.
  _liverIconsScrollRect->Open(PageSize, [this](int size, int offset, CancelToken token) {
    return LoadLiversAsync(size, offset, token);
  });
  LoadTagListData().Forget();
  LoadRecommendationsAsync().Forget();
}

// Takes the sort key, order and search text as they are now. Later pages reuse this request, so
// text typed but not yet submitted can't mix into a listing that is under way.
SignageLiverListDialog::Listing SignageLiverListDialog::NewListing(int pageSize) const {
  return {.NextPage = {.Limit = pageSize,
                       .SortBy = _currentSortBy,
                       .Order = _isAscending ? EnumOrderType::ASC : EnumOrderType::DESC,
                       .Query = _searchInputField->GetText()}};
}

// The server's order may shift between two of its pages, so what was listed already is left out.
Task<std::vector<LiverListRow>> SignageLiverListDialog::LoadLiversAsync(int size, int offset,
                                                                        CancelToken token) {
  // Works on a copy that is stored only at the end. If a request fails or is cancelled halfway,
  // _listing stays as it was, and the next try asks for the same page again.
  Listing listing = offset == 0 ? NewListing(size) : _listing;
  std::vector<LiverListRow> rows;
  // Left-out rows are made up for with further pages, so the answer may be longer than size: with
  // a size of 30 and 4 repeats the first page leaves 26, and a full second one can bring it to 56.
  while (std::ssize(rows) < size) {
    const LiverListResponse page = co_await NetworkClientLiver::Current().RequestLiverList(
        listing.NextPage, RequestLevel::Block, token);
    // Moves on by what was asked for, not by what was kept, since the offset counts the server's
    // rows. This fits the limit only as long as size is the same for all pages of a listing.
    listing.NextPage.Offset += size;
    for (const LiverListRow& row : page.Livers) {
      // The insert tells whether the id is new, so the check and the remembering are one step.
      if (listing.Listed.insert(row.CharacterId.Str()).second) rows.push_back(row);
    }
    // A page that isn't full is the last one. This also ends the loop when nothing comes back at
    // all.
    if (std::ssize(page.Livers) < size) break;
  }
  _listing = std::move(listing);
  co_return rows;
}

Task<> SignageLiverListDialog::LoadTagListData() {
  const CancelToken token = LifeToken();
  const List<String> tags =
      co_await NetworkClientLiver::Current().RequestLiverRecommendTag(RequestLevel::Silent, token);
  std::vector<std::string> rows;
  for (const String& tag : tags) rows.push_back(tag.Str());
  // Without tags the whole row is hidden.
  _tagsScrollRect->SetActive(!rows.empty());
  _tagsScrollRect->Refill(std::move(rows));
}

Task<> SignageLiverListDialog::LoadRecommendationsAsync() {
  const CancelToken token = LifeToken();
  // Hidden until there is something to show, so it stays away after a failure or an empty answer.
  ShowRecommendations(false);
  const auto answer =
      co_await NetworkClientLiver::Current().RequestLiverRecommendList(RequestLevel::Silent, token);
  if (answer.RecommendLivers.empty()) co_return;
  ShowRecommendations(true);
  _liverRecommendList->Init(answer.RecommendLivers,
                            [this](const std::string& hashTag) { Search(" " + hashTag); });
}

void SignageLiverListDialog::ShowRecommendations(bool isShown) { _recommend->SetActive(isShown); }

// The field's text is what the next listing searches for, so it has to be set before the reload.
// Setting it tells no listeners, which is why the reload is asked for here.
void SignageLiverListDialog::Search(const std::string& text) {
  _searchInputField->SetTextWithoutNotify(text);
  _liverIconsScrollRect->Reload();
}

void SignageLiverListDialog::OnClickReload() {
  // A second press during a reload is ignored, so two fades can't work against each other.
  if (!_inReload) ReloadWithFadeAsync().Forget();
}

Task<> SignageLiverListDialog::ReloadWithFadeAsync() {
  const CancelToken token = LifeToken();
  // Set before the first wait, so that a press during the fade finds it already.
  _inReload = true;
  // Also after a failure the list is there again.
  const AtEnd reloaded([this] {
    _inReload = false;
    // Starts from the current alpha, as a failure may come before the list has faded out
    // completely.
    Animate(this, _iconsCanvasGroup->Alpha, 1.f, FadeSeconds,
            [this](float alpha) { _iconsCanvasGroup->Alpha = alpha; });
  });
  co_await Animate(this, _iconsCanvasGroup->Alpha, 0.f, FadeSeconds, [this](float alpha) {
    _iconsCanvasGroup->Alpha = alpha;
  }).Wait(token);
  // Only after the fade is over, so the rows change while they can't be seen.
  co_await _liverIconsScrollRect->ReloadAsync();
  // The list stays hidden for another 0.2 after loading, because the fade back starts only when
  // this coroutine ends.
  co_await Delay(FadeSeconds, token);
}

void SignageLiverListDialog::OpenProfile(const LiverListRow& row) {
  UserDialog::Open({.CharacterId = row.CharacterId,
                    .UseLiveStatus = true,
                    .UserDialogType = UserDialogType::Liver,
                    .Liver = row,
                    .onClickHashTag = [this, alive = Ref(this)](const std::string& hashTag) {
                      // The profile may still be open when this dialog is gone, so the reference
                      // is checked before searching.
                      if (alive) Search(" " + hashTag);
                      return true;
                    }});
}

}  // namespace Zorvan
