#pragma once

#include "engine/assets/Element.h"
#include "engine/ui/InputField.h"

namespace Zorvan {

// A search box that tells when its editing begins and ends.
class SearchInputField : public Component {
 public:
  UiEvent<> OnBeginEdit;
  UiEvent<const std::string&> OnEndEdit;

 protected:
  void OnCreate() override {
    _inputField->OnBeginEdit.AddListener([this](BeginEditReason) { OnBeginEdit.Invoke(); });
    _inputField->OnEndEdit.AddListener(
        [this](const std::string& text, EndEditReason) { OnEndEdit.Invoke(text); });
  }

 private:
  ELEMENT(InputField, _inputField);
};

}  // namespace Zorvan
