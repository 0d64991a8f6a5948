#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <random>

#include "engine/platform/InProject.h"
#include "tests/evening/random/RandomEvening.h"

namespace Zorvan {
namespace {

const std::string Lists = InProject("/tests/evening/random/lists");

std::string Read(const std::string& path) {
  std::ifstream file(path);
  return {std::istreambuf_iterator<char>(file), {}};
}

void ExpectGoodEnd(const EveningPlan& plan, const std::string& name) {
  RandomEvening evening(plan);
  EXPECT_EQ(evening.Play(), std::vector<std::string>())
      << name << "\nscripts/evenings shorten \"" << name << "\" finds the fewest deeds that do it.\n"
      << evening.Diary();
}

// Lists of deeds that once ended badly.
class OldEveningTest : public testing::TestWithParam<std::string> {};

TEST_P(OldEveningTest, EndsWell) {
  const std::string path = Lists + "/" + GetParam() + ".txt";
  ExpectGoodEnd(EveningPlan::Parse(Read(path)), path);
}

std::vector<std::string> NamesOfLists() {
  std::vector<std::string> names;
  for (const auto& file : std::filesystem::directory_iterator(Lists))
    names.push_back(file.path().stem());
  return names;
}

INSTANTIATE_TEST_SUITE_P(All, OldEveningTest, testing::ValuesIn(NamesOfLists()),
                         [](const auto& info) { return info.param; });

// Others in each run, in three of the places; a failure names its own. Short, because each app
// costs as much as it does on a phone.
class NewEveningTest : public testing::TestWithParam<int> {};

TEST_P(NewEveningTest, EndsWell) {
  constexpr const char* places[] = {"plaza", "song", "forum", "room", "small", "lane", "hall"};
  static const std::uint32_t seed = std::random_device()();
  const std::string place = places[(seed + GetParam()) % std::size(places)];
  ExpectGoodEnd(EveningPlan::ByChance(place, seed, 20), place + " " + std::to_string(seed) + " 20");
}

INSTANTIATE_TEST_SUITE_P(Three, NewEveningTest, testing::Range(0, 3));

// For scripts/evenings: a list in a file, or "PLACE SEED SECONDS".
TEST(AskedEveningTest, EndsWell) {
  const char* asked = std::getenv("ZORVAN_EVENING");
  if (!asked) GTEST_SKIP();
  std::string place;
  std::uint32_t seed = 0;
  double seconds = 70;
  const bool isFile = std::filesystem::exists(asked);
  if (!isFile) std::istringstream(asked) >> place >> seed >> seconds;
  const EveningPlan plan =
      isFile ? EveningPlan::Parse(Read(asked)) : EveningPlan::ByChance(place, seed, seconds);
  std::printf("%s", plan.ToText().c_str());
  ExpectGoodEnd(plan, asked);
}

}  // namespace
}  // namespace Zorvan
