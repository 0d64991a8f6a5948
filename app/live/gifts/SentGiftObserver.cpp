#include "app/live/gifts/SentGiftObserver.h"

#include <algorithm>

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/present/PresentEvents.h"
#include "app/live/gifts/SentGiftEffectController.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiverGiftController.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/ui/sound/Se.h"
#include "app/user/SignedIn.h"
#include "app/user/holdings/GiftDetail.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr const char* ArrivalSound = "se/0020_UI_Notify.wav";
// The city delivers at once, so a gift that is not there by then was none.
constexpr int MostRounds = 5;

void ShowGift(NetworkAvatarModel& giver, std::int32_t masterItemId) {
  const auto* gift = MasterDataManager::Current().LiverGift->TryGetRecordByItemId(masterItemId);
  if (gift) SentGiftEffectController::Show(*giver.Owner(), *gift);
}

}  // namespace

void SentGiftObserver::OnCreate() {
  _myAvatarModel = Get<NetworkAvatarModel>();
  LiveSessionMemberManager& members = LiveSessionManager::Instance()->MemberManager();
  for (const auto& member : members.RemoteMembers()) Follow(*member);
  members.MemberJoinedObservable().Subscribe(this, [this](const Ref<NetworkAvatarModel>& member) {
    if (!member->HasStateAuthority()) Follow(*member);
  });
  members.MemberLeftObservable().Subscribe(
      this, [this](const Ref<NetworkAvatarModel>& member) { Forget(member); });
  NetworkClient::Current().OnGiftSent().Subscribe(
      this, [this](const GiftSentEventArgs& gift) { ShowOwnGift(gift); });
}

void SentGiftObserver::OnFirstFrame() {
  ObserveAsync().Forget();
}

void SentGiftObserver::Follow(NetworkAvatarModel& member) {
  member.OnGiftSent().Subscribe(
      this, [this](const NetworkAvatarModel::GiftSent& gift) { OnGiftSent(gift); });
}

void SentGiftObserver::Forget(const Ref<NetworkAvatarModel>& member) {
  std::erase_if(_pendingGifts, [&](const PendingGift& gift) { return gift.Sender == member; });
  std::erase(_doubtful, member);
}

void SentGiftObserver::OnGiftSent(const NetworkAvatarModel::GiftSent& gift) {
  if (!SignedIn::Character().IsLiver() || gift.ReceiverUserId != _myAvatarModel->userIdValue()) {
    return ShowGift(*gift.Model, gift.MasterItemId);
  }
  // Each shows once, however often it is announced.
  if (std::ranges::count(_doubtful, gift.Model) || !_announced.insert(gift.UserGiftId).second) return;
  _pendingGifts.push_back({.UserGiftId = gift.UserGiftId, .Sender = gift.Model});
}

// The others hear of it from the avatar itself.
void SentGiftObserver::ShowOwnGift(const GiftSentEventArgs& gift) {
  if (LiveSessionManager::Instance()->MemberManager().Exists(gift.CharacterId.Str())) {
    ShowGift(*_myAvatarModel, gift.ItemDetails.MasterItemId);
  }
}

Task<> SentGiftObserver::ObserveAsync() {
  const CancelToken token = LifeToken();
  while (true) {
    co_await WaitUntil([this] { return !_pendingGifts.empty(); }, token);
    co_await Delay(1, token);
    // A refused reload has been told to the user, and the gifts wait for the next.
    co_await OrNone(WithoutCancel(ShowGivenGiftEffectAsync()), token);
  }
}

Task<> SentGiftObserver::ShowGivenGiftEffectAsync() {
  const CancelToken token = LifeToken();
  for (PendingGift& gift : _pendingGifts) ++gift.Rounds;
  std::exception_ptr failure;
  try {
    co_await NetworkClient::Current().RequestUpdateReceivedGiftInventory(token);
  } catch (...) {
    failure = std::current_exception();
  }
  token.ThrowIfCanceled();

  bool hasArrived = false;
  for (const PendingGift& gift : std::vector(_pendingGifts)) {
    const GiftDetail* detail =
        SignedIn::Character().GiftInventory.TryGetReceivedGift(gift.UserGiftId);
    if (!detail && gift.Rounds < MostRounds) continue;
    std::erase_if(_pendingGifts, [&](const PendingGift& other) {
      return other.UserGiftId == gift.UserGiftId;
    });
    if (!detail) {
      if (!failure) _doubtful.push_back(gift.Sender);
      continue;
    }
    hasArrived = true;
    if (gift.Sender) ShowGift(*gift.Sender, detail->Gift.MasterLiverGiftId);
  }
  if (hasArrived) PlaySe(ArrivalSound);
  if (failure) std::rethrow_exception(failure);
}

}  // namespace Zorvan
