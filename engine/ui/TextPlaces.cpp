/*
 * Finds where parts of a laid-out text lie on the screen. LinkPlaces gathers link areas from the
 * characters in layout coordinates, then passes them through PlaceOnScreen.
 */
#include "engine/ui/TextPlaces.h"

#include "engine/ui/Text.h"

namespace Zorvan {

Rect PlaceOnScreen(Text& text, const Rect& part) {
  const Rect area = text.Rect()->LocalRect();
  // The layout counts Y down from the top, so the part's MaxY becomes its lower edge. With the top
  // at 50, 10 to 30 becomes 20 to 40.
  const Vector2 lowerLeft{area.X + part.X, area.MaxY() - part.MaxY()};
  const Vector2 upperRight{area.X + part.MaxX(), area.MaxY() - part.Y};
  return Rect::FromMinMax(text.Rect()->ToScreen(lowerLeft), text.Rect()->ToScreen(upperRight));
}

// Of a link that goes over several lines the first one counts.
std::vector<Rect> LinkPlaces(Text& text) {
  const TextLayout& layout = text.Layout();
  std::vector<Rect> places;
  const std::string* lastLink = nullptr;
  int line = -1;
  for (const TextLayout::Character& character : layout.Characters()) {
    if (character.Advance <= 0) continue;
    const Rect area(character.Cursor.X, character.Cursor.Y, character.Advance,
                    layout.Lines()[character.Line].Height);
    const std::string* link = layout.LinkAt(area.Center());
    // A new link opens a place. Its further characters widen it while they stay on that line;
    // those on later lines match neither branch.
    if (link && link != lastLink) {
      places.push_back(area);
      line = character.Line;
    } else if (link && character.Line == line) {
      places.back() = places.back().Union(area);
    }
    // Also stored when null, so plain text in between ends the link.
    lastLink = link;
  }
  for (Rect& place : places) place = PlaceOnScreen(text, place);
  return places;
}

}  // namespace Zorvan
