/*
 * Extends the base character so that others can follow what it plays and where its body is. Each
 * emote override lets the base class act first, then publishes through Tell. The first frame adds
 * the collider, and every late frame passes it the current body centre.
 */
#include "app/avatar/character/LiveCharacter.h"

#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/character/LiveCharacterCameraTrigger.h"
#include "app/avatar/character/LiveCharacterCollider.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/core/util/ZorvanLayers.h"
#include "engine/core/AppStatic.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/CharacterController.h"

namespace Zorvan {

namespace {

template <class T>
void Tell(ObservableValue<T>& last, const T& value) {
  // Emote 5 played twice in a row is told twice: the second time the value is equal, so
  // ForceNotify is used.
  last.Value() == value ? last.ForceNotify() : last.Set(value);
}

}  // namespace

bool& LiveCharacterSetting::EnableNavmesh() {
  static const AppStatic<bool> isOn{[] { return true; }};
  return *isOn;
}

void LiveCharacter::OnFirstFrame() {
  AvatarController()->SetEnableNavmesh(LiveCharacterSetting::EnableNavmesh());
  _collider = Owner()->Add<LiveCharacterCollider>();
  if (IsLocal()) SendRequestApiHeatBeatLoop();
}

void LiveCharacter::OnLateFrame() {
  CharacterBase::OnLateFrame();
  // There is no collider until OnFirstFrame has run.
  if (_collider) _collider->SetCenterPos(GetCharacterCenterPosition());
}

void LiveCharacter::EmoteExecute(std::int32_t emoteId) {
  CharacterBase::EmoteExecute(emoteId);
  Tell(ExecuteEmoteId, emoteId);
}

void LiveCharacter::TextEmoteExecute(const std::string& text) {
  CharacterBase::TextEmoteExecute(text);
  Tell(ExecuteTextEmote, text);
}

void LiveCharacter::BreakOffEmote() {
  CharacterBase::BreakOffEmote();
  Tell(ExecuteEmoteId, NoEmote);
}

void LiveCharacter::CreateCameraTrigger() {
  SceneObject* trigger = SceneObject::Create("CameraTrigger", Owner());
  trigger->Layer = ZorvanLayers::Sensor;
  // The shape is copied once, at this call; later changes to the capsule do not reach the trigger.
  LiveCharacterCollider::AddTriggerLike(*Capsule(), *trigger);
  trigger->Add<LiveCharacterCameraTrigger>()->Init(this);
}

void LiveCharacter::SetDrawingCharacter(bool enable) {
  if (CharacterAvatar) CharacterAvatar->SetVisibility(enable);
  DisplayShadow(enable);
}

}  // namespace Zorvan
