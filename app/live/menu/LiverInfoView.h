/*
 * Declares the screen that holds the settings, summary and visitor pages and the history.
 * OpenAsync is the way in; the tabs exist only once OnCreate has run.
 */
#pragma once

#include "app/live/history/LiverHistoricalRecordController.h"
#include "app/live/menu/LiverInfoLiveSettingController.h"
#include "app/live/visitors/LiverInfoSummaryController.h"
#include "app/live/visitors/LiverInfoUserController.h"
#include "app/ui/tabs/TabPages.h"
#include "app/ui/tabs/TabToggle.h"
#include "app/ui/views/UIViewBase.h"

namespace Zorvan {

// The performer's own screen: settings, totals, visitors, and the history of her streams.
class LiverInfoView : public UIViewBase {
 public:
  // The values are positions in the list given to TabPages::Create: User = 2 selects its third
  // entry.
  enum class Tab { LiveSettings = 0, Summary = 1, User = 2 };

  static Task<> OpenAsync();

  // Needs _tabs, so it must not be called before OnCreate has filled it.
  void OpenTab(Tab tab) { _tabs->Select(static_cast<int>(tab)); }
  // Returns at once; the pages change when the response arrives.
  void UpdateList() { UpdateListAsync().Forget(); }
  Task<> BackButtonActionAsync() override;

 protected:
  void OnCreate() override;

 private:
  Task<> UpdateListAsync();
  void SetUpHistory();

  // Empty until OnCreate; OpenTab uses it without a test.
  Ref<TabPages> _tabs;

  ELEMENT(Text, _titleText);
  ELEMENT(Button, _buttonUpdate);
  ELEMENT(SceneObject, _tabRow);
  ELEMENT(TabToggle, _toggleManagement);
  ELEMENT(TabToggle, _toggleSummary);
  ELEMENT(TabToggle, _toggleUser);
  ELEMENT(SceneObject, _bodyTransform);
  ELEMENT(LiverInfoLiveSettingController, _liveSettingController);
  ELEMENT(LiverInfoSummaryController, _summaryController);
  ELEMENT(LiverInfoUserController, _userController);
  ELEMENT(Button, _contactButton);
  ELEMENT(LiverHistoricalRecordController, _liveHitoricalController);
};

}  // namespace Zorvan
