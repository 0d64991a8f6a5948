/*
 * Paints a message as a picture: paper, two frames, then the text. The text is tagged for vertical
 * setting, laid out as ordinary lines and turned by a quarter, so that lines become columns.
 */
#include "app/live/flowerstand/FlowerStandMessageBoardRenderer.h"

#include <algorithm>

#include "app/api/ops/item/ItemDetailsExtensions.h"
#include "app/live/flowerstand/VericalTextUtil.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/text/TextLayout.h"

namespace Zorvan::UI {

namespace {

// In pixels, as the board stands.
constexpr int BoardWidth = 640, BoardHeight = 880;
constexpr float Margin = 56;
// Sizes before the turn: a line is as long as the board is high inside its margins, 880 - 112 =
// 768, and the lines together have 640 - 112 = 528.
constexpr float Across = BoardWidth - 2 * Margin, Down = BoardHeight - 2 * Margin;

const Color Paper = Color::Rgb(0xfffaf0), Rim = Color::Rgb(0xe8607c), Gold = Color::Rgb(0xe9c46a);
const Color Ink = Color::Rgb(0x33202a);

TextStyle StyleOf(const GiftMessageInfo& info) {
  TextStyle style{.Size = static_cast<float>(std::clamp(info.FontSize, 8, 400)),
                  .Weight = FontWeight::Bold};
  // Crossed over, because a line runs down the board: the vertical choice places the text along
  // its line, the horizontal one places the lines.
  style.Horizontal = ToHorizontalAlignment(info.VerticalAlign);
  style.Vertical = ToVerticalAlignment(info.Align);
  return style;
}

}  // namespace

std::shared_ptr<Texture> FlowerStandMessageBoardRenderer::GetMessageBoardTexture(
    const GiftMessageInfo& giftMessageInfo) const {
  Painter painter(BoardWidth, BoardHeight);
  painter.Clear(Paper);
  painter.Stroke({14, 14, BoardWidth - 28, BoardHeight - 28}, Rim, 10);
  painter.Stroke({30, 30, BoardWidth - 60, BoardHeight - 60}, Gold, 3);

  const std::string text = VericalTextUtil::GetVerticalText(giftMessageInfo.Text.View());
  TextStyle style = StyleOf(giftMessageInfo);
  TextLayout layout(text, style, Down, Across);
  // More columns than the board has room for stick out at both sides alike.
  if (layout.PreferredHeight() > Across && style.Vertical != VerticalAlignment::Geometry) {
    style.Vertical = VerticalAlignment::Geometry;
    layout = TextLayout(text, style, Down, Across);
  }
  // The origin goes to the top right inner corner, (584, 56), before the turn, so the first line
  // becomes the rightmost column.
  painter.Translate({BoardWidth - Margin, Margin});
  painter.Rotate(-90);
  layout.Draw(painter, {}, Ink);
  return painter.ToTexture();
}

}  // namespace Zorvan::UI
