/*
 * Plays uploaded recordings in a karaoke room with up to three visitors and checks that they hear
 * them in step, through late arrivals, lost lines, damaged files, failed downloads and a host who
 * leaves. A recording is first put into the city's data, then reserved by the visitor who becomes
 * its host, and then waited for until its time leaves zero. After that the tests step time, cut
 * lines or script the server's answers, and compare the playing times, the queue, the screen and
 * the server's counts. Likes, support tickets, the skip button and the way to the shop are tested
 * on the same footing.
 */
#include <algorithm>
#include <cmath>
#include <utility>

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeArchiveRecords.h"
#include "app/karaoke/KaraokePrefs.h"
#include "app/karaoke/archive/KaraokeArchiveAvatarController.h"
#include "app/karaoke/roomview/KaraokeRoomMainView.h"
#include "app/karaoke/singview/KaraokeDisplayController.h"
#include "app/karaoke/singview/KaraokeDisplaySongView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "engine/core/SceneManager.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tests/support/Soon.h"
#include "tour/SingingSteps.h"

namespace Zorvan {
namespace {

constexpr std::int32_t RoomOne = 20201, RecordedSong = 4, SupportTicket = 7202;

// A room of the Song House on plain ground, and recordings that are short enough to hear out.
class RecordingsTest : public MeetingTest {
 protected:
  RecordingsTest()
      : MeetingTest([](AllMasterdata& master) {
          // Both bounds are left out, so groups 201 to 209 get the plain scene.
          for (MasterAreaAsset& asset : master.MasterAreaAssets.Edit())
            if (asset.GroupId > 200 && asset.GroupId < 210) asset.AssetId = "area/test.scene";
        }) {}

