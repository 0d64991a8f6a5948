// The guided tour of the Expo, and every way out of it.
#include <gtest/gtest.h>

#include "app/api/facade/NetworkClientExpo.h"
#include "app/api/ops/expo/ExpoRecords.h"
#include "app/audio/SoundManager.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/events/EventsTexts.h"
#include "app/events/expo/ExpoTutorialSceneParams.h"
#include "app/events/expo/doctor/ExpoDoctorNPCController.h"
#include "app/events/expo/tutorial/ExpoTutorialDoctorNPCController.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterExpoBasicController.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/screens/SharedScreens.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/SceneManager.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/Text.h"
#include "engine/window/Screen.h"
#include "tour/ExpoTourSteps.h"
#include "tour/MenuSteps.h"
#include "tour/NpcSteps.h"
#include "tour/Outing.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

using namespace ExpoTour;

// The first two are places to go to. The others are numbers of texts for SaveAt, each just before
// the step that a test is about, so that it needn't play through all that comes earlier.
constexpr std::int32_t AtThePier = 13001, OnTheRoof = 10401, BeforeTheTap = 31, BeforeTheTalk = 41,
                       BeforeTheStamp = 81, TheLastWords = 121;
constexpr Vector3 NearProfessor{-1, 0, -34};

// One signed-in visitor takes the tour in each test. Begin opens it from the start or, after
// SaveAt, from the saved text; Listen and the other steps then carry her through, and TearDown
// demands that nothing was reported on the way.
class ExpoTutorialTest : public testing::Test {
 protected:
  ExpoTutorialTest() { Out.SetTime(Noon); }
  // Holds for the tests with failing answers too: an error the tour handles must not be left over
  // as a report.
  void TearDown() override { EXPECT_EQ(Out.End(), std::vector<std::string>()); }

  // As the move menu does.
  void Begin() {
    // The result tells whether the tour opened at all. It is false for somebody who has finished
    // it, as the first test shows.
    EXPECT_TRUE(Mio.Await([] { return SharedScreen<ExpoTutorialParam>::OpenAsync({AtThePier}); }));
    AwaitTour();
  }
  void AwaitTour() {
    // Looks again and again, since the question about the download may come at any time before the
    // scene changes, or not at all.
    Mio.Until(
        [&] {
          if (Mio.CanPress("okButton")) Mio.Press("okButton");  // the download
          return Mio.SceneName() == "ExpoTutorial";
        },
        "the tour");
    Mio.WaitForArrival();
  }
  bool HasFilm() { return Mio.Find("ExpoTutorialMovie(Clone)/picture"); }
  // Saves through the same request as the real progress. It has to come before Begin, which goes
  // on from the saved text and place.
  void SaveAt(std::int32_t text, Vector3 place = NearProfessor) {
    Mio.Await([=] {
      return NetworkClientExpo::Current().RequestSaveExpoTutorialProgress(text, place, {});
    });
  }

  // Looked up anew at each call, because the scene and he with it may have been replaced. It needs
  // the scene of the tour; the professor in the Expo itself has another controller.
  SceneObject* Professor() {
    return Mio.GetApp().Scenes().FindFirst<ExpoTutorialDoctorNPCController>()->Owner();
  }
  // Stands 1.7 before him and turned half round from his own heading, so that both face each
  // other: if he looks to 30 degrees, she looks to 210. The taps that follow need a camera at
  // rest.
  void StandBeforeProfessor() {
    Mio.StandAt(Professor()->Position() + Professor()->Forward() * 1.7f,
                Professor()->Rotation().ToEuler().Y + 180);
    AwaitRest(Mio);
  }

  Outing Out;
  // Belongs to Out and is taken from it, so it has to be declared after it.
  Visitor& Mio = Out.SignIn();
};

