/*
 * Sets up one row of the consent dialog, so that a click on the words flips the box, a change of
 * the box is reported, and the view button opens the document.
 */
#include "app/startup/consent/AgreementRow.h"

#include "app/ui/sound/Se.h"
#include "engine/ui/TakesBack.h"
#include "engine/ui/Text.h"

namespace Zorvan {

void AgreementRow::Initialize(LocalizedText::CatalogueText label, std::function<void()> onView,
                              std::function<void()> onChanged) {
  LocalizedText::Show(_linkTrigger->Label(), label);
  _linkTrigger->Label()->SetAlignment(HorizontalAlignment::Left);
  _linkTrigger->Owner()->Add<TakesBack>();
  _linkTrigger->OnClick.AddListener([this] { _toggle->SetIsOn(!_toggle->IsOn()); });
  _toggle->AddClickSeEventForNonGroup(Se::Select);
  // The new value is not passed on, as the listener asks IsAgreed for the state.
  _toggle->OnValueChanged.AddListener([onChanged](bool) { onChanged(); });
  _viewLinkTrigger->OnClick.AddListener(onView);
}

}  // namespace Zorvan
