/*
 * Decides who may enter a place and on what terms, and keeps that decision up to date while they
 * are connected. Admission::Of turns a wish into an Admission: it tests for a ban, lets Enter pick
 * the check for the kind of place, has Vouch add what the character's row says, and then builds
 * the realm. Review goes through the relay's visits and calls LookAgain on those concerned, which
 * tests a copy anew and then expels, sends away or renews. Refusals on entry are thrown as
 * HttpError, while those on a later look go to the relay.
 */
#include "city/relay/Admission.h"

#include "app/api/ops/liver/LiverCustomRoomRecords.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/realtime/chat/CommandCodes.h"
#include "app/realtime/session/PlaceName.h"
#include "app/user/SystemAuthority.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/relay/Relay.h"
#include "city/server/Call.h"
#include "city/server/HttpError.h"
#include "city/server/LetOthersIn.h"
#include "city/store/Characters.h"
#include "city/store/Expo.h"
#include "city/store/ForumEvents.h"
#include "city/store/MeetAndGreets.h"
#include "city/store/Mutes.h"
#include "city/store/Performers.h"
#include "city/store/Rooms.h"
#include "city/store/Shows.h"
#include "engine/json/Json.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

// Those that apps ask for are half as long.
constexpr std::size_t LongestRealm = 512;

// A room without a row in open_rooms gives the empty string, which LookAgain reads as closed.
std::string OpeningOf(Call& call, const std::string& room) {
  const auto row = call.Db.First("SELECT opening FROM open_rooms WHERE room_id = ?", room);
  return row ? row->Text("opening") : "";
}

void EnterRoom(Call& call, Admission& admission, const std::string& room,
               const std::string& password) {
  // The password gets its turn when MayEnterRoom has said no, so whoever may come in anyway needs
  // none.
  if (!MayEnterRoom(call, room) && !TryRoomPassword(call, room, password)) {
    throw HttpError(403, "not invited");
  }
  // Has to be set before Vouch runs, which gives the host a seat of their own on the strength of
  // it.
  admission.IsHost = IsOwnRoom(call, room);
  // A phone that comes back to the room that it has opened.
  if (admission.IsHost && !password.empty() && !IsOpenedWith(call, room, password)) {
    throw HttpError(403, "closed, or opened anew by another phone");
  }
  admission.Opening = OpeningOf(call, room);
  // The capacity counts the guests alone, and the host comes on top: a capacity of 4 makes
  // MostPlayers 5.
  const auto guests = call.Db.Number("SELECT capacity FROM open_rooms WHERE room_id = ?", room);
  admission.MostPlayers = static_cast<std::int32_t>(guests) + 1;
}

// A performer's own room has its own limit.
std::int32_t LimitOf(Call& call, const std::string& performer, std::int32_t usual) {
  // The usual limit holds unless every step succeeds: the performer has a room of their own, their
  // hold on a place has not run out by now, and the master data knows the setting that the room
  // names.
  const auto row = call.Db.First(
      "SELECT content FROM custom_rooms JOIN live_areas ON custom_room_id = room_id "
      "WHERE performer_id = ? AND expires_at > ?",
      performer, call.Now);
  if (!row) return usual;
  const auto room = FromJson<LiverCustomRoom>(row->Text("content"));
  const auto* setting = FindId(call.Content.Master().MasterLiverRoomCustomizeSettings,
                               room.MasterLiverRoomCustomizeSettingId);
  return setting ? setting->ParticipaintLimit : usual;
}

// The rooms of the Song House are open to everybody, in their hours.
void CheckSongHouseHours(const Call& call, std::int32_t areaId) {
  const AllMasterdata& master = call.Content.Master();
  // An area that is no karaoke room has no row here and passes without a look at the hours. For
  // one that is, a single open span of its group that contains the present moment is enough.
  const auto* room = FindRow(master.MasterKaraokeRooms,
                             [&](const MasterKaraokeRoom& row) { return row.AreaId == areaId; });
  const auto* hours = room ? FindRow(master.MasterKaraokeRoomOpenSpans,
                                     [&](const MasterKaraokeRoomOpenSpan& span) {
                                       return span.GroupId == room->GroupId &&
                                              IsBetween(call.Now, span.OpenAt, span.CloseAt);
                                     })
                           : nullptr;
  if (room && !hours) throw HttpError(403, "this room is closed");
}

