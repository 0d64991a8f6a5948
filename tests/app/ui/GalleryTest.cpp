/*
 * Opens the gallery scene in portrait and landscape, in Japanese and English, and clicks through
 * the buttons of its dialog list. Each click must open a dialog, which is closed again before the
 * next one.
 */
#include "app/startup/SceneScreen.h"
#include "app/text/UserLanguage.h"
#include "app/ui/gallery/GalleryScene.h"
#include "engine/window/Screen.h"
#include "tests/app/ui/ScreenTest.h"

namespace Zorvan {
namespace {

class GalleryTest : public ScreenTest {
 protected:
  GalleryTest() {
    RegisterSceneScreen<GalleryScene>();
  }
  void Open() {
    GetApp().Scenes().LoadAsync("Gallery").Forget();
    WaitFor("dialogList");
    Step(1);
  }
  void Save(const std::string& name) {
    // Pictures are written only when ZORVAN_PICTURES names a folder; otherwise this does nothing.
    if (const char* folder = std::getenv("ZORVAN_PICTURES")) SavePicture(std::string(folder) + "/" + name + ".png");
  }
};

TEST_F(GalleryTest, EveryBuiltInDialogOpens) {
  for (const bool isLandscape : {false, true}) {
    for (const auto language : {SystemLanguage::Japanese, SystemLanguage::English}) {
      Screen::Current().Resize(isLandscape ? 1920 : 1080, isLandscape ? 1080 : 1920);
      UserLanguage().Set(language);
      const std::string suffix = std::string(isLandscape ? "-wide" : "") +
                                 (language == SystemLanguage::English ? "-en" : "-ja");
      // Loaded anew after each change of size or language, so the buttons are fetched again in
      // each pass.
      Open();
      Save("gallery" + suffix);
      std::vector<SceneObject*> buttons = Find("dialogList")->Children();
      for (SceneObject* button : buttons) {
        button->Get<Button>()->Click();
        Step(1.2);
        EXPECT_TRUE(Dialogs().IsOpenDialog()) << button->Name();
        // Drops the first four characters of the button's name; a shorter name would throw. The
        // suffix, such as "-wide-en", keeps the passes from overwriting each other.
        Save(button->Name().substr(4) + suffix);
        Dialogs().CloseDialogAll();
        Step(1);
      }
    }
  }
}

}  // namespace
}  // namespace Zorvan
