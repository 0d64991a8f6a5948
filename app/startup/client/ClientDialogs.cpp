/*
 * Puts the questions of the web API client to the user through the app's dialogs, and its moves
 * through the scene transition. The dialog methods wait for the user and return whether OK was
 * chosen, while GoToTitle and GoToMyRoom hand on the request and await nothing.
 */
#include "app/startup/client/ClientDialogs.h"

#include "app/core/SceneTransitionManager.h"
#include "app/core/device/InAppBrowser.h"
#include "app/startup/client/MaintenanceDialog.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

Task<bool> ClientDialogs::AskAsync(ErrorQuestion question, CancelToken token) {
  // An empty CancelText makes it a plain notice with an OK button. With a text there, the user
  // gets both buttons.
  const bool isChoice = !question.CancelText.empty();
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = isChoice ? OkCancelDialog::OK_Cancel : OkCancelDialog::OK,
       .Title = question.Title,
       .Message = question.Message,
       .OKButtonText = question.OkText,
       .CancelButtonText = question.CancelText},
      {.DialogType = question.IsPriority ? EDialogType::Question : EDialogType::Leave,
       .IsPriority = question.IsPriority},
      token);
  co_return answer.SelectOK;
}

Task<bool> ClientDialogs::ShowMaintenanceAsync(std::string notice) {
  // The notice may be empty, in which case MaintenanceDialog shows its general text.
  const auto answer = co_await MaintenanceDialog::OpenAsync({.MaintenanceInfoText = notice});
  co_return answer.SelectOK;
}

void ClientDialogs::CloseAll() { dialogManager().CloseDialogAll(); }

bool ClientDialogs::IsAtTitle() const {
  const Scene* scene = App::Current().Scenes().Active();
  // With no active scene the answer is false, just as in any scene other than the title.
  return scene && scene->Name() == SceneTransitionManager::TITLE_SCENE;
}

void ClientDialogs::GoToTitle() {
  sceneTransition().GoTo(SceneTransitionManager::TITLE_SCENE, nullptr, {.IsForced = true});
}
void ClientDialogs::GoToMyRoom() { sceneTransition().GoTo("MyRoom"); }
Task<> ClientDialogs::ShowPageAsync(std::string url) { return InAppBrowser::ShowAsync(url); }

}  // namespace Zorvan
