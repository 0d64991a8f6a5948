/*
 * Keeps the notices fetched last, counts the unread recent ones for the badge and hands the list
 * to the news dialog. At the start it registers ShowCount as the dialog's callback and asks the
 * server once. When the user leaves the news, ShowCount counts again from the stored list and
 * freshly loaded read marks, without a request.
 */
#include "app/social/news/SideMenuNewsButton.h"

#include <algorithm>

#include "app/api/facade/NetworkClientSystem.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/social/news/NewsDialogController.h"
#include "app/user/NewsDataLoader.h"

namespace Zorvan {

void SideMenuNewsButton::OnInitialize() {
  _isOpenView = true;
  NewsDialogController::OnUpdateSideMenuNewsNotificationIcon() = {this,
                                                                  &SideMenuNewsButton::ShowCount};
  UpdateNoticeIcon();
}

bool SideMenuNewsButton::IsValidNew(const SystemInformations& systemInformation) {
  const DateTime now = ServerDateTime::Now();
  const auto notice = NewsScrollData::IfCurrent(systemInformation, now);
  // A notice published on the 1st at noon counts until just before noon on the 8th, or until its
  // period ends if that is sooner.
  return notice && notice->PublicationDate < now && notice->IsRecent(now);
}

Task<> SideMenuNewsButton::FetchAsync(RequestLevel level, CancelToken token) {
  _notices = co_await NetworkClientSystem::Current().RequestInformationList(
      0, NewsDialogController::MostNews, false, token, level);
}

Task<> SideMenuNewsButton::CountAsync() {
  co_await FetchAsync(RequestLevel::Notice, LifeToken());
  ShowCount();
}

void SideMenuNewsButton::ShowCount() {
  const NewsDataLoader::ReadMarks marks = NewsDataLoader::LoadLocalData();
  _noticeBadge->SetCount(std::ranges::count_if(_notices, [&](const SystemInformations& notice) {
    return IsValidNew(notice) && std::ranges::count(marks, notice.Id) == 0;
  }));
}

Task<> SideMenuNewsButton::OpenAsync() {
  co_await FetchAsync(RequestLevel::Block);
  // The id breaks ties: of two notices with the same date, the one with the higher id comes first.
  std::ranges::stable_sort(_notices.Edit(), std::greater(), [](const SystemInformations& notice) {
    return std::pair(notice.PublicationDate.View(), notice.Id);
  });
  NewsDialogController::Open(true, _notices);
}

}  // namespace Zorvan
