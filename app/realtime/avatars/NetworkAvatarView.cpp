/*
 * Loads and puts on the body of one networked member, and keeps its visibility and nameplate in
 * step with the model. A character id starts SetUpAvatarAsync, which gets the data through the
 * executor, puts it on and lets the executor begin; later changes of clothes go through
 * LookAgainAsync. Both run on tokens of _avatarLoadCts, so a newer request cancels the one before
 * it.
 */
#include "app/realtime/avatars/NetworkAvatarView.h"

#include "app/api/ops/character/Avatar.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/data/AvatarDetailsProvider.h"
#include "app/core/MainSystem.h"
#include "app/realtime/avatars/NetworkAvatarNameplateSource.h"
#include "app/realtime/avatars/ViewExecutors.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/nameplates/NameplatePanel.h"
#include "engine/core/Restart.h"

namespace Zorvan {

namespace {

constexpr int Retries = 3;

// None while the app ends.
NameplatePanel* Nameplates() {
  if (!MainSystem::IsInstance() || !MainSystem::Instance()->GlobalUIManager) return nullptr;
  return GlobalUIManager::Current().NameplatePanel();
}

}  // namespace

NetworkAvatarView::NetworkAvatarView(bool isStealth) : _isStealth(isStealth) {}
NetworkAvatarView::~NetworkAvatarView() = default;

void NetworkAvatarView::OnSpawned(SessionRunner& runner) {
  NetworkViewBase::OnSpawned(runner);
  NetworkAvatarModel& model = *Model();
  _character = model.Character();
  model.IsMuteObservable().Subscribe(_spawnedComposite, [this] {
    if (_initializedAvatar) ApplyMuteState();
  });
  _nameplateSource = std::make_unique<NetworkAvatarNameplateSource>(model);
  _character->AvatarSetUpObservable().Subscribe(_spawnedComposite, [this] { OnAvatarSetUp(); });
  // Made before the id is subscribed to, because SetUpAvatarAsync needs it as soon as an id is
  // delivered.
  _viewExecutor = ViewExecutor::For(*this);
  model.characterIdObservable().Subscribe(_spawnedComposite,
                                          [this](const std::string& id) { OnCharacterId(id); });
}

void NetworkAvatarView::OnCharacterId(const std::string& characterId) {
  if (characterId.empty()) return;
  _shownCharacterId = characterId;
  SetUpAvatarAsync(Restart(_avatarLoadCts)).Forget();
}

Task<> NetworkAvatarView::SetUpAvatarAsync(CancelToken token) {
  Box<Avatar> avatar = co_await _viewExecutor->PrepareAvatarDataAsync(token);
  token.ThrowIfCanceled();
  const bool hasFailed = !avatar;
  if (hasFailed) avatar = co_await AvatarDetailsProvider::CreateDefaultAvatarAsync();
  // The default avatar is made without a token, so a cancel during that wait is noticed only here.
  token.ThrowIfCanceled();
  co_await PutOnAsync(avatar, token);

  if (!_initializedAvatar) _viewExecutor->Begin();
  _initializedAvatar = true;
  // A mute may have come while the body was being finished.
  ApplyMuteState();
  // The exchange stands on the left so that the flag is cleared even after a failure. Sharing the
  // token lets a later change cancel this look too.
  if (std::exchange(_hasNewClothes, false) || hasFailed) LookAgainAsync(token).Forget();
  if (NameplatePanel* panel = Nameplates()) panel->Register(_nameplateSource.get());
}

// The first body is finished all the same, however often somebody changes.
void NetworkAvatarView::FollowClothes() {
  if (_initializedAvatar) return LookAgainAsync(Restart(_avatarLoadCts)).Forget();
  _hasNewClothes = true;
}

Task<> NetworkAvatarView::LookAgainAsync(CancelToken token) {
  for (int attempt = 0; attempt < Retries; ++attempt) {
    const Box<Avatar> avatar =
        co_await AvatarDetailsProvider::RequestAvatarDetailAsync(_shownCharacterId, token);
    token.ThrowIfCanceled();
    if (!avatar) continue;
    // After a change that was cancelled halfway _putOn is empty, so the outfit is put on even if
    // it is the same one.
    if (avatar != _putOn) co_await PutOnAsync(avatar, token);
    co_return;
  }
}

Task<> NetworkAvatarView::PutOnAsync(Box<Avatar> avatar, CancelToken token) {
  _putOn.Reset();
  co_await _character->ReplaceAvatarAsync(avatar, token);
  token.ThrowIfCanceled();
  _putOn = avatar;
}

void NetworkAvatarView::OnAvatarSetUp() {
  const Ref<SceneObject> head = _character->HeadObjectTransform;
  _nameplateSource->SetupPositionSource(
      _character->IsFixedOffset || !head ? Owner()->FindChild("NameplateTarget") : head.Get(),
      _character->NameplateOffset);
  ApplyMuteState();
}

void NetworkAvatarView::ApplyMuteState() {
  const bool isMute = Model()->IsMute();
  // Stealth hides the character only from peers without state authority, while a mute hides it
  // from its owner too. An unmuted member in stealth is hidden for the others, yet SetActive still
  // gets true.
  _character->SetHiddenCharacter(isMute || (_isStealth && !Model()->HasStateAuthority()));
  SetActive(!isMute);
}

void NetworkAvatarView::OnDespawned(SessionRunner& runner) {
  NetworkViewBase::OnDespawned(runner);
  if (NameplatePanel* panel = Nameplates()) panel->Unregister(_nameplateSource.get());
  _avatarLoadCts.Cancel();
  if (_viewExecutor) _viewExecutor->End();
  if (_character) _character->CleanUp();
}

}  // namespace Zorvan
