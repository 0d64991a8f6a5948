#include "app/core/unused/TextureExtensions.h"
#include "app/core/util/GraphicExtensions.h"
#include "app/core/util/RectTransformExtensions.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/RawImage.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

using enum RectTransformAnchor;

class UiExtensionsTest : public AppTest {
 protected:
  UiExtensionsTest() { _parent->SetSizeDelta({400, 300}); }

  RectTransform* _parent = CreateUi("parent")->Get<RectTransform>();
  RectTransform* _rect = CreateUi("rect", _parent->Owner())->Get<RectTransform>();
};

TEST_F(UiExtensionsTest, AnchorsAreSetAndReadBack) {
  const struct {
    RectTransformAnchor Set;
    Vector2 Min, Max;
    RectTransformAnchor Read;
  } cases[] = {{TopLeft, {0, 1}, {0, 1}, TopLeft},
               {BottomRight, {1, 0}, {1, 0}, BottomRight},
               {HorizontalStretchTop, {0, 1}, {1, 1}, HorizontalStretchTop},
               {StretchAll, {0, 0}, {1, 1}, StretchAll},
               {None, {0.5f, 0.5f}, {0.5f, 0.5f}, MiddleCenter},
               {Left | Right, {0, 0.5f}, {0, 0.5f}, MiddleLeft}};
  _rect->SetAnchoredPosition({5, 6});
  for (const auto& [set, min, max, read] : cases) {
    RectTransformExtensions::SetAnchor(*_rect, set);
    EXPECT_EQ(_rect->AnchorMin(), min) << static_cast<int>(set);
    EXPECT_EQ(_rect->AnchorMax(), max) << static_cast<int>(set);
    EXPECT_EQ(RectTransformAnchorExtensions::FromAnchorVector(*_rect), read);
    EXPECT_EQ(_rect->AnchoredPosition(), (Vector2{5, 6}));
    EXPECT_EQ(_rect->SizeDelta(), (Vector2{100, 100}));
  }
  _rect->SetAnchors({0.25f, 0}, {0.25f, 1});
  EXPECT_EQ(RectTransformAnchorExtensions::FromAnchorVector(*_rect), VerticalStretch);
}

TEST_F(UiExtensionsTest, WaitsForWidthAndHeight) {
  EXPECT_FALSE(RectTransformUtils::WaitForDimensionPreparedAsync(_rect).IsPending());
  _rect->SetSizeDelta({0, 0});
  const Task<> wait = RectTransformUtils::WaitForDimensionPreparedAsync(_rect);
  _rect->SetSizeDelta({10, 0});
  EXPECT_TRUE(wait.IsPending());
  _rect->SetSizeDelta({10, 10});
  EXPECT_EQ(wait.Status(), TaskStatus::Succeeded);
}

TEST_F(UiExtensionsTest, FitsAPictureIntoABoxWhateverItsAnchors) {
  auto* image = _rect->Owner()->Add<RawImage>();
  image->SetTexture(std::make_shared<Texture>(200, 100));
  for (const RectTransformAnchor anchor : {MiddleCenter, StretchAll}) {
    RectTransformExtensions::SetAnchor(*_rect, anchor);
    RawImageExtensions::FixAspect(*image, {100, 100});
    EXPECT_EQ(_rect->Size(), (Vector2{100, 50}));
  }
}

TEST_F(UiExtensionsTest, ChangesTheAlphaAfterTheDelay) {
  auto* image = _rect->Owner()->Add<RawImage>();
  CancelSource cancel;
  const Task<> late = GraphicExtensions::SetAlphaAsync(image, 0.5f, 2, cancel.Token());
  GraphicExtensions::SetAlphaAsync(image, -0.2f, 1, {}).Forget();
  Step(1.1);
  EXPECT_EQ(image->GetColor().A, 0);
  cancel.Cancel();
  Step(1);
  EXPECT_EQ(late.Status(), TaskStatus::Canceled);
  EXPECT_EQ(image->GetColor().A, 0);
}

TEST(TextureExtensionsTest, CutsTheMiddleAndBrightens) {
  Texture texture(300, 200);
  texture.SetPixel(100, 0, {55, 0, 255, 7});
  const auto middle = TextureExtensions::GetCenterClippedTexture(texture, 100, 300);
  EXPECT_EQ(middle->Width(), 100);
  EXPECT_EQ(middle->Height(), 200);
  EXPECT_EQ(middle->GetPixel(0, 0), (Color32{55, 0, 255, 7}));
  TextureExtensions::LinearToGamma(*middle);
  EXPECT_EQ(middle->GetPixel(0, 0), (Color32{128, 0, 255, 7}));
}

}  // namespace
}  // namespace Zorvan