TEST_F(ExpoTutorialTest, LeadsFromTheFilmToTheExpo) {
  Begin();
  EXPECT_TRUE(HasFilm());
  const AudioSource& music = *SoundManager::Current().Bgm().Source();
  EXPECT_EQ(music.Time(), 0) << "it would begin and be cut off";
  // Carries her past the film, and from then on the music plays.
  Listen(Mio);
  EXPECT_TRUE(music.IsPlaying());
  Listen(Mio);
  AskProfessor(Mio);
  Listen(Mio);
  Mio.Tap("okButton");
  Listen(Mio);
  // A photo in between: the camera has the screen to itself.
  Mio.Tap("CameraButton/button");
  Mio.WaitFor("selfieButton");
  EXPECT_FALSE(Mio.Find("leaveButton"));
  Mio.Tap("backButton");
  Mio.WaitFor("leaveButton");
  // He has nothing to add, now or later.
  AskProfessor(Mio);
  OpenBinder(Mio);
  Mio.Step(1);
  // The binder has to stay open after this, or CloseBinder below would find nothing to close.
  Mio.PressBack();  // Too early: he still explains it.
  Listen(Mio);
  CloseBinder(Mio);
  Listen(Mio);
  // The tour is only seen wide.
  EXPECT_TRUE(Mio.Find("ScreenRotateButton"));
  // The button is still shown but can't be pressed.
  EXPECT_FALSE(Mio.CanPress("ScreenRotateButton/button"));
  Listen(Mio);
  GetStamp(Mio);
  Listen(Mio);
  Mio.Until([&] { return Mio.SceneName() == "City"; }, "the Expo");
  // After the whole tour the same way in is closed, and the answer is false instead of a second
  // tour.
  EXPECT_FALSE(Mio.Await([] { return SharedScreen<ExpoTutorialParam>::OpenAsync({AtThePier}); }));

  // The binder stays, also where no screen lies below it.
  Mio.GoTo(OnTheRoof);
  OpenBinder(Mio);
  CloseBinder(Mio);
  Mio.WaitUntilReady(MenuButton);
}

TEST_F(ExpoTutorialTest, WhoCameThroughTheGateTakesItWithTheProfessorAndGetsTheBinder) {
  Mio.GoTo(AtThePier);
  // This is the professor of the Expo, with another controller than the one Professor() looks for.
  const SceneObject* professor =
      Mio.GetApp().Scenes().FindFirst<ExpoDoctorNPCController>()->Owner();
  // Turned by 158 and not by 180, so she stands 22 degrees off from facing him squarely.
  Mio.StandAt(professor->Position() + professor->Forward() * 1.7f,
              professor->Rotation().ToEuler().Y + 158);
  AwaitRest(Mio);
  Mio.TapInWorld(professor->Position() + Vector3{0, .9f, 0});
  HearOut(Mio, "doctorSpeech/finishMessageButton", "restartTutorialButton");
  Mio.Tap("restartTutorialButton");
  Mio.Tap("OkCancelDialog(Clone)/okButton");
  // The tour was started from his menu and not by Begin, so here it is only waited for.
  AwaitTour();
  Listen(Mio);
  Listen(Mio);
  StandBeforeProfessor();
  // The balloon over him is a second place to tap, besides his body.
  Mio.TapInWorld(Professor()->FindDescendant("balloon")->Position());
  Listen(Mio);
  Mio.WaitFor("itemNameText", 5);
}

TEST_F(ExpoTutorialTest, TheFilmStaysWideInATallWindow) {
  // Set before the tour begins, so that the tour itself has to make the picture wide.
  Mio.In([] { Screen::Current().SetInWindow(true); });
  Begin();
  Mio.Step(5);
  EXPECT_TRUE(HasFilm());
  EXPECT_TRUE(Mio.In([] { return Screen::Current().IsLandscape(); }));
}

