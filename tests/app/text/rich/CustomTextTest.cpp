/*
 * Measures how a picture inside a text widens it, comparing the same text without an atlas, with
 * one that has the picture, and with one that finds nothing.
 */
#include "app/ui/rich/CustomText.h"

#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/Canvas.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

class CustomTextTest : public AppTest {};

TEST_F(CustomTextTest, EachTextHasPicturesOfItsOwnAsHighAsItsLetters) {
  SceneObject* canvas = Canvas::Create("screen")->Owner();
  const auto widthWith = [&](const CustomText::IconAtlas& atlas) {
    auto* text = CreateUi("text", canvas)->Add<CustomText>();
    text->SetFontSize(30);
    text->SetCustomText("a<emoji>wide</emoji>b");
    if (atlas) text->SetIconAtlas(atlas);
    EXPECT_EQ(text->GetPlainText(), "a　b");
    return text->PreferredWidth();
  };
  const auto wide = std::make_shared<Sprite>(std::make_shared<Texture>(200, 100));
  const float bare = widthWith(nullptr);
  // At font size 30 the 200 by 100 picture becomes 60 by 30, hence 60 more, with 8 to spare for
  // spacing.
  EXPECT_NEAR(widthWith([&](std::string_view name) { return name == "wide" ? wide : nullptr; }),
              bare + 60, 8);
  EXPECT_EQ(widthWith([](std::string_view) { return nullptr; }), bare);
}

}  // namespace
}  // namespace Zorvan
