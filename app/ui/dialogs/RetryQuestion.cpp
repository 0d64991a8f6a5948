/*
 * Asks in an OK and Cancel dialog: on OK the caller's co_await simply returns, otherwise the app
 * goes to the title scene and the caller gets a Canceled exception.
 */
#include "app/ui/dialogs/RetryQuestion.h"

#include "app/core/SceneTransitionManager.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"

namespace Zorvan {

Task<> RetryQuestion::AskAsync(std::string title, std::string message, DialogOptions options,
                               CancelToken token) {
  options.DialogType = EDialogType::Question;
  const auto answer =
      co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                          .Title = std::move(title),
                                          .Message = std::move(message),
                                          .OKButtonText = "OK",
                                          .CancelButtonText = Texts::CancelText()},
                                         std::move(options), token);
  // Comes before the answer is read, so that a caller canceled meanwhile doesn't send the app to
  // the title.
  token.ThrowIfCanceled();
  if (answer.SelectOK) co_return;
  sceneTransition().GoTo(SceneTransitionManager::TITLE_SCENE);
  throw Canceled();
}

}  // namespace Zorvan
