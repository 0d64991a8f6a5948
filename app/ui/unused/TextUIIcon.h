#pragma once

#include <string>

#include "app/ui/unused/UIIcon.h"
#include "engine/assets/Element.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// An icon with a text that a tap makes editable in the app-wide field.
class TextUIIcon : public UIIcon {
 public:
  ContentType Content = ContentType::Standard;

  UiEvent<> OnOpen;
  UiEvent<const std::string&, EndEditReason> OnClose;
  UiEvent<const std::string&> OnValueChanged;

  TextUIIcon() { _hasFeedback = false; }

  const std::string& Text() const { return _textField->GetText(); }
  // An empty text is a little paler.
  void SetText(const std::string& text);

 protected:
  void OnCreate() override;

 private:
  void Edit();

  ELEMENT(Zorvan::Text, _textField);
};

}  // namespace Zorvan
