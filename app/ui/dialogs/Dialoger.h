#pragma once

#include "app/ui/dialogs/DialogWindow.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/core/Component.h"

namespace Zorvan {

class Canvas;
class KindUi;

// An older host of message windows, beside the dialog manager's stack, with a back panel of its own.
// It also opens plain dialogs for callers that want a callback instead of a wait.
class Dialoger : public Component {
 public:
  using Action = std::function<void()>;
  using Answer = std::function<void(const OkCancelDialog::Result&)>;

  // Open windows; the back panel shows while there are any.
  int DialogCount() const { return _counter; }
  void SetDialogCount(int count);

  // Every button closes the window after its own action, and so does the end of `linkTo`.
  WindowPanelBase* OpenDialog(const std::string& title, const std::string& message,
                              std::vector<DialogWindow::ButtonOption> buttonOptions,
                              SceneObject* linkTo = nullptr);
  WindowPanelBase* OpenOkDialog(const std::string& title, const std::string& message,
                                Action onClicked = nullptr, SceneObject* linkTo = nullptr);
  WindowPanelBase* OpenOkCancelDialog(const std::string& title, const std::string& message,
                                      Action onOkClicked = nullptr, Action onCancelClicked = nullptr,
                                      SceneObject* linkTo = nullptr);

  OkCancelDialog* OpenCommonDialog(OkCancelDialog::Argument argument, Answer onClicked = nullptr,
                                   DialogOptions options = {});

 protected:
  void OnCreate() override;

 private:
  Ref<Canvas> _dialogContainer;
  Ref<KindUi> _backPanel;
  int _counter = 0;
};

}  // namespace Zorvan
