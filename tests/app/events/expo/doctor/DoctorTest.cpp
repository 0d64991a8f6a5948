// The guide of the Expo, the talk about one's stamps, and the report on them, as a visitor goes
// through it.
#include "app/api/ops/item/ItemRecords.h"
#include "app/api/ops/ngword/NgWordRecords.h"
#include "app/api/ops/npc/NpcStampCardRecords.h"
#include "app/audio/lipsync/FabricatedLipSync.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/input/PlayerHold.h"
#include "app/events/expo/doctor/ExpoDoctorNPCController.h"
#include "app/events/expo/doctor/ZivazDoctorInteractView.h"
#include "app/events/expo/report/ShareCardEditData.h"
#include "app/events/expo/report/StampCardUserImageController.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterShareCardController.h"
#include "app/media/album/AlbumFolder.h"
#include "app/media/album/AlbumScrollCell.h"
#include "app/npc/screens/NPCGetItemDialog.h"
#include "app/ui/lists/PagedList.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "app/user/UserData.h"
#include "engine/assets/AssetLoader.h"
#include "engine/core/SceneManager.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/device/DeviceSharing.h"
#include "engine/graphics/Texture.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Thing.h"
#include "engine/store/Base64.h"
#include "engine/store/FileStore.h"
#include "engine/store/ReadFile.h"
#include "engine/text/Plain.h"
#include "tests/app/economy/rewards/RewardsTest.h"
#include "tests/support/Soon.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

// A visitor talks with the professor, collects stamps, and makes, saves and shares a report, while
// the tests look at the app's files, the city's requests and the phone. The constructor prepares
// three album photos and a professor built from text, and Talk() brings the visitor within his
// reach and opens his view. From there ReadUntil() reads his lines until a wanted control can be
// pressed, and Use() presses it. What he offers depends on the stamps and binder that Collect()
// puts in place and on the report files already on the device, so these must be there before
// Talk().
class DoctorTest : public RewardsTest {
 protected:
  static constexpr std::int32_t Binder = 7204, Badge = 7109, FirstPage = 11;
  static constexpr const char* Save = "StampCardReportEditView(Clone)/saveButton";

  DoctorTest() {
    const AlbumFolder album = AlbumFolder::Current();
    for (int i = 0; i < 3; ++i) {
      // The three reds are 80, 160 and 240, which makes the photos distinguishable in a finished
      // picture. A fourth would be 320, which no longer fits into eight bits.
      const std::uint8_t red = static_cast<std::uint8_t>(80 * (i + 1));
      album.ExportImage(Texture(640, 400, {red, 60, 40, 255}),
                        AlbumFolder::NameAt(DateTime(2026, 4, 4, 9).AddMinutes(i)));
    }
    // Only what the controller needs is built here: a body, a head bubble, and a sensor sphere of
    // radius 2.6 that decides who is in reach.
    AssetLoader::Current().AddFile("test/doctor.thing", R"(root own-layer=Npc
CapsuleCollider center=0,0.75,0 radius=0.35 height=1.5
ExpoDoctorNPCController
object npcHeadBubble thing=NPC/NPCHeadFukidashi.thing at=0,1.42,0
object interactTriggerObject own-layer=Sensor
  SphereCollider center=0,0.8,0 radius=2.6 trigger=true
)");
    SceneObject* doctor = AssetLoader::Current().Load<Thing>("test/doctor.thing")->Instantiate();
    doctor->SetPosition({6, 0, 0});
    Doctor = doctor->Get<ExpoDoctorNPCController>();
  }

