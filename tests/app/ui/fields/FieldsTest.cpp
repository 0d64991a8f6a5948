/*
 * Checks text entry: how length is counted and cut, how screens edit their texts through one field
 * for the whole app, and how a panel keeps above the keyboard. A name field or an icon only shows
 * its text; pressing it opens the shared field, which sends each change back and is emptied at the
 * end.
 */
#include "app/ui/fields/GlobalInputField.h"
#include "app/ui/fields/GlobalInputHandler.h"
#include "app/ui/fields/InputFieldEmojiCountExt.h"
#include "app/ui/fields/SoftwareKeyboardEvasion.h"
#include "app/ui/unused/TextUIIcon.h"
#include "engine/assets/Template.h"
#include "engine/input/Input.h"
#include "engine/input/ScreenKeyboard.h"
#include "engine/ui/Canvas.h"
#include "tests/support/ScreenTest.h"

namespace Zorvan {
namespace {

struct ProfileScreen : Component {
  ELEMENT(GlobalInputHandler, _nameInput);
};

class FieldsTest : public ScreenTest {
 protected:
  FieldsTest() {
    // Both the name field and the icon write through this component, so it has to be there before
    // either is pressed.
    MainSystem::Instance()->GlobalInput = MainSystem::Instance()->Owner()->Add<GlobalInputField>();
  }
  SceneObject* Screen = Canvas::Create("Screen")->Owner();
};

TEST_F(FieldsTest, TextsAreCountedAsPeopleReadThem) {
  auto* field = CreateWidget<InputField>("field", Screen);
  auto* count = field->Owner()->Add<InputFieldEmojiCountExt>();
  std::string hearts;
  // Each sign is two code points and seven bytes but counts as one. Ten of the eleven fit the
  // limit, which is why the expected cut is at 70 bytes.
  for (int i = 0; i < 11; ++i) hearts += "🕊\uFE0F";
  struct {
    int Max;
    std::string Text, Cut;
    // Joined people count piece by piece, joiners included: three people and two joiners make 5,
    // and a limit of 3 leaves two people and one joiner. A flag counts as 2, while an accent
    // counts with its letter.
    int Length;
  } cases[] = {{10, hearts, hearts.substr(0, 70), 10},
               {3, "👩\u200D👩\u200D👦", "👩\u200D👩", 3},
               {0, "👩\u200D👩\u200D👦", "👩\u200D👩\u200D👦", 5},
               {5, "🇯🇵", "🇯🇵", 2},
               {5, "e\u0301", "e\u0301", 1},
               {5, "\u0301", "\u0301", 1}};
  for (const auto& expected : cases) {
    count->MaxLength = expected.Max;
    // Emptied first, so the text is set anew under the new limit whatever the last case left.
    field->SetText("");
    field->SetText(expected.Text);
    EXPECT_EQ(field->GetText(), expected.Cut);
    EXPECT_EQ(count->TextLength(), expected.Length);
  }
}

TEST_F(FieldsTest, TheAppWideFieldEditsWhatAScreenShows) {
  auto* name = Template::Instantiate<ProfileScreen>(Screen)->_nameInput.Get();
  name->SetPlaceHolder("Your name");
  std::string entered;
  name->OnEndInput.AddListener([&](const std::string& text, EndEditReason) { entered = text; });
  Press("button");
  EXPECT_TRUE(GlobalInputField::Current().IsOpen());
  Type("globalInputField", "Mira");
  EXPECT_EQ(name->Text(), "Mira");
  // The shown text follows each change, but the end of input is reported only once Enter is
  // pressed.
  EXPECT_EQ(entered, "");
  Input::Current().FeedKey(Key::Enter, true);
  Frames(2);
  EXPECT_EQ(entered, "Mira");
  EXPECT_FALSE(GlobalInputField::Current().IsOpen());
  EXPECT_EQ(Find("globalInputField"), nullptr);
  // The shared field must not keep the text, or the next one to open it would find it there.
  EXPECT_EQ(GlobalInputField::Current().Text(), "");
}

TEST_F(FieldsTest, AnIconsTextIsEditedOnceAtATime) {
  auto* icon = Template::Instantiate<TextUIIcon>("Motto", Screen);
  icon->SetText("Hello");
  int opened = 0;
  icon->OnOpen.AddListener([&] { ++opened; });
  Press(icon->Owner());
  // Asks for a second opening while the first is under way; it has to be ignored, so the count
  // stays 1.
  icon->OnClick.Invoke();
  EXPECT_EQ(opened, 1);
  EXPECT_EQ(GlobalInputField::Current().Text(), "Hello");
  Type("globalInputField", "!");
  EXPECT_EQ(icon->Text(), "Hello!");
}

TEST_F(FieldsTest, OnePanelStandsOnTheKeyboard) {
  auto* manager = Screen->Add<SoftwareKeyboardMultiEvasionManager>();
  RectTransform* panels[] = {RectTransform::Of(CreateUi("first", Screen)),
                             RectTransform::Of(CreateUi("second", Screen))};
  const float scale = Screen->Get<Canvas>()->ScaleFactor();
  auto& keyboard = ScreenKeyboard::Current().Height();
  manager->TargetRectSet(panels[0]);
  keyboard.Set(840);
  // The keyboard's height is in screen pixels and the panel's place in canvas units, hence the
  // division by the scale.
  EXPECT_FLOAT_EQ(panels[0]->AnchoredPosition().Y, 840 / scale);
  // While the panel is the target it is put back at once when something else moves it.
  panels[0]->SetAnchoredPosition({50, 50});
  EXPECT_FLOAT_EQ(panels[0]->AnchoredPosition().Y, 840 / scale);
  EXPECT_EQ(panels[0]->Width(), RectTransform::Of(Screen)->Width());
  manager->TargetRectSet(panels[1]);
  keyboard.Set(0);
  // Only the current target follows the keyboard. The first panel stays where it was, and the
  // second goes down to 0.
  EXPECT_FLOAT_EQ(panels[0]->AnchoredPosition().Y, 840 / scale);
  EXPECT_EQ(panels[1]->AnchoredPosition().Y, 0);
}

}  // namespace
}  // namespace Zorvan
