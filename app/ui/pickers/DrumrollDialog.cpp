/*
 * Runs a dialog with a wheel of texts and answers with the chosen index. The finish button hands
 * Finish the wheel's index, the background the initial one. ShowWheel raises and lowers the input
 * panel.
 */
#include "app/ui/pickers/DrumrollDialog.h"

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void DrumrollDialog::Initialize(const Argument& argument) {
  _initialIndex = argument.SelectedIndex;
  SetResult({.SelectedIndex = _initialIndex});
  _scrollSnap->SelectedFontSize = 60;
  _scrollSnap->DefaultFontSize = 50;
  // The font sizes come first because the cells read DefaultFontSize as they are made, and the
  // position comes last because it needs the cells.
  _scrollSnap->SetItems(argument.DataStrings);
  _scrollSnap->SetTargetPosition(_initialIndex);

  _backgroundButton->AddClickSeEvent(Se::Cancel);
  _backgroundButton->OnClick.AddListener([this] { Finish(_initialIndex); });
  LocalizedText::Show(_finishButton->Label(), Texts::CompletionText);
  _finishButton->AddClickWithAnimation([this] { Finish(_scrollSnap->CurrentIndex()); }, Se::Ok);

  _openButton->SetActive(argument.ShowOpenCloseButton);
  _closeButton->SetActive(argument.ShowOpenCloseButton);
  _openButton->AddClickWithAnimation([this] { ShowWheel(true); }, Se::Ok);
  _closeButton->AddClickWithAnimation([this] { ShowWheel(false); }, Se::Cancel);
  RaiseWheelAsync().Forget();
}

Task<> DrumrollDialog::RaiseWheelAsync() {
  ShowWheel(false);
  // LifeToken ends the wait if the dialog goes away first.
  co_await Delay(0.05, LifeToken());
  ShowWheel(true);
}

// Let down, only the bar with the buttons is left.
void DrumrollDialog::ShowWheel(bool isShown) {
  // With an operate panel 100 high and an input panel of 600 this is -484, so 116 units stay up.
  const float hidden = _operatePanel->Height() - _inputPanel->Height() + 16;
  _inputPanel->SetAnchoredPosition({0, isShown ? 0 : hidden});
  _openButton->SetInteractable(!isShown);
  _closeButton->SetInteractable(isShown);
}

void DrumrollDialog::Finish(int index) {
  CloseWith({.SelectedIndex = index, .HasChanged = index != _initialIndex});
}

}  // namespace Zorvan
