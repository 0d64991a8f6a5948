/*
 * Opens the Widgets scene, presses the buttons of its dialog list one after the other, and checks
 * that what opens covers the screen and has a good layout. The run is repeated for four looks: two
 * screen shapes in two languages. AwaitRest comes between a press and a check, so that nothing is
 * judged while it still moves.
 */
#include "app/text/UserLanguage.h"
#include "app/ui/SceneScreen.h"
#include "engine/ui/EventSystem.h"
#include "tests/support/LayoutCheck.h"
#include "tests/support/ScreenTest.h"
#include "tour/ScreenRest.h"
#include "tour/gallery/GalleryDialogs.h"
#include "tour/gallery/WidgetsScene.h"

namespace Zorvan {
namespace {

struct Look {
  int Width, Height;
  SystemLanguage Language;
  const char* Name;
};

class GalleryTest : public ScreenTest, public testing::WithParamInterface<Look> {
 protected:
  // For people to look at, when they name a folder.
  void Save(const std::string& name) {
    const char* folder = std::getenv("ZORVAN_PICTURES");
    if (folder) SavePicture(std::string(folder) + "/" + name + "-" + GetParam().Name + ".png");
  }
  void CloseAll() {
    CloseGalleryDialogs();
    AwaitRest(*this);
  }
  // An active child of a canvas at the dialogs' sort order or above counts as cover; a canvas
  // there without active children doesn't.
  bool IsCovered() {
    for (const Canvas* canvas : CanvasList::Current().InOrder()) {
      for (SceneObject* child : canvas->Owner()->Children()) {
        if (child->IsActive() && canvas->SortOrder >= UiLayers::Dialogs) return true;
      }
    }
    return false;
  }
};

TEST_P(GalleryTest, EveryBuiltInDialogOpensWithNothingCutOff) {
  Screen::Current().Resize(GetParam().Width, GetParam().Height);
  UserLanguage().Set(GetParam().Language);
  RegisterSceneScreen<WidgetsScene>();
  GetApp().Scenes().LoadAsync("Widgets").Forget();
  WaitFor("dialogList");
  AwaitRest(*this);
  Save("gallery");
  ExpectGoodLayout("gallery");
  Press("dialogsButton");
  AwaitRest(*this);
  Save("dialogs");
  const std::vector<SceneObject*> buttons = Find("dialogList")->Children();
  for (SceneObject* button : buttons) {
    Press(button);
    AwaitRest(*this);
    // Drops the first four characters of the button's name for messages and pictures; a shorter
    // name would throw here.
    const std::string name = button->Name().substr(4);
    EXPECT_TRUE(IsCovered()) << name;
    ExpectGoodLayout(name);
    Save(name);
    CloseAll();
    // A dialog that stayed open would cover for the next one, whose own check would then prove
    // nothing.
    EXPECT_FALSE(IsCovered()) << name;
  }
}

INSTANTIATE_TEST_SUITE_P(Looks, GalleryTest,
                         testing::Values(Look{1080, 1920, SystemLanguage::Japanese, "ja"},
                                         Look{1080, 1920, SystemLanguage::English, "en"},
                                         Look{1920, 1080, SystemLanguage::Japanese, "wide-ja"},
                                         Look{1920, 1080, SystemLanguage::English, "wide-en"}),
                         [](const auto& info) {
                           // GoogleTest takes letters, digits and underscores in the names of
                           // parameters, so wide-ja becomes wideja.
                           std::string name = info.param.Name;
                           std::erase(name, '-');
                           return name;
                         });

}  // namespace
}  // namespace Zorvan
