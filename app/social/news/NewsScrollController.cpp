/*
 * Splits the operator's notices by tab and shows them in pages of ten rows. Initialize stores the
 * whole list and selects the first tab; a chosen tab runs SetScrollData, which filters and sorts a
 * copy into _typeRecords and goes to page 0. Every page change ends in ChangePage, which clamps
 * the number, refills the rows through SetItemData and updates the counter and the buttons.
 * OnCreate has to run before Initialize, since it builds _tabs.
 */
#include "app/social/news/NewsScrollController.h"

#include <algorithm>

#include "app/masterdata/ServerDateTime.h"
#include "app/social/SocialTexts.h"
#include "app/text/LocalizedText.h"
#include "app/ui/animation/UiAnimation.h"
#include "app/ui/lists/ScrollbarFadeController.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

namespace {

constexpr int PageSlideDistance = 500;
// A screen that lies has room for two.
constexpr float RowWidth = 900;

void Offer(Button* button, bool isOffered) {
  button->SetInteractable(isOffered);
  button->Owner()->GetOrAdd<CanvasGroup>()->Alpha = isOffered ? 1 : 0.35f;
}

}  // namespace

void NewsScrollController::OnCreate() {
  LocalizedText::Show(_noneText, Texts::TheCurrentNewsIsThereIsNoText);
  _scroll->CellWidth = RowWidth;
  _scroll->Spacing = 14;
  SetUpTabs();
  const auto leadTo = [this](Button* button, std::function<int()> page) {
    button->AddClickSeEvent(Se::Ok);
    button->OnClick.AddListener([this, page] { ChangePageWithAnimation(page()); });
  };
  leadTo(_nextButton, [this] { return _currentPage + 1; });
  // CurrentPageMax is a count, so it lies one past the last index, and ChangePage clamps it. With
  // 25 notices it gives 3, which becomes index 2 and shows as 3/3.
  leadTo(_lastButton, [this] { return CurrentPageMax(); });
  leadTo(_previousButton, [this] { return _currentPage - 1; });
  leadTo(_topButton, [] { return 0; });
}

void NewsScrollController::SetUpTabs() {
  std::vector<TabPage> pages;
  for (const Ref<TabToggle>& tab : _tab) {
    // Read before push_back, so the first tab gets 0, which is All. The order of the _tab elements
    // must therefore match NewsType.
    const auto type = static_cast<NewsType>(pages.size());
    pages.push_back({.Tab = tab, .OnChosen = [this, type] { SetScrollData(type); }});
  }
  _tabs = TabPages::Create(_tabContent, std::move(pages));
}

void NewsScrollController::Initialize(List<SystemInformations> list) {
  _newsList = std::move(list);
  _tabs->Select(static_cast<int>(NewsType::All));
}

void NewsScrollController::SetScrollData(NewsType type) {
  _typeRecords = _newsList.Items();
  std::erase_if(_typeRecords, [type](const SystemInformations& notice) {
    return type != NewsType::All && notice.Tag != static_cast<std::int32_t>(type);
  });
  // Compares the dates as text; notices with equal ones keep the order of the list handed to
  // Initialize.
  std::ranges::stable_sort(_typeRecords, std::greater(), [](const SystemInformations& notice) {
    return notice.PublicationDate.View();
  });
  ChangePage(0);
}

int NewsScrollController::CurrentPageMax() const {
  // Rounds up: 20 notices give 29 / 10 = 2 pages, 21 give 30 / 10 = 3, and none give 0.
  return (static_cast<int>(_typeRecords.size()) + OnePageItemCount - 1) / OnePageItemCount;
}

void NewsScrollController::ChangePageWithAnimation(int nextPage) {
  // A slide ends where it finds the list, which the one before may not have brought home yet.
  RectTransform::Of(_scroll->Owner())->SetAnchoredPosition({});
  UiAnimation::SlideEdgeToCenterVerticalAsync(_scroll->Owner(), PageSlideDistance, true, 0.2)
      .Forget();
  UiAnimation::DoUifade(_scroll->Owner()->GetOrAdd<CanvasGroup>(), 0.55);
  ChangePage(nextPage);
}

void NewsScrollController::ChangePage(int nextPage) {
  if (auto* bar = GetInChildren<ScrollbarFadeController>(true)) bar->ChangeTab();
  // At least 0, so that an empty tab keeps a valid range for the clamp and shows 1/1.
  const int lastPage = std::max(0, CurrentPageMax() - 1);
  _currentPage = std::clamp(nextPage, 0, lastPage);
  SetItemData();
  _pageCount->SetText(std::to_string(_currentPage + 1) + "/" + std::to_string(lastPage + 1));
  _noneText->SetActive(_typeRecords.empty());
  Offer(_nextButton, _currentPage < lastPage);
  Offer(_lastButton, _currentPage < lastPage);
  Offer(_previousButton, _currentPage > 0);
  Offer(_topButton, _currentPage > 0);
}

void NewsScrollController::SetItemData() {
  const DateTime now = ServerDateTime::Now();
  const std::size_t first = _currentPage * OnePageItemCount;
  const std::size_t end = std::min(first + OnePageItemCount, _typeRecords.size());
  std::vector<NewsScrollData> rows;
  for (std::size_t i = first; i < end; ++i) {
    std::optional<NewsScrollData> row = NewsScrollData::IfCurrent(_typeRecords[i], now);
    if (!row) continue;
    row->OnSelected = {this, &NewsScrollController::Select};
    row->ItemSelectedNotifier = {this, &NewsScrollController::DisableRows};
    // The only way to ReleaseRows: until the receiver of the selection calls it, the rows stay
    // disabled.
    row->DialogCloseNotifier = {this, &NewsScrollController::ReleaseRows};
    rows.push_back(std::move(*row));
  }
  _scroll->Refill(std::move(rows));
}

void NewsScrollController::EnableRows(bool isEnabled) {
  for (NewsScrollItem* item : Owner()->AllInChildren<NewsScrollItem>(true))
    item->Enabled(isEnabled);
}

}  // namespace Zorvan
