/*
 * Feeds a nameplate from one member's model. The stream getters hand out the model's own streams,
 * so changes reach the nameplate directly, while visibility and position are worked out anew at
 * each call. SetupPositionSource() has to come first for the position to mean anything.
 */
#include "app/realtime/avatars/NetworkAvatarNameplateSource.h"

#include "app/avatar/character/LiveCharacter.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/voice/NetworkAvatarVoiceModel.h"

namespace Zorvan {

// Character and authority are read once, so the model must have both settled by now.
NetworkAvatarNameplateSource::NetworkAvatarNameplateSource(NetworkAvatarModel& model)
    : _model(&model), _character(model.Character()), _isRemote(!model.HasStateAuthority()) {}

void NetworkAvatarNameplateSource::SetupPositionSource(Ref<SceneObject> reference, float offset) {
  _reference = reference;
  _offset = offset;
}

bool NetworkAvatarNameplateSource::IsEnable() const {
  // The model is tested first, which keeps the rest from running once it is gone.
  return _model && _model->ShowName.Value() && _character->IsAvatarVisible();
}

Vector3 NetworkAvatarNameplateSource::Position() const {
  // A reference at height 1.5 with an offset of 0.3 gives 1.8; without a reference the result is a
  // default Vector3.
  return _reference ? _reference->Position() + Vector3::Up() * _offset : Vector3();
}

Stream<std::string>* NetworkAvatarNameplateSource::Name() {
  return &_model->userNameObservable();
}

Stream<std::string>* NetworkAvatarNameplateSource::BadgeIds() {
  return &_model->BadgeIdsObservable();
}

Stream<SystemAuthority>* NetworkAvatarNameplateSource::Authorities() {
  return &_model->AuthoritiesObservable();
}

Stream<bool>* NetworkAvatarNameplateSource::IsLive() {
  return &_model->IsLiveObservable();
}

Stream<std::string>* NetworkAvatarNameplateSource::CharacterId() {
  return &_model->characterIdObservable();
}

Stream<VoiceState>* NetworkAvatarNameplateSource::VoiceState() {
  auto* voice = _model->Get<NetworkAvatarVoiceModel>();
  // Null for a member without a voice model, so the caller has to test it.
  return voice ? &voice->VoiceStateObservable() : nullptr;
}

}  // namespace Zorvan
