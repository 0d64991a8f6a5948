/*
 * Asks for consent to three documents and closes with SelectOK telling the answer. Initialize adds
 * one row for each document, with an action that opens its page in the in-app browser. When a box
 * changes, its row calls UpdateOkButton, which looks at all rows again and enables or disables the
 * OK button.
 */
#include "app/startup/consent/PrivacyPolicyConfirmDialog.h"

#include <algorithm>

#include "app/core/device/InAppBrowser.h"
#include "app/startup/StartupTexts.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

// This dialog's own, whatever the texts say.
constexpr const char* PrivacyPolicyAddress =
    "https://account.zorvan.example/t005/net/wmn036/terms-view?kiyakuCode=I042A";

}  // namespace

void PrivacyPolicyConfirmDialog::Initialize(const Argument& argument) {
  _message->SetText(argument.IsFirstTime
                        ? Texts::PrivacyPolicyConfirmDialogDescriptionText()
                        : Texts::PrivacyPolicyConfirmDialogDescriptionChangedText());
  // The first time the message says it.
  LocalizedText::Show(_descriptionText, Texts::PrivacyPolicyConfirmDialogDescriptionText);
  _descriptionText->SetActive(!argument.IsFirstTime);
  Add("tosAgreement", Texts::AgreeTermsOfServiceText,
      [] { InAppBrowser::Show(Texts::UrlTermsofservice()); });
  Add("privacyAgreement", Texts::AgreePrivacyText,
      [] { InAppBrowser::Show(PrivacyPolicyAddress); });
  Add("elAgreement", Texts::AgreeAgreementText, [] { InAppBrowser::Show(Texts::UrlAgreement()); });
  // The rows report changes only, so the button's first state has to be set by hand.
  UpdateOkButton();

  LocalizedText::Show(_warningText, Texts::PrivacyPolicyConfirmDialogWarningText);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  LocalizedText::Show(_okButton->Label(), Texts::ConfirmationText);
  _okButton->AddClickWithAnimation([this] { CloseWith({.SelectOK = true}); }, Se::Ok);
  // The empty result keeps SelectOK at its default of false, which stands for a refusal.
  _cancelButton->AddClickWithAnimation([this] { CloseWith({}); }, Se::Cancel);
  PlaySe(Se::Popup);
}

void PrivacyPolicyConfirmDialog::Add(const std::string& name, LocalizedText::CatalogueText label,
                                     std::function<void()> onView) {
  auto* row = Template::Instantiate<AgreementRow>(_agreementList.Get());
  row->Owner()->SetName(name);
  row->Initialize(label, std::move(onView), [this] { UpdateOkButton(); });
  // UpdateOkButton sees only the rows in this list. One left out could stay unticked without
  // holding back the OK button.
  _agreements.push_back(row);
}

void PrivacyPolicyConfirmDialog::UpdateOkButton() {
  // all_of is true for an empty list, so the rows have to be added before the first call. With
  // three rows and two ticked, the button stays disabled.
  _okButton->SetInteractable(
      std::ranges::all_of(_agreements, [](const auto& row) { return row->IsAgreed(); }));
}

}  // namespace Zorvan
