/*
 * Signs a guest up at one city address, copies the city's database folder, opens it under another
 * address and expects the same user ID and character name there. The server folder holds the
 * databases, the device folder what each phone stores for its address; both belong to the fixture,
 * so they outlive the cities and phones.
 */
#include <filesystem>

#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "app/user/UserData.h"
#include "city/handlers/IdServiceVisitor.h"
#include "desktop/CityAddress.h"
#include "tests/support/CityAppTest.h"

namespace Zorvan {
namespace {

class MovedCityTest : public testing::Test {
 protected:
  std::unique_ptr<City> OpenCity(const std::string& folder) {
    CityOptions options = TestCityOptions();
    options.DatabasePath = _server.Path() + "/" + folder + "/city.db";
    return std::make_unique<City>(std::move(options));
  }
  std::unique_ptr<Phone> Visit(City& city, const std::string& url) {
    const CityAddress address(url);
    const std::string folder = address.FolderIn(_device.Path());
    std::filesystem::create_directories(folder);
    // The folder must exist before the phone is made on it, and the browser needs its visitor
    // before the app starts.
    auto phone = std::make_unique<Phone>(city, folder);
    phone->Device().Browser->Visit = IdServiceVisitor(city, "hana", "flower");
    ZorvanApp::Start(address.Settings());
    return phone;
  }

  const TemporaryFolder _server, _device;
};

TEST_F(MovedCityTest, AtTheNewAddressAGuestsIdBringsBackTheCharacter) {
  const auto user = []() -> UserData& { return SignedIn::User(); };
  std::filesystem::create_directories(_server.Path() + "/old");
  std::string userId;
  {
    const auto city = OpenCity("old");
    const auto phone = Visit(*city, "http://city.test:8080");
    phone->ArriveAsGuest("ハナ");
    userId = user().ID();
    phone->GoToTitle();
    phone->Tap("loginButton");
    phone->WaitForHome();
  }
  // The block has destroyed the phone and then the city, so the database is closed when it is
  // copied. Without the recursive option only files directly in the folder are taken.
  std::filesystem::copy(_server.Path() + "/old", _server.Path() + "/new");

  const auto city = OpenCity("new");
  const auto phone = Visit(*city, "https://town.test");
  phone->Tap("loginButton");
  phone->Download();
  phone->WaitForHome();
  EXPECT_EQ(user().ID(), userId);
  EXPECT_EQ(user().CharacterData->Name.Value(), "ハナ");
}

}  // namespace
}  // namespace Zorvan
