/*
 * Runs the karaoke machine without its views: a short song made in code is served by a local HTTP
 * handler, a synthesized voice is fed to the microphone, and a small song model keeps the score
 * that comes out. Time passes only as the tests step it, and the machine's update is called by
 * hand after each step. Further tests look at the guide melody, the packed song settings and the
 * muting of the room on their own, and the last fixture plays the delivered songs from the
 * bundles.
 */
#include <cmath>
#include <ctime>

#include "app/audio/SoundManager.h"
#include "app/karaoke/KaraokePrefs.h"
#include "app/karaoke/engine/JSLReflection.h"
#include "app/karaoke/engine/Karaoke.h"
#include "app/karaoke/engine/KaraokeRoomMuteHandler.h"
#include "app/karaoke/engine/KaraokeUtility.h"
#include "app/karaoke/sing/KaraokeSongModelBase.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/graphics/Texture.h"
#include "engine/json/Json.h"
#include "engine/karaoke/JSRexText.h"
#include "engine/karaoke/KaraokeLibrary.h"
#include "engine/platform/InProject.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTexture.h"
#include "engine/singing/Singer.h"
#include "engine/singing/SingerDice.h"
#include "engine/store/ReadFile.h"
#include "tests/support/ScreenTest.h"

namespace Zorvan {
namespace {

constexpr int SongSeconds = 12;

// Eight long notes, two words each.
SongSheet ShortSong() {
  SongSheet sheet;
  sheet.Title = "Short Song";
  sheet.Length = SongSeconds * 1000;
  // Note i starts at 2000 + i * 1000, so the last begins at 9000 and ends at 9900, well inside the
  // 12 seconds. Lines begin at notes 0 and 4 and span 2000 to 5900 and 6000 to 9900.
  const int pitches[] = {60, 64, 67, 65, 64, 62, 60, 67};
  for (int i = 0; i < 8; ++i) {
    const int at = 2000 + i * 1000;
    SongNote note;
    note.At = at, note.Length = 900, note.Pitch = pitches[i], note.Phones = "r-a";
    sheet.Notes.Add(note);
    if (i % 4 == 0) {
      SongLine line;
      line.At = at, line.End = at + 3900;
      sheet.Lines.Add(line);
    }
    SongPiece piece;
    piece.Text = "la ";
    piece.Marks = {at, at + 900};
    // The piece goes to the newest line, which exists from the start because note 0 has already
    // added one.
    sheet.Lines.Edit().back().Pieces.Add(piece);
  }
  return sheet;
}

// Each note becomes two points of the same pitch, at its start and its end, followed by an empty
// point that parts it from the next. The first note gives 60 at 2000, 60 at 2900 and then the
// empty one; eight notes give 24 points.
KaraokeExampleData MelodyOf(const SongSheet& sheet) {
  KaraokeExampleData melody;
  for (const SongNote& note : sheet.Notes) {
    for (const int at : {note.At, note.At + note.Length}) {
      MusicNoteData point;
      point.Ctrl = 1, point.Msec = at, point.Note = note.Pitch;
      melody.Example1.Add(point);
    }
    melody.Example1.Add({});
  }
  return melody;
}

class Singing : public KaraokeSongModelBase {
 public:
  bool IsSinger() const override { return true; }
  // A song counts as playing until a score has arrived, so a test that sings again has to reset
  // Score first.
  bool IsPlaying() const override { return !Score; }
  bool IsRankingMode() const override { return true; }
  Task<> StartKaraokePlayerAsync() override {
    // The guide melody can be set up only here, when the machine has loaded the example and knows
    // the key.
    _guideMelodyModel.Setup(_karaoke->KaraokeExample(), _karaoke->Key());
    ApplySettings();
    co_return;
  }
  Task<> FinishSongAsync(bool, float lastScore, bool enableRating) override {
    Score = lastScore;
    IsRated = enableRating;
    co_return;
  }

