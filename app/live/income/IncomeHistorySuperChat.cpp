/*
 * Lists the incomes that have a message and adds them up for today, yesterday, the last seven days
 * and all time. SetItemData filters the records once, and the totals and the list both work on the
 * resulting rows, so they cover the same gifts. A tap on a row goes through the OnSelect callback
 * in its data back to IncomeHistorySuperChat, which opens the detail dialog.
 */
#include "app/live/income/IncomeHistorySuperChat.h"

#include "app/core/util/StringExtensions.h"
#include "app/live/LiveTexts.h"
#include "app/text/DateTimeExtensions.h"
#include "app/text/LocalizedText.h"
#include "app/ui/lists/ListNotice.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "engine/core/App.h"

namespace Zorvan {

namespace {

// Groups the thousands, so 12345 is written 12,345 after the sign; the last 0 of the pattern keeps
// a digit for zero.
std::string Yen(std::uint32_t amount) {
  return Texts::YenSignText() + StringExtensions::Format("{0:#,0}", {amount});
}

// A running total for one period, from which the texts for that period are made.
struct Sum {
  std::uint32_t Income = 0, Count = 0;

  void Add(std::uint32_t value) {
    Income += value;
    ++Count;
  }
  std::string Total() const { return Yen(Income); }
  std::string Number() const { return std::to_string(Count) + Texts::SuperChatText(); }
  std::string Average() const {
    // Whole yen, rounded down: 1000 over 3 gives 333. With no gifts it is 0, which also avoids
    // dividing by zero.
    return Yen(Count ? Income / Count : 0) + Texts::PerSuperChatText();
  }
};

}  // namespace

void IncomeHistorySuperChatScrollItem::OnCreate() {
  _button->AddClickSeEvent(Se::Ok);
  _button->OnClick.AddListener([this] {
    // Looked up at the tap, since the item may have been given another row by then; without a row
    // the tap does nothing.
    if (Row()) Row()->OnSelect(*Row());
  });
}

void IncomeHistorySuperChatScrollItem::OnUpdateItemData(
    const IncomeHistorySuperChatScrollData& data) {
  _userNameText->SetPlainText(data.UserName);
  _dateTimeText->SetText(DateTimeExtensions::ToLocalizedDateOnly(data.DateTime));
  _IncomeText->SetText(Texts::YenSignText() + std::to_string(data.Value));
  PictureSlot::Show(_userIcon, PictureSource::UserIcon(data.IconPath));
}

void IncomeHistorySuperChat::OnCreate() {
  LocalizedText::Show(_todayLabel, Texts::IncomeTodayText);
  LocalizedText::Show(_yesterdayLabel, Texts::IncomeYesterdayText);
  LocalizedText::Show(_weekLabel, Texts::IncomeWeekText);
  LocalizedText::Show(_totalLabel, Texts::IncomeTotalText);
}

void IncomeHistorySuperChat::SetItemData(const List<LiverIncome>& incomes) {
  std::vector<IncomeHistorySuperChatScrollData> rows;
  for (const LiverIncome& income : incomes) {
    // An income without a message is left out of the totals as well as the list.
    if (income.Message.IsEmpty()) continue;
    rows.push_back({.UserName = income.FromCharacterName,
                    .IconPath = income.IconPath,
                    .DateTime = income.ReceivedAt,
                    .Value = static_cast<std::uint32_t>(income.EL),
                    .Message = income.Message,
                    .OnSelect = {this, &IncomeHistorySuperChat::OnSelectSuperChatItem}});
  }
  // Totals and notice read the rows, so both come before the move into Refill.
  ShowTotals(rows);
  ListNotice::Show(_scrollRect->Owner(), rows.empty() ? ListState::Empty : ListState::Filled,
                   {Texts::NoSuperChatText, "chat"});
  _scrollRect->Refill(std::move(rows));
}

void IncomeHistorySuperChat::ShowTotals(const std::vector<IncomeHistorySuperChatScrollData>& rows) {
  // Both sides are cut to the date, so the comparison goes by calendar day and not by the last 24
  // hours.
  const DateTime today = App::Current().Time().WallClock().Date();
  Sum ofToday, ofYesterday, ofWeek, ofAll;
  for (const IncomeHistorySuperChatScrollData& row : rows) {
    const DateTime day = row.DateTime.Date();
    if (day == today) ofToday.Add(row.Value);
    if (day == today.AddDays(-1)) ofYesterday.Add(row.Value);
    // The week is today and the six days before: on the 20th the limit is the 13th, so the 14th is
    // the first day in. One gift can count in several sums, hence the separate conditions.
    if (day > today.AddDays(-7)) ofWeek.Add(row.Value);
    ofAll.Add(row.Value);
  }
  _todayIncome->SetText(ofToday.Total());
  _yesterdayIncome->SetText(ofYesterday.Total());
  _weekIncome->SetText(ofWeek.Total());
  _weekChatCount->SetText(ofWeek.Number());
  _weekIncomePerChat->SetText(ofWeek.Average());
  _totalIncome->SetText(ofAll.Total());
  _totalChatCount->SetText(ofAll.Number());
  _totalIncomePerChat->SetText(ofAll.Average());
}

void IncomeHistorySuperChat::OnSelectSuperChatItem(const IncomeHistorySuperChatScrollData& row) {
  SuperChatDetailDialog::Open({.UserName = row.UserName,
                               .IconPath = row.IconPath,
                               .DateTime = row.DateTime,
                               .Value = row.Value,
                               .Message = row.Message});
}

}  // namespace Zorvan
