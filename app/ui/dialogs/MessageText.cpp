#include "app/ui/dialogs/MessageText.h"

#include "app/core/util/StringExtensions.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Text.h"

namespace Zorvan::MessageText {

namespace {

// Breaks at the end would only push the buttons away.
std::string WithLineBreaks(std::string message) {
  message = StringExtensions::ReplaceAll(std::move(message), "\\n", "\n");
  while (message.ends_with('\n')) message.pop_back();
  return message;
}

// Of a message on its sheet.
constexpr float UsualWidth = 760;

// Lines that are only a little too long for the sheet would break a second time.
void KeepLines(Text* text) {
  constexpr float Smallest = .8f;
  const float share = (UsualWidth - 1) / text->PreferredWidth();
  if (share >= 1 || share < Smallest || text->GetText().find('\n') == std::string::npos) return;
  text->SetFontSize(text->Style().Size * share);
}

// Many wrapped lines read better from the left.
bool IsLong(Text* text) {
  constexpr float CenteredLines = 4;
  const float line = TextLayout::Measure("1", text->Style()).Y;
  return text->PreferredWidth() > UsualWidth &&
         text->PreferredHeight(UsualWidth) > line * (CenteredLines + 0.5f);
}

}  // namespace

void SetTitle(Text* text, const std::string& title) {
  text->SetActive(!title.empty());
  text->SetText(title);
}

void SetMessage(Text* text, const std::string& message, bool autoSize) {
  TextStyle style = text->Style();
  style.AutoSize = autoSize;
  style.Wrap = !autoSize;
  text->SetStyle(std::move(style));
  text->SetText(WithLineBreaks(message));
  if (!autoSize) KeepLines(text);
  text->SetAlignment(IsLong(text) ? HorizontalAlignment::Left : HorizontalAlignment::Center);
}

void SetLabel(Text* text, const std::string& label) {
  if (!label.empty()) text->SetText(label);
}

}  // namespace Zorvan::MessageText