void CheckTerm(const Call& call, const MasterArea& area) {
  // Any other place that has closed tells its visitors so itself, and leads them out.
  if (IsOfExpo(call, area) && !IsExpoOpen(call)) throw HttpError(403, "this place is closed");
}

// Where neither the area nor the building is found, MostPlayers keeps its 0 and the city sets no
// limit. The limit of a room in a building comes from the building's row, unless the performer who
// holds it has their own.
void EnterPublicPlace(Call& call, Admission& admission, const PlaceName& place) {
  const AllMasterdata& master = call.Content.Master();
  const std::string performer = Admission::PerformerAt(call, admission.Place);
  if (const auto* area = FindId(master.MasterAreas, place.NumberOf(PlaceKind::Area))) {
    CheckTerm(call, *area);
    CheckSongHouseHours(call, area->Id);
    admission.MostPlayers = LimitOf(call, performer, area->ParticipaintLimit);
  }
  const BuildingArea room = RoomOf(place.NumberOf(PlaceKind::BuildingRoom));
  if (const auto* house = FindId(master.MasterBuildings, room.MasterBuildingId)) {
    admission.MostPlayers = LimitOf(call, performer, house->ParticipaintLimit);
  }
}

// A section's booth is for those with its ticket, while it lasts; all the guests of a
// meet-and-greet wait in one room, and bring their gifts to one.
void EnterMeetAndGreet(Call& call, Admission& admission, const PlaceName& place) {
  const AllMasterdata& master = call.Content.Master();
  const std::string& guest = admission.Who.CharacterId;
  const auto* section =
      FindId(master.MasterMeegreeSections, place.NumberOf(PlaceKind::MeegreeGreeting));
  // This refuses a known section out of turn. A place without a section goes on to the table
  // below, where being a guest of the event decides.
  if (section && !MeetAndGreets::MayJoinNow(call, guest, *section)) {
    throw HttpError(403, "not this guest's turn");
  }
  // Each entry pairs an event's id with the column that holds the area for that use, so one loop
  // serves all three rooms. The greeting place names a section, hence the detour through its
  // MeegreeId.
  const std::pair<std::int64_t, std::int32_t MasterMeegree::*> rooms[] = {
      {section ? section->MeegreeId : 0, &MasterMeegree::AreaId},
      {place.NumberOf(PlaceKind::MeegreeWaiting), &MasterMeegree::WaitingAreaId},
      {place.NumberOf(PlaceKind::MeegreeGifting), &MasterMeegree::GiftingAreaId}};
  for (const auto& [id, areaId] : rooms) {
    const MasterMeegree* event = FindId(master.MasterMeegrees, id);
    const MasterArea* area = event ? FindId(master.MasterAreas, event->*areaId) : nullptr;
    // A missing event leaves the area null as well, so event->Id is read just for an event that
    // was found. The first entry that passes all tests sets the limit, and running out of entries
    // means a refusal.
    if (!area || !MeetAndGreets::IsGuest(call, guest, event->Id)) continue;
    admission.MostPlayers = area->ParticipaintLimit;
    return;
  }
  throw HttpError(403, "not invited");
}

void EnterShow(const Call& call, Admission& admission, const PlaceName& place) {
  const AllMasterdata& master = call.Content.Master();
  const MasterLive* live = FindId(master.MasterLives, place.NumberOf(PlaceKind::Show));
  const MasterArea* hall = live ? FindId(master.MasterAreas, live->AreaId) : nullptr;
  // A hall can be found only through a live, so testing the hall first also guards *live.
  if (!hall || !Shows::MayEnter(call, admission.Who.CharacterId, *live))
    throw HttpError(403, "not admitted to the show");
  admission.MostPlayers = hall->ParticipaintLimit;
}

bool IsOfMeetAndGreet(const PlaceName& place) {
  using enum PlaceKind;
  return place.Kind == MeegreeWaiting || place.Kind == MeegreeGreeting ||
         place.Kind == MeegreeGifting;
}

// A private place is closed until somebody has said here who may come in.
void Enter(Call& call, Admission& admission, const std::string& password) {
  const PlaceName place = PlaceName::Read(admission.Place);
  using enum PlaceKind;
  if (place.Kind == Public || place.Kind == Area || place.Kind == BuildingRoom)
    return EnterPublicPlace(call, admission, place);
  if (place.Kind == UserRoom) return EnterRoom(call, admission, place.Id, password);
  if (IsOfMeetAndGreet(place)) return EnterMeetAndGreet(call, admission, place);
  if (place.Kind == Show) return EnterShow(call, admission, place);
  throw HttpError(403, "a closed place");
}

