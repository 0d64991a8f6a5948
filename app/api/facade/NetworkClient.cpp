/*
 * Keeps the resident facade and sets up the API client that its calls go through. OnCreate has to
 * run before Current is used, since it both fills the resident reference and registers the retry
 * handler and the components. The dialog and canvas helpers work beside those calls.
 */
#include "app/api/facade/NetworkClient.h"

#include "app/api/client/ApiErrorHandler.h"
#include "app/api/client/ApiLogger.h"
#include "app/api/client/ApiManager.h"
#include "app/api/client/ApiRetryHandler.h"
#include "app/api/client/ApiValidator.h"
#include "app/api/client/ClientHost.h"
#include "app/api/client/IErrorDialogs.h"
#include "app/api/client/NetworkShieldController.h"
#include "app/text/LocalizedTextList.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

const AppStatic<Ref<NetworkClient>> Resident;

}  // namespace

NetworkClient::NetworkClient(NetworkShieldController* shieldController)
    : _shieldController(shieldController) {}

NetworkClient& NetworkClient::Current() { return **Resident; }

void NetworkClient::OnCreate() {
  *Resident = this;
  ApiClient& client = ApiManager::Client();
  client.SetRetryHandler(std::make_shared<ApiRetryHandler>());
  // The scene owns the shield, and it stays for the whole run.
  client.AddComponent({std::shared_ptr<void>(), _shieldController.Get()});
  client.AddComponent(std::make_shared<ApiErrorHandler>());
  client.AddComponent(std::make_shared<ApiValidator>());
  client.AddComponent(std::make_shared<ApiLogger>());
}

void NetworkClient::SetConnectingCanvas(bool isConnecting) {
  // This shares its count with ExecuteAsync, so a cover that is still running there is not ended
  // by one false here.
  isConnecting ? _shieldController->BlockCountUp() : _shieldController->BlockCountDown();
}

void NetworkClient::OpenApiErrorDialog(std::string message, bool gotoMyRoom) {
  // The task is left to run on its own, so the caller gets neither the user's choice nor an error
  // from it.
  AskForMyRoom(std::move(message), gotoMyRoom).Forget();
}

// The message is taken by value because the coroutine outlives the call that started it.
Task<> NetworkClient::AskForMyRoom(std::string message, bool gotoMyRoom) {
  IErrorDialogs& dialogs = *ClientHost::Current().Dialogs;
  const bool isOk = co_await dialogs.AskAsync(
      {.Message = message, .OkText = Texts::ExitDoText(), .IsPriority = false}, {});
  if (isOk && gotoMyRoom) dialogs.GoToMyRoom();
}

}  // namespace Zorvan
