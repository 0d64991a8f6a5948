/*
 * Holds a text with its style and measures or lays it out when somebody asks. Setters that affect
 * the layout go through Changed, which drops the cached sizes and layout and asks for a redraw.
 * Drawing and finding links share the one layout kept by Layout.
 */
#include "engine/ui/Text.h"

#include <cmath>

#include "engine/ui/Theme.h"

namespace Zorvan {

Text::Text() {
  const Theme& theme = Theme::Current();
  _style.Size = theme.BodySize;
  SetColor(theme.Ink);
}

void Text::Changed() {
  // No real size is negative, so -1 makes the next question measure again.
  _layoutSize = {-1, -1};
  _preferredWidth = -1;
  _preferredHeight = {-1, -1};
  Redraw();
}

void Text::SetText(std::string text) {
  if (text == _text) return;
  _text = std::move(text);
  Changed();
}

void Text::SetPlainText(std::string_view text) {
  // Decided by the style at the time of the call; a later SetStyle that changes RichText leaves
  // the stored text as it is.
  SetText(_style.RichText ? Plain(text) : std::string(text));
}

void Text::SetStyle(TextStyle style) {
  _style = std::move(style);
  Changed();
}

void Text::SetFontSize(float size) {
  if (size == _style.Size) return;
  _style.Size = size;
  Changed();
}

void Text::SetWeight(FontWeight weight) {
  if (weight == _style.Weight) return;
  _style.Weight = weight;
  Changed();
}

void Text::SetAlignment(HorizontalAlignment horizontal, VerticalAlignment vertical) {
  if (horizontal == _style.Horizontal && vertical == _style.Vertical) return;
  _style.Horizontal = horizontal;
  _style.Vertical = vertical;
  Changed();
}

void Text::SetVisibleCharacters(int count) {
  if (count == _visible) return;
  // The layout stays, since the count matters only in Draw; the characters already shown keep
  // their places while more appear.
  _visible = count;
  Redraw();
}

float Text::PreferredWidth() {
  if (_preferredWidth < 0) _preferredWidth = TextLayout::Measure(_text, _style).X;
  return _preferredWidth;
}

float Text::PreferredHeight(float width) {
  // Remembers one width. Asking for two widths in turn measures each time.
  if (_preferredHeight.X != width) {
    _preferredHeight = {width, TextLayout::Measure(_text, _style, width).Y};
  }
  return _preferredHeight.Y;
}

// Rounded up, so that a rectangle of just this size does not wrap the text by a hair.
float Text::PreferredSize(Axis axis) {
  return std::ceil(axis == Axis::Horizontal ? PreferredWidth() : PreferredHeight());
}

const TextLayout& Text::Layout() {
  const Vector2 size = Rect()->Size();
  // A resized rectangle is noticed here, without a call to Changed. The reference handed out shows
  // the new layout after a rebuild, so don't keep it or places taken from it across changes.
  if (size != _layoutSize) {
    _layout = TextLayout(_text, _style, size.X, size.Y);
    _layoutSize = size;
  }
  return _layout;
}

const std::string* Text::LinkAt(Vector2 screenPoint) {
  const std::optional<Vector2> point = Rect()->ToLocal(screenPoint);
  if (!point) return nullptr;
  const Zorvan::Rect area = Rect()->LocalRect();
  // Local Y grows upwards, the layout's Y downwards from the top: with the top at 50, a point at
  // 30 lies 20 down.
  return Layout().LinkAt({point->X - area.X, area.MaxY() - point->Y});
}

void Text::Draw(Painter& painter, const Zorvan::Rect& area) {
  Layout().Draw(painter, area.Min(), ShownColor(), _visible);
}

Zorvan::Rect Text::DrawnArea(const Zorvan::Rect& area) {
  return area.Union(Layout().Bounds()).Grown(_style.Size / 3);
}

}  // namespace Zorvan