// The area, if it is a forum; 0 elsewhere.
std::int32_t ForumAt(const Call& call, const std::string& place) {
  const auto* area =
      FindId(call.Content.Master().MasterAreas, PlaceName::Read(place).NumberOf(PlaceKind::Area));
  return area && area->Type == EnumAreaType::FORUM ? area->Id : 0;
}

// From the event that takes place there.
bool IsBanned(Call& call, const Admission& admission) {
  // The character is looked up in forums alone, as there are no such bans elsewhere. The user id
  // has to come from its row, because Of asks before Vouch has filled in Who.UserId. A character
  // that is gone counts as not banned here, and LookAgain then sends it away when Vouch fails.
  const std::int32_t forum = ForumAt(call, admission.Place);
  const auto character = forum ? FindCharacter(call, admission.Who.CharacterId) : std::nullopt;
  return character && ForumEvents::IsBanned(call, forum, character->Text("user_id"));
}

// None for a character that is no more.
bool Vouch(Call& call, Admission& admission) {
  // Needs CharacterId, Place and IsHost to be set. It returns before it changes anything if the
  // row is missing; otherwise it rebuilds marks, channels, mute and seat from the present state,
  // so that a right that has ended is not carried over.
  const auto row = FindCharacter(call, admission.Who.CharacterId);
  if (!row) return false;
  admission.Crowd = row->Text("crowd");
  admission.IsGameMaster = row->Number("is_game_master") != 0;
  SystemAuthority marks = SystemAuthority::Default;
  if (row->Number("is_official")) marks = marks | SystemAuthority::Official;
  if (!row->IsNull("liver_rank")) marks = marks | SystemAuthority::Liver;
  if (admission.IsGameMaster) marks = marks | SystemAuthority::GM;
  // LookAgain passes a copy of an earlier admission, whose channels would otherwise outlast the
  // right to moderate them.
  admission.ModeratedChannels.clear();
  const std::int32_t forum = ForumAt(call, admission.Place);
  if (forum && ForumEvents::MayModerate(call, forum, row->Text("user_id"))) {
    marks = marks | SystemAuthority::AreaModerator;
    // The prefix followed by the area's number: forum 7 gives the prefix and "7". MayModerate
    // compares whole channel names, so this has to match what the apps send.
    admission.ModeratedChannels = {std::string(CommandCodes::ChannelPrefix) +
                                   std::to_string(forum)};
  }
  // Replaces the whole identity. The old CharacterId is read into the new value before the
  // assignment overwrites it.
  admission.Who = {row->Text("user_id"), admission.Who.CharacterId, row->Text("name"),
                   static_cast<std::int32_t>(marks)};
  const std::string performer = Admission::PerformerAt(call, admission.Place);
  admission.IsMuted = Mutes::IsMuted(call, performer, admission.Who.CharacterId);
  const bool looksAfterIt = admission.IsGameMaster || !admission.ModeratedChannels.empty();
  // At a meet-and-greet, whoever has a liver_rank gets in past a full room, even if no performer
  // is registered for the place.
  const bool meetsHerGuests =
      IsOfMeetAndGreet(PlaceName::Read(admission.Place)) && !row->IsNull("liver_rank");
  admission.HasOwnSeat = looksAfterIt || admission.IsHost || meetsHerGuests ||
                         performer == admission.Who.CharacterId;
  admission.IsListener = forum && !looksAfterIt;
  return true;
}

constexpr auto ModeratorMark = static_cast<std::int32_t>(SystemAuthority::AreaModerator);

bool IsMarkedModerator(const Messages::Identity& who) { return (who.Marks & ModeratorMark) != 0; }

// Shared, so that the copies made of an admission on each later look point to one list. The
// query's ORDER BY provides the order that Friends promises.
std::shared_ptr<const std::vector<std::string>> FriendsOf(Call& call) {
  auto friends = std::make_shared<std::vector<std::string>>();
  for (const DatabaseRow& row : call.Db.All(
           "SELECT friend_id FROM friends WHERE character_id = ? ORDER BY friend_id",
           OwnCharacter(call))) {
    friends->push_back(row.Text("friend_id"));
  }
  return friends;
}