  void Collect(int stamps) {
    Town().Edit([&](Database& db) {
      // The stamps go straight into the city's database on consecutive pages: four stamps fill
      // pages 11 to 14, six fill 11 to 16.
      for (int page = 0; page < stamps; ++page) {
        db.Run("INSERT INTO stamps (character_id, page_id) VALUES (?, ?)", Me.CharacterId, FirstPage + page);
      }
    });
    Give(Binder, 1);
  }
  void Talk() {
    // He stands at x = 6, so this is 1.5 away and well inside his sensor. The interaction is begun
    // only once he has noticed the visitor, as out of reach it does nothing.
    Me.StandAt({4.5f, 0, 0}, 90);
    Me.Until([&] { return Doctor->IsInReach(); }, "the professor's attention");
    Doctor->TryBeginInteract();
    Me.WaitFor("ZivazDoctorInteractView(Clone)");
  }
  // Reads all lines up to the moment when this can be pressed.
  void ReadUntil(const std::string& control) {
    // Each round presses whatever can be pressed of the two ways onward and then waits half a
    // second, so the limit of 60 gives him 30 seconds. When the control is ready at the start,
    // nothing is pressed. The assertion ends only this helper; the calling test goes on after the
    // failure.
    for (int taps = 0; !Me.CanPress(control); ++taps) {
      ASSERT_LT(taps, 60) << control;
      const std::string next = "doctorSpeech/finishMessageButton";
      if (Me.CanPress(next)) Me.Press(next);
      if (Me.CanPress("telopController/hideButton")) Me.Press("telopController/hideButton");
      Me.Step(0.5);
    }
  }
  void ChoosePicture(int place, int photo) {
    // The buttons are collected anew on each call, in the order of the panel, and at() throws when
    // the place does not exist.
    std::vector<SceneObject*> buttons;
    for (auto* selector :
         Me.Find("imageInputPanel")->AllInChildren<StampCardUserImageController>(true)) {
      buttons.push_back(selector->Owner()->FindDescendant("selectButton"));
    }
    Me.Press(buttons.at(place));
    // Looked up again on every try, since the list may not be there yet or may have no cell for
    // this photo; both cases give null.
    const auto cell = [&]() -> AlbumScrollCell* {
      auto* list = Me.Find<PagedList<AlbumScrollCell>>("gridList");
      return list ? list->ItemOf(photo) : nullptr;
    };
    Me.Until([&] { return cell() != nullptr; }, "the album");
    Me.Tap(cell()->Owner());
    Me.WaitUntilGone("CameraView(Clone)");
  }
  const MasterShareCard& Card() { return *MasterDataManager::Current().ShareCard->GetRecordById(1); }
  FileStore& Files() { return Platform::Current().Data(); }
  Device& Phone() { return Platform::Current().Device(); }
  // Three things must hold together: nothing holds the player, the view is gone, and the menu can
  // be pressed again.
  bool IsFree() {
    return !PlayerHold::IsAny() && !Me.Find("ZivazDoctorInteractView(Clone)") &&
           Me.CanPress(MenuButton);
  }

  Ref<ExpoDoctorNPCController> Doctor;
};

TEST_F(DoctorTest, WhereOthersStandRoundHimHisBalloonIsTapped) {
  Me.StandAt({4.5f, 0, 0}, 90);
  Me.Until([&] { return Doctor->IsInReach(); }, "the professor's attention");
  AwaitRest(Me);
  Me.TapInWorld(Doctor->Owner()->FindDescendant("balloon")->Position());
  Me.WaitFor("ZivazDoctorInteractView(Clone)");
}

TEST_F(DoctorTest, MovesHisMouthWhileHeSpeaks) {
  auto* mouth = Doctor->Owner()->Add<FabricatedLipSync>();
  // Switched off beforehand, so that the later change can only come from his speaking.
  mouth->SetEnabled(false);
  Talk();
  EXPECT_SOON(Me, mouth->IsEnabled());
  ReadUntil("restartTutorialButton");
  EXPECT_SOON(Me, !mouth->IsEnabled());
}

TEST_F(DoctorTest, KnowsWhatOneHasSeenAndLetsGo) {
  Doctor->TryBeginInteract();
  Me.Step(2);
  EXPECT_FALSE(Me.Find("ZivazDoctorInteractView(Clone)")) << "out of reach";

  Talk();
  ReadUntil("restartTutorialButton");
  EXPECT_NE(Me.TextOf("doctorSpeech/messageText").find("コヨミ"), std::string::npos);
  // Without a binder there is no card to ask for, and the city must not be troubled.
  EXPECT_EQ(Asked("/item/getStampCard"), 0u);
  Use("backButton");
  EXPECT_TRUE(IsFree());

  Collect(4);
  Talk();
  // A second start during the talk must not disturb it; the lines go on to their end as usual.
  Doctor->TryBeginInteract();
  ReadUntil("restartTutorialButton");
  const std::string line = Me.TextOf("doctorSpeech/messageText");
  // He has more than one fitting remark for four of six stamps, so either the count or the named
  // stage is accepted.
  EXPECT_TRUE(line.find("6個のうち4個") != line.npos ||
              line.find("「水辺のステージ」") != line.npos)
      << line;
  Back();
  EXPECT_TRUE(IsFree());

  // The city does not know the card any more.
  Town().Script().Once("/item/getStampCard",
                       CityScript::Json(ItemGetStampCardResponse{
                           .ResponseCode = ItemGetStampCardResponseCode::NOT_FOUND_ITEM}));
  Doctor->TryBeginInteract();
  Me.WaitFor("OkCancelDialog(Clone)/okButton");
  Use("OkCancelDialog(Clone)/okButton");
  EXPECT_TRUE(IsFree());
}

