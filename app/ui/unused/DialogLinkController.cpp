/*
 * Gives link buttons their addresses by name: a button below this object whose name is in the
 * table opens its page in the in-app browser.
 */
#include "app/ui/unused/DialogLinkController.h"

#include <map>

#include "app/core/device/InAppBrowser.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"

namespace Zorvan {

void DialogLinkController::OnFirstFrame() {
  // The keys must equal the buttons' object names exactly; a button with another name is passed
  // over without an error.
  const std::map<std::string, LocalizedText::CatalogueText> addresses = {
      {"agreementLinkButton", Texts::UrlAgreement},
      {"paymentServiceLinkButton", Texts::UrlPaymentService},
      {"specifiedCommercialTransactionsLawButton", Texts::UrlSpecifiedCommercialTransactionsLaw},
      {"termOfServiceButton", Texts::UrlTermsofservice},
      {"privacyPolicyButton", Texts::UrlPrivacyPolicy}};
  for (Button* button : Owner()->AllInChildren<Button>(true)) {
    const auto found = addresses.find(button->Name());
    if (found == addresses.end()) continue;
    // The text is copied into the listener because the table is gone by then, and its address is
    // worked out at the tap.
    button->OnClick.AddListener([address = found->second] { InAppBrowser::Show(address({})); });
    button->AddClickSeEvent(Se::Ok);
  }
}

}  // namespace Zorvan
