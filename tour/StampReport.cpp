/*
 * Plays a stamp rally from the binder to the finished newspaper: a visitor gets the binder, takes
 * photos, collects the stamps, fills the newspaper at the professor's and shares it, then comes
 * back to it in English on a turned screen. Each part leaves what a later one needs. Shoot fills
 * the album that ChoosePhoto picks from, and Collect completes the card before the professor is
 * asked again. The talks are gone through by HearOut, which is told the control to stop at.
 */
#include <cmath>

#include "app/api/facade/NetworkClientNpc.h"
#include "app/api/ops/npc/NpcStampCardRecords.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/events/expo/doctor/ExpoDoctorNPCController.h"
#include "app/events/expo/report/StampCardUserImageController.h"
#include "app/media/album/AlbumScrollCell.h"
#include "app/text/UserLanguage.h"
#include "app/ui/lists/PagedList.h"
#include "engine/core/SceneManager.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceSharing.h"
#include "engine/math/Math.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"
#include "engine/store/ReadFile.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/MenuSteps.h"
#include "tour/NpcSteps.h"
#include "tour/ScreenRest.h"
#include "tour/ThingSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr std::int32_t Koyomi = 137, GateStamp = 130, AtTheWorkshop = 13003;
constexpr std::int32_t ExpoCard = 2, FirstPage = 11, Pages = 6;

void GetTheBinder(Tour& tour, Visitor& mio) {
  TapNpc(mio, Koyomi);
  HearOut(mio, "nextButton", "closeButton");
  tour.Tap("closeButton");
}

void Shoot(Tour& tour, Visitor& mio, Vector3 place, float heading) {
  mio.StandAt(place, heading);
  mio.Tap("CameraButton/button");
  mio.Tap("selfieButton/button");
  AwaitRest(mio);
  TakePhoto(mio);
  mio.Tap("CameraView(Clone)/backButton");
  // The next shot moves her and taps the camera button again, so the old view has to be gone
  // first.
  mio.WaitUntilGone("CameraView(Clone)");
}

// The last one by hand, the others on the way there.
void Collect(Tour& tour, Visitor& mio) {
  // These are pages 12 to 16. Page 11, FirstPage itself, is left out here, and the talk with
  // GateStamp below completes the card.
  for (int page = 1; page < Pages; ++page) {
    mio.Await([page] {
      return NetworkClientNpc::Current().RequestStampCardReceiveAsync(ExpoCard, FirstPage + page);
    });
  }
  TapNpc(mio, GateStamp);
  mio.WaitForText("スタンプがぜんぶそろいました");
  tour.Show("the-last-stamp");
  // The windows after the last stamp are closed in whatever order they come. In each round, those
  // of the three controls that can be pressed are pressed, then a second passes, until the menu
  // button is free again.
  while (!mio.CanPress(MenuButton)) {
    for (const char* way : {"okButton", "StampCardReceiveView(Clone)/backButton", "closeButton"}) {
      if (mio.CanPress(way)) mio.Press(way);
    }
    mio.Step(1);
  }
}

void GoToTheProfessor(Visitor& mio) {
  const SceneObject* doctor = mio.GetApp().Scenes().FindFirst<ExpoDoctorNPCController>()->Owner();
  const Vector3 before = doctor->Position() + doctor->Forward() * 1.7f;
  const Vector3 way = doctor->Position() - before;
  // Turned towards him, then 22 degrees aside. If he stands at the origin and looks along +Z,
  // before is (0, 0, 1.7) and way is (0, 0, -1.7), so atan2 gives 180 degrees and the heading
  // becomes 158.
  mio.StandAt(before, std::atan2(way.X, way.Z) * Math::ToDegrees - 22);
  AwaitRest(mio);
}

void TalkToTheProfessor(Tour& tour, Visitor& mio) {
  mio.TapInWorld(mio.GetApp().Scenes().FindFirst<ExpoDoctorNPCController>()->Owner()->Position() +
                 Vector3{0, 0.9f, 0});
  tour.WaitFor("doctorSpeech/finishMessageButton");
}

// The control should belong to the screen that follows the talk, so that the next step finds that
// screen there.
void ListenUntil(Visitor& mio, const std::string& control) {
  HearOut(mio, "doctorSpeech/finishMessageButton", control);
}

