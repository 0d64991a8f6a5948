/*
 * Polls the city for push messages and passes them to the device. The constructor makes one secret
 * for the receiver's lifetime: it is the body of the request that Update() sends again and again,
 * while the device gets the token derived from it. Deliver() turns the answer into messages.
 */
#include "desktop/notifications/PushReceiver.h"

#include <ranges>

#include "city/push/PushRecords.h"
#include "city/store/Token.h"
#include "engine/json/Json.h"

namespace Zorvan {

namespace {

// As many as the city keeps for a device.
constexpr int MostAtOnce = 20;

}  // namespace

PushReceiver::PushReceiver(DevicePush& push, HttpClient& http, const std::string& cityUrl)
    : _push(push),
      _http(http),
      _request{.Method = "POST",
               .Url = cityUrl + PushPath,
               .Headers = {{"Content-Type", "text/plain"}},
               .Body = NewToken(),
               .TimeoutSeconds = 20} {
  push.Token = PushTokenOf(*_request.Body);
}

PushReceiver::~PushReceiver() {
  // The callback holds this object, so it must not run after it.
  if (_call) _call->Cancel();
}

void PushReceiver::Update(double now) {
  if (now < _nextAt || (_call && _call->IsRunning())) return;
  // Counted from the sending: after a call that took five seconds, the next goes out in the first
  // turn that finds it finished.
  _nextAt = now + IntervalSeconds;
  _call = _http.Send(_request, [this](const HttpResponse& response) { Deliver(response); });
}

// Nobody is told of a failure: the next try is soon.
void PushReceiver::Deliver(const HttpResponse& response) const {
  if (response.Status != 200) return;
  PushCollection collection;
  try {
    collection = FromJson<PushCollection>(response.Body);
  } catch (const JsonError&) {
    return;
  }
  for (const PushNotice& notice : collection.Notices | std::views::take(MostAtOnce)) {
    PushMessage message;
    // A notice without a title stays invisible and brings its data alone.
    if (!notice.Title.empty()) message.Visible = {notice.Title.Str(), notice.Body.Str()};
    for (const PushValue& value : notice.Data) message.Data[value.Key.Str()] = value.Value.Str();
    _push.Receive(std::move(message));
  }
}

}  // namespace Zorvan
