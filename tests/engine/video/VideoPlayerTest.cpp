/*
 * Drives a video player by a stepped clock and checks its time, its frame and the grey that can be
 * seen in its own texture, on a mesh or on a canvas. The clip is set directly or fetched from a
 * URL that a handler in the test answers. Preparing is asynchronous, so the tests first wait until
 * a task or condition is done and then step by known times. Sound is checked at the mixer's
 * output. The last test uses the decoding of frames alone, in real time.
 */
#include <thread>

#include "engine/assets/AssetLoader.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/audio/AudioMixer.h"
#include "engine/core/Wait.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Thing.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScreenPicture.h"
#include "engine/video/VideoFrames.h"
#include "engine/video/VideoPlayer.h"
#include "tests/engine/render/RenderTest.h"
#include "tests/engine/video/TestFilm.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

std::shared_ptr<VideoClip> Film(int frames, bool hasSound = false) {
  return VideoClip::FromFile(TestFilm::Make(frames, hasSound), "film");
}

class VideoPlayerTest : public RenderTest {
 protected:
  VideoPlayerTest() { Player = Place({})->Add<VideoPlayer>(); }

  void Prepare() {
    const Task<> prepared = Player->PrepareAsync();
    Until([&] { return !prepared.IsPending(); }, "the film");
    prepared.Result();
  }
  void PlayFilm(int frames, bool hasSound = false) {
    Player->SetClip(Film(frames, hasSound));
    Prepare();
    Player->Play();
  }
  // What the player's own texture shows to whoever looks now.
  std::int64_t SeenFrame() const {
    Player->Picture()->Refresh();
    // Greys are ten apart, so adding 5 before the division rounds to the nearest: a decoded 68
    // gives 7. They repeat after 25 pictures, so this is the frame modulo 25.
    return (Player->Picture()->GetPixel(20, 20).G + 5) / 10;
  }

  Ref<VideoPlayer> Player;
};

TEST_F(VideoPlayerTest, PlaysFromPreparedToItsNaturalEndAndAgain) {
  Player->Owner()->SetActive(false);
  Player->SetClip(Film(20));
  EXPECT_EQ(Player->Picture()->Width(), TestFilm::Width);
  Prepare();
  EXPECT_TRUE(Player->IsPrepared());
  Player->Play();
  EXPECT_FALSE(Player->IsPlaying()) << "hidden";

  Player->Owner()->SetActive(true);
  for (int round = 0; round < 2; ++round) {
    // In the second round the film stands at its end, and Play has to take it back to 0 for the
    // times below to hold.
    Player->Play();
    EXPECT_TRUE(Player->IsPlaying());
    Step(0.55);
    EXPECT_NEAR(Player->Time(), 0.55, 1e-3);
    EXPECT_EQ(Player->Frame(), 5);
    EXPECT_EQ(SeenFrame(), 5);
    // Twenty pictures last 2 s. This step comes to 1.95 s, just short of the end, and the next one
    // passes it, after which the last picture stays.
    Step(1.4);
    EXPECT_TRUE(Player->IsPlaying());
    Step(0.1);
    EXPECT_FALSE(Player->IsPlaying());
    EXPECT_EQ(SeenFrame(), 19);
    EXPECT_TRUE(Player->IsPrepared());
  }
  Player->SetClip(nullptr);
  EXPECT_FALSE(Player->IsPrepared());
  EXPECT_EQ(Player->Picture(), nullptr);
}

TEST_F(VideoPlayerTest, ALoopingFilmEndsEachTimeItStartsOverUnlessItIsStoppedThere) {
  int ends = 0;
  Player->IsLooping = true;
  Player->OnEnd().Subscribe(Player, [&] { ++ends; });
  PlayFilm(10);
  // One round lasts 1 s, so 3.25 s pass three ends and reach 0.25 s of the fourth round, which is
  // frame 2.
  Step(3.25);
  EXPECT_EQ(ends, 3);
  EXPECT_EQ(SeenFrame(), 2);

  // Joins the first handler instead of replacing it. At the fourth end the count still rises, and
  // the film is stopped from within its own event, so it must not start over afterwards.
  Player->OnEnd().Subscribe(Player, [&] { Player->Stop(); });
  Step(1);
  EXPECT_EQ(ends, 4);
  EXPECT_FALSE(Player->IsPlaying());
  EXPECT_FALSE(Player->IsPrepared());
  EXPECT_EQ(Player->Time(), 0);
}

