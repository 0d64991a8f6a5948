/*
 * Keeps two relations between performers and other characters: fans, with a switch for
 * notifications, and mutes. Requests name users by user id while both tables hold character ids,
 * so the handlers that change something first go through FindUser or PerformerOf. A performer is
 * whoever has a liver_rank that is not NULL. Changes to mutes are followed by Admission::Review
 * for the character concerned, and CheckIsMute answers by place, through the performer found
 * there.
 */
#include "app/api/ops/character/CharacterApi.h"
#include "app/api/ops/liver/LiverApi.h"
#include "city/handlers/Distinct.h"
#include "city/relay/Admission.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/store/Characters.h"
#include "city/store/Mutes.h"
#include "city/store/Paging.h"
#include "city/store/Pictures.h"
#include "engine/store/Database.h"

namespace Zorvan {

// Performers and their audience: who is a fan, and whom a performer has muted.
namespace {

// These calls name users; the tables know characters.
std::optional<DatabaseRow> FindUser(Call& call, const String& userId) {
  // An account that has no character yet is treated like one that does not exist, so callers can
  // read character_id without a test for NULL.
  return call.Db.First(
      "SELECT character_id, liver_rank FROM accounts WHERE user_id = ? AND character_id NOT NULL",
      userId);
}

// Empty when the user is no performer.
std::string PerformerOf(Call& call, const String& userId) {
  const auto user = FindUser(call, userId);
  return user && !user->IsNull("liver_rank") ? user->Text("character_id") : "";
}

bool IsPerformer(Call& call, std::string_view characterId) {
  // Starts from a character id, where PerformerOf starts from a user id. An unknown character is
  // no performer.
  const auto character = FindCharacter(call, characterId);
  return character && !character->IsNull("liver_rank");
}

LiverFanSetResponse BecomeFan(Call& call, const LiverFanSetRequest& request) {
  const std::string performer = PerformerOf(call, request.UserId);
  if (performer.empty()) return {LiverFanSetResponseCode::NOT_LIVER};
  // An empty string from PerformerOf has been dealt with above, so this compares two real
  // characters.
  if (performer == OwnCharacter(call)) return {LiverFanSetResponseCode::TARGET_IS_ME};
  // Becoming a fan again changes nothing: the row that is there stays, with its date and its
  // choice about notifications.
  call.Db.Run("INSERT OR IGNORE INTO fans (performer_id, fan_id, created_at) VALUES (?, ?, ?)",
              performer, call.CharacterId, call.Now);
  return {};
}

LiverFanUnsetResponse StopBeingFan(Call& call, const LiverFanUnsetRequest& request) {
  const std::string performer = PerformerOf(call, request.UserId);
  if (performer.empty()) return {LiverFanUnsetResponseCode::NOT_LIVER};
  // Whoever was no fan gets the same good answer, as there is simply no row to delete.
  call.Db.Run("DELETE FROM fans WHERE performer_id = ? AND fan_id = ?", performer,
              call.CharacterId);
  return {};
}

// One body for both switches. The response type brings its own set of codes, and IsOn is both the
// value written and the choice of checks.
template <class TRequest, class TResponse, bool IsOn>
TResponse SwitchNotification(Call& call, const TRequest& request) {
  using Code = decltype(TResponse::ResponseCode);
  const std::string performer = PerformerOf(call, request.UserId);
  if (performer.empty()) return {Code::NOT_LIVER};
  // Decided at compile time, so TARGET_IS_ME need not exist among the codes for switching off.
  if constexpr (IsOn) {
    if (performer == call.CharacterId) return {Code::TARGET_IS_ME};
  }
  // Only an existing row is changed; switching never makes anybody a fan. When no row fits, the
  // caller learns that by NOT_EXIST_FAN.
  if (!call.Db.Run("UPDATE fans SET is_notified = ? WHERE performer_id = ? AND fan_id = ?",
                   int{IsOn}, performer, call.CharacterId)) {
    return {Code::NOT_EXIST_FAN};
  }
  return {};
}

CharacterCheckIsLiverResponse CheckIsLiver(Call& call,
                                           const CharacterCheckIsLiverRequest& request) {
  CharacterCheckIsLiverResponse response;
  response.Characters.Edit();
  // Each id is answered once, in the order of its first mention, and after 1000 different ones the
  // rest is left out. An app has to match the answers by CharacterId, not by position.
  for (const String& id : Distinct(request.CharacterIds)) {
    const auto fan = call.Db.First(
        "SELECT is_notified FROM fans WHERE performer_id = ? AND fan_id = ?", id, call.CharacterId);
    response.Characters.Add({.CharacterId = id,
                             .IsLiver = IsPerformer(call, id),
                             .IAmFan = fan.has_value(),
                             .IsEnableNotification = fan && fan->Number("is_notified")});
  }
  return response;
}

LiverMuteSetResponse Mute(Call& call, const LiverMuteSetRequest& request) {
  if (!IsPerformer(call, call.CharacterId)) return {LiverMuteSetResponseCode::INVALID_LIVER};
  const auto user = FindUser(call, request.UserId);
  // Performers who name themselves get the same code as for an unknown user.
  if (!user || user->Text("character_id") == call.CharacterId) {
    return {LiverMuteSetResponseCode::NOT_FOUND_USER};
  }
  call.Db.Run(
      "INSERT OR IGNORE INTO mutes (performer_id, character_id, created_at) VALUES (?, ?, ?)",
      call.CharacterId, user->Text("character_id"), call.Now);
  // Comes after the row is written, so that the review finds the mute in place. Unmute keeps the
  // same order with its DELETE.
  Admission::Review(call, user->Text("character_id"));
  return {};
}

LiverMuteUnsetResponse Unmute(Call& call, const LiverMuteUnsetRequest& request) {
  if (!IsPerformer(call, call.CharacterId)) return {LiverMuteUnsetResponseCode::INVALID_LIVER};
  const auto user = FindUser(call, request.UserId);
  if (!user) return {LiverMuteUnsetResponseCode::NOT_FOUND_USER};
  call.Db.Run("DELETE FROM mutes WHERE performer_id = ? AND character_id = ?", call.CharacterId,
              user->Text("character_id"));
  Admission::Review(call, user->Text("character_id"));
  return {};
}

LiverMuteListResponse ListMuted(Call& call, const LiverMuteListRequest& request) {
  if (!IsPerformer(call, call.CharacterId)) return {LiverMuteListResponseCode::INVALID_LIVER};
  const Paging page(request.Offset, request.Limit);
  LiverMuteListResponse response;
  response.MuteUsers.Edit();
  // The table of mutes has only character ids; the joins add the name and icon and, by way of the
  // account, the user id that Unmute asks for. The latest mute comes first.
  for (const DatabaseRow& row : call.Db.All(
           "SELECT mutes.*, user_id, name, icon FROM mutes JOIN characters USING (character_id) "
           "JOIN accounts ON accounts.id = account_id WHERE performer_id = ? "
           "ORDER BY mutes.rowid DESC LIMIT ? OFFSET ?",
           call.CharacterId, page.Limit, page.Offset)) {
    response.MuteUsers.Add({row.Text("user_id"), row.Text("character_id"), row.Text("name"),
                            PictureUrl(call, row.Text("icon")), row.Date("created_at")});
  }
  return response;
}

CharacterCheckIsMuteResponse CheckIsMute(Call& call, const CharacterCheckIsMuteRequest& request) {
  // The performer depends on the place alone, so one lookup serves all the characters asked about.
  // An area that the request leaves out is passed as 0.
  const std::string performer = Mutes::PerformerAt(call, request.MasterAreaId.value_or(0),
                                                   request.BuildingAreaId.value_or(0));
  CharacterCheckIsMuteResponse response;
  response.Characters.Edit();
  for (const String& id : Distinct(request.CharacterIds)) {
    response.Characters.Add({.CharacterId = id, .IsMute = Mutes::IsMuted(call, performer, id)});
  }
  return response;
}

}  // namespace

void AddFanHandlers(Handlers& handlers) {
  handlers.On(LiverApi::LiverFanSet, BecomeFan);
  handlers.On(LiverApi::LiverFanUnset, StopBeingFan);
  // Both switches are the same template, told apart by the last argument.
  handlers.On(
      LiverApi::LiverFanNotificationOnPost,
      SwitchNotification<LiverFanNotificationOnRequest, LiverFanNotificationOnResponse, true>);
  handlers.On(
      LiverApi::LiverFanNotificationOffPost,
      SwitchNotification<LiverFanNotificationOffRequest, LiverFanNotificationOffResponse, false>);
  handlers.On(CharacterApi::CharacterCheckIsLiver, CheckIsLiver);

  handlers.On(LiverApi::LiverMuteSetPost, Mute);
  handlers.On(LiverApi::LiverMuteUnsetPost, Unmute);
  handlers.On(LiverApi::LiverMuteListPost, ListMuted);
  handlers.On(CharacterApi::CharacterCheckIsMutePost, CheckIsMute);
}

}  // namespace Zorvan
