/*
 * Checks that sounds named in the app's code and in the motion files have a row in the master
 * data, and that each row leads to a real sound. The first two tests search the files as text and
 * look up what they find in AddressOfKey. The third needs the running app, because it loads the
 * clips through the catalogue.
 */
#include <filesystem>
#include <regex>

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/AllMasterdata.h"
#include "engine/assets/AssetLoader.h"
#include "engine/audio/AudioClip.h"
#include "engine/platform/InProject.h"
#include "engine/store/ReadFile.h"
#include "tests/support/CityAppTest.h"

namespace Zorvan {
namespace {

class CitySoundsTest : public CityAppTest {
 protected:
  std::map<std::string, std::string> AddressOfKey() {
    const AllMasterdata& master = DemoContent()->Master();
    std::map<std::string, std::string> addresses;
    // Generic because the four tables have different row types, which share Key and Address.
    const auto add = [&](const auto& rows) {
      for (const auto& row : rows) addresses[row.Key] = row.Address;
    };
    add(master.MasterBgm);
    add(master.MasterAmbient);
    add(master.MasterSe);
    add(master.MasterVoice);
    return addresses;
  }
};

TEST_F(CitySoundsTest, EveryKeyInTheCodeHasARow) {
  const auto addresses = AddressOfKey();
  // The quotation marks must be there but stay outside the first group, so "se/0012_tap.ogg" in
  // code is looked up without them.
  const std::regex key(R"re("((se|bgm|voice)/\d{4}_\w+\.\w+)")re");
  for (const auto& file : std::filesystem::recursive_directory_iterator(InProject("/app"))) {
    const std::string code = ReadFile(file.path()).value_or("");
    // A cheap search passes over files without such a number before the slow expression runs.
    if (code.find("/00") == std::string::npos) continue;
    for (std::sregex_iterator at(code.begin(), code.end(), key), end; at != end; ++at) {
      EXPECT_TRUE(addresses.contains((*at)[1])) << (*at)[1] << " in " << file.path();
    }
  }
}

TEST_F(CitySoundsTest, EveryKeyInAMotionHasARow) {
  const auto addresses = AddressOfKey();
  // Motions give the bare key after the colon: "PlaySe:step" looks for a row with the key "step".
  const std::regex key(R"re("PlaySe:(\w+)")re");
  for (const auto& file :
       std::filesystem::recursive_directory_iterator(InProject("/studio/motions"))) {
    const std::string code = ReadFile(file.path()).value_or("");
    for (std::sregex_iterator at(code.begin(), code.end(), key), end; at != end; ++at) {
      EXPECT_TRUE(addresses.contains((*at)[1])) << (*at)[1] << " in " << file.path();
    }
  }
}

TEST_F(CitySoundsTest, EveryRowHasASound) {
  // Without the catalogue the addresses cannot be found yet, so loading has to wait for it.
  App().Until([] { return AssetLoader::Current().Has("bgm/title.ogg"); }, "the catalogue");
  for (const auto& [key, address] : AddressOfKey()) {
    const auto clip = MainSystem::Instance()->RemoteAssets->LoadAssetAsync<AudioClip>(address);
    App().Until([&] { return !clip.IsPending(); }, address);
    // A clip that loads but is empty or nearly so fails here.
    EXPECT_GT(clip.Result()->Seconds(), 0.1) << key;
  }
}

}  // namespace
}  // namespace Zorvan
