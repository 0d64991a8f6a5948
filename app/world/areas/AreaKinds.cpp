/*
 * Keeps one AreaKind for each area type in a shared map, where features add them and others look
 * them up.
 */
#include "app/world/areas/AreaKinds.h"

#include <map>

#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

const AppStatic<std::map<EnumAreaType, AreaKind>> Kinds;

}  // namespace

void AreaKinds::Add(AreaKind kind) {
  const EnumAreaType type = kind.Type;
  Kinds->insert_or_assign(type, std::move(kind));
}

const AreaKind* AreaKinds::Find(EnumAreaType type) {
  const auto found = Kinds->find(type);
  // Entries of a map stay where they are, so the pointer survives later additions; adding the same
  // type again changes what it points to.
  return found == Kinds->end() ? nullptr : &found->second;
}

}  // namespace Zorvan
