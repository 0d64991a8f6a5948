#pragma once

#include <string>
#include <type_traits>

#include "app/api/client/NetworkShieldController.h"
#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/facade/NetworkClientArea.h"
#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/facade/NetworkClientContact.h"
#include "app/api/facade/NetworkClientContent.h"
#include "app/api/facade/NetworkClientContest.h"
#include "app/api/facade/NetworkClientEvent.h"
#include "app/api/facade/NetworkClientExpo.h"
#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/facade/NetworkClientItem.h"
#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/facade/NetworkClientMyroom.h"
#include "app/api/facade/NetworkClientNpc.h"
#include "app/api/facade/NetworkClientPresent.h"
#include "app/api/facade/NetworkClientShop.h"
#include "app/api/facade/NetworkClientSystem.h"
#include "engine/core/Component.h"

namespace Zorvan {

// The one facade through which the app talks to the game server. Its calls stand in the headers of
// their areas, and that is what features include:
//   co_await NetworkClientKaraoke::Current().GetKaraokeRoomInfoAsync(token);
// NetworkClientCore.h tells how to write a call. A new area is a class in a header of its own and a
// line in both lists here.
class NetworkClient : public Component,
                      public NetworkClientAccount,
                      public NetworkClientSystem,
                      public NetworkClientCharacter,
                      public NetworkClientContact,
                      public NetworkClientContent,
                      public NetworkClientMyroom,
                      public NetworkClientArea,
                      public NetworkClientKaraoke,
                      public NetworkClientLiver,
                      public NetworkClientEvent,
                      public NetworkClientNpc,
                      public NetworkClientExpo,
                      public NetworkClientContest,
                      public NetworkClientPresent,
                      public NetworkClientItem,
                      public NetworkClientShop,
                      public NetworkClientInventory {
 public:
  explicit NetworkClient(NetworkShieldController* shieldController);

  // The resident one of the running app.
  static NetworkClient& Current();

  // Covers the screen around work that is not a single call. Every true is paired with a false.
  void SetConnectingCanvas(bool isConnecting);
  // Runs a task under the loading indicator and a screen that takes no touch.
  template <class F>
  auto ExecuteAsync(F taskSource) -> std::invoke_result_t<F&> {
    const Shield::Counted cover(_shieldController, &Shield::BlockCountUp, &Shield::BlockCountDown);
    co_return co_await taskSource();
  }
  // The same without anything to be seen.
  template <class F>
  auto ExecuteClearAsync(F taskSource) -> std::invoke_result_t<F&> {
    const Shield::Counted cover(_shieldController, &Shield::ClearCountUp, &Shield::ClearCountDown);
    co_return co_await taskSource();
  }

  // An error with one button, which may lead to the user's own room. Returns at once.
  void OpenApiErrorDialog(std::string message, bool gotoMyRoom);

  using NetworkClientAccount::GetSupportLanguage;

 protected:
  void OnCreate() override;

 private:
  using Shield = NetworkShieldController;

  Task<> AskForMyRoom(std::string message, bool gotoMyRoom);

  Ref<NetworkShieldController> _shieldController;
};

}  // namespace Zorvan
