/*
 * Runs a city inside the test's process and lets clients talk to it without a network: Ask turns a
 * typed operation into an HttpRequest, hands it straight to City::Handle and reads the JSON answer
 * back into the response type. SignUp registers and then signs in, which leaves a token in the
 * client that later requests carry. Unless a test passes options of its own, the city reads its
 * clock and free disk from fields of TestCity, so setting Now moves its time.
 */
#pragma once

#include <gtest/gtest.h>

#include <cstdint>
#include <functional>
#include <limits>
#include <string>

#include "app/api/client/ClientUtils.h"
#include "app/api/client/Operation.h"
#include "app/api/client/RequestId.h"
#include "app/api/ops/user/UserApi.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "engine/json/Json.h"
#include "tests/support/TestCityOptions.h"

namespace Zorvan {

// A city on a clock that stands still until it is set, and clients that talk to it as the app does.
class TestCity {
 public:
  // The edit changes its tables.
  explicit TestCity(const std::function<void(AllMasterdata&)>& edit = nullptr)
      : Town(OptionsWith(edit)) {}
  // These options are taken as they are: Now and FreeDisk reach the city only if the caller's own
  // functions read them.
  explicit TestCity(CityOptions options) : Town(std::move(options)) {}

  // A phone: it holds a token once it has signed in.
  class Client {
   public:
    explicit Client(City& city) : _city(city) {}

    template <class TRequest, class TResponse>
    TResponse Ask(const Operation<TRequest, TResponse>& operation, const TRequest& request = {}) {
      HttpRequest http{.Method = operation.Method == ApiMethod::Get ? "GET" : "POST",
                       .Url = std::string("http://city.test") + operation.Path,
                       .Headers = {{"X-Client-Version", "1.0.0"},
                                   {RequestIdHeader, Uuid::Random().ToString()}}};
      if (operation.Has(Form)) {
        http.Body = FormOf(operation.Request(), &request);
        // The boundary named here has to be the one that FormOf writes between its parts.
        http.Headers.Set("Content-Type", "multipart/form-data; boundary=part");
      } else if (operation.HasRequest()) {
        http.Body = ToJson(request);
      }
      if (!Token.empty()) http.Headers.Set("Authorization", "Bearer " + Token);
      const HttpResponse response = _city.Handle(http);
      // A refusal fails the test but doesn't stop it; the caller goes on with a default response.
      EXPECT_EQ(response.Status, 200) << operation.Path << ": " << response.Body;
      return response.Status == 200 ? FromJson<TResponse>(response.Body) : TResponse();
    }

    // Registers a guest and signs in.
    Client& SignUp(const std::string& key) {
      Ask(UserApi::UserRegisterPost, {.Uuid = key, .Password = "secret"});
      return SignIn(key);
    }
    Client& SignIn(const std::string& key) {
      const auto login = Ask(UserApi::UserLoginPost, GuestLogin(key, "secret"));
      EXPECT_EQ(login.ResponseCode, UserLoginResponseCode::_0);
      Token = login.Session.Str();
      UserId = login.UserId.Str();
      return *this;
    }
    static UserLoginRequest GuestLogin(const std::string& key, const std::string& password) {
      return {.AccountType = EnumAccountType::DEFAULT,
              .ApplicationVersion = "1.0.0",
              .Os = "Android",
              .Language = EnumSupportLanguage::ja,
              .AuthenticactionKey = key,
              .Password = password};
    }

    std::string Token;
    std::string UserId;

   private:
    // Two fields give two parts that begin with --part, and then a closing --part--. A file goes
    // in as its raw bytes, other values as text.
    static std::string FormOf(const RecordInfo& info, const void* request) {
      std::string form;
      for (const RecordInfo::Field& field : info.Fields()) {
        const void* value = field.In(request);
        form += "--part\r\nContent-Disposition: form-data; name=\"" + field.Key + "\"\r\n\r\n";
        form += field.Info->Type->Kind == FieldKind::File
                    ? static_cast<const FileData*>(value)->Data
                    : ClientUtils::ParameterToString(*field.Info->Type, value);
        form += "\r\n";
      }
      return form + "--part--\r\n";
    }

    City& _city;
  };

  Client NewClient() { return Client(Town); }

  // Now and FreeDisk stand before Town because members are built in this order: they have their
  // values before the city whose options read them.
  DateTime Now = TestCityTime;
  std::uintmax_t FreeDisk = std::numeric_limits<std::uintmax_t>::max();
  City Town;

 private:
  CityOptions OptionsWith(const std::function<void(AllMasterdata&)>& edit) {
    CityOptions options = TestCityOptions([this] { return Now; });
    options.FreeDisk = [this] { return FreeDisk; };
    // Only this city's pointer is replaced; the content that all tests share is const and stays as
    // it is.
    if (edit) options.Content = options.Content->With(edit);
    return options;
  }
};

}  // namespace Zorvan
