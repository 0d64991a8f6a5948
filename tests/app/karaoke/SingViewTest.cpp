/*
 * Plays through karaoke in a room of the Song House with one or two visitors against a scripted
 * city, and checks what each of them sees and hears. The fixture brings Mio into the room and
 * waits for its queue; its helpers reserve a song, feed a synthesized voice to her microphone,
 * open the measurement or report the end of a song directly. The tests cover the result, the large
 * view, lost connections and files, microphone tests that meet somebody's turn, and the measuring
 * of latency. Two tests before the fixture need no room.
 */
#include <algorithm>
#include <chrono>
#include <cmath>
#include <limits>
#include <thread>

#include "app/api/ops/karaoke/KaraokeApi.h"
#include "app/audio/SoundLevels.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/karaoke/KaraokePrefs.h"
#include "app/karaoke/engine/JSLReflection.h"
#include "app/karaoke/engine/Karaoke.h"
#include "app/karaoke/roomview/KaraokeRoomMainView.h"
#include "app/karaoke/roomview/KaraokeSongSwitchPanel.h"
#include "app/karaoke/singview/CameraPicture.h"
#include "app/karaoke/singview/KaraokeDisplayController.h"
#include "app/karaoke/singview/KaraokeLargeSingingView.h"
#include "app/karaoke/singview/KaraokeMicTestPlayerView.h"
#include "app/karaoke/singview/KaraokeTimingMeasurementView.h"
#include "app/karaoke/singview/KaraokeWipeCameraController.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/ui/UiTexts.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceSharing.h"
#include "engine/input/Input.h"
#include "engine/json/Json.h"
#include "engine/karaoke/JSRexText.h"
#include "engine/platform/InProject.h"
#include "engine/render/Camera.h"
#include "engine/singing/Singer.h"
#include "engine/store/ReadFile.h"
#include "engine/ui/ControlSound.h"
#include "engine/ui/ScreenPicture.h"
#include "engine/window/Screen.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"
#include "tour/SingingSteps.h"

