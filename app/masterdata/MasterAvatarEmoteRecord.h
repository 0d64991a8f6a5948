/*
 * Holds an emote's values in strings and numbers of its own, so that features need not keep the
 * row. Only GetAvatarMotion goes back to the store.
 */
#pragma once

#include <optional>
#include <string>

#include "app/masterdata/tables/EmoteTables.h"

namespace Zorvan {

struct MasterAvatarMotion;

// An emote as the features work with it: the values of its row, in the language of that moment.
struct MasterAvatarEmoteRecord {
  // Explicit, so that no row turns into a copy of all these strings unnoticed.
  explicit MasterAvatarEmoteRecord(const MasterEmote& row);

  std::int32_t id, item_id, effect_id, motion_id;
  std::string thumbnail_address;
  std::int32_t icon_flag, state, effect_trigger_id, enable_state_id, equip_motion_type;
  std::string attach_item_address, attach_item_parent;
  float start_display_item_seconds, end_display_item_seconds;
  std::int32_t category, priority;
  bool location_myroom, location_city, location_live, location_gallery, location_meetandgreet,
      location_waitingroom, location_gifting, location_roof, location_indoor;
  std::optional<EnumEmoteType> emote_type;
  std::optional<Decimal> add_category;
  // Absent means that the emote belongs to no such group. IsSequentialEmote and IsGroupEmote test
  // only for presence, so an id of 0 would count as a group.
  std::optional<std::int32_t> sequential_emote_group_id, group_emote_id;

  std::int32_t State() const { return state; }
  bool IsSequentialEmote() const { return sequential_emote_group_id.has_value(); }
  bool IsGroupEmote() const { return group_emote_id.has_value(); }
  const MasterAvatarMotion* GetAvatarMotion() const;
};

}  // namespace Zorvan
