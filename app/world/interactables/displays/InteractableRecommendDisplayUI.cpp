/*
 * Turns pages over a shuffled list of performers and reports them. Buttons and drags only move
 * _offsetIndex; ShowPage then derives the performer from it and publishes OnPaged. OnEnded closes
 * the browsing, with true for a choice and false for leaving.
 */
#include "app/world/interactables/displays/InteractableRecommendDisplayUI.h"

#include <algorithm>
#include <cmath>

#include "app/core/MainSystem.h"
#include "app/masterdata/Localized.h"
#include "app/ui/sound/Se.h"
#include "app/world/WorldTexts.h"
#include "engine/core/App.h"
#include "engine/ui/EventSystem.h"

namespace Zorvan {

void InteractableRecommendDisplayUI::SetData(std::vector<Recommend> recommendsData,
                                             Recommend currentRecommendData) {
  _recommendsData = std::move(recommendsData);
  _currentRecommendData = std::move(currentRecommendData);
  std::ranges::shuffle(_recommendsData, App::Current().Random());
  // Streaming performers come first, each group still in its shuffled order.
  std::ranges::stable_partition(_recommendsData, &Recommend::IsStreaming);
  const auto current = std::ranges::find(_recommendsData, _currentRecommendData.CharacterId,
                                         &Recommend::CharacterId);
  // Looked up after the sorting, so that paging starts from the performer already on the board;
  // one who is not in the list counts as the first.
  _currentIndexBase =
      current == _recommendsData.end() ? 0 : static_cast<int>(current - _recommendsData.begin());
  _offsetIndex = 0;
  const bool hasPages = _recommendsData.size() > 1;
  _previousButton->SetActive(hasPages);
  _nextButton->SetActive(hasPages);
  _hintText->SetText(hasPages ? Texts::RecommendDisplayHintText()
                              : Texts::RecommendDisplayOneHintText());
  DoubleClickDeltaTime = EventSystem::DoubleClickSeconds;
  OnDoubleClickedObservable().Subscribe(this,
                                        [this](const PointerEvent&) { OnEnded.Publish(true); });
  const auto turnBy = [this](Button& button, void (InteractableRecommendDisplayUI::*swipe)()) {
    button.AddClickSeEvent(Se::Select);
    button.OnClick.AddListener([this, swipe] {
      (this->*swipe)();
      ShowPage();
    });
  };
  turnBy(*_previousButton, &InteractableRecommendDisplayUI::OnRightSwipe);
  turnBy(*_nextButton, &InteractableRecommendDisplayUI::OnLeftSwipe);
  _closeButton->OnClick.AddListener([this] { Leave(); });
  MainSystem::Instance()->AddBackKeyCover(this, &InteractableRecommendDisplayUI::Leave);
}

int InteractableRecommendDisplayUI::CurrentIndex() const {
  const int count = static_cast<int>(_recommendsData.size());
  // The remainder of a negative number is negative in C++. With three performers, base 0 and
  // offset -1 it gives -1, plus 3 is 2, the last page. The list must not be empty.
  return ((_currentIndexBase + _offsetIndex) % count + count) % count;
}

void InteractableRecommendDisplayUI::OnDrag(PointerEvent& event) {
  _dragDelta += event.Delta.X;
  if (std::abs(_dragDelta) <= *_dragThreshold) return;
  // The sum starts again at zero, so a long drag turns several pages. At a threshold of 200, steps
  // of 90 turn one at 270, and the 70 left over are dropped.
  std::exchange(_dragDelta, 0.f) >= 0 ? OnRightSwipe() : OnLeftSwipe();
  ShowPage();
}

void InteractableRecommendDisplayUI::OnPointerClick(PointerEvent& event) {
  if (!event.Pressed) OnEnded.Publish(true);
}

void InteractableRecommendDisplayUI::ShowPage() {
  _currentRecommendData = _recommendsData[CurrentIndex()];
  OnPaged.Publish(_currentRecommendData);
}

}  // namespace Zorvan
