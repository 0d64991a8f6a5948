#pragma once

#include <string>

#include "engine/text/Plain.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/Graphic.h"

namespace Zorvan {

// Shows a text with tags. New texts have the theme's body look.
class Text : public Graphic {
 public:
  Text();

  const std::string& GetText() const { return _text; }
  void SetText(std::string text);
  // For what other people wrote: no tag in it has an effect. As a piece of a text, see Plain.
  void SetPlainText(std::string_view text);

  const TextStyle& Style() const { return _style; }
  void SetStyle(TextStyle style);
  void SetFontSize(float size);
  void SetWeight(FontWeight weight);
  void SetAlignment(HorizontalAlignment horizontal,
                    VerticalAlignment vertical = VerticalAlignment::Middle);
  // Shows only the first characters, for texts that appear bit by bit.
  void SetVisibleCharacters(int count);

  // What the text wants, right after it was set: on one line, and for the rectangle's width.
  float PreferredWidth();
  float PreferredHeight() { return PreferredHeight(Rect()->Width()); }
  float PreferredHeight(float width);

  // The text as it lies in the rectangle: lines, and a place for each character.
  const TextLayout& Layout();
  // The id of the link under a screen point, or none.
  const std::string* LinkAt(Vector2 screenPoint);

  void Draw(Painter& painter, const Zorvan::Rect& area) override;
  Zorvan::Rect DrawnArea(const Zorvan::Rect& area) override;
  bool DrawsNothing() const override { return _text.empty(); }
  float PreferredSize(Axis axis) override;

 private:
  void Changed();

  std::string _text;
  TextStyle _style;
  int _visible = TextStyle::All;

  TextLayout _layout;
  Vector2 _layoutSize{-1, -1};
  float _preferredWidth = -1;
  Vector2 _preferredHeight{-1, -1};  // for a width
};

}  // namespace Zorvan
