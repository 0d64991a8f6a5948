#include <bit>

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "city/City.h"
#include "engine/assets/AssetLoader.h"
#include "tests/support/TestCityOptions.h"
#include "tour/AtHome.h"
#include "tour/Visitor.h"

namespace Zorvan {
namespace {

class LostFilesTest : public testing::TestWithParam<int> {
 public:
  static constexpr int Rounds = 14;

 protected:
  using Files = std::vector<std::string>;
  static constexpr std::int32_t AtThePlaza = 10101;

  // Everything that is downloaded, but for the scenes: without them there is no place to go to.
  Files AllFiles() {
    Visitor visitor(_town);
    visitor.SignIn({});
    const App::Scope scope(visitor.GetApp());
    const AssetLoader& loader = AssetLoader::Current();
    Files files;
    for (const std::string& key : loader.AllKeys()) {
      if (loader.Resolve(key) == key && !key.ends_with(".scene")) files.push_back(key);
    }
    return files;
  }

  // What keeps a newcomer from getting home and out while these can't be read.
  std::string TroubleWithout(const Files& files) {
    Visitor visitor(_town);
    const App::Scope scope(visitor.GetApp());
    for (const std::string& file : files) AssetLoader::Current().AddFile(file, "lost");
    try {
      visitor.SignIn({});
      MainSystem::Instance()->SceneTransition->GoTo("MyRoom");
      visitor.WaitForArrival();
      if (visitor.SceneName() != "MyRoom") return "not at home, but in " + visitor.SceneName();
      SettleAtHome(visitor);
      WarpParamsBuilder::TryBuildWarpParam(AtThePlaza)->Go({.NeedConfirmAssetDownload = false});
      visitor.WaitForArrival();
      if (visitor.SceneName() != "City") return "not in the city, but in " + visitor.SceneName();
    } catch (const std::exception& error) {
      return error.what();
    }
    return {};
  }

  // A half that is in the way is halved again, down to the file at fault.
  void ExpectPassageWithout(Files files) {
    std::string trouble = TroubleWithout(files);
    for (bool isNarrower = !trouble.empty(); isNarrower && files.size() > 1;) {
      const auto middle = files.begin() + files.size() / 2;
      isNarrower = false;
      for (const Files& half : {Files(files.begin(), middle), Files(middle, files.end())}) {
        const std::string found = TroubleWithout(half);
        if (found.empty()) continue;
        isNarrower = true;
        trouble = found;
        files = half;
        break;
      }
    }
    EXPECT_EQ(trouble, "") << files.size() << " lost files, the first is " << files.front();
  }

 private:
  City _town{TestCityOptions()};
};

// Each file is lost in seven of fourteen rounds, and no two in the same seven: so of any two, such as
// a thing and its model, either is lost once while the other is there. In one more round all are.
TEST_P(LostFilesTest, KeepNobodyOut) {
  Files lost;
  std::uint32_t code = 0b1111111;
  for (const std::string& file : AllFiles()) {
    if ((code | 1u << Rounds) >> GetParam() & 1) lost.push_back(file);
    do ++code;
    while (std::popcount(code) != 7);
  }
  ASSERT_LT(code, 1u << Rounds) << "so many files need another round";
  ExpectPassageWithout(lost);
}

// Tests of their own, so that they run side by side.
INSTANTIATE_TEST_SUITE_P(Rounds, LostFilesTest, testing::Range(0, LostFilesTest::Rounds + 1));

}  // namespace
}  // namespace Zorvan
