#pragma once

#include <vector>

#include "app/api/ops/building/BuildingRecords.h"
#include "app/ui/gestures/PointerClickListener.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/IKeyboardStops.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Lies over the screen while a recommend display is browsed: a drag or its buttons turn the page.
// The tab key goes to the hint, where the enter key does what a double tap does anywhere.
class InteractableRecommendDisplayUI : public PointerClickListener,
                                       public IBeginDragHandler,
                                       public IDragHandler,
                                       public IPointerClickHandler,
                                       public IKeyboardStops {
 public:
  using Recommend = BuildingRecommendListResponseRecommends;

  Subject<Recommend> OnPaged;
  // True: with the performer on the current page.
  Subject<bool> OnEnded;

  // The list is not empty.
  void SetData(std::vector<Recommend> recommendsData, Recommend currentRecommendData);
  const Recommend& CurrentRecommendData() const { return _currentRecommendData; }
  // These two do not show the page.
  void OnLeftSwipe() { ++_offsetIndex; }
  void OnRightSwipe() { --_offsetIndex; }

  void OnBeginDrag(PointerEvent& event) override { _dragDelta = 0; }
  void OnDrag(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;
  std::vector<Rect> KeyboardStops() override { return {_hintText->Rect()->WorldRect()}; }

 private:
  void Leave() { OnEnded.Publish(false); }
  int CurrentIndex() const;
  void ShowPage();

  ELEMENT(Text, _hintText);
  ELEMENT(Button, _previousButton);
  ELEMENT(Button, _nextButton);
  ELEMENT(Button, _closeButton);
  TUNED(float, _dragThreshold, 200);
  std::vector<Recommend> _recommendsData;
  Recommend _currentRecommendData;
  int _currentIndexBase = 0;
  int _offsetIndex = 0;
  float _dragDelta = 0;
};

}  // namespace Zorvan
