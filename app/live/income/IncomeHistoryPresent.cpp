/*
 * Shows each income as a row with its giver, day and item. SetItemData rebuilds all rows from the
 * given list, and the row items then fill themselves from that data. Incomes with a message are
 * listed here too.
 */
#include "app/live/income/IncomeHistoryPresent.h"

#include "app/live/LiveTexts.h"
#include "app/text/DateTimeExtensions.h"
#include "app/ui/lists/ListNotice.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void IncomeHistoryPresentScrollItem::OnUpdateItemData(const IncomeHistoryPresentScrollData& data) {
  _userNameText->SetPlainText(data.UserName);
  _dateTimeText->SetText(DateTimeExtensions::ToLocalizedDateOnly(data.DateTime));
  PictureSlot::Show(_userIconImage, PictureSource::UserIcon(data.IconPath));
  // Undoes the cast to unsigned made in SetItemData; the round trip keeps the value.
  PictureSlot::Show(_presentImage,
                    PictureSource::Item(static_cast<std::int32_t>(data.Infomation)));
}

void IncomeHistoryPresent::SetItemData(const List<LiverIncome>& incomes) {
  std::vector<IncomeHistoryPresentScrollData> rows;
  for (const LiverIncome& income : incomes) {
    rows.push_back({.UserName = income.FromCharacterName,
                    .IconPath = income.IconPath,
                    .DateTime = income.ReceivedAt,
                    .Infomation = static_cast<std::uint32_t>(income.MasterItemId)});
  }
  // The notice has to be chosen while the rows are still here, as Refill below takes them over.
  ListNotice::Show(_scrollRect->Owner(), rows.empty() ? ListState::Empty : ListState::Filled,
                   {Texts::NoIncomeText, "gift"});
  _scrollRect->Refill(std::move(rows));
}

}  // namespace Zorvan
