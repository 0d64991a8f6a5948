/*
 * Takes in pictures in two steps and serves them. Upload stores the bytes without a name and
 * returns a temporary id; Describe gives that picture a name and makes it the character's icon or
 * header. A missing name is what marks a picture as not yet in use, and Show finds pictures by
 * name only.
 */
#include "app/api/ops/content/ContentApi.h"
#include "app/api/ops/content/UserContentType.h"
#include "city/City.h"
#include "city/handlers/Deposits.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/store/Characters.h"
#include "city/store/Pictures.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

ContentUploadResponse Upload(Call& call, const ContentUploadRequest& request) {
  const std::string& bytes = request.Data.Data;
  // Size and disk space are checked before a deposit is taken, and the bytes are examined only
  // after it.
  if (bytes.size() > LargestPicture) return {.ResponseCode = ContentUploadResponseCode::_14102};
  if (call.Town.IsDiskNearlyFull()) return {.ResponseCode = ContentUploadResponseCode::_14103};
  if (!TakeDeposit(call, "picture", bytes.size()))
    return {.ResponseCode = ContentUploadResponseCode::_14104};
  if (!IsPicture(call, bytes)) return {.ResponseCode = ContentUploadResponseCode::_14101};
  // Uploads that were never given a use make room, but for the last: a new user's cover and icon
  // arrive at the same time.
  call.Db.Run(
      "DELETE FROM pictures WHERE character_id = ?1 AND name IS NULL AND id <"
      " (SELECT MAX(id) FROM pictures WHERE character_id = ?1 AND name IS NULL)",
      OwnCharacter(call));
  call.Db.Run("INSERT INTO pictures (character_id, bytes) VALUES (?, ?)", call.CharacterId, bytes);
  return {.TemporaryContentId = static_cast<std::int32_t>(call.Db.LastId())};
}

ContentDescribeResponse Describe(Call& call, const ContentDescribeRequest& request) {
  const bool isIcon = request.ContentType == static_cast<int32_t>(UserContentType::ProfileIcon);
  if (!isIcon && request.ContentType != static_cast<int32_t>(UserContentType::ProfileHeader)) {
    return {.ResponseCode = ContentDescribeResponseCode::_14202};
  }
  // Only the caller's own picture will do, and only while it has no name, so a temporary id can be
  // used once.
  const auto picture = call.Db.First(
      "SELECT bytes FROM pictures WHERE id = ? AND character_id = ? AND name IS NULL",
      request.TemporaryContentId, call.CharacterId);
  if (!picture) return {.ResponseCode = ContentDescribeResponseCode::_14201};

  const std::string name = NewPictureName(picture->Text("bytes"));
  call.Db.Run("UPDATE pictures SET name = ? WHERE id = ?", name, request.TemporaryContentId);
  // Must run before the update below: it reads the old name from characters, and afterwards would
  // find and delete the new picture.
  call.Db.Run(
      "DELETE FROM pictures WHERE name = (SELECT iif(?, icon, header) FROM characters "
      "WHERE character_id = ?)",
      isIcon, call.CharacterId);
  // One statement serves both kinds; the column that isn't meant is set to its own value.
  call.Db.Run(
      "UPDATE characters SET icon = iif(?1, ?2, icon), header = iif(?1, header, ?2) "
      "WHERE character_id = ?3",
      isIcon, name, call.CharacterId);
  return {.ContentId = name, .Path = PictureUrl(call, name)};
}

HttpResponse Show(Call& call, const PathValues& path) {
  const std::string& name = path[0].second;
  // The content type follows from the ending of the name; whatever isn't ".png" is sent as JPEG.
  return call.Town.LongValues().Send(call, "SELECT id FROM pictures WHERE name = ?",
                                     "SELECT bytes FROM pictures WHERE name = ? AND id = ?", name,
                                     name.ends_with(".png") ? "image/png" : "image/jpeg");
}

}  // namespace

void AddPictureHandlers(Handlers& handlers) {
  handlers.On(ContentApi::ContentUploadPost, Upload, Effort::File, LargestPicture);
  handlers.On(ContentApi::ContentDescribePost, Describe);
  handlers.OnPage(ApiMethod::Get, "/pictures/{name}", Show, Effort::Download);
}

}  // namespace Zorvan
