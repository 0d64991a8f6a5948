/*
 * Opens message windows on a canvas of its own and counts them, so that the back panel shows from
 * the first window to the last. OpenDialog wraps the action of each button and listens to the
 * panel's OnClosed, where the window is destroyed and the count falls. The common dialogs go to
 * OkCancelDialog instead, and a coroutine hands their result to the callback. Tips share the
 * canvas but not the count; _nowOpenTips points to those created last.
 */
#include "app/ui/dialogs/Dialoger.h"

#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/DialogDestroyTrigger.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/MessageText.h"
#include "app/ui/layout/KindUi.h"
#include "app/ui/layout/UiLayers.h"
#include "app/ui/sound/Se.h"
#include "app/ui/tips/TutorialTips.h"
#include "app/ui/tips/TutorialTipsManager.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

// Turns an awaited result into a callback. Both parameters are taken by value, as the coroutine
// may go on after its caller has returned.
Task<> DeliverAsync(Task<OkCancelDialog::Result> answer,
                    std::function<void(const OkCancelDialog::Result&)> onClicked) {
  onClicked(co_await answer);
}

}  // namespace

void Dialoger::OnCreate() {
  _dialogContainer = Canvas::Create("MessageWindows", UiLayers::MessageWindows, Owner());
  SceneObject* back = CreateUi("BackPanel", _dialogContainer->Owner());
  back->SetActive(false);
  RectTransform::Of(back)->Stretch();
  back->Add<Image>()->SetColor(Theme::Current().Shade);
  _backPanel = back->Add<KindUi>();
}

void Dialoger::SetDialogCount(int count) {
  // The panel changes only when the count crosses zero: 0 to 1 shows it, 1 to 2 does nothing, 1 to
  // 0 hides it.
  if (_counter <= 0 && count > 0) _backPanel->Show();
  if (_counter > 0 && count <= 0) _backPanel->Hide();
  _counter = count;
}

WindowPanelBase* Dialoger::OpenDialog(const std::string& title, const std::string& message,
                                      std::vector<DialogWindow::ButtonOption> buttonOptions,
                                      SceneObject* linkTo) {
  auto* window =
      Template::Instantiate<DialogWindow>("Dialog/DialogWindow", _dialogContainer->Owner());
  WindowPanelBase* panel = window->Panel();
  // Cleaning up hangs on the closing of the panel and not on the buttons, since the caller and a
  // linked object can close it too.
  panel->OnClosed.AddListener([this, window] {
    Destroy(window->Owner());
    SetDialogCount(DialogCount() - 1);
  });
  panel->Open();
  // Has to come before Show, which hands the actions to the buttons. The wrapper is never empty,
  // so an option without an action still gets a listener that closes the window.
  for (DialogWindow::ButtonOption& option : buttonOptions) {
    option.OnClicked = [panel, onClicked = std::move(option.OnClicked)] {
      if (onClicked) onClicked();
      panel->Close();
    };
  }
  window->Show(title, message, buttonOptions);
  SetDialogCount(DialogCount() + 1);
  // One trigger on the object serves all the windows linked to it.
  if (linkTo) linkTo->GetOrAdd<DialogDestroyTrigger>()->AddDialog(panel);
  return panel;
}

WindowPanelBase* Dialoger::OpenOkDialog(const std::string& title, const std::string& message,
                                        Action onClicked, SceneObject* linkTo) {
  return OpenDialog(title, message, {{"OK", std::move(onClicked), Se::Ok}}, linkTo);
}

WindowPanelBase* Dialoger::OpenOkCancelDialog(const std::string& title, const std::string& message,
                                              Action onOkClicked, Action onCancelClicked,
                                              SceneObject* linkTo) {
  // OK comes last because DialogWindow gives the last option the primary style.
  return OpenDialog(
      title, message,
      {{"Cancel", std::move(onCancelClicked), Se::Cancel}, {"OK", std::move(onOkClicked), Se::Ok}},
      linkTo);
}

