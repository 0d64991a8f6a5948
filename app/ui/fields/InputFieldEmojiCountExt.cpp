/*
 * Cuts the text of the input field on the same object to MaxLength after each change, and again
 * whenever it is read.
 */
#include "app/ui/fields/InputFieldEmojiCountExt.h"

#include "engine/text/Utf8.h"
#include "engine/ui/InputField.h"

namespace Zorvan {

void InputFieldEmojiCountExt::OnCreate() {
  auto* field = Get<InputField>();
  field->CharacterLimit = 0;
  field->OnValueChanged.AddListener([this, field](const std::string& text) {
    const std::string clamped = GetClampedText(text);
    // Set without notifying, or this listener would call itself. Other listeners may still get the
    // uncut text, so Text() clamps once more.
    if (clamped != text) field->SetTextWithoutNotify(clamped);
  });
}

std::string InputFieldEmojiCountExt::GetClampedText(const std::string& text) const {
  return MaxLength <= 0 ? text : std::string(Utf8::FirstElements(text, MaxLength));
}

std::string InputFieldEmojiCountExt::Text() const {
  return GetClampedText(Get<InputField>()->GetText());
}

int InputFieldEmojiCountExt::TextLength() const {
  return static_cast<int>(Utf8::ElementCount(Text()));
}

}  // namespace Zorvan
