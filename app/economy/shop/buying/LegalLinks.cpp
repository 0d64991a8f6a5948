/*
 * Gives each legal link its caption, a common font size and a tap that opens its page in the
 * in-app browser.
 */
#include "app/economy/shop/buying/LegalLinks.h"

#include "app/core/device/InAppBrowser.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {
// All in the same, which has room for the longest.
constexpr float LinkSize = 24;
}  // namespace

void LegalLinks::OnCreate() {
  const auto lead = [](Button* button, LocalizedText::CatalogueText caption,
                       LocalizedText::CatalogueText url) {
    // The button for commercial transactions is optional, and a template without it gives null
    // here.
    if (!button) return;
    LocalizedText::Show(button->Label(), caption);
    button->Label()->SetFontSize(LinkSize);
    // The address is looked up at the tap, not at creation, so it is the one that the catalogue
    // gives at that moment.
    button->AddClickWithAnimation([url] { InAppBrowser::Show(url({})); }, Se::Ok);
  };
  lead(_agreementButton, Texts::AgreementLinkButtonText, Texts::UrlAgreement);
  lead(_commercialTransactionsButton, Texts::LegalButtonText,
       Texts::UrlSpecifiedCommercialTransactionsLaw);
  lead(_paymentServiceButton, Texts::PaymentServiceLinkButtonText, Texts::UrlPaymentService);
}

}  // namespace Zorvan
