/*
 * Tests a list that loads its rows page by page as the user gets near its end. The fixture plays
 * the server: Stored is what it has, Asked notes the offset of each request, and IsDown makes
 * requests fail. Open connects the list to it, ScrollToEnd provokes the next request, and the
 * tests then compare rows, states and visible notices.
 */
#include "app/economy/EconomyTexts.h"
#include "app/ui/lists/PagedList.h"
#include "engine/core/Wait.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutElement.h"
#include "tests/support/AppTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

class NumberItem : public ScrollItemBase<int> {
  void OnUpdateItemData(const int& row) override {
    _text->SetText(std::to_string(row));
    // Ten rows fill the view of 1000, so a page of 20 reaches well beyond it and the second page
    // isn't asked for at once.
    Owner()->GetOrAdd<LayoutElement>()->PreferredHeight = 100;
  }
  ELEMENT(Text, _text);
};

// The numbers from 0 on, as a server that people delete from.
class PagedListTest : public AppTest {
 protected:
  PagedListTest() {
    RectTransform::Of(List->Owner())->SetSize({600, 1000});
    List->Spacing = 0;
    List->NothingHere = {Texts::NoneItemText};
  }
  // Numbers equal their places, so a row that is missing, doubled or out of order shows in the
  // values.
  void Store(int count) {
    Stored.resize(count);
    std::iota(Stored.begin(), Stored.end(), 0);
  }
  void Open(int pageSize = 20) {
    List->Open(pageSize, [this](int size, int offset, CancelToken) -> Task<std::vector<int>> {
      Asked.push_back(offset);
      if (IsDown) throw Canceled();
      // The offset may lie beyond the end once numbers are gone; the limit then gives an empty
      // page. A size of 0 stands for everything that is left.
      const auto begin = Stored.begin() + std::min<std::size_t>(offset, Stored.size());
      const std::size_t left = Stored.end() - begin;
      co_return std::vector<int>(begin, begin + (size ? std::min<std::size_t>(size, left) : left));
    });
    Step(2);
  }
  // Needs at least one row, or it would ask for row -1.
  void ScrollToEnd() {
    List->ScrollTo(static_cast<int>(List->Rows().size()) - 1);
    Step(3);
  }
  // Looks for an object by name, not for a text. One that is missing or inactive counts as not
  // shown.
  bool Says(std::string_view part) {
    SceneObject* found = List->Owner()->FindDescendant(part);
    return found && found->IsActive();
  }

  std::vector<int> Stored;
  std::vector<int> Asked;
  bool IsDown = false;
  PagedList<NumberItem>* List =
      CreateWidget<PagedList<NumberItem>>("list", Canvas::Create("Screen")->Owner());
};

TEST_F(PagedListTest, PagesComeAsItsEndComesNear) {
  Store(45);
  Open();
  EXPECT_EQ(Asked, std::vector<int>{0});
  ScrollToEnd();
  EXPECT_EQ(List->Rows().size(), 40u);
  // Two are deleted, so the rest has moved up.
  Stored.erase(Stored.begin(), Stored.begin() + 2);
  // The list has to hear of the deletion too, as it lowers the next offset from 40 to 38. At 40
  // the server would now begin with 42, and the numbers 40 and 41 would be lost.
  List->Remove([](int row) { return row < 2; });
  ScrollToEnd();
  EXPECT_EQ(Asked, (std::vector<int>{0, 20, 38}));
  EXPECT_EQ(List->CountObservable().Value(), 43);
  ScrollToEnd();
  EXPECT_EQ(Asked.size(), 3u);

  List->SetOrder(std::greater());
  EXPECT_EQ(List->Rows().front(), 44);
  // Without an order the rows stand as they came from the server.
  List->SetOrder(nullptr);
  EXPECT_EQ(List->Rows().front(), 2);
}

TEST_F(PagedListTest, ItSaysWhyThereAreNoRows) {
  Open();
  EXPECT_EQ(List->StateObservable().Value(), ListState::Empty);
  EXPECT_TRUE(Says("noticeText"));
  Store(3);
  List->Reload();
  // There is no Step before this, so the notice must be gone when Reload returns.
  EXPECT_FALSE(Says("noticeText"));
  EXPECT_FALSE(Says("spinner"));

  // A page that can't be had is asked for again when the user scrolls on, and not by itself.
  Store(30);
  List->Reload();
  IsDown = true;
  ScrollToEnd();
  const std::size_t asked = Asked.size();
  Step(10);
  EXPECT_EQ(Asked.size(), asked);
  EXPECT_EQ(List->Rows().size(), 20u);
  IsDown = false;
  // Leaving the end and coming back is what makes the list ask again.
  List->ScrollTo(0);
  Step(2);
  ScrollToEnd();
  EXPECT_EQ(List->Rows().size(), 30u);

  // The old rows stay when they can't be loaded anew, and give way to the new ones later.
  IsDown = true;
  List->Reload();
  IsDown = false;
  List->ScrollTo(0);
  Step(2);
  ScrollToEnd();
  ScrollToEnd();
  EXPECT_EQ(List->Rows(), Stored);
}

TEST_F(PagedListTest, OneThatCouldNotBeHadOffersToTryAgain) {
  Store(3);
  IsDown = true;
  Open();
  EXPECT_EQ(List->StateObservable().Value(), ListState::Failed);
  IsDown = false;
  Press("retryButton");
  EXPECT_SOON(*this, List->Rows() == Stored);
  EXPECT_FALSE(Says("retryButton"));
}

TEST_F(PagedListTest, AnAnswerFromBeforeAReloadIsNoneOfItsPages) {
  // The first request hangs until the test releases it, and the second takes a second. So the
  // outdated answer arrives first, with the same two numbers; if it were taken as a page as well,
  // they would stand there twice.
  CompletionSource<> old;
  int asked = 0;
  List->Open(2, [&](int, int offset, CancelToken) -> Task<std::vector<int>> {
    if (++asked == 1) co_await old.GetTask();
    if (asked == 2) co_await Delay(1);
    co_return offset == 0 ? std::vector{0, 1} : std::vector<int>();
  });
  List->Reload();
  old.TrySetResult();
  EXPECT_SOON(*this, List->Rows() == (std::vector{0, 1}));
}

}  // namespace
}  // namespace Zorvan