TEST_F(ExpoTutorialTest, GoesOnWhereOneLeftIt) {
  Begin();
  Listen(Mio);
  Mio.Until([&] { return IsTalking(Mio); }, "how to walk");
  Listen(Mio);
  // The back key asks first. Cancel stays in the tour, and the same question can then be asked
  // again and confirmed.
  Mio.PressBack();
  Mio.Tap("cancelButton");
  AwaitRest(Mio);
  Mio.PressBack();
  Mio.Tap("okButton");
  Mio.WaitForArrival();
  EXPECT_EQ(Mio.SceneName(), "MyRoom");

  Begin();
  // The way home kept the progress: no film again, and the talk goes on at the line that was
  // reached.
  EXPECT_FALSE(HasFilm());
  Mio.WaitForText("スティックで歩ける");
}

TEST_F(ExpoTutorialTest, TheEnterKeyGoesOnAsInADialog) {
  Begin();
  Mio.Until([&] { return IsTalking(Mio); }, "the professor's words");
  // A Ref, because the words may vanish between two presses; the loop tests it before each use.
  const Ref<SceneObject> words = Mio.Find("talk/serifText");
  // The limit of 50 makes a key without effect fail the test instead of running for ever.
  for (int presses = 0; presses < 50 && words && words->IsActive(); ++presses) {
    // Pressed and released with time in between, so that each round counts as a press of its own
    // and not as one long one.
    Mio.In([] { Input::Current().FeedKey(Key::Enter, true); });
    Mio.Step(.05);
    Mio.In([] { Input::Current().FeedKey(Key::Enter, false); });
    Mio.Step(.3);
  }
  EXPECT_FALSE(words && words->IsActive());
}

TEST_F(ExpoTutorialTest, OneCanLeaveWhileTheProfessorTalks) {
  Begin();
  Mio.Until([&] { return IsTalking(Mio); }, "the professor's words");
  AwaitRest(Mio);
  Mio.PressBack();
  Mio.Tap("OkCancelDialog(Clone)/cancelButton");
  // Asking and cancelling must not end or skip what he is saying.
  EXPECT_TRUE(IsTalking(Mio));
  // The button on the screen asks the same question as the back key, and this time it is
  // confirmed.
  Mio.Tap("leaveButton");
  Mio.Tap("OkCancelDialog(Clone)/okButton");
  Mio.Until([&] { return Mio.SceneName() == "MyRoom"; }, "home");
}

TEST_F(ExpoTutorialTest, WhoLeavesARepeatedTourIsPromisedNoWayBackIntoIt) {
  Mio.In([] {
    const MasterDataManager& master = MasterDataManager::Current();
    const auto* area = master.Area->GetRecordById(master.ExpoBasic->GetExpoTutorialAreaId());
    // Goes to the scene with parameters of its own instead of through the screen that Begin uses.
    MainSystem::Instance()->SceneTransition->GoTo(
        ExpoTutorialSceneParams::SceneName,
        std::make_shared<ExpoTutorialSceneParams>(*area, TransformPoint(NearProfessor, {}),
                                                  std::nullopt, true));
  });
  AwaitTour();
  Mio.PressBack();
  Mio.WaitFor("OkCancelDialog(Clone)/okButton");
  const Text* message = Mio.Find("OkCancelDialog(Clone)/messageText")->Get<Text>();
  // The whole message has to equal the title text, so any further sentence about coming back would
  // fail here.
  EXPECT_EQ(message->GetText(), Mio.In([] { return Texts::ExpoTourLeaveTitleText(); }));
}

// Most people talk to him on their way, and have him behind them when they turn to the stamp.
TEST_F(ExpoTutorialTest, TheProfessorDoesNotStandInTheWayToTheFirstStamp) {
  // Puts her where she would be after talking to him, close by and with the way to the stamp still
  // ahead.
  SaveAt(BeforeTheStamp, {-0.1f, 0, -31.9f});
  Begin();
  Listen(Mio);
  Listen(Mio);
  AwaitRest(Mio);
  const Vector3 professor = Professor()->Position();
  // Heights are set to 0 throughout, as the question is what stands beside the line of sight on
  // the ground.
  const Vector3 eye =
      MainSystem::Instance()->CharacterCameraManager->MainCamera()->Owner()->Position().WithY(0);
  const Vector3 view = (Mio.Position().WithY(0) - eye).Normalized();
  const Vector3 beside = professor.WithY(0) - eye;
  // Takes away the part of his position that lies along the view; what remains is his distance
  // from the line of sight. With a view of (0, 0, 1) and him at (1, 0, 3) from the eye, 3 is taken
  // away and a distance of 1 remains.
  EXPECT_GT((beside - view * Vector3::Dot(beside, view)).Length(), 0.7f);
}