  static std::string Tone(int seconds) {
    // One channel at 48,000 samples a second, so Tone(40) has 1,920,000 samples. A step of 0.06
    // radians makes about 458 Hz. A float holds whole numbers exactly up to 16,777,216, and the
    // longest tone here, 240 seconds, needs only 11,520,000, so the index loses nothing in the
    // cast.
    std::vector<float> samples(seconds * 48'000);
    for (std::size_t i = 0; i < samples.size(); ++i)
      samples[i] = 0.3f * std::sin(static_cast<float>(i) * 0.06f);
    return EncodeOgg(AudioClip("tone", std::move(samples), 1, 48'000));
  }
  // Sung by this person, some time ago.
  void Upload(const Visitor& singer, const std::string& id, const std::string& mix) {
    // The record and the row below must share one id, which is also what Play reserves. The mix is
    // stored as it is given, without a look at its content, so a test can hand in bytes that are
    // no proper Ogg file.
    Out.AddRecording(
        singer, {.Id = id, .SongId = RecordedSong, .Score = 88.5, .At = Out.Now().AddDays(-1)});
    Town().Edit([&](Database& db) {
      db.Run("INSERT INTO karaoke_recordings (archive_id, pitch, mix) VALUES (?, ?, ?)", id,
             R"({"1000":[{"note":60,"start":1000,"end":3000}]})", mix);
    });
  }
  // In milliseconds. The tests take 0 to mean that nothing is playing for this person.
  static std::int64_t TimeOf(Visitor& person) {
    return SongRoomOf(person).ArchiveModel().CurrentTimeMs();
  }
  // Waits for the reservation only, not for the sound; WaitToHear must follow where a test needs
  // it to be playing. The host is whoever reserves and need not be the singer.
  static void Play(Visitor& host, const Visitor& singer, const std::string& id) {
    host.Await([&] {
      return SongRoomOf(host).Reservations().ReserveAsync(
          singer.CharacterId, RecordedSong, {.UseGuide = true, .IsRankingMode = true}, id);
    });
  }
  static void WaitToHear(Visitor& person) {
    person.Until([&] { return TimeOf(person) > 0; }, "the recording", 30);
  }
  // The screen in the room.
  static bool ShowsSinger(Visitor& person) {
    // False also when there is no such page at all. A page that is there must have a child called
    // songUI.
    return person.In([] {
      const auto* page = App::Current().Scenes().FindFirst<KaraokeDisplaySongView>();
      return page && page->Owner()->FindChild("songUI")->IsActive();
    });
  }
  static const KaraokeArchiveSingerCharacter* SingerOnStage(Visitor& person) {
    // Null when nobody is on stage and also when the singer is there but the avatar is hidden. The
    // controller itself must already be in the person's scene.
    const auto* stage = person.In(
        [] { return App::Current().Scenes().FindFirst<KaraokeArchiveAvatarController>(); });
    return stage->Singer() && stage->Singer()->IsAvatarVisible() ? stage->Singer() : nullptr;
  }
};

TEST_F(RecordingsTest, EverybodyHearsItInStepUntilItsEndAndWhoComesLaterJoinsIn) {
  Visitor& mio = Arrive({}, RoomOne);
  Visitor& riku = Arrive({.Name = "リク"}, RoomOne);
  Upload(riku, "short", Tone(40));
  Play(mio, riku, "short");
  WaitToHear(mio);
  WaitToHear(riku);
  riku.Step(2);
  // In milliseconds, so the two may be about an eighth of a second apart.
  EXPECT_NEAR(static_cast<double>(TimeOf(riku)), static_cast<double>(TimeOf(mio)), 120);
  EXPECT_TRUE(SingerOnStage(riku));
  EXPECT_TRUE(riku.Find("archiveWatchPanel/likeButton"));
  EXPECT_EQ(riku.TextOf("archiveWatchPanel/userName"), "リク");

  // Whoever has lagged behind catches up.
  riku.In([&] { SongRoomOf(riku).ArchiveModel().Pause(); });
  // Without catching up, this second of pause would leave him about 1000 ms behind, far outside
  // the 120 allowed below.
  riku.Step(1);
  riku.In([&] { SongRoomOf(riku).ArchiveModel().Play(); });
  riku.Step(0.2);
  EXPECT_NEAR(static_cast<double>(TimeOf(riku)), static_cast<double>(TimeOf(mio)), 120);

  Visitor& ai = Arrive({.Name = "アイ"}, RoomOne);
  WaitToHear(ai);
  ai.Step(1);
  EXPECT_NEAR(static_cast<double>(TimeOf(ai)), static_cast<double>(TimeOf(mio)), 120);
  // Only about a second has passed since she began to hear it. Had it started from the beginning
  // for her, she would stand near 1000, so more than 3000 shows that she came in midway.
  EXPECT_GT(TimeOf(ai), 3000);

  // The singer leaves the stage before the turn is over, so the empty queue is waited for
  // separately.
  riku.Until([&] { return !SingerOnStage(riku); }, "the end", 60);
  riku.Until([&] { return SongRoomOf(riku).Reservations().AllReservations().empty(); },
             "the queue to go on", 60);
  EXPECT_FALSE(mio.Find("archiveWatchPanel/likeButton"));
  const auto detail =
      mio.Await([] { return NetworkClientKaraoke::Current().KaraokeArchiveDetailAsync("short"); });
  // One view for each of the three listeners, the late one included.
  EXPECT_EQ(detail.ViewCount, 3);
}

TEST_F(RecordingsTest, TheNextOneComesWhileTheOneBeforeItPlays) {
  Visitor& mio = Arrive({}, RoomOne);
  Visitor& riku = Arrive({.Name = "リク"}, RoomOne);
  Upload(riku, "first", Tone(12));
  Upload(riku, "second", Tone(12));
  // Counts downloads of the sound files by all visitors together, since the script sees the
  // requests of the whole town.
  const auto fetched = [&] {
    return std::ranges::count_if(Town().Script().Requests(), [](const HttpRequest& request) {
      return request.Url.find("/recordings/") != std::string::npos &&
             request.Url.find(".ogg") != std::string::npos;
    });
  };
  const auto begun = [&] { return Town().Script().Requests("/karaoke/archive/view/start").size(); };
  Play(mio, riku, "first");
  Play(mio, riku, "second");
  WaitToHear(riku);
  // Five seconds into a recording of twelve: the second must already be fetched by now, though its
  // view must not have begun.
  riku.Step(5);
  EXPECT_EQ(fetched(), 4) << "both, by each of the two";
  EXPECT_EQ(begun(), 1u) << "by the one who plays it";
  const auto next =
      mio.Await([] { return NetworkClientKaraoke::Current().KaraokeArchiveDetailAsync("second"); });
  EXPECT_EQ(next.ViewCount, 0) << "nobody has heard it";
  riku.Until([&] { return SongRoomOf(riku).Reservations().AllReservations().size() == 1; }, "its end",
             60);
  // The time has to fall back to 0 first. Otherwise the wait below could be satisfied by what is
  // left of the first recording and return too early.
  riku.Until([&] { return TimeOf(riku) == 0; }, "the next turn", 20);
  WaitToHear(riku);
  // Still four, so the second one plays from what was fetched ahead and is not loaded again.
  EXPECT_EQ(fetched(), 4);
  EXPECT_EQ(begun(), 2u);
}

TEST_F(RecordingsTest, ADamagedOneIsPassedOverAndTheNextOnePlays) {
  Visitor& mio = Arrive({}, RoomOne);
  Visitor& riku = Arrive({.Name = "リク"}, RoomOne);
  // Five bytes that start like an Ogg file but hold no sound, so the download succeeds and the
  // failure comes later.
  Upload(riku, "damaged", "OggS?");
  Upload(riku, "whole", Tone(12));
  Play(mio, riku, "damaged");
  Play(riku, riku, "whole");
  riku.Until([&] { return riku.Find("OkCancelDialog(Clone)"); }, "the notice", 30);
  riku.Tap("OkCancelDialog(Clone)/okButton");
  WaitToHear(mio);
  WaitToHear(riku);
  // The damaged one has left the queue, and the one that remains is the one now playing.
  EXPECT_EQ(SongRoomOf(mio).Reservations().AllReservations().size(), 1u);
  // Taken out before the check below: there, the right side of the "or" is skipped when riku has
  // failures, and mio's would then stay in place. A report from either of them is enough.
  const auto reports = std::exchange(mio.Failures, {});
  EXPECT_TRUE(!std::exchange(riku.Failures, {}).empty() || !reports.empty()) << "nobody says why";
}

TEST_F(RecordingsTest, WhoseWordsFailTriesAgainAndTheNotesStandWhereTheyWereSung) {
  Visitor& mio = Arrive({}, RoomOne);
  Upload(mio, "long", Tone(200));
  // Of the song before.
  mio.In([&] { SongRoomOf(mio).ArchiveModel().SongSetting()->Key = 3; });
  Play(mio, mio, "long");
  WaitToHear(mio);
  const SongSheet sheet = SheetOf(*mio.In(
      [] { return MasterDataManager::Current().KaraokeSong->GetRecordById(RecordedSong); }));
  EXPECT_EQ(SongRoomOf(mio).ArchiveModel().GuideMelodyModel().ExampleModels()[0].NoteRange().From,
            static_cast<float>(std::ranges::min(sheet.Notes, {}, &SongNote::Pitch).Pitch));

  constexpr const char* words = "/assets/builds/Default/Android/Songs/1004.telop.json";
  // Set only once mio is hearing the recording, so that it is riku's loading that fails. It
  // answers 500 to each request until it is cleared.
  Town().Script().Always(words, CityScript::Status(500));
  Visitor& riku = Arrive({.Name = "リク"}, RoomOne);
  riku.Tap("karaokeToggle");
  riku.WaitFor("lyricLoadRetryButton", 40);
  // The failed loading was provoked, so its reports are dropped here; later ones would still be
  // kept.
  riku.Failures.clear();
  // Has to come before the tap, or the retry would meet the same 500 again.
  Town().Script().Clear(words);
  riku.Tap("lyricLoadRetryButton");
  WaitToHear(riku);
  // After the retry he joins at the place mio has reached, not at the beginning.
  EXPECT_NEAR(static_cast<double>(TimeOf(riku)), static_cast<double>(TimeOf(mio)), 120);
}

TEST_F(RecordingsTest, OneThatItsHostMadeUpAsksItsListenersNothing) {
  Visitor& mio = Arrive({}, RoomOne);
  Upload(mio, "long", Tone(200));
  Play(mio, mio, "long");
  WaitToHear(mio);
  KaraokeArchiveViewByShareResponse refusal;
  refusal.ResponseCode = KaraokeArchiveViewByShareResponseCode::NOT_FOUND;
  // Scripted after mio's own start and before riku arrives, so the refusal meets him as a
  // listener.
  Town().Script().Always("/karaoke/archive/view/byShare", CityScript::Json(refusal));
  Visitor& riku = Arrive({.Name = "リク"}, RoomOne);
  riku.Tap("karaokeToggle");
  riku.WaitFor("lyricLoadRetryButton", 40);
  // He gets the retry button alone; a dialog with an OK button would be a question to somebody who
  // did not put the recording on.
  EXPECT_FALSE(riku.Find("okButton"));
}

TEST_F(RecordingsTest, WhoReturnsToAnotherOneCanLikeIt) {
  Visitor& mio = Arrive({}, RoomOne);
  Visitor& riku = Arrive({.Name = "リク"}, RoomOne);
  Upload(riku, "first", Tone(100));
  Upload(riku, "second", Tone(100));
  Play(mio, riku, "first");
  Play(mio, riku, "second");
  WaitToHear(riku);
  Weather(riku).IsCut = true;
  // The skip must happen while he is away. Going on before mio has lost sight of him could let him
  // still hear of it.
  mio.Until([&] { return !Known(mio, riku); }, "the loss", 60);
  // Not awaited; the shorter queue in the next wait shows that it has worked.
  mio.In([&] { SongRoomOf(mio).ArchiveModel().SkipAsync().Forget(); });
  mio.Until([&] { return SongRoomOf(mio).Reservations().AllReservations().size() == 1; },
            "the end of the first", 20);
  // The second one is playing before the line returns, so riku left during one recording and comes
  // back during another. The like button and the singer he then sees must belong to the new one.
  WaitToHear(mio);
  Weather(riku).IsCut = false;
  riku.Until([&] { return Known(riku, mio) != nullptr; }, "the way back", 60);
  riku.Step(3);
  EXPECT_TRUE(riku.Find("archiveWatchPanel/likeButton"));
  EXPECT_TRUE(SingerOnStage(riku));
}

TEST_F(RecordingsTest, WhoReturnsToASongAfterOneSeesWhoSings) {
  Visitor& mio = Arrive({}, RoomOne);
  Visitor& riku = Arrive({.Name = "リク"}, RoomOne);
  Upload(riku, "first", Tone(100));
  bool hasWords = false;
  riku.In([&] {
    // The screen is set up before anything is reserved, so it follows the list of reservations
    // from the start. It gets both models, the one for live songs and the one for recordings,
    // because this test goes from one to the other.
    KaraokeRoomMainView& room = SongRoomOf(riku);
    SceneObject::Create("screen")->Add<KaraokeDisplayController>()->Init(
        nullptr, room.Reservations().OnReservationListUpdatedStream(), nullptr,
        {room.SongModel(), &room.ArchiveModel()});
    room.SongModel()->OnStartSongSuccess().Subscribe(&room, [&] { hasWords = true; });
  });
  Play(mio, riku, "first");
  WaitToHear(riku);
  EXPECT_TRUE(ShowsSinger(riku));
  Weather(riku).IsCut = true;
  mio.Until([&] { return !Known(mio, riku); }, "the loss", 60);
  // With an empty recording id this is a live song. It is queued before the skip, so that it
  // follows the recording at once.
  mio.Await([&] {
    return SongRoomOf(mio).Reservations().ReserveAsync(mio.CharacterId, RecordedSong, {}, "");
  });
  mio.In([&] { SongRoomOf(mio).ArchiveModel().SkipAsync().Forget(); });
  // Her song has to have begun before riku's line is back, so that he returns in the middle of it.
  mio.Until([&] { return SongRoomOf(mio).SongModel()->IsSinger(); }, "her song", 30);
  Weather(riku).IsCut = false;
  // The flag is set by the song model on riku's side, so this waits for his own loading and not
  // for mio's.
  riku.Until([&] { return hasWords; }, "the words", 60);
  EXPECT_TRUE(ShowsSinger(riku));
}

TEST_F(RecordingsTest, WithoutItsHostItGoesOnForTheOthersAndThenTheNextOnePlays) {
  Visitor& mio = Arrive({}, RoomOne);
  Visitor& riku = Arrive({.Name = "リク"}, RoomOne);
  Visitor& ai = Arrive({.Name = "アイ"}, RoomOne);
  // Long enough to outlast two losses of the line and the waits between them, so that it does not
  // simply end by itself.
  Upload(riku, "first", Tone(240));
  Upload(riku, "second", Tone(12));
  Play(mio, riku, "first");
  // Reserved by riku, so its host is still in the room when mio is gone.
  Play(riku, riku, "second");
  WaitToHear(riku);
  WaitToHear(ai);
  riku.Step(2);

  // Back in time: it has gone on for her too, and she is its host again.
  Weather(mio).IsCut = true;
  riku.Until([&] { return !Known(riku, mio); }, "the loss", 60);
  Weather(mio).IsCut = false;
  riku.Until([&] { return Known(riku, mio) != nullptr; }, "the way back", 60);
  // Gives both sides time to agree again on the host and on the position before they are compared.
  riku.Step(5);
  EXPECT_TRUE(mio.In([&] { return SongRoomOf(mio).ArchiveModel().IsHost(); }));
  EXPECT_NEAR(static_cast<double>(TimeOf(riku)), static_cast<double>(TimeOf(mio)), 200);

  // Gone for good.
  Weather(mio).IsCut = true;
  riku.Until([&] { return !Known(riku, mio); }, "the second loss", 60);
  // If he has reached 40,000 when she is lost, he must be past 45,000 after six more seconds. A
  // recording that stopped with its host would stay at 40,000.
  const std::int64_t lost = TimeOf(riku);
  riku.Step(6);
  EXPECT_GT(TimeOf(riku), lost + 5000) << "the others hear it out meanwhile";

  riku.Until([&] { return riku.Find("OkCancelDialog(Clone)"); }, "the end of the wait", 60);
  riku.Tap("OkCancelDialog(Clone)/okButton");
  riku.Until([&] { return SongRoomOf(riku).ArchiveModel().IsHost(); }, "his own turn", 30);
  // The second recording lasts 12 seconds, so its time stays under 20,000. The upper bound keeps a
  // late position in the long first one from being taken for it.
  ai.Until([&] { return TimeOf(ai) > 0 && TimeOf(ai) < 20'000; }, "the next recording", 30);
  EXPECT_NEAR(static_cast<double>(TimeOf(ai)), static_cast<double>(TimeOf(riku)), 200);
}

TEST_F(RecordingsTest, OneThatEndsWhileTheLineIsLostDoesNotPlayAgain) {
  Visitor& mio = Arrive({}, RoomOne);
  Visitor& riku = Arrive({.Name = "リク"}, RoomOne);
  Upload(riku, "short", Tone(12));
  Play(mio, riku, "short");
  // At most four of the twelve seconds are left, so the end falls within the loss of the line.
  mio.Until([&] { return TimeOf(mio) > 8000; }, "most of it", 40);
  Weather(mio).IsCut = true;
  // Both are needed: riku no longer sees her, and her own playing has run out while she is cut
  // off.
  riku.Until([&] { return !Known(riku, mio) && TimeOf(mio) == 0; }, "the loss and its end", 60);
  Weather(mio).IsCut = false;
  bool isHeardAgain = false;
  riku.Until(
      [&] {
        // Gathered at each check of the wait and not just once at its end, so that even a short
        // replay that is over by then is noticed.
        isHeardAgain |= TimeOf(mio) > 0;
        return SongRoomOf(riku).Reservations().AllReservations().empty();
      },
      "the end of its turn", 40);
  EXPECT_FALSE(isHeardAgain);
}

TEST_F(RecordingsTest, AreLikedAndSupportedWithTicketsThatAreSpentOnceThoughAnAnswerIsLost) {
  Visitor& mio = Arrive({}, RoomOne);
  Upload(mio, "loved", Tone(100));
  // Asks the server anew each time, so the counts are those it has stored and not what the button
  // shows.
  const auto tellOf = [&] {
    return mio.Await(
        [] { return NetworkClientKaraoke::Current().KaraokeArchiveDetailAsync("loved"); });
  };
  Play(mio, mio, "loved");
  WaitToHear(mio);
  mio.Tap("likeButton");
  EXPECT_SOON(mio, tellOf().LikeCount == 1);
  // The second tap takes the like back, so the count returns from 1 to 0.
  mio.Tap("likeButton");
  EXPECT_SOON(mio, tellOf().LikeCount == 0);

  // Given neither from old to new nor from new to old, so the order of giving cannot explain which
  // are spent. Two of the three go, those of 170 and 20 days ago, and ticket-3 is left.
  for (const int days : {3, 170, 20}) {
    Out.Give(mio, SupportTicket,
             {.At = Out.Now().AddDays(-days), .ItemId = "ticket-" + std::to_string(days)});
  }
  mio.Tap("supportButton");
  mio.WaitFor("KaraokeVoteDialog(Clone)");
  EXPECT_EQ(mio.TextOf("KaraokeVoteDialog(Clone)/itemNumber"), "所持数: 3");
  // One tap raises the number from one to two, as the next dialog shows.
  mio.Tap("KaraokeVoteDialog(Clone)/plusButton");
  mio.Tap("KaraokeVoteDialog(Clone)/confirmButton");
  mio.WaitFor("KaraokeConfirmVoteDialog(Clone)");
  EXPECT_EQ(mio.TextOf("KaraokeConfirmVoteDialog(Clone)/itemNumber"), "消費推しチケット：2");
  // Just the first vote loses its answer. The OK below sends it again, and the count must then be
  // 2: a vote counted twice would give 4 or use up more tickets than the two shown.
  Town().Script().Once("/karaoke/archive/vote", CityScript::Lost());
  mio.Tap("KaraokeConfirmVoteDialog(Clone)/confirmButton");
  mio.Tap("OkCancelDialog(Clone)/okButton");
  mio.WaitUntilGone("KaraokeVoteDialog(Clone)");
  EXPECT_EQ(tellOf().VoteCount, 2);
  const auto rest =
      mio.Await([] { return NetworkClientKaraoke::Current().KaraokeArchiveGetVotableListAsync(); });
  // Stops the test here if the number is wrong, since the next line reads the first item.
  ASSERT_EQ(rest.Items.size(), 1u);
  EXPECT_EQ(rest.Items[0].ItemId, "ticket-3") << "the oldest are spent first";

  mio.Tap("karaokeToggle");
  mio.Tap("KaraokeSongView(Clone)/skipButton");
  mio.Tap("OkCancelDialog(Clone)/okButton");
  mio.Until([&] { return SongRoomOf(mio).Reservations().AllReservations().empty(); }, "the end",
            30);
}

TEST_F(RecordingsTest, WhoHasPutOneOnCanLikeItBesideTheOpenSongPanel) {
  Visitor& mio = Arrive({}, RoomOne);
  Upload(mio, "loved", Tone(100));
  // Opened before the recording starts, so the like button has to find its place beside the panel.
  mio.Tap("karaokeToggle");
  Play(mio, mio, "loved");
  WaitToHear(mio);
  mio.Tap("likeButton");
  // Measured while the panel is open. Once it is closed the button must move more than 300 to the
  // right, which shows that it had made room.
  const float beside = mio.Find<RectTransform>("likeButton")->WorldRect().X;
  mio.Tap("toggles/karaokeToggle");
  EXPECT_SOON(mio, mio.Find<RectTransform>("likeButton")->WorldRect().X > beside + 300);
}

TEST_F(RecordingsTest, ItsHostCanStillStopItAfterATestOfTheMicrophone) {
  Visitor& mio = Arrive({}, RoomOne);
  mio.In([] { Prefs::FirstTimeShowMeasurementDialog.Set(false); });
  Upload(mio, "long", Tone(200));
  Play(mio, mio, "long");
  WaitToHear(mio);
  KaraokeTestMicSongModel& test = SongRoomOf(mio).TestMicModel();
  mio.In([&] {
    // Started while the recording plays and not awaited; the button waited for below tells that
    // the test has come far enough.
    test.StartTestAsync(*test.SongSetting(),
                        *MasterDataManager::Current().KaraokeSong->GetRecordById(RecordedSong),
                        false, 0, 0, {})
        .Forget();
  });
  mio.WaitFor("recordPlayButton", 30);
  mio.Tap("KaraokeSongView(Clone)/settingToggle");
  EXPECT_TRUE(mio.Find("micTimingStepper")) << "the test is there to set it";
  // The test has to be over before the skip, which is meant for the recording and not for the
  // test.
  mio.Await([&] { return test.EndTestAsync({}); });
  mio.Tap("karaokeToggle");
  mio.Tap("KaraokeSongView(Clone)/karaokeToggle");
  mio.Tap("KaraokeSongView(Clone)/skipButton");
  mio.Tap("OkCancelDialog(Clone)/okButton");
  // The queue empties only if the skip still reaches the recording, so this shows that mio has
  // kept her hold on it as host.
  mio.Until([&] { return SongRoomOf(mio).Reservations().AllReservations().empty(); }, "the end",
            30);
}

TEST_F(RecordingsTest, WhoHasNoTicketIsLedToTheShop) {
  Visitor& mio = Arrive({}, RoomOne);
  Upload(mio, "loved", Tone(100));
  Play(mio, mio, "loved");
  WaitToHear(mio);
  // No ticket has been given to her, so the tap brings up a dialog whose OK leads to the shop
  // instead of the one for voting.
  mio.Tap("supportButton");
  mio.Tap("OkCancelDialog(Clone)/okButton");
  mio.Until([&] { return mio.Find("ShopPopupView(Clone)"); }, "the shop", 20);
}

}  // namespace
}  // namespace Zorvan
