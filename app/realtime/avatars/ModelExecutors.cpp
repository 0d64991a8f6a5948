#include "app/realtime/avatars/ModelExecutors.h"

#include "app/avatar/character/LiveCharacter.h"
#include "app/realtime/avatars/IInteractableProvider.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "engine/realtime/SessionRunner.h"

namespace Zorvan {

namespace {

void DropLastCodePoint(std::string& text) {
  while ((text.back() & 0xC0) == 0x80 && text.size() > 1) text.pop_back();
  text.pop_back();
}

}  // namespace

void LocalExecutor::OnSpawned() {
  CharacterData& character = SignedIn::Character();
  UserSettings& settings = UserSettings::Current();
  if (UserUtility::IsNormalUser()) {
    character.Name.Subscribe(_user, [this](const std::string& name) { PublishName(name); });
  }
  Model._characterId = character.ID;
  character.AuthoritiesObservable().Subscribe(
      _user, [this](SystemAuthority authorities) { Model._authorities = authorities; });
  settings.IsLiveStreamingState.Subscribe(_user, [this](bool isLive) { Model._isLive = isLive; });
  settings.BadgeIds.Subscribe(_user, [this](const std::string& ids) { Model._badgeIds = ids; });
}

// A few joined emoji make a short name that is too long to travel.
void LocalExecutor::PublishName(std::string name) {
  while (!FitsCapacity(name, NetworkAvatarModel::NameCapacity)) DropLastCodePoint(name);
  Model._userName =
      UserSettings::Current().IsStealthState.Value() ? NetworkAvatarModel::StealthName : name;
}

void LocalExecutor::OnDespawned() {
  _user.Clear();
  _uses.Clear();
}

void LocalExecutor::SetInteractableProvider(IInteractableProvider& provider) {
  _uses.Clear();
  provider.OnBeginInteract().Subscribe(
      _uses, [this](const InteractEvent& use) { PublishUse(use, use.ObjectId); });
  provider.OnEndInteract().Subscribe(_uses,
                                     [this](const InteractEvent& use) { PublishUse(use, 0); });
}

void LocalExecutor::PublishUse(const InteractEvent& use, std::int32_t objectId) {
  if (use.Character.Get() != Model.Character()) return;
  Model.LocalSetInteracting(objectId);
  // The city knows by then who sits where, whatever the others answer to the call.
  if (SessionRunner* runner = Model.Runner()) runner->SendState(*Model.NetworkObject());
  Model.RPC_SetInteracting(objectId);
}

void BotExecutor::OnSpawned() {
  Model._characterId = SignedIn::Character().ID;
}

// A newcomer looks for a free place before the first picture; until then others would be where they
// once came in.
void RemoteExecutor::OnSpawned() {
  Model.Owner()->SetPosition(Model._transform.Value().Position);
}

void RemoteExecutor::OnRender() {
  if (const auto span = Model._transform.Interpolate()) {
    OnSyncAvatarTransform.Publish(NetworkTransform::Between(span->From, span->To, span->Fraction));
  } else {
    const NetworkTransform& pose = Model._transform;
    OnSyncAvatarTransform.Publish({pose.Position, pose.Rotation, 0});
  }
}

}  // namespace Zorvan