  std::optional<float> Score;
  bool IsRated = false;
};

class KaraokeTest : public ScreenTest {
 protected:
  KaraokeTest() : ScreenTest(Songs()) {
    KaraokeLibrary::Install();
    MainSystem::Instance()->Sound = MainSystem::Instance()->Owner()->Add<SoundManager>();
    Machine = SceneObject::Create("Karaoke")->Add<Karaoke>();
    Machine->InitAsync(false, true, {}).Result();
    auto settings = std::make_shared<KaraokeSongSetting>(0, 0);
    settings->Init();
    Model->Init(Machine.Get(), settings);
  }

  // Static, because it runs while the base class is still being constructed and no member exists
  // yet. The music is encoded once and kept in the handler; the words and the melody are made anew
  // for each request, and other addresses get a 404.
  static PlatformOptions Songs() {
    const AudioClip music("music", SongSeconds * 48'000, 2, 48'000);
    return {.HttpHandler = [wav = EncodeWav(music)](const HttpRequest& request) {
      const SongSheet sheet = ShortSong();
      if (request.Url.ends_with("music")) return HttpResponse::Answer(200, wav);
      if (request.Url.ends_with("telop")) return HttpResponse::Answer(200, ToJson(sheet));
      if (request.Url.ends_with("example"))
        return HttpResponse::Answer(200, ToJson(MelodyOf(sheet)));
      return HttpResponse::Answer(404);
    }};
  }

  Karaoke::Song Song() const {
    return {.ContentInfo = {.MusicUrl = "http://song/music",
                            .TelopUrl = "http://song/telop",
                            .ExampleUrl = "http://song/example"},
            .EnabledScore = true,
            .MaxRetryCount = 2,
            .Listener = Model};
  }
  bool Start(Karaoke::Song song) {
    const Task<bool> start = Machine->TryStartPlayerAsync(std::move(song), {});
    Run(3);
    // The result is read only when the task is over; a song still loading after three seconds
    // counts as not started.
    return !start.IsPending() && start.Result();
  }
  void Run(double seconds) {
    for (double time = 0; time < seconds; time += 0.03) {
      Step(0.03);
      Machine->OnUpdate();
    }
  }
  // Sings the melody so many semitones beside it, from the moment at which the song begins.
  void SingAlong(float beside) {
    // A number of semitones is added to the notes, and once the voice has run out the microphone
    // hears zeros.
    const SongSheet sheet = ShortSong();
    Platform::Current().Microphone().SetSignal(
        [voice = Sing(NotesOf(sheet, beside), SingingVoice::High)](double seconds) {
          const auto frame = static_cast<std::size_t>(seconds * SingerRate);
          return frame < voice.size() ? voice[frame] : 0.f;
        });
    Machine->Play();
  }

