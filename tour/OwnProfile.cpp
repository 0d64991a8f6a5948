/*
 * Edits a profile and looks at the result from three sides: in the owner's menu, in another
 * person's app, and again turned and in English. Mio signs in first, so plain taps of the tour
 * reach her app, while Riku's steps go through his own visitor. Edit has to come before the other
 * two, which show what it saved.
 */
#include "app/social/profile/UserDialog.h"
#include "app/text/UserLanguage.h"
#include "city/NewsPictures.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceSharing.h"
#include "engine/ui/RawImage.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/HomeSteps.h"
#include "tour/MenuSteps.h"
#include "tour/ProfileSteps.h"
#include "tour/ScreenRest.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr std::int32_t FirstStepBadge = 7101;

// The form takes one choice in half a second.
void Choose(Tour& tour, const char* control) {
  // The time passes before the tap, so that a choice made just before no longer blocks this one.
  tour.App().Step(0.5);
  tour.Tap(control);
}

void ChoosePicture(Tour& tour, const char* control, const std::string& photo) {
  // The path must be set before the tap, because the gallery answers with it as if somebody had
  // picked that photo.
  Platform::Current().Device().Gallery->PickedPath = NewsPictures + photo;
  Choose(tour, control);
}

void AddLink(Tour& tour, const std::string& name, const std::string& url) {
  tour.Type("snsLinkNameInputField", name);
  tour.Type("urlInputField", url);
  tour.Tap("registerButon");
  // The city's answer empties the fields.
  AwaitRest(tour.App());
}

void Edit(Tour& tour) {
  tour.Tap(MenuButton);
  tour.Tap("SideMenuProfileButton/button");
  tour.WaitFor("changeIconButton");
  tour.Show("own-profile");
  ChoosePicture(tour, "changeBaseImageButton", "riverside.png");
  ChoosePicture(tour, "changeIconButton", "bench.png");
  tour.Type("userName", "ちゃん");
  tour.Type("bodyInput", "夜のおさんぽが好きです。\n見かけたら声をかけてね！");

  tour.Tap("externalLinkSettingsButton");
  tour.Show("no-links-yet");
  AddLink(tour, "おさんぽ日記", "https://diary.example/mio");
  AddLink(tour, "イラスト", "https://pictures.example/mio");
  tour.Show("links");
  tour.Tap("sheet/closeButton");
  tour.Tap("idCopyBtn");
  tour.Show("own-profile-edited");
  Choose(tour, "okButton");
  // The menu stays open from here on, and LookAgainTurned relies on it: it taps the profile entry
  // without opening the menu.
  tour.Tap(MenuButton);
  tour.Show("menu-with-the-new-profile");
}

void LookAgainTurned(Tour& tour, Visitor& mio) {
  UserLanguage().Set(SystemLanguage::English);
  Turn(mio);
  tour.Tap("SideMenuProfileButton/button");
  tour.WaitFor("changeIconButton");
  tour.Show("own-profile-turned-english");
  tour.Tap("externalLinkSettingsButton");
  tour.Show("links-turned-english");
  tour.Tap("helpButton");
  tour.Show("links-help-turned-english");
}

}  // namespace

void OwnProfile(Tour& tour) {
  Visitor& mio = tour.SignIn(Mio);
  Visitor& riku = tour.Out().SignIn(Riku);
  // The badge is worn before Mio goes home, so that it is there when her profile is first shown.
  WearBadge(tour.Servers(), mio, FirstStepBadge);
  GoHome(mio);
  Edit(tour);

  GoHome(riku);
  // Opened by code inside Riku's app. Nothing waits for the dialog's own result; the text and
  // picture awaited below tell when it is filled.
  riku.In([&] { UserDialog::OpenAsync({.CharacterId = mio.CharacterId}).Forget(); });
  riku.WaitForText("おさんぽ日記");
  // The cover loads separately from the text, so the link's name alone does not mean that the
  // picture is there.
  riku.Until([&] { return riku.Find<RawImage>("headerImage")->GetTexture() != nullptr; },
             "the cover art");
  tour.Show("as-riku-sees-it", riku);
  LookAgainTurned(tour, mio);
}

}  // namespace Zorvan
