/*
 * Fills the dialog of one day: its date and total at the head, and a row for each stream in one of
 * two lists.
 */
#include "app/live/history/LiverHistoricalRecordDialog.h"

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void LiverHistoricalRecordDialog::Initialize(const Argument& argument) {
  _dayText->SetText(argument.data.DayText());
  _totalTimeText->SetText(argument.data.TotalTimeText());
  LocalizedText::Show(_closeButtonText, Texts::CloseText);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Back);

  std::vector<LiverHistoricalDialogScrollDataBase> streams;
  for (const LiverStreamHistoryData& stream : argument.data.HistoryData.Histories) {
    streams.emplace_back(stream);
  }
  // Counted before the rows are moved away. With four streams the plain list shows and takes them,
  // with five the scrolling one does.
  const bool scrolls = streams.size() > MAX_NOT_SCROLL_OBJECT_COUNT;
  _miniDialogParent->SetActive(!scrolls);
  _scrollRect->SetActive(scrolls);
  scrolls ? _scrollRect->Refill(std::move(streams))
          : _miniDialogParent->SetRows(std::move(streams));
}

}  // namespace Zorvan
