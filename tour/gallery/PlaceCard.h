/*
 * Shows one row of the gallery's carousel as a card, copying the row's colour, icon and name into
 * its elements.
 */
#pragma once

#include <string>

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct PlaceCardRow {
  std::string Icon;
  std::uint32_t Color = 0;
  std::string Name;
};

// A card of the gallery's carousel.
class PlaceCard : public ScrollItemBase<PlaceCardRow> {
  // Sets all three elements without conditions, so that nothing of an earlier row remains if the
  // card is given another.
  void OnUpdateItemData(const PlaceCardRow& row) override {
    _cardGround->SetColor(Zorvan::Color::Rgb(row.Color));
    _cardIcon->SetIcon(row.Icon);
    _nameText->SetText(row.Name);
  }

  ELEMENT(Image, _cardGround);
  ELEMENT(Image, _cardIcon);
  ELEMENT(Text, _nameText);
};

}  // namespace Zorvan
