#pragma once

#include <vector>

#include "app/ui/ScreenSwipe.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/dialogs/LandingEventDialogItem.h"
#include "app/ui/lists/Pager.h"
#include "engine/core/Tween.h"

namespace Zorvan {

// What is announced to those who come home, page by page. One who is greeted with it has to see all
// of it; from the button it can be closed on every page.
class LandingEventDialog : public BaseDialog<LandingEventDialog>, public ILandingEventDialog {
 public:
  struct Argument {
    bool FromButton = false;
    std::vector<SystemInformations> List;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

  bool Moving() const override { return _slide.IsRunning(); }
  double LastMovedTime() const override { return _lastMovedTime; }
  void OpenDetail(const SystemInformationDetail& detail) override;

 protected:
  void OnCreate() override;
  void Initialize(const Argument& argument);
  void OnEachFrame() override;
  void OnOpenChildDialog() override { _isChildOpen = true; }
  void OnCloseChildDialog() override { _isChildOpen = false; }

 private:
  void UpdateUI();
  void Turn(int step);
  void Place(float way, int step);

  std::vector<SystemInformations> _list;
  bool _fromButton = false;
  int _index = 0;
  // The first one shows; the other is for the page that comes next.
  Ref<LandingEventDialogItem> _currentUI;
  Ref<LandingEventDialogItem> _otherUI;
  Tween _slide;
  double _lastMovedTime = -1;
  ScreenSwipe _swipe;
  bool _isChildOpen = false;

  ELEMENT(SceneObject, _pages);
  ELEMENT(Pager, _pager);
  ELEMENT(Button, _leftArrow);
  ELEMENT(Button, _rightArrow);
};

}  // namespace Zorvan
