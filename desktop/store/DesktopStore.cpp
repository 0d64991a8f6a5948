/*
 * Plays a purchase from the question to the city's answer. Buy() asks the user, has StoreOrders
 * keep the order and puts the app's callback into _waiting; from there either Settle() takes it,
 * when the city has answered, or Update(), when patience runs out. Whoever takes the entry out
 * tells the app, so each callback hears one result.
 */
#include "desktop/store/DesktopStore.h"

#include <system_error>

#include "app/api/client/ApiManager.h"
#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "desktop/store/StoreScreen.h"
#include "engine/assets/Template.h"
#include "engine/core/Guard.h"
#include "engine/device/Device.h"
#include "engine/platform/Platform.h"
#include "engine/window/SideWindow.h"

namespace Zorvan {

StoreOrders::Buyer DesktopStore::CurrentBuyer() {
  const Ref<MainSystem> app = MainSystem::Instance();
  // The empty token of this buyer makes StoreOrders::Update() send nothing.
  if (!app) return {};
  return {.UserId = SignedIn::User().ID(), .Token = ApiManager::Settings().AccessToken};
}

bool DesktopStore::AskInWindow(const StoreProduct& product) {
  const bool isJapanese = UserSettings::Current().IsJa();
  DeviceLife& life = Platform::Current().Device().Life;
  life.Leave();
  bool isBought = false;
  RunGuarded([&] {
    SideWindow window(Constants::PRODUCT_NAME);
    auto* screen = Template::Instantiate<StoreScreen>(window.Root());
    screen->OnLeave = [&](bool answer) {
      // Stays false when the window ends without an answer.
      isBought = answer;
      window.Close();
    };
    screen->Open(product, isJapanese);
    window.Run();
  });
  life.Return();
  return isBought;
}

DesktopStore::DesktopStore(DevicePost post, std::unique_ptr<StoreOrders> orders, Ask ask)
    : DevicePurchases(std::move(post)), _orders(std::move(orders)), _ask(std::move(ask)) {
  _orders->OnDelivered = [this](const std::string& orderId) {
    Settle(orderId, PurchaseResult::Bought, OnDelivered);
  };
  _orders->OnRefused = [this](const std::string& orderId) {
    Settle(orderId, PurchaseResult::Refused, OnRefused);
  };
}

void DesktopStore::Settle(const std::string& orderId, PurchaseResult result,
                          const std::function<void()>& late) {
  const auto waiting = _waiting.extract(orderId);
  // Tell is copied into the posted call, since the entry ends with this method.
  _post(waiting ? std::bind_front(waiting.mapped().Tell, result) : late);
}

void DesktopStore::Buy(const StoreProduct& product, Done done) {
  _post([this, product, done = std::move(done)] {
    if (!_ask(product)) return done(PurchaseResult::Cancelled);
    std::string orderId;
    try {
      // Kept before it is waited for: when the writing fails, nothing is left in _waiting.
      orderId = _orders->Add(product.Id);
    } catch (const std::system_error&) {
      // A full disk keeps no order, so there is none.
      return done(PurchaseResult::Failed);
    }
    _waiting[orderId] = {.Tell = done};
  });
}

void DesktopStore::Update(double now) {
  _orders->Update(now);
  for (auto each = _waiting.begin(); each != _waiting.end();) {
    // Settle() removes an entry when the city has answered, so one that is still here without its
    // file was lost in another way and counts as failed.
    const bool isDropped = !_orders->IsOpen(each->first);
    // An order first seen at 100 is told as Accepted from 110 on. It stays open in StoreOrders,
    // and a later answer goes to the late callback.
    if (!each->second.Until) each->second.Until = now + PatienceSeconds;
    if (!isDropped && now < *each->second.Until) {
      ++each;
      continue;
    }
    const Done tell = each->second.Tell;
    each = _waiting.erase(each);
    _post([=] { tell(isDropped ? PurchaseResult::Failed : PurchaseResult::Accepted); });
  }
}

}  // namespace Zorvan
