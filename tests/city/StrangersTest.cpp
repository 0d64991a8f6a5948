/*
 * Sends the city what a careless or unfriendly caller might and checks that it is refused,
 * shortened or answered within limits. Ann is signed up in the constructor; well-formed questions
 * go through the typed client, while StatusOf posts any body under Ann's token and returns the
 * bare HTTP status. Time passes only when a test moves Now, and some tests write to the database
 * to bring about a state that no request could. Tries and the opening of an older database are
 * tested without the fixture.
 */
#include <sys/stat.h>

#include "app/api/ops/character/CharacterApi.h"
#include "app/api/ops/content/ContentApi.h"
#include "app/api/ops/liver/LiverApi.h"
#include "app/api/ops/system/SystemApi.h"
#include "city/server/HttpServer.h"
#include "engine/store/Hash.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestCity.h"

namespace Zorvan {
namespace {

class StrangersTest : public testing::Test, public TestCity {
 protected:
  StrangersTest() {
    Ann.SignUp("ann");
    AnnId = Ann.Ask(CharacterApi::CharacterCreatePost, {.CharacterName = "Ann"}).CharacterId.Str();
  }
  // Version and token are set last and replace any that were passed in; other headers, such as
  // Origin or the caller's address, stay. The token is read at each call, so a test can put
  // another one into Ann.
  std::int64_t StatusOf(const std::string& path, std::string body, HttpHeaders headers = {}) {
    headers.Set("X-Client-Version", "1.0.0");
    headers.Set("Authorization", "Bearer " + Ann.Token);
    return Town.Handle({"POST", "http://city.test" + path, headers, std::move(body)}).Status;
  }

