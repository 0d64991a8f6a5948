/*
 * Draws a photo with its caption as an instant photo or a poster and writes it as a PNG to the
 * cache. CombineTexturesAsync picks the frame; both frames use DrawPhoto and DrawCaption, and only
 * the poster has its text outlined, as it lies on the photo itself. Drawing is finished before the
 * encoding goes to a worker, and the file is written after that.
 */
#include "app/assets/textures/TextureCombiner.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/core/Tasks.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"
#include "engine/text/Plain.h"
#include "engine/text/TextLayout.h"

namespace Zorvan {

namespace {

// In pixels.
constexpr float PhotoWidth = 740, PhotoHeight = 1042;
constexpr float Border = 48, CaptionHeight = 200;

// The whole photo fills the area; what sticks out at two sides is cut off.
void DrawPhoto(Painter& painter, const Texture& photo, const Rect& area) {
  const float width = static_cast<float>(photo.Width()),
              height = static_cast<float>(photo.Height());
  // The larger scale leaves no gap. A photo of 1000 by 1042 in an area of 740 by 1042 gives 0.74
  // and 1, so 1 is used and 130 pixels are cut off at the left and right.
  const float scale = std::max(area.Width / width, area.Height / height);
  const float shownWidth = area.Width / scale, shownHeight = area.Height / scale;
  painter.Draw(photo,
               {(width - shownWidth) / 2, (height - shownHeight) / 2, shownWidth, shownHeight},
               area, Color::White());
}

void DrawLine(Painter& painter, const std::string& text, const Rect& area, float size,
              const Color& color, HorizontalAlignment side, bool isOutlined) {
  const TextStyle style{.Size = size,
                        .Weight = FontWeight::Bold,
                        .Horizontal = side,
                        .Vertical = VerticalAlignment::Middle,
                        .Wrap = false,
                        .AutoSize = true};
  if (isOutlined) {
    // Takes the markup out, so that a colour tag can't override the white of the outline.
    const TextLayout outline(Plain(TextLayout::PlainText(text)), style, area.Width, area.Height);
    // Follows the size that the layout arrived at, so text that was shrunk to fit gets a thinner
    // outline; at 52 it is about 3.7 pixels.
    const float width = outline.FontSize() / 14;
    // Eight white copies, 45 degrees apart, form the outline. They go first because the text must
    // lie on top.
    for (int eighth = 0; eighth < 8; ++eighth) {
      const float turn = eighth * std::numbers::pi_v<float> / 4;
      outline.Draw(painter, {area.X + width * std::cos(turn), area.Y + width * std::sin(turn)},
                   Color::White());
    }
  }
  TextLayout(text, style, area.Width, area.Height).Draw(painter, {area.X, area.Y}, color);
}

void DrawCaption(Painter& painter, const PhotoCaption& caption, const Rect& area, bool isOutlined) {
  const Color ink = Color::Rgb(0x333333);
  // The performer's name has the upper row to itself; the lower one is split 70 to 30. At a width
  // of 740 the user's name gets 518 and the date 222.
  const float row = area.Height / 2, date = area.Width * 0.3f, name = area.Width - date;
  DrawLine(painter, caption.DistributorName, {area.X, area.Y, area.Width, row}, 52, ink,
           HorizontalAlignment::Left, isOutlined);
  DrawLine(painter, Plain(caption.UserName), {area.X, area.Y + row, name, row}, 36, ink,
           HorizontalAlignment::Left, isOutlined);
  DrawLine(painter, caption.ShootingDate, {area.X + name, area.Y + row, date, row}, 36, ink,
           HorizontalAlignment::Right, isOutlined);
}

std::shared_ptr<Texture> DrawCheki(const Texture& photo, const PhotoCaption& caption) {
  // Comes to 836 by 1290: the border on three sides and the taller caption strip below.
  Painter painter(PhotoWidth + 2 * Border, PhotoHeight + Border + CaptionHeight);
  painter.Clear(Color::Rgb(0xFCFBF7));
  DrawPhoto(painter, photo, {Border, Border, PhotoWidth, PhotoHeight});
  painter.Stroke({Border, Border, PhotoWidth, PhotoHeight}, Color::Black().WithAlpha(0.15f), 2);
  // Starts 16 below the photo, at 1106, and is 160 high, which leaves 24 free at the bottom.
  DrawCaption(painter, caption, {Border, Border + PhotoHeight + 16, PhotoWidth, CaptionHeight - 40},
              false);
  return painter.ToTexture();
}

std::shared_ptr<Texture> DrawPoster(const Texture& photo, const PhotoCaption& caption) {
  Painter painter(PhotoWidth, PhotoHeight);
  DrawPhoto(painter, photo, {0, 0, PhotoWidth, PhotoHeight});
  DrawCaption(painter, caption, {32, PhotoHeight - 180, PhotoWidth - 64, 160}, true);
  return painter.ToTexture();
}

}  // namespace

Task<> TextureCombiner::CombineTexturesAsync(std::string filePath, std::shared_ptr<Texture> photo,
                                             PhotoCaption caption, Frame frame) {
  const std::shared_ptr<Texture> picture =
      frame == Frame::Poster ? DrawPoster(*photo, caption) : DrawCheki(*photo, caption);
  // The lambda holds the picture by shared pointer, so it lives until the worker is done.
  const std::string png = co_await OnWorker([picture] { return picture->EncodePng(); });
  Platform::Current().Cache().Write(filePath, png);
}

std::string TextureCombiner::GetRichTextString(const std::string& text,
                                               const std::string& colorCode) {
  // The code comes without its hash sign, which is added here. Only the name goes through Plain,
  // so the tags round it keep working as markup.
  return "<color=#" + colorCode + ">" + Plain(text) + "</color>";
}

}  // namespace Zorvan
