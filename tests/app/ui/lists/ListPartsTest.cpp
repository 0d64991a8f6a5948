/*
 * Checks small helpers for lists: a source of pages, a grid with unusual cell orders, a fading
 * scroll bar, a running line, a text with a height limit and a list held still by its buttons. The
 * widgets are built in code below one canvas, time moves on with Step, and results are read from
 * positions, flags or alpha. The page source is tested without widgets.
 */
#include "app/ui/lists/GridLayoutAutoConstraint.h"
#include "app/ui/lists/GridLayoutGroupExtend.h"
#include "app/ui/lists/PageDataProvider.h"
#include "app/ui/lists/Pager.h"
#include "app/ui/lists/ScrollableTextController.h"
#include "app/ui/lists/ScrollbarFadeController.h"
#include "app/ui/unused/BanSrollController.h"
#include "app/ui/unused/TextScroller.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/LayoutPass.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Scrollbar.h"
#include "engine/ui/Text.h"
#include "tests/support/AppTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

class ListPartsTest : public AppTest {
 protected:
  SceneObject* Screen = Canvas::Create("Screen")->Owner();
};

TEST_F(ListPartsTest, PagesComeUntilOneIsNotFull) {
  int stored = 45;
  bool fails = false;
  std::vector<int> offsets;
  // The loader reads stored and fails by reference, so the test can change the server between
  // requests. The clamp gives 45 - 40 = 5 rows at offset 40, and none instead of a negative count
  // beyond the end.
  PageDataProvider<int> pages(20, [&](int size, int offset, CancelToken) -> Task<std::vector<int>> {
    offsets.push_back(offset);
    if (fails) throw std::runtime_error("no network");
    co_return std::vector<int>(std::clamp(stored - offset, 0, size));
  });
  fails = true;
  EXPECT_THROW(pages.RequestAsync().Result(), std::runtime_error);
  fails = false;
  EXPECT_EQ(pages.RequestAsync().Result().size(), 20u);
  EXPECT_EQ(pages.RequestAsync().Result().size(), 20u);
  EXPECT_FALSE(pages.IsFinished());
  EXPECT_EQ(pages.RequestAsync().Result().size(), 5u);
  EXPECT_TRUE(pages.IsFinished());
  EXPECT_THROW(pages.RequestAsync().Result(), Canceled);
  EXPECT_FALSE(pages.IsRequesting());
  // The failed request didn't move the offset on, so 0 comes twice. The canceled one after the
  // short page didn't reach the loader.
  EXPECT_EQ(offsets, (std::vector<int>{0, 0, 20, 40}));
  pages.Reset();
  stored = 0;
  EXPECT_TRUE(pages.RequestAsync().Result().empty());
  EXPECT_TRUE(pages.IsFinished());
}

TEST_F(ListPartsTest, AGridFillsItsCellsInAnotherOrder) {
  auto* grid = CreateUi("grid", Screen)->Add<GridLayoutGroupExtend>();
  grid->Constraint = GridConstraint::FixedColumnCount;
  grid->ConstraintCount = 4;
  grid->CellSize = {100, 100};
  RectTransform::Of(grid->Owner())->SetSize({400, 100});
  // One digit for each child, in child order: its column, from its distance to the grid's left
  // edge in cells of 100. Rows don't show in it.
  const auto order = [&] {
    LayoutPass::Run(RectTransform::Of(grid->Owner()));
    std::string cells;
    for (SceneObject* child : grid->Owner()->Children()) {
      cells += std::to_string(std::lround((RectTransform::Of(child)->WorldRect().X -
                                           RectTransform::Of(grid->Owner())->WorldRect().X) /
                                          100));
    }
    return cells;
  };
  for (int i = 0; i < 4; ++i) CreateUi("cell", grid->Owner());
  EXPECT_EQ(order(), "0123");
  grid->SecondThirdCellSwitch = true;
  EXPECT_EQ(order(), "0132");
  // The switch fills the cells in the order 0, 1, 3, 2, and this goes through them from the end.
  grid->Reverse = true;
  EXPECT_EQ(order(), "2310");
  // Three children leave the third cell free, not the corner.
  grid->Reverse = false;
  grid->ConstraintCount = 2;
  Destroy(grid->Owner()->Children().back());
  Step();
  EXPECT_EQ(order(), "011");
  // 3 * 300 + 2 * 20 = 940 fits into 960; a fourth column would need 1260.
  EXPECT_EQ(GridLayoutAutoConstraint::ColumnsFor(960, 300, 20), 3);
  // Three children still stand in one column. The fourth brings back two columns with switched
  // cells.
  grid->MostInOneColumn = 3;
  EXPECT_EQ(order(), "000");
  CreateUi("cell", grid->Owner());
  EXPECT_EQ(order(), "0110");
}

TEST_F(ListPartsTest, AScrollBarShowsOnlyAroundMovement) {
  auto* bar = CreateWidget<Scrollbar>("bar", Screen);
  bar->Owner()->Add<ScrollbarFadeController>();
  const auto alpha = [&] { return bar->Get<CanvasGroup>()->Alpha; };
  Step(0.5);
  // A change as small as this doesn't count as movement.
  bar->SetValue(0.0004f);
  Step();
  EXPECT_EQ(alpha(), 0);
  bar->SetValue(0.5f);
  Step();
  EXPECT_EQ(alpha(), 1);
  Step(0.95);
  EXPECT_EQ(alpha(), 1);
  EXPECT_SOON(*this, alpha() == 0);
}

TEST_F(ListPartsTest, OnlyALineThatIsTooLongRuns) {
  auto* line = CreateWidget<TextScroller>("line", Screen);
  RectTransform::Of(line->Owner())->SetSize({300, 60});
  const auto x = [&] { return line->Label()->Rect()->AnchoredPosition().X; };
  line->SetText("short");
  Step(2);
  EXPECT_EQ(x(), 0);
  line->SetText("a text that is certainly longer than its window");
  Step(0.9);
  EXPECT_EQ(x(), 0);
  Step(1.1);
  EXPECT_NEAR(x(), -80, 5);
}

TEST_F(ListPartsTest, ATextScrollsOnlyBeyondItsLimit) {
  auto* body = CreateWidget<ScrollableTextController>("body", Screen);
  RectTransform::Of(body->Owner())->SetSize({600, 800});
  // A first call with a high limit, so that the text can be measured at the body's width. Its
  // exact height is then the limit that doesn't scroll yet.
  body->SetText("one line", 1000);
  const float height = body->InfoText()->PreferredHeight(600);
  body->SetText("one line", height);
  EXPECT_FALSE(body->IsScrollable());
  body->SetText("one line", height - 1);
  EXPECT_TRUE(body->IsScrollable());
}

TEST_F(ListPartsTest, AListStandsStillUnderItsButtons) {
  auto* list = CreateWidget<ScrollView>("list", Screen);
  for (int i = 0; i < 20; ++i) CreateWidget<Button>("button", list->Content()->Owner());
  list->Owner()->Add<BanSrollController>();
  Step();
  Drag("list", {0, 300});
  EXPECT_EQ(list->VerticalPosition(), 1);
  // This finger stays down to the end of the test, so it is the removal of the buttons that
  // enables the list again.
  Input::Current().FeedTouch(0, TouchPhase::Began, {540, 960});
  Step();
  EXPECT_FALSE(list->IsEnabled());
  list->Content()->Owner()->DestroyChildren();
  Step();
  EXPECT_TRUE(list->IsEnabled());
}

}  // namespace
}  // namespace Zorvan