TEST_F(DoctorTest, GivesTheGuidedTourAgainToThoseWhoWantIt) {
  Talk();
  ReadUntil("restartTutorialButton");
  Use("restartTutorialButton");
  Use("OkCancelDialog(Clone)/cancelButton");
  EXPECT_TRUE(Me.CanPress("restartTutorialButton"));
  Use("restartTutorialButton");
  Use("OkCancelDialog(Clone)/okButton");
  Me.Tap("okButton");  // its download
  Me.WaitForArrival();
  EXPECT_EQ(Me.SceneName(), "ExpoTutorial");
}

TEST_F(DoctorTest, AReportIsMadeRewardedOnceAndShared) {
  Collect(6);
  Talk();
  ReadUntil(Save);
  Use(Save);
  Me.WaitForText("写真が選択されていません。");
  Use("okButton");
  // The missing photos are noticed on the device, before the text is sent to the city for
  // checking.
  EXPECT_EQ(Asked("/ngWord/check"), 0u);

  // Only two of the three places are filled before the break. The third photo is chosen after it,
  // so the finished report also depends on the first two having been kept.
  ChoosePicture(0, 0);
  ChoosePicture(1, 1);
  Use("messageInputModeToggle");
  Me.Type("messageInput", "<b>海</b>がきれいでした");
  // Somebody calls; the work waits.
  Use("StampCardReportEditView(Clone)/backButton");
  ReadUntil("continueEditReportButton");
  // Breaking off keeps the work but makes no picture; the picture appears only with a successful
  // save.
  EXPECT_FALSE(ShareCardFiles::HasPicture(Card()));
  Use("continueEditReportButton");
  ReadUntil(Save);
  EXPECT_EQ(Me.TextOf("userMessageText"), Plain("<b>海</b>がきれいでした"));
  ChoosePicture(2, 2);
  // Only the next check is answered with a refusal, so the same text passes when it is saved again
  // below.
  Town().Script().Once("/ngWord/check", CityScript::Json(NgWordCheckResponse{.IsInvalid = true}));
  Use(Save);
  Me.WaitForText("禁止ワード");
  Use("okButton");
  EXPECT_FALSE(ShareCardFiles::HasPicture(Card()));

  Use(Save);
  ReadUntil("NPCGetItemDialog(Clone)/closeButton");
  EXPECT_EQ(Count(Badge), 1);
  // A missing file becomes empty text, which gives no picture, and the assertion below stops the
  // test before its size is read.
  const auto picture = Texture::Decode(
      ReadFile(MasterShareCardExtensions::GetLocalSaveImagePath(Card())).value_or(""));
  ASSERT_TRUE(picture);
  EXPECT_EQ(picture->Width(), 1200);
  EXPECT_EQ(picture->Height(), 628);
  // The photos differ in their red, so two different colours in one row show that a single photo
  // does not fill it.
  EXPECT_NE(picture->GetPixel(200, 320), picture->GetPixel(530, 320));

  Use("NPCGetItemDialog(Clone)/closeButton");
  ReadUntil("shareNowButton");
  Use("shareNowButton");
  Me.WaitForText("お礼のページ");
  EXPECT_EQ(Phone().Sharing->Shared.at(0).FilePath,
            MasterShareCardExtensions::GetLocalSaveImagePath(Card()));
  EXPECT_EQ(Asked("/npc/stampCard/shareCount"), 1u);
  Use("OkCancelDialog(Clone)/okButton");
  EXPECT_EQ(Phone().Browser->Opened.size(), 1u);
  Me.Step(5);
  Use("backButton");
  EXPECT_TRUE(IsFree());

  Talk();
  ReadUntil("shareNowButton");
  EXPECT_TRUE(Me.CanPress("editReportButton"));
  EXPECT_FALSE(Me.CanPress("doctorSpeech/finishMessageButton")) << "the tab key would come to it";
  // The count is still one after the second talk: a report that was already rewarded is not handed
  // in again.
  EXPECT_EQ(Asked("/npc/stampCard/share"), 1u);

  // Whoever goes on tapping after his last word leaves.
  Use("shareNowButton");
  Use("OkCancelDialog(Clone)/cancelButton");
  Use("doctorSpeech/finishMessageButton");
  EXPECT_TRUE(IsFree());
}

