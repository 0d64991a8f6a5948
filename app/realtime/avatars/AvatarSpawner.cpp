/*
 * Builds the bodies of members and brings them into a session. Templates are registered under the
 * keys of AvatarKeys, and a spawn names one of these keys, so RegisterTemplates has to run before
 * the first spawn. Players and bots share SpawnInternalAsync, which returns once the body is
 * there; only players get a free place sought for them, before the spawn and again after it.
 */
#include "app/realtime/avatars/AvatarSpawner.h"

#include "app/audio/lipsync/LipSyncController.h"
#include "app/avatar/character/Characters.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/motion/NetworkAvatarController.h"
#include "app/realtime/avatars/AvatarKeys.h"
#include "app/realtime/avatars/BotController.h"
#include "app/realtime/avatars/FreePlace.h"
#include "app/realtime/avatars/MemberParts.h"
#include "app/realtime/avatars/NetworkAvatarView.h"
#include "app/realtime/avatars/NetworkClothes.h"
#include "app/realtime/session/RunnerExtensions.h"
#include "app/realtime/voice/AvatarAudioSourceController.h"
#include "app/realtime/voice/NetworkAvatarVoiceModel.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "engine/core/Wait.h"
#include "engine/realtime/ReplicatedTemplates.h"
#include "engine/voice/VoiceSpeaker.h"

namespace Zorvan {

namespace {

// Stealth members have the same parts as others; the flag reaches the view alone.
SceneObject* MakeMember(const char* key, bool isStealth) {
  SceneObject* member = Characters::CreateObject(key, nullptr);
  SceneObject::Create("NameplateTarget", member)->SetLocalPosition({0, Characters::Height, 0});
  member->Add<ReplicatedObject>();
  member->Add<NetworkAvatarController>();
  member->Add<LiveCharacter>();
  member->Add<NetworkAvatarModel>();
  member->Add<NetworkAvatarView>(isStealth);
  member->Add<NetworkClothes>();
  MemberParts::Complete(*member);
  return member;
}

// Bots don't pass through here, so they have neither lip sync nor a speaker. The sound gets a
// child object of its own, while lip sync and the voice model sit on the member.
SceneObject* WithVoice(SceneObject* member) {
  member->Add<LipSyncController>();
  member->Add<NetworkAvatarVoiceModel>();
  SceneObject* mouth = SceneObject::Create("Voice", member);
  mouth->Add<VoiceSpeaker>();
  mouth->Add<AvatarAudioSourceController>();
  return member;
}

}  // namespace

void AvatarSpawner::RegisterTemplates() {
  ReplicatedTemplates::Register(AvatarKeys::Normal,
                                [] { return WithVoice(MakeMember(AvatarKeys::Normal, false)); });
  ReplicatedTemplates::Register(AvatarKeys::Stealth,
                                [] { return WithVoice(MakeMember(AvatarKeys::Stealth, true)); });
  ReplicatedTemplates::Register(AvatarKeys::Bot, [] {
    SceneObject* bot = MakeMember(AvatarKeys::Bot, false);
    bot->Add<BotController>();
    return bot;
  });
}

// One reason is enough to be unseen. All are read at the time of the call, so a later change of a
// setting counts from the next spawn on.
std::string AvatarSpawner::SelectUserAvatarRef() {
  const bool isUnseen = UserUtility::IsGM() || UserUtility::IsRec() ||
                        UserSettings::Current().IsStealthState.Value() ||
                        SignedIn::User().IsMute.Value();
  return isUnseen ? AvatarKeys::Stealth : AvatarKeys::Normal;
}

Task<Ref<ReplicatedObject>> AvatarSpawner::SpawnAsync(Ref<SessionRunner> runner,
                                                      TransformPoint spawnTransform,
                                                      CancelToken token) {
  // No check for null is needed after this: the internal spawn either returns a living member or
  // throws.
  const Ref<ReplicatedObject> member = co_await SpawnInternalAsync(
      runner, SelectUserAvatarRef(), FreePlace::Near(spawnTransform), token);
  FreePlace::StepAside(*member->Get<NetworkAvatarModel>());
  co_return member;
}

// A bot stands exactly where it is asked to, even if somebody is there already.
Task<Ref<ReplicatedObject>> AvatarSpawner::SpawnBotAsync(Ref<SessionRunner> runner,
                                                         TransformPoint spawnTransform,
                                                         CancelToken token) {
  return SpawnInternalAsync(runner, AvatarKeys::Bot, spawnTransform, token);
}

// The key comes by value because SpawnBotAsync returns this task without awaiting it: a reference
// to its temporary string would dangle.
Task<Ref<ReplicatedObject>> AvatarSpawner::SpawnInternalAsync(Ref<SessionRunner> runner,
                                                              std::string key,
                                                              TransformPoint spawnPoint,
                                                              CancelToken token) {
  const Ref<ReplicatedObject> member = co_await RunnerExtensions::SpawnAsync(
      *runner, key, spawnPoint.Position, spawnPoint.Rotation, token);
  member->Owner()->SetPositionAndRotation(spawnPoint.Position, spawnPoint.Rotation);
  runner->SetPlayerObject(member);
  const Ref<NetworkAvatarView> view = member->Get<NetworkAvatarView>();
  // A view that is gone ends the wait too, or a member that left early would be waited for until
  // the token is cancelled. The check below then tells the two endings apart.
  co_await WaitUntil([view] { return !view || view->InitializedAvatar(); }, token);
  if (!member) throw Canceled();
  co_return member;
}

}  // namespace Zorvan
