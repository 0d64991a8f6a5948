/*
 * Handles the parts of a dialog's life that do not depend on its argument or answer. BaseDialog
 * creates the dialog under RootOf, then Show prepares its object and hands it to the manager.
 * Close goes through the manager too, and OnClose has the object destroyed when the panel reports
 * its end.
 */
#include "app/ui/dialogs/DialogBase.h"

#include "app/core/MainSystem.h"
#include "app/ui/LostTemplates.h"
#include "app/ui/animation/UiAnimation.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/gestures/YesKey.h"
#include "app/ui/layout/FitToScreen.h"
#include "app/ui/layout/TemplateForScreen.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {
constexpr double FadeSeconds = 0.35;
}

SceneObject* DialogBase::RootOf(const DialogOptions& options) {
  DialogManager& manager = dialogManager();
  return options.IsPriority ? manager.PriorityDialogRoot() : manager.DialogRoot();
}

std::string DialogBase::TemplateKey(const std::string& name) {
  return TemplateForScreen("Dialog/", name);
}

void DialogBase::TellUnreadable(const std::string& className) {
  // The message is one of them itself.
  if (className != Template::ShortNameOf<OkCancelDialog>()) TellOfUnreadableTemplate();
}

void DialogBase::Show(DialogOptions options) {
  // The manager is handed only the dialog, so the options must be in place before OpenDialog.
  _options = std::move(options);
  RectTransform::Of(Owner())->Stretch();
  FitToScreen(Owner());
  // CarefulQuestion fetches this right after Open to disable it, so it must exist by then.
  Owner()->Add<YesKey>();
  dialogManager().OpenDialog(this);
}

void DialogBase::Close() {
  if (!_isClosed) dialogManager().Close(*this);
}

void DialogBase::OnOpen(bool hasPopUpAnimation) {
  SceneObject* panel = _windowPanelBase->Owner();
  if (hasPopUpAnimation) UiAnimation::DialogPopUpAnimation(panel);
  _windowPanelBase->Open();
  UiAnimation::DoUifade(_windowPanelBase->Group(), FadeSeconds);
}

void DialogBase::OnClose() {
  // The object has to outlast the panel's closing, so it goes only in the callback.
  _windowPanelBase->Close(nullptr, [this] { Destroy(Owner()); });
}

}  // namespace Zorvan
