/*
 * Declares a widget of a button and two labels. The labels hold the state themselves, so the
 * getters read from them and there is no second copy to keep in step.
 */
#pragma once

#include <string>

#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "engine/ui/Widget.h"

namespace Zorvan {

// A text that a tap makes editable in the app-wide field; it follows each keystroke.
class GlobalInputHandler : public Widget {
 public:
  // Read at each tap, so a change counts from the next edit on.
  ContentType Content = ContentType::Standard;

  UiEvent<BeginEditReason> OnBeginInput;
  UiEvent<const std::string&, EndEditReason> OnEndInput;

  const std::string& Text() const { return _textField->GetText(); }
  void SetText(std::string text);
  const std::string& PlaceHolder() const { return _placeHolder->GetText(); }
  void SetPlaceHolder(std::string text) { _placeHolder->SetText(std::move(text)); }
  void SetInteractable(bool interactable) { _button->SetInteractable(interactable); }

  void BuildParts() override;

 protected:
  void OnCreate() override;

 private:
  void Edit();

  ELEMENT(Button, _button);
  // Qualified because Text alone names the method in this class.
  ELEMENT(Zorvan::Text, _textField);
  ELEMENT(Zorvan::Text, _placeHolder);
};

}  // namespace Zorvan
