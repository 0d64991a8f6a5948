#pragma once

#include <vector>

#include "app/live/visitors/LiverInfoUserScrollItem.h"
#include "app/text/EnumsExtensions.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/pickers/SortWindow.h"
#include "engine/core/Task.h"

namespace Zorvan {

struct LiverListenersResponse;

// The visitors of a performer, in one of six orders. It loads by itself when it first shows.
class LiverInfoUserController : public Component {
 public:
  // An answer that comes before the panel was ever shown is dropped.
  void SetLiverListenersResponse(const LiverListenersResponse& response);
  // Together with the button for the order.
  void SetActive(bool isActive);
  void SetData(std::vector<LiverInfoUserScrollData> rows);
  void OnSortModeSelect(int index);

 protected:
  void OnCreate() override;
  void OnFirstFrame() override { LoadAsync().Forget(); }
  void OnEnabled() override { ReflectUI(); }

 private:
  Task<> LoadAsync();
  void SortListData();
  void ReflectUI();
  void ShowSortMode();
  void OpenDetail(const LiverInfoUserScrollData& row);

  std::vector<LiverInfoUserScrollData> _listData;
  LiverInfoUserSortMode _currentLiverInfoUserSort = LiverInfoUserSortMode::LastVisitAtDescending;
  bool _awaked = false;

  ELEMENT(LoopList<LiverInfoUserScrollItem>, _scroll);
  ELEMENT(Image, _imageBase);
  ELEMENT(Text, _textNoData);
  ELEMENT(Button, _buttonSort);
  ELEMENT(Text, _textButtonSort);
  ELEMENT(SortWindow, _sortWindow);
};

}  // namespace Zorvan
