/*
 * Tests a list that makes views just for the rows near its viewport and binds them again to other
 * rows. FriendItem counts the views made and the bindings, which shows reuse that can't be seen on
 * the screen. The tests hand over rows with Refill, Refresh or Change, move the list with ScrollTo
 * or drags, let frames pass and then measure with TopOf. The last test puts the same item into a
 * plain list for comparison.
 */
#include "app/ui/lists/LoopList.h"

#include "app/ui/lists/PlainList.h"
#include "app/ui/lists/ScrollReloader.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Text.h"
#include "tests/support/AppTest.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

struct FriendRow {
  std::string Name;
  float Height = 160;
  Callback<void()> OnCall;
  Callback<void()> OnDelete;
  // This compares the two callbacks as well, so Callback must stay comparable.
  bool operator==(const FriendRow&) const = default;
};

class FriendItem : public ScrollItemBase<FriendRow> {
 public:
  // Both counters are static and outlive a test, so the fixture's constructor sets them back to
  // zero.
  static inline int Bound = 0;
  static inline int Made = 0;

 protected:
  void OnCreate() override {
    ++Made;
    // Row() is asked at the moment of the click and not when the view is made, because a view
    // serves different rows in turn.
    _callButton->OnClick.AddListener([this] { Row()->OnCall(); });
    _callButton->AddClickWithAnimation([this] { Row()->OnDelete(); });
  }
  void OnUpdateItemData(const FriendRow& row) override {
    ++Bound;
    _nameText->SetText(row.Name);
    // A view is bound many times, so it looks for its LayoutElement before it adds one.
    Owner()->GetOrAdd<LayoutElement>()->PreferredHeight = row.Height;
  }

 private:
  ELEMENT(Text, _nameText);
  ELEMENT(Button, _callButton);
};

class LoopListTest : public AppTest {
 protected:
  LoopListTest() {
    FriendItem::Bound = FriendItem::Made = 0;
    _list = CreateWidget<LoopList<FriendItem>>("friendList", Canvas::Create("Screen")->Owner());
    RectTransform::Of(_list->Owner())->SetSize({1000, 1600});
    // Without spacing, row n of the default height starts at n * 160, and ten rows fill the 1600
    // units of the view.
    _list->Spacing = 0;
  }
  std::vector<FriendRow> Friends(int count) {
    std::vector<FriendRow> rows;
    for (int i = 0; i < count; ++i) {
      rows.push_back({"Friend " + std::to_string(i), 160,
                      [this, i] { _called.push_back(i); }});
    }
    return rows;
  }
  // From the top of the list, in canvas units.
  float TopOf(int row) {
    const auto* rect = RectTransform::Of(_list->ItemOf(row)->Owner());
    return _list->Viewport()->WorldRect().MaxY() - rect->WorldRect().MaxY();
  }

  LoopList<FriendItem>* _list;
  std::vector<int> _called;
};

// The view holds 1600 / 160 = 10 rows and a fifth of it, 320 units, holds two more, so the first
// limit of 14 leaves some room. Scrolling may add a few views, up to 18, but 10000 rows must not
// add more.
TEST_F(LoopListTest, OnlyRowsNearTheScreenHaveViewsAndTheyAreReused) {
  _list->Refill(Friends(10000));
  Step();
  // Ten rows fit, and a fifth of the view beyond its end is ready.
  EXPECT_LE(FriendItem::Made, 14);
  EXPECT_EQ(TopOf(0), 0);
  EXPECT_EQ(TopOf(3), 480);
  for (int i = 0; i < 20; ++i) {
    Drag("friendList", {0, 700}, 0.1);
    AwaitRest(*this);
  }
  EXPECT_GT(_list->ScrolledPart(), 0);
  EXPECT_LE(FriendItem::Made, 18);
  _list->ScrollTo(9999);
  Step();
  EXPECT_TRUE(IsTextShown("Friend 9999"));
  // The last row can't get to the top: the content ends there, so it rests at the lower edge.
  EXPECT_EQ(TopOf(9999), 1600 - 160);
  EXPECT_LE(FriendItem::Made, 18);
}

TEST_F(LoopListTest, ChangedRowsAreBoundAloneAndStayInPlace) {
  std::vector<FriendRow> rows = Friends(100);
  _list->Refill(rows);
  _list->ScrollTo(50);
  Step();
  const int before = FriendItem::Bound;
  _list->Refresh(rows);
  const int bound = FriendItem::Bound;
  EXPECT_GT(bound, before + 5) << "equal rows may look different in another mode or language";
  // Row 52 is in view, as the list stands at row 50 and shows ten. One more binding proves that
  // its neighbours were left alone.
  _list->Change([](auto& changed) { changed[52].Name = "Somebody else"; });
  EXPECT_EQ(FriendItem::Bound, bound + 1);
  Step();
  EXPECT_EQ(TopOf(50), 0);
  EXPECT_TRUE(IsTextShown("Somebody else"));
}

TEST_F(LoopListTest, APressIsForTheRowThatWasPressed) {
  std::vector<FriendRow> rows = Friends(3);
  std::vector<std::string> deleted;
  for (FriendRow& row : rows) {
    // The list fills itself anew while the action runs, too.
    row.OnDelete = [&, name = row.Name] {
      _list->Refresh(Friends(1));
      deleted.push_back(name);
    };
  }
  // The action belonging to the animated click comes after the list has changed: once to the last
  // two rows, once to no rows. Both times it must still be the action of Friend 0, which was on
  // top when pressed.
  for (const std::size_t left : {2, 0}) {
    _list->Refill(rows);
    Step();
    Press("callButton");
    _list->Refill({rows.end() - left, rows.end()});
    Step(0.3);
  }
  EXPECT_EQ(deleted, std::vector<std::string>(2, "Friend 0"));
  EXPECT_EQ(_list->ItemOf(0)->Row()->Name, "Friend 0");
}

