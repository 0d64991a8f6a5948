/*
 * Runs the rooms in which a character puts questions to a riddler, with a limited number of
 * questions a day. Each request builds a RiddleRoom afresh from the master data and the
 * character's row in riddle_rooms, and its Refusal decides whether the character may go on.
 * Listing, entering and listening only read; asking alone writes the row, and gives the rewards
 * when the riddle is solved for the first time. The speech service turns recordings into text and
 * answers into sound.
 */
#include "app/api/ops/riddleroom/RiddleRoomApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/handlers/Limit.h"
#include "city/handlers/SpeechGuestOf.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/speech/SpeechService.h"
#include "city/store/Characters.h"
#include "city/store/CityDay.h"
#include "city/store/Items.h"
#include "city/store/Paging.h"
#include "city/talk/MainWords.h"
#include "city/talk/Riddle.h"
#include "engine/store/Base64.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

using RiddleCode = RiddleRoomResponseCode;

// What the app's texts for these codes say.
constexpr RiddleCode NoSuchRiddle = RiddleCode::_900201, HasRudeWords = RiddleCode::_900202,
                     NoRiddleQuestionsLeft = RiddleCode::_900204,
                     RiddleIsSolved = RiddleCode::_900205, RiddleIsShut = RiddleCode::_900206,
                     CityIsTooBusy = RiddleCode::_900207;

// A riddle as the signed-in character finds it.
struct RiddleRoom {
  const MasterRiddleRoomEvent& Event;
  std::int32_t Remaining = 0;
  std::optional<DateTime> SolvedAt;
  // Why nobody can go in; _0 when one can.
  RiddleCode Refusal = RiddleCode::_0;
};

const MasterRiddleRoomOpenSpan* RiddleSpan(const Call& call, const MasterRiddleRoomEvent& event) {
  return FindId(call.Content.Master().MasterRiddleRoomOpenSpans, event.RiddleEventOpenSpanId);
}

// Reads Remaining and SolvedAt, so both must be filled in before. The order settles which reason
// is told: a shut room comes before a solved one, and that before one without questions left. Both
// ends of the span still belong to it.
RiddleCode RefusalOfRiddle(const Call& call, const RiddleRoom& room) {
  const auto* span = RiddleSpan(call, room.Event);
  if (!span || call.Now < span->StartAt || call.Now > span->EndAt) return RiddleIsShut;
  if (room.SolvedAt && !room.Event.CanPlayCleared) return RiddleIsSolved;
  return room.Remaining > 0 ? RiddleCode::_0 : NoRiddleQuestionsLeft;
}

RiddleRoom RiddleRoomOf(Call& call, const MasterRiddleRoomEvent& event) {
  RiddleRoom room{event, event.LimitPlayNum};
  const auto row =
      call.Db.First("SELECT * FROM riddle_rooms WHERE character_id = ? AND event_id = ?",
                    OwnCharacter(call), event.Id);
  if (row) {
    // The count holds for the day in the row only. With a limit of 5 and 3 asked yesterday, all 5
    // are there again today, though the row still says 3.
    if (row->Number("day") == CityDay::NumberOf(call.Now))
      room.Remaining = RestOf(room.Remaining, row->Number("asked"));
    if (!row->IsNull("solved_at")) room.SolvedAt = row->Date("solved_at");
  }
  room.Refusal = RefusalOfRiddle(call, room);
  return room;
}

// None for a room that there isn't, or that has no riddle.
std::optional<RiddleRoom> FindRiddleRoom(Call& call, Decimal id) {
  for (const MasterRiddleRoomEvent& event : call.Content.Master().MasterRiddleRoomEvents) {
    if (Decimal(event.Id) == id && call.Content.RiddleOf(event.Id))
      return RiddleRoomOf(call, event);
  }
  return std::nullopt;
}

// Rooms whose time is over are not listed.
RiddleRoomListResponse ListRiddleRooms(Call& call, const RiddleRoomListRequest& request) {
  List<RiddleRoomDetail> rooms;
  for (const MasterRiddleRoomEvent& event : call.Content.Master().MasterRiddleRoomEvents) {
    const auto* span = RiddleSpan(call, event);
    // Only the end is checked, so a room that has yet to open is listed, with CanEnter false.
    if (!span || call.Now > span->EndAt || !call.Content.RiddleOf(event.Id)) continue;
    const RiddleRoom room = RiddleRoomOf(call, event);
    rooms.Add({.Id = event.Id,
               .Name = event.Name,
               .RemainingChallenges = room.Remaining > 0,
               .RemainingQuestions = room.Remaining,
               .LastClearedAt = room.SolvedAt.value_or(DateTime()),
               .CanEnter = room.Refusal == RiddleCode::_0});
  }
  return {.Details = Paging(request.Offset, request.Limit).Of(rooms)};
}

// Entering writes nothing and costs no question. A refused character is still told how many are
// left.
InlineResponse200 EnterRiddleRoom(Call& call, const RiddleRoomEnterRequest& request) {
  const std::optional<RiddleRoom> room = FindRiddleRoom(call, request.Id);
  if (!room) return {.ResponseCode = NoSuchRiddle};
  return {.ResponseCode = room->Refusal, .Remaining = room->Remaining};
}

