#include "app/live/gifts/SentGiftObserver.h"

#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/facade/NetworkClientPresent.h"
#include "app/api/ops/present/PresentEvents.h"
#include "app/core/MainSystem.h"
#include "app/live/gifts/SentGiftEffectController.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiverGiftController.h"
#include "app/realtime/avatars/NetworkAvatarView.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/sound/Se.h"
#include "app/user/SignedIn.h"
#include "app/user/holdings/GiftDetail.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr const char* ArrivalSound = "se/0020_UI_Notify.wav";

void ShowGift(NetworkAvatarModel& giver, std::int32_t masterItemId) {
  // It would float where an unseen game master stands.
  if (giver.Get<NetworkAvatarView>()->IsStealth() && !giver.HasStateAuthority()) return;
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
  NetworkClientPresent::Current().OnGiftSent().Subscribe(
      this, [this](const GiftSentEventArgs& gift) {
        const LiveSessionMemberManager& members = LiveSessionManager::Instance()->MemberManager();
        if (members.Exists(gift.CharacterId.Str()))
          ShowOwnGiftAsync(gift.ItemDetails.MasterItemId).Forget();
      });
  // Nobody has told a performer of what came while she was elsewhere, or her line was lost.
  _hasNews = SignedIn::Character().IsLiver();
}

void SentGiftObserver::OnFirstFrame() {
  ObserveAsync().Forget();
}

void SentGiftObserver::Follow(NetworkAvatarModel& member) {
  member.OnGiftSent().Subscribe(
      this, [this](const NetworkAvatarModel::GiftSent& gift) { OnGiftSent(gift); });
}

// The city lets nobody announce a gift that was not given.
void SentGiftObserver::OnGiftSent(const NetworkAvatarModel::GiftSent& gift) {
  if (!SignedIn::Character().IsLiver() || gift.ReceiverUserId != _myAvatarModel->userIdValue()) {
    return ShowGift(*gift.Model, gift.MasterItemId);
  }
  _pendingGifts.push_back(gift.UserGiftId);
  _hasNews = true;
}

// The others hear of it from the avatar itself. Its giver first reads that it was sent.
Task<> SentGiftObserver::ShowOwnGiftAsync(std::int32_t masterItemId) {
  co_await NextFrame(LifeToken());
  co_await WaitUntil([] { return !MainSystem::Instance()->Dialog->IsOpenDialog(); }, LifeToken());
  ShowGift(*_myAvatarModel, masterItemId);
}

Task<> SentGiftObserver::ObserveAsync() {
  const CancelToken token = LifeToken();
  while (true) {
    co_await WaitUntil([this] { return _hasNews; }, token);
    co_await Delay(1, token);
    _hasNews = false;
    // After a question that fails, the gifts wait for the next.
    co_await OrNone(WithoutCancel(ShowGivenGiftEffectAsync()), token);
  }
}

Task<> SentGiftObserver::ShowGivenGiftEffectAsync() {
  const CancelToken token = LifeToken();
  // Those that are announced meanwhile may be missing in the answer.
  const std::vector<std::int64_t> asked = _pendingGifts;
  // Each gift asks, and must neither take a tap from the performer nor lead her to the title.
  const CallOptions unseen{
      .Level = RequestLevel::Silent, .OnError = CodePolicy::Cancel, .SuppressErrors = true};
  co_await NetworkClientInventory::Current().RequestUpdateReceivedGiftInventory(token, unseen);
  token.ThrowIfCanceled();
  _pendingGifts.erase(_pendingGifts.begin(), _pendingGifts.begin() + std::ssize(asked));
  const LiveSessionMemberManager& members = LiveSessionManager::Instance()->MemberManager();
  bool hasArrived = false;
  for (const std::int64_t id : asked) {
    const GiftDetail* detail = SignedIn::Character().GiftInventory.TryGetReceivedGift(id);
    if (!detail) continue;
    hasArrived = true;
    auto* giver = members.TryGetMember(detail->Gift.FromCharacterId.Str());
    if (giver) ShowGift(*giver, detail->Gift.MasterLiverGiftId);
  }
  if (hasArrived) PlaySe(ArrivalSound);
}

}  // namespace Zorvan
