/*
 * Answers the calls by which visitors list live rooms and building rooms, and by which performers
 * register for a place, change its door text, and start and end a stream. Visitor lists load the
 * performers once and match them to places by area, or by building and room number. On the
 * performer side, registering comes first: it holds a place until the next reset, and both
 * starting a stream and setting the text are refused without it. Registration and door text live
 * in live_areas, while a running stream has its own row in streams, so a new text is written to
 * both.
 */
#include "app/api/ops/area/AreaApi.h"
#include "app/api/ops/building/BuildingApi.h"
#include "app/api/ops/liver/LiverApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/content/UserText.h"
#include "city/handlers/Distinct.h"
#include "city/push/PushService.h"
#include "city/server/Handlers.h"
#include "city/store/Characters.h"
#include "city/store/CityDay.h"
#include "city/store/Paging.h"
#include "city/store/Performers.h"
#include "city/store/Pictures.h"
#include "city/store/Streams.h"
#include "city/store/Whereabouts.h"

namespace Zorvan {

// Where performers stream from: the live rooms of the city and the rooms of its buildings.
namespace {

// Together these bound the search for a free building room: 3 floors of 6 rooms make 18 slots.
constexpr std::int32_t FloorCount = 3;
constexpr std::int32_t RoomsOnFloor = 6;
// Two lines of thirteen, and the break between them.
constexpr std::size_t LongestPortalText = 27;

// Registrations end at five in the morning in Japan.
DateTime NextReset(DateTime now) {
  // Moves the clock so that five in the morning falls on midnight, takes the next midnight, and
  // moves back. With an offset of nine hours the shift is four: 19:00 UTC becomes 23:00, the next
  // midnight is 00:00, and back again that is 20:00 UTC, which is 05:00 in Japan. The last
  // millisecond is taken off so that a registration ends just before the reset and not on it.
  const TimeSpan shift = CityDay::Offset - TimeSpan::FromHours(5);
  return (now + shift).Date().AddDays(1) - shift - TimeSpan::FromMilliseconds(1);
}

// The null check comes first, so a performer who holds no area is passed over before the number is
// read and compared.
std::optional<Performer> InArea(const std::vector<Performer>& performers, std::int32_t areaId) {
  return FindPerformer(performers, [&](const Performer& one) {
    return !one.IsNull("area_id") && one.Int("area_id") == areaId;
  });
}

std::optional<Performer> InRoom(const std::vector<Performer>& performers, std::int32_t buildingId,
                                std::int32_t roomNumber) {
  return FindPerformer(performers, [&](const Performer& one) {
    return one.Int("building_id") == buildingId && one.Int("room_number") == roomNumber;
  });
}

// Points into the city's content, or is null when no studio is set up in that room. Studios take
// up rooms just as performers do, so the room list and the search for a free room both ask here.
const OpenStudio* OpenStudioIn(const Call& call, std::int32_t buildingId, std::int32_t roomNumber) {
  return FindRow(call.Content.OpenStudios, [&](const OpenStudio& studio) {
    return studio.BuildingId == buildingId && studio.RoomNumber == roomNumber;
  });
}

// Several spans can share one group, and it is enough that one of them contains the present
// moment. A group without spans is closed. Areas and buildings keep their spans in different
// tables, hence the template.
template <class TSpan>
bool IsOpen(const Call& call, const List<TSpan>& spans, std::int32_t groupId) {
  return FindRow(spans, [&](const TSpan& span) {
    return span.GroupId == groupId && IsBetween(call.Now, span.OpenAt, span.CloseAt);
  });
}

// --- What visitors ask.

// An app asks for all doors of a place at once: one room that has been retired must not close the
// rest.
AreaLiveRoomResponse ListLiveRooms(Call& call, const AreaLiveRoomRequest& request) {
  // Only areas with a performer get an entry, so the answer can be shorter than the request and an
  // empty one is still a success.
  AreaLiveRoomResponse response{.LiveRooms = List<AreaLiveRoomData>{}};
  const auto performers = AllPerformers(call);
  const std::vector<std::int32_t> ids = Distinct(request.MasterAreaIds);
  const auto exists = [&](std::int32_t id) {
    return FindId(call.Content.Master().MasterAreas, id) != nullptr;
  };
  // Refuses only when ids were given and not one of them is known. With one known and one retired
  // id the list goes on, and an empty request gets an empty list.
  if (!ids.empty() && std::ranges::none_of(ids, exists))
    return {AreaLiveRoomResponseCode::NOT_EXIST_ROOM_ID};
  for (const std::int32_t areaId : ids) {
    const auto performer = InArea(performers, areaId);
    if (!performer) continue;
    response.LiveRooms.Add({.MasterAreaId = areaId,
                            .IsStreaming = Whereabouts::IsOnAirAtHerPlace(call, *performer),
                            .LiverCharacterName = performer->Text("name"),
                            .PortalText = performer->Text("portal_text"),
                            .SignboardImagePath = PictureUrl(call, performer->Text("signboard")),
                            .LiverCustomRoomId = performer->Text("custom_room_id")});
  }
  return response;
}

// Builds the door of one room, taken or free. Without a performer the texts are empty and both
// flags are false, but the place itself is still filled in from the building and room number. When
// a performer is given, they must hold a building room, because the result of RoomOf is
// dereferenced unchecked.
BuildingRoomData ToRoomData(Call& call, std::int32_t buildingId, std::int32_t roomNumber,
                            const std::optional<Performer>& performer) {
  const auto text = [&](const char* column) { return performer ? performer->Text(column) : ""; };
  return {.BuildingArea = performer ? *RoomOf(*performer) : RoomOf(buildingId, roomNumber),
          .IsStreaming = performer && Whereabouts::IsOnAirAtHerPlace(call, *performer),
          .LiverCharacterName = text("name"),
          .PortalText = text("portal_text"),
          .SignboardImagePath = PictureUrl(call, text("signboard")),
          .IsEnableSignboard = performer && !performer->IsNull("signboard"),
          .LiverCustomRoomId = text("custom_room_id")};
}

// Apps open the door of any room that has a name on it.
BuildingRoomData ToRoomData(Call& call, const OpenStudio& studio) {
  // Starts from a free room and puts the studio's place, host and text over it. The streaming and
  // signboard flags therefore stay false.
  BuildingRoomData room = ToRoomData(call, studio.BuildingId, studio.RoomNumber, std::nullopt);
  room.BuildingArea = RoomOf(studio.BuildingId, studio.RoomNumber, studio.StyleId);
  room.LiverCharacterName = studio.Host;
  room.PortalText = studio.PortalText;
  return room;
}

BuildingRoomListResponse ListBuildingRooms(Call& call, const BuildingRoomListRequest& request) {
  using Code = BuildingRoomListResponseCode;
  const std::int32_t id = request.MasterBuildingId;
  if (!FindId(call.Content.Master().MasterBuildings, id)) return {Code::NOT_FOUND_BUILDING};
  // Floor 0 stands for all floors, so it passes here and the loop below skips nothing. A floor
  // from 1 to 3 leaves only that one.
  if (request.FloorNumber < 0 || request.FloorNumber > FloorCount) return {Code::NOT_FOUND_FLOOR};
  BuildingRoomListResponse response;
  const auto performers = AllPerformers(call);
  for (std::int32_t floor = 1; floor <= FloorCount; ++floor) {
    if (request.FloorNumber != 0 && request.FloorNumber != floor) continue;
    for (std::int32_t number = floor * 100; number <= floor * 100 + RoomsOnFloor; ++number) {
      const auto performer = InRoom(performers, id, number);
      // A performer goes before a studio in the same room, and the studio is looked up only when
      // nobody is registered there.
      const OpenStudio* studio = performer ? nullptr : OpenStudioIn(call, id, number);
      response.Rooms.Add(studio ? ToRoomData(call, *studio) : ToRoomData(call, id, number, performer));
    }
  }
  return response;
}

// --- What performers do.

template <class TResponse>
TResponse OwnRegistration(Call& call) {
  // Reads the performer afresh, which lets registering use this for its answer right after the
  // place has been written. Somebody without a registration gets an empty answer rather than an
  // error code. The code type is taken from the response, since each response has its own.
  const auto self = CallingPerformer(call);
  if (!self) return {decltype(TResponse::ResponseCode)::INVALID_LIVER};
  if (!IsRegistered(*self)) return {};
  return {.MasterAreaId = self->Int("area_id"),
          .BuildingArea = RoomOf(*self),
          .LiverCustomRoomId = self->Text("custom_room_id"),
          .ExpiredAt = self->Date("expires_at").ToUtc().Format("yyyy-MM-dd") + "T" +
                       self->Date("expires_at").ToUtc().Format("HH:mm:ss") + "Z"};
}

using SetCode = LiverLiveRoomSetResponseCode;

// Checks in this order: the room exists and is open, the caller's rank allows it, nobody holds its
// area. The first failure decides the code, and nothing is written before all three have passed.
SetCode TakeLiveRoom(Call& call, const LiverLiveRoomSetRequest& request) {
  const AllMasterdata& master = call.Content.Master();
  const MasterLiveRoom* room = FindId(master.MasterLiveRooms, request.LiveRoomId);
  if (!room || !IsOpen(call, master.MasterLiveRoomOpenSpans, room->LiveRoomOpenSpanGroupId))
    return SetCode::LIVE_ROOM_NOT_FOUND;
  const auto* rank =
      FindId(master.MasterLiverRanks, FindCharacter(call, call.CharacterId)->Number("liver_rank"));
  const bool isAllowed =
      rank && FindRow(master.MasterLiverRankRoomGroups, [&](const auto& row) {
        // A rank names a group, and the group has one row for each room it allows. A rank that is
        // not in the masterdata allows none.
        return row.GroupId == rank->LiverRankRoomGroupId && row.LiveRoomId == room->Id;
      });
  if (!isAllowed) return SetCode::UNAVAILABLE_LIVE_ROOM_BY_USER;
  if (InArea(AllPerformers(call), room->LiveRoomAreaId)) return SetCode::OCCUPIED_LIVE_ROOM;
  HoldPlace(call.Db, call.CharacterId,
            {.AreaId = room->LiveRoomAreaId,
             .CustomRoomId = request.LiverCustomRoomId.View(),
             .Until = NextReset(call.Now)});
  return SetCode::SUCCESS;
}

// The lowest room that is free. A performer's own room needs no style.
SetCode TakeBuildingRoom(Call& call, const LiverLiveRoomSetRequest& request) {
  const AllMasterdata& master = call.Content.Master();
  const MasterBuilding* building = FindId(master.MasterBuildings, request.MasterBuildingId);
  // With a room of their own, the first condition still holds but the style's id is not compared,
  // so any building style will match and its id is stored with the place. Without one, the id
  // asked for must be that of a building style.
  const auto* style = FindRow(master.MasterStreamRoomSettings, [&](const auto& row) {
    return row.RoomType == EnumStreamRoomSettingRoomType::ZIDEZ_BUILDING &&
           (row.Id == request.MasterStreamRoomSettingId || !request.LiverCustomRoomId.IsEmpty());
  });
  if (!building || !style ||
      !IsOpen(call, master.MasterBuildingOpenSpans, building->BuildingOpenSpanGroupId))
    return SetCode::LIVE_ROOM_NOT_FOUND;
  const auto performers = AllPerformers(call);
  for (std::int32_t slot = 0; slot < FloorCount * RoomsOnFloor; ++slot) {
    // Turns a running slot into a room number, floor by floor. Slot 0 gives 101, slot 5 gives 106,
    // slot 6 gives 201 and slot 17 gives 306.
    const std::int32_t number = (slot / RoomsOnFloor + 1) * 100 + slot % RoomsOnFloor + 1;
    if (InRoom(performers, building->Id, number) || OpenStudioIn(call, building->Id, number))
      continue;
    HoldPlace(call.Db, call.CharacterId,
              {.BuildingId = building->Id,
               .RoomNumber = number,
               .StyleId = style->Id,
               .CustomRoomId = request.LiverCustomRoomId.View(),
               .Until = NextReset(call.Now)});
    return SetCode::SUCCESS;
  }
  return SetCode::OCCUPIED_LIVE_ROOM;
}

// The room must exist and belong to the caller. Somebody else's room counts as not found.
bool OwnsCustomRoom(Call& call, const String& roomId) {
  return call.Db.Number("SELECT COUNT(*) FROM custom_rooms WHERE room_id = ? AND character_id = ?",
                        roomId, call.CharacterId) > 0;
}

LiverLiveRoomSetResponse RegisterLiveRoom(Call& call, const LiverLiveRoomSetRequest& request) {
  const auto self = CallingPerformer(call);
  if (!self) return {SetCode::INVALID_LIVER};
  if (IsRegistered(*self)) return {SetCode::REGISTERED_LIVE_ROOM_FOUND};
  if (!request.LiverCustomRoomId.IsEmpty() && !OwnsCustomRoom(call, request.LiverCustomRoomId)) {
    return {SetCode::LIVER_CUSTOM_ROOM_NOT_FOUND};
  }
  // One of an earlier registration that nobody has ended.
  Streams::End(call);
  // A live room id decides the path, and the building fields are then not looked at.
  const SetCode code =
      request.LiveRoomId ? TakeLiveRoom(call, request) : TakeBuildingRoom(call, request);
  if (code != SetCode::SUCCESS) return {code};
  // The performer loaded above was read before the place was held, so the answer is built from a
  // new read.
  return OwnRegistration<LiverLiveRoomSetResponse>(call);
}

LiverLiveRoomUnsetResponse Unregister(Call& call) {
  using Code = LiverLiveRoomUnsetResponseCode;
  const auto self = CallingPerformer(call);
  if (!self) return {Code::INVALID_LIVER};
  if (!IsRegistered(*self)) return {Code::NO_REGISTERED_LIVE_ROOM};
  // A stream has to be ended before its place can be given up.
  if (IsOnAir(*self)) return {Code::IN_STREAMING};
  // The row stays and only its expiry is set back, so the door text in it is kept.
  call.Db.Run("UPDATE live_areas SET expires_at = 0 WHERE performer_id = ?", call.CharacterId);
  return {};
}

LiverPortalGetResponse GetPortalText(Call& call) {
  const auto self = CallingPerformer(call);
  if (!self) return {LiverPortalGetResponseCode::INVALID_LIVER};
  return {.Text = self->Text("portal_text")};
}

LiverPortalSetResponse SetPortalText(Call& call, const LiverPortalSetRequest& request) {
  using Code = LiverPortalSetResponseCode;
  const auto self = CallingPerformer(call);
  if (!self) return {Code::INVALID_LIVER};
  if (!IsRegistered(*self)) return {Code::NO_REGISTERED_LIVE_ROOM};
  // The length is checked on the text as sent, break included: 13 + 1 + 13 = 27. The breaks are
  // removed only afterwards.
  if (!IsParagraph(request.Text, LongestPortalText)) return {Code::INVALID_TEXT_LENGTH};
  // The app breaks a long text where the line is full, also within a word. A door does so by itself;
  // elsewhere it is the name of a stream.
  std::string line = request.Text.Str();
  // This has to come before the search for banned words, or a word split over two lines would not
  // be found.
  std::erase_if(line, [](char c) { return c == '\t' || c == '\n' || c == '\r'; });
  if (HasBannedWord(call, line)) return {Code::NG_WORD};
  // The stored text is what the doors show and what the next stream starts with. The second update
  // reaches only a stream that has not ended and has given a recent enough sign, so older rows
  // left open keep their name.
  call.Db.Run("UPDATE live_areas SET portal_text = ? WHERE performer_id = ?", line,
              call.CharacterId);
  // Many go live first, and the history knows a stream by its name.
  call.Db.Run(
      "UPDATE streams SET portal_text = ? WHERE performer_id = ? AND ended_at IS NULL AND seen_at > ?",
      line, call.CharacterId, Streams::OldestSign(call));
  return {};
}

LiverStreamStartResponse StartStream(Call& call) {
  using Code = LiverStreamStartResponseCode;
  const auto self = CallingPerformer(call);
  if (!self) return {Code::INVALID_LIVER};
  if (!IsRegistered(*self)) return {Code::NOT_REGISTERED_LIVE_ROOM};
  if (IsOnAir(*self)) return {Code::IN_STREAMING};
  // The stream takes its name from the door text at this moment. It begins before fans are told,
  // so the message goes out for a stream that already exists.
  Streams::Begin(call, self->Text("portal_text"));
  PushService::TellFansOfStream(call);
  return {.TodayStreamSeconds = Streams::SecondsToday(call, call.CharacterId)};
}

template <class TResponse>
TResponse EndStream(Call& call) {
  using Code = decltype(TResponse::ResponseCode);
  // Registration is not asked for, so a stream can still be ended after the place has run out. The
  // ordinary and the forced end both come here and differ only in their response type.
  if (!CallingPerformer(call)) return {Code::INVALID_LIVER};
  if (!Streams::End(call)) return {Code::NOT_STREAMING};
  return {};
}

}  // namespace

void AddLiveAreaHandlers(Handlers& handlers) {
  handlers.On(AreaApi::AreaLiveRoomPost, ListLiveRooms);
  handlers.On(BuildingApi::BuildingRoomListPost, ListBuildingRooms);
  handlers.On(LiverApi::LiverLiveRoomGet, OwnRegistration<LiverLiveRoomGetResponse>);
  handlers.On(LiverApi::LiverLiveRoomSet, RegisterLiveRoom);
  handlers.On(LiverApi::LiverLiveRoomUnset, Unregister);
  handlers.On(LiverApi::LiverPortalGet, GetPortalText);
  handlers.On(LiverApi::LiverPortalSet, SetPortalText);
  handlers.On(LiverApi::LiverStreamStartPost, StartStream);
  handlers.On(LiverApi::LiverStreamEndPost, EndStream<LiverStreamEndResponse>);
  handlers.On(LiverApi::LiverStreamForceEndPost, EndStream<LiverStreamForceEndResponse>);
}

}  // namespace Zorvan
