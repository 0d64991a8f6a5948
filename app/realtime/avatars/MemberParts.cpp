#include "app/realtime/avatars/MemberParts.h"

#include <vector>

#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

const AppStatic<std::vector<MemberParts::Attach>> Parts;

}  // namespace

void MemberParts::Add(Attach attach) {
  Parts->push_back(std::move(attach));
}

void MemberParts::AttachTo(NetworkAvatarModel& member, MemberKind kind) {
  for (const Attach& attach : *Parts) attach(member, kind);
}

}  // namespace Zorvan
