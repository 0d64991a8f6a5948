#pragma once

namespace Zorvan {

class IClientState;
class IErrorDialogs;

// The app around the client of the web API. Whoever starts the app fills it in before the first
// request; what it points to outlives the client.
struct ClientHost {
  IErrorDialogs* Dialogs = nullptr;
  IClientState* State = nullptr;

  static ClientHost& Current();
};

}  // namespace Zorvan
