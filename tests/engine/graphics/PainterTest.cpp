/*
 * Draws on a small in-memory canvas and compares single packed pixels with the expected colours.
 * Each test gets a fresh fixture painter, and the expectation of 0 for untouched pixels relies on
 * its canvas starting empty. Canvas rows run downwards while texture rows run upwards, so a
 * texture's lower left corner shows up at a large y.
 */
#include <gtest/gtest.h>

#include "engine/graphics/Icons.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Sprite.h"

namespace Zorvan {
namespace {

constexpr Color Red{1, 0, 0}, Green{0, 1, 0}, Blue{0, 0, 1};

class PainterTest : public testing::Test {
 protected:
  // Rows lie one after another from the top, and a pixel reads as 0xAARRGGBB: opaque blue is
  // 0xFF0000FF. There is no range check, so x and y must lie on the canvas.
  std::uint32_t At(int x, int y) const { return _painter.Pixels()[y * _painter.Width() + x]; }

  /// A texture whose corners are red, blue, green and white from the lower left, clockwise, with
  /// black between.
  static std::shared_ptr<Texture> Cornered() {
    // Four corners of 2 × 2 pixels on a 6 × 6 texture leave a black cross two pixels wide, which
    // gives the sliced sprite a middle of another colour to stretch.
    auto texture = std::make_shared<Texture>(6, 6, Color32{0, 0, 0, 255});
    const auto corner = [&](int x, int y, Color color) {
      texture->SetPixels(x, y, 2, 2, std::vector<Color32>(4, color.To32()));
    };
    corner(0, 0, Red);
    corner(0, 4, Blue);
    corner(4, 4, Green);
    corner(4, 0, Color::White());
    return texture;
  }

