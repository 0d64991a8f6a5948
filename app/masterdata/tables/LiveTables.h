/*
 * Holds the row types for lives with their breaks, booths and announcements, for call-and-response
 * prompts with their motions, and for Meegree events with their sections. The rows carry data only
 * and point at each other through plain integers: breaks and booths hold a LiveId, sections a
 * MeegreeId, and a live holds both a MeegreeId and a LiveAnnounceId. The types do not check these
 * links.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// PRERECORDLOOP is the one value given a text of its own, which has an underscore that the
// enumerator lacks. Renaming the enumerator does not change that text.
TEXT_ENUM(EnumSpecialEventLiveType, (REALTIME, 1), (PRERECORD, 2),
          (PRERECORDLOOP, 3, "PRERECORD_LOOP"), (MYROOM, 4), (STREET, 5));

struct MasterLive {
  // TicketMasterItemId, MeegreeId and LiveAnnounceId are neither Required nor optional, so the
  // field type alone cannot tell an absent link from a number.
  RECORD(MasterLive,
         (int32_t, Id, Required), (int32_t, TicketMasterItemId), (int32_t, MeegreeId),
         (EnumSpecialEventLiveType, Type, Required), (String, Name, Required),
         (String, Description, Required), (String, PerformerName), (String, LocationName),
         (String, TimelineAsset), (String, ThumbnailAsset, Required), (int32_t, AreaId, Required),
         (int32_t, SpawnPointId, Required), (String, BoothCapacities), (int32_t, LiveAnnounceId),
         (DateTime, StartsAt, Required), (DateTime, OpensAt, Required),
         (DateTime, ClosesAt, Required));
};

struct MasterLiveBreak {
  // Breaks have ids of their own, so one live can have several.
  RECORD(MasterLiveBreak,
         (int64_t, Id, Required), (int32_t, LiveId, Required), (DateTime, BeginsAt, Required),
         (DateTime, EndsAt, Required));
};

// Delays and intervals are in seconds.
struct MasterLiveAnnounce {
  // Id is 64 bits wide, but a live refers to it through a 32-bit LiveAnnounceId, so an id above
  // 2147483647 could not be referenced.
  RECORD(MasterLiveAnnounce,
         (int64_t, Id), (String, BeforeAnnounceAssetId), (int32_t, BeforeAnnounceDelayedPlayback),
         (bool, BeforeAnnounceRepeatPlayback), (int32_t, BeforeAnnounceRepeatPlaybackInterval),
         (String, AfterAnnounceAssetId), (int32_t, AfterAnnounceDelayedPlayback),
         (bool, AfterAnnounceRepeatPlayback), (int32_t, AfterAnnounceRepeatPlaybackInterval));
};

struct MasterLiveBooth {
  RECORD(MasterLiveBooth,
         (int64_t, Id), (int32_t, LiveId), (int32_t, Seq), (int32_t, TicketMasterItemId));
};

struct MasterCallAndResponse {
  // MotionGroupId matches GroupId of the motion group rows, not their Id. The En columns are not
  // Required, so English text and addresses may be missing where the others are present.
  RECORD(MasterCallAndResponse,
         (int32_t, Id, Required), (String, TimelineFilename, Required),
         (String, BeforeTapBtnAddress, Required), (String, BeforeTapTxtAddress, Required),
         (String, AfterTapBtnAddress, Required), (String, AfterTapTxtAddress, Required),
         (String, BeforeTapBtnAddressEn), (String, BeforeTapTxtAddressEn),
         (String, AfterTapBtnAddressEn), (String, AfterTapTxtAddressEn),
         (int32_t, MotionGroupId, Required), (String, CommentText), (String, CommentTextEn),
         (std::optional<DateTime>, CloseAt));
};

struct MasterCallAndResponseMotionGroup {
  // Rows that share a GroupId form one set: (1, 7, 100) and (2, 7, 101) give group 7 the motions
  // 100 and 101.
  RECORD(MasterCallAndResponseMotionGroup, (int32_t, Id), (int32_t, GroupId), (int32_t, MotionId));
};

struct MasterMeegree {
  RECORD(MasterMeegree,
         (int32_t, Id, Required), (String, Name, Required), (String, Description, Required),
         (String, PerformerName, Required), (String, ThumbnailAsset, Required), (String, NameEn),
         (String, DescriptionEn), (String, PerformerNameEn), (String, ThumbnailAssetEn),
         (int32_t, AreaId, Required), (int32_t, SpawnPointId, Required),
         (int32_t, WaitingAreaId, Required), (int32_t, GiftingAreaId, Required),
         (DateTime, OpensAt, Required), (DateTime, ClosesAt, Required));
};

struct MasterMeegreeSection {
  // VisualBeginsAt is kept apart from BeginsAt, so a section can have a visual start that differs
  // from its real one.
  RECORD(MasterMeegreeSection,
         (int64_t, Id), (int32_t, MeegreeId), (int32_t, Seq), (int32_t, TicketMasterItemId),
         (DateTime, VisualBeginsAt), (DateTime, BeginsAt), (DateTime, EndsAt));
};

}  // namespace Zorvan
