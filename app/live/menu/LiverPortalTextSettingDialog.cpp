/*
 * Lets the performer edit the name of her stream and save it to the server after a question.
 * LoadAsync puts the stored text into the field; each change updates the count, and the end of an
 * edit puts line breaks into the text. Saving passes two gates: the length, which disables the
 * button, and the characters, which are tested on the tap.
 */
#include "app/live/menu/LiverPortalTextSettingDialog.h"

#include "app/api/facade/NetworkClientLiver.h"
#include "app/core/util/StringExtensions.h"
#include "app/live/LiveTexts.h"
#include "app/text/FontStringVerifier.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/sound/Se.h"
#include "app/world/portals/PortalTextUtil.h"
#include "engine/core/Wait.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

void LiverPortalTextSettingDialog::OnCreate() {
  LocalizedText::Show(_titleText, Texts::PortalTextSettingText);
  LocalizedText::Show(_warningText, Texts::WordsExceedsText);
  LocalizedText::Show(_helpText, Texts::LiverPortalHelpText);
  LocalizedText::Show(_decideButton->Label(), Texts::SaveText);
  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _decideButton->AddClickWithAnimation({this, &LiverPortalTextSettingDialog::OnClickDecideButton},
                                       Se::Ok);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  _portalTextInput->SetLines(LineType::MultiSubmit);
  _portalTextInput->OnValueChanged.AddListener(
      {this, &LiverPortalTextSettingDialog::UpdateTextLengthDisplay});
  _portalTextInput->OnEndEdit.AddListener([this](const std::string& text, EndEditReason) {
    OnEditEndPortalTextValue(text).Forget();
  });
  // Gives the count and the button a proper state, 0 of 26, before the stored text has arrived.
  UpdateTextLengthDisplay("");
}

Task<> LiverPortalTextSettingDialog::LoadAsync() {
  const CancelToken token = LifeToken();
  const String text = co_await NetworkClientLiver::Current().RequestLiverPortalGetAsync(token);
  // What was typed meanwhile is newer.
  if (_portalTextInput->GetText().empty()) co_await OnEditEndPortalTextValue(text);
  // The only field: one can type at once.
  _portalTextInput->Activate();
}

void LiverPortalTextSettingDialog::UpdateTextLengthDisplay(const std::string& text) {
  // Breaks and tabs are taken out before counting, because InsertLineBreak adds breaks that should
  // not use up the limit: "ab", a break and "cd" count as 4. ElementCount is used because size()
  // would count bytes, and one Japanese letter takes three.
  const auto length = static_cast<std::int32_t>(
      Utf8::ElementCount(StringExtensions::ReplaceRegex(text, "\t|\n|\r", "")));
  _portalTextAmountText->SetText(std::to_string(length) + "/" + std::to_string(MaxLength) +
                                 Texts::MaxCharacterText());
  // 26 still passes; 27 shows the warning and disables the button. This is where the limit is
  // kept, since OnClickDecideButton looks only at the characters.
  _warningText->SetActive(length > MaxLength);
  _decideButton->SetInteractable(length <= MaxLength);
}

// The text is taken by value, because the coroutine goes on after the listener's reference has
// ended.
Task<> LiverPortalTextSettingDialog::OnEditEndPortalTextValue(std::string text) {
  // The field has work of its own at the end of an edit.
  co_await Frames(3, LifeToken());
  // The field is set without notice below, so OnValueChanged does not refresh the count. This
  // matters for the text from LoadAsync, which nobody typed.
  UpdateTextLengthDisplay(text);
  _portalTextInput->SetTextWithoutNotify(PortalTextUtil::InsertLineBreak(text));
}

void LiverPortalTextSettingDialog::OnClickDecideButton() {
  if (FontStringVerifier::CanBeShown(_portalTextInput->GetText())) return SaveAsync().Forget();
  OkCancelDialog::Open({.Message = Texts::UseOfCharactersThatCannotBeEnteredText()});
}

Task<> LiverPortalTextSettingDialog::SaveAsync() {
  const CancelToken token = LifeToken();
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message = Texts::SaveBroadcastNameText(),
       .OKButtonText = Texts::RegisterText(),
       .CancelButtonText = Texts::CancelText()},
      {.IsPriority = true});
  // The dialog got no token, so this check stops the save if the performer's dialog has gone while
  // the question was open.
  token.ThrowIfCanceled();
  // The field is read after the answer, so what is sent is its text at that moment, with the line
  // breaks that were put in.
  if (answer.SelectOK)
    co_await NetworkClientLiver::Current().RequestLiverPortalSetAsync(_portalTextInput->GetText());
}

}  // namespace Zorvan