OkCancelDialog* Dialoger::OpenCommonOkDialog(OkCancelDialog::Argument argument, Answer onClicked,
                                             DialogOptions options) {
  // Replaces any type the caller has set in the argument.
  argument.DialogType = OkCancelDialog::OK;
  return OpenCommonDialog(std::move(argument), std::move(onClicked), std::move(options));
}

OkCancelDialog* Dialoger::OpenCommonOkCancelDialog(OkCancelDialog::Argument argument,
                                                   Answer onClicked, DialogOptions options) {
  argument.DialogType = OkCancelDialog::OK_Cancel;
  return OpenCommonDialog(std::move(argument), std::move(onClicked), std::move(options));
}

OkCancelDialog* Dialoger::OpenCommonDialog(OkCancelDialog::Argument argument, Answer onClicked,
                                           DialogOptions options) {
  argument.OKButtonText = MessageText::Or(argument.OKButtonText, "OK");
  argument.CancelButtonText = MessageText::Or(argument.CancelButtonText, "Cancel");
  OkCancelDialog* dialog = OkCancelDialog::Open(std::move(argument), std::move(options));
  // Without a callback nothing waits here, and the caller can await the returned dialog itself.
  if (onClicked) DeliverAsync(dialog->WaitForResult(), std::move(onClicked)).Forget();
  return dialog;
}

TutorialTips* Dialoger::CreateTipsObject() {
  auto* tips = Template::Instantiate<TutorialTips>(_dialogContainer->Owner());
  _nowOpenTips = tips;
  return tips;
}

Task<bool> Dialoger::TryCreateTutorialTipsAsync(int tutorialType, Action callBack,
                                                bool forcedOpen) {
  // Open tips win even over `forcedOpen`, which only overrides what is remembered. Whenever the
  // result is false, the callback has not run.
  if (CheckNowOpenTips()) co_return false;
  const bool isShown = TutorialTipsManager::Current().LoadTutorialTipsShowState(tutorialType);
  if (isShown && !forcedOpen) co_return false;
  co_await CreateTipsObject()->CreateAsync(tutorialType, true, forcedOpen, std::move(callBack));
  co_return true;
}

Dialoger::Action Dialoger::RememberAnd(int tipsType, int areaId, Action callBack) {
  // Captures copies, as the action outlives this call. The tips are noted before the callback
  // runs, so it already finds that done.
  return [=] {
    TutorialTipsManager::Current().AddLocalTipsData(tipsType, areaId);
    if (callBack) callBack();
  };
}

Task<> Dialoger::CreateTipsAsync(int tipsType, int areaId, Action callBack) {
  if (TutorialTipsManager::Current().CheckLocalTipsLoadData(tipsType, areaId)) {
    if (callBack) callBack();
    co_return;
  }
  co_await CreateTipsObject()->CreateLocalTipsAsync(
      tipsType, areaId, true, false, RememberAnd(tipsType, areaId, std::move(callBack)));
}

Task<> Dialoger::CreateRiddleGameTipsAsync(int tipsGroupId, int areaId, bool forcedOpen,
                                           Action callBack) {
  constexpr auto type = static_cast<int>(Constants::TutorialType::RiddleGame);
  // Tips are remembered by type and area, not by group: two groups of one area count as the same
  // here. Forcing skips this look, but RememberAnd still notes the tips.
  if (!forcedOpen && TutorialTipsManager::Current().CheckLocalTipsLoadData(type, areaId)) {
    if (callBack) callBack();
    co_return;
  }
  co_await CreateTipsObject()->CreateRiddleGameAsync(
      tipsGroupId, areaId, forcedOpen, RememberAnd(type, areaId, std::move(callBack)));
}

void Dialoger::DeleteNowOpenTips() {
  if (_nowOpenTips) Destroy(_nowOpenTips->Owner());
}

void Dialoger::ClearScreen() {
  // Questions stay open, and the message windows counted here are not touched either.
  MainSystem::Instance()->Dialog->CloseDialogAll();
  DeleteNowOpenTips();
}

}  // namespace Zorvan
