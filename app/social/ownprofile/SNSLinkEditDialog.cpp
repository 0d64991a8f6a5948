/*
 * Keeps the rows, the empty sign and the count in step with the server. Registering or deleting
 * sends its request and then runs UpdateSNSLinkScroll, which rebuilds all three from one answer,
 * so no row is patched locally. The count also feeds the register button, whose state is worked
 * out again on each edit and each reload.
 */
#include "app/social/ownprofile/SNSLinkEditDialog.h"

#include "app/api/client/ApiErrorHandler.h"
#include "app/api/facade/NetworkClientCharacter.h"
#include "app/social/SocialTexts.h"
#include "app/social/profile/ExternalLink.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/fields/InputFieldEmojiCountExt.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void SNSLinkEditDialog::OnCreate() {
  LocalizedText::Show(_externalLinkSettingsText, Texts::ExternalLinkSettingsText);
  LocalizedText::Show(_externalLinkNameText, Texts::ExternalLinkNameText);
  LocalizedText::Show(_externalLinksText, Texts::ExternalLinksText);
  LocalizedText::Show(_noLinksText, Texts::ExternalLinkDescriptionText);
  LocalizedText::Show(_registerButon->Label(), Texts::RegistrationText);
  _closeButton->OnClick.AddListener([this] { Close(); });
  _helpButton->OnClick.AddListener([] { OnClickHelpButton(); });

  // Both fields share one listener, so an edit to either checks the button against the two texts
  // together.
  const auto setUp = [this](InputField* field, int maxLength) {
    field->Owner()->GetOrAdd<InputFieldEmojiCountExt>()->MaxLength = maxLength;
    field->OnValueChanged.AddListener([this](const std::string&) { InteractableRegisterButton(); });
  };
  setUp(_snsLinkNameInputField, MAX_SNS_LINK_NAME_LENGTH);
  setUp(_urlInputField, MAX_URL_LENGTH);
  _urlInputField->SetPlaceholderText("https://");
  _registerButon->AddClickWithAnimation([this] { OnClickRegisterButton(); }, Se::Ok);
  // Shows "0/6" and gives the button its first state before the list has loaded.
  ShowCount(0);
}

void SNSLinkEditDialog::Initialize() {
  UpdateSNSLinkScroll().Forget();
}

// A request that throws leaves the old rows and count standing, since nothing is touched before
// the answer.
Task<> SNSLinkEditDialog::UpdateSNSLinkScroll() {
  const auto links =
      co_await NetworkClientCharacter::Current().RequestCharacterExternalLinkListAsync(LifeToken());
  std::vector<SNSLinkEditRow> rows;
  for (const auto& link : links) {
    rows.push_back({.ExternalLink = link,
                    .UnsetCallback = {this, &SNSLinkEditDialog::OnClickUnsetButton},
                    .LinkCallback = {this, &SNSLinkEditDialog::OnClickLinkButton}});
  }
  _noLinks->SetActive(rows.empty());
  ShowCount(static_cast<int>(rows.size()));
  _snsLinkList->Refill(std::move(rows));
}

// The count is stored before the button is checked, because IsRegistrationMax reads it. Six links
// give "6/6" and disable the button whatever the fields hold.
void SNSLinkEditDialog::ShowCount(int count) {
  _currentRegisterCount = count;
  _registerCountText->SetText(std::to_string(count) + "/" + std::to_string(MAX_REGISTER_COUNT));
  InteractableRegisterButton();
}

void SNSLinkEditDialog::InteractableRegisterButton() {
  _registerButon->SetInteractable(!_snsLinkNameInputField->GetText().empty() &&
                                  !_urlInputField->GetText().empty() && !IsRegistrationMax());
}

void SNSLinkEditDialog::OnClickRegisterButton() {
  if (!IsRegistrationMax()) return RegisterAsync().Forget();
  OkCancelDialog::OpenAsync({.Message = Texts::ExternalLinkRestrictionsText({MAX_REGISTER_COUNT})})
      .Forget();
}

Task<> SNSLinkEditDialog::RegisterAsync() {
  // Carries no life token, so closing the dialog doesn't call the request off. That is why the
  // fields are touched only after the check below.
  co_await NetworkClientCharacter::Current().RequestCharacterExternalLinkSetAsync(
      _snsLinkNameInputField->GetText(), _urlInputField->GetText());
  if (IsDestroyed()) co_return;
  _snsLinkNameInputField->SetText("");
  _urlInputField->SetText("");
  // Ends in ShowCount, which checks the button against the emptied fields.
  co_await UpdateSNSLinkScroll();
}

void SNSLinkEditDialog::OnClickUnsetButton(std::int64_t externalLinkId) {
  UnsetAsync(externalLinkId).Forget();
}

Task<> SNSLinkEditDialog::UnsetAsync(std::int64_t externalLinkId) {
  const CharacterExternalLinkUnsetResponse answer =
      co_await NetworkClientCharacter::Current().RequestCharacterExternalLinkUnsetAsync(
          externalLinkId);
  // This call leaves a refusal to its caller.
  if (answer.ResponseCode != CharacterExternalLinkUnsetResponseCode::SUCCESS) {
    ApiErrorHandler::ProcessFailure(answer.ResponseCode, false);
    // Nothing was deleted, so the list is not asked for again.
    co_return;
  }
  if (!IsDestroyed()) co_await UpdateSNSLinkScroll();
}

void SNSLinkEditDialog::OnClickLinkButton(const std::string& url) {
  // The result is dropped: a tap on something that is no web address does nothing.
  ExternalLink::Open(url);
}

void SNSLinkEditDialog::OnClickHelpButton() {
  OkCancelDialog::OpenAsync({.Title = Texts::ExternalLinklHelpTitleText(),
                             .Message = "<align=\"left\">" + Texts::ExternalLinkHelpBodyText(),
                             .OKButtonText = Texts::CloseText()})
      .Forget();
}

}  // namespace Zorvan
