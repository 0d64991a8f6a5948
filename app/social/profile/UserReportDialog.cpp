/*
 * Collects a category and free text about one character and sends them as a report. OnCreate fills
 * the drop-down and wires the buttons; the report button runs OnClickReportButton, which sends the
 * character's id, the category index and the text from MakeReportMessage, then confirms and closes
 * the dialog. The id comes from Initialize, which must have run before a report is sent.
 */
#include "app/social/profile/UserReportDialog.h"

#include "app/api/facade/NetworkClientContact.h"
#include "app/core/util/StringExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterStringTableController.h"
#include "app/social/SocialTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {
// Limits the details field alone; the message that is sent is longer by the id, the category and
// the labels around them.
constexpr int LongestDetails = 500;
}

void UserReportDialog::OnCreate() {
  InitItemData();
  _detailField->SetLines(LineType::MultiSubmit);
  _detailField->CharacterLimit = LongestDetails;
  LocalizedText::Show(_titleText, Texts::ReportUserText);
  LocalizedText::Show(_reasonText, Texts::ReportReasonText);
  LocalizedText::Show(_detailText, Texts::ReportDetailsText);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  LocalizedText::Show(_reportButton->Label(), Texts::ReportDoText);
  _cancelButton->AddClickSeEvent(Se::Close);
  _cancelButton->OnClick.AddListener([this] { Close(); });
  _reportButton->AddClickSeEvent(Se::Ok);
  _reportButton->OnClick.AddListener([this] { OnClickReportButton().Forget(); });
  PlaySe(Se::Popup);
}

void UserReportDialog::InitItemData() {
  // The text is one comma-separated list: "A,B,C" gives three options with the values 0, 1 and 2.
  // That index is sent along with the report, so reordering the list changes which category a
  // number stands for.
  _reportDropDown->AddOptions(StringExtensions::Split(
      MasterDataManager::Current().StringTable->GetTextByCodeName("UserReportList"), ','));
  _reportDropDown->RefreshShownValue();
}

// Once sent it counts, whatever becomes of this dialog. A refused one can be sent again.
Task<> UserReportDialog::OnClickReportButton() {
  co_await NetworkClientContact::Current().RequestReportAsync(
      _characterId, _reportDropDown->Value(), MakeReportMessage());
  co_await OutputDialog(Texts::ReportSentText(), nullptr);
  // The dialog may have gone while the confirmation was open, hence the check.
  if (!IsDestroyed()) Close();
}

std::string UserReportDialog::MakeReportMessage() const {
  const std::string& category = _reportDropDown->Options().at(_reportDropDown->Value()).Text;
  // Id c1, category Spam and details Hi give target: "c1"category: "Spam"message: "Hi", with
  // nothing between the parts.
  return "target: \"" + _characterId + "\"category: \"" + category + "\"message: \"" +
         _detailField->GetText() + "\"";
}

Task<> UserReportDialog::OutputDialog(std::string message,
                                      std::function<void(const OkCancelDialog::Result&)> action) {
  const auto result = co_await OkCancelDialog::OpenAsync({.Message = message});
  if (action) action(result);
}

}  // namespace Zorvan
