/*
 * Keeps runs of the custom text with a function for each, and finds the tapped ones by the areas
 * that their lines take up in the layout. Runs are checked against the text only when they are
 * added, so the text must be set first and the old runs removed when it changes. A tap that hits
 * no run is passed on to a handler further up.
 */
#include "app/ui/rich/XMLAttributeText.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/text/TextLayout.h"
#include "engine/text/Utf8.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/TextPlaces.h"

namespace Zorvan {

void XMLAttributeText::SetClickable(Attribute run, OnClick onClick) {
  const int length = static_cast<int>(Utf8::Utf16Length(GetCustomText()));
  if (!onClick || run.StartIndex < 0 || run.Length < 0 || run.StartIndex + run.Length > length)
    return;
  _entries.push_back({std::move(run), std::move(onClick)});
}

void XMLAttributeText::OnPointerClick(PointerEvent& event) {
  const std::optional<Vector2> point = Rect()->ToLocal(event.Position);
  bool isTaken = false;
  if (point) {
    const Zorvan::Rect area = Rect()->LocalRect();
    // Goes through a copy, because a called function may add or remove runs and so change the list
    // under the loop.
    for (const Entry& entry : std::vector(_entries)) {
      // Turns the local point, whose Y grows upwards, into one counted from the top left corner:
      // in an area with X -50 and top 20, (-40, 15) becomes (10, 5).
      if (!Covers(entry.Run, {point->X - area.X, area.MaxY() - point->Y})) continue;
      isTaken = true;
      entry.Function(entry.Run);
    }
  }
  if (isTaken) return;
  // Starts at the parent, as this text is a click handler itself and would otherwise get its own
  // tap back.
  SceneObject* around = EventSystem::FindHandler<IPointerClickHandler>(Owner()->Parent());
  EventSystem::Send(around, &IPointerClickHandler::OnPointerClick, event);
}

std::vector<Zorvan::Rect> XMLAttributeText::KeyboardStops() {
  std::vector<Zorvan::Rect> places;
  for (const Entry& entry : _entries) {
    const std::vector<Zorvan::Rect> lines = AreasOf(entry.Run);
    if (!lines.empty()) places.push_back(PlaceOnScreen(*this, lines.front()));
  }
  return places;
}

// One for each of its lines.
std::vector<Zorvan::Rect> XMLAttributeText::AreasOf(const Attribute& run) {
  const int start = ShownPosition(run.StartIndex);
  // The length is a difference of shown positions, since an emoji inside the run is shown with
  // another number of units.
  return Layout().Areas(start, ShownPosition(run.StartIndex + run.Length) - start);
}

bool XMLAttributeText::Covers(const Attribute& run, Vector2 point) {
  return std::ranges::any_of(AreasOf(run),
                             [&](const Zorvan::Rect& line) { return line.Contains(point); });
}

}  // namespace Zorvan
