/*
 * Switches the user's language while a screen is open and checks that labels already on it change
 * their wording. The first test drives one label by a record name and then by a text function; the
 * second changes the language on the settings page with the title scene loaded and then leaves
 * that page.
 */
#include "app/core/SceneTransitionManager.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/settings/LocalizationController.h"
#include "engine/assets/Template.h"
#include "engine/core/SceneManager.h"
#include "engine/ui/Canvas.h"
#include "tests/app/text/TextTest.h"

namespace Zorvan {
namespace {

class LocalizedComponentsTest : public TextTest {
 protected:
  SceneObject* Screen = Canvas::Create("Screen")->Owner();
};

TEST_F(LocalizedComponentsTest, LabelsOnTheScreenFollowTheLanguage) {
  auto* label = CreateUi("label", Screen)->Add<Text>();
  label->SetText("閉じる");
  label->Owner()->Add<LocalizedText>("Close");
  UserLanguage().Set(SystemLanguage::English);
  // Nothing is installed under the name "Close" yet, so the switch to English leaves the label's
  // own wording alone.
  EXPECT_EQ(label->GetText(), "閉じる");
  AllMasterdata data;
  data.MasterBasicText = {{.Id = 1, .Name = "Close", .Value = "とじる", .ValueEn = "Close"}};
  Install(std::move(data));
  UserLanguage().Set(SystemLanguage::Japanese);
  EXPECT_EQ(label->GetText(), "とじる");
  // The label now follows a text function instead of the record name.
  LocalizedText::Show(label, Texts::CloseText);
  UserLanguage().Set(SystemLanguage::English);
  EXPECT_EQ(label->GetText(), "Close");
}

TEST_F(LocalizedComponentsTest, TheTitleScreensChoiceWaitsForTheLogin) {
  GetApp().Scenes().Register(SceneTransitionManager::TITLE_SCENE, [] {});
  GetApp().Scenes().LoadAsync(SceneTransitionManager::TITLE_SCENE, SceneMode::Additive).Forget();
  Step();
  auto* page = Template::Instantiate<LocalizationController>(Screen);
  int backs = 0;
  page->OnClickBackButton.AddListener([&] { ++backs; });
  Step();
  EXPECT_FALSE(LocalizationController::IsTitleSceneLocalizationSetting());
  page->GetInChildren<Dropdown>()->SetValue(1);
  EXPECT_EQ(UserLanguage().Value(), SystemLanguage::English);
  EXPECT_TRUE(LocalizationController::IsTitleSceneLocalizationSetting());
  page->EnterBackKey();
  // The count is read after 0.3 seconds, as the event need not come in the key's own frame.
  Step(0.3);
  EXPECT_EQ(backs, 1);
}

}  // namespace
}  // namespace Zorvan
