/*
 * Lets a performer read, replace, and show or hide two boards, a poster and a signboard. One row
 * in boards per performer and kind holds the picture's name and whether it is shown, while the
 * bytes are in pictures. The three templates do the work for both kinds, and the thin functions
 * below them only supply the kind and the response type. Each change ends by reading the row back
 * through BoardOf, so the answer is what was stored.
 */
#include "app/api/ops/liver/LiverApi.h"
#include "city/handlers/Deposits.h"
#include "city/server/Handlers.h"
#include "city/store/Performers.h"
#include "city/store/Pictures.h"

namespace Zorvan {

// What performers put up: a poster in the buildings and a signboard before their own door. The
// operations for both are alike.
namespace {

// These are the values of the kind column; changing one would orphan the rows already stored.
constexpr const char* Poster = "poster";
constexpr const char* Signboard = "signboard";

template <class TResponse>
TResponse BoardOf(Call& call, const char* kind) {
  const auto board = call.Db.First("SELECT * FROM boards WHERE performer_id = ? AND kind = ?",
                                   call.CharacterId, kind);
  // Who has never set or switched a board has no row, and that counts as shown, without a picture.
  if (!board) return {.IsEnable = true};
  return {.IsEnable = board->Number("is_shown") != 0,
          .ImagePath = PictureUrl(call, board->Text("picture"))};
}

template <class TResponse>
TResponse GetBoard(Call& call, const char* kind) {
  // The response types have different code enums, so the code is taken from the type of the
  // response's own field.
  if (!CallingPerformer(call)) return {decltype(TResponse::ResponseCode)::INVALID_LIVER};
  return BoardOf<TResponse>(call, kind);
}

template <class TResponse>
TResponse SetBoard(Call& call, const char* kind, const std::string& picture) {
  using Code = decltype(TResponse::ResponseCode);
  if (!CallingPerformer(call)) return {Code::INVALID_LIVER};
  // NoRoomOnDisk is shared by all kinds of answers, so it is cast to the enum of this one.
  if (call.Town.IsDiskNearlyFull()) return {static_cast<Code>(NoRoomOnDisk)};
  if (picture.size() > LargestPicture || !IsPicture(call, picture)) return {Code::INVALID_IMAGE};
  // Has to come before the upsert: the old picture's name is known only from the row that is about
  // to be overwritten, and its bytes would stay behind.
  call.Db.Run(
      "DELETE FROM pictures WHERE name = "
      "(SELECT picture FROM boards WHERE performer_id = ? AND kind = ?)",
      call.CharacterId, kind);
  const std::string name = NewPictureName(picture);
  call.Db.Run("INSERT INTO pictures (character_id, name, bytes) VALUES (?, ?, ?)",
              call.CharacterId, name, picture);
  // On a conflict only the picture changes, so a board that was switched off stays off when it
  // gets a new one.
  call.Db.Run(
      "INSERT INTO boards (performer_id, kind, picture) VALUES (?, ?, ?) "
      "ON CONFLICT DO UPDATE SET picture = excluded.picture",
      call.CharacterId, kind, name);
  return BoardOf<TResponse>(call, kind);
}

template <class TResponse>
TResponse SwitchBoard(Call& call, const char* kind, bool isShown) {
  if (!CallingPerformer(call)) return {decltype(TResponse::ResponseCode)::INVALID_LIVER};
  // The counterpart of the upsert in SetBoard: it leaves the picture alone, and also works before
  // there is one.
  call.Db.Run(
      "INSERT INTO boards (performer_id, kind, is_shown) VALUES (?, ?, ?) "
      "ON CONFLICT DO UPDATE SET is_shown = excluded.is_shown",
      call.CharacterId, kind, isShown);
  return BoardOf<TResponse>(call, kind);
}

LiverPosterGetResponse GetPoster(Call& call) {
  return GetBoard<LiverPosterGetResponse>(call, Poster);
}
LiverPosterSetResponse SetPoster(Call& call, const LiverPosterSetRequest& request) {
  return SetBoard<LiverPosterSetResponse>(call, Poster, request.Image.Data);
}
LiverPosterSwitchResponse SwitchPoster(Call& call, const LiverPosterSwitchRequest& request) {
  return SwitchBoard<LiverPosterSwitchResponse>(call, Poster, request.IsEnable);
}

LiverSignboardGetResponse GetSignboard(Call& call) {
  return GetBoard<LiverSignboardGetResponse>(call, Signboard);
}
LiverSignboardSetResponse SetSignboard(Call& call, const LiverSignboardSetRequest& request) {
  const auto self = CallingPerformer(call);
  // It stands before a door.
  if (self && !IsRegistered(*self)) return {LiverSignboardSetResponseCode::NO_REGISTERED_LIVE_ROOM};
  return SetBoard<LiverSignboardSetResponse>(call, Signboard, request.Image.Data);
}
LiverSignboardSwitchResponse SwitchSignboard(Call& call,
                                             const LiverSignboardSwitchRequest& request) {
  return SwitchBoard<LiverSignboardSwitchResponse>(call, Signboard, request.IsEnable);
}

}  // namespace

void AddBoardHandlers(Handlers& handlers) {
  handlers.On(LiverApi::LiverPosterGetPost, GetPoster);
  // The two operations that carry a picture get their own effort and size limit; the others keep
  // the defaults.
  handlers.On(LiverApi::LiverPosterSetPost, SetPoster, Effort::File, LargestPicture);
  handlers.On(LiverApi::LiverPosterSwitchPost, SwitchPoster);
  handlers.On(LiverApi::LiverSignboardGet, GetSignboard);
  handlers.On(LiverApi::LiverSignboardSet, SetSignboard, Effort::File, LargestPicture);
  handlers.On(LiverApi::LiverSignboardSwitchPost, SwitchSignboard);
}

}  // namespace Zorvan
