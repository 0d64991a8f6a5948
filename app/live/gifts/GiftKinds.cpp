/*
 * Keeps one GiftKind for each gift type and looks it up, with ITEM as the fallback.
 */
#include "app/live/gifts/GiftKinds.h"

#include <map>

#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

const AppStatic<std::map<EnumGiftType, GiftKind>> Kinds;

}  // namespace

void GiftKinds::Add(GiftKind kind) {
  const EnumGiftType type = kind.Type;
  // A second Add for the same type replaces the first.
  Kinds->insert_or_assign(type, std::move(kind));
}

const GiftKind& GiftKinds::Of(std::optional<EnumGiftType> type) {
  const auto found = Kinds->find(type.value_or(EnumGiftType::ITEM));
  // If ITEM itself is missing, the brackets insert it, so the reference still points into the map.
  return found == Kinds->end() ? (*Kinds)[EnumGiftType::ITEM] : found->second;
}

}  // namespace Zorvan
