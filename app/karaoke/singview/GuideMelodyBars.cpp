/*
 * Paints a stretch of melody as rounded bars over faint level lines, with a dot in the middle
 * where the voice is. Show keeps the bars and redraws only if they differ; Draw scales their times
 * and heights to whatever area it is given.
 */
#include "app/karaoke/singview/GuideMelodyBars.h"

#include <algorithm>

#include "engine/graphics/Painter.h"

namespace Zorvan {

namespace {

constexpr int Lines = 5;
const Color LineColor = Color::White().WithAlpha(0.09f);
const Color GuideColor = Color::Rgb(0xa99bf2).WithAlpha(0.55f);
const Color RightTop = Color::Rgb(0xfff0a6), RightBottom = Color::Rgb(0xffb43d);
const Color WrongColor = Color::Rgb(0xf0709c);
const Color NowColor = Color::White().WithAlpha(0.75f);

}  // namespace

void GuideMelodyBars::Show(std::vector<Bar> bars) {
  if (bars == _bars) return;
  _bars = std::move(bars);
  Redraw();
}

void GuideMelodyBars::Draw(Painter& painter, const Zorvan::Rect& area) {
  const float thick = std::clamp(area.Height / 12, 8.f, 22.f);
  // A margin of one bar's thickness at top and bottom keeps the outermost notes inside. A height
  // of 240 gives bars of 20 and room for 200.
  const float room = area.Height - 2 * thick;
  painter.Push();
  painter.Clip(area);
  for (int line = 0; line < Lines; ++line)
    painter.Fill({area.X, area.Y + thick + room * line / (Lines - 1) - 1, area.Width, 2},
                 LineColor);
  const float now = area.X + area.Width / 2;
  const Bar* sung = nullptr;
  for (const Bar& bar : _bars) {
    // Half the area is one unit of time: at a width of 800, From 0.25 begins 100 right of the
    // middle. A bar for a single moment still gets the width of its thickness.
    const float width = std::max((bar.To - bar.From) * area.Width / 2, thick);
    const Zorvan::Rect place{now + bar.From * area.Width / 2,
                             area.Y + thick + (1 - bar.Height) * room - thick / 2, width, thick};
    if (bar.Kind == Look::Guide) {
      painter.Fill(place, GuideColor, thick / 2);
    } else if (bar.Kind == Look::Wrong) {
      painter.Fill(place.Grown(-thick / 6), WrongColor, thick / 3);
    } else {
      painter.Shadow(place, RightBottom.WithAlpha(0.6f), thick, thick / 2);
      painter.FillGradient(place, RightTop, RightBottom, thick / 2);
    }
    // Of the sung bars, the one that ends last sets the dot, and on a tie the earlier in the list.
    if (bar.Kind != Look::Guide && (!sung || bar.To > sung->To)) sung = &bar;
  }
  painter.Fill({now - 2, area.Y, 4, area.Height}, NowColor, 2);
  // Where the voice is just now.
  if (sung && sung->To > -0.12f) {
    const Vector2 voice{now, area.Y + thick + (1 - sung->Height) * room};
    painter.Circle(voice, thick * 0.95f, Color::White().WithAlpha(0.35f));
    painter.Circle(voice, thick * 0.6f, sung->Kind == Look::Right ? RightTop : WrongColor);
  }
  painter.Pop();
}

}  // namespace Zorvan
