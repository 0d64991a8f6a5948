#include "app/karaoke/rooms/NetworkKaraokeReservationSynchronizer.h"

#include <algorithm>

#include "app/masterdata/ServerDateTime.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/session/NetworkArrayExtensions.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr double StateWait = 0.5;
// By then a change has left, or the authority has gone without it.
constexpr double ChangeWait = 0.3;

}  // namespace

void NetworkKaraokeReservationSynchronizer::OnCreate() {
  _reservationSettingsInt.Changes().Subscribe(this, [this] {
    UpdateReservationSetting();
    _onUpdated.Publish(_reservationInfos);
  });
}

void NetworkKaraokeReservationSynchronizer::Spawned() {
  UpdateReservationSetting();
  if (const auto playing = GetPlayingReservationInfo()) _lastTurn = playing->Id;
}

int NetworkKaraokeReservationSynchronizer::Count() const {
  if (!IsSpawned()) return 0;
  const auto& ids = _ids.Items();
  const auto last = std::ranges::find_if(ids.rbegin(), ids.rend(), [](int id) { return id > 0; });
  return static_cast<int>(ids.rend() - last);
}

std::optional<ReservationInfo> NetworkKaraokeReservationSynchronizer::GetPlayingReservationInfo()
    const {
  const auto playing =
      std::ranges::find_if(_reservationInfos, [](const auto& info) { return IsPlaying(info); });
  return playing == _reservationInfos.end() ? std::nullopt : std::optional(*playing);
}

int NetworkKaraokeReservationSynchronizer::IndexOf(std::int32_t id) const {
  const auto found = std::ranges::find(_reservationInfos, id, &ReservationInfo::Id);
  return found == _reservationInfos.end() ? -1
                                          : static_cast<int>(found - _reservationInfos.begin());
}

std::optional<ReservationInfo> NetworkKaraokeReservationSynchronizer::Find(std::int32_t id) const {
  const int index = IndexOf(id);
  return index < 0 ? std::nullopt : std::optional(_reservationInfos[index]);
}

Task<> NetworkKaraokeReservationSynchronizer::ChangeAsync(std::function<void()> change,
                                                          std::function<bool()> isChanged) {
  const CancelToken life = LifeToken();
  while (IsSpawned()) {
    if (!HasStateAuthority()) co_await NetworkObject()->TakeStateAuthorityAsync(life);
    UpdateReservationSetting();
    change();
    co_await Delay(ChangeWait, life);
    if (isChanged()) co_return;
  }
  throw Canceled();
}

std::int32_t NetworkKaraokeReservationSynchronizer::NewId() const {
  auto id = static_cast<std::int32_t>(ServerDateTime::Now().TimeOfDay().TotalMilliseconds());
  // Two may come within one frame, and 0 is an empty place.
  id = std::max(id, 1);
  while (IndexOf(id) >= 0) ++id;
  return id;
}

Task<int> NetworkKaraokeReservationSynchronizer::ReserveAsync(Wish wish) {
  wish.Settings.PlayStatus = ReservationPlayStatus::Prepare;
  std::int32_t id = 0;
  co_await ChangeAsync([this, &wish, &id] { id = Append(wish); },
                       [this, &id] { return IndexOf(id) >= 0; });
  co_return IndexOf(id) + 1;
}

std::int32_t NetworkKaraokeReservationSynchronizer::Append(const Wish& wish) {
  const int index = Count();
  if (index >= MAX_RESERVATION_COUNT) throw std::runtime_error("the karaoke queue is full");
  const std::int32_t id = NewId();
  _characterIds.Set(index, wish.CharacterId);
  _reservationCharacterIds.Set(index, wish.ReservationCharacterId);
  _songIds.Set(index, wish.SongId);
  _archiveRecordIds.Set(index, wish.ArchiveRecordId);
  _ids.Set(index, id);
  _reservationSettingsInt.Set(index, wish.Settings.Serialize());
  UpdateReservationSetting();
  return id;
}

Task<> NetworkKaraokeReservationSynchronizer::SelectAsync(ReservationInfo reservation) {
  const std::int32_t id = reservation.Id;
  return ChangeAsync(
      [this, id] {
        // Whoever was the master before has begun one.
        if (HasPlayingSong()) return;
        const int index = IndexOf(id);
        if (index < 0) throw std::runtime_error("the song has left the karaoke queue");
        // Somebody before it may have come back.
        if (std::ranges::find_if(_reservationInfos, ValidateNextSong) - _reservationInfos.begin() <
            index)
          throw std::runtime_error("it is another song's turn");
        SongSettings settings = *_reservationInfos[index].Settings;
        settings.PlayStatus = ReservationPlayStatus::Playing;
        _reservationSettingsInt.Set(index, settings.Serialize());
        UpdateReservationSetting();
        ClearReservationsFromHeadToIndex(index - 1);
        RPC_Play(id);
      },
      [this, id] { return IndexOf(id) < 0 || HasPlayingSong(); });
}

