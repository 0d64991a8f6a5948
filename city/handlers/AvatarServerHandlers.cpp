#include "app/avatar/server/AvatarServerRecords.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "engine/json/Json.h"

namespace Zorvan {

// The outside server that knows the newest versions of the avatars' assets and of the app.

namespace {

constexpr const char* NewestVersion = "1";

HttpResponse AnswerRecord(const auto& record) {
  return HttpResponse::Answer(200, ToJson(record), {{"Content-Type", "application/json"}});
}

HttpResponse CheckAsset(Call& call, const PathValues&) {
  return AnswerRecord(ResponsApiUserCheckasset{
      200, "", ResponsApiUserCheckassetResult{NewestVersion, call.BaseUrl + "/Default"}});
}

HttpResponse CheckVersion(Call&, const PathValues&) {
  return AnswerRecord(ResponsApiUserCheckver{200, "", ResponsApiUserCheckverResult{NewestVersion}});
}

}  // namespace

void AddAvatarServerHandlers(Handlers& handlers) {
  handlers.OnPage(ApiMethod::Post, "/avatar-server/api/user/checkasset", CheckAsset);
  handlers.OnPage(ApiMethod::Post, "/avatar-server/api/user/checkver", CheckVersion);
}

}  // namespace Zorvan