namespace Zorvan {

namespace {

constexpr std::int32_t SingersRoom = 20201, Song = 4;
constexpr int ClapRate = 48'000;

// Claps, so many milliseconds after each full second from 2 on.
std::vector<float> Clapping(const std::vector<int>& delays) {
  std::vector<float> samples(13 * ClapRate);
  for (std::size_t i = 0; i < delays.size(); ++i) {
    // Clap i belongs to second i + 2, and a millisecond is 48 samples: a delay of 120 puts the
    // first one at 96,000 + 5,760 = 101,760.
    const int at = (static_cast<int>(i) + 2) * ClapRate + delays[i] * ClapRate / 1000;
    std::fill_n(samples.begin() + at, 400, 0.8f);
  }
  return samples;
}

// The ten beats, at the seconds 2 to 11. A case with fewer delays leaves the later beats without a
// clap.
std::vector<int> ClapTargets() {
  std::vector<int> targets;
  for (int second = 2; second < 12; ++second) targets.push_back(second * ClapRate);
  return targets;
}

// The result is the median: of seven claps the fourth, 130, so the stray 390 does no harm, and of
// eight the mean of 130 and 140. Six claps are too few. In the last case four come before their
// beat, and the six after it do not suffice either. Zero seconds stands for a failed measurement.
TEST(KaraokeLatencyTest, IsThatOfAUsualClap) {
  const struct {
    std::vector<int> Delays;
    float Seconds;
  } cases[] = {
      {{120, 120, 120, 120, 120, 120, 120, 120, 120, 120}, 0.12f},
      {{100, 110, 120, 130, 140, 150, 390}, 0.13f},
      {{100, 110, 120, 130, 140, 150, 160, 170}, 0.135f},
      {{100, 110, 120, 130, 140, 150}, 0},
      {{-80, -80, -80, -80, 120, 120, 120, 120, 120, 120}, 0},
  };
  for (const auto& [delays, seconds] : cases) {
    const AudioClip clip("claps", Clapping(delays), 1, ClapRate);
    const auto result = KaraokeTimingMeasurementView::CalculateMicLatency(clip, ClapTargets());
    EXPECT_EQ(result.Success, seconds > 0);
    EXPECT_NEAR(result.Value, seconds, 0.001f);
  }
}

TEST(CameraPictureTest, IsDrawnWhileTheAppGoesOn) {
  App app;
  const App::Scope scope(app);
  Platform::Install(app, {});
  auto* camera = SceneObject::Create("words")->Add<Camera>();
  camera->Clear = CameraClear::Color;
  camera->Background = Color::Rgb(0xff0000);
  // Post-processing could change the colour, and the pixel is compared exactly.
  camera->PostProcessing = false;
  const auto picture = CameraPicture::Create(camera, 320, 180);
  // Waits in real time, at most 2000 turns of at least 5 ms, until the source has its first
  // moment. The frames go on meanwhile, and Refresh then fetches what was drawn.
  for (int i = 0; i < 2000 && picture->Source()->Moment() == 0; ++i) {
    app.RunFrame();
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
  picture->Refresh();
  EXPECT_EQ(picture->GetPixel(100, 100), (Color32{255, 0, 0, 255}));
}

// A guest of the Song House, alone in a room.
class SingViewTest : public MeetingTest {
 protected:
  SingViewTest()
      : MeetingTest([](AllMasterdata& master) {
          // Changes the master data before anybody arrives, so that the rooms of this group load
          // the small test scene.
          for (MasterAreaAsset& asset : master.MasterAreaAssets.Edit()) {
            if (asset.GroupId == 202) asset.AssetId = "area/test.scene";
          }
        }) {}
  void SetUp() override {
    _mio = &Arrive({}, SingersRoom);
    _room = &SongRoomOf(Mio());
    // Tests reserve as soon as they begin, so the setup ends only when Mio's client leads the
    // queue.
    Mio().Until([&] { return Room().Reservations().IsMasterClient(); }, "the room's queue");
  }
  Visitor& Mio() { return *_mio; }
  KaraokeRoomMainView& Room() { return *_room; }

  // Returns only when the reservation is answered, the model plays and the singing view stands, in
  // this order, so a test can use the view at once. A rated song is one in ranking mode.
  void StartSong(bool isRated) {
    const auto place = Mio().In([&] {
      return Room().Reservations().ReserveAsync(SignedIn::Character().ID, Song,
                                                {.IsRankingMode = isRated}, "");
    });
    Mio().Until([&] { return !place.IsPending(); }, "the reservation");
    Mio().Until([&] { return Room().SongModel()->IsPlaying(); }, "the song", 30);
    Mio().WaitFor("singingUI", 30);
  }
  void SingWell() {
    // The voice is made from the notes in the delivered sheet, so it fits the melody of that song;
    // after its last sample the microphone hears zeros.
    const auto sheet =
        FromJson<SongSheet>(*ReadFile(InBundles("/Default/Android/Songs/1004.telop.json")));
    Mio().In([&] {
      Platform::Current().Microphone().SetSignal(
          [voice = Sing(NotesOf(sheet), SingingVoice::High)](double seconds) {
            const auto frame = static_cast<std::size_t>(seconds * SingerRate);
            return frame < voice.size() ? voice[frame] : 0.f;
          });
    });
  }
  // Ends at the confirmation and does not wait for the clapping, so it also serves where no
  // microphone is there.
  void AskToMeasure() {
    Mio().Tap("karaokeToggle");
    Mio().Tap("settingToggle");
    Mio().Tap("measurementButton");
    Mio().Tap("okButton");
  }
  void BeginMeasuring() {
    AskToMeasure();
    Mio().WaitFor("clap");
  }
  // What the machine tells when the music is over.
  void EndSong(float score) {
    Mio().In([&] { Room().SongModel()->OnFinishKaraokePlayer(score, true); });
  }

 private:
  Visitor* _mio = nullptr;
  Ref<KaraokeRoomMainView> _room;
};

TEST_F(SingViewTest, ASongShowsItsWordsAndMelodyThenTheResultThatOneCanShare) {
  SingWell();
  StartSong(true);
  EXPECT_EQ(Mio().TextOf("singingUserSection/userName"), "ミオ");
  // Far enough into the song for bars of the melody to be on the screen.
  Mio().Step(14);
  const auto* melody = Mio().Find<GuideMelodyBars>("singingUI/bars");
  ASSERT_TRUE(melody);
  EXPECT_FALSE(melody->Bars().empty());
  EXPECT_FALSE(Mio().CanPress("keyStepper/plusButton")) << "the key of a scored song is fixed";

  // The city scores only a whole song.
  Mio().Step(105);
  EndSong(91.234f);
  Mio().WaitFor("shareButton");
  EXPECT_TRUE(Mio().IsTextShown("ミオ"));
  // On a desktop the picture may open beside the app, which keeps the focus.
  Mio().In([] {
    // The function that would carry out the opening only drops what it is given. What is shared is
    // still recorded in Shared, which the test reads.
    Device& device = Platform::Current().Device();
    const auto nowhere = [](const std::function<void()>&) {};
    device.Sharing = std::make_unique<DeviceSharing>(nowhere, device.Life);
  });
  Mio().Press("shareButton");
  // Taken only now, because the replacement above destroys the earlier sharing object along with
  // its list.
  auto& shared = Mio().In([]() -> auto& { return Platform::Current().Device().Sharing->Shared; });
  Mio().Until([&] { return !shared.empty(); }, "the share sheet");
  // The score must be shared with all three decimals, not rounded.
  EXPECT_NE(shared[0].Text.find("91.234"), std::string::npos);
  EXPECT_TRUE(shared[0].FilePath.ends_with("karaokeResultShareImg.png"));
  Mio().Until([&] { return Mio().CanPress("shareButton"); }, "the button for another time", 5);
  Mio().Until([&] { return Room().Reservations().AllReservations().empty(); }, "the next song", 15);
  Mio().WaitFor("nobodySings");
}

// Those of all channels would sound at once whenever somebody enters.
TEST_F(SingViewTest, TheSettingsSoundOnlyWhenTheyArePressed) {
  const auto sounds = std::make_shared<std::vector<std::string>>();
  Mio().In([&] {
    ControlSound::Current().Player = [sounds](const std::string& key, float) {
      sounds->push_back(key);
    };
    SoundSettings& listening = Room().SongModel()->SongSetting()->ListeningSoundSetting;
    // Changes the setting from code, with no finger on the toggle. The control follows the value,
    // but it must not sound.
    listening.IsOn.Set(!listening.IsOn.Value());
  });
  EXPECT_THAT(*sounds, testing::IsEmpty());
}

TEST_F(SingViewTest, TheSingerSeesTheirOwnPlaceAlsoBehindMany) {
  KaraokeSongSaveResultResponseResult result{.EnableRating = true};
  // Mio is last, at rank 5 with 90 - 5 = 85 points, the same score that EndSong reports below.
  for (const int rank : {3, 4, 5}) {
    result.RankingAround.Add({.Score = 90.f - rank,
                              .Rank = rank,
                              .MasterKaraokeSongId = Song,
                              .IsMe = rank == 5,
                              .CharacterName = "ミオ"});
  }
  Town().Script().Always("/karaoke/song/saveResult",
                         CityScript::Json(KaraokeSongSaveResultResponse{.Result = result}));
  // A wide, low window leaves little height for the list, so her row is seen only if the list
  // brings it into view.
  Mio().In([] { Screen::Current().Resize(1800, 900); });
  StartSong(true);
  EndSong(85);
  Mio().WaitFor("shareButton");
  AwaitRest(Mio());
  const Rect own = Mio().Find<RectTransform>("ownGround")->WorldRect();
  const Rect list = Mio().Find<RectTransform>("rankingListView")->WorldRect();
  // The whole row must lie within the list, with one unit of tolerance at each edge.
  EXPECT_GE(own.Y, list.Y - 1);
  EXPECT_LE(own.MaxY(), list.MaxY() + 1);
}

TEST_F(SingViewTest, TheSingerCanStopTheSongAlsoInTheLargeView) {
  StartSong(false);
  Mio().Tap("enlargeButton");
  Mio().WaitFor("KaraokeLargeSingingView(Clone)");
  // Back is tried twice: here it closes the large view and the song goes on, and later it closes
  // only the question about stopping. Only the confirmation ends the song, and then the queue is
  // empty and the large view has gone with it.
  Mio().PressBack();
  Mio().Until([&] { return !Mio().Find("KaraokeLargeSingingView(Clone)"); }, "the small view");
  Mio().Tap("enlargeButton");
  Mio().Tap("KaraokeLargeSingingView(Clone)/skipButton");
  Mio().WaitFor("okButton");
  Mio().PressBack();
  Mio().Until([&] { return !Mio().Find("okButton"); }, "the end of the question");
  Mio().Tap("KaraokeLargeSingingView(Clone)/skipButton");
  Mio().Tap("okButton");
  Mio().Until([&] { return Room().Reservations().AllReservations().empty(); }, "the queue's end");
  EXPECT_FALSE(Mio().Find("KaraokeLargeSingingView(Clone)"));
}

// Wireless headphones bring one's own song late too.
TEST_F(SingViewTest, TheWordsComeWhenTheirSingerWantsThem) {
  StartSong(false);
  Mio().Step(3);
  const Karaoke& machine = MachineOf(Mio(), "Karaoke");
  // The machine's time is in milliseconds and that of the words in seconds. A positive difference
  // means that the words are behind the music.
  const auto late = [&] {
    const JSRexText* words = JSLReflection::GetRexTextInstance(machine.KaraokePlayer());
    return machine.DrawTime() - words->playTime * 1000;
  };
  EXPECT_NEAR(late(), 0, 20);
  // Each tap is a hundredth of a second, so ten make -0.10 s, and the words then come 100 ms after
  // the music.
  for (int i = 0; i < 10; ++i) Mio().Tap("lyricTimingStepper/minusButton");
  EXPECT_EQ(Mio().TextOf("selfLyricTimingText"), "-00.10秒");
  Mio().Step();
  EXPECT_NEAR(late(), 100, 20);

  // A drag over no distance is a long press. After 0.45 s the key must have risen by one and not
  // begun to repeat.
  Mio().Drag("keyStepper/plusButton", {0, 0}, 0.45);
  EXPECT_EQ(machine.Key(), 1) << "who presses a little longer still sings in a key near their own";
}

TEST_F(SingViewTest, WhoIsCalledOutOfTheLargeViewLooksAtTheWorldAsBefore) {
  const auto camera = [] { return MainSystem::Instance()->CharacterCameraManager; };
  Mio().In([&] { camera()->ChangeToFirstPersonView(); });
  StartSong(false);
  Mio().Tap("enlargeButton");
  Mio().WaitFor("KaraokeLargeSingingView(Clone)");
  // She leaves the room with the large view still open, so it has no chance to be closed by hand.
  // The camera mode from before must come back all the same.
  Mio().GoTo(TestPlace);
  EXPECT_EQ(Mio().In([&] { return camera()->Mode(); }), CharacterCameraMode::FirstPerson);
}

TEST_F(SingViewTest, TheLargeViewKeepsToItsGuestAndMakesWayForTheResult) {
  Visitor& riku = Arrive({.Name = "リク"}, SingersRoom);
  StartSong(true);
  riku.Tap("karaokeToggle");
  riku.Tap("enlargeButton");
  riku.WaitFor("KaraokeLargeSingingView(Clone)");
  const Vector3 place = riku.Position();
  // The key that walks is held for half a second; in the large view it must not move him.
  riku.In([] { Input::Current().FeedKey(Key::S, true); });
  riku.Step(0.5);
  riku.In([] { Input::Current().FeedKey(Key::S, false); });
  EXPECT_LT(Vector3::Distance(riku.Position(), place), 0.01f) << "nobody sees where they walk";

  Weather(riku).IsCut = true;
  // The cut lasts until Mio no longer knows Riku, so that he comes back as somebody new and not as
  // the same body after a short pause.
  Mio().Until([&] { return !Known(Mio(), riku); }, "the loss", 60);
  Weather(riku).IsCut = false;
  WaitToSee(Mio(), riku);
  riku.WaitFor("singingUI", 30);
  const auto* wipe = riku.GetApp().Scenes().FindFirst<KaraokeWipeCameraController>();
  const Vector3 before = wipe->Owner()->Position();
  riku.Tap("wipeChangeButton");
  riku.Step(0.2);
  // The camera must follow the body he has now; one still tied to the old body would not move when
  // the button is tapped.
  EXPECT_GT(Vector3::Distance(wipe->Owner()->Position(), before), 1) << "his new body is filmed";

  EndSong(91.234f);
  riku.WaitFor("songInfoText", 20);
  EXPECT_FALSE(riku.Find("KaraokeLargeSingingView(Clone)"));
}

TEST_F(SingViewTest, ASongThatItsSingerMadeUpAsksItsListenersNothing) {
  StartSong(false);
  // Riku arrives after this is set, so his request to listen gets this answer. He should find the
  // button for another try, but no dialog that he would have to confirm.
  Town().Script().Always("/karaoke/song/listen",
                         CityScript::Status(200, R"({"responseCode":"311501"})"));
  Visitor& riku = Arrive({.Name = "リク"}, SingersRoom);
  riku.Tap("karaokeToggle");
  riku.WaitFor("lyricLoadRetryButton", 30);
  EXPECT_FALSE(riku.Find("okButton"));
}

TEST_F(SingViewTest, ATurnIsToldAlsoWhileTheNoticeBeforeItGoes) {
  StartSong(false);
  const Ref<KaraokeSongSwitchPanel> notice =
      Mio().GetApp().Scenes().FindAll<KaraokeSongSwitchPanel>().at(0);
  Mio().In([&] {
    // Both calls fall into the same moment: the notice starts to hide and its turn is announced
    // again. The hiding must not win, so the notice is still active two seconds later.
    notice->HideAsync().Forget();
    Room().Reservations().RepeatTurn(*Room().Reservations().GetAllPlayingReservationInfo());
  });
  Mio().Step(2);
  EXPECT_TRUE(notice->IsActiveAndEnabled());
}

TEST_F(SingViewTest, WordsThatCouldNotBeLoadedAreTriedAgainWhenAsked) {
  StartSong(false);
  constexpr const char* words = "/assets/builds/Default/Android/Songs/1004.telop.json";
  // The singer's words are already loaded; only somebody who arrives from now on meets the error.
  Town().Script().Always(words, CityScript::Status(500));
  Visitor& riku = Arrive({.Name = "リク"}, SingersRoom);
  riku.Tap("karaokeToggle");
  riku.WaitFor("lyricLoadRetryButton", 30);
  // The failures gathered so far come from the scripted error, so they are dropped before the
  // second try.
  riku.Failures.clear();
  // The song is known even without its words, so the view must not claim that nobody sings.
  EXPECT_FALSE(riku.Find("nobodySings"));
  Town().Script().Clear(words);
  riku.Tap("lyricLoadRetryButton");
  riku.WaitFor("singingUI", 30);
  EXPECT_FALSE(riku.Find("lyricLoadRetryButton"));
}

TEST_F(SingViewTest, ATestOfTheMicrophoneIsHeardAgainAndLeavesNoTrace) {
  const MasterKaraokeSong& song =
      *Mio().In([] { return MasterDataManager::Current().KaraokeSong->TryGetRecordById(Song); });
  KaraokeTestMicSongModel& test = Room().TestMicModel();
  SingWell();
  const auto start = Mio().In([&] {
    // The key is -2 and the tempo 1. The test works on settings of its own, so the room's are
    // compared with their old values at the end.
    return test.StartTestAsync(*Room().SongModel()->SongSetting(), song, false, -2, 1, {});
  });
  Mio().WaitFor("recordPlayButton", 30);
  EXPECT_TRUE(start.Result());
  // Going back must not end the test: its controls are used right after this.
  Mio().PressBack();
  Mio().Step(8);
  Mio().Tap("keyStepper/plusButton");
  // One step up from -2.
  EXPECT_EQ(test.SongSetting()->Key, -1);
  Mio().Tap("lyricTimingStepper/plusButton");
  EXPECT_EQ(test.SongSetting()->LyricSyncSetting.Number(), 10);
  Mio().Tap("recordPlayButton");
  // The minute is over just then.
  Mio().In([&] { test.EndSong(); });
  Mio().Tap("playPauseButton");
  Mio().Step(3);
  // After three seconds of playing the clock shows 0:02, and only these first four characters are
  // compared.
  EXPECT_EQ(Mio().TextOf("timeText").substr(0, 4), "0:02");
  Mio().Tap("playPauseButton");
  Subject<float> measured;
  Mio().In([&] {
    // Gives the player a source that the test controls, so the indicator has a known level to
    // show: half.
    Mio().Find("playPauseButton")->GetInParents<KaraokeMicTestPlayerView>()->Initialize(measured);
    measured.Publish(0.5f);
  });
  EXPECT_EQ(Mio().Find<Image>("indicatorImage")->FillAmount(), 0.5f);
  Mio().Tap("finishMicTestButton");
  Mio().Tap("closeButton");
  Mio().Until([&] { return !test.IsTesting(); }, "the end of the test");
  // The changes made during the test, to the key and to the timing of the words, must not have
  // reached the room.
  EXPECT_EQ(Room().SongModel()->SongSetting()->Key, 0);
  EXPECT_EQ(Room().SongModel()->SongSetting()->LyricSyncSetting.Number(), 0);
  // However many ways led to the end, the city is told of it once.
  EXPECT_EQ(Asked("/karaoke/micTest/end"), 1u);
  Mio().Tap("cancelButton");
  Mio().Tap("karaokeToggle");
  Mio().Tap("settingToggle");
  EXPECT_TRUE(Mio().Find("listeningSection")) << "the others are heard again";
  EXPECT_FALSE(Mio().Find("micTestNotice"));
  Mio().PressBack();
  Mio().Until([&] { return !Mio().Find("listeningSection"); }, "the view of the room");
}

TEST_F(SingViewTest, ATestOfTheMicrophoneKeepsItsKeyInAnothersTurn) {
  Visitor& riku = Arrive({.Name = "リク"}, SingersRoom);
  const MasterKaraokeSong& song =
      *Mio().In([] { return MasterDataManager::Current().KaraokeSong->TryGetRecordById(Song); });
  Mio().In([&] {
    Room()
        .TestMicModel()
        .StartTestAsync(*Room().SongModel()->SongSetting(), song, false, -2, 1, {})
        .Forget();
  });
  Mio().WaitFor("recordPlayButton", 30);
  riku.Await([&] {
    // Riku's key differs from that of Mio's test, so a mix-up would show at the end.
    return SongRoomOf(riku).Reservations().ReserveAsync(SignedIn::Character().ID, 5, {.Key = 3},
                                                        "");
  });
  Mio().Until([&] { return Room().SongModel()->IsPlaying(); }, "his song", 30);
  Mio().Tap("recordPlayButton");
  // The second try starts while his song plays. The test has a machine of its own, and it must
  // take its key and tempo again, not those of the room.
  Mio().Tap("retryMicTestButton");
  Mio().WaitFor("recordPlayButton", 30);
  EXPECT_EQ(MachineOf(Mio(), "MicTestKaraoke").Key(), -2);
  EXPECT_EQ(MachineOf(Mio(), "MicTestKaraoke").Tempo(), 1);
}

TEST_F(SingViewTest, NobodyIsHeldInATestOfTheMicrophone) {
  const MasterKaraokeSong& song =
      *Mio().In([] { return MasterDataManager::Current().KaraokeSong->TryGetRecordById(Song); });
  // Otherwise the end of a test would bring up the question about measuring, and another dialog
  // would have to be answered.
  Mio().In([] { Prefs::FirstTimeShowMeasurementDialog.Set(false); });
  KaraokeTestMicSongModel& test = Room().TestMicModel();
  const auto begin = [&] {
    Mio().In([&] {
      test.StartTestAsync(*Room().SongModel()->SongSetting(), song, false, 0, 0, {}).Forget();
    });
  };
  // Over means three things: no test runs, nobody in the room counts as singing, and the muting
  // has been lifted.
  const auto isOver = [&] {
    return !test.IsTesting() && !Room().IsSinging() &&
           Mio().In([] { return Prefs::MuteKaraokeRoom.Get(); }) == 0;
  };
  // Confirms each dialog that comes up, as several may follow one another. It is done only when
  // the test is over and no dialog is left.
  const auto confirmUntilOver = [&] {
    Mio().Until(
        [&] {
          if (Mio().CanPress("OkCancelDialog(Clone)/okButton"))
            Mio().Press("OkCancelDialog(Clone)/okButton");
          return isOver() && !Mio().Find("OkCancelDialog(Clone)");
        },
        "the end of the test", 80);
  };
  // A song whose files are lost, in a test that the city doesn't know.
  KaraokeMicTestStartResponse lost;
  lost.MicTestRecordId = "none";
  lost.MusicUrl = lost.TelopUrl = lost.ExampleUrl = "http://city.test/lost";
  Town().Script().Once("/karaoke/micTest/start", CityScript::Json(lost));
  begin();
  Mio().WaitFor("OkCancelDialog(Clone)");
  confirmUntilOver();

  // The answer to the end is lost: the city says the second time that it was over.
  begin();
  Mio().Tap("recordPlayButton");
  // Set after the test has begun, so that it meets the request to end it. The next request gets
  // the city's usual answer.
  Town().Script().Once("/karaoke/micTest/end", CityScript::Lost());
  Mio().Tap("finishMicTestButton");
  Mio().Tap("closeButton");
  confirmUntilOver();
}

TEST_F(SingViewTest, OnesOwnTurnEndsATestOfTheMicrophone) {
  const MasterKaraokeSong& song =
      *Mio().In([] { return MasterDataManager::Current().KaraokeSong->TryGetRecordById(Song); });
  KaraokeTestMicSongModel& test = Room().TestMicModel();
  Mio().In([&] {
    test.StartTestAsync(*Room().SongModel()->SongSetting(), song, false, 0, 0, {}).Forget();
  });
  Mio().WaitFor("recordPlayButton", 30);
  // The city never answers this request. The singer's own turn must not wait for it.
  Town().Script().Once("/karaoke/micTest/end",
                       CityScript::Late(std::numeric_limits<double>::infinity()));
  StartSong(false);
  Mio().Until([&] { return !test.IsTesting(); }, "the end of the test", 15);
  Mio().Step(2);
  EXPECT_TRUE(Room().IsSinging());
  EXPECT_TRUE(Mio().Find("skipButton"));
  // Who sings cannot choose another song mode at the same time.
  EXPECT_FALSE(Mio().CanPress("modeSelectToggle"));
  Mio().In([&] { Room().SongModel()->SkipAsync().Forget(); });
  Mio().Until([&] { return !Room().SongModel()->IsPlaying(); }, "the end of the song");
  AwaitRest(Mio());
  // The test silenced sounds while it ran, and after the song they must be audible again, even
  // though the end of the test was never confirmed.
  EXPECT_FALSE(Mio().In([] { return SoundLevels::Current().IsSilent(SoundKind::Effects); }));
}

TEST_F(SingViewTest, ARecordingThatComesAfterTheEndOfItsTestIsNotShown) {
  const MasterKaraokeSong& song =
      *Mio().In([] { return MasterDataManager::Current().KaraokeSong->TryGetRecordById(Song); });
  KaraokeTestMicSongModel& test = Room().TestMicModel();
  Mio().In([&] {
    test.StartTestAsync(*Room().SongModel()->SongSetting(), song, false, 0, 0, {}).Forget();
  });
  Mio().WaitFor("recordPlayButton", 30);
  Mio().Step(10);
  // The minute is over just when her turn comes.
  Mio().In([&] {
    // Both in one call: the first makes the recording come, the second ends the test before it can
    // arrive. The player for it must then not open.
    test.EndSong();
    test.EndTestAsync({}).Forget();
  });
  Mio().Until([&] { return !test.IsTesting(); }, "the end of the test", 15);
  Mio().Tap("cancelButton");  // measures the microphone later
  Mio().Tap("karaokeToggle");
  AwaitRest(Mio());
  EXPECT_FALSE(Mio().Find("playPauseButton"));
}

TEST_F(SingViewTest, AfterATestOfTheMicrophoneWordsThatFailedMeanwhileAreTriedAgain) {
  const MasterKaraokeSong& song =
      *Mio().In([] { return MasterDataManager::Current().KaraokeSong->TryGetRecordById(Song); });
  Mio().In([] { Prefs::FirstTimeShowMeasurementDialog.Set(false); });
  Visitor& riku = Arrive({.Name = "リク"}, SingersRoom);
  const auto sing = [&] {
    riku.Await([&] {
      return SongRoomOf(riku).Reservations().ReserveAsync(SignedIn::Character().ID, 5, {}, "");
    });
    Mio().Until([&] { return Room().SongModel()->IsPlaying(); }, "his song", 30);
  };
  // The first song loads as it should, so the view has held words once. Without this, old words
  // left standing after the second song could not be noticed.
  sing();
  Mio().Step(6);
  riku.In([&] { SongRoomOf(riku).SongModel()->SkipAsync().Forget(); });
  Mio().Until([&] { return Room().Reservations().AllReservations().empty(); }, "the first song");

  KaraokeTestMicSongModel& test = Room().TestMicModel();
  Mio().In([&] {
    test.StartTestAsync(*Room().SongModel()->SongSetting(), song, false, 0, 0, {}).Forget();
  });
  Mio().WaitFor("recordPlayButton", 30);
  KaraokeSongListenResponse lost;
  lost.MusicUrl = lost.TelopUrl = lost.ExampleUrl = "http://city.test/lost";
  Town().Script().Always("/karaoke/song/listen", CityScript::Json(lost));
  sing();
  // Time for the loading to fail while the test still covers the view.
  Mio().Step(15);
  Mio().Await([&] { return test.EndTestAsync({}); });
  AwaitRest(Mio());
  Mio().Tap("karaokeToggle");
  Mio().Tap("KaraokeSongView(Clone)/karaokeToggle");
  // The view must offer another try for the song that runs now, and not show the singing view of
  // the earlier one.
  EXPECT_TRUE(Mio().Find("lyricLoadRetryButton"));
  EXPECT_FALSE(Mio().Find("singingUI"));
  Mio().Failures.clear();
}

TEST_F(SingViewTest, AResultNamesItsOwnSongAlsoWhereThatDidNotLoad) {
  Visitor& riku = Arrive({.Name = "リク"}, SingersRoom);
  riku.Tap("karaokeToggle");
  riku.Await([&] {
    return SongRoomOf(riku).Reservations().ReserveAsync(SignedIn::Character().ID, 5,
                                                        {.IsRankingMode = true}, "");
  });
  // Riku's view has loaded song 5 by now. The next song's files are lost to it, so a result that
  // took its title from the last loaded song would name the wrong one.
  riku.WaitFor("singingUI", 30);
  riku.In([&] { SongRoomOf(riku).SongModel()->SkipAsync().Forget(); });
  Mio().Until([&] { return Room().Reservations().AllReservations().empty(); }, "the first song");

  KaraokeSongListenResponse lost;
  lost.MusicUrl = lost.TelopUrl = lost.ExampleUrl = "http://city.test/lost";
  Town().Script().Always("/karaoke/song/listen", CityScript::Json(lost));
  StartSong(true);
  EndSong(91.234f);
  riku.WaitFor("songInfoText", 20);
  EXPECT_EQ(riku.TextOf("songInfoText"), Mio().TextOf("songInfoText"));
  riku.Step(5);
  EXPECT_FALSE(riku.Find("shareButton")) << "it is somebody else's";
  riku.Failures.clear();
}

// There is nothing to expect in the body: what is tested is that the fixture can be taken down
// while the microphone is in use.
TEST_F(SingViewTest, TheAppCanBeClosedWhileItListens) {
  BeginMeasuring();
}

TEST_F(SingViewTest, WhoseTurnItIsMeasuresNoLonger) {
  BeginMeasuring();
  // Her own turn comes in the middle of the clapping. The measuring must end by itself, without a
  // result or a question, and leave the microphone open for the song.
  StartSong(false);
  Mio().Step(1);
  EXPECT_FALSE(Mio().Find("clap"));
  EXPECT_FALSE(Mio().Find("OkCancelDialog(Clone)")) << "nothing lies over the words";
  EXPECT_EQ(Sessions(Mio()).Voice().RecorderState(), RecorderState::Unmute) << "the singer is heard";
  Mio().In([&] { Room().SongModel()->SkipAsync().Forget(); });
  Mio().Until([&] { return !Room().SongModel()->IsPlaying(); }, "the end of the song");
  // As before.
  EXPECT_SOON(Mio(), Sessions(Mio()).Voice().RecorderState() == RecorderState::Mute);
}

TEST_F(SingViewTest, ASingerHearsOnceThatThereIsNoMicrophone) {
  const std::string notice = Mio().In([] { return Texts::MicrophoneNotFoundText(); });
  MicrophoneDevice& microphone =
      Mio().In([]() -> auto& { return Platform::Current().Microphone(); });
  StartSong(false);
  Mio().Step(1);
  // With a microphone plugged in there is no notice, which shows that the one below comes from
  // pulling it out.
  EXPECT_FALSE(Mio().IsTextShown(notice));
  microphone.IsPluggedIn = false;
  Mio().WaitForText(notice);
  Mio().Tap("okButton");
  Mio().Step(5);
  // The microphone is still unplugged, yet a notice that was confirmed must not return during the
  // same song, nor stop it.
  EXPECT_FALSE(Mio().IsTextShown(notice));
  EXPECT_TRUE(Room().SongModel()->IsPlaying());

  Mio().In([&] { Room().SongModel()->SkipAsync().Forget(); });
  Mio().Until([&] { return !Room().SongModel()->IsPlaying(); }, "the end of the song");
  AwaitRest(Mio());
  // Asking to measure is a new occasion, so here the notice has to come again.
  AskToMeasure();
  Mio().WaitForText(notice);
}

TEST_F(SingViewTest, ThePanelComesAlsoWhenItWasJustSentAway) {
  Mio().Tap("karaokeToggle");
  Mio().Tap("toggles/karaokeToggle");
  // Follows the closing without a wait, so the panel is called back while it is still leaving. It
  // must end up open, with the choice of songs.
  Mio().Press("modeSelectToggle");
  AwaitRest(Mio());
  EXPECT_EQ(Room().SidePanel().CurrentViewType(), KaraokeContentViewType::SongSelectView);
}

TEST_F(SingViewTest, ClappingMeasuresHowLateTheVoiceComes) {
  BeginMeasuring();
  // So her claps lag behind the beat.
  Mio().Step(0.3);
  Mio().In([] {
    Platform::Current().Microphone().SetSignal(
        [](double seconds) { return std::fmod(seconds + 0.05, 1) < 0.01 ? 0.8f : 0.f; });
  });
  Mio().WaitForText("測定結果");
  Mio().Tap("okButton");
  AwaitRest(Mio());
  const int late = Room().SongModel()->SongSetting()->MicTimingSetting.Number();
  // The bounds are wide because the start of the signal depends on the steps before it. They
  // exclude no delay at all and one near half a beat.
  EXPECT_GT(late, 50);
  EXPECT_LT(late, 400);
}

TEST_F(SingViewTest, TheScreensInTheRoomShowTheSongTheResultAndTheQueue) {
  using enum KaraokeDisplayController::DisplayMode;
  auto& screen = *Mio().In([&] {
    auto* display = SceneObject::Create("screen")->Add<KaraokeDisplayController>();
    display->Init(nullptr, Room().Reservations().OnReservationListUpdatedStream(), nullptr,
                  {Room().SongModel(), nullptr});
    return display;
  });
  const auto mode = [&] { return screen.ShowInfo().DisplayMode; };
  // Before anybody sings the screen shows nothing, so each mode below comes from an event in the
  // room.
  EXPECT_EQ(mode(), None);
  StartSong(true);
  EXPECT_EQ(mode(), KaraokeDisplayController::DisplayMode::Song);
  // A second song waits in the queue, or there would be nothing to show once the result has gone.
  Mio().In(
      [&] { Room().Reservations().ReserveAsync(SignedIn::Character().ID, 2, {}, "").Forget(); });
  EndSong(88.1f);
  Mio().Until([&] { return mode() == Result; }, "the result");
  Mio().Until([&] { return mode() == Reservation; }, "the queue", 20);
}

}  // namespace
}  // namespace Zorvan
