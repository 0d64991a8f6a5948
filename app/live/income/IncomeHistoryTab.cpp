/*
 * Sets up the two tabs and passes their changes on as events. Both share one group, so that
 * picking one turns the other off, and each event tells its listener whether its tab is on.
 */
#include "app/live/income/IncomeHistoryTab.h"

#include "app/live/LiveTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/ToggleGroup.h"

namespace Zorvan {

void IncomeHistoryTab::OnCreate() {
  auto* group = Owner()->Add<ToggleGroup>();
  // Done before the listeners exist and without notice, so the first state raises no event.
  _presentToggle->SetIsOnWithoutNotify(true);
  const auto setUp = [&](TabToggle* toggle, LocalizedText::CatalogueText label,
                         UiEvent<bool>& event) {
    toggle->SetGroup(group);
    toggle->SetCaption(label);
    toggle->AddClickSeEvent(Se::Select);
    // The event is a member of this component, so the captured reference stays good after setUp
    // returns.
    toggle->OnValueChanged.AddListener([&event](bool isOn) { event.Invoke(isOn); });
  };
  setUp(_presentToggle, Texts::IncomePresentText, OnClickPresent);
  setUp(_superChatToggle, Texts::IncomeSuperChatText, OnClickSuperChat);
}

}  // namespace Zorvan