  Ref<Karaoke> Machine;
  const std::shared_ptr<Singing> Model = std::make_shared<Singing>();
};

TEST_F(KaraokeTest, MarksTheSingerThroughTheMicrophone) {
  struct Case {
    float Beside, Least, Most;
  };
  // In tune scores high, and so does a whole octave away, since 12 semitones fold back onto the
  // melody. One semitone beside it is wrong and must stay at 60 or below.
  for (const Case& expected : {Case{0, 90, 100}, Case{12, 90, 100}, Case{1, 0, 60}}) {
    ASSERT_TRUE(Start(Song()));
    Model->Score.reset();
    Machine->SetVoiceAndBgmMixSourceAsync(0).Forget();
    Run(0.2);
    SingAlong(expected.Beside);
    Run(5);
    int right = 0, all = 0;
    // In milliseconds: on its way from note to note a voice is briefly wrong.
    for (const MicInputDrawInfo& bar : Model->GuideMelodyModel().GetMicInputDrawNotes()) {
      const int length = bar.DrawInfo.EndTime - bar.DrawInfo.StartTime;
      // Each bar is weighed by its length: 800 ms right and 300 ms wrong give 1600 > 1100, so the
      // voice counts as right on the whole.
      right += bar.IsRightNote * length, all += length;
    }
    EXPECT_GT(all, 1000) << expected.Beside;
    EXPECT_EQ(right * 2 > all, expected.Beside != 1) << right << " of " << all;
    // Together with the five seconds above this makes 13, one more than the song lasts, so the
    // score must have come.
    Run(SongSeconds - 4);
    ASSERT_TRUE(Model->Score);
    EXPECT_TRUE(Model->IsRated);
    EXPECT_GE(*Model->Score, expected.Least) << expected.Beside;
    EXPECT_LE(*Model->Score, expected.Most) << expected.Beside;
    Machine->FinishPlayer();
    EXPECT_TRUE(Machine->DidFinishPlayer());
  }
}

TEST_F(KaraokeTest, ASingerWhoIsNotHeardIsNotRatedAndASongWithoutFilesDoesNotStart) {
  Karaoke::Song song = Song();
  song.ContentInfo.MusicUrl = "http://song/missing";
  const Task<bool> start = Machine->TryStartPlayerAsync(song, {});
  Run(0.4);
  // Half a second has not yet used up the retries; two seconds later they are spent and the start
  // answers false.
  EXPECT_TRUE(start.IsPending()) << "it is tried again";
  Run(2);
  EXPECT_FALSE(start.Result());

  ASSERT_TRUE(Start(Song()));
  Machine->Play();
  Run(SongSeconds + 1);
  // An optional without a value is not equal to 0, so this also shows that the song has reached
  // its end.
  EXPECT_EQ(Model->Score, 0);
  EXPECT_FALSE(Model->IsRated);
}

TEST_F(KaraokeTest, TheSongFromOnesOwnLoudspeakersIsNoSinger) {
  ASSERT_TRUE(Start(Song()));
  Machine->SetVoiceAndBgmMixSourceAsync(0).Forget();
  // The echo begins with a sixteenth of a second of zeros, 62.5 ms, which is how late the
  // loudspeaker reaches the microphone. Both callbacks share the list, so it lives as long as
  // either of them.
  const auto played = std::make_shared<std::vector<float>>(MicrophoneDevice::Rate / 16);
  Platform::Current().Audio().Output().Add([played](std::span<const float> samples) {
    // Every second sample is taken, one channel of an interleaved pair, at half its strength.
    for (std::size_t i = 0; i < samples.size(); i += 2) played->push_back(samples[i] / 2);
  });
  Platform::Current().Microphone().SetSignal([played](double seconds) {
    const auto frame = static_cast<std::size_t>(std::lround(seconds * MicrophoneDevice::Rate));
    return frame < played->size() ? (*played)[frame] : 0.f;
  });
  // An introduction, as songs have one.
  SingerDice dice(1);
  // Eight seconds of noise: four pass before the recording starts and the other four are recorded,
  // so the loudspeaker is heard throughout while nobody sings.
  std::vector<float> sound(8 * AudioMixer::Rate);
  for (float& sample : sound) sample = 0.2f * dice();
  const auto band = Platform::Current().Audio().CreateSource();
  band->SetClip(std::make_shared<AudioClip>("band", std::move(sound), 1, AudioMixer::Rate));
  band->SetSpatialBlend(0);
  band->Play();
  Run(4);
  Machine->StartRecording(true, false, false, 0);
  Run(4);
  Machine->StopRecording();
  const auto recording = Machine->GetAudioClipRecordingAsync(false, {}, {});
  Machine->Play();
  Run(SongSeconds + 1);
  EXPECT_TRUE(Model->Score);
  EXPECT_FALSE(Model->IsRated) << *Model->Score;
  // Nor do the others hear it a second time.
  ASSERT_TRUE(recording.Result().Mic);
  std::vector<float> voice(recording.Result().Mic->Frames());
  recording.Result().Mic->Read(voice);
  // A real voice exceeds 0.05 in RecordsTheVoiceAndTheMusicApart; what is left of the echo must
  // stay under 0.02.
  EXPECT_LT(std::ranges::max(voice), 0.02f);
}

TEST_F(KaraokeTest, ASongThatIsEndedOrReplacedWhileItLoadsNeverPlays) {
  for (const bool isLyricOnly : {false, true}) {
    Karaoke::Song song = Song();
    song.IsLyricOnly = isLyricOnly;
    Until([&] { return Machine->DidFinishPlayer(); }, "silence");
    const Task<bool> ended = Machine->TryStartPlayerAsync(song, {});
    // The end must fall into the loading, so the test waits until the machine is no longer idle
    // before it finishes the player.
    Until([&] { return !Machine->DidFinishPlayer(); }, "the song to load");
    Machine->SetVoiceAndBgmMixSourceAsync(0).Forget();
    Machine->FinishPlayer();
    Run(2);
    // Asking IsPending first keeps Result from being read too early. The start must be over, and
    // it must have answered false.
    EXPECT_FALSE(ended.IsPending() || ended.Result());
    EXPECT_TRUE(Machine->DidFinishPlayer());
    EXPECT_FALSE(Platform::Current().Microphone().IsListenedTo());

    const Task<bool> replaced = Machine->TryStartPlayerAsync(song, {});
    Step(0.03);
    // The second start takes the place of the first after a single step: the newer one succeeds
    // and the older one answers false.
    EXPECT_TRUE(Start(song));
    EXPECT_FALSE(replaced.IsPending() || replaced.Result());
    Machine->FinishPlayer();
  }
}

TEST_F(KaraokeTest, WhoeverListensSeesTheWordsFillAtTheSingersTime) {
  Karaoke::Song song = Song();
  song.IsLyricOnly = true;
  ASSERT_TRUE(Start(song));
  Machine->Stop();
  EXPECT_EQ(Machine->Status(), KARAOKE_PLAYER_STATUS::KPS_STOP);

  auto* camera = SceneObject::Create("Lyric Camera")->Add<Camera>();
  camera->Owner()->Layer = 5;
  camera->Background = Color::Clear();
  camera->Clear = CameraClear::Color;
  camera->Target = RenderTexture::Create(1280, 720);
  KaraokeUtility::SetupLyricRenderRoot(Machine->TelopObject(), camera);
  // Moves the words to a given time, lets them be painted and counts the opaque orange-red pixels,
  // the colour of what has been sung. The count grows with the filled part of a line.
  const auto sungPixels = [&](float seconds) {
    JSLReflection::SetRextTextInstancePlayTime(
        JSLReflection::GetRexTextInstance(Machine->KaraokePlayer()), seconds);
    Step(0.1);
    Until([] { return true; }, "the painter");
    const auto picture = camera->Target->ReadBack();
    return std::ranges::count_if(picture->Pixels(), [](Color32 pixel) {
      return pixel.A > 200 && pixel.R > 200 && pixel.G < 150 && pixel.B < 110;
    });
  };
  // A first painting whose count is not used, with frames after it, so that the counts below start
  // from words that are already drawn.
  sungPixels(1);
  Frames(30);
  // The times rise from left to right. At 4 s two of the first line's four words are filled, at
  // 5.9 s all four, so the count should about double; one and a half times is enough to pass.
  const auto before = sungPixels(1.99f), half = sungPixels(4), end = sungPixels(5.9f);
  // Before the first word there are only the dots that count down.
  EXPECT_LT(before, half / 4);
  EXPECT_GT(end, half * 3 / 2);
}

TEST_F(KaraokeTest, RecordsTheVoiceAndTheMusicApart) {
  ASSERT_TRUE(Start(Song()));
  Machine->SetVoiceAndBgmMixSourceAsync(0).Forget();
  Run(0.2);
  Machine->StartRecording(true, true, false, 0);
  // Singing starts together with the recording and the first note comes at 2 s, so the four
  // seconds hold about two seconds of voice.
  SingAlong(0);
  Run(4);
  Machine->StopRecording();
  const auto recording = Machine->GetAudioClipRecordingAsync(false, {}, {});
  Until([&] { return !recording.IsPending(); }, "the clips");
  ASSERT_TRUE(recording.Result().Mic && recording.Result().Bgm);
  // Only the voice and the music were asked for, so no mixed clip may appear.
  EXPECT_FALSE(recording.Result().Mixed);
  EXPECT_NEAR(recording.Result().Mic->Seconds(), 4, 0.1);
  EXPECT_NEAR(recording.Result().Bgm->Seconds(), 4, 0.1);
  std::vector<float> voice(recording.Result().Mic->Frames());
  recording.Result().Mic->Read(voice);
  EXPECT_GT(std::ranges::max(voice), 0.05f);
}

TEST(SongSettingsTest, TravelAsOneNumber) {
  using enum ReservationPlayStatus;
  // The cases show the packing: two bits of status, four for each number, and a bit for each flag.
  // A number is its size plus 8 when it is zero or positive, so it reaches from -7 to 7. For
  // Playing, -3, 2, true, false that is 1024 + 3 * 64 + 10 * 4 + 2 = 1258, or 0x4EA.
  const std::pair<SongSettings, int> cases[] = {{{}, 0x220},
                                                {{Playing, -3, 2, true, false}, 0x4EA},
                                                {{Prepare, 6, -5, true, true}, 0x397},
                                                {{End, -6, 5, false, true}, 0x9B5},
                                                {{Playing, 7, -7, true, true}, 0x7DF}};
  for (const auto& [settings, packed] : cases) {
    EXPECT_EQ(settings.Serialize(), packed);
    // A bit above the twelve in use must not change what is read.
    EXPECT_EQ(SongSettings::Deserialize(packed + 0x2000), settings);
  }
}

TEST(GuideMelodyTest, FoldsOctavesAndDrawsWhatWasSung) {
  struct Case {
    int Guide;
    float Hertz;
    int Drawn;
    bool IsRight;
  };
  // 440 Hz is note 69 and 220 Hz is 57, an octave lower, which is drawn on 69. 246.94 Hz is note
  // 59, one under the guide 60, and is still drawn on it as right. 493.88 Hz is note 71, eleven
  // above, and stays there as wrong.
  for (const Case& sung : {Case{69, 440, 69, true}, Case{69, 220, 69, true},
                           Case{60, 493.88f, 71, false}, Case{60, 246.94f, 60, true}}) {
    KaraokeExampleData melody;
    for (const int at : {500, 1500}) {
      MusicNoteData point;
      point.Ctrl = 1, point.Msec = at, point.Note = sung.Guide;
      melody.Example1.Add(point);
    }
    GuideMelodyModel model;
    model.Setup(melody, 0);
    model.UpdatePlay(1000);
    // The leading 0 is a moment without a pitch and must not add a bar, so exactly one is
    // expected.
    const float heard[] = {0, sung.Hertz, sung.Hertz};
    model.MicInputFreq(0, heard);
    model.UpdatePlay(1010);
    const auto bars = model.GetMicInputDrawNotes();
    ASSERT_EQ(bars.size(), 1u);
    EXPECT_EQ(bars[0].DrawInfo.Note, sung.Drawn) << sung.Hertz;
    EXPECT_EQ(bars[0].IsRightNote, sung.IsRight) << sung.Hertz;

    GuideMelodyModel archive;
    // What was sung goes out as text and into a second model, which must write the same text
    // again.
    archive.Setup(melody, 0, model.SerializeNoteTimings());
    archive.UpdatePlay(0);
    EXPECT_EQ(archive.SerializeNoteTimings(), model.SerializeNoteTimings());
    EXPECT_THROW(archive.Setup(melody, 0, "{broken"), std::invalid_argument);
  }
}

TEST(GuideMelodyTest, ARecordedVoiceSoundsFromItsFirstNoteToItsLast) {
  GuideMelodyModel singer;
  singer.Setup({}, 0);
  for (float now = 1000; now < 3000; now += 16.7f) {
    singer.UpdatePlay(now);
    const float heard[] = {440};
    singer.MicInputFreq(0, heard);
  }
  GuideMelodyModel archive;
  archive.Setup({}, 0, singer.SerializeNoteTimings());
  int sung = 0;
  // The steps run from 805 to 2686, 1900 / 19 = 100 of them, and each must be sung without a gap.
  // At 700 and at 3000 there must be silence.
  for (int now = 805; now < 2705; now += 19) sung += archive.IsSungAt(now);
  EXPECT_EQ(sung, 100);
  EXPECT_FALSE(archive.IsSungAt(700) || archive.IsSungAt(3000));
}

TEST(GuideMelodyTest, ARecordingThatJumpsBetweenOctavesHoldsNobodyUp) {
  KaraokeExampleData melody;
  for (const int at : {1, 100'000}) {
    MusicNoteData point;
    point.Ctrl = 1, point.Msec = at, point.Note = 60;
    melody.Example1.Add(point);
  }
  // A pitch of 1e300 cannot be brought near 60 by going down one octave at a time, so the folding
  // must not depend on such steps. The 99,999 notes after it change between 12 and 36, both
  // octaves of 60.
  std::string sung = "{\"0\":[{\"note\":1e300}]";
  for (int at = 1; at < 100'000; ++at)
    sung += ",\"" + std::to_string(at) + "\":[{\"note\":" + (at % 2 ? "12" : "36") + "}]";
  GuideMelodyModel archive;
  archive.Setup(melody, 0, sung + "}");
  const std::clock_t start = std::clock();
  archive.UpdatePlay(0);
  EXPECT_LT(std::clock() - start, 10 * CLOCKS_PER_SEC);
  EXPECT_FALSE(archive.GetMicInputDrawNotes().empty());
}

TEST_F(KaraokeTest, TheRoomIsSilentUntilTheLastTestOfAMicrophoneEnds) {
  const AudioGroup music = SoundLevels::Current()[SoundKind::Music];
  const float volume = music.Volume();
  // With a volume of 0 from the start the silence below would prove nothing.
  ASSERT_GT(volume, 0);
  KaraokeRoomMuteHandler::MuteKaraokeRoom();
  KaraokeRoomMuteHandler::MuteKaraokeRoom();
  // Two mutes need two unmutes: after the first one the room must still be silent.
  KaraokeRoomMuteHandler::UnmuteKaraokeRoom();
  EXPECT_EQ(music.Volume(), 0);
  KaraokeRoomMuteHandler::UnmuteKaraokeRoom();
  EXPECT_EQ(music.Volume(), volume);

  // An earlier version, which ended in a test, has left the setting at 0.
  ObservableValue<float>& setting = SoundManager::Current().BgmSettings.Volume;
  Prefs::BeforeBgmVolume.Set(0.4f);
  Prefs::MuteKaraokeRoom.Set(1);
  setting.Set(0);
  KaraokeRoomMuteHandler::MuteKaraokeRoom();
  // The volume must come back from the remembered 0.4, not from the 0 that the setting held when
  // the muting began.
  KaraokeRoomMuteHandler::UnmuteKaraokeRoom();
  EXPECT_EQ(setting.Value(), 0.4f);
}

// All songs of the city, from the files that it delivers.
class SongsInTheMachineTest : public ScreenTest {
 protected:
  static constexpr const char* Folder = "/Default/Android/Songs/";

  SongsInTheMachineTest()
      : ScreenTest({.HttpHandler = [](const HttpRequest& request) {
          const std::string name = request.Url.substr(request.Url.rfind('/') + 1);
          return HttpResponse::Answer(200, ReadFile(InBundles() + (Folder + name)).value());
        }}) {
    KaraokeLibrary::Install();
  }
};

TEST_F(SongsInTheMachineTest, AllPlayWithTheirWordsAndMelody) {
  // One player takes all songs in turn, so each start also has to replace the song before it.
  auto* player = SceneObject::Create("player")->Add<JSKaraokePlayer>();
  int count = 0;
  for (const MasterKaraokeSong& row : DemoContent()->Master().MasterKaraokeSongs) {
    const std::string file = "http://songs/" + row.Number.Str();
    const Task<bool> start = player->StartPlayer({.MusicUrl = file + ".ogg",
                                                  .TelopUrl = file + ".telop.json",
                                                  .ExampleUrl = file + ".example.json"},
                                                 true, 0, 0, 1);
    Until([&] { return !start.IsPending(); }, file);
    ASSERT_TRUE(start.Result());
    player->Play();
    Step(2);
    // Two seconds of steps must show as about 2000 ms of song, which proves that the song really
    // runs.
    EXPECT_NEAR(player->DrawTime(), 2000, 100) << file;
    EXPECT_TRUE(player->TelopObject());
    EXPECT_GT(FromJson<KaraokeExampleData>(player->ExampleData()).Example1.size(), 100u);
    ++count;
  }
  // Without a lower bound an empty table of songs would pass, as the loop would check nothing.
  EXPECT_GE(count, 12);
}

}  // namespace
}  // namespace Zorvan
