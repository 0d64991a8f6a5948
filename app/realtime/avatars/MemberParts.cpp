/*
 * Keeps two app-wide lists of callbacks and runs them in the order they were added, one for a
 * session's member and one for the template. Nothing is caught up on: a part added after a run
 * misses that member or template.
 */
#include "app/realtime/avatars/MemberParts.h"

#include <vector>

#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

const AppStatic<std::vector<MemberParts::Attach>> Parts;
const AppStatic<std::vector<std::function<void(SceneObject&)>>> TemplateParts;

}  // namespace

void MemberParts::Add(Attach attach) {
  Parts->push_back(std::move(attach));
}

void MemberParts::AttachTo(NetworkAvatarModel& member, MemberKind kind) {
  // A callback must not call Add(), which could move the list while it is being walked.
  for (const Attach& attach : *Parts) attach(member, kind);
}

void MemberParts::AddToTemplate(std::function<void(SceneObject& member)> build) {
  TemplateParts->push_back(std::move(build));
}

void MemberParts::Complete(SceneObject& member) {
  for (const auto& build : *TemplateParts) build(member);
}

}  // namespace Zorvan
