/*
 * Declares a dialog that carries one day's summary and shows its streams in one of two lists,
 * which share a row type so that either can take the same rows.
 */
#pragma once

#include "app/live/history/LiverHistoricalRecordDialogObject.h"
#include "app/live/history/LiverHistoricalScrollItem.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/lists/PlainList.h"

namespace Zorvan {

// The streams of one day. A few lie beside each other's edge; more of them scroll.
class LiverHistoricalRecordDialog : public BaseDialog<LiverHistoricalRecordDialog> {
 public:
  // Holds the day by value, so the dialog needs no pointer to the row it was opened from.
  struct Argument {
    LiverHistoricalScrollDataBase data;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  // Inclusive: exactly this many still go to the plain list.
  static constexpr std::size_t MAX_NOT_SCROLL_OBJECT_COUNT = 4;

  ELEMENT(Text, _dayText);
  ELEMENT(Text, _totalTimeText);
  ELEMENT(PlainList<LiverHistoricalRecordDialogObject>, _miniDialogParent);
  ELEMENT(LoopList<LiverHistoricalRecordDialogObject>, _scrollRect);
  ELEMENT(Button, _closeButton);
  ELEMENT(Text, _closeButtonText);
};

}  // namespace Zorvan
