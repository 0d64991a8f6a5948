#pragma once

#include <memory>

namespace Zorvan {

class HttpClient;
class IClientState;
class IErrorDialogs;
struct Device;

// The app around the client of the web API. Whoever starts the app fills it in before the first
// request; what it points to outlives the client.
struct ClientHost {
  std::shared_ptr<HttpClient> Http;
  IErrorDialogs* Dialogs = nullptr;
  IClientState* State = nullptr;
  Device* Phone = nullptr;

  static ClientHost& Current();
};

}  // namespace Zorvan
