#include "app/ui/rich/XMLAttributeText.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/text/TextLayout.h"
#include "engine/text/Utf8.h"
#include "engine/ui/EventSystem.h"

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
    for (const Entry& entry : std::vector(_entries)) {
      if (!Covers(entry.Run, {point->X - area.X, area.MaxY() - point->Y})) continue;
      isTaken = true;
      entry.Function(entry.Run);
    }
  }
  if (isTaken) return;
  SceneObject* around = EventSystem::FindHandler<IPointerClickHandler>(Owner()->Parent());
  EventSystem::Send(around, &IPointerClickHandler::OnPointerClick, event);
}

bool XMLAttributeText::Covers(const Attribute& run, Vector2 point) {
  const int start = ShownPosition(run.StartIndex);
  const int end = ShownPosition(run.StartIndex + run.Length);
  return std::ranges::any_of(Layout().Areas(start, end - start),
                             [&](const Zorvan::Rect& line) { return line.Contains(point); });
}

}  // namespace Zorvan