TEST_F(VideoPlayerTest, AfterASeekTheOldTimeCountsUntilThePictureIsThere) {
  PlayFilm(100);
  Step(1);
  Player->SetTime(7.2);
  EXPECT_NEAR(Player->Time(), 1, 1e-3);
  Until([&] { return Player->Time() >= 7.2; }, "the picture", 0.1);
  EXPECT_EQ(SeenFrame(), 72 % 25);
  Player->SetFrame(31);
  Step();
  EXPECT_EQ(Player->Frame(), 31);
  EXPECT_EQ(SeenFrame(), 31 % 25);

  // As a screen does that was out of sight.
  Player->Stop();
  Prepare();
  // Frame 55 is due at 5.5 s. With 0.2 s at normal speed and 1 s at double speed the time below is
  // 5.5 + 0.2 + 2 = 7.7 s.
  Player->SetFrame(55);
  Player->Play();
  Step(0.2);
  EXPECT_EQ(Player->Frame(), 56);
  Player->Speed = 2;
  Step(1);
  EXPECT_NEAR(Player->Time(), 7.7, 0.05);

  Until([&] { return !Player->IsPlaying(); }, "the end");
  // Play on a film that has ended starts at 0, but a seek made before it goes first.
  Player->SetTime(4);
  Player->Play();
  EXPECT_GT(Player->Time(), 3) << "it doesn't begin anew first";
  Step();
  EXPECT_NEAR(Player->Time(), 4, 0.1);
}

TEST_F(VideoPlayerTest, AScreenShowsTheFilmFromPlayToStopWhateverItsMaterial) {
  MeshRenderer* screen = Card({}, 4, Red);
  Player->ShowOn(screen);
  Player->SetClip(Film(30));
  Prepare();
  EXPECT_TRUE(Shows({}, Red));
  Player->Play();
  // A change of material in mid-film must not take the film away, and after Stop it is this
  // material that shows, not the red one from before.
  screen->SetMaterial(Material::Create("Unlit"));
  Step(2);
  const float grey = TestFilm::GreyOf(20) / 255.f;
  EXPECT_TRUE(Shows({}, {grey, grey, grey}));
  Player->Stop();
  EXPECT_TRUE(Shows({}, White));
}

TEST_F(VideoPlayerTest, AnImageOnACanvasFollowsTheFilm) {
  Eye->SetEnabled(false);
  RawImage* image = CreateUi("image", Canvas::Create("canvas")->Owner())->Add<RawImage>();
  image->Rect()->Stretch();
  PlayFilm(30);
  image->SetTexture(Player->Picture());
  // The texture is set only once, so two different greys, 70 and 120, prove that the image follows
  // it and doesn't keep its first content.
  for (const int frame : {7, 12}) {
    Until([&] { return Player->Frame() == frame; }, "a later picture");
    Step();
    EXPECT_NEAR(ScreenPicture::Current().Take()->GetPixel(50, 50).G, TestFilm::GreyOf(frame), 4);
  }
}

TEST_F(VideoPlayerTest, SoundGoesThroughTheSourceAndMindsOnlyThePlayer) {
  AudioSource& source = Player->Owner()->Add<AudioEmitter>()->Source();
  Player->SendSoundTo(source);
  std::vector<float> heard;
  AudioMixer& mixer = Platform::Current().Audio();
  // The callback refers to a local vector, so it has to be removed before the test returns.
  const int tap = mixer.Output().Add([&](std::span<const float> samples) {
    heard.insert(heard.end(), samples.begin(), samples.end());
  });
  const auto isTone = [&](double seconds) {
    heard.clear();
    Step(seconds);
    return std::ranges::any_of(heard, [](float sample) { return std::abs(sample) > 0.2f; });
  };
  PlayFilm(40, true);
  // The tones begin at 0, 1, 2 and 3 s. The three steps cover 0 to 0.15, 0.15 to 0.85 and 0.85 to
  // 1.25 s, so tone, silence and tone show that the source's own Play, SetTime and Stop change
  // nothing. The muted second, 1.25 to 2.25 s, would hold the tone at 2 s.
  source.Play();
  source.SetTime(3);
  EXPECT_TRUE(isTone(0.15));
  EXPECT_FALSE(isTone(0.7));
  source.Stop();
  EXPECT_TRUE(isTone(0.4));
  EXPECT_NEAR(source.TrackTime().value_or(0), Player->Time(), 0.03);
  source.SetMute(true);
  EXPECT_FALSE(isTone(1));
  source.SetMute(false);
  Player->Stop();
  EXPECT_FALSE(isTone(1));
  mixer.Output().Remove(tap);
}

TEST_F(VideoPlayerTest, TheLastChordMayOutlastTheLastPicture) {
  AudioSource& source = Player->Owner()->Add<AudioEmitter>()->Source();
  Player->SendSoundTo(source);
  for (const double longer : {0.5, 60.0}) {
    Player->SetClip(VideoClip::FromFile(TestFilm::Make(10, true, longer), "film"));
    Prepare();
    Player->Play();
    Step(1.1);
    EXPECT_FALSE(Player->IsPlaying());
    Player->Stop();
    // The pictures last 1 s, the sound 1.5 or 61 s. Half a second of rest plays on even after
    // Stop, a minute of it is cut off. One second later the short one is over too.
    EXPECT_EQ(source.TrackTime().has_value(), longer < 1) << longer;
    Step(1);
    EXPECT_FALSE(source.TrackTime());
  }
}