  Painter _painter{60, 40};
};

// Every kind of drawing gets a rectangle as large as the canvas, so the clip alone can keep the
// outside blue. The clip covers x 10 to 29 and y 10 to 19.
TEST_F(PainterTest, TouchesNothingOutsideTheClip) {
  const auto texture = Cornered();
  _painter.Clear(Blue);
  _painter.Push();
  _painter.Clip({10, 10, 20, 10});
  // Clearing has to obey the clip too, or the blue around it would be lost here.
  _painter.Clear();
  _painter.Fill({0, 0, 60, 40}, Red);
  _painter.Shadow({0, 0, 60, 40}, Color::Black(), 8);
  _painter.Draw(*texture, {0, 0, 60, 40});
  _painter.DrawIcon("close", {0, 0, 60, 40}, Green);
  _painter.BeginGroup();
  _painter.FillGradient({0, 0, 60, 40}, Red, Green, 5);
  _painter.EndGroup(0.5f);
  _painter.Pop();
  for (int y = 0; y < 40; ++y) {
    for (int x = 0; x < 60; ++x) {
      const bool isInside = x >= 10 && x < 30 && y >= 10 && y < 20;
      // One comparison checks both sides: outside must still be blue, and inside must have
      // changed. ASSERT stops at the first wrong pixel instead of reporting up to 2400.
      ASSERT_EQ(At(x, y) == 0xFF0000FF, !isInside) << x << ", " << y;
    }
  }
}

TEST_F(PainterTest, ShowsAThinLineWhereverItLies) {
  _painter.Scale({0.4f, 0.4f});
  // Scaled by 0.4, each piece is 4 pixels wide but only 0.8 high, and it starts 0.12 lower than
  // the one before. For i = 5 it spans y 8.6 to 9.4 and touches no pixel centre, so filling by
  // centres alone would leave a gap there.
  for (int i = 0; i < 10; ++i) _painter.Fill({i * 10.f, 20 + i * 0.3f, 10, 2}, Red);
  // x = 2, 6, ... 38 looks at the middle of each of the ten pieces, away from their ends.
  for (int x = 2; x < 40; x += 4) {
    int drawn = 0;
    for (int y = 0; y < 40; ++y) drawn += At(x, y) != 0;
    EXPECT_EQ(drawn, 1) << x;
  }
}

TEST_F(PainterTest, KeepsASpritesBorderWhenStretched) {
  // With a border of 2 on each side, the corners stay 2 × 2 pixels while the black middle grows
  // from 2 × 2 to 36 × 16.
  const Sprite sprite(Cornered(), {0, 0, 6, 6}, {}, {2, 2, 2, 2});
  _painter.Draw(sprite, {10, 10, 40, 20}, Color::White(), SpriteStretch::Sliced);
  EXPECT_EQ(At(10, 29), 0xFFFF0000) << "lower left";
  EXPECT_EQ(At(11, 28), 0xFFFF0000);
  EXPECT_EQ(At(10, 10), 0xFF0000FF) << "upper left";
  EXPECT_EQ(At(49, 10), 0xFF00FF00);
  EXPECT_EQ(At(49, 29), 0xFFFFFFFF);
  // These points lie on the edges and in the middle. (12, 10) and (10, 12) come directly after the
  // upper left corner and (47, 27) directly before the lower right one, so a corner that was
  // stretched as well would cover them.
  for (const auto [x, y] : {std::pair{12, 10}, {30, 29}, {10, 12}, {30, 20}, {47, 27}}) {
    EXPECT_EQ(At(x, y), 0xFF000000) << x << ", " << y;
  }
  EXPECT_EQ(At(9, 20), 0u);
  EXPECT_EQ(At(50, 20), 0u);
}

TEST_F(PainterTest, TintsAndFillsPictures) {
  const auto grey = std::make_shared<Texture>(4, 4, Color32{128, 128, 128, 255});
  const Sprite sprite(grey);
  const ImageFill half{ImageFill::Direction::LeftToRight, 0.5f};
  _painter.Draw(sprite, {0, 0, 20, 20}, Red, SpriteStretch::Simple, half);
  // The tint multiplies each channel: 128 times red (1, 0, 0) leaves 128, 0, 0, which is 0x80 in
  // the red byte.
  EXPECT_EQ(At(5, 5), 0xFF800000);
  EXPECT_EQ(At(15, 5), 0u);
  // A quarter of the circle around (30, 10) covers the upper right part of the square. The points
  // checked lie in that part and in its two neighbours.
  const ImageFill quarter{ImageFill::Direction::Radial, 0.25f};
  _painter.Draw(sprite, {20, 0, 20, 20}, Color::White(), SpriteStretch::Simple, quarter);
  EXPECT_EQ(At(36, 3), 0xFF808080) << "clockwise from the top";
  EXPECT_EQ(At(24, 3), 0u);
  EXPECT_EQ(At(36, 16), 0u);
  grey->SetPixels(0, 0, 4, 4, std::vector<Color32>(16, Color32{0, 255, 0, 255}));
  _painter.Draw(*grey, {0, 0, 20, 20});
  EXPECT_EQ(At(5, 5), 0xFF00FF00) << "a changed texture shows its new pixels";
  grey->Destroy();
  // The sprite still refers to the destroyed texture. Drawing it must leave the green from before,
  // without a red area in its place.
  _painter.Draw(sprite, {0, 0, 20, 20}, Red);
  EXPECT_EQ(At(5, 5), 0xFF00FF00);
}

TEST_F(PainterTest, FadesGroupsAsOnePicture) {
  _painter.Clear(Color::White());
  _painter.Push();
  // The fade is set before the group begins and so applies once to the finished group. If each
  // fill were faded alone, red and then blue over white would give red 128 but green 64.
  _painter.Fade(0.5f);
  _painter.BeginGroup();
  _painter.Fill({0, 0, 20, 20}, Red);
  _painter.Fill({0, 0, 10, 20}, Blue);
  _painter.EndGroup(1);
  _painter.Pop();
  const auto red = At(5, 5) >> 16 & 255, green = At(5, 5) >> 8 & 255;
  EXPECT_EQ(red, green) << "no red shines through the blue";
  EXPECT_NEAR(red, 128, 1);
  _painter.Fill({30, 0, 10, 10}, Red);
  EXPECT_EQ(At(35, 5), 0xFFFF0000) << "Pop ends the fade";
}

TEST_F(PainterTest, TurnsCounterClockwise) {
  // Moving first makes (30, 20) the point to turn around. The bar from x 0 to 15 then reaches up
  // from y 20 to y 5; unturned it would cover (40, 20).
  _painter.Translate({30, 20});
  _painter.Rotate(90);
  _painter.Fill({0, -2, 15, 4}, Red);
  EXPECT_EQ(At(30, 8), 0xFFFF0000) << "what pointed right points up";
  EXPECT_EQ(At(40, 20), 0u);
}

TEST_F(PainterTest, TrianglesMeetWithoutSeam) {
  // The two triangles share the diagonal and run round in opposite directions, so neither
  // direction may be left out. A gap along the diagonal would show as a pixel that isn't fully
  // red.
  const Vertex corners[] = {{{5, 5}, Red, {}}, {{45, 5}, Red, {}}, {{45, 35}, Red, {}},
                            {{5, 5}, Red, {}}, {{5, 35}, Red, {}}, {{45, 35}, Red, {}}};
  _painter.Triangles(corners);
  for (int y = 5; y < 35; ++y) {
    for (int x = 5; x < 45; ++x) ASSERT_EQ(At(x, y), 0xFFFF0000) << x << ", " << y;
  }
  EXPECT_EQ(At(4, 20), 0u);
  const auto texture = Cornered();
  // Texture coordinates count from the lower left, so (0, 0) belongs to the canvas corner (0, 40).
  // At (1, 8) the height in the texture is about 0.79, within the upper third where the blue
  // corner lies.
  const Vertex shown[] = {{{0, 40}, Color::White(), {0, 0}},
                          {{0, 0}, Color::White(), {0, 1}},
                          {{60, 40}, Color::White(), {1, 0}}};
  _painter.Triangles(shown, texture.get());
  EXPECT_EQ(At(1, 38), 0xFFFF0000) << "the texture's lower left";
  EXPECT_EQ(At(1, 8), 0xFF0000FF);
}

TEST_F(PainterTest, DrawsEveryIcon) {
  for (const auto& icon : AllIcons()) {
    // A new painter for each icon keeps the pixels of earlier icons out of the count.
    Painter painter(48, 48);
    EXPECT_TRUE(painter.DrawIcon(icon.Name, {0, 0, 48, 48}, Red));
    int shown = 0;
    for (int i = 0; i < 48 * 48; ++i) shown += painter.Pixels()[i] != 0;
    EXPECT_GT(shown, 60) << icon.Name;
  }
  EXPECT_FALSE(_painter.DrawIcon("no such icon", {0, 0, 9, 9}, Red));
}

}  // namespace
}  // namespace Zorvan
