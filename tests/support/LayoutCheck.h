#pragma once

#include <gtest/gtest.h>

#include <string>

#include "engine/ui/CanvasList.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/Text.h"
#include "engine/window/Screen.h"

namespace Zorvan {

// The sheet of a dialog, which is as tall as its content unless the screen is too low for that.
inline Rect CardAround(const Component& part) {
  for (const SceneObject* object = part.Owner(); object; object = object->Parent()) {
    const auto* fitter = object->Get<ContentSizeFitter>();
    if (fitter && fitter->MarginInParent >= 0) return object->Get<RectTransform>()->WorldRect();
    if (object->Get<RectMask>()) return {};
  }
  return {};
}

// Every text on the screen has the room that it needs, is cut off at neither side and lies on its
// dialog's sheet.
inline void ExpectGoodLayout(const std::string& where) {
  const float screenWidth = static_cast<float>(Screen::Current().Width());
  for (const CanvasItem& item : CanvasList::Current().DrawnItems()) {
    auto* text = dynamic_cast<Text*>(item.Graphic);
    if (!text || text->GetText().empty()) continue;
    const std::string what =
        where + ": \"" + text->GetText() + "\" on " + text->Owner()->Parent()->Name();
    const Rect place = text->Rect()->WorldRect();
    const Rect shown = place.Intersection(item.Clip);
    // A page of a list that is yet to come, or the edge of a carousel's next card.
    if (shown.IsEmpty() || shown.Width < place.Width / 4) continue;
    EXPECT_GE(place.X, -1) << what;
    EXPECT_LE(place.MaxX(), screenWidth + 1) << what;
    EXPECT_GE(shown.Width, place.Width - 1) << what;
    const Rect card = CardAround(*text);
    if (!card.IsEmpty()) {
      EXPECT_GE(place.Y, card.Y) << what;
      EXPECT_LE(place.MaxY(), card.MaxY()) << what;
    }
    if (text->Style().AutoSize) continue;
    EXPECT_LE(text->PreferredHeight(), text->Rect()->Height() + 1) << what;
    if (!text->Style().Wrap) EXPECT_LE(text->PreferredWidth(), text->Rect()->Width() + 1) << what;
  }
}

}  // namespace Zorvan
