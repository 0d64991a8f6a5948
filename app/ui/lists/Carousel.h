#pragma once

#include <vector>

#include "app/ui/lists/RowViews.h"
#include "app/ui/lists/SnapScroll.h"

namespace Zorvan {

class Pager;

// A card that changes on its way through the carousel. The place is 0.5 in the middle of the view,
// 0 at its left end and 1 at its right end; it goes on beyond them.
struct ICarouselCell {
  virtual void OnPositionUpdated(float place) = 0;
};

// What all carousels do, whatever they show.
class CarouselScroll : public SnapScroll {
 public:
  // The part of the view that a card takes, with the room beside it.
  float CellPart = 0.86f;
  // After the last card comes the first, if there are enough of them to fill the view.
  bool Loops = true;

  CarouselScroll();
  int Count() const override { return static_cast<int>(_cards.size()); }
  void BuildParts() override;

 protected:
  bool IsRing() const override;
  void OnLateFrame() override;

  // Takes another card behind the last one, or the last one away.
  void AddCard(SceneObject* card);
  void RemoveLastCard();
  void CardsChanged();
  SceneObject* Card(int index) const { return _cards.at(index).Get(); }
  // The card in the middle was tapped; any other comes one step nearer.
  virtual void OnTapCard(int index) = 0;

 private:
  void Tap(int index);
  void FitView();
  void PlaceCards();
  float OffsetOf(int index, float middle) const;

  std::vector<Ref<SceneObject>> _cards;
  Ref<Pager> _dots;
  float _shownWidth = 0;
};

// Cards beside each other, one of them in the middle. The next one comes with a swipe, or with a
// tap beside the middle.
//   ELEMENT(Carousel<SongCard>, _songCarousel);
//   _songCarousel->SetRows(songs);
//   _songCarousel->Items.OnClickRow.AddListener([this](const SongRow& song) { Open(song); });
template <class TItem>
class Carousel : public CarouselScroll {
 public:
  using Row = typename TItem::Data;

  RowViews<TItem> Items;

  const std::vector<Row>& Rows() const { return _rows; }
  // Begins at the first card. Cards that are there already are used again.
  void SetRows(std::vector<Row> rows) {
    _rows = std::move(rows);
    while (Count() > static_cast<int>(_rows.size())) RemoveLastCard();
    while (Count() < static_cast<int>(_rows.size())) AddCard(Items.Create(Content()->Owner()));
    for (int i = 0; i < Count(); ++i) ItemOf(i)->UpdateItemData(_rows[i]);
    CardsChanged();
  }
  TItem* ItemOf(int row) const { return Card(row)->template Get<TItem>(); }

 protected:
  void OnTapCard(int index) override {
    // The listener may replace the rows.
    const Row row = _rows[index];
    Items.OnClickRow.Invoke(row);
  }

 private:
  std::vector<Row> _rows;
};

}  // namespace Zorvan
