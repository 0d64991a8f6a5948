#include "app/ui/dialogs/MessageText.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Text.h"

namespace Zorvan::MessageText {

namespace {

std::string WithLineBreaks(std::string message) {
  for (std::size_t at = message.find("\\n"); at != std::string::npos; at = message.find("\\n", at)) {
    message.replace(at, 2, "\n");
  }
  return message;
}

}  // namespace

void SetTitle(Text* text, const std::string& title) {
  text->Owner()->SetActive(!title.empty());
  text->SetText(title);
}

void SetMessage(Text* text, const std::string& message, bool autoSize) {
  TextStyle style = text->Style();
  style.AutoSize = autoSize;
  style.Wrap = !autoSize;
  text->SetStyle(std::move(style));
  text->SetText(WithLineBreaks(message));
}

void SetLabel(Text* text, const std::string& label) {
  if (!label.empty()) text->SetText(label);
}

}  // namespace Zorvan::MessageText
