#pragma once

#include "engine/graphics/Color.h"
#include "engine/ui/LayoutGroup.h"

namespace Zorvan {

class Button;
class Image;
class Text;

enum class ButtonStyle {
  Primary,    // the one thing to do here
  Secondary,  // soft accent on a pale ground
  Quiet,      // words only
  Danger,
  Icon  // a round button for an icon
};

enum class TextRole { Title, Heading, Body, Label, Caption };

// The app's look, in one place. Sizes are units of a canvas 1080 wide.
struct Theme {
  static Theme& Current();

  Color Accent = Color::Rgb(0x6c5ce7);
  Color AccentBright = Color::Rgb(0x8b7cf8);
  Color AccentPale = Color::Rgb(0xeeebfe);
  Color OnAccent = Color::White();
  Color Background = Color::Rgb(0xf4f4fa);
  Color Surface = Color::White();
  Color Line = Color::Rgb(0xdfdfea);
  Color Ink = Color::Rgb(0x22213a);
  Color InkSoft = Color::Rgb(0x67667f);
  Color Danger = Color::Rgb(0xd93a5b);
  Color Success = Color::Rgb(0x14946a);
  Color Shade = Color(0.10f, 0.09f, 0.20f, 0.5f);  // behind dialogs
  Color Shadow = Color(0.16f, 0.13f, 0.38f, 0.18f);

  float CornerSmall = 16;
  float Corner = 28;
  float CornerLarge = 48;

  float SpaceSmall = 12;
  float Space = 24;
  float SpaceLarge = 48;

  float TitleSize = 60;
  float HeadingSize = 46;
  float BodySize = 38;
  float LabelSize = 40;
  float CaptionSize = 30;

  float ControlHeight = 112;
  float IconSize = 56;

  float PressScale = 0.96f;
  double PressSeconds = 0.1;
  double OpenSeconds = 0.25;
  double CloseSeconds = 0.18;

  // Looks for single parts.
  static void Style(Text* text, TextRole role);
  static void Style(Button* button, ButtonStyle style);
  // A white sheet with round corners and a soft shadow.
  static void StyleCard(Image* image);
};

}  // namespace Zorvan