  Client Ann = NewClient();
  std::string AnnId;
};

TEST_F(StrangersTest, NamesAreOneVisibleLine) {
  // One letter under 5000 accents is 10,001 bytes long and still a single character to the eye, so
  // counting visible characters would let it through.
  std::string marks = "a";
  for (int i = 0; i < 5000; ++i) marks += "\u0301";
  // The family is four pictures held together by invisible joiners, so invisible characters can't
  // be forbidden as such. The name with the zero byte is given its length, as it would otherwise
  // end at the "a". U+202E turns the direction of writing, and the name after it consists only of
  // characters that can't be seen.
  const std::pair<std::string, bool> cases[] = {{"みなも 🌸", true},
                                                {"👨‍👩‍👧‍👦", true},
                                                {"<b>Bo</b>", true},
                                                {"two\nlines", false},
                                                {std::string("a\0b", 3), false},
                                                {"a\u202Eb", false},
                                                {"\u200B\u3164", false},
                                                {marks, false}};
  for (const auto& [name, isTaken] : cases) {
    const auto answer = Ann.Ask(CharacterApi::CharacterSetProfilePost, {.CharacterName = name});
    EXPECT_EQ(answer.ResponseCode == CharacterSetProfileResponseCode::SUCCESS, isTaken) << name;
  }
}

TEST_F(StrangersTest, NobodyTakesTheNameOfTheCitysOwnPeople) {
  Client hinata = NewClient();
  hinata.SignUp("hinata");
  hinata.Ask(CharacterApi::CharacterCreatePost, {.CharacterName = "ひなた Hinata"});
  using Code = CharacterSetProfileResponseCode;
  const auto rename = [](Client& who, const char* name) {
    return who.Ask(CharacterApi::CharacterSetProfilePost, {.CharacterName = name}).ResponseCode;
  };
  // Either mark alone must protect the name. The same variants are tried each time: katakana and
  // small letters, wide letters with an invisible space, a trailing variation selector and a
  // letter that merely looks the same.
  for (const char* marks : {"city_performer = 1, is_game_master = 0",
                            "city_performer = NULL, is_game_master = 1"}) {
    Town.Edit([&](Database& db) {
      db.Run("UPDATE accounts SET " + std::string(marks) + " WHERE user_id = ?", hinata.UserId);
    });
    // The last one has a Cyrillic letter.
    for (const char* name :
         {"ひなた Hinata", "ヒナタhinata", "ひな\u200Bた　ＨＩＮＡＴＡ", "ひなた Hinata\uFE0F",
          "ひなた Hin\u0430ta"})
      EXPECT_EQ(rename(Ann, name), Code::NAME_NG_WORD) << name;
    // The protected name still belongs to its owner, who may set it again.
    EXPECT_EQ(rename(hinata, "ひなた Hinata"), Code::SUCCESS);
  }
  // Who had it first keeps it, and can still say something new about themselves.
  Town.Edit([](Database& db) { db.Run("UPDATE characters SET name = 'ひなた'"); });
  EXPECT_EQ(rename(Ann, "ひなた"), Code::SUCCESS);
}

TEST_F(StrangersTest, ABannedWordCantHideBehindTagsOrInvisibleCharacters) {
  // All three show as blockhead, so tags and invisible characters have to go before the word is
  // looked for.
  for (const char* text : {"block<b></b>head", "block\u200Bhead", "block\uFE0Fhead"}) {
    EXPECT_EQ(Ann.Ask(CharacterApi::CharacterSetProfilePost, {.Profile = text}).ResponseCode,
              CharacterSetProfileResponseCode::PROFILE_NG_WORD);
  }
}

TEST_F(StrangersTest, NoRequestGetsOrKeepsMoreThanItsShare) {
  // Asks for the same flag 2000 times, which may bring it back only once.
  SystemFlagGetRequest repeated;
  SystemFlagSetRequest many;
  for (int i = 0; i < 2000; ++i) {
    repeated.Flags.Add("a");
    many.Flags.Add({std::to_string(i), "1"});
  }
  Ann.Ask(SystemApi::SystemFlagSetPost, {.Flags = {{"a", "1"}}});
  EXPECT_EQ(Ann.Ask(SystemApi::SystemFlagGetPost, repeated).Flags.size(), 1u);
  EXPECT_EQ(Ann.Ask(SystemApi::SystemFlagSetPost, many).ResponseCode,
            SystemFlagSetResponseCode::_1);
  // The set of 2000 was refused as a whole, so not even a single flag of it was stored.
  EXPECT_EQ(Ann.Ask(SystemApi::SystemFlagGetPost, {.Flags = {"7"}}).Flags.size(), 0u);
  // A body of 1,048,576 bytes is turned away by its size, on a path of the API as on one that
  // takes a form.
  EXPECT_EQ(StatusOf("/system/flag/get", std::string(1 << 20, ' ')), 413);
  EXPECT_EQ(StatusOf("/id/signin", std::string(1 << 20, '&')), 413);
}

TEST_F(StrangersTest, ASignatureMakesNoPicture) {
  // Begins with the eight bytes of a PNG and also claims to be one by name and type; what follows
  // is no picture, and that decides.
  const FileData file{"\x89PNG\r\n\x1a\n<script>", "a.png", "image/png"};
  EXPECT_EQ(Ann.Ask(ContentApi::ContentUploadPost, {.Data = file}).ResponseCode,
            ContentUploadResponseCode::_14101);
}

TEST_F(StrangersTest, GuessingIsSlowedDownAndTheOwnerGetsInLater) {
  const std::string wrong = ToJson(Client::GuestLogin("ann", "guess"));
  // A wrong password is still answered with 200. The sixth try is the first to get 429, and two
  // minutes later the owner gets in.
  for (int i = 0; i < 5; ++i) EXPECT_EQ(StatusOf("/user/login", wrong), 200);
  EXPECT_EQ(StatusOf("/user/login", wrong), 429);
  Now = Now + TimeSpan::FromMinutes(2);
  Ann.SignIn("ann");
}

TEST_F(StrangersTest, WhoGuessesFromElsewhereKeepsNobodyOut) {
  const auto login = [&](const char* address, const char* password) {
    return StatusOf("/user/login", ToJson(Client::GuestLogin("ann", password)),
                    {{HttpServer::CallerHeader, address}});
  };
  for (int i = 0; i < 5; ++i) login("10.0.0.1", "guess");
  EXPECT_EQ(login("10.0.0.1", "guess"), 429);
  EXPECT_EQ(login("10.0.0.2", "secret"), 200);
}

TEST(TriesTest, WhoKnowsOnePasswordGetsNoNewGuessesAtAnother) {
  Tries tries(5);
  const auto guess = [&] { return tries.Take("guest", TestCityTime); };
  // Each round takes two tries and gives back one, so 1, 2, 3 and then 4 remain used. One more
  // makes five and the next is refused; if GiveBack forgave everything, that last one would pass.
  for (int wrong = 0; wrong < 4; ++wrong) {
    EXPECT_TRUE(guess() && guess());
    tries.GiveBack("guest");
  }
  EXPECT_TRUE(guess());
  EXPECT_FALSE(guess());
}

TEST(TriesTest, AClockThatIsSetBackLocksNobodyOut) {
  Tries tries(5);
  EXPECT_TRUE(tries.Take("guest", TestCityTime));
  // Nine hours before the first try. The negative span must not be taken for a wait that is still
  // running.
  EXPECT_TRUE(tries.Take("guest", TestCityTime - TimeSpan::FromHours(9)));
}

TEST_F(StrangersTest, OneAddressLeavesAccountsAndLinksOnlySoFast) {
  const auto publish = [&](int number) {
    return StatusOf("/system/link/short/publish",
                    ToJson(SystemLinkShortPublishRequest{"kelmor://" + std::to_string(number)}),
                    {{HttpServer::CallerHeader, "10.0.0.1"}});
  };
  // ASSERT stops at the first failure instead of reporting hundreds.
  for (int i = 0; i < 300; ++i) ASSERT_EQ(publish(i), 200);
  EXPECT_EQ(publish(300), 429);
  // Link 7 exists already, so asking for it again makes nothing new and passes even while new ones
  // are refused.
  EXPECT_EQ(publish(7), 200);
  Ann.Ask(SystemApi::SystemLinkShortPublishPost, {.Url = "kelmor://here"});
  Now = Now + TimeSpan::FromMinutes(2);
  EXPECT_EQ(publish(300), 200);
}

TEST_F(StrangersTest, AnAccountIsSignedInAtSoManyPlaces) {
  const std::string first = Ann.Token;
  // With the session from signing up these make 21, one more than are kept. The oldest goes, so
  // the newest token works and the first one gets 401.
  for (int i = 0; i < 20; ++i) Ann.SignIn("ann");
  Town.Edit([](Database& db) { EXPECT_EQ(db.Number("SELECT count(*) FROM sessions"), 20); });
  EXPECT_EQ(StatusOf("/user/heartbeat", ""), 200);
  Ann.Token = first;
  EXPECT_EQ(StatusOf("/user/heartbeat", ""), 401);
}

TEST_F(StrangersTest, TheSameQuestionIsAnsweredOnce) {
  CharacterGetCharacterIdByCodesRequest request;
  // However often a code is repeated, its character is named once.
  for (int i = 0; i < 30'000; ++i) request.CharacterCodes.Add(1);
  EXPECT_EQ(Ann.Ask(CharacterApi::CharacterIdGetByCodesPost, request).CharacterIds.size(), 1u);
}

TEST_F(StrangersTest, ATokenLastsWhileItIsUsed) {
  const UserEasyLoginRequest login{
      .ApplicationVersion = "1.0.0", .Os = "Android", .Language = EnumSupportLanguage::ja};
  // Each login renews the token: it lives for 240 days in steps of 80, but 91 days without use end
  // it.
  for (int i = 0; i < 3; ++i) {
    Now = Now + TimeSpan::FromDays(80);
    Ann.Ask(UserApi::UserEasyLoginPost, login);
  }
  Now = Now + TimeSpan::FromDays(91);
  EXPECT_EQ(StatusOf("/user/easyLogin", ToJson(login)), 401);
}

TEST_F(StrangersTest, ShortLinksLeadOnlyHome) {
  // What stands before an @ is a user name, so that address leads to evil.example, and browsers
  // read a backslash in the host part as a slash, which leads there too. A line break would begin
  // a header of its own in the redirect. In the last row the backslash comes after the question
  // mark and doesn't change the host.
  const std::pair<const char*, bool> cases[] = {{"kelmor://room?id=1", true},
                                                {"http://city.test/guide", true},
                                                {"https://www.zorvan.example/", true},
                                                {"https://evil.example/", false},
                                                {"http://city.test@evil.example/", false},
                                                {"https://evil.example\\.zorvan.example/", false},
                                                {"kelmor://a\r\nSet-Cookie: a", false},
                                                {"http://city.test/open/x?deeplink=kelmor://open?"
                                                 "Hname=\\o/",
                                                 true}};
  for (const auto& [url, isTaken] : cases) {
    const auto answer = Ann.Ask(SystemApi::SystemLinkShortPublishPost, {.Url = url});
    // A refused link is told by its empty ShortCode.
    EXPECT_EQ(!answer.ShortCode.empty(), isTaken) << url;
  }
}

TEST_F(StrangersTest, AnotherSitesFormIsRefused) {
  const std::string form = "name=a&password=b&again=b";
  // The form is the same both times, so only the Origin decides; the second one, from the city's
  // own address, is accepted and redirected.
  EXPECT_EQ(StatusOf("/id/signup", form, {{"Origin", "http://evil.example"}}), 403);
  EXPECT_EQ(StatusOf("/id/signup", form, {{"Origin", "http://city.test"}}), 303);
}

TEST_F(StrangersTest, MutesAndStreamsAreAnsweredFromWhatIsSo) {
  // The rank lets Ann stream, yet no stream is running, so ending one has to report just that.
  Town.Edit([](Database& db) { db.Run("UPDATE accounts SET is_muted = 1, liver_rank = 1"); });
  const auto mutes =
      Ann.Ask(CharacterApi::CharacterCheckIsMutePost, {.CharacterIds = {AnnId, "nobody"}});
  // An id nobody has still gets its entry, in the order asked, and counts as not muted.
  ASSERT_EQ(mutes.Characters.size(), 2u);
  EXPECT_TRUE(mutes.Characters[0].IsMute);
  EXPECT_FALSE(mutes.Characters[1].IsMute);
  EXPECT_EQ(Ann.Ask(LiverApi::LiverStreamForceEndPost).ResponseCode,
            LiverStreamForceEndResponseCode::NOT_STREAMING);
}

TEST(CityDatabaseTest, OneFromBeforeTheMigrationsKeepsItsAccountsAndHidesTheirKeys) {
  const TemporaryFolder folder;
  CityOptions options = TestCityOptions();
  options.DatabasePath = folder.Path() + "/city.db";
  {
    // Closed at the end of the block, before the city opens the same file.
    Database old(options.DatabasePath);
    old.Script(
        "CREATE TABLE accounts (id INTEGER PRIMARY KEY AUTOINCREMENT, user_id TEXT NOT NULL UNIQUE,"
        " login_key TEXT UNIQUE, password_hash TEXT, id_user INTEGER UNIQUE, language INTEGER,"
        " birth_date INTEGER, character_id TEXT, balance INTEGER NOT NULL DEFAULT 0,"
        " is_game_master INTEGER NOT NULL DEFAULT 0, liver_rank INTEGER, last_seen INTEGER)");
    old.Run("INSERT INTO accounts (user_id, login_key, password_hash) VALUES ('u', 'key', ?)",
            HashPassword("secret", 1));
    // Readable for everybody, so that the check at the end finds a change made by the city.
    chmod(options.DatabasePath.c_str(), 0644);
  }
  // The first start converts the old table, and the second has to accept what is already
  // converted.
  for (int start = 0; start < 2; ++start) {
    City city(options);
    EXPECT_EQ(TestCity::Client(city).SignIn("key").UserId, "u");
    city.Edit([](Database& db) {
      // The key must not simply have been copied into the new column, though signing in with it
      // works as before.
      EXPECT_FALSE(db.First("SELECT 1 FROM accounts WHERE login_key_hash = 'key'"));
    });
  }
  struct stat file {};
  stat(options.DatabasePath.c_str(), &file);
  // The mask covers the rights of the group and of all others, and none of them may be left.
  EXPECT_EQ(file.st_mode & 0077, 0u);
}

}  // namespace
}  // namespace Zorvan
