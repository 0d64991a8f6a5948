#pragma once

#include "city/server/CityServer.h"
#include "tests/app/api/client/ClientFixture.h"
#include "tests/support/TestCity.h"

namespace Zorvan {

enum class Way { InMemory, OverHttp };

// The city stands before the app starts and until it has ended.
class CityAround {
 protected:
  explicit CityAround(Way way) {
    if (way == Way::InMemory) {
      City.Town.Connect(Connection);
    } else {
      Server.emplace(City.Town);
    }
  }

  TestCity City;
  std::optional<CityServer> Server;
  PlatformOptions Connection;
};

// The whole client with the city for a server, reached both ways.
class CityFixture : private CityAround,
                    public ClientFixture,
                    public testing::WithParamInterface<Way> {
 protected:
  CityFixture() : CityAround(GetParam()), ClientFixture(Connection) {
    UseApi(CityAround::Server ? CityAround::Server->Url() : "http://city.test");
    ZorvanServiceSettings::Current().S3Url = ZorvanServiceSettings::Current().APIUrl;
    ApiManager::SetAccessToken("");
  }

  using CityAround::City;
  CityScript& Script() { return City.Town.Script(); }

  // Registers a guest and signs in; gives the user's id.
  String SignUp(const String& key) {
    ResultOf(Client->RequestRegister(key, "secret"));
    return ResultOf(Client->RequestLogin(true, EnumAccountType::DEFAULT, key, "secret", nullptr));
  }
};

#define BOTH_WAYS(fixture)                                          \
  INSTANTIATE_TEST_SUITE_P(                                         \
      City, fixture, testing::Values(Way::InMemory, Way::OverHttp), \
      [](const auto& info) { return info.param == Way::InMemory ? "InMemory" : "OverHttp"; })

}  // namespace Zorvan
