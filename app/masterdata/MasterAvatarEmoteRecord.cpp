/*
 * Copies a row of the emote table into a record of plain values and finds the motion that belongs
 * to it. The copy is made once, in the constructor, while the motion is looked up in the current
 * store at each call.
 */
#include "app/masterdata/MasterAvatarEmoteRecord.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAvatarMotionController.h"
#include "app/masterdata/controllers/MasterEmoteController.h"

namespace Zorvan {

// The thumbnail is chosen for the language of this moment, so a record made before a change of
// language keeps the old address. A missing item or display time becomes 0 and can no longer be
// told from a 0 in the row; the optional values at the end stay optional.
MasterAvatarEmoteRecord::MasterAvatarEmoteRecord(const MasterEmote& row)
    : id(row.Id),
      item_id(row.ItemId.value_or(0)),
      effect_id(row.EffectId),
      motion_id(row.MotionId),
      thumbnail_address(MasterEmoteExtensions::LocalizedThumbnailAddress(row)),
      icon_flag(row.IconFlag),
      state(row.State),
      effect_trigger_id(row.EffectTriggerId),
      enable_state_id(row.EnableStateId),
      equip_motion_type(row.EquipMotionType),
      attach_item_address(row.AttachItemAddress.View()),
      attach_item_parent(row.AttachItemParent.View()),
      start_display_item_seconds(row.StartDisplayItemSeconds.value_or(0)),
      end_display_item_seconds(row.EndDisplayItemSeconds.value_or(0)),
      category(static_cast<std::int32_t>(row.Category)),
      priority(row.Priority),
      location_myroom(row.LocationMyroom),
      location_city(row.LocationCity),
      location_live(row.LocationLive),
      location_gallery(row.LocationGallery),
      location_meetandgreet(row.LocationMeetandgreet),
      location_waitingroom(row.LocationWaitingroom),
      location_gifting(row.LocationGifting),
      location_roof(row.LocationRoof),
      location_indoor(row.LocationIndoor),
      emote_type(row.EmoteType),
      add_category(row.AddCategory),
      sequential_emote_group_id(row.SequentialEmoteGroupId),
      group_emote_id(row.GroupEmoteId) {}

const MasterAvatarMotion* MasterAvatarEmoteRecord::GetAvatarMotion() const {
  // Needs a current MasterDataManager, or Current throws. The result is null if the table has no
  // row with this id.
  return MasterDataManager::Current().AvatarMotion->GetRecordById(motion_id);
}

}  // namespace Zorvan
