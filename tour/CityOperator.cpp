/*
 * Puts a city into a chosen state by writing to its database directly, without an app taking part.
 * Every public method hands a lambda to Act, which opens an edit of the town and builds the Call
 * that the lambda works with. Some lambdas run SQL of their own, others use the city's functions
 * such as GrantItem, HoldPlace and ForumEvents::Keep. Accounts and moderators are found by UserId,
 * the other tables by CharacterId, so a Resident must carry the id that the method uses.
 */
#include "tour/CityOperator.h"

#include "city/City.h"
#include "city/server/Call.h"
#include "city/store/Accounts.h"
#include "city/store/ForumEvents.h"
#include "city/store/Items.h"
#include "city/store/KaraokeArchives.h"
#include "city/store/Performers.h"
#include "engine/record/Uuid.h"

namespace Zorvan {

// The Call and its empty request are locals of the edit, so act must not keep a reference to them.
// Now is read once, so all rows that one act stamps with it bear the same time. Act returns
// nothing; results leave through captured references, as in Give and AddResident.
void CityOperator::Act(const std::function<void(Call&)>& act) {
  _town.Edit([&](Database& db) {
    const HttpRequest nobody;
    Call call{.Town = _town,
              .Db = db,
              .Content = _town.Content(),
              .Http = nobody,
              .Now = _town.Options().Clock()};
    act(call);
  });
}

std::string CityOperator::Give(const Resident& owner, std::int32_t masterItemId,
                               const GivenItem& item) {
  std::string id;
  Act([&](Call& call) {
    // Must come before the grant, which receives its time through the call. Only this Call is
    // changed, as the next Act reads the clock again.
    call.Now = item.At.value_or(call.Now);
    id = GrantItem(call, {.Owner = owner.CharacterId,
                          .MasterItemId = masterItemId,
                          .ItemId = item.ItemId,
                          .Gift = item.Gift})
             .ItemId.Str();
  });
  return id;
}

void CityOperator::TakeAway(std::initializer_list<std::int32_t> masterItemIds) {
  Act([&](Call& call) {
    // The condition names no owner, so one statement takes the item from all residents. An empty
    // list runs nothing.
    for (const std::int32_t item : masterItemIds)
      call.Db.Run("DELETE FROM items WHERE master_item_id = ?", item);
  });
}

void CityOperator::LeavePresent(const Resident& owner, std::int32_t masterItemId,
                                const std::string& title) {
  Act([&](Call& call) {
    // The namespace has to be spelled out: inside the class the bare name finds this method and
    // hides the city's function. One title serves both languages.
    Zorvan::LeavePresent(
        call, {.To = owner.CharacterId, .MasterItemId = masterItemId, .Title = title, .TitleEn = title});
  });
}

// Replaces the balance instead of adding to it: setting 100 and then 50 leaves 50.
void CityOperator::SetBalance(const Resident& owner, std::int64_t amount) {
  Act([&](Call& call) {
    call.Db.Run("UPDATE accounts SET balance = ? WHERE user_id = ?", amount, owner.UserId);
  });
}

void CityOperator::MakePerformer(const Resident& who) {
  Act([&](Call& call) {
    call.Db.Run("UPDATE accounts SET liver_rank = 1 WHERE user_id = ?", who.UserId);
  });
}

void CityOperator::MakeGameMaster(const Resident& who) {
  Act([&](Call& call) {
    call.Db.Run("UPDATE accounts SET is_game_master = 1 WHERE user_id = ?", who.UserId);
  });
}

// Works in both directions: false lifts the mute again.
void CityOperator::SetMuted(const Resident& who, bool isMuted) {
  Act([&](Call& call) {
    call.Db.Run("UPDATE accounts SET is_muted = ? WHERE user_id = ?", isMuted, who.UserId);
  });
}

// Needs a CharacterId, which a converted Resident has only if its source had a CharacterId or an
// Id.
void CityOperator::WriteProfile(const Resident& who, const std::string& text) {
  Act([&](Call& call) {
    call.Db.Run("UPDATE characters SET profile = ? WHERE character_id = ?", text, who.CharacterId);
  });
}

Resident CityOperator::AddResident(const std::string& name) {
  // The character's id can be made up front, but the user id is made with the database at hand and
  // is filled in during the act.
  Resident resident("", Uuid::Random().ToString());
  Act([&](Call& call) {
    resident.UserId = NewUserId(call.Db);
    call.Db.Run("INSERT INTO accounts (user_id, character_id, last_seen) VALUES (?, ?, ?)",
                resident.UserId, resident.CharacterId, call.Now);
    // The account has to be inserted just before this, since LastId links the character to it.
    // Another insert in between would give the character the wrong account_id.
    call.Db.Run(
        "INSERT INTO characters (character_id, account_id, avatar_id, name, created_at) "
        "VALUES (?, ?, ?, ?, ?)",
        resident.CharacterId, call.Db.LastId(), Uuid::Random().ToString(), name, call.Now);
  });
  return resident;
}

void CityOperator::AskForFriendship(const Resident& from, const Resident& to) {
  Act([&](Call& call) {
    call.Db.Run("INSERT INTO friend_requests (from_id, to_id, created_at) VALUES (?, ?, ?)",
                from.CharacterId, to.CharacterId, call.Now);
  });
}

void CityOperator::MakeFriends(const Resident& one, const Resident& other) {
  Act([&](Call& call) {
    // A friendship is kept as two rows, one for each side. The numbered parameters let three
    // values fill both: for A and B they are (A, B) and (B, A) with the same time.
    call.Db.Run(
        "INSERT INTO friends (character_id, friend_id, created_at) VALUES (?1, ?2, ?3), (?2, ?1, ?3)",
        one.CharacterId, other.CharacterId, call.Now);
  });
}

void CityOperator::HoldRoom(const Resident& performer, std::int32_t areaId,
                            const std::string& portalText) {
  Act([&](Call& call) {
    // The hold counts from the call's time: one that is made at 18:00 ends at 02:00 the next day.
    HoldPlace(call.Db, performer.CharacterId,
              {.AreaId = areaId, .PortalText = portalText, .Until = call.Now.AddHours(8)});
  });
}

void CityOperator::HoldStudio(const Resident& performer, std::int32_t buildingId,
                              std::int32_t roomNumber) {
  Act([&](Call& call) {
    // A studio is named by building and room number instead of an area. It is held for the same
    // eight hours.
    HoldPlace(call.Db, performer.CharacterId,
              {.BuildingId = buildingId,
               .RoomNumber = roomNumber,
               .StyleId = 1,
               .Until = call.Now.AddHours(8)});
  });
}

void CityOperator::AddFan(const Resident& performer, const Resident& fan) {
  Act([&](Call& call) {
    call.Db.Run("INSERT INTO fans (performer_id, fan_id, is_notified, created_at) VALUES (?, ?, 1, ?)",
                performer.CharacterId, fan.CharacterId, call.Now);
  });
}

void CityOperator::AddVisit(const Resident& performer, const Resident& visitor, DateTime at) {
  Act([&](Call& call) {
    call.Db.Run(
        "INSERT INTO visits (performer_id, visitor_id, is_to_stream, created_at) VALUES (?, ?, 1, ?)",
        performer.CharacterId, visitor.CharacterId, at);
  });
}

void CityOperator::AddStream(const Resident& performer, const std::string& portalText,
                             DateTime start, int minutes) {
  Act([&](Call& call) {
    // The fourth value is used twice, so the stream was last seen at the moment it ended. A start
    // at 20:00 with 30 minutes gives 20:30 for both.
    call.Db.Run(
        "INSERT INTO streams (performer_id, portal_text, started_at, seen_at, ended_at) "
        "VALUES (?, ?, ?, ?4, ?4)",
        performer.CharacterId, portalText, start, start.AddMinutes(minutes));
  });
}

void CityOperator::AddRecording(const Resident& singer, const KeptRecording& recording) {
  Act([&](Call& call) {
    // Nine values fill ten columns, because ?1 serves as both id and singing_id and the bare marks
    // count on from 2. A new column must keep the values in this order.
    call.Db.Run(
        "INSERT INTO karaoke_archives (id, singing_id, character_id, song_id, score, shows_score, "
        "privacy, uploaded_at, regular_views, regular_likes) VALUES (?1, ?1, ?, ?, ?, ?, ?, ?, ?, ?)",
        recording.Id, singer.CharacterId, recording.SongId, recording.Score,
        recording.Score.has_value(), recording.Privacy, recording.At.value_or(call.Now),
        recording.Views, recording.Likes);
  });
}

void CityOperator::SupportRecording(const Resident& fan, const std::string& recordingId,
                                    int tickets, DateTime at) {
  Act([&](Call& call) {
    call.Db.Run(
        "INSERT INTO karaoke_votes (archive_id, character_id, votes, voted_at) VALUES (?, ?, ?, ?)",
        recordingId, fan.CharacterId, tickets, at);
    // Credits the recording in the same edit and with the same number as the row above, so that
    // the two agree: 5 tickets are one row of 5 votes and a credit of 5.
    KaraokeArchives::Credit(call, recordingId, KaraokeArchives::Merit::Votes, tickets);
  });
}

std::string CityOperator::PlanEvent(std::int32_t areaId, DateTime start, DateTime end,
                                    const std::vector<Resident>& moderators) {
  std::string id;
  Act([&](Call& call) {
    ForumEventDetail event{.AreaId = areaId, .StartAt = start, .EndAt = end};
    for (const Resident& moderator : moderators) event.Moderators.Add({moderator.UserId, ""});
    // The id is known only from the event that Keep returns, not from the one passed in.
    id = ForumEvents::Keep(call, event).ForumEventId.Str();
  });
  return id;
}

}  // namespace Zorvan
