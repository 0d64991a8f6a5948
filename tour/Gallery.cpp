/*
 * Shows the widgets scene and a picture of each gallery dialog, first in Japanese and then in
 * English, with the language as the end of the picture's name.
 */
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/text/UserLanguage.h"
#include "app/ui/SceneScreen.h"
#include "tour/Chapters.h"
#include "tour/Tour.h"
#include "tour/gallery/GalleryDialogs.h"
#include "tour/gallery/WidgetsScene.h"

namespace Zorvan {

void Gallery(Tour& tour) {
  tour.OpenApp();
  // The scene has to be registered before GoTo can find it by its name.
  RegisterSceneScreen<WidgetsScene>();
  tour.WaitFor("guestLoginButton");
  for (const auto& [language, name] :
       {std::pair(SystemLanguage::Japanese, "-ja"), std::pair(SystemLanguage::English, "-en")}) {
    UserLanguage().Set(language);
    MainSystem::Instance()->SceneTransition->GoTo("Widgets");
    // In the second round the old scene already has a dialogsButton; a step lets the change begin
    // before it is looked for.
    tour.App().Step();
    tour.WaitFor("dialogsButton");
    tour.Show(std::string("widgets") + name);
    tour.Tap("dialogsButton");
    tour.Show(std::string("dialogs") + name);
    for (const GalleryDialog& dialog : GalleryDialogs()) {
      tour.Tap("open" + dialog.Name);
      tour.Show(dialog.Name + name);
      // Closed from the code, so that the button for the next dialog is free.
      CloseGalleryDialogs();
    }
  }
}

}  // namespace Zorvan
