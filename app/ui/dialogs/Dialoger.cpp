#include "app/ui/dialogs/Dialoger.h"

#include "app/core/MainSystem.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/DialogDestroyTrigger.h"
#include "app/ui/layout/KindUi.h"
#include "app/ui/layout/UiLayers.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

void Dialoger::OnCreate() {
  _dialogContainer = Canvas::Create("MessageWindows", UiLayers::MessageWindows, Owner());
  SceneObject* back = CreateUi("BackPanel", _dialogContainer->Owner());
  back->SetActive(false);
  RectTransform::Of(back)->Stretch();
  back->Add<Image>()->SetColor(Theme::Current().Shade);
  _backPanel = back->Add<KindUi>();
}

void Dialoger::SetDialogCount(int count) {
  if (_counter <= 0 && count > 0) _backPanel->Show();
  if (_counter > 0 && count <= 0) _backPanel->Hide();
  _counter = count;
}

WindowPanelBase* Dialoger::OpenDialog(const std::string& title, const std::string& message,
                                      std::vector<DialogWindow::ButtonOption> buttonOptions,
                                      SceneObject* linkTo) {
  auto* window = Template::Instantiate<DialogWindow>("Dialog/DialogWindow", _dialogContainer->Owner());
  WindowPanelBase* panel = window->Panel();
  panel->OnClosed.AddListener([this, window] {
    Destroy(window->Owner());
    SetDialogCount(DialogCount() - 1);
  });
  panel->Open();
  for (DialogWindow::ButtonOption& option : buttonOptions) {
    option.OnClicked = [panel, onClicked = std::move(option.OnClicked)] {
      if (onClicked) onClicked();
      panel->Close();
    };
  }
  window->Show(title, message, buttonOptions);
  SetDialogCount(DialogCount() + 1);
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
  return OpenDialog(title, message,
                    {{"Cancel", std::move(onCancelClicked), Se::Cancel},
                     {"OK", std::move(onOkClicked), Se::Ok}},
                    linkTo);
}

OkCancelDialog* Dialoger::OpenCommonDialog(OkCancelDialog::Argument argument, Answer onClicked,
                                           DialogOptions options) {
  OkCancelDialog* dialog = OkCancelDialog::Open(std::move(argument), std::move(options));
  if (onClicked) {
    const Task<OkCancelDialog::Result> answer = dialog->WaitForResult();
    answer.OnEnd([answer, onClicked = std::move(onClicked)] { onClicked(answer.Result()); });
  }
  return dialog;
}

}  // namespace Zorvan
