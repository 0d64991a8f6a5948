#include "app/api/ops/riddleroom/RiddleRoomApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/handlers/AllHandlers.h"
#include "city/handlers/Limit.h"
#include "city/handlers/Paging.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/speech/SpeechService.h"
#include "city/store/Characters.h"
#include "city/store/Items.h"
#include "city/talk/Riddle.h"
#include "engine/store/Base64.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

using Code = RiddleRoomResponseCode;

// What the app's texts for these codes say.
constexpr Code NoSuchRoom = Code::_900201, BannedWords = Code::_900202, NoQuestionsLeft = Code::_900204,
               AlreadySolved = Code::_900205, IsShut = Code::_900206, CityIsBusy = Code::_900207;

// Days begin at midnight in Japan.
std::int64_t DayOf(const Call& call) {
  return (call.Now + TimeSpan::FromHours(9)).Ticks() / TimeSpan::PerDay;
}

// A riddle as the signed-in character finds it.
struct Room {
  const MasterRiddleRoomEvent& Event;
  std::int32_t Remaining = 0;
  std::optional<DateTime> SolvedAt;
  // Why nobody can go in; _0 when one can.
  Code Refusal = Code::_0;
};

const MasterRiddleRoomOpenSpan* SpanOf(const Call& call, const MasterRiddleRoomEvent& event) {
  return FindId(call.Content.Master().MasterRiddleRoomOpenSpans, event.RiddleEventOpenSpanId);
}

Code RefusalOf(const Call& call, const Room& room) {
  const auto* span = SpanOf(call, room.Event);
  if (!span || call.Now < span->StartAt || call.Now > span->EndAt) return IsShut;
  if (room.SolvedAt && !room.Event.CanPlayCleared) return AlreadySolved;
  return room.Remaining > 0 ? Code::_0 : NoQuestionsLeft;
}

Room RoomOf(Call& call, const MasterRiddleRoomEvent& event) {
  Room room{event, event.LimitPlayNum};
  const auto row = call.Db.First("SELECT * FROM riddle_rooms WHERE character_id = ? AND event_id = ?",
                                 OwnCharacter(call), event.Id);
  if (row) {
    if (row->Number("day") == DayOf(call)) room.Remaining = RestOf(room.Remaining, row->Number("asked"));
    if (row->Number("solved_at")) room.SolvedAt = row->Time("solved_at");
  }
  room.Refusal = RefusalOf(call, room);
  return room;
}

// None for a room that there isn't, or that has no riddle.
std::optional<Room> FindRoom(Call& call, Decimal id) {
  for (const MasterRiddleRoomEvent& event : call.Content.Master().MasterRiddleRoomEvents) {
    if (Decimal(event.Id) == id && call.Content.RiddleOf(event.Id)) return RoomOf(call, event);
  }
  return std::nullopt;
}

// Rooms whose time is over are not listed.
RiddleRoomListResponse ListRooms(Call& call, const RiddleRoomListRequest& request) {
  List<RiddleRoomDetail> rooms;
  for (const MasterRiddleRoomEvent& event : call.Content.Master().MasterRiddleRoomEvents) {
    const auto* span = SpanOf(call, event);
    if (!span || call.Now > span->EndAt || !call.Content.RiddleOf(event.Id)) continue;
    const Room room = RoomOf(call, event);
    rooms.Add({.Id = event.Id,
               .Name = event.Name,
               .RemainingChallenges = room.Remaining > 0,
               .RemainingQuestions = room.Remaining,
               .LastClearedAt = room.SolvedAt.value_or(DateTime()),
               .CanEnter = room.Refusal == Code::_0});
  }
  return {.Details = Paging(request.Offset, request.Limit).Of(rooms)};
}

InlineResponse200 EnterRoom(Call& call, const RiddleRoomEnterRequest& request) {
  const std::optional<Room> room = FindRoom(call, request.Id);
  if (!room) return {.ResponseCode = NoSuchRoom};
  return {.ResponseCode = room->Refusal, .Remaining = room->Remaining};
}

