#pragma once

#include <functional>
#include <vector>

#include "app/live/history/LiverHistoricalScrollItem.h"
#include "app/live/history/LiverHistoricalTopUI.h"
#include "app/ui/lists/LoopList.h"
#include "engine/core/Task.h"

namespace Zorvan {

// The performer's streams, a month at a time. While it shows, the rest of the stream menu steps
// aside.
class LiverHistoricalRecordController : public Component {
 public:
  // Loads all months. Once, when the stream menu is made, with what of that steps aside: its title,
  // tabs, buttons and settings.
  void Init(std::vector<SceneObject*> baseSettings);
  void SetBackButtonAction(std::function<void()> action);
  void SetLeftButtonAction(std::function<void()> action);
  void SetRightButtonAction(std::function<void()> action);
  void SetTopUIShowState(bool isShown);
  void SetBaseSettingsUIShowState(bool isShown);
  // Like a tap on the back button of its head.
  void OnEnterBackButton();

 private:
  Task<> GetLiverStreamHistoriesAsync();
  void ShowLatest();
  void MoveTo(int month);
  void ShowMonth();
  void UpdateTopUIDayText();

  // Those with streams, the newest first.
  std::vector<LiverStreamHistoriesResponse> _responseList;
  int _nowSelectMonthData = 0;
  std::vector<Ref<SceneObject>> _baseSettings;

  ELEMENT(Text, _totalTimeText);
  ELEMENT(LoopList<LiverHistoricalScrollItem>, _scrollRect);
  OPTIONAL_ELEMENT(Text, _noStreamsText);
  OPTIONAL_ELEMENT(LiverHistoricalTopUI, _topUI);
};

}  // namespace Zorvan
