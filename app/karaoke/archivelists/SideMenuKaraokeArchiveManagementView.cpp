/*
 * Runs the side menu page with the user's own recordings on one tab and their total views on the
 * other. OnCreate builds the tabs and wires the list, then InitAsync picks the tab, starts the
 * list and fetches the total. A click on a row goes through OnClickAction, which loads the detail,
 * opens the dialog with both records and reloads the list afterwards.
 */
#include "app/karaoke/archivelists/SideMenuKaraokeArchiveManagementView.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/archivelists/SideMenuKaraokeArchiveDetailDialog.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/global/GlobalUIManager.h"

namespace Zorvan {

namespace {

Task<std::vector<KaraokeArchiveAdminListResponseResult>> LoadOwnArchivesAsync(int, int,
                                                                              CancelToken token) {
  // Both numbers in the signature go unused, because a single request brings the whole list.
  const auto answer = co_await NetworkClientKaraoke::Current().KaraokeArchiveAdminListAsync(
      EnumKaraokeArchiveListSortByType::VIEWCOUNT, EnumKaraokeArchiveListFilterByType::NONE, token);
  co_return answer.Result.Items();
}

}  // namespace

void SideMenuKaraokeArchiveManagementView::OnCreate() {
  UIViewBase::OnCreate();
  LocalizedText::Show(_managementTitle, Texts::KaraokeManagementText);
  LocalizedText::Show(_totalViewCaption, Texts::KaraokeTotalViewsText);
  // Makes the callback for one tab. The flag lives in GlobalUIManager and not in this view, so
  // InitAsync of a later view can return to the tab used last.
  const auto remember = [](bool isArchive) {
    return [isArchive] { GlobalUIManager::Current().IsSideManagementMenuOpenArchive = isArchive; };
  };
  _tabs = TabPages::Create(
      Owner(),
      {{_archiveToggle, Texts::KaraokeArchivesText, _archiveList->Owner(), remember(true)},
       {_aggregationToggle, Texts::KaraokeSummaryTabText, _aggregationParent, remember(false)}},
      0);
  _reloadButton->AddClickWithAnimation([this] { _archiveList->Reload(); }, Se::Ok);
  _archiveList->NothingHere = {Texts::KaraokeNoOwnArchivesText, "mic"};
  _archiveList->ItemSelectObservable().Subscribe(
      this, [this](const auto& row) { OnClickAction(row).Forget(); });
}

Task<> SideMenuKaraokeArchiveManagementView::InitAsync(CancelToken token) {
  // The indices follow the order of the pages given to TabPages::Create: 0 is the list, 1 the
  // summary.
  _tabs->Select(GlobalUIManager::Current().IsSideManagementMenuOpenArchive ? 0 : 1);
  _archiveList->Open(_archiveList->WholeList, LoadOwnArchivesAsync);
  const auto summary = co_await NetworkClientKaraoke::Current().KaraokeArchiveAdminSummaryAsync();
  _totalViewText->SetText(Texts::KaraokeTotalViewCountText({summary.TotalViewCount}));
}

Task<> SideMenuKaraokeArchiveManagementView::OnClickAction(
    KaraokeArchiveAdminListResponseResult row) {
  // The row is a parameter by value, so this coroutine has its own copy while it waits, whatever
  // becomes of the list item that was clicked.
  const CancelToken token = LifeToken();
  auto detail = co_await NetworkClientKaraoke::Current().KaraokeArchiveAdminDetailAsync(
      row.KaraokeArchiveRecordId, token);
  // The row may be moved only here, after its id has served the request for the detail.
  co_await SideMenuKaraokeArchiveDetailDialog::OpenAsync(
      {.Data = std::move(row), .DetailData = std::move(detail)}, token);
  // What was changed there shows here.
  _archiveList->Reload();
}

}  // namespace Zorvan
