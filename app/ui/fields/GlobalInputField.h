#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/ui/InputField.h"

namespace Zorvan {

// The app's one field for single lines: it lies over every screen, above the keyboard, while
// somebody edits a text that a screen only shows.
class GlobalInputField : public Component {
 public:
  struct User {
    // Once it is destroyed, nobody is told anything more.
    Ref<Object> Owner;
    Callback<void(BeginEditReason)> OnBegin;
    Callback<void(const std::string& text, EndEditReason)> OnEnd;
    Callback<void(const std::string& text)> OnChanged;
  };

  // The resident one of the running app.
  static GlobalInputField& Current();

  // Who used it before hears nothing more.
  void Open(ContentType type, User user);
  void Close();
  bool IsOpen() const { return _isOpen; }

  const std::string& Text() const { return _field->GetText(); }
  // Before it opens; tells nobody.
  void SetText(std::string text) { _field->SetTextWithoutNotify(std::move(text)); }
  void SetPlaceHolderText(std::string text) { _field->SetPlaceholderText(std::move(text)); }

 protected:
  void OnCreate() override;

 private:
  Ref<SceneObject> _bar;
  Ref<InputField> _field;
  User _user;
  bool _isOpen = false;
};

}  // namespace Zorvan
