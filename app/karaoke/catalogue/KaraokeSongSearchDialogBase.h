#pragma once

#include "app/karaoke/KaraokeTexts.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"

namespace Zorvan {

// Base of the dialogs that search songs or recordings: a text field above what the dialog has
// found.
template <class TDialog>
class KaraokeSongSearchDialogBase : public BaseDialog<TDialog> {
 public:
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void BeginSearch(const std::string& defaultSearchWord) {
    _closeButton->AddClickWithAnimation([this] { this->CloseWith({}); }, Se::Close);
    _textField->SetPlaceholderText(Texts::KaraokeSearchHintText());
    _textField->SetTextWithoutNotify(defaultSearchWord);
    _textField->OnValueChanged.AddListener(
        [this](const std::string& text) { OnChangedInputField(text); });
    _textField->OnEndEdit.AddListener(
        [this](const std::string& text, EndEditReason) { OnTextEndEdit(text); });
  }
  virtual void OnChangedInputField(const std::string& text) {}
  virtual void OnTextEndEdit(const std::string& text) {}

  bool CanCloseByBackKey() const override { return true; }

  ELEMENT(InputField, _textField);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