// The picture lies there, and the app was closed before the reward came.
TEST_F(DoctorTest, ALateRewardComesWithTheNextTalk) {
  Collect(6);
  // Work and picture together look like a finished report. The text in place of an image is
  // enough, as only the file's presence counts here.
  ShareCardFiles::WriteWork(Card(), {.Message = "…"});
  Files().Write(MasterShareCardExtensions::GetLocalSaveImagePath(Card()), "a picture");
  // The first request gets no answer, so two are expected in all: the lost one and its repetition,
  // which brings the single badge.
  Town().Script().Once("/npc/stampCard/share", CityScript::Lost());
  Talk();
  ReadUntil("NPCGetItemDialog(Clone)/closeButton");
  EXPECT_EQ(Asked("/npc/stampCard/share"), 2u);
  EXPECT_EQ(Count(Badge), 1);
  Use("NPCGetItemDialog(Clone)/closeButton");
  ReadUntil("shareNowButton");
  // The picture disappears while the talk is still open; pressing share must not keep the visitor
  // from leaving.
  Files().Delete(MasterShareCardExtensions::GetLocalSaveImagePath(Card()));
  Use("shareNowButton");
  Use("backButton");
  EXPECT_TRUE(IsFree());
}

TEST_F(DoctorTest, ABrokenReportIsNoneAndAnIncompleteOneIsFilledUp) {
  const std::string path = MasterShareCardExtensions::GetLocalSaveDataPath(Card());
  const auto read = [&](const std::string& text) {
    Files().Write(path, text);
    return Me.Await([&] { return ShareCardFiles::ReadWorkAsync(Card()); });
  };
  // Empty text, text cut off in the middle, null and a list instead of an object are all read as
  // no report.
  for (const char* text : {"", "{\"Message\":\"a", "null", "[1]"}) EXPECT_FALSE(read(text)) << text;
  // One image instead of three is still a report, and its message survives.
  EXPECT_EQ(read(R"({"Message":"海","UserImages":["x"]})")->Message, "海");
  ShareCardFiles::WriteWork(Card(), {.Message = "海", .UserImages = {"", "ab"}});
  // The exact text is compared: an empty image stays in the list, so that the later ones keep
  // their places. This file, with two of three images, is the one the talk below finds.
  EXPECT_EQ(ReadFile(path), R"({"Message":"海","UserImages":["","ab"]})");

  Collect(6);
  Talk();
  ReadUntil("editReportButton");
  Use("editReportButton");
  ReadUntil(Save);
  EXPECT_EQ(Me.TextOf("userMessageText"), "海");
}

TEST_F(DoctorTest, AReportThatFindsNoRoomIsToldOfAndCanBeSavedLater) {
  // All three places are filled, so that saving gets past the check for missing photos and as far
  // as writing the file.
  const String photo = EncodeBase64(Texture(8, 8, {200, 60, 40, 255}).EncodePng());
  ShareCardFiles::WriteWork(Card(), {.Message = "海", .UserImages = {photo, photo, photo}});
  Collect(6);
  Talk();
  ReadUntil("editReportButton");
  Use("editReportButton");
  ReadUntil(Save);
  // A folder in the file's place refuses it, as a full disk does.
  const std::string path = MasterShareCardExtensions::GetLocalSaveImagePath(Card());
  // Creating a folder below the path makes the path itself a folder, and a picture cannot be
  // written over that.
  Files().CreateFolder(path + "/x");
  Use(Save);
  Me.WaitForText("空き容量");
  Use("okButton");
  // The one expected failure is taken out of the list, which is left empty for whatever comes
  // after.
  EXPECT_EQ(std::exchange(Me.Failures, {}).size(), 1u);
  // The obstacle goes away, and the same report can be saved without being made again.
  Files().Delete(path);
  Use(Save);
  // Whoever talks with the key goes on with it.
  Me.WaitFor("telopController");
  AwaitRest(Me);
  // One full press of the key: down for a frame, then up for a frame.
  for (const bool isDown : {true, false}) {
    Input::Current().FeedKey(Key::E, isDown);
    Me.Frames(1);
  }
  Me.WaitUntilGone("telopController", 2);
}

TEST_F(DoctorTest, TheNextUserOfTheDeviceFindsNoReport) {
  ShareCardFiles::WriteWork(Card(), {.Message = "海"});
  Files().Write(MasterShareCardExtensions::GetLocalSaveImagePath(Card()), "a picture");
  // The files were written for the user signed in until now. After the change neither the picture
  // nor the work may be found.
  Me.In([] { SignedIn::User().KeepLogin("somebody else", ""); });
  EXPECT_FALSE(ShareCardFiles::HasPicture(Card()));
  EXPECT_FALSE(Me.Await([&] { return ShareCardFiles::ReadWorkAsync(Card()); }));
}

}  // namespace
}  // namespace Zorvan
