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

  void ShowPage(SettingPageKind kind);

 protected:
  void Initialize(const Argument& argument);
  bool GoBackByKey() override;
  void OnClose() override;

 private:
  SettingExtensions::Page MakePage(SettingPageKind kind);
  void OnPageBack();
  // One at a time, however it ends.
  Task<> RunFlowAsync(std::function<Task<>(CancelToken)> flow);

  Ref<SettingController> _settingController;
  std::map<SettingPageKind, SettingExtensions::Page> _pages;
  SettingPageKind _shownPage = SettingPageKind::Root;
  std::function<void()> _onClosed;
  bool _isChildTransition = false;
  bool _isSinglePage = false;
  bool _isOpen = true;

  ELEMENT(AspectRatioFitter, _backgroundAspectRatioFitter);
  ELEMENT(SceneObject, _pageRoot);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