// What was none of the questions that the host knows has an empty text.
RiddleRoomWhisperResponse ListenToRiddler(Call& call, const RiddleRoomWhisperRequest& request) {
  const std::optional<RiddleRoom> room = FindRiddleRoom(call, request.Id);
  if (!room) return {.ResponseCode = NoSuchRiddle};
  if (room->Refusal != RiddleCode::_0) return {.ResponseCode = room->Refusal};
  const std::shared_ptr<const Riddle> riddle = call.Content.RiddleOf(room->Event.Id);
  std::optional<std::string> heard;
  const SpeechGuest guest = SpeechGuestOf(call);
  // The result is read right after, so the function must have run by the time Aside returns.
  // Listening isn't counted as a question.
  call.Aside(
      [&] { heard = call.Town.Speech().ToText(request.Audio.Data, riddle->Questions(), guest); });
  if (!heard) return {.ResponseCode = CityIsTooBusy};
  return {.Text = *heard};
}

void RewardRiddler(Call& call, const MasterRiddleRoomEvent& event) {
  for (const auto& reward : call.Content.Master().MasterRiddleRoomEventRewards) {
    // Items that the master data no longer has are passed over, and the other rewards of the group
    // are still given.
    if (reward.GroupId != event.RewardItemsGroupId || !MasterOf(call, reward.ItemId)) continue;
    if (IsOfUseOnce(call, reward.ItemId) && Owns(call, reward.ItemId)) continue;
    for (int i = 0; i < reward.Count; ++i) {
      GrantItem(call, {.Owner = OwnCharacter(call), .MasterItemId = reward.ItemId});
    }
  }
}

void CountRiddleQuestion(Call& call, const RiddleRoom& room, bool isSolved) {
  // A first question makes the row with asked at 1. Later ones hit the conflict: with 3 asked on
  // day 41, another on day 41 makes 4, and one on day 42 makes 1. SQLite works out both values
  // from the old row, so setting day doesn't disturb the comparison.
  call.Db.Run(
      "INSERT INTO riddle_rooms (character_id, event_id, day, asked, solved_at) "
      "VALUES (?1, ?2, ?3, 1, NULL) ON CONFLICT DO UPDATE "
      "SET asked = iif(day = ?3, asked + 1, 1), day = ?3",
      OwnCharacter(call), room.Event.Id, CityDay::NumberOf(call.Now));
  if (!isSolved) return;
  call.Db.Run("UPDATE riddle_rooms SET solved_at = ? WHERE character_id = ? AND event_id = ?",
              call.Now, OwnCharacter(call), room.Event.Id);
  // The room was read before this question, so SolvedAt tells of earlier solutions only. Solving
  // it again moves solved_at but brings no second reward.
  if (!room.SolvedAt) RewardRiddler(call, room.Event);
}

// An answer that nobody has time to read aloud is still one.
RiddleRoomAskResponse AnswerRiddler(Call& call, const RiddleRoomAskRequest& request) {
  const std::optional<RiddleRoom> room = FindRiddleRoom(call, request.Id);
  if (!room) return {.ResponseCode = NoSuchRiddle};
  // The check for banned words, the riddle and the response all work with this text and not with
  // the raw request.
  const std::string question(BeginningOf(request.Question.View()));
  // Returns before the count, so a rude question costs nothing.
  if (HasBannedWord(call, question)) return {.ResponseCode = HasRudeWords};
  if (room->Refusal != RiddleCode::_0) return {.ResponseCode = room->Refusal};

  const std::shared_ptr<const Riddle> riddle = call.Content.RiddleOf(room->Event.Id);
  // The share of the day's questions used before this one: with 7 of 10 left it is 0.3, and for
  // the first it is 0. Remaining is above 0 here, or the refusal would have returned, so the limit
  // isn't 0 either.
  const float used = 1 - static_cast<float>(room->Remaining) / room->Event.LimitPlayNum;
  const Riddle::Reply reply = riddle->Answer(question, used);
  // Counted before the sound is made, so the question is spent even if no sound comes.
  CountRiddleQuestion(call, *room, reply.IsSolved);

  std::optional<std::string> sound;
  // Reading is for the voice only; the app is shown Text in either case.
  const String& reading = reply.Says.Reading.IsEmpty() ? reply.Says.Text : reply.Says.Reading;
  const SpeechGuest guest = SpeechGuestOf(call);
  call.Aside([&] { sound = call.Town.Speech().ToSpeech(reading, riddle->Voice, guest); });
  // AudioUrl carries the sound itself as Base64. The room was read before the question was
  // counted, hence the 1 taken off here.
  return {.Question = question,
          .Answer = reply.Says.Text,
          .AudioUrl = EncodeBase64(sound.value_or("")),
          .Remaining = room->Remaining - 1,
          .Success = reply.IsSolved};
}

}  // namespace

void AddRiddleRoomHandlers(Handlers& handlers) {
  handlers.On(RiddleRoomApi::RiddleRoomListPost, ListRiddleRooms);
  handlers.On(RiddleRoomApi::RiddleRoomEnterPost, EnterRiddleRoom);
  handlers.On(RiddleRoomApi::RiddleRoomWhisperPost, ListenToRiddler, Effort::Speech, LargestSpeech);
  handlers.On(RiddleRoomApi::RiddleRoomAskPost, AnswerRiddler, Effort::Speech);
}

}  // namespace Zorvan
