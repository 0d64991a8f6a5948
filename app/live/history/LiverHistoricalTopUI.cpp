/*
 * Wires the buttons at the head of the stream history; both setters end in SetAction, which
 * replaces what a button did before.
 */
#include "app/live/history/LiverHistoricalTopUI.h"

#include "app/live/LiveTexts.h"
#include "app/text/LocalizedText.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void LiverHistoricalTopUI::OnCreate() {
  LocalizedText::Show(_historyTitleText, Texts::DeliveryHistoryText);
}

void LiverHistoricalTopUI::SetButtonEvent(std::function<void()> action, bool isLeft) {
  SetAction(isLeft ? *_leftButton : *_rightButton, std::move(action));
}

void LiverHistoricalTopUI::SetBackButtonEvent(std::function<void()> action) {
  SetAction(*_historyBackButton, std::move(action));
}

// Clearing first lets a caller set an action again without the old one running too. An empty
// function is not added, since calling one would throw.
void LiverHistoricalTopUI::SetAction(Button& button, std::function<void()> action) {
  button.OnClick.RemoveAllListeners();
  button.AddClickSeEvent(Se::Ok);
  if (action) button.OnClick.AddListener(std::move(action));
}

}  // namespace Zorvan
