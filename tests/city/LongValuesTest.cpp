#include <deque>

#include "app/api/ops/character/CharacterApi.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestCity.h"

namespace Zorvan {
namespace {

// Pictures in a file, and in memory.
class LongValuesTest : public testing::TestWithParam<bool> {
 protected:
  LongValuesTest() {
    TestCity::Client mio(Town);
    mio.SignUp("mio");
    Owner = mio.Ask(CharacterApi::CharacterCreatePost, {.CharacterName = "Mio"}).CharacterId.Str();
  }
  void Keep(const std::string& name, const std::string& bytes) {
    Town.Edit([&](Database& db) {
      db.Run("INSERT INTO pictures (character_id, name, bytes) VALUES (?, ?, ?)", Owner, name,
             bytes);
    });
  }
  HttpResponse Get(const std::string& name, const std::string& range = {}) {
    HttpRequest request{.Method = "GET", .Url = "http://city.test/pictures/" + name};
    if (!range.empty()) request.Headers.Set("Range", range);
    return *Town.Answer(request).Response;
  }
  CityOptions Options() const {
    CityOptions options = TestCityOptions();
    if (GetParam()) options.DatabasePath = Folder / "city.db";
    return options;
  }

  const TemporaryFolder Folder;
  City Town{Options()};
  std::string Owner;
};

INSTANTIATE_TEST_SUITE_P(OnDiskOrNot, LongValuesTest, testing::Bool());

TEST_P(LongValuesTest, APictureIsSentAsOtherFilesAre) {
  Keep("a.png", "0123456789");
  for (int i = 0; i < 2; ++i) {
    const HttpResponse whole = Get("a.png"), part = Get("a.png", "bytes=4-6");
    EXPECT_TRUE(whole.File && part.File);
    EXPECT_EQ(whole.Sent(), "0123456789");
    EXPECT_EQ(whole.Headers.Get("Content-Type"), "image/png");
    EXPECT_EQ(part.Sent(), "456");
    EXPECT_EQ(part.Headers.Get("Content-Range"), "bytes 4-6/10");
  }
  // Nobody sees what its owner has taken away.
  Town.Edit([](Database& db) { db.Run("DELETE FROM pictures"); });
  EXPECT_EQ(Get("a.png").Status, 404);
}

// Whoever reads slowly keeps a file in memory. The others get theirs, which count as answers do.
TEST_P(LongValuesTest, SlowReadersOfManyPicturesFillNoMemory) {
  constexpr std::size_t Large = 8 << 20;
  std::vector<HttpResponse> slow;
  for (char name = 'a'; name < 'm'; ++name) {
    Keep(std::string(1, name), std::string(Large, name));
    slow.push_back(Get(std::string(1, name)));
    EXPECT_TRUE(slow.back().Sent() == std::string(Large, name));
  }
  const auto isFile = [](const HttpResponse& picture) { return picture.File.has_value(); };
  EXPECT_EQ(std::ranges::count_if(slow, isFile), 8);
  slow.clear();
  EXPECT_TRUE(Get("l").File);
}

}  // namespace
}  // namespace Zorvan
