#pragma once

#include <functional>

#include "app/social/news/NewsScrollController.h"
#include "app/ui/dialogs/BaseDialog.h"

namespace Zorvan {

class ViewOpenCloseAnimationController;

// The notices of the operator, from the title's menu or from the side menu.
class NewsDialogController : public BaseDialog<NewsDialogController> {
 public:
  struct Argument {
    Zorvan::List<SystemInformations> List;
    std::function<void()> OnClosed;
    bool IsOpenedBySidemenu = true;
  };
  // So many notices are asked for.
  static constexpr int MostNews = 100;

  static DialogOptions DefaultOptions() {
    return {.DialogType = EDialogType::Leave, .HasPopUpAnimation = false, .Template = "NewsDialog"};
  }
  using BaseDialog::Open;
  static void Open(bool isOpenBySideMenu, List<SystemInformations> informationList);

  // The read marks.
  static void LocalDataLoad();
  static bool CheckNewsLoadData(std::int64_t id);
  static void AddNewsListData(std::int64_t id);
  // Runs, where it is set, when the user leaves the news.
  static Callback<void()>& OnUpdateSideMenuNewsNotificationIcon();

 protected:
  void Initialize(const Argument& argument);
  void OnFirstFrame() override;
  bool GoBackByKey() override {
    GoBack();
    return true;
  }
  void OnClose() override;

 private:
  Task<> OnSelectNewsScrollItem(NewsScrollData data);
  Task<Box<SystemInformationDetail>> FetchDetailAsync(std::int64_t id);
  void GoBack() { GoBackAsync().Forget(); }
  Task<> GoBackAsync();

  ELEMENT(SceneObject, _panel);
  ELEMENT(NewsScrollController, _newsScrollController);
  ELEMENT(Button, _backButton);
  ELEMENT(Text, _newsText);
  ELEMENT(Text, _allText);
  ELEMENT(Text, _eventText);
  ELEMENT(Text, _defectInformationText);

  // Only for one that the side menu has opened.
  Ref<ViewOpenCloseAnimationController> _viewOpenCloseAnimationController;
  std::function<void()> _onClosedAction;
  CancelSource _leaving;
  bool _isOpenedBySidemenu = true;
};

}  // namespace Zorvan