Task<> NetworkKaraokeReservationSynchronizer::EndReservationAsync(std::int32_t id) {
  return ChangeAsync(
      [this, id] {
        const auto reservation = Find(id);
        if (!reservation) return;
        reservation->Settings->PlayStatus = ReservationPlayStatus::End;
        ClearReservationsFromHeadToIndex(IndexOf(id));
        RPC_End(id);
      },
      // A singer who has come back goes on.
      [this, id] {
        const auto left = Find(id);
        return !left || (!IsMyReservation(*left) && IsReserverHere(*left));
      });
}

Task<> NetworkKaraokeReservationSynchronizer::RemoveReservationsAsync(
    std::int32_t lastReservationId) {
  return ChangeAsync(
      [this, lastReservationId] { ClearReservationsFromHeadToIndex(IndexOf(lastReservationId)); },
      [this, lastReservationId] {
        const auto last = Find(lastReservationId);
        return !last || ValidateNextSong(*last);
      });
}

void NetworkKaraokeReservationSynchronizer::ClearReservationsFromHeadToIndex(int index) {
  if (index < 0) return;
  NetworkArrayExtensions::RemoveRange(_ids, 0, index + 1);
  NetworkArrayExtensions::RemoveRange(_characterIds, 0, index + 1);
  NetworkArrayExtensions::RemoveRange(_reservationCharacterIds, 0, index + 1);
  NetworkArrayExtensions::RemoveRange(_songIds, 0, index + 1);
  NetworkArrayExtensions::RemoveRange(_archiveRecordIds, 0, index + 1);
  NetworkArrayExtensions::RemoveRange(_reservationSettingsInt, 0, index + 1);
  UpdateReservationSetting();
}

void NetworkKaraokeReservationSynchronizer::UpdateReservationSetting() {
  const Reservations before = std::exchange(_reservationInfos, {});
  for (int i = 0; i < Count(); ++i) {
    const auto known = std::ranges::find(before, _ids[i], &ReservationInfo::Id);
    ReservationInfo info = known != before.end() ? *known : CreateReservation(i);
    *info.Settings = SongSettings::Deserialize(_reservationSettingsInt[i]);
    _reservationInfos.push_back(std::move(info));
  }
}

ReservationInfo NetworkKaraokeReservationSynchronizer::CreateReservation(int index) const {
  ReservationInfo info;
  info.CharacterId = _characterIds[index];
  info.ReservationCharacterId = _reservationCharacterIds[index];
  info.SongId = _songIds[index];
  info.ArchiveRecordId = _archiveRecordIds[index];
  info.Id = _ids[index];
  info.Type = info.ArchiveRecordId.empty() ? ReservationType::Karaoke : ReservationType::Archived;
  return info;
}

bool NetworkKaraokeReservationSynchronizer::IsReserverHere(const ReservationInfo& reservation) {
  return LiveSessionManager::Instance()->MemberManager().Exists(reservation.ReservationCharacterId);
}

bool NetworkKaraokeReservationSynchronizer::ValidateNextSong(const ReservationInfo& reservation) {
  return reservation.Settings->PlayStatus == ReservationPlayStatus::Prepare &&
         IsReserverHere(reservation);
}

std::optional<ReservationInfo> NetworkKaraokeReservationSynchronizer::GetNext() {
  if (!IsSpawned() || _reservationInfos.empty()) return std::nullopt;
  const auto next = std::ranges::find_if(_reservationInfos, ValidateNextSong);
  const std::optional<ReservationInfo> result =
      next == _reservationInfos.end() ? std::nullopt : std::optional(*next);
  if (next != _reservationInfos.begin() && !_removal.IsPending())
    _removal = RemoveReservationsAsync(std::prev(next)->Id);
  return result;
}

void NetworkKaraokeReservationSynchronizer::OnRPC_Play(PlayerRef, std::int32_t reservationId) {
  PublishTurnAsync(reservationId).Forget();
}

void NetworkKaraokeReservationSynchronizer::OnRPC_End(PlayerRef, std::int32_t reservationId) {
  if (const auto ended = Find(reservationId)) _onEnd.Publish(*ended);
}

Task<> NetworkKaraokeReservationSynchronizer::PublishTurnAsync(std::int32_t id) {
  const double end = App::Current().Time().GameTime() + StateWait;
  const auto hasBegun = [this, id] {
    const auto playing = GetPlayingReservationInfo();
    return playing && playing->Id == id;
  };
  while (!hasBegun()) {
    if (App::Current().Time().GameTime() >= end) co_return;
    co_await NextFrame(LifeToken());
  }
  if (std::exchange(_lastTurn, id) != id) _onPlayNext.Publish(*Find(id));
}

}  // namespace Zorvan
