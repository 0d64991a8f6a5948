/*
 * Checks where the layout code puts rectangles, with numbers that can be worked out by hand: the
 * font has fixed widths, and Within() turns world rectangles into places inside the parent, y
 * down. The tests of groups and fitters change a component, run a frame with Step() and compare
 * the children's places. Others read with no frame between, because rectangles and preferred sizes
 * must be right as soon as something is set. Later assertions in a test build on the state that
 * the earlier ones left, so their order matters.
 */
#include "engine/text/Font.h"
#include "engine/ui/AspectRatioFitter.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutPass.h"
#include "engine/ui/Text.h"
#include "tests/engine/ui/UiTest.h"

namespace Zorvan {
namespace {

class LayoutTest : public UiTest {
 protected:
  // 20 a wide character, 10 a narrow one, lines 20 high.
  Text* AddText(SceneObject* parent, std::string words) {
    auto* text = CreateUi("Text", parent)->Add<Text>();
    TextStyle style;
    // Fixed widths make the expected sizes exact: at size 20, "abcdef" is 6 × 10 = 60 wide.
    style.Font = Font::FixedMetric();
    style.Size = 20;
    text->SetStyle(style);
    text->SetText(std::move(words));
    return text;
  }
  // From the parent's upper left, y down.
  static Rect Within(SceneObject* object) {
    const Rect own = RectTransform::Of(object)->WorldRect();
    const Rect outer = RectTransform::Of(object->Parent())->WorldRect();
    // World y grows upward, so the distance from the top is the difference of the two upper edges.
    // A child that sticks out above its parent gets a negative Y, as the EnvelopeParent case below
    // expects.
    return {own.X - outer.X, outer.MaxY() - own.MaxY(), own.Width, own.Height};
  }
};

TEST_F(LayoutTest, RectangleFollowsItsParentAndTheSceneObject) {
  SceneObject* outer = Place("Outer", {100, 200, 400, 300});
  SceneObject* inner = CreateUi("Inner", outer);
  auto* rect = RectTransform::Of(inner);
  rect->Stretch(10, 20, 30, 40);
  // The margins go left, top, right, bottom: x = 100 + 10, y = 200 + 40, width = 400 - 10 - 30,
  // height = 300 - 20 - 40. The offsets are measured from the parent's corners, so the upper right
  // one is negative.
  EXPECT_EQ(rect->WorldRect(), Rect(110, 240, 360, 240));
  EXPECT_EQ(rect->OffsetMin(), Vector2(10, 40));
  EXPECT_EQ(rect->OffsetMax(), Vector2(-30, -20));

  std::vector<Vector2> sizes;
  rect->OnSizeChanged().Subscribe([&](const Vector2& size) { sizes.push_back(size); });
  RectTransform::Of(outer)->SetSize({500, 300});
  RectTransform::Of(outer)->SetAnchoredPosition({0, 0});
  // One event for two changes: widening the parent makes the child 500 - 40 = 460 wide, while
  // moving the parent leaves the child's size alone and must not be told.
  EXPECT_EQ(sizes, std::vector<Vector2>{Vector2(460, 240)});
  EXPECT_EQ(rect->WorldRect(), Rect(10, 40, 460, 240));

  // A tween that moves the object moves the rectangle for good.
  inner->SetPosition(inner->Position() + Vector3{7, 5, 0});
  // The move turns the offsets into (17, 45) and (-23, -15), and the anchored position lies midway
  // between them. When the parent widens to 600, the new margins still hold: 600 - 17 - 23 = 560.
  EXPECT_EQ(rect->AnchoredPosition(), Vector2(-3, 15));
  RectTransform::Of(outer)->SetSize({600, 300});
  EXPECT_EQ(rect->WorldRect(), Rect(17, 45, 560, 240));

  SceneObject* chip = Place("Chip", {50, 60, 40, 40}, outer);
  const Rect before = RectTransform::Of(chip)->WorldRect();
  SceneObject* other = Place("Other", {300, 300, 100, 100});
  // By default a new parent leaves the object where it is seen. With false, as below, the anchored
  // position is kept instead, and the place on the screen may change.
  chip->SetParent(other);
  EXPECT_EQ(RectTransform::Of(chip)->WorldRect(), before);
  const Vector2 kept = RectTransform::Of(chip)->AnchoredPosition();
  chip->SetParent(outer, false);
  EXPECT_EQ(RectTransform::Of(chip)->AnchoredPosition(), kept);
}

TEST_F(LayoutTest, LockedRectangleKeepsItsPlaceButNotItsSize) {
  auto* rect = RectTransform::Of(Place("Panel", {10, 20, 100, 100}));
  rect->SetLocked(true);
  rect->SetAnchoredPosition({500, 500});
  rect->Owner()->SetLocalPosition({1, 1, 0});
  rect->SetSizeDelta({300, 50});
  // Both moves are ignored, the one through the rectangle and the one through the object. The new
  // size counts, and grows from the lower left corner, which stays at (10, 20).
  EXPECT_EQ(rect->WorldRect(), Rect(10, 20, 300, 50));
}

TEST_F(LayoutTest, CanvasFollowsTheScreen) {
  const auto* rect = RectTransform::Of(_canvas);
  const auto* canvas = _canvas->Get<Canvas>();
  Screen::Current().Resize(540, 1200);
  EXPECT_FLOAT_EQ(canvas->ScaleFactor(), 0.5f);
  // The canvas is 1080 units on the shorter side of the screen, 540 pixels here, so the scale is
  // 540 / 1080 = 0.5 and the long side has 1200 / 0.5 = 2400 units. Turning the screen swaps the
  // two.
  EXPECT_EQ(rect->Size(), Vector2(1080, 2400));
  EXPECT_EQ(rect->WorldRect(), Rect(0, 0, 540, 1200));
  Screen::Current().Turn(ScreenOrientation::LandscapeLeft);
  EXPECT_EQ(rect->Size(), Vector2(2400, 1080));
}

TEST_F(LayoutTest, ColumnStacksTextsAtTheirHeights) {
  SceneObject* card = Place("Card", {0, 0, 220, 10});
  auto* column = card->Add<VerticalLayoutGroup>();
  column->Padding = Padding(10, 20, 10, 30);
  column->Spacing = 5;
  card->Add<ContentSizeFitter>()->Vertical = SizeFit::Preferred;
  Text* first = AddText(card, "あいうえおかきくけこさし");  // 240 wide: two lines of 200
  SceneObject* icon = CreateUi("Icon", card);
  RectTransform::Of(icon)->SetSize({60, 40});
  // With no flexible width the icon keeps its 60, while the text is stretched to the column's 200.
  icon->Add<LayoutElement>()->FlexibleWidth = 0;
  SceneObject* hidden = CreateUi("Hidden", card);
  hidden->SetActive(false);
  Step();
  EXPECT_EQ(Within(first->Owner()), Rect(10, 20, 200, 40));
  EXPECT_EQ(Within(icon), Rect(10, 65, 60, 40));
  // Top padding 20, text 40, spacing 5, icon 40 and bottom padding 30 make 135. The hidden child
  // adds neither height nor a gap.
  EXPECT_EQ(RectTransform::Of(card)->Height(), 135);

  first->SetText("あ");
  column->Reverse = true;
  column->Alignment = ChildAlignment::UpperRight;
  // No frame is run here, so the changed text and order must show at once: 20 + 40 + 5 + 20 + 30 =
  // 115. The icon now comes first, and its right edge keeps the padding: 220 - 10 - 60 = 150.
  EXPECT_EQ(LayoutPass::PreferredHeight(RectTransform::Of(card)), 115);
  EXPECT_EQ(Within(icon), Rect(150, 20, 60, 40));
  EXPECT_EQ(Within(first->Owner()), Rect(10, 65, 200, 20));
}

TEST_F(LayoutTest, RowSharesItsRoom) {
  SceneObject* row = Place("Row", {0, 0, 300, 50});
  auto* group = row->Add<HorizontalLayoutGroup>();
  group->Spacing = 10;
  Text* text = AddText(row, "abcdef");  // 60 wide
  SceneObject* icon = CreateUi("Icon", row);
  RectTransform::Of(icon)->SetSize({50, 50});
  SceneObject* filler = CreateUi("Filler", row);
  RectTransform::Of(filler)->SetSize({20, 50});
  filler->Add<LayoutElement>()->FlexibleWidth = 1;
  Step();
  EXPECT_EQ(Within(text->Owner()).Width, 60);
  EXPECT_EQ(Within(icon), Rect(70, 0, 50, 50));
  // What the text, the icon and two gaps leave goes to the one flexible child: 300 - 60 - 50 - 20
  // = 170.
  EXPECT_EQ(Within(filler), Rect(130, 0, 170, 50));

  // Only the text gives way when room is short.
  text->SetText("a text that is much too long for this row");
  Step();
  // The text would like 41 × 10 = 410, more than the whole row, yet the icon keeps its width and
  // the filler still ends at the row's edge.
  EXPECT_EQ(Within(icon).Width, 50);
  EXPECT_EQ(Within(filler).MaxX(), 300);
}

TEST_F(LayoutTest, GridFillsFromItsCorner) {
  SceneObject* board = Place("Board", {0, 0, 250, 200});
  auto* grid = board->Add<GridLayoutGroup>();
  grid->CellSize = {70, 30};
  grid->Spacing = {10, 5};
  std::vector<SceneObject*> cells;
  // Five cells are enough to break the line in each case. Flexible fits three columns into 250, as
  // 3 × 70 + 2 × 10 = 230, so the fourth cell starts the second row. The fixed counts are left at
  // their default, which gives two columns or two rows here.
  for (int i = 0; i < 5; ++i) cells.push_back(CreateUi("Cell", board));

  struct Case {
    GridCorner Corner;
    Axis Start;
    GridConstraint Constraint;
    Rect Second, Fourth;
  };
  const Case cases[] = {
      {GridCorner::UpperLeft,
       Axis::Horizontal,
       GridConstraint::Flexible,
       {80, 0, 70, 30},
       {0, 35, 70, 30}},
      {GridCorner::UpperLeft,
       Axis::Horizontal,
       GridConstraint::FixedColumnCount,
       {80, 0, 70, 30},
       {80, 35, 70, 30}},
      {GridCorner::LowerRight,
       Axis::Horizontal,
       GridConstraint::FixedColumnCount,
       {0, 70, 70, 30},
       {0, 35, 70, 30}},
      {GridCorner::UpperLeft,
       Axis::Vertical,
       GridConstraint::FixedRowCount,
       {0, 35, 70, 30},
       {80, 35, 70, 30}},
  };
  // The second cell shows which way the filling runs, the fourth where it has wrapped. From the
  // lower right with two columns the block is three rows or 100 high, so the second cell lies at y
  // = 70 and the fourth one row up, at 35.
  for (const Case& each : cases) {
    grid->StartCorner = each.Corner;
    grid->StartAxis = each.Start;
    grid->Constraint = each.Constraint;
    Step();
    EXPECT_EQ(Within(cells[1]), each.Second);
    EXPECT_EQ(Within(cells[3]), each.Fourth);
  }
}

TEST_F(LayoutTest, AspectFitsOrCoversTheParent) {
  SceneObject* frame = Place("Frame", {0, 0, 400, 200});
  SceneObject* picture = CreateUi("Picture", frame);
  auto* fitter = picture->Add<AspectRatioFitter>();
  fitter->Ratio = 1;
  const std::pair<AspectMode, Rect> cases[] = {{AspectMode::FitInParent, {100, 0, 200, 200}},
                                               {AspectMode::EnvelopeParent, {0, -100, 400, 400}}};
  // For a square in 400 × 200, fitting takes the shorter side and centers it, x = (400 - 200) / 2.
  // Covering takes the longer one and sticks out by 100 above and below.
  for (const auto& [mode, expected] : cases) {
    fitter->Mode = mode;
    Step();
    EXPECT_EQ(Within(picture), expected);
  }
}

TEST_F(LayoutTest, TextKnowsItsSizeAtOnce) {
  Text* text = AddText(_canvas, "abcde");
  EXPECT_EQ(text->PreferredWidth(), 50);
  text->SetText("あいうえお");
  EXPECT_EQ(text->PreferredWidth(), 100);
  // A width of 60 holds three wide characters of 20, so five of them need two lines of 20.
  EXPECT_EQ(text->PreferredHeight(60), 40);
}

}  // namespace
}  // namespace Zorvan
