#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/ui/MainServices.h"
#include "app/ui/panels/AnimatedWindowPanel.h"
#include "engine/assets/Element.h"
#include "engine/assets/Template.h"
#include "engine/graphics/Color.h"

namespace Zorvan {

enum class EDialogType {
  Default,  // closes with the dialog directly above it
  Leave,    // stays
  Question  // stays until the user has answered it: its answer leads away, and the program has none
};

// How a dialog shows; few callers need any of it.
struct DialogOptions {
  EDialogType DialogType = EDialogType::Default;
  // Above all dialogs that are not.
  bool IsPriority = false;
  bool HasPopUpAnimation = true;
  // In place of the usual shade behind the dialog.
  std::optional<Color> BlackoutColor;
  // The template's name where that is not the class's.
  std::string Template;
};

// What the dialog manager knows of a dialog. Dialogs derive from BaseDialog.
class DialogBase : public Component, public ITemplateForm, protected MainServices {
 public:
  EDialogType DialogType() const { return _options.DialogType; }
  void SetType(EDialogType type) { _options.DialogType = type; }
  bool IsHighPriority() const { return _options.IsPriority; }

  // Also while others lie above it, which then stay. Nothing once it has been closed.
  void Close();

  TemplateForm GetTemplateForm() const override { return TemplateForm::Dialog; }

 protected:
  // Another dialog has opened above this one, or the one directly above has closed.
  virtual void OnOpenChildDialog() {}
  virtual void OnCloseChildDialog() {}
  virtual bool CanCloseByBackKey() const { return false; }
  // For a dialog with a way back of its own: true when it has taken the back key.
  virtual bool GoBackByKey() { return false; }
  // Hands the argument to the dialog, before it shows.
  virtual void RunInitialize() = 0;
  virtual void OnOpen(bool hasPopUpAnimation);
  virtual void OnClose();

  ELEMENT(AnimatedWindowPanel, _windowPanelBase);

 private:
  friend class DialogManager;
  template <class T>
  friend class BaseDialog;

  // Puts the dialog on the manager's stack.
  void Show(DialogOptions options);
  static SceneObject* RootOf(const DialogOptions& options);
  // Some have another template while the screen lies.
  static std::string TemplateKey(const std::string& name);
  // Nothing else would tell why a press leads nowhere.
  static void TellUnreadable(const std::string& className);

  DialogOptions _options;
  std::string _className;
  bool _isClosed = false;
  // Tell those who wait for the answer.
  std::vector<std::function<void()>> _onClosed;
};

}  // namespace Zorvan
