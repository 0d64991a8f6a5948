/*
 * Plays one user's way through the avatar editor: registration with the ID service, the first
 * avatar, other clothes later, an export, and at last a look at the result as a new guest sees it.
 * The steps share one running app, and each takes up the screen where the one before left it, so
 * their order matters. The language carries over too: ChangeClothes switches to English, and
 * Export waits for an English text.
 */
#include "app/avatar/editor/CreateAvatarManager.h"
#include "app/avatar/export/ClusterS3UploadManager.h"
#include "app/avatar/export/ExportFiles.h"
#include "app/text/UserLanguage.h"
#include "app/user/SignedIn.h"
#include "city/handlers/IdServiceVisitor.h"
#include "engine/assets/Template.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/drive/KeyboardHand.h"
#include "engine/store/FileStore.h"
#include "engine/store/Zip.h"
#include "engine/window/Screen.h"
#include "tour/AtHome.h"
#include "tour/Chapters.h"
#include "tour/MenuSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

void Register(Tour& tour) {
  tour.ForgetApp();
  tour.OpenApp();
  // The browser's visitor has to be in place before loginButton is tapped, since it answers the ID
  // service's pages as yui.
  Platform::Current().Device().Browser->Visit = IdServiceVisitor(tour.Servers(), "yui", "flower");
  for (const char* button : {"loginButton", "inputButton", "finishButton", "okButton"})
    tour.Tap(button);
  // Several dialogs in a row have an okButton, so the text tells that the right one is up before
  // the next tap.
  tour.WaitForText("変更はできません");
  tour.Tap("okButton");
  tour.Type("userName", "ユイ");
  tour.App().Step(0.5);  // The form takes one choice in that time.
  tour.Tap("createUser/okButton");
  tour.Tap("confirmUser/okButton");
  tour.WaitForText("ダウンロード容量");
  tour.Tap("okButton");
}

void MeetTheNavigator(Tour& tour) {
  tour.WaitFor("nextTapButton");
  tour.Show("navigator");
  tour.Tap("nextTapButton");
  tour.Show("navigator-talks");
  tour.Tap("nextTapButton");
  tour.Show("navigator-last");
  tour.Tap("okButton");
}

void Choose(Tour& tour, std::initializer_list<const char*> controls, const char* picture) {
  for (const char* control : controls) tour.Tap(control);
  tour.Show(picture);
}

void MakeAnAvatar(Tour& tour) {
  tour.WaitFor("item2011");
  tour.Show("editor");
  Choose(tour, {"item2141", "color4"}, "editor-hair");
  Choose(tour, {"tabSkin", "item2064"}, "editor-skin");
  Choose(tour, {"tabEye", "item2231", "color9"}, "editor-eyes");
  Choose(tour, {"tabMouth", "item2043", "changeCostumeMenuButton", "item3109"}, "editor-tops");
  Choose(tour, {"tabBottoms", "item3206", "tabShoes", "item3067"}, "editor-shoes");
  Choose(tour, {"changeAccessoriesToggle", "item4021"}, "editor-hats");
  tour.Tap("previewButton");
  tour.App().LookAround({120, 0}, 0.2);
  tour.Show("editor-preview");
  // With the keyboard in use the preview is left by Back, otherwise by a tap on it.
  KeyboardHand::IsUsed() ? tour.App().PressBack() : tour.Tap("previewArea");
  Choose(tour, {"saveButton"}, "editor-confirmation");
  tour.Tap("okButton");
}

void ChangeClothes(Tour& tour) {
  SettleAtHome(tour.App());
  tour.Tap(MenuButton);
  tour.Tap("SideMenuDressUpButton");
  tour.WaitFor("item2145");
  // Switched while the editor is open, and it stays so for the rest of the chapter's editor
  // pictures.
  UserLanguage().Set(SystemLanguage::English);
  Screen::Current().Turn(ScreenOrientation::LandscapeLeft);
  tour.Show("editor-turned");
  Choose(tour, {"changeCostumeMenuButton", "item3032"}, "editor-turned-outfits");
  Screen::Current().Turn(ScreenOrientation::Portrait);
  tour.Show("editor-english");
}

// No screen offers it, so the tour puts its button on the editor.
void Export(Tour& tour) {
  // Hung under the editor's own object, so the editor must exist; it is still open from
  // ChangeClothes.
  auto* upload = Template::Instantiate<ClusterS3UploadManager>(
      "Export/Upload", CreateAvatarManager::Instance()->Owner());
  tour.App().Frames(2);
  Choose(tour, {"uploadButton"}, "export");
  tour.Tap("proceedButton");
  tour.WaitFor("accessTokenField");
  tour.App().Type("accessTokenField",
                  tour.Servers().Handle({.Url = "http://city/avatar-service/token"}).Body);
  tour.Show("export-token");
  tour.Tap("sendButton");
  tour.WaitForText("has been uploaded");
  tour.Show("export-uploaded");
  tour.Tap("okButton");
  tour.WaitFor("saveButton");
  // The added button goes away before BeSeen saves in this same editor.
  Destroy(upload->Owner());

  // The export is read from the app's data and written to the tour's folder twice over: as the zip
  // and as its single files. Without a zip, value() throws.
  const std::string zip = Platform::Current().Data().Read(ExportFiles::Zip).value();
  const FileStore out(tour.Folder());
  out.Write(ExportFiles::ZIP_FILE_NAME, zip);
  for (const ZipEntry& file : ReadZip(zip, 200 << 20)) out.Write(file.Name, file.Bytes);
}

void BeSeen(Tour& tour) {
  tour.Tap("saveButton");
  SettleAtHome(tour.App());
  // Read before ArriveAsGuest, after which the signed-in character is somebody else.
  const std::string id = SignedIn::Character().ID;
  ArriveAsGuest(tour);
  ShowAvatarOf(tour, id, "seen-by-somebody-else");
}

}  // namespace

void AvatarEditor(Tour& tour) {
  Register(tour);
  MeetTheNavigator(tour);
  MakeAnAvatar(tour);
  ChangeClothes(tour);
  Export(tour);
  BeSeen(tour);
}

}  // namespace Zorvan
