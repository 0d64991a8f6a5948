/*
 * Pins down how an operation description and a request record become an HTTP request, without
 * sending anything. Make and FailureOf both go through MakeRequest with the fixture's Settings:
 * the first hands back the finished context, the second the text of the failure. Line flattens a
 * context so that one comparison covers method, URL, body and header order, while the upload test
 * compares the multipart body byte for byte. The later tests call ClientUtils and Multimap
 * directly and need no fixture.
 */
#include "app/api/client/OperationCall.h"

#include <gtest/gtest.h>

#include "app/api/client/ApiExceptions.h"
#include "app/api/client/ClientUtils.h"
#include "app/api/client/Configuration.h"
#include "app/api/client/RequestContext.h"
#include "app/api/ops/badge/BadgeRecords.h"
#include "app/api/ops/contact/EnumContactStatus.h"
#include "app/api/ops/content/ContentApi.h"
#include "app/api/ops/gift/GiftEnums.h"
#include "app/api/ops/karaoke/KaraokeApi.h"
#include "app/api/ops/link/LinkApi.h"
#include "app/api/ops/realtimesession/RealtimeSessionApi.h"
#include "app/api/ops/system/SystemApi.h"
#include "app/api/ops/user/UserApi.h"
#include "app/api/unused/Multimap.h"
#include "engine/core/App.h"
#include "engine/core/Cancel.h"

namespace Zorvan {
namespace {

// GoogleTest builds a new fixture for each test, so a test may change Settings without affecting
// the others.
class OperationCallTest : public testing::Test {
 protected:
  OperationCallTest() : _scope(_app) {
    Settings.BasePath = "https://api";
    Settings.AccessToken = "secret";
    Settings.DefaultHeaders = {{"X-Default", "d"}};
    Settings.UserAgent = "agent";
  }

  // std::type_identity_t keeps the second parameter out of template deduction. TRequest is fixed
  // by the operation alone, which is what lets a test pass a braced list such as {.BirthDate =
  // 20000131}.
  template <class TRequest, class TResponse>
  RequestContext Make(const Operation<TRequest, TResponse>& operation,
                      const std::type_identity_t<TRequest>& request) {
    return *MakeRequest(operation, &request, {.ClientVersion = "1.2"}, Settings);
  }
  // Method, URL, body and the names of the headers in their order, as one line.
  static std::string Line(const RequestContext& context) {
    std::string line = context.HttpMethod + " " + context.Uri;
    // A request without a body shows neither brackets nor content type. That tells heartbeat,
    // which has no body, from onJoin, whose body is the JSON text null.
    if (context.Data) line += " [" + context.ContentType + "] " + *context.Data;
    for (const auto& header : context.Headers) line += " " + header.first;
    return line;
  }
  // The request is an untyped pointer so that null can stand for a missing body; a caller must
  // pass the record type that belongs to the operation. The version is a String because null and
  // empty differ here: null counts as missing, an empty one is accepted. An empty result means
  // that nothing was thrown.
  std::string FailureOf(const OperationInfo& operation, const void* request, String version) {
    try {
      MakeRequest(operation, request, {.ClientVersion = version}, Settings);
    } catch (const ApiException& error) {
      return std::to_string(error.ErrorCode) + " " + error.what();
    } catch (const std::invalid_argument& error) {
      return error.what();
    }
    return "";
  }

