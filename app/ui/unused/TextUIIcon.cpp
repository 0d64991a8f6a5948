/*
 * Lends the shared input field to an icon: a click opens it with the icon's text, and edits flow
 * back through SetText before the icon's own events tell listeners.
 */
#include "app/ui/unused/TextUIIcon.h"

#include "app/ui/fields/GlobalInputField.h"

namespace Zorvan {

void TextUIIcon::OnCreate() {
  OnClick.AddListener([this] { Edit(); });
}

void TextUIIcon::SetText(const std::string& text) {
  _textField->SetText(text);
  _textField->SetAlpha(text.empty() ? 0.8f : 1);
}

void TextUIIcon::Edit() {
  GlobalInputField& field = GlobalInputField::Current();
  // The field may be open for another owner, so a tap then leaves that edit alone and raises no
  // OnOpen.
  if (field.IsOpen()) return;
  field.SetText(Text());
  field.SetPlaceHolderText("");
  field.Open(Content, {.Owner = this,
                       .OnEnd =
                           [this](const std::string& text, EndEditReason reason) {
                             SetText(text);
                             OnClose.Invoke(text, reason);
                           },
                       .OnChanged =
                           [this](const std::string& text) {
                             SetText(text);
                             OnValueChanged.Invoke(text);
                           }});
  OnOpen.Invoke();
}

}  // namespace Zorvan