// What was none of the questions that the host knows has an empty text.
RiddleRoomWhisperResponse ListenToQuestion(Call& call, const RiddleRoomWhisperRequest& request) {
  const std::optional<Room> room = FindRoom(call, request.Id);
  if (!room) return {.ResponseCode = NoSuchRoom};
  if (room->Refusal != Code::_0) return {.ResponseCode = room->Refusal};
  const std::shared_ptr<const Riddle> riddle = call.Content.RiddleOf(room->Event.Id);
  std::optional<std::string> heard;
  call.Aside([&] { heard = call.Town.Speech().ToText(request.Audio.Data, riddle->Questions()); });
  if (!heard) return {.ResponseCode = CityIsBusy};
  return {.Text = *heard};
}

void GiveRewards(Call& call, const MasterRiddleRoomEvent& event) {
  for (const auto& reward : call.Content.Master().MasterRiddleRoomEventRewards) {
    if (reward.GroupId != event.RewardItemsGroupId || !MasterOf(call, reward.ItemId)) continue;
    if (IsOfUseOnce(call, reward.ItemId) && Owns(call, reward.ItemId)) continue;
    for (int i = 0; i < reward.Count; ++i) {
      GrantItem(call, {.Owner = OwnCharacter(call), .MasterItemId = reward.ItemId});
    }
  }
}

void CountQuestion(Call& call, const Room& room, bool isSolved) {
  call.Db.Run(
      "INSERT INTO riddle_rooms VALUES (?1, ?2, ?3, 1, 0) ON CONFLICT DO UPDATE "
      "SET asked = iif(day = ?3, asked + 1, 1), day = ?3",
      OwnCharacter(call), room.Event.Id, DayOf(call));
  if (!isSolved) return;
  call.Db.Run("UPDATE riddle_rooms SET solved_at = ? WHERE character_id = ? AND event_id = ?",
              call.Now, OwnCharacter(call), room.Event.Id);
  if (!room.SolvedAt) GiveRewards(call, room.Event);
}

// An answer that nobody has time to read aloud is still one.
RiddleRoomAskResponse AnswerQuestion(Call& call, const RiddleRoomAskRequest& request) {
  const std::optional<Room> room = FindRoom(call, request.Id);
  if (!room) return {.ResponseCode = NoSuchRoom};
  if (HasBannedWord(call, request.Question.Str())) return {.ResponseCode = BannedWords};
  if (room->Refusal != Code::_0) return {.ResponseCode = room->Refusal};

  const std::shared_ptr<const Riddle> riddle = call.Content.RiddleOf(room->Event.Id);
  const float used = 1 - static_cast<float>(room->Remaining) / room->Event.LimitPlayNum;
  const Riddle::Reply reply = riddle->Answer(request.Question.Str(), used);
  CountQuestion(call, *room, reply.IsSolved);

  std::optional<std::string> sound;
  const String& reading = reply.Says.Reading.IsEmpty() ? reply.Says.Text : reply.Says.Reading;
  call.Aside([&] { sound = call.Town.Speech().ToSpeech(reading, riddle->Voice); });
  return {.Question = request.Question,
          .Answer = reply.Says.Text,
          .AudioUrl = EncodeBase64(sound.value_or("")),
          .Remaining = room->Remaining - 1,
          .Success = reply.IsSolved};
}

}  // namespace

void AddRiddleRoomHandlers(Handlers& handlers) {
  handlers.On(RiddleRoomApi::RiddleRoomListPost, ListRooms);
  handlers.On(RiddleRoomApi::RiddleRoomEnterPost, EnterRoom);
  handlers.On(RiddleRoomApi::RiddleRoomWhisperPost, ListenToQuestion, Effort::Speech);
  handlers.On(RiddleRoomApi::RiddleRoomAskPost, AnswerQuestion, Effort::Speech);
}

}  // namespace Zorvan
