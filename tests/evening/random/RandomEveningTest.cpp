#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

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
  // Each disk has its own order.
  std::ranges::sort(names);
  return names;
}

INSTANTIATE_TEST_SUITE_P(All, OldEveningTest, testing::ValuesIn(NamesOfLists()),
                         [](const auto& info) { return info.param; });

// "PLACE SEED SECONDS".
EveningPlan ByName(const std::string& name) {
  std::string place;
  std::uint32_t seed = 0;
  double seconds = 70;
  std::istringstream(name) >> place >> seed >> seconds;
  return EveningPlan::ByChance(place, seed, seconds);
}

// In all places, and always the same: scripts/evenings plays new ones. Short and with few people,
// because each app costs as much as it does on a phone.
class ChanceEveningTest : public testing::TestWithParam<const char*> {};

TEST_P(ChanceEveningTest, EndsWell) {
  ExpectGoodEnd(ByName(GetParam()), GetParam());
}

INSTANTIATE_TEST_SUITE_P(All, ChanceEveningTest,
                         testing::Values("plaza 531725347 20", "plaza 1961269853 20",
                                         "plaza 2670800076 20", "song 4131840500 20",
                                         "hall 1927728186 20", "forum 100016 20", "room 100016 20",
                                         "small 100016 20", "lane 100016 20"));

// For scripts/evenings: a list in a file, or the name of one by chance.
TEST(AskedEveningTest, EndsWell) {
  const char* asked = std::getenv("ZORVAN_EVENING");
  if (!asked) GTEST_SKIP();
  const EveningPlan plan =
      std::filesystem::exists(asked) ? EveningPlan::Parse(Read(asked)) : ByName(asked);
  std::printf("%s", plan.ToText().c_str());
  ExpectGoodEnd(plan, asked);
}

}  // namespace
}  // namespace Zorvan
