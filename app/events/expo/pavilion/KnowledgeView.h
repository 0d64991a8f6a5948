#pragma once

#include <span>
#include <vector>

#include "app/events/expo/pavilion/PanelView.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class KnowledgeImage;
struct KnowledgeCard;

// The knowledge board, one card at a time: those of the first game, then those of the second.
class KnowledgeView : public PanelView {
 public:
  void SetStage1SaveData(std::span<const bool> flags);
  void SetStage2SaveData(std::span<const bool> flags);
  void OpenView() override;
  void CloseView() override;
  void OpenNextView() { TurnPage(1); }
  void OpenPreviousView() { TurnPage(-1); }
  // On to the next card, and away after the last.
  void GoOn() override;

 private:
  using Cards = std::vector<Ref<KnowledgeImage>>;

  void BuildCards();
  void AddCards(Cards& cards, std::span<const KnowledgeCard> contents);
  int CardCount() const;
  void TurnPage(int way);
  void OpenImage(int index);
  void CloseAllViews();

  Cards _stage1KnowledgeImages;
  Cards _stage2KnowledgeImages;
  int _currentIndex = 0;
  double _previousClickTime = 0;

  ELEMENT(SceneObject, _cardRoot);
  ELEMENT(Text, _pageText);
  ELEMENT(Button, _nextButton);
  ELEMENT(Button, _previousButton);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