  App _app;
  // Built from _app and therefore declared after it; members are destroyed in reverse order, so
  // the scope ends while the app still exists.
  App::Scope _scope;
  Configuration Settings;
};

TEST_F(OperationCallTest, BuildsEveryKindOfRequest) {
  EXPECT_EQ(Line(Make(UserApi::UserSetBirthDatePost, {.BirthDate = 20000131})),
            "Post https://api/user/setBirthDate [application/json] {\"birthDate\":20000131}"
            " X-Client-Version Authorization X-Default User-Agent");
  EXPECT_EQ(Line(Make(UserApi::UserHeartbeatPost, {})),
            "Post https://api/user/heartbeat X-Client-Version Authorization X-Default User-Agent");
  // The method comes from the operation's description, not from its name: this one ends in Post
  // and is sent as Get. It also goes out without Authorization, although a token is set.
  EXPECT_EQ(Line(Make(SystemApi::SystemMasterdataGetPost, {})),
            "Get https://api/system/masterdata/get X-Client-Version X-Default User-Agent");
  EXPECT_EQ(Line(Make(LinkApi::LinkRedirectUrlToGet, {})),
            "Get https://api/link/redirectUrl/to/00000000-0000-0000-0000-000000000000"
            " X-Client-Version X-Default User-Agent");
  // The Json text is the body itself, not a property inside an object, so [1] arrives without
  // quotes or a field name.
  EXPECT_EQ(Line(Make(SystemApi::SystemEndpointRegisterPost, {.Json = "[1]"})),
            "Post https://api/system/endpoint/register [application/json] [1]"
            " X-Client-Version Authorization X-Default User-Agent");
  // Query values are percent-encoded; a bare & in the secret would otherwise start another
  // parameter. The body was not set and is still sent, as null. This operation carries neither the
  // client version nor the token.
  EXPECT_EQ(Line(Make(RealtimeSessionApi::RealtimeSessionOnJoinPost,
                      {.ApiVersion = "v 1", .Secret = "a&b"})),
            "Post https://api/photon/onJoin?apiVersion=v%201&secret=a%26b"
            " [application/json] null X-Default User-Agent");
}

TEST_F(OperationCallTest, NamesWhatIsMissing) {
  const UserRegisterRequest noPassword{.Uuid = "id"};
  const RealtimeSessionOnJoinReport noReport;
  // Both the version and the body are missing here, and the version is the one named, so it is
  // checked first. The next case supplies a version and gets as far as the body.
  EXPECT_EQ(FailureOf(UserApi::UserRegisterPost, nullptr, nullptr),
            "400 Missing required parameter 'xClientVersion' when calling "
            "UserApi->UserRegisterPost");
  EXPECT_EQ(FailureOf(UserApi::UserRegisterPost, nullptr, ""),
            "400 Missing required parameter 'userRegisterRequest' when calling "
            "UserApi->UserRegisterPost");
  // A body that is present but lacks a property fails with std::invalid_argument, which is why
  // this text has no leading 400.
  EXPECT_EQ(FailureOf(UserApi::UserRegisterPost, &noPassword, ""),
            "password is a required property for UserRegisterRequest and cannot be null");
  EXPECT_EQ(FailureOf(RealtimeSessionApi::RealtimeSessionOnJoinPost, &noReport, nullptr),
            "400 Missing required parameter 'apiVersion' when calling "
            "RealtimeSessionApi->RealtimeSessionOnJoinPost");
  EXPECT_EQ(FailureOf(KaraokeApi::KaraokeRoomGetMembersPost, nullptr, ""), "");
}

TEST_F(OperationCallTest, SecuredOperationsNeedASignedInUser) {
  Settings.AccessToken = "";
  // Without a token the call ends in Canceled before a request exists, while signing in itself
  // must work without one.
  EXPECT_THROW(Make(UserApi::UserHeartbeatPost, {}), Canceled);
  EXPECT_NO_THROW(Make(UserApi::UserIdaasAuthPost, {}));
}

TEST_F(OperationCallTest, UploadsAreForms) {
  const RequestContext context =
      Make(KaraokeApi::KaraokeArchiveAdminUpload,
           {.SingingRecordId = "歌",
            .PrivacyStatus = EnumKaraokeArchiveAdminEditPrivacyStatus::PRIVATE,
            .ShowRating = false,
            .MixData = {.Data = "mix\r\n", .FileName = "a\"b\r\nc", .ContentType = "audio/wav"},
            .PitchData = {.Data = "pitch", .FileName = ""}});
  EXPECT_EQ(context.HttpMethod, "POST");
  const std::string prefix = "multipart/form-data; boundary=";
  ASSERT_EQ(context.ContentType.substr(0, prefix.size()), prefix);
  // The boundary is not known beforehand, so it is read back from the content type. With the two
  // leading dashes it makes 42 characters, 40 of them the boundary.
  const std::string mark = "--" + context.ContentType.substr(prefix.size());
  EXPECT_EQ(mark.size(), 42u);
  const auto text = [&](const std::string& name, const std::string& value) {
    return mark + "\r\nContent-Disposition: form-data; name=\"" + name +
           "\"\r\nContent-Type: text/plain; encoding=utf-8\r\n\r\n" + value + "\r\n";
  };
  const auto file = [&](const std::string& name, const std::string& fileName,
                        const std::string& type, const std::string& data) {
    return mark + "\r\nContent-Disposition: form-data; name=\"" + name + "\"; filename=\"" +
           fileName + "\"\r\nContent-Type: " + type + "\r\n\r\n" + data + "\r\n";
  };
  // Parts follow the order of the fields. In a file name the quote and the line break become %22
  // and %0D%0A, so they cannot end the header early, while the line break in the data stays as it
  // is. An empty file name becomes file.dat, and a content type left out becomes
  // application/octet-stream.
  EXPECT_EQ(*context.Data,
            text("singingRecordId", "歌") + text("privacyStatus", "PRIVATE") +
                text("showRating", "false") +
                file("mixData", "a%22b%0D%0Ac", "audio/wav", "mix\r\n") +
                file("pitchData", "file.dat", "application/octet-stream", "pitch") + mark +
                "--\r\n");

  const ContentUploadRequest empty;
  EXPECT_EQ(FailureOf(ContentApi::ContentUploadPost, &empty, ""), "the form field data is empty");
}

TEST(ClientUtilsTest, KnowsTheWireValuesOfEnumerations) {
  EXPECT_EQ(ClientUtils::GetEnumMemberAttrValue(EnumGiftSendType::KARAOKEARCHIVEUPLOADER),
            "KARAOKE_ARCHIVE_UPLOADER");
  // A wire value need not resemble the enumerator's name; here it is a number written as text. A
  // number outside the enumeration has none, and neither does FRIEND, although it is a named
  // enumerator.
  EXPECT_EQ(ClientUtils::GetEnumMemberAttrValue(BadgeResponseCode::INVALID_INPUT), "500101");
  EXPECT_FALSE(ClientUtils::HasEnumMemberAttrValue(BadgeResponseCode(7)));
  EXPECT_FALSE(ClientUtils::HasEnumMemberAttrValue(EnumContactStatus::FRIEND));
}

TEST(MultimapTest, KeepsSeveralValuesUnderAKey) {
  Multimap<std::string, int> map;
  map.Add("a", 1);
  map.Add("a", std::vector<int>{2, 3});
  map.Add("b", std::vector<int>());
  // Count counts keys, not values, and adding an empty list under b creates no key.
  EXPECT_EQ(map.Count(), 1u);
  EXPECT_EQ(*map.Find("a"), (std::vector<int>{1, 2, 3}));
  EXPECT_FALSE(map.TryAdd("a", {4}));
  EXPECT_THROW(map.Add(Multimap<std::string, int>(map)), std::invalid_argument);
  // Three values are left, so the refused TryAdd and the merge that threw over the shared key
  // changed nothing.
  EXPECT_EQ(map.TryRemove("a")->size(), 3u);
  EXPECT_FALSE(map.TryRemove("a") || map.ContainsKey("a"));
}

TEST(ClientUtilsTest, OnlyFormsGetTheBodyOfAForm) {
  RequestContext form{.ContentType = "application/x-www-form-urlencoded"};
  ClientUtils::BuildFormData(form, {{"name", "1&2"}}, {});
  EXPECT_EQ(form.Data, "name=1%262");
  RequestContext json{.HttpMethod = "Post", .ContentType = "application/json", .Data = "{}"};
  ClientUtils::BuildFormData(json, {{"name", "1&2"}}, {});
  EXPECT_EQ(json.Data, "{}");
  EXPECT_EQ(json.HttpMethod, "Post");
}

TEST(ClientUtilsTest, ChoosesContentTypes) {
  using Types = std::vector<std::string>;
  const struct {
    Types Offered;
    std::string Sent, Accepted;
  } cases[] = {
      {{}, "", ""},
      {{"text/xml", "a/b"}, "text/xml", "text/xml,a/b"},
      {{"text/xml", "Application/JSON"}, "Application/JSON", "application/json"},
      {{"a/b", "a/b+json ; c=d"}, "a/b+json ; c=d", "a/b,a/b+json ; c=d"},
      {{"a/b", "application/jsonp", "+json", "a b/c+json"}, "a/b",
       "a/b,application/jsonp,+json,a b/c+json"},
  };
  for (const auto& each : cases) {
    EXPECT_EQ(ClientUtils::SelectHeaderContentType(each.Offered), each.Sent);
    EXPECT_EQ(ClientUtils::SelectHeaderAccept(each.Offered), each.Accepted);
  }
  EXPECT_EQ(ClientUtils::SanitizeFilename("c:\\a/b\\c.png"), "c.png");
  EXPECT_EQ(ClientUtils::SanitizeFilename("c.png"), "c.png");
}

}  // namespace
}  // namespace Zorvan
