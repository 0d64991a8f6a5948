/*
 * Takes karaoke recordings through their life: sung, uploaded, viewed, shared, voted for, ranked
 * and stopped. Sing makes a record, Take wraps it in an upload request, and Upload does both and
 * returns the archive's id. With that id the view calls hand out addresses, which Load fetches as
 * a plain HTTP request. The tests share City.Now, and move it to reach the next day, the end of an
 * address or the end of a ranking week.
 */
#include "app/api/ops/karaoke/KaraokeApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/content/FindRow.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "tests/city/PlayerFixture.h"
#include "tests/support/ExpectedLog.h"

namespace Zorvan {
namespace {

using Privacy = EnumKaraokeArchiveAdminEditPrivacyStatus;
using Ranking = EnumKaraokeArchiveRankingType;

class KaraokeArchivesTest : public PlayerFixture {
 protected:
  static constexpr std::int32_t Song = 4;
  static constexpr std::int32_t Ticket = 7202;

  // Starts a song, lets 150 seconds pass and saves the result. Without a score the result is saved
  // with its rating off; with isEnded false nothing is saved, and the record stays that of an
  // unfinished song.
  std::string Sing(Player& singer, std::optional<float> score, bool isEnded = true) {
    const std::string record =
        singer.Ask(KaraokeApi::KaraokeSongStart, {Song, EnumKaraokeSongStartType::ARCHIVE, true})
            .SingingRecordId;
    // The time must pass between start and save, because a song saved too early gets no rating.
    City.Now = City.Now.AddSeconds(150);
    if (!isEnded) return record;
    KaraokeSongSaveResultRequestRatingResult rating;
    rating.EnableRating = score.has_value();
    rating.Score = score;
    KaraokeSongSaveResultRequest save;
    save.SingingRecordId = record;
    save.RatingResult = rating;
    singer.Ask(KaraokeApi::KaraokeSongSaveResult, save);
    return record;
  }
  // The mix is encoded once and shared, so each take holds the same bytes whatever its record.
  // Tests rely on this when they compare a loaded file with that of a fresh Take.
  KaraokeArchiveAdminUploadRequest Take(const std::string& record, Privacy privacy = Privacy::PUBLIC) {
    static const std::string mix = EncodeOgg(AudioClip("take", 4800, 1, 48'000));
    return {record, privacy, true, {mix}, {R"({"100":[{"note":60,"start":100,"end":200}]})"}};
  }
  std::string Upload(Player& singer, float score = 88.5f, Privacy privacy = Privacy::PUBLIC) {
    const auto uploaded =
        singer.Ask(KaraokeApi::KaraokeArchiveAdminUpload, Take(Sing(singer, score), privacy));
    EXPECT_EQ(uploaded.ResponseCode, KaraokeArchiveAdminUploadResponseCode::SUCCESS);
    return uploaded.KaraokeArchiveRecordId;
  }
  // Builds the multipart form by hand and hands it to the city as raw HTTP, because malformed
  // uploads are told apart by the HTTP status, which Ask does not show. Privacy and rating are
  // fixed here: of the request only the record, the mix and the pitch data are sent.
  int StatusOfUpload(Player& singer, const KaraokeArchiveAdminUploadRequest& request,
                     const std::string& host = "city.test") {
    HttpRequest http{.Method = "POST", .Url = "http://" + host + "/karaoke/archive/admin/upload"};
    http.Headers.Set("Authorization", "Bearer " + singer.Token);
    http.Headers.Set("X-Client-Version", "1.0.0");
    http.Headers.Set("Content-Type", "multipart/form-data; boundary=part");
    std::string form;
    const auto add = [&](const std::string& name, const std::string& value) {
      // An empty line has to part the header from the value, and the closing boundary added below
      // ends in two more dashes.
      form += "--part\r\nContent-Disposition: form-data; name=\"" + name + "\"\r\n\r\n" + value + "\r\n";
    };
    add("singingRecordId", request.SingingRecordId);
    add("privacyStatus", "PUBLIC");
    add("showRating", "true");
    add("mixData", request.MixData.Data);
    add("pitchData", request.PitchData.Data);
    http.Body = form + "--part--\r\n";
    return City.Town.Handle(http).Status;
  }
  // Sends no token, so an address must work by itself, as it does for a player that just fetches
  // the file.
  HttpResponse Load(const String& url) {
    return City.Town.Handle({.Method = "GET", .Url = url.Str()});
  }
  // 0 without a place.
  std::int64_t ValueOf(const std::string& archive, Ranking type) {
    // Asks as Riku, so for an archive of Mio this is what somebody other than its singer sees.
    for (const auto& row : Riku.Ask(KaraokeApi::KaraokeArchiveRankingGet, {type, 200}).Ranking) {
      if (row.KaraokeArchiveRecordId == archive) return row.Value;
    }
    return 0;
  }
  // With daysAgo the ticket is dated back, which makes an expired one without moving the clock for
  // the rest of the test.
  String GiveTicket(const Player& player, int daysAgo = 0, std::int32_t kind = Ticket) {
    return Operator.Give(player, kind, {.At = City.Now.AddDays(-daysAgo)});
  }
};

TEST_F(KaraokeArchivesTest, OnlyTheSingerUploadsASongThatIsOver) {
  const auto codeOf = [&](Player& player, const std::string& record) {
    return player.Ask(KaraokeApi::KaraokeArchiveAdminUpload, Take(record)).ResponseCode;
  };
  using enum KaraokeArchiveAdminUploadResponseCode;
  // An unfinished song counts as not found. One without a rating is refused because Take asks for
  // the rating to be shown.
  EXPECT_EQ(codeOf(Mio, Sing(Mio, 80, false)), NOT_FOUND);
  EXPECT_EQ(codeOf(Mio, Sing(Mio, std::nullopt)), INVALID_SHOW_RATING);
  const std::string record = Sing(Mio, 80);
  // A hundred thousand commas are no JSON. From Riku this gets the same NOT_FOUND as a good take,
  // so whose record it is gets decided before the notes are parsed. From Mio, who may send it, it
  // is a 400.
  auto broken = Take(record);
  broken.PitchData.Data = "{\"1\":[" + std::string(100'000, ',') + "]}";
  EXPECT_EQ(codeOf(Riku, record), NOT_FOUND);
  EXPECT_EQ(Riku.Ask(KaraokeApi::KaraokeArchiveAdminUpload, broken).ResponseCode, NOT_FOUND)
      << "it is not even read";
  EXPECT_EQ(StatusOfUpload(Mio, broken), 400);
  broken = Take(record);
  // The first four letters are those of an Ogg file, but the check has to go further than that.
  broken.MixData.Data = "OggS, but nothing to hear";
  EXPECT_EQ(StatusOfUpload(Mio, broken), 400);
  broken = Take(record);
  broken.PitchData.Data = "{no notes";
  EXPECT_EQ(StatusOfUpload(Mio, broken), 400);
  // 5 MiB of spaces is refused for its size with 413, where the small broken data above gets 400.
  broken.PitchData.Data = std::string(5 << 20, ' ');
  EXPECT_EQ(StatusOfUpload(Mio, broken), 413);

  broken = Take(record);
  // Padding inside the sound is refused, unlike padding after its end, which
  // KeepsOnlyTheSoundAndTheNotes sees accepted and cut off.
  broken.MixData.Data.insert(58, std::string(200'000, ' '));
  EXPECT_EQ(StatusOfUpload(Mio, broken), 400);
  broken = Take(record);
  broken.PitchData.Data = "{";
  // Builds keys "0" to "499", each with an empty list. Every piece ends in a comma, and the last
  // comma becomes the closing brace, so the JSON is valid and only the number of keys can be the
  // reason for the refusal.
  for (int i = 0; i < 500; ++i) broken.PitchData.Data += '"' + std::to_string(i) + "\":[],";
  broken.PitchData.Data.back() = '}';
  EXPECT_EQ(StatusOfUpload(Mio, broken), 400) << "nobody sings that many notes";

  // She hears it again before she sends it.
  EXPECT_EQ(Mio.Ask(KaraokeApi::KaraokeSongListen, {record}).ResponseCode,
            KaraokeSongListenResponseCode::SUCCESS);
  EXPECT_EQ(Riku.Ask(KaraokeApi::KaraokeSongListen, {record}).ResponseCode,
            KaraokeSongListenResponseCode::INVALID_TARGET);

  // Twice is once: the app can't know that the first one arrived.
  EXPECT_EQ(codeOf(Mio, record), SUCCESS);
  EXPECT_EQ(codeOf(Mio, record), SUCCESS);
  // Both uploads answered SUCCESS, so the length of the list is what shows that the second added
  // nothing.
  EXPECT_EQ(Mio.Ask(KaraokeApi::KaraokeArchiveAdminList,
                    {1000, 0, EnumKaraokeArchiveListSortByType::VIEWCOUNT, EnumOrderType::ASC,
                     EnumKaraokeArchiveListFilterByType::NONE})
                .Result.size(),
            1u);
}

TEST_F(KaraokeArchivesTest, ASingersPhotosComeFromTheCityAndFromNowhereElse) {
  const GiftedItemInfo gift{.FromUserName = "れん", .PhotoUrl = "photo.png"};
  const std::string shirt = Operator.Give(Mio, 3112, {.Gift = &gift});
  City.Town.Edit([&](Database& db) {
    // Puts the shirt on Mio directly in the table, so that it is among the avatar parts a viewer
    // of her recording receives.
    db.Run("INSERT INTO avatar_parts (character_id, position, master_item_id, item_id) "
           "VALUES (?, 9, 3112, ?)",
           Mio.Id, shirt);
  });
  // The upload names another host than the viewer does. The photo's address must follow the city's
  // own host, not the one that came with the upload.
  ASSERT_EQ(StatusOfUpload(Mio, Take(Sing(Mio, 88.5f)), "elsewhere.test"), 200);
  // StatusOfUpload returns no archive id, so the recording has to be searched for by the name of
  // its singer.
  const auto found = Riku.Ask(KaraokeApi::KaraokeArchiveSearch,
                              {EnumKaraokeArchiveSearchType::UPLOADERNAME, "みお", 10, 0});
  const auto viewed =
      Riku.Ask(KaraokeApi::KaraokeArchiveViewStart, {found.Result[0].KaraokeArchiveRecordId});
  std::vector<String> photos;
  for (const AvatarPart& part : viewed.AvatarParts) {
    if (part.ItemDetails->GiftedItemInfo)
      photos.push_back(part.ItemDetails->GiftedItemInfo->PhotoUrl);
  }
  // Comparing the whole list also shows that no other part brings a photo along.
  EXPECT_EQ(photos, std::vector<String>{"http://city.test/pictures/photo.png"});
}

TEST_F(KaraokeArchivesTest, TakesTwentyADayFromEachSinger) {
  // Each Upload moves the clock by 150 seconds, so twenty take 3000 seconds, or 50 minutes, and
  // the limit is not met by days going by.
  for (int i = 0; i < 20; ++i) Upload(Mio);
  // Sung before the refusal and sent again the next day: a take turned away by the limit is not
  // used up and needs no new singing.
  const auto late = Take(Sing(Mio, 80));
  EXPECT_EQ(Mio.Ask(KaraokeApi::KaraokeArchiveAdminUpload, late).ResponseCode,
            KaraokeArchiveAdminUploadResponseCode::DAILY_LIMIT_EXCEEDED);
  // The limit is counted for each singer, so Riku still gets through after Mio is refused.
  Upload(Riku);
  City.Now = City.Now.AddDays(1);
  EXPECT_EQ(Mio.Ask(KaraokeApi::KaraokeArchiveAdminUpload, late).ResponseCode,
            KaraokeArchiveAdminUploadResponseCode::SUCCESS);
}

// The singer has not reached any limit, and reads why it is refused.
TEST_F(KaraokeArchivesTest, AFullDiskIsNoLimitOfTheSinger) {
  const ExpectedLog log("The disk is nearly full");
  City.FreeDisk = 0;
  const auto code = Mio.Ask(KaraokeApi::KaraokeArchiveAdminUpload, Take(Sing(Mio, 80))).ResponseCode;
  const AllMasterdata& master = City.Town.Content().Master();
  // The response code doubles as the id of the error in the masterdata, and that row leads on to
  // the text the player reads. The assertion stops the test before a missing row would be
  // dereferenced.
  const MasterError* error = FindId(master.MasterErrors, static_cast<std::int32_t>(code));
  ASSERT_TRUE(error);
  EXPECT_THAT(FindId(master.MasterErrorTexts, *error->TextId)->English.Str(),
              testing::HasSubstr("disk is full"));
}

TEST_F(KaraokeArchivesTest, KeepsOnlyTheSoundAndTheNotes) {
  auto take = Take(Sing(Mio, 80));
  // The sound is followed by 1 MiB of filler and a second copy of itself. Only the first copy may
  // be stored, so nobody can keep other data behind a valid recording.
  take.MixData.Data += std::string(1 << 20, 'x') + take.MixData.Data;
  // The unknown field and the spaces must go, while the key with an empty list stays: the notes
  // are written anew from what was understood.
  take.PitchData.Data = R"({"100": [{"note":60,"start":100,"end":200,"more":"xxx"}], "200":[]})";
  const auto uploaded = Mio.Ask(KaraokeApi::KaraokeArchiveAdminUpload, take);
  const auto viewing =
      Mio.Ask(KaraokeApi::KaraokeArchiveViewStart, {uploaded.KaraokeArchiveRecordId});
  EXPECT_EQ(Load(viewing.MixDataUrl).Body, Take("").MixData.Data);
  EXPECT_EQ(Load(viewing.PitchDataUrl).Body,
            R"({"100":[{"note":60,"start":100,"end":200}],"200":[]})");
}

TEST_F(KaraokeArchivesTest, ATakeThatIsSentAgainHasAnotherAddress) {
  const auto take = Take(Sing(Mio, 80));
  // Sends the same take each time and reads the address of the sound as Riku gets it afterwards.
  const auto address = [&] {
    const auto sent = Mio.Ask(KaraokeApi::KaraokeArchiveAdminUpload, take);
    return Riku.Ask(KaraokeApi::KaraokeArchiveViewStart, {sent.KaraokeArchiveRecordId}).MixDataUrl;
  };
  // The two calls run from left to right, so the second upload has replaced the first before
  // either address is loaded.
  const String first = address(), second = address();
  EXPECT_NE(second, first);
  EXPECT_EQ(Load(first).Status, 404) << "it would come behind the beginning of the first";
  EXPECT_EQ(Load(second).Status, 200);
}

TEST_F(KaraokeArchivesTest, WhoHasOneFetchedAheadHasNotHeardIt) {
  const std::string archive = Upload(Mio, 90, Privacy::PRIVATE);
  // The detail hands out working addresses as well, but neither asking for it nor loading the
  // files may count as a view.
  const auto ahead = Mio.Ask(KaraokeApi::KaraokeArchiveDetail, {archive});
  EXPECT_EQ(Load(ahead.MixDataUrl).Body, Take("").MixData.Data);
  EXPECT_EQ(Load(ahead.PitchDataUrl).Body, Take("").PitchData.Data);
  EXPECT_EQ(Mio.Ask(KaraokeApi::KaraokeArchiveDetail, {archive}).ViewCount, 0);
  // Two views by the same player on one day count once, so the number goes from 0 to 1.
  for (int times = 0; times < 2; ++times) Mio.Ask(KaraokeApi::KaraokeArchiveViewStart, {archive});
  EXPECT_EQ(Mio.Ask(KaraokeApi::KaraokeArchiveDetail, {archive}).ViewCount, 1);
}

TEST_F(KaraokeArchivesTest, ManyAccountsOfOneAddressDontFillTheDisk) {
  const std::string record = Sing(Mio, 80);
  // Takes sevens first, then ones. 42 sevens make 294, and one more would make 301, so the first
  // loop ends there. Six ones then fill it to 300. If a large deposit counted as one, the sum
  // would come out far higher, up to where the bound of 400 ends the loops.
  int taken = 0;
  while (taken < 400 && City.Town.Deposits().Take("recording ", City.Now, 7)) taken += 7;
  while (taken < 400 && City.Town.Deposits().Take("recording ", City.Now)) ++taken;
  EXPECT_EQ(taken, 300) << "large ones count in full";
  // Mio has uploaded nothing yet, so this refusal comes from the deposits taken above and not from
  // her own daily number.
  EXPECT_EQ(Mio.Ask(KaraokeApi::KaraokeArchiveAdminUpload, Take(record)).ResponseCode,
            KaraokeArchiveAdminUploadResponseCode::DAILY_LIMIT_EXCEEDED);
  // After a minute there is room for one upload but not for two. Sending the same record again
  // costs as much as a new one, because its data may have grown.
  City.Now = City.Now.AddMinutes(1);
  EXPECT_EQ(Mio.Ask(KaraokeApi::KaraokeArchiveAdminUpload, Take(record)).ResponseCode,
            KaraokeArchiveAdminUploadResponseCode::SUCCESS);
  EXPECT_EQ(Mio.Ask(KaraokeApi::KaraokeArchiveAdminUpload, Take(record)).ResponseCode,
            KaraokeArchiveAdminUploadResponseCode::DAILY_LIMIT_EXCEEDED)
      << "a larger one could take its place";
}

TEST_F(KaraokeArchivesTest, APrivateOneIsHeardByItsSingerAndHerGuests) {
  const std::string archive = Upload(Mio, 90, Privacy::PRIVATE);
  // A stranger is told NOT_FOUND in each case, and so does not learn that the recording exists.
  EXPECT_EQ(Riku.Ask(KaraokeApi::KaraokeArchiveViewStart, {archive}).ResponseCode,
            KaraokeArchiveViewStartResponseCode::NOT_FOUND);
  EXPECT_EQ(Riku.Ask(KaraokeApi::KaraokeArchiveDetail, {archive}).ResponseCode,
            KaraokeArchiveDetailResponseCode::NOT_FOUND);
  EXPECT_EQ(Riku.Ask(KaraokeApi::KaraokeArchiveAdminEdit, {archive, Privacy::PUBLIC}).ResponseCode,
            KaraokeArchiveAdminEditResponseCode::NOT_FOUND);
  EXPECT_EQ(ValueOf(archive, Ranking::SCORE), 0);
  const auto finds = [&](Player& player) {
    const auto found = player.Ask(KaraokeApi::KaraokeArchiveSearch,
                                  {EnumKaraokeArchiveSearchType::UPLOADERNAME, "みお", 100, 0});
    // The number of hits must match the rows given out, or it would betray a private recording
    // that the rows leave out. The page of 100 has to hold all hits for this to be true.
    EXPECT_EQ(found.ResultCount->UploaderName, static_cast<std::int32_t>(found.Result.size()));
    return std::ranges::any_of(found.Result, [&](const KaraokeArchiveSearchResponseResult& row) {
      return row.KaraokeArchiveRecordId == archive;
    });
  };
  EXPECT_TRUE(finds(Mio)) << "how else could she hear it?";
  EXPECT_FALSE(finds(Riku));

  // Mio's own view gives the id with which Riku, as her guest, may open what he could not open
  // before.
  const auto viewing = Mio.Ask(KaraokeApi::KaraokeArchiveViewStart, {archive});
  const auto shared =
      Riku.Ask(KaraokeApi::KaraokeArchiveViewByShare, {archive, viewing.KaraokeArchiveViewId});
  EXPECT_EQ(shared.Score, 90);
  EXPECT_FALSE(shared.AvatarParts.empty());
  EXPECT_EQ(Load(shared.MixDataUrl).Body, Take("").MixData.Data);
  EXPECT_EQ(Load(shared.PitchDataUrl).Body, Take("").PitchData.Data);
  // The address ends with time: two hours later it is gone, even for someone who was invited.
  City.Now = City.Now.AddHours(2);
  EXPECT_EQ(Load(shared.MixDataUrl).Status, 404);
}

TEST_F(KaraokeArchivesTest, WhatTheOperatorStopsIsSilentAtOnceAndStaysSo) {
  const std::string archive = Upload(Mio);
  const auto viewing = Riku.Ask(KaraokeApi::KaraokeArchiveViewStart, {archive});
  EXPECT_EQ(Load(viewing.MixDataUrl).Status, 200);
  // Sets the status in the database, where 3 is what the API later reports as STOPPED. Riku's
  // address was given out before, so the file behind it has to be checked at each load and not
  // just when the address is made.
  City.Town.Edit([](Database& db) { db.Run("UPDATE karaoke_archives SET privacy = 3"); });
  EXPECT_EQ(Load(viewing.MixDataUrl).Status, 404);
  EXPECT_EQ(Mio.Ask(KaraokeApi::KaraokeArchiveAdminEdit, {archive, Privacy::PUBLIC}).ResponseCode,
            KaraokeArchiveAdminEditResponseCode::NOT_FOUND);
  // Its screen sends the status back as it is.
  EXPECT_EQ(Mio.Ask(KaraokeApi::KaraokeArchiveAdminEdit, {archive, Privacy{3}, false}).ResponseCode,
            KaraokeArchiveAdminEditResponseCode::SUCCESS);
  EXPECT_EQ(Mio.Ask(KaraokeApi::KaraokeArchiveAdminDetail, {archive}).PrivacyStatus,
            EnumKaraokeArchivePrivacyStatus::STOPPED);
}

TEST_F(KaraokeArchivesTest, SpendsEachTicketOnce) {
  using enum KaraokeArchiveVoteResponseCode;
  const std::string archive = Upload(Mio);
  // The third ticket is 200 days old and expired. The list of usable tickets therefore shows two,
  // not three.
  const String first = GiveTicket(Riku), second = GiveTicket(Riku), old = GiveTicket(Riku, 200);
  const auto vote = [&](const std::vector<String>& tickets) {
    return Riku.Ask(KaraokeApi::KaraokeArchiveVote, {archive, List<String>(tickets)}).ResponseCode;
  };
  const auto ticketsLeft = [&] {
    return Riku.Ask(KaraokeApi::KaraokeArchiveGetVotableList).Items.size();
  };
  EXPECT_EQ(ticketsLeft(), 2u);
  // Each refusal below, apart from the empty one, names a good ticket together with a bad one. If
  // tickets were spent one by one before the check was done, the count afterwards would be less
  // than 2.
  EXPECT_EQ(vote({}), NOT_FOUND_ITEM);
  EXPECT_EQ(vote({first, first}), NOT_FOUND_ITEM);
  EXPECT_EQ(vote({first, old}), EXPIRED_ITEM);
  EXPECT_EQ(vote({first, GiveTicket(Mio)}), NOT_FOUND_ITEM);
  EXPECT_EQ(vote({first, GiveTicket(Riku, 0, 3031)}), INVALID_ITEM_TYPE);
  EXPECT_EQ(ticketsLeft(), 2u) << "a refused vote costs nothing";

  EXPECT_EQ(vote({first, second}), SUCCESS);
  // A spent ticket is gone, so it is reported as not found rather than expired.
  EXPECT_EQ(vote({first}), NOT_FOUND_ITEM);
  EXPECT_EQ(ticketsLeft(), 0u);
  const auto detail = Mio.Ask(KaraokeApi::KaraokeArchiveAdminDetail, {archive});
  EXPECT_EQ(detail.VoteCount, 2);
  // Two tickets given in one vote make one line of history with a count of 2.
  ASSERT_EQ(detail.VoteHistory.size(), 1u);
  EXPECT_EQ(detail.VoteHistory[0].CharacterName, "りく");
  EXPECT_EQ(detail.VoteHistory[0].VoteCount, 2);
}

TEST_F(KaraokeArchivesTest, RanksWhatCountsInTheWeek) {
  const std::string archive = Upload(Mio, 99.125f);
  // Four views by two players count as 2, and the two likes of one player as 1.
  for (int i = 0; i < 3; ++i) Riku.Ask(KaraokeApi::KaraokeArchiveViewStart, {archive});
  Mio.Ask(KaraokeApi::KaraokeArchiveViewStart, {archive});
  for (int i = 0; i < 2; ++i) Riku.Ask(KaraokeApi::KaraokeArchiveLike, {archive});
  Riku.Ask(KaraokeApi::KaraokeArchiveVote, {archive, List<String>({GiveTicket(Riku)})});

  EXPECT_EQ(ValueOf(archive, Ranking::VIEW), 2) << "once a day for each viewer";
  EXPECT_EQ(ValueOf(archive, Ranking::FAVORITE), 1);
  const auto all = Riku.Ask(KaraokeApi::KaraokeArchiveRankingGetAll, {1});
  ASSERT_EQ(all.Rankings.size(), 3u);
  EXPECT_EQ(all.Rankings[0].Ranking[0].KaraokeArchiveRecordId, archive);
  // Values are whole numbers with a scale: a score of 99.125 is told as 99125 with a scale of
  // 1000.
  EXPECT_EQ(all.Rankings[0].Ranking[0].Value, 99125);
  EXPECT_EQ(all.Rankings[0].Ranking[0].Scale, 1000);
  EXPECT_EQ(Riku.Ask(KaraokeApi::KaraokeRankingGetPost, {1, Song, 1}).Ranking[0].KaraokeArchiveRecordId,
            archive);
  const auto places = Mio.Ask(KaraokeApi::KaraokeArchiveAdminDetail, {archive}).ArchiveRanking;
  EXPECT_EQ(places->Rankings[0].Ranking->Rank, 1);

  // A week later the rankings start from nothing, but the archive's own total of views stays at 2.
  City.Now = City.Now.AddDays(7);
  for (const Ranking type : {Ranking::SCORE, Ranking::VIEW, Ranking::FAVORITE})
    EXPECT_EQ(ValueOf(archive, type), 0);
  EXPECT_EQ(Riku.Ask(KaraokeApi::KaraokeArchiveDetail, {archive}).ViewCount, 2);
  Riku.Ask(KaraokeApi::KaraokeArchiveUnlike, {archive});
  EXPECT_EQ(Riku.Ask(KaraokeApi::KaraokeArchiveDetail, {archive}).LikeCount, 0);
}

TEST_F(KaraokeArchivesTest, ANewCityHasRecordingsOfItsOwnPeople) {
  // Nobody has uploaded in this test, so whatever is ranked here came with the new city.
  for (const Ranking type : {Ranking::SCORE, Ranking::VIEW, Ranking::FAVORITE})
    EXPECT_GE(Mio.Ask(KaraokeApi::KaraokeArchiveRankingGet, {type, 200}).Ranking.size(), 12u);
  const auto liked = Mio.Ask(KaraokeApi::KaraokeArchiveRankingLike, {3}).Ranking;
  ASSERT_EQ(liked.size(), 3u);
  EXPECT_GE(liked[0].LikeCount, liked[2].LikeCount);

  const auto search = [&](EnumKaraokeArchiveSearchType type, const char* word, int offset = 0) {
    return Mio.Ask(KaraokeApi::KaraokeArchiveSearch, {type, word, 100, offset});
  };
  // Katakana with a space in front finds the same singer as hiragana below.
  const auto found = search(EnumKaraokeArchiveSearchType::UPLOADERNAME, " ミズキ");
  EXPECT_EQ(found.ResultCount->UploaderName, 3);
  EXPECT_EQ(found.Result.size(), 3u);
  // Three hits less an offset of 2 leave one row.
  EXPECT_EQ(search(EnumKaraokeArchiveSearchType::UPLOADERNAME, "みずき", 2).Result.size(), 1u);
  EXPECT_EQ(search(EnumKaraokeArchiveSearchType::SONGNAME, "two left").Result.size(), 1u);
  EXPECT_EQ(search(EnumKaraokeArchiveSearchType::SONGNAME, " ").ResponseCode,
            KaraokeArchiveSearchResponseCode::SEARCH_WORD_REQUIRED);

  const auto viewing =
      Mio.Ask(KaraokeApi::KaraokeArchiveViewStart, {found.Result[0].KaraokeArchiveRecordId});
  EXPECT_FALSE(viewing.AvatarParts.empty());
  const HttpResponse mix = Load(viewing.MixDataUrl);
  ASSERT_EQ(mix.Status, 200) << viewing.MixDataUrl.Str();
  // More than a minute of sound that can be decoded shows that this is a real song and not a
  // placeholder.
  EXPECT_GT(OpenAudio(mix.Body, "mix")->Seconds(), 60);
  EXPECT_EQ(Load(viewing.PitchDataUrl).Status, 200);
}

TEST_F(KaraokeArchivesTest, ARegularsRecordingIsNoBetterThanTheirPlaceInTheRanking) {
  int compared = 0;
  for (const auto& row : Mio.Ask(KaraokeApi::KaraokeArchiveRankingGet, {Ranking::SCORE, 200}).Ranking) {
    // Looks up the ranking of the row's own song and finds the same recording there by its id.
    const auto song = Mio.Ask(KaraokeApi::KaraokeRankingGetPost, {1, row.MasterKaraokeSongId, 100});
    for (const auto& place : song.Ranking) {
      if (place.KaraokeArchiveRecordId != row.KaraokeArchiveRecordId) continue;
      // The ranked value is a whole number divided by its scale, so the two scores may differ by
      // rounding. The 0.001 allows for that.
      EXPECT_GE(*place.Score + 0.001f, static_cast<float>(row.Value) / static_cast<float>(row.Scale));
      ++compared;
    }
  }
  // Without this the test would pass when no recording was found in both rankings and nothing had
  // been compared.
  EXPECT_GT(compared, 10);
}

}  // namespace
}  // namespace Zorvan
