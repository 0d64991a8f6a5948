#pragma once

#include <memory>
#include <string>

#include "engine/device/DeviceNotifications.h"
#include "engine/http/HttpClient.h"

namespace Zorvan {

// The device's end of the city's push service: gives the device its token, and asks every few
// seconds what has come. Make it before the app starts; the device and the client must outlive it.
class PushReceiver {
 public:
  static constexpr double IntervalSeconds = 2;

  PushReceiver(DevicePush& push, HttpClient& http, const std::string& cityUrl);
  ~PushReceiver();
  PushReceiver(const PushReceiver&) = delete;

  // In every turn of the loop, with the seconds of any clock.
  void Update(double now);

 private:
  void Deliver(const HttpResponse& response) const;

  DevicePush& _push;
  HttpClient& _http;
  HttpRequest _request;
  std::shared_ptr<HttpCall> _call;
  double _nextAt = 0;
};

}  // namespace Zorvan
