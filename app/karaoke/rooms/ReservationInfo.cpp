/*
 * Compares reservations and answers simple questions about them: whether one plays, whether it is
 * in the user's name and which catalogue song it means.
 */
#include "app/karaoke/rooms/ReservationInfo.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

// Settings are compared by content, but CharacterName and UserIconUrl by pointer. Two reservations
// built separately therefore differ even if all their values agree, while copies of one stay
// equal.
bool ReservationInfo::operator==(const ReservationInfo& other) const {
  return CharacterId == other.CharacterId &&
         ReservationCharacterId == other.ReservationCharacterId && SongId == other.SongId &&
         ArchiveRecordId == other.ArchiveRecordId && *Settings == *other.Settings &&
         Id == other.Id && CharacterName == other.CharacterName &&
         UserIconUrl == other.UserIconUrl && Type == other.Type;
}

bool IsPlaying(const ReservationInfo& reservation) {
  return reservation.Settings->PlayStatus == ReservationPlayStatus::Playing;
}

bool IsMyReservation(const ReservationInfo& reservation) {
  return reservation.ReservationCharacterId == SignedIn::Character().ID;
}

const MasterKaraokeSong* GetSongData(const ReservationInfo& reservation) {
  return MasterDataManager::Current().KaraokeSong->GetRecordById(reservation.SongId);
}

}  // namespace Zorvan
