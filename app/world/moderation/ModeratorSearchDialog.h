#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Restart.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A list that is narrowed down as the moderator types.
template <class T>
class ModeratorSearchDialog : public BaseDialog<T> {
 public:
  static DialogOptions DefaultOptions() {
    return {.DialogType = EDialogType::Leave, .HasPopUpAnimation = false};
  }

 protected:
  virtual void RefreshList() = 0;

  void SetUpSearch(std::string title, std::string placeholder) {
    _titleText->SetText(std::move(title));
    _textField->SetPlaceholderText(std::move(placeholder));
    _textField->OnValueChanged.AddListener([this](const std::string&) { RefreshList(); });
    _textFieldClearButton->AddClickWithAnimation([this] { _textField->SetText(""); }, Se::Close);
    _closeButton->AddClickWithAnimation([this] { this->Close(); }, Se::Back);
    PlaySe(Se::Popup);
  }
  const std::string& Keyword() const { return _textField->GetText(); }

  // For a new load: the one before it ends, and a dialog that is closed loads nothing.
  CancelToken NextLoad() { return Restart(_loading, {_open.Token(), this->LifeToken()}); }
  void OnClose() override {
    _open.Cancel();
    DialogBase::OnClose();
  }
  bool CanCloseByBackKey() const override { return true; }

 private:
  CancelSource _open;
  CancelSource _loading;

  ELEMENT(Text, _titleText);
  ELEMENT(InputField, _textField);
  ELEMENT(Button, _textFieldClearButton);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
