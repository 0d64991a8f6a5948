/*
 * Drives dialogs, views, a reloadable list and a number wheel through a simulated screen. Dialogs
 * and views open asynchronously, so the tests wait for a text, for rest or for a condition before
 * they check the outcome. The list and the wheel are built by the fixture's Put under a canvas,
 * then configured and filled by the test itself.
 */
#include "app/startup/age/DOBInputScrollRect.h"
#include "app/ui/dialogs/DerivedDialog.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/unused/DummyDataSource.h"
#include "app/ui/unused/ReloadableScroll.h"
#include "app/ui/unused/ScrollItemBase.h"
#include "app/ui/views/UIViewBase.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "tests/support/ScreenTest.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

class GreetingDialog : public DerivedDialog<GreetingDialog, OkCancelDialog> {
 public:
  struct Argument {
    std::string Name;
  };

 protected:
  void Initialize(const Argument& argument) {
    // This function hides the base's Initialize, so the base is reached by its qualified name.
    // "Ann" becomes the message "Hello Ann".
    OkCancelDialog::Initialize({.Message = "Hello " + argument.Name});
  }
};

class Secretive {
  void Initialize();
};
// The trait has to see an Initialize that is private and has no body, and must not report an
// InitAsync that the class lacks.
static_assert(SetUpHooks::HasInitialize<Secretive> && !SetUpHooks::HasInitAsync<Secretive>);

class FirstView : public ViewBase {};
class SecondView : public ViewBase {};
class BareView : public UIViewBase {};

class BasesTest : public ScreenTest {
 protected:
  template <class T>
  T* Put(const char* name) {
    SceneObject* object = CreateUi(name, Canvas::Create("canvas", 1000)->Owner());
    RectTransform::Of(object)->SetSize({400, 600});
    // Inactive while the widget is added and its parts are built, so that it is complete when the
    // object becomes active.
    object->SetActive(false);
    auto* widget = object->Add<T>();
    widget->BuildParts();
    object->SetActive(true);
    return widget;
  }
};

TEST_F(BasesTest, ADialogOnAnotherOneIsSetUpByItself) {
  const auto answer = GreetingDialog::OpenAsync({.Name = "Ann"});
  WaitForText("Hello Ann");
  Tap("okButton");
  Until([&] { return !answer.IsPending(); }, "the answer");
  EXPECT_TRUE(answer.Result().SelectOK);
}

TEST_F(BasesTest, AViewWithoutSlidingPanelOpensAndCloses) {
  Template::AddSource([](std::string_view key) -> std::optional<std::string> {
    if (key != "View/BareView") return std::nullopt;
    return "root at=fill\nbutton backButton at=center\n";
  });
  Views().ChangeViewAsync<FirstView>().Forget();
  AwaitRest(*this);
  Views().ChangeViewAsync<BareView>().Forget();
  Tap("backButton");
  EXPECT_SOON(*this, Views().MainViewType() == ViewClass::Of<FirstView>());
}

TEST_F(BasesTest, AllViewsCanBeClosedDuringTheFadeOfABackStep) {
  Views().ChangeViewAsync<FirstView>().Forget();
  AwaitRest(*this);
  Views().ChangeViewAsync<SecondView>().Forget();
  AwaitRest(*this);
  Views().BackViewAsync().Forget();
  // Called with no step after BackViewAsync, so the closing meets a back step that is still under
  // way.
  Views().CloseAllAsync().Forget();
  Step(2);
  EXPECT_FALSE(Views().HasMainView());
}

TEST_F(BasesTest, AListOfASourceTellsTapsAndALongPull) {
  auto* list = Put<UI::ReloadableScroll>("list");
  list->FixedCellSize = Vector2{400, 16};
  list->ProtoTypeCell = [](SceneObject* parent) {
    SceneObject* cell = CreateUi("cell", parent);
    cell->Add<Image>();
    cell->Add<UI::ScrollItemBase>();
    return cell;
  };
  // Starting at -1 tells a missing tap from a tap on the first row, whose value is 0.
  int tapped = -1, reloads = 0;
  list->OnSelected.AddListener(
      [&](const UI::CellData& row) { tapped = static_cast<const UI::DummyData&>(*row).value; });
  list->OnReload.AddListener([&] {
    ++reloads;
    list->ReloadData();
  });
  list->Initialize(std::make_shared<UI::DummyDataSource>());
  Step();
  Press("cell");
  EXPECT_EQ(tapped, 0);
  Drag("list", {0, -60});
  Step(1);
  EXPECT_EQ(reloads, 0);
  // The pull of 60 was too short to reload; this one, longer than the list's height of 600,
  // reloads once and the content returns to its start.
  Drag("list", {0, -900});
  Step(2);
  EXPECT_EQ(reloads, 1);
  EXPECT_NEAR(list->Content()->AnchoredPosition().Y, 0, 1);
}

TEST_F(BasesTest, AWheelKeepsItsNumberWhenOthersComeAndGo) {
  auto* wheel = Put<DOBInputScrollRect>("wheel");
  wheel->Vertical = false;
  wheel->Horizontal = wheel->isReverse = true;
  for (int number : {1, 2, 3, 4}) wheel->AddItemData({.DateOfBirth = number, .IsActive = true});
  // Index 2 holds number 3. Inserting 0 in front gives 0, 1, 2, 3, 4, and removing two items from
  // index 1 leaves 0, 3, 4: the selection must follow the number 3 from index 2 to index 1.
  wheel->MovePositionAt(2);
  wheel->InsertItemData(0, {.DateOfBirth = 0, .IsActive = true});
  wheel->RemoveRangeItemData(1, 2);
  Step(1);
  EXPECT_EQ(wheel->SelectedNumber(), 3);
  EXPECT_GT(wheel->Content()->AnchoredPosition().X, 0);
  // Removing the selected 3 leaves 0, 4, and the selection passes to the item that moved into
  // index 1. Index 2 is then past the end and throws.
  wheel->RemoveAtItemData(1);
  EXPECT_EQ(wheel->SelectedNumber(), 4);
  EXPECT_THROW(wheel->RemoveAtItemData(2), std::out_of_range);
}

}  // namespace
}  // namespace Zorvan
