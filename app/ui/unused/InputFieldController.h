/*
 * Shows and hides an input field together with its object, and raises an event after each. The
 * field's own events go to virtual hooks that do nothing here, so a subclass overrides just those
 * it needs.
 */
#pragma once

#include "app/ui/panels/IClosable.h"
#include "engine/assets/Element.h"
#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/InputField.h"

namespace Zorvan {

// An input field that shows only while it is wanted.
class InputFieldController : public Component, public IClosable {
 public:
  InputField* Field() const { return _inputField; }
  // While the user types.
  bool IsCloseBlocked() const override { return _inputField->IsEditing(); }

  // At once ready for typing, if wished.
  void Open(bool isActive) {
    Owner()->SetActive(true);
    if (isActive) _inputField->Activate();
    // Comes last, so listeners find the object switched on and the field already asked to
    // activate.
    OnOpened.Invoke();
  }
  // Doesn't consult IsCloseBlocked itself; whoever must not interrupt typing asks that first.
  CloseResult Close() override {
    Owner()->SetActive(false);
    OnClosed.Invoke();
    return CloseResult::Closed;
  }

 protected:
  void OnCreate() override {
    _inputField->OnSelectionChanged.AddListener([this](bool isSelected) {
      // Only gaining the selection is passed on, with the text as it stands then.
      if (isSelected) OnSelect(_inputField->GetText());
    });
    _inputField->OnSubmit.AddListener([this](const std::string& text) { OnSubmit(text); });
    _inputField->OnEndEdit.AddListener(
        [this](const std::string& text, EndEditReason) { OnEndEdit(text); });
    _inputField->OnValueChanged.AddListener(
        [this](const std::string& text) { OnValueChanged(text); });
    // Hides the object directly instead of through Close(), so starting out hidden raises no
    // OnClosed.
    if (!_defaultVisible) Owner()->SetActive(false);
  }

  virtual void OnSelect(const std::string& text) {}
  virtual void OnSubmit(const std::string& text) {}
  virtual void OnEndEdit(const std::string& text) {}
  virtual void OnValueChanged(const std::string& text) {}

 private:
  TUNED(bool, _defaultVisible, true);
  ELEMENT(InputField, _inputField);
};

}  // namespace Zorvan
