#pragma once

#include "app/ui/dialogs/DialogWindow.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/core/Component.h"

namespace Zorvan {

class Canvas;
class KindUi;
class TutorialTips;

// An older host of message windows, beside the dialog manager's stack, with a back panel of its
// own. It also opens plain dialogs for callers that want a callback instead of a wait, and the
// tips, of which there are never two at a time.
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
                                      Action onOkClicked = nullptr,
                                      Action onCancelClicked = nullptr,
                                      SceneObject* linkTo = nullptr);

  // Their buttons say "OK" and "Cancel" unless the argument labels them.
  OkCancelDialog* OpenCommonOkDialog(OkCancelDialog::Argument argument, Answer onClicked = nullptr,
                                     DialogOptions options = {});
  OkCancelDialog* OpenCommonOkCancelDialog(OkCancelDialog::Argument argument,
                                           Answer onClicked = nullptr, DialogOptions options = {});

  // Tips over the screen; the callback runs when the user has closed them. The first opens the tips
  // of a tutorial, unless others are open or the user knows them, and says whether it did.
  Task<bool> TryCreateTutorialTipsAsync(int tutorialType, Action callBack = nullptr,
                                        bool forcedOpen = false);
  // These run the callback at once when the user knows the tips of the area.
  Task<> CreateTipsAsync(int tipsType, int areaId, Action callBack = nullptr);
  Task<> CreateRiddleGameTipsAsync(int tipsGroupId, int areaId, bool forcedOpen = false,
                                   Action callBack = nullptr);
  void DeleteNowOpenTips();
  // Before something comes that nobody should miss: closes the dialogs and the tips.
  void ClearScreen();
  bool CheckNowOpenTips() const { return _nowOpenTips.Get() != nullptr; }

 protected:
  void OnCreate() override;

 private:
  static OkCancelDialog* OpenCommonDialog(OkCancelDialog::Argument argument, Answer onClicked,
                                          DialogOptions options);
  TutorialTips* CreateTipsObject();
  // Remembers the tips of an area when they are closed.
  static Action RememberAnd(int tipsType, int areaId, Action callBack);

  Ref<Canvas> _dialogContainer;
  Ref<TutorialTips> _nowOpenTips;
  Ref<KindUi> _backPanel;
  int _counter = 0;
};

}  // namespace Zorvan
