/*
 * Asks for the date of birth and closes with it once it holds up. The input button opens the
 * wheels, whose result goes through SetDateOfBirth into _date and onto the screen; that also
 * enables the OK button. Register then checks the date itself, and a refused one leaves the dialog
 * open for another try.
 */
#include "app/startup/age/AgeConfirmationDialog.h"

#include "app/core/device/InAppBrowser.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/startup/StartupTexts.h"
#include "app/startup/age/DOBInputController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/gestures/YesKey.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

// Of both links, with room for the longer one.
constexpr float LinkSize = 35;

void ShowErrorDialog(const std::string& message) {
  OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK, .Message = message}).Forget();
}

}  // namespace

void AgeConfirmationDialog::Initialize() {
  LocalizedText::Show(_titleText, Texts::AgeConfirmText);
  LocalizedText::Show(_messageText, Texts::AgeInputMessageText);
  LocalizedText::Show(_okButton->Label(), Texts::RegistrationText);
  LocalizedText::Show(_termOfServiceButton->Label(), Texts::TermsOfServiceButtonText);
  LocalizedText::Show(_privacyButton->Label(), Texts::PrivacyButtonText);
  _termOfServiceButton->Label()->SetFontSize(LinkSize);
  _privacyButton->Label()->SetFontSize(LinkSize);
  _ageText->SetText("");
  // Stays off until SetDateOfBirth has stored a first date.
  _okButton->SetInteractable(false);
  _inputButton->AddClickWithAnimation([this] { OpenInput(); }, Se::Ok);
  _okButton->AddClickWithAnimation([this] { Register(); }, Se::Ok);
  _termOfServiceButton->OnClick.AddListener([] { InAppBrowser::Show(Texts::UrlTermsofservice()); });
  _privacyButton->OnClick.AddListener([] { InAppBrowser::Show(Texts::UrlPrivacyPolicy()); });
}

// While the wheels are open the enter key is for them: it would register the date from before.
void AgeConfirmationDialog::OnEachFrame() {
  Get<YesKey>()->SetEnabled(!_input);
}

bool AgeConfirmationDialog::GoBackByKey() {
  if (_input) Destroy(_input->Owner());
  return true;
}

void AgeConfirmationDialog::OpenInput() {
  // While wheels are open another press does nothing, so two sets do not lie on top of each other.
  if (_input) return;
  _input = Template::Instantiate<DOBInputController>(Owner());
  _input->OnFinished = [this](int year, int month, int day) { SetDateOfBirth(year, month, day); };
}

void AgeConfirmationDialog::SetDateOfBirth(int year, int month, int day) {
  // Replaces the whole record, so IsDecide falls back to its default until Register has accepted
  // the new date.
  _date = {.Year = year, .Month = month, .Day = day};
  const std::string y = std::to_string(year), m = std::to_string(month), d = std::to_string(day);
  // Both forms are built and Localized picks one. For 9 April 2001 the second reads 4/9/2001,
  // without leading zeros.
  _ageText->SetText(
      Localized(y + Texts::YearText() + m + Texts::MonthText() + d + Texts::DayText2(),
                m + "/" + d + "/" + y));
  // Not switched off again for a bad date, which is why Register has to check.
  _okButton->SetInteractable(true);
}

void AgeConfirmationDialog::Register() {
  // The day wheel may not have settled yet after a change of the month.
  const bool isSet = _date.Year >= 1 && _date.Month >= 1 && _date.Day >= 1 &&
                     _date.Day <= DateTime::DaysInMonth(_date.Year, _date.Month);
  // With the month turned from January to February while the day is still 31, the day exceeds the
  // month's length and the message appears. This comes before the next check, which builds a
  // DateTime from the same parts.
  if (!isSet) return ShowErrorDialog(Texts::DateOfBirthNotSetText());
  // Compares with the start of the chosen day, so today passes: at 15:00 on 10 May, 10 May is
  // accepted and 11 May refused.
  const bool isInFuture = ServerDateTime::Now() < DateTime(_date.Year, _date.Month, _date.Day);
  if (isInFuture) return ShowErrorDialog(Texts::AFutureDateIsSetText());
  // Set after both checks, so a result that bears this mark from here holds a real day that has
  // begun.
  _date.IsDecide = true;
  CloseWith(_date);
}

}  // namespace Zorvan
