/*
 * Fills a row with a notice and passes a tap on through the callbacks in its data. The read marks
 * are kept behind NewsDialogController, so the badge is worked out anew at each refill.
 */
#include "app/social/news/NewsScrollItem.h"

#include "app/masterdata/ServerDateTime.h"
#include "app/social/news/NewsDialogController.h"
#include "app/text/DateTimeExtensions.h"

namespace Zorvan {

void NewsScrollItem::OnCreate() {
  _button->OnClick.AddListener([this] { OnClick(); });
}

void NewsScrollItem::OnUpdateItemData(const NewsScrollData& data) {
  using NewsType = NewsScrollController::NewsType;
  _title->SetText(data.Title);
  _date->SetText(DateTimeExtensions::ToLocalizedFullDateTime(data.PublicationDate));
  const auto type = static_cast<NewsType>(data.Tag);
  _eventSign->SetActive(type == NewsType::Event);
  _bugSign->SetActive(type == NewsType::Bug);
  _noticeSign->SetActive(type != NewsType::Event && type != NewsType::Bug);

  // Must come before the check below: an old notice is marked as read just by being shown, so its
  // badge stays off.
  if (!data.IsRecent(ServerDateTime::Now())) NewsDialogController::AddNewsListData(data.Id);
  _badge->SetActive(!NewsDialogController::CheckNewsLoadData(data.Id));
}

void NewsScrollItem::OnClick() {
  if (!Row()) return;
  // A copy, so that the data stays the same if a callback refills the row.
  const NewsScrollData data = *Row();
  // First, as a request that fails at once gives the rows free again.
  data.ItemSelectedNotifier();
  data.OnSelected(data);
  _badge->SetActive(false);
  NewsDialogController::AddNewsListData(data.Id);
}

}  // namespace Zorvan
