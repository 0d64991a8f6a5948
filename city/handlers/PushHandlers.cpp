#include "city/push/PushRecords.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "engine/http/HttpRequest.h"
#include "engine/json/Json.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

// An invitation or a stream is old news after that.
constexpr TimeSpan MessageLife = TimeSpan::FromMinutes(10);

// An unknown key is answered like one for which nothing has come.
HttpResponse Collect(Call& call, const PathValues&) {
  const std::string token = PushTokenOf(call.Http.Body.value_or(""));
  PushCollection collection;
  const auto waiting =
      call.Db.All("SELECT notice, sent_at FROM push_messages WHERE token = ? ORDER BY id", token);
  for (const DatabaseRow& message : waiting) {
    if (call.Now - message.Date("sent_at") > MessageLife) continue;
    collection.Notices.Add(FromJson<PushNotice>(message.Text("notice")));
  }
  if (!waiting.empty()) call.Db.Run("DELETE FROM push_messages WHERE token = ?", token);
  return HttpResponse::Answer(
      200, ToJson(collection),
      {{"Content-Type", "application/json"}, {"Cache-Control", "no-store"}});
}

}  // namespace

void AddPushHandlers(Handlers& handlers) {
  handlers.OnPage(ApiMethod::Post, PushPath, Collect);
}

}  // namespace Zorvan
