/*
 * Takes a singer in a solo room through the making of a recording and checks the sound, the files
 * and what the city was told. The helpers of the fixture follow the screens: Reserve,
 * WaitForRecording, Finish, GoToEdit and Upload each need the screen that the step before has
 * opened. Refusals and late answers are scripted by path before the step that causes the request.
 * Other tests cover the queue, the recordings of others, and the loudness measure, which needs no
 * room at all.
 */
#include <sys/resource.h>

#include <cmath>
#include <csignal>
#include <utility>

#include "app/api/ops/karaoke/KaraokeArchiveAdminRecords.h"
#include "app/api/ops/karaoke/KaraokeSongRecords.h"
#include "app/audio/SoundManager.h"
#include "app/audio/files/AudioClipMixerUtility.h"
#include "app/audio/files/FloatFile.h"
#include "app/audio/files/OggAudioEncoder.h"
#include "app/core/MainSystem.h"
#include "app/karaoke/booth/ArchiveLoudness.h"
#include "app/karaoke/booth/KaraokeSingleRoomMainView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/masterdata/tables/TextTables.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/interactables/kinds/InteractableSeat.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/platform/InProject.h"
#include "engine/store/FileStore.h"
#include "engine/store/ReadFile.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tour/ScreenRest.h"
#include "tour/SingingSteps.h"
#include "tour/ThingSteps.h"

