/*
 * Groups the city, recommended and live lists of the move menu and hands out their selection
 * events. A press travels from the row through its list to these events and carries the row's data
 * with it.
 */
#pragma once

#include "app/world/move/menu/MoveScrollView.h"

namespace Zorvan {

// The lists of the move menu.
class MoveScrollController : public Component {
 public:
  using CityScrollView = MoveScrollView<CityMoveScrollItem>;
  using RecommendScrollView = MoveScrollView<RecommendMoveScrollItem>;
  using LiveScrollView = MoveScrollView<LiveMoveScrollItem>;

  // Returned by reference, so that listeners are added to the list's own event.
  auto& OnSelectCityScrollItem() { return _cityScrollView->OnSelectScrollItem; }
  auto& OnSelectRecommendScrollItem() { return _recommendScrollView->OnSelectScrollItem; }
  auto& OnSelectLiveScrollItem() { return _liveScrollView->OnSelectScrollItem; }

  // These two leave the live list alone.
  void ReloadAll();
  // Reaches the rows that the two lists hold at the time of the call.
  void SetScrollItemButtonEnable(bool isEnable);

 protected:
  void OnCreate() override;

 private:
  ELEMENT(CityScrollView, _cityScrollView);
  ELEMENT(RecommendScrollView, _recommendScrollView);
  ELEMENT(LiveScrollView, _liveScrollView);
  ELEMENT(Text, _pickUpText);
};

}  // namespace Zorvan
