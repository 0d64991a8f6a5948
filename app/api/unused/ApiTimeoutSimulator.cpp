/*
 * Switches the shared API client between the usual request builder and one whose requests run into
 * a timeout.
 */
#include "app/api/unused/ApiTimeoutSimulator.h"

#include "app/api/client/ApiManager.h"
#include "app/api/client/RequestContext.h"
#include "engine/http/Url.h"

namespace Zorvan {

namespace {

// Nobody answers on this port.
class TimeOutRequestBuilder : public WebRequestBuilder {
 public:
  // Changes just the port, so host:443 becomes host:81, and gives up after one second. Headers and
  // body are not carried over.
  HttpRequest Build(const RequestContext& options) override {
    Url url = Url::Parse(options.Uri);
    url.Authority = url.Host() + ":81";
    return {.Method = options.HttpMethod, .Url = url.ToString(), .TimeoutSeconds = 1};
  }
};

}  // namespace

ApiTimeoutSimulator::ApiTimeoutSimulator()
    : _defaultRequestBuilder(std::make_shared<DefaultWebRequestBuilder>()),
      _timeOutRequestBuilder(std::make_shared<TimeOutRequestBuilder>()) {}

// Takes effect on requests built from now on. Switching off installs this object's own default
// builder, not the one set before.
void ApiTimeoutSimulator::SetEnable(bool isEnable) {
  _isEnable = isEnable;
  ApiManager::Client().SetRequestBuilder(isEnable ? _timeOutRequestBuilder
                                                  : _defaultRequestBuilder);
}

}  // namespace Zorvan