// One number serves both sides: place 1 means the second button of the panel and the second item
// of the album. There have to be as many photos as places to fill, or the wait for the item does
// not succeed.
void ChoosePhoto(Tour& tour, Visitor& mio, int place, const char* picture) {
  std::vector<SceneObject*> buttons;
  for (auto* selector :
       mio.Find("imageInputPanel")->AllInChildren<StampCardUserImageController>(true)) {
    buttons.push_back(selector->Owner()->FindDescendant("selectButton"));
  }
  mio.Tap(buttons.at(place));
  // Looked up anew at each call, because the album opens only after the tap above and its items
  // may come later still. Null means not yet.
  const auto cell = [&]() -> AlbumScrollCell* {
    auto* album = mio.Find<PagedList<AlbumScrollCell>>("gridList");
    return album ? album->ItemOf(place) : nullptr;
  };
  mio.Until([&] { return cell() != nullptr; }, "the album");
  // Null where the album is not worth another picture.
  if (picture) tour.Show(picture);
  mio.Tap(cell()->Owner());
  mio.WaitUntilGone("CameraView(Clone)");
}

void MakeTheNewspaper(Tour& tour, Visitor& mio) {
  ListenUntil(mio, "StampCardReportEditView(Clone)/saveButton");
  tour.Show("an-empty-newspaper");
  ChoosePhoto(tour, mio, 0, "own-photos");
  ChoosePhoto(tour, mio, 1, nullptr);
  ChoosePhoto(tour, mio, 2, nullptr);
  tour.Show("photos-in-it");
  tour.Tap("messageInputModeToggle");
  tour.Type("messageInput", "クラゲの館で、まいごになりました！");
  tour.Show("words-in-it");
  tour.Tap("StampCardReportEditView(Clone)/saveButton");
  tour.WaitFor("telopController/hideButton");
  tour.Show("it-is-ready");
  tour.Tap("telopController/hideButton");
  ListenUntil(mio, "NPCGetItemDialog(Clone)/closeButton");
  tour.Show("the-reward");
  tour.Tap("NPCGetItemDialog(Clone)/closeButton");
}

}  // namespace

void StampReport(Tour& tour) {
  Visitor& mio = tour.SignIn(Mio);
  tour.Out().SetTime(DateTime(2026, 4, 4, 12, 0, 0));
  mio.GoTo(AtThePier);
  GetTheBinder(tour, mio);
  // Who comes by the map can talk to him without another step.
  mio.GoTo(AtTheWorkshop);
  AwaitRest(mio);
  tour.Show("professor-zenmai");
  TalkToTheProfessor(tour, mio);
  tour.Show("he-knows-the-binder");
  ListenUntil(mio, "restartTutorialButton");
  tour.Tap("ZivazDoctorInteractView(Clone)/backButton");
  // Three photos from three places, one for each slot that MakeTheNewspaper fills.
  Shoot(tour, mio, {0, 0, -15}, 180);
  Shoot(tour, mio, {-27, 0, 1}, 90);
  Shoot(tour, mio, {0, 0, 22}, 180);
  Collect(tour, mio);
  GoToTheProfessor(mio);
  TalkToTheProfessor(tour, mio);
  tour.Show("all-stamps");
  MakeTheNewspaper(tour, mio);
  ListenUntil(mio, "shareNowButton");
  tour.Show("share-it");
  tour.Tap("shareNowButton");
  tour.WaitFor("OkCancelDialog(Clone)/okButton");
  tour.Show("thanks");
  // What others see of it.
  mio.In([&] {
    // Read as the visitor, since it is her device that has shared something. The last entry is the
    // newest, so the one from the tap on shareNowButton.
    const SharedContent& shared = Platform::Current().Device().Sharing->Shared.back();
    FileStore(tour.Folder()).Write("newspaper.png", ReadFile(shared.FilePath).value());
  });
  tour.Tap("OkCancelDialog(Clone)/cancelButton");
  tour.Tap("ZivazDoctorInteractView(Clone)/backButton");

  mio.In([] { UserLanguage().Set(SystemLanguage::English); });
  Turn(mio);
  GoToTheProfessor(mio);
  TalkToTheProfessor(tour, mio);
  // The newspaper exists by now, so this talk leads to editReportButton and not straight into the
  // editor as before.
  ListenUntil(mio, "editReportButton");
  tour.Show("back-again-turned");
  tour.Tap("editReportButton");
  tour.WaitFor("saveButton");
  tour.Show("the-newspaper-turned");
  tour.Tap("messageInputModeToggle");
  tour.Show("its-words-turned");
}

}  // namespace Zorvan
