/*
 * Takes new and returning users from the title to their first scene, by a guest login or by an
 * outside ID. NewGuest, IdServiceUser and RefusedDownload take pictures of the forms, while
 * ArriveAsGuest and ArriveWithId go through them without pictures and leave a signed-in user for
 * other chapters. A guest gives the profile before the birth date, an ID user the birth date
 * first. Apart from NewGuest, each way in begins with ForgetApp, so that no earlier user is
 * remembered.
 */
#include "city/handlers/IdServiceVisitor.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/platform/Platform.h"
#include "tour/AtHome.h"
#include "tour/Chapters.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

void Agree(Tour& tour) {
  tour.WaitFor("tosAgreement");
  tour.Show("terms");
  // Each document has a linkTrigger of its own, so the parent's name has to tell them apart.
  for (const char* document : {"tosAgreement", "privacyAgreement", "elAgreement"}) {
    tour.Tap(std::string(document) + "/linkTrigger");
  }
  tour.Show("terms-accepted");
  tour.Tap("okButton");
}

void EnterProfile(Tour& tour, const std::string& name, const std::string& greeting) {
  tour.Type("userName", name);
  tour.Type("bodyInput", greeting);
  tour.Show("profile");
  tour.Tap("createUser/okButton");
  tour.Show("profile-confirmation");
  tour.Tap("confirmUser/okButton");
}

// Takes the date that the picker offers. The first okButton leaves the form, the second the
// confirmation.
void EnterBirthDate(Tour& tour) {
  tour.Tap("inputButton");
  tour.Show("birth-date");
  tour.Tap("finishButton");
  tour.Tap("okButton");
  tour.Show("birth-date-confirmation");
  tour.Tap("okButton");
}

void FirstStart(Tour& tour) {
  tour.OpenApp();
  tour.WaitFor("guestLoginButton");
  tour.Show("title");
  tour.Tap("guestLoginButton");
  Agree(tour);
  EnterProfile(tour, "ハナ", "はじめまして！");
  EnterBirthDate(tour);
  tour.WaitForText("ダウンロード容量");
  tour.Show("download-question");
  tour.Tap("okButton");
  tour.WaitFor("TutorialTips(Clone)/rightButton");
  tour.Show("first-tips");
  SettleAtHome(tour.App());
  tour.Show("first-scene");
}

void ReturningGuest(Tour& tour) {
  tour.OpenApp();
  tour.Tap("guestLoginButton");
  SettleAtHome(tour.App());
  tour.Show("first-scene-again");
}

void Maintenance(Tour& tour) {
  tour.OpenApp();
  tour.WaitFor("guestLoginButton");
  // Begun only once the title is there, so that the login runs into it and not the start of the
  // app.
  tour.Servers().BeginMaintenance("本日15時まで、街の工事をしています。",
                                  "We are rebuilding the city until 3 pm.");
  tour.Tap("guestLoginButton");
  tour.WaitForText("15時");
  tour.Show("maintenance");
  tour.Servers().EndMaintenance();
  tour.Tap("okButton");
}

void ForcedUpdate(Tour& tour) {
  // Set before the app is opened. The lower number at the end lets later starts through again.
  tour.Servers().RequireAppVersion("9.0.0");
  tour.OpenApp();
  tour.Tap("guestLoginButton");
  tour.WaitForText("アップデート");
  tour.Show("update");
  tour.Servers().RequireAppVersion("1.0.0");
}

}  // namespace

void ArriveAsGuest(Tour& tour) {
  tour.ForgetApp();
  tour.OpenApp();
  tour.Tap("guestLoginButton");
  for (const char* document : {"tosAgreement", "privacyAgreement", "elAgreement"}) {
    tour.Tap(std::string(document) + "/linkTrigger");
  }
  tour.Tap("okButton");
  tour.Type("userName", "ミオ");
  tour.App().Step(0.5);  // The form takes one choice in that time.
  for (const char* button :
       {"createUser/okButton", "confirmUser/okButton", "inputButton", "finishButton", "okButton"}) {
    tour.Tap(button);
  }
  // The buttons before and after this have the same name. The text shows that the confirmation has
  // come, which the next tap is meant for.
  tour.WaitForText("変更はできません");
  tour.Tap("okButton");
  tour.WaitForText("ダウンロード容量");
  tour.Tap("okButton");
  SettleAtHome(tour.App());
}

void ArriveWithId(Tour& tour, const std::string& account) {
  tour.ForgetApp();
  tour.OpenApp();
  // The visitor has to be in place before loginButton is tapped, as this login goes through the
  // browser.
  Platform::Current().Device().Browser->Visit = IdServiceVisitor(tour.Servers(), account, "flower");
  for (const char* button : {"loginButton", "inputButton", "finishButton", "okButton"})
    tour.Tap(button);
  tour.WaitForText("変更はできません");
  tour.Tap("okButton");
  tour.Type("userName", "ハナ");
  tour.App().Step(0.5);  // The form takes one choice in that time.
  tour.Tap("createUser/okButton");
  tour.Tap("confirmUser/okButton");
  tour.WaitForText("ダウンロード容量");
  // The first okButton answers the download question. The rest leads up to saveButton, whose
  // confirmation is waited for below.
  for (const char* button :
       {"okButton", "nextTapButton", "nextTapButton", "okButton", "saveButton"}) {
    tour.Tap(button);
  }
  tour.WaitForText("作成確認");
  tour.Tap("okButton");
  SettleAtHome(tour.App());
}

// FirstStart has to come first: ReturningGuest goes in without terms or forms, which works only
// while the guest made there is still known. That is why there is no ForgetApp in between.
void NewGuest(Tour& tour) {
  FirstStart(tour);
  ReturningGuest(tour);
  Maintenance(tour);
  ForcedUpdate(tour);
}

void IdServiceUser(Tour& tour) {
  tour.ForgetApp();
  tour.OpenApp();
  Platform::Current().Device().Browser->Visit = IdServiceVisitor(tour.Servers(), "sora", "flower");
  tour.Tap("loginButton");
  EnterBirthDate(tour);
  EnterProfile(tour, "ソラ", "歌うのが好きです");
  tour.WaitForText("ダウンロード容量");
  tour.Tap("okButton");
  for (const char* button : {"nextTapButton", "nextTapButton", "okButton", "saveButton"}) {
    tour.Tap(button);
  }
  tour.WaitForText("作成確認");
  tour.Tap("okButton");
  SettleAtHome(tour.App());
  tour.Show("first-scene-with-id");
}

void RefusedDownload(Tour& tour) {
  tour.ForgetApp();
  tour.OpenApp();
  tour.Tap("guestLoginButton");
  Agree(tour);
  EnterProfile(tour, "リク", "よろしく");
  EnterBirthDate(tour);
  tour.WaitForText("ダウンロード容量");
  // A refusal leads back to the title. The account exists by then, so the second login goes
  // straight to the question, without terms or profile.
  tour.Tap("cancelButton");
  tour.Tap("guestLoginButton");
  tour.WaitForText("ダウンロード容量");
  tour.Show("download-question-again");
}

}  // namespace Zorvan
