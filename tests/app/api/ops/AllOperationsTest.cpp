/*
 * Sends each operation that AllOperations() lists to the scripted city with a filled request, and
 * checks that it succeeds and that the HTTP request on the wire matches the operation's
 * declaration. For each one the test first makes sure that somebody is signed in. Send then fills
 * and sends the request, and CheckReceived compares the recorded one: path, method, headers and
 * field names. Send has to come first, because it clears the recorded requests that CheckReceived
 * reads.
 */
#include <simdjson.h>

#include "app/api/ops/character/CharacterRecords.h"
#include "city/server/AllOperations.h"
#include "city/server/FormParts.h"
#include "engine/http/Url.h"
#include "tests/app/api/CityFixture.h"
#include "tests/app/api/ops/RecordFiller.h"

namespace Zorvan {
namespace {

using Names = std::set<std::string>;

class AllOperationsTest : public CityFixture {
 protected:
  // The names of what a request carries, wherever in it they stand.
  static Names NamesIn(const OperationInfo& operation, const HttpRequest& request) {
    Names names;
    for (const auto& [name, value] : ParseQuery(Url::Parse(request.Url).Query)) names.insert(name);
    if (!request.Body) return names;
    // The whole body counts as one field here, so its inner keys are not looked at.
    if (operation.Has(BodyField)) names.insert("body");
    if (operation.Has(Form)) {
      const std::string type = request.Headers.Get("Content-Type");
      for (const FormPart& part : ReadFormParts(type, *request.Body)) names.insert(part.Name);
    } else if (!operation.Has(BodyField)) {
      // The keys point into the parser's memory, so they are copied into strings before it goes
      // away.
      simdjson::dom::parser parser;
      for (const auto member : parser.parse(*request.Body).get_object()) names.emplace(member.key);
    }
    return names;
  }
  static std::string ExpectedType(const OperationInfo& operation) {
    // A GET carries its fields in the address, so no content type is expected for it.
    if (operation.Method == ApiMethod::Get || !operation.HasRequest()) return "";
    return operation.Has(Form) ? "multipart/form-data" : "application/json";
  }
  // A part of the path has its name in the declaration only.
  static Names ExpectedNames(const OperationInfo& operation) {
    Names names;
    for (const RecordInfo::Field& field : operation.Request().Fields()) {
      // With the path "/a/{id}" the key "id" is left out, as it won't turn up in the query or the
      // body.
      if (!std::strstr(operation.Path, ("{" + field.Key + "}").c_str())) names.insert(field.Key);
    }
    return names;
  }

  // Asks the city's database itself, so the answer doesn't depend on what the app believes.
  bool IsSomebodySignedIn() {
    std::int64_t sessions = 0;
    City.Town.Edit([&](Database& db) { sessions = db.Number("SELECT count(*) FROM sessions"); });
    return sessions > 0;
  }
  void ComeIn(const std::string& key) {
    SignUp(key);
    EXPECT_NE(ResultOf(Client->RequestCharacterCreate("Guest", {})), "");
  }

  void Send(const OperationInfo& operation) {
    const auto request = operation.NewRequest();
    const auto response = operation.NewResponse();
    RecordFiller().Fill(operation.Request(), request.get());
    // The filler makes its values without regard to JSON syntax, so this type gets a small valid
    // document instead. Comparing the addresses is enough to tell the type.
    if (&operation.Request() == &JsonBody::Info()) {
      static_cast<JsonBody*>(request.get())->Json = R"({"json":1})";
    }
    Script().ForgetRequests();
    EXPECT_EQ(Finish(ApiManager::SendAsync(operation, request.get(), response,
                                           {.ClientVersion = "1.0.0"}, {})),
              TaskStatus::Succeeded)
        << (State.ApiErrors.empty() ? "the answer can't be read" : State.ApiErrors.back());
  }

  void CheckReceived(const OperationInfo& operation) {
    // Stops this method before the first element is read, but the loop in the test goes on with
    // the next operation.
    ASSERT_EQ(Script().Requests().size(), 1u);
    const HttpRequest received = Script().Requests()[0];
    const std::string type = received.Headers.Get("Content-Type");
    const std::string path = operation.Path;
    // Only the part before the first placeholder is fixed: "/a/{id}" is compared as "/a/". Without
    // a placeholder the whole path is compared.
    EXPECT_TRUE(Url::Parse(received.Url).Path.starts_with(path.substr(0, path.find('{'))));
    EXPECT_EQ(received.Method, operation.Method == ApiMethod::Get ? "GET" : "POST");
    EXPECT_EQ(received.Headers.Get("X-Client-Version"),
              operation.Has(NoClientVersion) ? "" : "1.0.0");
    EXPECT_EQ(received.Headers.Get("Authorization"),
              operation.Has(Secured) ? "Bearer " + ApiManager::Settings().AccessToken : "");
    // Cuts off parameters such as the boundary of a multipart body. Without a semicolon the whole
    // value is kept.
    EXPECT_EQ(type.substr(0, type.find(';')), ExpectedType(operation));
    EXPECT_EQ(NamesIn(operation, received), ExpectedNames(operation));
  }
};

TEST_P(AllOperationsTest, ReachTheCityAndBringBackTheirAnswers) {
  // Nobody has published the link that is asked for.
  Script().Always("/link/redirectUrl/to/ab010000-0000-0000-0000-000000000000",
                  CityScript::Status(200, "{}"));
  // The city takes only real recordings.
  Script().Always("/karaoke/archive/admin/upload",
                  CityScript::Status(200, R"({"responseCode":0})"));
  // It keeps only lines that the Expo's tour has.
  Script().Always("/zivazExpo/tutorial/progress/save",
                  CityScript::Status(200, R"({"responseCode":0})"));
  for (const OperationInfo* operation : AllOperations()) {
    SCOPED_TRACE(operation->Id);
    // Some of them sign the user out.
    if (!IsSomebodySignedIn()) ComeIn(operation->Id);
    Send(*operation);
    CheckReceived(*operation);
  }
  // None of the operations may have led to a question to the user on its way.
  EXPECT_TRUE(Dialogs.Questions.empty());
}

BOTH_WAYS(AllOperationsTest);

}  // namespace
}  // namespace Zorvan
