#include "app/avatar/export/ClusterUiControlDialogs.h"

#include "app/avatar/AvatarTexts.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

void ExplainOnClick(Button& button) {
  button.SetLabel(Texts::AvatarUploadAboutText());
  button.AddClickWithAnimation(
      [] {
        OkCancelDialog::Open({.Title = Texts::AvatarUploadTokenText(),
                              .Message = Texts::AvatarUploadExplanationText(),
                              .OKButtonText = Texts::CloseText()});
      },
      Se::Ok);
}

}  // namespace

void ClusterUiControlDialogStart::Initialize() {
  SetType(EDialogType::Leave);
  _titleText->SetText(Texts::AvatarUploadText());
  _messageText->SetText(Texts::AvatarUploadStartText());
  ExplainOnClick(*_aboutButton);
  _cancelButton->SetLabel(Texts::CancelText());
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
  _proceedButton->SetLabel(Texts::ToTheNextText());
  _proceedButton->AddClickWithAnimation([this] { CloseWith({.GoesOn = true}); }, Se::Ok);
}

void ClusterUiControlDialogAccessToken::Initialize() {
  SetType(EDialogType::Leave);
  _titleText->SetText(Texts::AvatarUploadTokenText());
  ExplainOnClick(*_aboutButton);
  _accessTokenField->Content = ContentType::Password;
  _accessTokenField->SetPlaceholderText(Texts::AvatarUploadTokenText());
  _accessTokenField->OnValueChanged.AddListener(
      [this](const std::string& token) { _sendButton->SetInteractable(!token.empty()); });
  _cancelButton->SetLabel(Texts::CancelText());
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
  _sendButton->SetLabel(Texts::AvatarUploadButtonText());
  _sendButton->SetInteractable(false);
  _sendButton->AddClickWithAnimation([this] { CloseWith({_accessTokenField->GetText()}); }, Se::Ok);
}

}  // namespace Zorvan
