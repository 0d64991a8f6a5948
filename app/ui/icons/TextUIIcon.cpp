/*
 * Lets the user edit the icon's text in the one shared input field. A tap opens the field with the
 * present text, and from then on each change and the end of the edit come back through SetText()
 * before the icon's own events go out, so listeners find the new text already shown.
 */
#include "app/ui/icons/TextUIIcon.h"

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
  // The field is shared, so a tap during another edit must not take it over.
  if (field.IsOpen()) return;
  const Ref<TextUIIcon> self = this;
  field.SetText(Text());
  field.SetPlaceHolderText("");
  field.Open(Content, {.OnEnd =
                           [self](const std::string& text, EndEditReason reason) {
                             // The icon may be gone before the field closes.
                             if (!self) return;
                             self->SetText(text);
                             self->OnClose.Invoke(text, reason);
                           },
                       .OnChanged =
                           [self](const std::string& text) {
                             if (!self) return;
                             self->SetText(text);
                             self->OnValueChanged.Invoke(text);
                           }});
  OnOpen.Invoke();
}

}  // namespace Zorvan
