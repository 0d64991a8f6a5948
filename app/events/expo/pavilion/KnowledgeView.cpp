/*
 * Builds the cards once, marks them by the flags of both games and shows them one at a time. The
 * two lists count as one run of pages, and _currentIndex walks through both. The setters and
 * OpenView each build the cards if need be, so they may come in any order.
 */
#include "app/events/expo/pavilion/KnowledgeView.h"

#include <algorithm>

#include "app/events/expo/pavilion/KnowledgeCard.h"
#include "app/events/expo/pavilion/KnowledgeImage.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "engine/assets/Template.h"
#include "engine/core/App.h"

namespace Zorvan {

namespace {

constexpr double SecondsForACard = 0.5;

void MarkCards(const std::vector<Ref<KnowledgeImage>>& cards, std::span<const bool> flags) {
  // Stops at the shorter of the two: with 7 cards and 5 flags, the last two cards keep their
  // state, and flags beyond the cards are ignored.
  for (std::size_t i = 0; i < std::min(cards.size(), flags.size()); ++i) {
    cards[i]->SetImageState(flags[i]);
  }
}

}  // namespace

void KnowledgeView::BuildCards() {
  // The first list stands for both, as they are filled together.
  if (!_stage1KnowledgeImages.empty()) return;
  AddCards(_stage1KnowledgeImages, KnowledgeCard::OfStage1());
  AddCards(_stage2KnowledgeImages, KnowledgeCard::OfStage2());
}

void KnowledgeView::AddCards(Cards& cards, std::span<const KnowledgeCard> contents) {
  for (const KnowledgeCard& content : contents) {
    cards.push_back(Template::Instantiate<KnowledgeImage>(_cardRoot));
    cards.back()->SetCard(content);
  }
}

void KnowledgeView::SetStage1SaveData(std::span<const bool> flags) {
  BuildCards();
  MarkCards(_stage1KnowledgeImages, flags);
}

void KnowledgeView::SetStage2SaveData(std::span<const bool> flags) {
  BuildCards();
  MarkCards(_stage2KnowledgeImages, flags);
}

void KnowledgeView::OpenView() {
  BuildCards();
  // The language may have changed since the cards were last drawn.
  for (const Cards* cards : {&_stage1KnowledgeImages, &_stage2KnowledgeImages}) {
    for (const Ref<KnowledgeImage>& card : *cards) card->SetLanguage();
  }
  PanelView::OpenView();
  _closeButton->SetLabel(Texts::CloseText());
  // The buttons outlive each opening, so old listeners go first or they would pile up.
  for (Button* button : {&*_nextButton, &*_previousButton, &*_closeButton}) {
    button->OnClick.RemoveAllListeners();
  }
  _nextButton->OnClick.AddListener({this, &KnowledgeView::OpenNextView});
  _previousButton->OnClick.AddListener({this, &KnowledgeView::OpenPreviousView});
  _closeButton->OnClick.AddListener({this, &KnowledgeView::GoBack});
  _currentIndex = 0;
  OpenImage(0);
  Show(*Owner());
}

int KnowledgeView::CardCount() const {
  return static_cast<int>(_stage1KnowledgeImages.size() + _stage2KnowledgeImages.size());
}

void KnowledgeView::TurnPage(int way) {
  const double now = App::Current().Time().UnscaledTime();
  const int index = _currentIndex + way;
  // After a turn at 10.0 seconds a click at 10.3 is ignored and one at 10.5 counts. A refused
  // click doesn't start the wait anew.
  if (now - _previousClickTime < SecondsForACard || index < 0 || index >= CardCount()) return;
  _previousClickTime = now;
  _currentIndex = index;
  PlaySe(Se::Select);
  OpenImage(index);
}

void KnowledgeView::OpenImage(int index) {
  CloseAllViews();
  // With seven cards in the first list, index 6 is its last and index 7 becomes 0 in the second.
  const int first = static_cast<int>(_stage1KnowledgeImages.size());
  const auto& card =
      index < first ? _stage1KnowledgeImages[index] : _stage2KnowledgeImages[index - first];
  card->SetActive(true);
  _pageText->SetText(std::to_string(index + 1) + " / " + std::to_string(CardCount()));
  _previousButton->SetActive(index != 0);
  _nextButton->SetActive(index + 1 != CardCount());
}

void KnowledgeView::CloseAllViews() {
  for (const Cards* cards : {&_stage1KnowledgeImages, &_stage2KnowledgeImages}) {
    for (const Ref<KnowledgeImage>& card : *cards) card->SetActive(false);
  }
}

void KnowledgeView::GoOn() {
  // The wait between pages holds here too, so a quick second press does nothing; from the last
  // page the board closes without a wait.
  if (_currentIndex + 1 < CardCount()) return OpenNextView();
  CloseView();
}

void KnowledgeView::CloseView() {
  // Asked before Hide, which ends IsOpen. A view that is closed without having been open, as when
  // its thing is created, makes no sound.
  if (IsOpen()) PlaySe(Se::Close);
  Hide(*Owner());
  PanelView::CloseView();
}

}  // namespace Zorvan
