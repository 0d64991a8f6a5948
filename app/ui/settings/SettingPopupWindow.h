#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/settings/SettingExtensions.h"
#include "engine/ui/AspectRatioFitter.h"

namespace Zorvan {

class SettingController;

// The settings: a root page of rows, and the pages that they lead to, one at a time.
class SettingPopupWindow : public BaseDialog<SettingPopupWindow> {
 public:
  struct Argument {
    std::function<void()> OnClosed;
    // Only that page; leaving it closes the settings.
    bool SkipToInAppNotification = false;
  };

  static DialogOptions DefaultOptions() {
    return {.DialogType = EDialogType::Leave,
            .HasPopUpAnimation = false,
            .Template = "SettingPopupCanvas"};
  }

  // Named for its class; the root page without a name.
  void ShowPage(const std::string& name);

 protected:
  void Initialize(const Argument& argument);
  bool GoBackByKey() override;
  void OnClose() override;

 private:
  SettingExtensions::Page MakePage(const std::string& name);
  void OnPageBack();
  // One at a time, however it ends.
  Task<> RunFlowAsync(std::function<Task<>(CancelToken)> flow);

  Ref<SettingController> _settingController;
  std::map<std::string, SettingExtensions::Page> _pages;
  std::string _shownPage;
  std::function<void()> _onClosed;
  bool _isChildTransition = false;
  bool _isSinglePage = false;
  bool _isOpen = true;

  ELEMENT(AspectRatioFitter, _backgroundAspectRatioFitter);
  ELEMENT(SceneObject, _pageRoot);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
