/*
 * Starts karaoke songs, lets time pass on City.Now and saves results, then looks at rankings,
 * history, popularity and the addresses of song files. Start returns the record that Save answers
 * for, and the clock has to move between the two, because a song saved too early gets no rating.
 * ScoreOf does all three steps for tests that only ask whether a score counts.
 */
#include "app/api/ops/karaoke/KaraokeApi.h"
#include "engine/store/AtomicFile.h"
#include "tests/city/PlayerFixture.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {
namespace {

class KaraokeSongsTest : public PlayerFixture {
 protected:
  static constexpr std::int32_t Song = 4;

  std::string Start(Player& singer, bool isRated = true) {
    const auto started = singer.Ask(KaraokeApi::KaraokeSongStart,
                                    {Song, EnumKaraokeSongStartType::KARAOKE, isRated});
    EXPECT_EQ(started.ResponseCode, KaraokeSongStartResponseCode::SUCCESS);
    return started.SingingRecordId;
  }
  KaraokeSongSaveResultResponse Save(Player& singer, const std::string& record, float score,
                                     bool isResigned = false) {
    KaraokeSongSaveResultRequestRatingResult rating;
    rating.EnableRating = true;
    rating.Score = score;
    KaraokeSongSaveResultRequest request;
    request.SingingRecordId = record;
    request.IsResigned = isResigned;
    request.RatingResult = rating;
    return singer.Ask(KaraokeApi::KaraokeSongSaveResult, request);
  }
  // Without the regulars of the house.
  std::vector<KaraokeRankingGetResponseRanking> PlayersIn(std::int32_t song) {
    std::vector<KaraokeRankingGetResponseRanking> players;
    // The city's own singers have character ids that start with "song-house". What is left are the
    // players of the test, still in the order of the ranking.
    for (const auto& place : Mio.Ask(KaraokeApi::KaraokeRankingGetPost, {1, song, 100}).Ranking) {
      if (!place.CharacterId.Str().starts_with("song-house")) players.push_back(place);
    }
    return players;
  }
  // Returns the score it was given, not one from the answer. What matters is whether there is a
  // value: none means that the song was not rated.
  std::optional<float> ScoreOf(Player& singer, float score, double seconds) {
    const std::string record = Start(singer);
    City.Now = City.Now.AddSeconds(seconds);
    const auto saved = Save(singer, record, score);
    return saved.Result && saved.Result->EnableRating ? std::optional(score) : std::nullopt;
  }
};

TEST_F(KaraokeSongsTest, RanksTheBestOfEachSingerAndCountsNoSongTwice) {
  const std::string record = Start(Mio);
  City.Now = City.Now.AddSeconds(150);
  const auto first = Save(Mio, record, 81.5f);
  EXPECT_EQ(first.Result->UpdateHighScore, 81.5f);
  EXPECT_EQ(first.Result->PreviousHighScore, std::nullopt);
  // A record that is saved cannot be improved: another score for it is not found. The same score
  // ten seconds later gets the first answer again, so an app that lost it can ask once more.
  EXPECT_EQ(Save(Mio, record, 99).ResponseCode, KaraokeSongSaveResultResponseCode::NOT_FOUND);
  City.Now = City.Now.AddSeconds(10);
  EXPECT_EQ(Save(Mio, record, 81.5f).Result, first.Result) << "the first answer was lost";
  EXPECT_EQ(Save(Riku, record, 99).ResponseCode, KaraokeSongSaveResultResponseCode::NOT_FOUND);

  EXPECT_TRUE(ScoreOf(Riku, 90, 150));
  EXPECT_TRUE(ScoreOf(Mio, 70, 150));
  // Mio has sung twice, but has one place, with her 81.5 and not the later 70.
  const auto ranking = PlayersIn(Song);
  ASSERT_EQ(ranking.size(), 2u);
  EXPECT_EQ(ranking[0].CharacterName, "りく");
  EXPECT_EQ(ranking[1].Score, 81.5f);
}

TEST_F(KaraokeSongsTest, NobodyGetsAScoreWithoutSinging) {
  // 100 seconds are too few for this song, where 150 are enough. The next line fails for another
  // reason: 101 is above the highest score.
  EXPECT_FALSE(ScoreOf(Mio, 90, 100)) << "this song is longer";
  EXPECT_FALSE(ScoreOf(Mio, 101, 150));
  // The song was started without rating, so asking for one at the end comes too late.
  const std::string plain = Start(Mio, false);
  City.Now = City.Now.AddSeconds(150);
  EXPECT_FALSE(Save(Mio, plain, 90).Result->EnableRating);
  EXPECT_EQ(PlayersIn(Song).size(), 0u);
  EXPECT_EQ(Mio.Ask(KaraokeApi::KaraokeSongSingingHistory, {10}).History.size(), 1u);
}

TEST_F(KaraokeSongsTest, AnAddressChangesWithItsFile) {
  const TemporaryFolder songs;
  City.Town.Host().AddFolder("/assets/builds/Default/Android/Songs/", songs.Path());
  const auto put = [&](const std::string& words) {
    // The address is asked for after each write, so it belongs to the words just written.
    WriteFileAtomically(songs / "1004.telop.json", words);
    return Mio.Ask(KaraokeApi::KaraokeSongGetLyrics, {Song}).TelopUrl.Str();
  };
  const auto load = [&](const std::string& address) {
    // Begins at byte 4, behind "the ", as an app does that goes on with a download it has begun.
    return City.Town.Handle({.Url = address, .Headers = {{"Range", "bytes=4-"}}});
  };
  const std::string before = put("the old words");
  EXPECT_EQ(load(before).Body, "old words");
  // Writing the same words again must keep the address: it follows the content and not the time of
  // writing, or each update would make apps load everything anew.
  EXPECT_EQ(put("the old words"), before) << "an update writes all anew";
  const std::string after = put("the new words");
  EXPECT_NE(after, before);
  EXPECT_EQ(load(after).Body, "new words");
  EXPECT_EQ(load(before).Status, 404) << "they would come behind the beginning of the old ones";
  // Without its query the address serves whatever the file holds now.
  EXPECT_EQ(load(before.substr(0, before.find('?'))).Body, "new words");
}

TEST_F(KaraokeSongsTest, NobodySingsTwoSongsAtOnce) {
  std::vector<std::string> records;
  // All nine begin at the same moment and share the same 150 seconds, which is time enough for one
  // song. So one of the nine results may be rated.
  for (int i = 0; i < 9; ++i) records.push_back(Start(Mio));
  City.Now = City.Now.AddSeconds(150);
  int rated = 0;
  for (const std::string& record : records) {
    const auto saved = Save(Mio, record, 100);
    rated += saved.Result && saved.Result->EnableRating;
  }
  EXPECT_EQ(rated, 1);

  // The answer to the last one may come late, after the next has begun.
  const std::string last = Start(Mio);
  City.Now = City.Now.AddSeconds(150);
  Start(Mio);
  City.Now = City.Now.AddSeconds(10);
  EXPECT_TRUE(Save(Mio, last, 90).Result->EnableRating);
}

TEST_F(KaraokeSongsTest, WhoBeginsSongsWithoutEndMakesNonePopularAndFillsNothingUp) {
  const auto count = [&](const char* query) {
    std::int64_t number = 0;
    City.Town.Edit([&](Database& db) { number = db.Number(query); });
    return number;
  };
  // The clock stands still through all fifty, so they count once for popularity, and the table of
  // songs must not grow with them.
  for (int i = 0; i < 50; ++i) Save(Mio, Start(Mio), 100);
  EXPECT_EQ(count("SELECT times FROM karaoke_popularity"), 1);
  EXPECT_LE(count("SELECT count(*) FROM karaoke_songs"), 2);
  // Another singer adds one, and Mio adds one again on the next day: 1 + 1 + 1 = 3.
  Start(Riku);
  City.Now = City.Now.AddDays(1);
  Start(Mio);
  EXPECT_EQ(count("SELECT times FROM karaoke_popularity"), 3);
}

TEST_F(KaraokeSongsTest, ANewCityHasARankingToEnterAndSongsThatPeopleLike) {
  // Song 0 asks for the ranking over all songs, which is why the test reads the song from the
  // first place below.
  const auto before = Mio.Ask(KaraokeApi::KaraokeRankingGetPost, {1, 0, 100}).Ranking;
  ASSERT_GE(before.size(), 5u);
  EXPECT_GT(Mio.Ask(KaraokeApi::KaraokeSongPopularityRanking, {20}).Result.size(), 10u);
  EXPECT_EQ(Mio.Ask(KaraokeApi::KaraokeSongPopularityRanking, {4}).Result.size(), 4u);
  EXPECT_TRUE(Mio.Ask(KaraokeApi::KaraokeSongSingingHistory, {10}).History.empty());

  EXPECT_TRUE(ScoreOf(Mio, 99.5f, 150));
  const auto after = Mio.Ask(KaraokeApi::KaraokeRankingGetPost, {1, 0, 100}).Ranking;
  // The player joins the city's own singers and pushes nobody out: the former first is second now,
  // with the same score.
  ASSERT_EQ(after.size(), before.size() + 1);
  EXPECT_EQ(after[0].MasterKaraokeSongId, Song);
  EXPECT_EQ(after[0].Score, 99.5f);
  EXPECT_EQ(after[1].Score, before[0].Score);
  EXPECT_EQ(after[1].Rank, 2);
}

}  // namespace
}  // namespace Zorvan
