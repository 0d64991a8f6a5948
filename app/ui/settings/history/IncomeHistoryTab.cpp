/*
 * Joins the two tabs in one toggle group and passes their changes on as events.
 */
#include "app/ui/settings/history/IncomeHistoryTab.h"

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "engine/ui/Text.h"
#include "engine/ui/ToggleGroup.h"

namespace Zorvan {

void IncomeHistoryTab::OnCreate() {
  auto* group = Owner()->Add<ToggleGroup>();
  // Chosen without notice and before the listeners exist, so opening the page reports no change.
  _presentToggle->SetIsOnWithoutNotify(true);
  const auto setUp = [&](Toggle* toggle, LocalizedText::CatalogueText label, UiEvent<bool>& event) {
    toggle->SetGroup(group);
    LocalizedText::Show(toggle->GetInChildren<Text>(true), label);
    // The reference leads to the component's own event, not to a local, so it stays valid after
    // setUp returns.
    toggle->OnValueChanged.AddListener([&event](bool isOn) { event.Invoke(isOn); });
  };
  setUp(_presentToggle, Texts::IncomePresentText, OnClickPresent);
  setUp(_superChatToggle, Texts::IncomeSuperChatText, OnClickSuperChat);
}

}  // namespace Zorvan
