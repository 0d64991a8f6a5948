#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "tests/evening/random/RandomEvening.h"

namespace Zorvan {
namespace {

constexpr const char* Lists = ZORVAN_SOURCE_DIR "/tests/evening/random/lists";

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
  const std::string path = std::string(Lists) + "/" + GetParam() + ".txt";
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

// Short, because each app costs as much as it does on a phone. The same ones in each run: what others
// still find, with scripts/evenings, holds up nobody's work.
class NewEveningTest : public testing::TestWithParam<const char*> {};

TEST_P(NewEveningTest, EndsWell) {
  constexpr std::uint32_t seed = 1;
  ExpectGoodEnd(EveningPlan::ByChance(GetParam(), seed, 20),
                std::string(GetParam()) + " " + std::to_string(seed) + " 20");
}

INSTANTIATE_TEST_SUITE_P(Places, NewEveningTest,
                         testing::Values("plaza", "song", "room"),
                         [](const auto& info) { return info.param; });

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
