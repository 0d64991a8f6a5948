/*
 * Shows a given title and detail text with a close button, and writes both just as they are passed
 * in.
 */
#include "app/economy/rewards/RandomLotteryDetailDialog.h"

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan {

void RandomLotteryDetailDialog::Initialize(const Argument& argument) {
  _title->SetText(argument.Title);
  _detail->SetText(argument.Detail);
  LocalizedText::Show(_buttonClose->Label(), Texts::CloseText);
  _buttonClose->OnClick.AddListener([this] { Close(); });
}

}  // namespace Zorvan