// Whoever walks straight up to him covers him.
TEST_F(ExpoTutorialTest, ATapOnTheProfessorGoesThroughOnesOwnBody) {
  SaveAt(BeforeTheTap);
  Begin();
  Mio.WaitForText("博士をタップ");
  // Face to face with him, her own body lies between the camera and the point that is tapped next.
  StandBeforeProfessor();
  Mio.TapInWorld(Professor()->Position() + Vector3{0, 0.9f, 0});
  Mio.WaitForText("よく来てくれた");
}

TEST_F(ExpoTutorialTest, AnErrorLeadsHome) {
  SaveAt(BeforeTheTalk);
  Begin();
  // Set when the tour is already running. From then on the item is refused, which she meets as the
  // talk goes on.
  Out.Town().Script().Always("/zivazExpo/item/add",
                             CityScript::Json(ZivazExpoItemAddResponse{
                                 .ResponseCode = ZivazExpoItemAddResponseCode::INVALID_ITEM}));
  Listen(Mio);
  Mio.Tap("okButton");
  Mio.WaitForArrival();
  EXPECT_EQ(Mio.SceneName(), "MyRoom");
}

TEST_F(ExpoTutorialTest, WhoCantEnterTheExpoAfterwardsGoesHomeAndHasSeenTheTour) {
  SaveAt(TheLastWords);
  Begin();
  // Comes after Begin, so that it strikes on the way into the Expo at the end.
  Out.Town().Script().Always("/relay/ticket", CityScript::Status(403));
  Listen(Mio);
  Mio.WaitForText("認証に失敗");
  Mio.Tap("okButton");
  Mio.WaitForArrival();
  EXPECT_EQ(Mio.SceneName(), "MyRoom");
  // The failed entry doesn't undo the tour: the server still has it as completed.
  EXPECT_TRUE(
      Mio.Await([] { return NetworkClientExpo::Current().RequestShowExpoTutorialProgress(); })
          .IsCompleted);
}

TEST_F(ExpoTutorialTest, AWayHomeThatFailsLeadsBackToTheLineThatWasReached) {
  Begin();
  Listen(Mio);
  Mio.Until([&] { return IsTalking(Mio); }, "how to walk");
  Out.Town().Script().Always("/myroom/getList", CityScript::Status(500));
  // Leaves without the question of the back key, so that the way home itself is what fails.
  Mio.In([] { MainSystem::Instance()->SceneTransition->GoTo("MyRoom"); });
  Mio.WaitForArrival();
  EXPECT_EQ(Mio.SceneName(), "ExpoTutorial");
  // The film was over before she left, so coming back must not play it again.
  EXPECT_FALSE(HasFilm());
}

TEST_F(ExpoTutorialTest, WhoDeclinesItsDownloadAtTheTitleGoesHome) {
  Mio.Tap("guestLoginButton");
  Mio.Tap("okButton");
  Mio.Step(3);
  // A notice may wait below the question.
  Mio.In([] {
    // Nobody waits for an answer to this notice, hence Forget; it just has to be there when the
    // download is declined.
    OkCancelDialog::OpenAsync({.Message = "notice"}, {.DialogType = EDialogType::Leave}).Forget();
  });
  // Has to reach the question about the download, and the notice must not keep her from getting
  // home.
  Mio.Tap("cancelButton");
  Mio.WaitForArrival();
  EXPECT_EQ(Mio.SceneName(), "MyRoom");
}

}  // namespace
}  // namespace Zorvan