TEST_F(VideoPlayerTest, ASpeakerThatComesLaterInTheFileKeepsItsValues) {
  // The player's line names the speaker before the lines that describe it, so the values read
  // later must still reach the emitter.
  AssetLoader::Current().AddFile("Cinema.thing",
                                 "VideoPlayer sound=speaker\n"
                                 "object speaker\n  AudioEmitter maxDistance=34\n");
  SceneObject* cinema = AssetLoader::Current().Load<Thing>("Cinema")->Instantiate();
  EXPECT_EQ(cinema->GetInChildren<AudioEmitter>()->Source().MaxDistance(), 34);
}

TEST_F(VideoPlayerTest, HidingThePlayerStopsIt) {
  PlayFilm(30);
  Player->Owner()->SetActive(false);
  EXPECT_FALSE(Player->IsPlaying());
  Player->PlayOnStart = true;
  Player->Owner()->SetActive(true);
  EXPECT_TRUE(Player->IsPlaying());
  EXPECT_SOON(*this, Player->Time() > 0.3);
}

struct FilmHost : PlatformOptions {
  FilmHost() {
    // A film, a page that arrives with 200 but is no film, and 404 for other addresses: a refusal
    // can come from loading as well as from the server.
    HttpHandler = [](const HttpRequest& request) {
      if (request.Url == "http://films.test/greys")
        return HttpResponse::Answer(200, TestFilm::Make(20));
      if (request.Url == "http://films.test/page") return HttpResponse::Answer(200, "<html>");
      return HttpResponse::Answer(404, "");
    };
  }
};

class FilmFromTheWebTest : public AppTest {
 protected:
  FilmFromTheWebTest() : AppTest(FilmHost()) {
    Player = SceneObject::Create("player")->Add<VideoPlayer>();
  }
  Ref<VideoPlayer> Player;
};

TEST_F(FilmFromTheWebTest, IsFetchedWhenItIsPrepared) {
  Player->SetUrl("http://films.test/greys");
  EXPECT_EQ(Player->Clip(), nullptr);
  // Play without a Prepare before it starts the fetch itself, and the player counts as playing
  // while it still waits.
  Player->Play();
  EXPECT_TRUE(Player->IsPlaying());
  Until([&] { return Player->IsPrepared(); }, "the film");
  EXPECT_EQ(Player->Clip()->FrameCount(), 20);
  Until([&] { return !Player->IsPlaying(); }, "its end");
}

TEST_F(FilmFromTheWebTest, OneThatIsNoneDoesNotPlay) {
  for (const char* url : {"http://films.test/gone", "http://films.test/page"}) {
    Player->SetUrl(url);
    Player->Play();
    Until([&] { return !Player->IsPlaying(); }, "the refusal");
    EXPECT_FALSE(Player->IsPrepared());
  }
  ExpectFailures(2);
  // Another film, or Stop, ends the wait for one without a failure.
  Player->SetUrl("http://films.test/greys");
  const Task<> prepared = Player->PrepareAsync();
  Player->Stop();
  Until([&] { return !prepared.IsPending(); }, "the end of the wait");
  EXPECT_EQ(prepared.Status(), TaskStatus::Canceled);
}

// As in a window, where nobody steps the clock.
TEST(VideoFramesTest, DecodesOnlyWhileSomebodyLooks) {
  const auto clip = Film(60);
  const auto frames = std::make_shared<VideoFrames>(clip->File(), false);
  Texture texture(TestFilm::Width, TestFilm::Height);
  const auto waitUntilThere = [&] {
    // Gives up after 2'000 naps of at least a millisecond, so a decoder that hangs fails the test
    // instead of blocking it.
    for (int i = 0; i < 2000 && !frames->IsThere(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return frames->IsThere();
  };
  // Wishes alone must not start the decoding. The first ShowIn counts as a look, and the picture
  // is there for the second one. Of the twenty wishes the last one counts, frame 19 with grey 190.
  for (int frame = 0; frame < 20; ++frame) frames->Want(frame);
  std::this_thread::sleep_for(std::chrono::milliseconds(20));
  EXPECT_FALSE(frames->IsThere());

  frames->ShowIn(texture);
  EXPECT_TRUE(waitUntilThere());
  frames->ShowIn(texture);
  EXPECT_NEAR(texture.GetPixel(1, 1).G, TestFilm::GreyOf(19), 4);
  for (int frame = 20; frame < 59; ++frame) {
    frames->Want(frame);
    ASSERT_TRUE(waitUntilThere());
    frames->ShowIn(texture);
    ASSERT_NEAR(texture.GetPixel(1, 1).G, TestFilm::GreyOf(frame), 4);
  }
}

}  // namespace
}  // namespace Zorvan