// A moderator's orders end with the event. Her word and her place on the stage are hers until the
// next one begins: many an event takes longer than planned.
void KeepTheStage(Call& call, Admission& admission, const Messages::Identity& before) {
  // Runs after Vouch, which has already dropped the mark if the right to moderate is over;
  // `before` is the identity from before that. The mark and the voice come back, but
  // ModeratedChannels and HasOwnSeat stay as Vouch left them.
  const std::int32_t forum = IsMarkedModerator(before) ? ForumAt(call, admission.Place) : 0;
  if (!forum || !ForumEvents::IsOfLastEvent(call, forum, before.UserId)) return;
  admission.Who.Marks |= ModeratorMark;
  admission.IsListener = false;
}

}  // namespace

Admission Admission::Of(Call& call, const Wish& wish) {
  Admission admission{.Service = wish.Service,
                      .Who = {.UserId = {}, .CharacterId = OwnCharacter(call)},
                      .Place = wish.Place};
  // Comes before Enter, so a banned user gets 423 whatever the other checks would say.
  if (IsBanned(call, admission)) throw HttpError(423, "banned from the event");
  // Has to precede Vouch and the realm, since it sets the IsHost and Opening that they read.
  Enter(call, admission, wish.Password);
  Vouch(call, admission);
  if (wish.Service == RelayService::Session) admission.Friends = FriendsOf(call);
  std::vector<std::string> realm = wish.Kind;
  // The opening is part of the realm, so a room that is opened anew does not share one with
  // visitors of its former opening.
  realm.insert(realm.end(), {admission.Place, admission.Opening});
  // Each part with its length, so that no app id can spell out somebody's room.
  admission.Realm = ToWire(realm);
  // The city looks through all of them again and again.
  if (admission.Realm.size() > LongestRealm) throw HttpError(400, "no such place");
  return admission;
}

std::string Admission::PerformerAt(Call& call, const std::string& place) {
  const PlaceName name = PlaceName::Read(place);
  return Mutes::PerformerAt(call, name.NumberOf(PlaceKind::Area),
                            name.NumberOf(PlaceKind::BuildingRoom));
}

bool Admission::IsInArea(const Call& call, std::int32_t areaId) {
  const auto* area = FindId(call.Content.Master().MasterAreas, areaId);
  if (!area) return false;
  // The relay is not asked about these areas. The caller counts as present in any of them, except
  // that the expo's tour area requires a tour that has begun.
  if (area->Type == EnumAreaType::INDOOR_OFFLINE)
    return areaId != ExpoTourArea(call) || HasBegunExpoTour(call);
  // The relay is asked by name, so the area's number is composed into the same form that
  // Admission::Place holds.
  return call.Town.Relay().IsIn(PlaceName(PlaceKind::Area, areaId).ToString(), OwnCharacter(call));
}

void Admission::Review(Call& call, std::string_view concerned) {
  constexpr std::size_t AtOnce = 16;
  std::size_t looks = 0;
  for (const Admission& admission : call.Town.Relay().Visits()) {
    // A moderator's power and place end by the clock, whatever becomes of the app.
    const bool isConcerned = concerned.empty() || admission.Who.CharacterId == concerned ||
                             admission.Place == concerned || IsMarkedModerator(admission.Who);
    if (!isConcerned) continue;
    // Counts just the visits that are looked at: with 40 of them it pauses before the 16th and the
    // 32nd. The increment stands first so that it happens whatever call.Aside says.
    if (++looks % AtOnce == 0 && call.Aside) LetOthersIn(call);
    admission.LookAgain(call);
  }
}

void Admission::LookAgain(Call& call) const {
  const PlaceName place = PlaceName::Read(Place);
  // Outside user rooms the opening is compared with itself, so such a visit is not over on this
  // account.
  const std::string opening =
      place.Kind == PlaceKind::UserRoom ? OpeningOf(call, place.Id) : Opening;
  // Who closes the room leaves by themselves, but it may have been opened anew from another phone.
  const bool isOver = opening != Opening && !(IsHost && opening.empty());
  // Vouch writes into the copy, and this object keeps the old identity that KeepTheStage needs.
  // Realm, Friends and MostPlayers stay as they were on entry.
  Admission admission = *this;
  if (IsBanned(call, admission)) {
    call.Town.Relay().Expel(admission);
  } else if (isOver || !Vouch(call, admission)) {
    call.Town.Relay().SendAway(admission, SessionShutdownReason::GameClosed);
  } else {
    KeepTheStage(call, admission, Who);
    call.Town.Relay().Renew(admission);
  }
}

}  // namespace Zorvan
