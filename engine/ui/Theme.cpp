/*
 * Supplies the app's shared look and applies it to texts, buttons and cards. The Style methods
 * pick sizes and colours from Current by role or style, then set them on the part in one go. They
 * set values once and don't follow the theme: a part styled before a theme value changed needs
 * another call.
 */
#include "engine/ui/Theme.h"

#include "engine/core/AppStatic.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

Theme& Theme::Current() {
  static AppStatic<Theme> theme;
  return *theme;
}

void Theme::Style(Text* text, TextRole role) {
  const Theme& theme = Current();
  // Works on a copy of the present style, so fields not set here, such as the alignment, survive.
  TextStyle style = text->Style();
  // Reset before the switch, so that a former Title turned into Body doesn't stay bold.
  style.Weight = FontWeight::Regular;
  style.LineSpacing = 0;
  Color color = theme.Ink;
  switch (role) {
    case TextRole::Title:
      style.Size = theme.TitleSize;
      style.Weight = FontWeight::Bold;
      break;
    case TextRole::Heading:
      style.Size = theme.HeadingSize;
      style.Weight = FontWeight::Bold;
      break;
    case TextRole::Body:
      style.Size = theme.BodySize;
      break;
    case TextRole::Label:
      style.Size = theme.LabelSize;
      style.Weight = FontWeight::Bold;
      break;
    case TextRole::Caption:
      style.Size = theme.CaptionSize;
      color = theme.InkSoft;
      break;
  }
  // One call for the whole style, so the text drops its cached layout once instead of once per
  // field.
  text->SetStyle(std::move(style));
  text->SetColor(color);
}

void Theme::Style(Button* button, ButtonStyle style) {
  const Theme& theme = Current();
  Color ground = theme.Accent;
  Color words = theme.OnAccent;
  switch (style) {
    case ButtonStyle::Primary:
      break;
    case ButtonStyle::Secondary:
      ground = theme.AccentPale;
      words = theme.Accent;
      break;
    case ButtonStyle::Quiet:
      // Transparent, but still set, so that it replaces the ground of an earlier style.
      ground = theme.Surface.WithAlpha(0);
      words = theme.Accent;
      break;
    case ButtonStyle::Danger:
      ground = theme.Danger;
      // The words keep OnAccent from above, as with Primary.
      break;
    case ButtonStyle::Icon:
      ground = theme.Surface;
      words = theme.Ink;
      break;
  }
  auto* rect = RectTransform::Of(button->Owner());
  const bool isIcon = style == ButtonStyle::Icon;
  // One that fills its parent goes on doing so.
  if (isIcon && rect->AnchorMin() == rect->AnchorMax()) {
    // Equal anchors mean a fixed size, so the icon button becomes a square of 112.
    rect->SetSize({theme.ControlHeight, theme.ControlHeight});
  }
  if (auto* image = button->Get<Image>()) {
    image->SetColor(ground);
    // Half the height makes the ends round: 56 for an icon button of 112. Others use their given
    // height, so set the size before styling.
    image->SetCorners((isIcon ? theme.ControlHeight : rect->GivenSize().Y) / 2);
    const bool floats = style == ButtonStyle::Primary || isIcon;
    // The empty shadow takes away one left by an earlier style.
    image->SetShadow(floats ? ImageShadow{theme.Shadow, 24, {0, -8}} : ImageShadow{});
  }
  if (Text* label = button->Label()) {
    TextStyle text = label->Style();
    text.Size = theme.LabelSize;
    text.Weight = FontWeight::Bold;
    text.Horizontal = HorizontalAlignment::Center;
    text.Vertical = VerticalAlignment::Middle;
    // A long label shrinks, down to a size that can still be read.
    text.AutoSize = true;
    // With a label size of 40 the text shrinks to 24 at the least.
    text.MinSize = theme.LabelSize * 0.6f;
    label->SetStyle(std::move(text));
    label->SetColor(words);
  }
  // Found by this exact name; the icon takes the colour of the words, so both change together.
  if (const SceneObject* icon = button->Owner()->FindChild("Icon")) {
    if (auto* image = icon->Get<Image>()) image->SetColor(words);
  }
}

void Theme::StyleCard(Image* image) {
  const Theme& theme = Current();
  image->SetColor(theme.Surface);
  image->SetCorners(theme.CornerLarge);
  image->SetShadow({theme.Shadow, 48, {0, -16}});
}

}  // namespace Zorvan