TEST_F(LoopListTest, RowsOfAnySizeNeverJumpWhileScrolling) {
  std::vector<FriendRow> rows = Friends(200);
  // Heights run from 100 to 399. Row 9, for example, gets 333 % 300 = 33 and so 133.
  for (int i = 0; i < 200; ++i) rows[i].Height = 100 + i * 37 % 300;
  _list->Refill(rows);
  // Jumping here leaves the rows above unvisited, so their real heights turn up during the way
  // back.
  _list->ScrollTo(150);
  Step();
  ASSERT_EQ(TopOf(150), 0);
  // Upwards all rows are met for the first time.
  for (int i = 0; i < 40; ++i) {
    const int row = 150 - i * 2;
    _list->ScrollTo(row);
    Step();
    EXPECT_EQ(TopOf(row), 0);
    EXPECT_EQ(TopOf(row + 1), rows[row].Height);
  }
}

TEST_F(LoopListTest, TheFirstRowInViewStaysThereWhenTheListGetsAnotherSize) {
  std::vector<FriendRow> rows = Friends(200);
  for (int i = 0; i < 200; ++i) rows[i].Height = 100 + i * 37 % 300;
  _list->Refill(rows);
  // Goes down row by row instead of jumping, so the rows above 60 have been visited before the
  // size changes.
  for (int row = 0; row <= 60; ++row) _list->ScrollTo(row);
  // Above the keyboard, and on the turned screen.
  for (const Vector2 size : {Vector2{1000, 900}, Vector2{1800, 900}}) {
    RectTransform::Of(_list->Owner())->SetSize(size);
    Frames(2);
    EXPECT_EQ(TopOf(60), 0);
  }
}

TEST_F(LoopListTest, AListThatGotShorterShowsItsEnd) {
  _list->Refill(Friends(100));
  _list->ScrollTo(80);
  Step();
  // On its way to a row that is gone then.
  _list->ScrollTo(90, 100);
  _list->Refresh(Friends(50));
  Step();
  EXPECT_EQ(TopOf(49), 1600 - 160);
  // Three rows take 480 of 1600 units. Content shorter than the view starts at the top and isn't
  // held at the lower edge.
  _list->Refresh(Friends(3));
  Step();
  EXPECT_EQ(TopOf(0), 0);
}

TEST_F(LoopListTest, ReversedListsShowTheLastRowFirst) {
  // Reversing changes the places and not the numbers: row 0 is still the first of the data, but
  // lies below two others at 2 * 160.
  _list->Refill(Friends(3), true);
  Step();
  EXPECT_EQ(TopOf(2), 0);
  EXPECT_EQ(TopOf(0), 320);
  _list->Refill({});
  Step();
  EXPECT_FALSE(IsTextShown("Friend 0"));
}

TEST_F(LoopListTest, GridsHaveAsManyColumnsAsFit) {
  _list->CellWidth = 300;
  _list->Spacing = 20;
  _list->Padding = Padding(20);
  // Three columns need 3 * 300 + 2 * 20 + 2 * 20 = 980 of the 1000 units, so row 3 begins the
  // second line. At a width of 700 two columns need 660, and row 2 is the one that wraps.
  _list->Refill(Friends(7));
  Step();
  EXPECT_EQ(TopOf(2), 20);
  EXPECT_EQ(TopOf(3), 20 + 160 + 20);
  RectTransform::Of(_list->Owner())->SetSize({700, 1600});
  Frames(2);
  EXPECT_EQ(TopOf(2), 20 + 160 + 20);
}

TEST_F(LoopListTest, RowsAndTheirButtonsTakeTaps) {
  std::vector<std::string> chosen;
  _list->Items.OnClickRow.AddListener([&](const FriendRow& row) { chosen.push_back(row.Name); });
  _list->Refill(Friends(5));
  Step();
  Press(_list->ItemOf(2)->Owner());
  // The button takes the press for itself: the row's own click isn't reported.
  Press(_list->ItemOf(3)->Owner()->FindChild("Actions/callButton"));
  EXPECT_EQ(chosen, std::vector<std::string>{"Friend 2"});
  EXPECT_EQ(_called, std::vector<int>{3});
}

TEST_F(LoopListTest, PullingBeyondTheBeginningReloads) {
  int reloads = 0;
  _list->Owner()->Add<ScrollReloader>()->OnReload.AddListener([&] { ++reloads; });
  _list->Refill(Friends(50));
  Step();
  Drag("friendList", {0, -250});
  EXPECT_EQ(reloads, 0);
  // The list must have sprung back first, or the second pull would start from where the first one
  // ended.
  AwaitRest(*this);
  Drag("friendList", {0, -780});
  EXPECT_EQ(reloads, 1);
  AwaitRest(*this);
  EXPECT_NEAR(TopOf(0), 0, 0.01);
}

TEST_F(LoopListTest, PlainListsHaveAllTheirViews) {
  auto* list = CreateWidget<PlainList<FriendItem>>("tags", _list->Owner()->Parent());
  list->SetRows(Friends(5));
  list->SetRows(Friends(3));
  Step();
  // Five views from the first call serve the three rows of the second, and the surplus ones are
  // hidden. The fixture's own list has no rows and adds nothing to the count.
  EXPECT_EQ(FriendItem::Made, 5);
  EXPECT_TRUE(IsTextShown("Friend 2"));
  EXPECT_FALSE(IsTextShown("Friend 3"));
}

}  // namespace
}  // namespace Zorvan
