/*
 * Spreads the making of bodies and parts over frames and moves a part's springs onto the body.
 * TakeTurnAsync admits bodies and InstancePartAsync parts, each with its own count per frame;
 * bodies also hold back while many parts are queued. CopySpringBone goes through the structure,
 * which remembers the colliders that earlier parts brought.
 */
#include "app/avatar/assembly/AvatarPartBuilder.h"

#include "app/avatar/assembly/LoadFor.h"
#include "app/avatar/motion/SpringBoneColliderSwitch.h"
#include "engine/assets/AssetError.h"
#include "engine/animation/SpringBone.h"
#include "engine/animation/SpringBoneColliderGroup.h"
#include "engine/core/AppStatic.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"
#include "engine/scene/Thing.h"

namespace Zorvan {

namespace {

// A body sets off the fetching of all its parts, and ends in a nameplate.
constexpr int BodiesPerFrame = 1;
// One avatar in all its clothes.
constexpr int PartsPerFrame = 14;

// Far more than the richest body of ours, for hosts may have finer ones.
constexpr std::size_t LargestPiece = 60'000;

// Counts the turns given in the current frame; the first question in a new frame starts again from
// 0. With 14 per frame the fifteenth is refused and has to ask again in the next one.
struct Turns {
  std::int64_t Frame = -1;
  int Taken = 0;

  // Fewer where a single one takes long.
  bool TryTake(int perFrame) {
    const std::int64_t now = App::Current().Time().FrameNumber();
    if (std::exchange(Frame, now) != now) Taken = 0;
    return Thing::IsTimeLeft() && ++Taken <= perFrame;
  }
};
const AppStatic<Turns> BodyTurns, PartTurns;
// The people who have come are finished before others begin.
const AppStatic<int> WaitingParts;

}  // namespace

bool AvatarPartBuilder::IsWearable(const Thing& piece) {
  return piece.Size() <= LargestPiece && !piece.HasBakedLight();
}

Task<> AvatarPartBuilder::TakeTurnAsync(CancelToken token) {
  // The queue is looked at first, so a body that must wait for parts uses up no turn. 14 waiting
  // parts let it through, 15 hold it back.
  while (*WaitingParts > PartsPerFrame || !BodyTurns->TryTake(BodiesPerFrame))
    co_await NextFrame(token);
  // The loop may end without a wait, and then nothing else has looked at the token.
  token.ThrowIfCanceled();
}

Task<Ref<SceneObject>> AvatarPartBuilder::InstancePartAsync(Structure structure,
                                                            std::string dataPath,
                                                            CancelToken token) {
  const auto part = co_await LoadForAsync<Thing>(structure->Body, dataPath, token);
  if (!part || !IsWearable(*part)) throw AssetError(dataPath + " is nothing to wear");
  {
    ++*WaitingParts;
    // Counts down even when the wait is cancelled. A count left too high would in time keep all
    // new bodies waiting.
    const AtEnd isOver([] { --*WaitingParts; });
    while (!PartTurns->TryTake(PartsPerFrame)) co_await NextFrame(token);
  }
  token.ThrowIfCanceled();
  SceneObject* instance = part->Instantiate(structure->Body);
  // Puts the part at the body's origin, without a turn, but keeps the scale it came with.
  instance->SetLocalPose({}, {}, instance->LocalScale());
  co_return instance;
}

void AvatarPartBuilder::CopySpringBone(AvatarStructure& structure, SceneObject& partInstance) {
  // The groups go first, as the springs below look up their copies by name.
  for (auto* group : ActiveWithin<SpringBoneColliderGroup>(partInstance)) {
    CopyColliderGroupIfNeeded(structure, *group);
  }
  for (auto* source : ActiveWithin<SpringBone>(partInstance)) {
    SpringBone* copy = structure.Skeleton.CopySpring(*source, *structure.SpringRoot);
    for (Ref<SpringBoneColliderGroup>& group : copy->ColliderGroups) {
      if (!group) continue;
      const auto onBody = structure.SpringBoneColliderGroups.find(group->Name());
      // The copied spring must not point at the part's own colliders. It gets those of the same
      // name on the body, or null when there are none.
      group = onBody == structure.SpringBoneColliderGroups.end() ? nullptr : onBody->second;
    }
    structure.SpringBones.emplace_back(copy);
  }
}

void AvatarPartBuilder::CopyColliderGroupIfNeeded(AvatarStructure& structure,
                                                  SpringBoneColliderGroup& group) {
  SceneObject* bone = structure.Skeleton.First(group.Name());
  // The first part to bring a group for a bone wins, so two garments don't put the same colliders
  // there twice. A group whose name no bone bears is left out.
  if (!bone || structure.SpringBoneColliderGroups.contains(group.Name())) return;
  auto* copy = bone->Add<SpringBoneColliderGroup>();
  copy->Colliders = group.Colliders;
  structure.SpringBoneColliderGroups[group.Name()] = copy;
  if (const auto* colliderSwitch = group.Get<SpringBoneColliderSwitch>()) {
    bone->Add<SpringBoneColliderSwitch>()->Copy(*colliderSwitch);
  }
}

}  // namespace Zorvan