namespace Zorvan {
namespace {

constexpr std::int32_t SoloRoom = 20301, RecordedSong = 4;
// The limit the fixture writes into the settings; the test of the full day fills it exactly.
constexpr int ADayOfRecordings = 20;
// The path under which the words are asked for, so that a script can make just this request fail.
constexpr const char* WordsOfTheSong = "/assets/builds/Default/Android/Songs/1004.telop.json";

// Samples lie interleaved, so a stereo clip gives two values for each frame.
std::vector<float> SamplesOf(const AudioClip& clip) {
  std::vector<float> samples(static_cast<std::size_t>(clip.Frames()) * clip.Channels());
  clip.Read(samples);
  return samples;
}

// In seconds.
double FirstSoundIn(const AudioClip& clip, float threshold) {
  // The index counts single samples, so it is divided by the channels and then by the rate: index
  // 96,000 in a stereo clip at 48,000 is frame 48,000, or one second. If nothing exceeds the
  // threshold, the result is the length of the clip.
  const std::vector<float> samples = SamplesOf(clip);
  const auto first =
      std::ranges::find_if(samples, [=](float sample) { return std::abs(sample) > threshold; });
  return static_cast<double>(first - samples.begin()) / clip.Channels() / clip.Rate();
}

TEST(ArchiveLoudnessTest, AgreesWithTheStandardAndLiftsAMixWithoutClipping) {
  // A sine of 997 Hz in stereo, with the same value in both channels.
  const auto tone = [](float level, float seconds) {
    std::vector<float> samples;
    for (int i = 0; i < seconds * 48'000; ++i) {
      const float value = level * std::sin(static_cast<float>(i) * 997 * 6.2831853f / 48'000);
      samples.insert(samples.end(), {value, value});
    }
    return samples;
  };
  // A level of 0.1 is 20 dB below full scale. The two equal channels together make up for the 3 dB
  // by which a sine's power lies below its peak, so -20 is expected.
  EXPECT_NEAR(ArchiveLoudness::Measure(tone(0.1f, 3)), -20, 0.1);

  // A soft song with a shout in it.
  std::vector<float> song = tone(0.02f, 6);
  // 400 interleaved samples are 200 frames, about 4 ms, with a peak of 0.02 * 40 = 0.8. A plain
  // gain of more than about 1.06 would already lift it over the 0.85 allowed below, so the peak
  // has to be held down while the rest is raised.
  for (std::size_t i = 200'000; i < 200'400; ++i) song[i] *= 40;
  FloatFile file(testing::TempDir() + "loudness", FloatFile::Create);
  file.Put(song);
  ArchiveLoudness::Adjust(file);
  // Adjust rewrites the file in place, so it is read again from its start.
  file.Seek(0);
  const std::vector<float> adjusted = file.Take(song.size());
  EXPECT_NEAR(ArchiveLoudness::Measure(adjusted), ArchiveLoudness::Target, 0.3);
  // The search compares by absolute value but yields the sample with its sign, hence the outer
  // abs.
  EXPECT_LE(std::abs(*std::ranges::max_element(adjusted, {}, [](float s) { return std::abs(s); })),
            0.85f);
}

// Somebody who has chosen to sing alone.
class BoothTest : public MeetingTest {
 protected:
  BoothTest()
      : MeetingTest([](AllMasterdata& master) {
          // The rooms of group 203 get the test scene for their area, and the limit for recordings
          // becomes 20.
          for (MasterAreaAsset& asset : master.MasterAreaAssets.Edit())
            if (asset.GroupId == 203) asset.AssetId = "area/test.scene";
          for (MasterBasic& setting : master.MasterBasic.Edit())
            if (setting.Name == "MAX_KARAOKE_ARCHIVE") setting.Value = ADayOfRecordings;
        }) {}
  void SetUp() override { _mio = &Arrive({}, SoloRoom); }

  Visitor& Mio() { return *_mio; }
  // Asks the view manager on each call, within the visitor's context, so no pointer to the view is
  // kept in the fixture.
  KaraokeSingleRoomMainView& Room() {
    return *Mio().In([] {
      return MainSystem::Instance()->ViewManager->GetMainView<KaraokeSingleRoomMainView>();
    });
  }
  KaraokeArchiveSongModel& Recording() { return *Room().SongModel(); }
  KaraokeArchiveEditModel& Take() { return *Room().EditModel(); }
  bool IsOpen(const char* screen) { return Mio().Find(screen) != nullptr; }

  // Chooses the song at the view directly, without the side panel. If something is already
  // playing, the song waits in the queue.
  void Reserve() {
    Mio().In([&] {
      Room().OnSelectSong(
          {.KaraokeSong = MasterDataManager::Current().KaraokeSong->GetRecordById(RecordedSong)});
    });
  }
  void WaitForRecording() {
    Mio().Until([&] { return Recording().IsPlaying(); }, "the recording", 40);
  }
  // The seconds count from the moment the recording runs, so the length of the take comes close to
  // them.
  void Record(double seconds) {
    Reserve();
    WaitForRecording();
    SingAlong(Mio(), RecordedSong, MachineOf(Mio(), "Karaoke"));
    Mio().Step(seconds);
  }
  // The button only asks; the recording ends with the answer.
  void Finish() {
    Mio().Tap("finishButton");
    Mio().Tap("OkCancelDialog(Clone)/okButton");
  }
  // The take begins to play by itself once the edit screen has loaded it.
  void GoToEdit() {
    Mio().Tap("nextButton");
    Mio().Until([&] { return Take().IsPlaying(); }, "the take", 20);
  }
  // With a button of the question that is open: 1 sings again, 2 gives up.
  void Answer(int button) {
    Mio().WaitFor("MultiButtonDialog(Clone)/Actions");
    Mio().Tap(Mio().Find("MultiButtonDialog(Clone)/Actions")->Children()[button]);
  }
  // Returns while the take is still to be mixed and sent. Whoever calls it waits for the notice
  // that follows.
  void Upload() {
    Mio().Tap("uploadButton");
    Mio().Tap("KaraokeArchiveSettingDialog(Clone)/saveButton");
  }
  // Closes the notice that is open.
  void Confirm(const char* text) {
    // The rest at the end matters: several notices follow one another, and the next tap on an
    // okButton must not meet the one that is closing.
    Mio().WaitForText(text);
    Mio().Tap("OkCancelDialog(Clone)/okButton");
    AwaitRest(Mio());
  }
  void ListenTo(const char* recording) {
    Mio().In([&] {
      Room().OnSelectArchive({.MasterKaraokeSongId = RecordedSong,
                              .ArchiveRecordId = recording,
                              .SingerCharacterId = "song-house-1"});
    });
  }
  // The folder is listed in the visitor's own data, so it has to be asked for in their context.
  bool HasFiles(const std::string& folder) {
    return Mio().In([&] { return !Platform::Current().Data().List(folder).empty(); });
  }

 private:
  Visitor* _mio = nullptr;
};

TEST_F(BoothTest, ASongBecomesARecordingAsLoudAsTheOthers) {
  EXPECT_EQ(Asked("/karaoke/room/heartbeat"), 1u) << "the room is in use from now on";
  Record(20);
  EXPECT_TRUE(IsOpen("recordingMark"));
  Finish();
  GoToEdit();
  EXPECT_NEAR(Take().Duration(), 20, 2);
  EXPECT_TRUE(Mio().IsTextShown("水色シグナル"));
  Upload();
  Mio().Tap("OkCancelDialog(Clone)/okButton");
  Mio().Until([&] { return !IsOpen("karaokeSingleSongView"); }, "the room");
  EXPECT_FALSE(Room().Reservations().HasPlayingSong());

  std::string mix;
  // The join finds a row only if the sound and its entry in the archive were both stored.
  Town().Edit([&](Database& db) {
    const auto row = db.First(
        "SELECT mix, privacy FROM karaoke_recordings JOIN karaoke_archives "
        "ON id = archive_id");
    ASSERT_TRUE(row);
    EXPECT_EQ(row->Int("privacy"), 1);
    mix = row->Text("mix");
  });
  const auto clip = DecodeAudio(mix, "mix");
  EXPECT_NEAR(clip->Seconds(), 20, 2);
  // Measured on the uploaded sound after decoding, so losses from the encoder are included; hence
  // the wider tolerance.
  EXPECT_NEAR(ArchiveLoudness::Measure(SamplesOf(*clip)), ArchiveLoudness::Target, 1);
  // Both steps, mixing and encoding, leave temporary files, and none may remain after the upload.
  EXPECT_FALSE(HasFiles(Mio().In(AudioClipMixerUtility::TEMPORARY_FOLDER_PATH)));
  EXPECT_FALSE(HasFiles(Mio().In(OggAudioEncoder::TEMPORARY_FOLDER_PATH)));
}

TEST_F(BoothTest, TheNextSongBeginsThoughOneStillReadsAboutTheLast) {
  // Noted before the first song, because singing moves her to the stage.
  const Vector3 place = Mio().Position();
  Record(12);
  // The second song is reserved while the first is still being recorded, so its turn comes as soon
  // as the first is uploaded.
  Reserve();
  Finish();
  GoToEdit();
  Upload();
  // The notice is left open on purpose: the next recording has to start behind it.
  Mio().WaitForText("「管理」から");
  WaitForRecording();
  Mio().WaitFor("recordingMark");
  Mio().Tap("resingButton");
  Answer(2);
  Mio().Until([&] { return !IsOpen("karaokeSingleSongView"); }, "the room");
  Mio().Step(0.5);
  EXPECT_LT(Vector3::Distance(Mio().Position(), place), 0.1f) << "she has left the stage";
}

TEST_F(BoothTest, AVolumeIsTheSameOnEachScreen) {
  Mio().Tap("karaokeToggle");
  Mio().Tap("KaraokeSongView(Clone)/settingToggle");
  Mio().Tap("micVolume/plusButton");
  // One press of the plus button gives 31, and the recording screen must show the same value, as
  // both work on one setting.
  EXPECT_EQ(Mio().TextOf("micVolume/valueText"), "31");
  Reserve();
  WaitForRecording();
  EXPECT_EQ(Mio().TextOf("micVolume/valueText"), "31");
}

// Keeps the room's own area, which BoothTest replaces; the test needs a seat to sit on.
class FurnishedBoothTest : public MeetingTest {};

TEST_F(FurnishedBoothTest, WhoeverSitsWhenTheirTurnComesStandsOnTheStage) {
  Visitor& mio = Arrive({}, SoloRoom);
  Use(mio, Nearest<InteractableSeat>(mio));
  // The seat is granted by an answer, so she is not seated at once after the use.
  mio.Until([&] { return mio.Player()->IsObjectInteracting(); }, "the seat to be granted", 5);
  auto* room = mio.In([] {
    return MainSystem::Instance()->ViewManager->GetMainView<KaraokeSingleRoomMainView>();
  });
  mio.In([&] {
    room->OnSelectSong(
        {.KaraokeSong = MasterDataManager::Current().KaraokeSong->GetRecordById(RecordedSong)});
  });
  mio.Until([&] { return room->SongModel()->IsPlaying(); }, "the recording", 40);
  // Her turn has to free her from the seat, or she would sing sitting down.
  EXPECT_FALSE(mio.Player()->IsObjectInteracting());
}

TEST_F(BoothTest, VoiceAndMusicAreRecordedAsTheySounded) {
  // Shared pointers keep the two clips alive after the callback has returned.
  std::shared_ptr<AudioClip> voice, music;
  Recording().OnArchivedSong().Subscribe(&Room(), [&](const KaraokeArchivedParam& take) {
    voice = take.Mic;
    music = take.Bgm;
  });
  // However late the voice comes through the microphone: that is set later.
  Mio().In([&] { Recording().SongSetting()->MicTimingSetting.SetNumber(300); });
  Reserve();
  WaitForRecording();
  // The signal is to begin at second 8 of the song, but some of it has played already. With a draw
  // time of 1,500 ms the microphone stays silent for another 6.5 seconds.
  const double until = 8 - MachineOf(Mio(), "Karaoke").DrawTime() / 1000.0;
  Mio().In([&] {
    Platform::Current().Microphone().SetSignal(
        [until](double seconds) { return seconds > until ? 0.5f : 0.f; });
  });
  Mio().Step(12);
  Finish();
  Mio().Until([&] { return voice != nullptr; }, "the take");
  EXPECT_EQ(voice->Channels(), 1);
  // The 300 ms set above must not show here: the take holds the voice as it came in, at second 8.
  EXPECT_NEAR(FirstSoundIn(*voice, 0.1f), 8, 0.08);
  const auto song = DecodeAudio(*ReadFile(InBundles("/Default/Android/Songs/1004.ogg")), "song");
  // The recorded music is held against the song's own file: the first loud sample must fall at the
  // same time in both.
  EXPECT_NEAR(FirstSoundIn(*music, 0.07f), FirstSoundIn(*song, 0.1f), 0.05);
}

TEST_F(BoothTest, NoTakeIsLostWhenTheCityRefuses) {
  Record(12);
  Town().Script().Once("/karaoke/song/saveResult",
                       CityScript::Json(KaraokeSongSaveResultResponse{
                           .ResponseCode = KaraokeSongSaveResultResponseCode::NOT_FOUND}));
  Finish();
  // The take can be edited although the city refused the result, so the refusal has not thrown it
  // away.
  Mio().Until([&] { return Take().CanEditArchive(); }, "the take");
  Mio().Tap("OkCancelDialog(Clone)/okButton");
  AwaitRest(Mio());
  // The recording is over; the second try only tells the city.
  Finish();
  GoToEdit();
  EXPECT_NEAR(Take().Duration(), 12, 2);

  Town().Script().Once("/karaoke/archive/admin/upload",
                       CityScript::Json(KaraokeArchiveAdminUploadResponse{
                           .ResponseCode = KaraokeArchiveAdminUploadResponseCode::NOT_FOUND}));
  Upload();
  // Closes the notice of the refusal. The one about the failed saving follows, and its button
  // starts the next try.
  Mio().Tap("OkCancelDialog(Clone)/okButton");
  Mio().WaitForText("アーカイブの保存に失敗しました。");
  EXPECT_TRUE(Take().CanEditArchive());
  // A slow line takes its time.
  Town().Script().Once("/karaoke/archive/admin/upload", CityScript::Late(100));
  Mio().Tap("OkCancelDialog(Clone)/okButton");
  Mio().Step(100);
  Mio().WaitForText("「管理」から");
  // One refused and one late: the slow request was waited for and not sent again.
  EXPECT_EQ(Asked("/karaoke/archive/admin/upload"), 2u);
}

TEST_F(BoothTest, NoTakeIsLostWhenTheDiskIsFull) {
  Record(12);
  Finish();
  GoToEdit();
  // A write beyond the limit raises this signal, which would end the whole process. Ignored, it
  // lets the write fail with an error that the code under test can handle.
  std::signal(SIGXFSZ, SIG_IGN);
  rlimit usual;
  getrlimit(RLIMIT_FSIZE, &usual);
  // Only the soft limit is lowered. The hard one stays, so that the usual limit can be set again
  // below.
  const rlimit full{100'000, usual.rlim_max};
  setrlimit(RLIMIT_FSIZE, &full);
  Upload();
  Mio().WaitForText("アーカイブの保存に失敗しました。");
  // Restored before the notice is answered, since its button tries again and this time has to
  // succeed.
  setrlimit(RLIMIT_FSIZE, &usual);
  // Takes the reported failure out of the visitor's list while counting it, so that an expected
  // one does not stay there.
  EXPECT_EQ(std::exchange(Mio().Failures, {}).size(), 1u) << "the cause is reported";
  EXPECT_EQ(Asked("/karaoke/archive/admin/upload"), 0u);
  Mio().Tap("OkCancelDialog(Clone)/okButton");
  Mio().WaitForText("「管理」から");
}

// As somebody does who is called away.
TEST_F(BoothTest, ATakeThatIsGivenUpWhileItIsMixedIsNotUploaded) {
  Record(12);
  Finish();
  GoToEdit();
  Upload();
  // Files in the mixer's folder show that mixing has begun and that nothing is sent yet.
  Mio().Until([&] { return HasFiles(Mio().In(AudioClipMixerUtility::TEMPORARY_FOLDER_PATH)); },
              "the mix");
  Mio().In([&] { Take().EndArchiveAsync(true).Forget(); });
  Mio().Step(3);
  EXPECT_EQ(Asked("/karaoke/archive/admin/upload"), 0u);
}

TEST_F(BoothTest, AFullDayIsToldAndTheTakeWaitsForTheNext) {
  Record(12);
  Finish();
  GoToEdit();
  // Replaces all her recordings by twenty of the given time, so that one limit can be met without
  // the other.
  const auto setUploads = [&](DateTime time) {
    Town().Edit([&](Database& db) {
      db.Run("DELETE FROM karaoke_archives WHERE character_id = ?", Mio().CharacterId);
    });
    for (int i = 0; i < ADayOfRecordings; ++i)
      Out.AddRecording(Mio(), {.Id = "earlier-" + std::to_string(i), .SongId = RecordedSong, .At = time});
  };
  // Twenty within the last day meet the daily limit.
  setUploads(Out.Now().AddHours(-1));
  Upload();
  Confirm("24時間に20件まで");
  // Two days old, they no longer count for the day, but twenty are still kept, so the next try
  // meets the limit for the total. The change is made before the failure notice is answered,
  // because that answer starts the try.
  setUploads(Out.Now().AddDays(-2));
  Confirm("アーカイブの保存に失敗しました。");
  Confirm("これ以上アーカイブを保存できません。");
  // Nineteen are left, which gives room for exactly this one.
  Town().Edit([](Database& db) { db.Run("DELETE FROM karaoke_archives WHERE id = 'earlier-0'"); });
  Confirm("アーカイブの保存に失敗しました。");
  Confirm("「管理」から");
}

TEST_F(BoothTest, ATakePlaysAlsoWithoutItsWords) {
  Record(12);
  Finish();
  Mio().WaitFor("nextButton");
  EXPECT_TRUE(Mio().IsTextShown("採点できませんでした"));
  EXPECT_FALSE(Mio().IsTextShown("まだだれも歌っていません。")) << "she has just sung it";
  // Fails each request for the words until it is cleared, so trying again in between does not
  // help.
  Town().Script().Always(WordsOfTheSong, CityScript::Status(500));
  // Else they are still here.
  Mio().In([] { Platform::Current().Cache().Delete("songs"); });
  GoToEdit();
  Confirm("歌詞を読み込めませんでした");
  Mio().Tap("playPauseButton");
  AwaitRest(Mio());
  // Playing on has to continue from here; a second later the time is this value plus one, not one.
  const float paused = Take().CurrentTime();
  Mio().Tap("largePlayButton");
  Mio().Step(1);
  EXPECT_NEAR(Take().CurrentTime(), paused + 1, 0.3);

  // With the words to be had again, a restart fetches them and begins at the start of the take.
  Town().Script().Clear(WordsOfTheSong);
  Mio().Tap("restartButton");
  Mio().Until([&] { return Take().HasWords() && Take().IsPlaying(); }, "the words", 20);
  EXPECT_LT(Take().CurrentTime(), 1);
}

TEST_F(BoothTest, ATakeIsSoughtInAndStopsAtItsEnd) {
  Record(12);
  Finish();
  GoToEdit();
  // A change of the delay stops the play, as the voice has to be laid anew against the music.
  Mio().In([&] { Take().SetMicDelay(-0.2f); });
  EXPECT_FALSE(Take().IsPlaying()) << "another delay begins with the next play";
  Mio().Tap("largePlayButton");
  Mio().Until([&] { return Take().IsPlaying(); }, "the play");
  // Starts one second before the end, so the two seconds below run past it and the take must stop
  // by itself.
  Mio().In([&] { Take().PlayAsync(Take().Duration() - 1).Forget(); });
  Mio().Step(2);
  EXPECT_FALSE(Take().IsPlaying());
  Mio().Tap("largePlayButton");
  Mio().Step(1);
  // After the end, play begins at zero again, so one second has passed and not eleven or more.
  EXPECT_NEAR(Take().CurrentTime(), 1, 0.3);
}

TEST_F(BoothTest, TheBackKeyAsksAndLeadsOutOfEveryScreen) {
  Record(3);
  Mio().PressBack();
  Mio().WaitForText("収録を終了しますか？");
  // The back key pressed on the question closes it, and the recording goes on.
  Mio().PressBack();
  Mio().Step(0.5);
  EXPECT_TRUE(Recording().IsPlaying());
  Mio().PressBack();
  Answer(1);
  WaitForRecording();
  Mio().Step(12);
  // Without a new start the time would be at least 3 + 0.5 + 12 = 15.5 seconds. Less than 13 shows
  // that the answer began the song again.
  EXPECT_LT(Recording().CurrentTimeMS(), 13'000) << "it began again";
  Finish();
  Mio().WaitFor("nextButton");
  Mio().PressBack();
  Mio().WaitForText("調整を終了しますか？");
  Answer(2);
  Mio().Until([&] { return !IsOpen("karaokeSingleSongView"); }, "the room");
  EXPECT_FALSE(Take().CanEditArchive());
  EXPECT_FALSE(Room().Reservations().HasPlayingSong());
}

TEST_F(BoothTest, ALostConnectionDoesNotEndTheRecording) {
  Record(3);
  // The line is cut for twenty seconds and then given ten to recover, all while she sings.
  Weather(Mio()).IsCut = true;
  Mio().Step(20);
  Weather(Mio()).IsCut = false;
  Mio().Step(10);
  EXPECT_TRUE(Recording().IsPlaying());
  EXPECT_FALSE(Mio().Find("OkCancelDialog(Clone)")) << "she is back";
  Finish();
  GoToEdit();
  // 3 + 20 + 10 are 33 seconds, so the part sung without a connection is in the take as well.
  EXPECT_GT(Take().Duration(), 30);
}

TEST_F(BoothTest, ASongThatDoesNotStartIsTriedAgain) {
  Town().Script().Once("/karaoke/song/start",
                       CityScript::Json(KaraokeSongStartResponse{
                           .ResponseCode = KaraokeSongStartResponseCode::EXPIRED}));
  Reserve();
  for (int i = 0; i < 2; ++i) {  // the city's reason, and what it means
    Mio().Tap("OkCancelDialog(Clone)/okButton");
    AwaitRest(Mio());
  }
  EXPECT_FALSE(IsOpen("getReadyText"));
  // The booth stays open after the failure, and the song can be started again from there.
  Mio().Tap("resingButton");
  Answer(1);
  WaitForRecording();
}

TEST_F(BoothTest, WhoQuitsWhileASongLoadsIsNotRecorded) {
  // Holds the start back for four seconds, so that she can quit while the song is loading.
  Town().Script().Once("/karaoke/song/start", CityScript::Late(4));
  Reserve();
  Mio().Until([&] { return IsOpen("getReadyText"); }, "the turn", 10);
  Mio().In([&] { Recording().ForceEndArchiveAsync(true).Forget(); });
  // Long enough for the late answer to arrive; it must not start a recording that was already
  // given up.
  Mio().Step(15);
  EXPECT_FALSE(Recording().IsPlaying());
  EXPECT_TRUE(MachineOf(Mio(), "Karaoke").DidFinishPlayer());
  EXPECT_EQ(Asked("/karaoke/song/saveResult"), 1u) << "the city knows that it is over";
}

TEST_F(BoothTest, WhoQuitsInTheFrameInWhichASongBeginsHearsTheScreenAgain) {
  // Ends the song from within the event that announces its start, the earliest moment at which it
  // can be ended. The sounds of the screen, muted for the recording, have to come back even then.
  Recording().OnStartSongSuccess().Subscribe(
      &Room(), [&] { Recording().ForceEndArchiveAsync(true).Forget(); });
  Reserve();
  Mio().Until([&] { return Asked("/karaoke/song/saveResult") == 1; }, "the end", 40);
  Mio().Step(1);
  EXPECT_FALSE(Mio().In([] { return SoundManager::Current().IsMuteSePlayer(); }));
}

TEST_F(BoothTest, RecordingsOfOthersHaveTheirTurnTooAndTheMicrophoneIsTestedMeanwhile) {
  ListenTo("song-house-recording-4");
  Mio().Until([&] { return Room().ArchiveModel().IsPlaying(); }, "the recording", 30);
  EXPECT_FALSE(IsOpen("karaokeSingleSongView"));
  // Waits in the queue behind the recording that is playing.
  Reserve();
  AwaitRest(Mio());

  Mio().Tap("modeSelectToggle");
  Mio().Tap("OkCancelDialog(Clone)/cancelButton");  // measures the microphone later
  Mio().Tap("singSongModeButton/modeButton");
  Mio().Tap("searchSongButton");
  Mio().WaitFor("textField");
  Mio().Type("textField", "水色");
  Mio().Tap("dialogResults/KaraokeSongCard(Clone)");
  Mio().Tap("micTestButton");
  Mio().Tap("OkCancelDialog(Clone)/okButton");
  Mio().WaitFor("recordPlayButton", 30);
  // Testing the microphone must not stop the recording she listens to.
  EXPECT_TRUE(Room().ArchiveModel().IsPlaying());

  // Her own song waits until she has finished.
  Mio().In([&] { Room().ArchiveModel().SkipAsync().Forget(); });
  Mio().Step(20);
  EXPECT_FALSE(IsOpen("recordingMark"));
  Mio().Tap("recordPlayButton");
  Mio().Tap("finishMicTestButton");
  Mio().Tap("closeButton");
  WaitForRecording();
  Mio().Step(1);
  EXPECT_FALSE(Room().SidePanel().IsShow()) << "it would take the back key unseen";
}

TEST_F(BoothTest, ARecordingThatCannotBeLoadedIsNamedAndTheNextOnePlays) {
  constexpr const char* Mix = "/assets/builds/Default/Android/Songs/1004.sung.ogg";
  Town().Script().Always(Mix, CityScript::Status(404));
  ListenTo("song-house-recording-4");
  // The same recording a second time, so that the queue has something to go on with when the first
  // fails.
  ListenTo("song-house-recording-4");
  Confirm("楽曲の再生に失敗したため");
  // Cleared after the first has failed and before the second is loaded, which therefore finds its
  // sound.
  Town().Script().Clear(Mix);
  EXPECT_FALSE(IsOpen("noScoreView"));
  Mio().Until([&] { return Room().ArchiveModel().IsPlaying(); }, "the next one", 12);
}

TEST_F(BoothTest, SongsWaitTheirTurnAndTheQueueHasAnEnd) {
  // Works on the queue itself, without the screens. Twenty reservations get the numbers 1 to 20 in
  // order, and the twenty-first is answered with an error.
  auto& queue = Room().Reservations();
  for (int i = 0; i < 20; ++i) {
    Mio().Step(0.02);
    const auto reply = Mio().In([&] { return queue.Reserve("me", RecordedSong, i ? "" : "x"); });
    EXPECT_EQ(reply.ReserveNumber, i + 1);
  }
  EXPECT_FALSE(Mio().In([&] { return queue.Reserve("me", RecordedSong, ""); }).Error.empty());
}

}  // namespace
}  // namespace Zorvan
