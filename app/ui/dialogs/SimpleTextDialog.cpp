/*
 * Shows a title and a body over one close button, and lets a caller wait for the end or pass a
 * callback for it.
 */
#include "app/ui/dialogs/SimpleTextDialog.h"

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

Task<> SimpleTextDialog::Open(std::string title, std::string body,
                              std::function<void()> closeCallback) {
  co_await OpenAsync({.title = std::move(title), .body = std::move(body)});
  // The callback was taken by value, so the coroutine still has it after the wait.
  if (closeCallback) closeCallback();
}

void SimpleTextDialog::Initialize(const Argument& argument) {
  _title->SetText(argument.title);
  _body->SetText(argument.body);
  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
