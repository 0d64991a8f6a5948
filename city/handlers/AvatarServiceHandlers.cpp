/*
 * Plays both halves of an avatar upload: it hands out tokens, trades a token for a signed upload
 * policy, takes the archive that the policy announced, and reports how that went. The state is in
 * two tables, avatar_service_tokens and avatar_uploads, and an upload's row moves from WAITING to
 * ERROR or COMPLETED. The client goes token, policy, storage, status, and each step needs what the
 * one before gave it. Both tables are held to a fixed size by dropping an old row before a new one
 * is added.
 */
#include <algorithm>

#include "city/handlers/Deposits.h"
#include "city/server/Call.h"
#include "city/server/FormParts.h"
#include "city/server/Handlers.h"
#include "city/server/HttpError.h"
#include "city/server/HttpServer.h"
#include "engine/core/WhoMakesRoom.h"
#include "city/store/Token.h"
#include "engine/graphics/Texture.h"
#include "engine/http/HttpRequest.h"
#include "engine/json/JsonValue.h"
#include "engine/model/Glb.h"
#include "engine/model/GlbFile.h"
#include "engine/store/Database.h"
#include "engine/store/Zip.h"

namespace Zorvan {

// The outside service that takes exported avatars, and the storage behind it.

namespace {

using Members = JsonValue::Object;

// Ten times what our exports take.
constexpr std::size_t LargestArchive = 8 << 20;
// Of the files in it.
constexpr std::size_t LargestAvatar = 8 << 20;
// Anybody may get a token, so only so many tokens and uploads are kept, and the latest archives.
constexpr std::size_t KeptTokens = 1000;
// Checked before the insert, so the 1000th row still fits and the 1001st pushes one out.
constexpr std::size_t KeptUploads = 1000;
constexpr std::int64_t KeptArchives = 20;

HttpResponse Answer(const JsonValue& json) {
  return HttpResponse::Answer(200, json.Write(), {{"Content-Type", "application/json"}});
}

// The address that tokens and uploads are counted by; WhatGoes compares it with the address
// column, so both have to come from here.
std::string CallerOf(const Call& call) { return call.Http.Headers.Get(HttpServer::CallerHeader); }

// When one more comes: the oldest of the address with most.
std::int64_t WhatGoes(const Call& call, const std::vector<DatabaseRow>& kept) {
  // Used twice below, to count the rows of an address and to find one of them.
  const auto addressOf = [](const DatabaseRow& row) { return row.Text("address"); };
  const std::string own = CallerOf(call);
  // The rows come in order of id, so the first match is the oldest of that address. When
  // WhoMakesRoom names nobody, the caller's own oldest goes.
  const auto oldest =
      std::ranges::find(kept, WhoMakesRoom(kept, own, addressOf).value_or(own), addressOf);
  // A caller without a row of its own falls back to the oldest of all. The list must not be empty,
  // which holds because it is only asked once a table is full.
  return (oldest == kept.end() ? kept.front() : *oldest).Number("id");
}

// Only the hash of a token is stored. The token itself is in this answer and nowhere else, so it
// cannot be given out again.
HttpResponse IssueToken(Call& call, const PathValues&) {
  const auto kept = call.Db.All("SELECT id, address FROM avatar_service_tokens ORDER BY id");
  if (kept.size() >= KeptTokens) {
    call.Db.Run("DELETE FROM avatar_service_tokens WHERE id = ?", WhatGoes(call, kept));
  }
  const std::string token = NewToken();
  call.Db.Run("INSERT INTO avatar_service_tokens (token_hash, address) VALUES (?, ?)",
              Sha256Hex(token), CallerOf(call));
  return HttpResponse::Answer(200, token,
                              {{"Content-Type", "text/plain"}, {"Cache-Control", "no-store"}});
}

// The size in bytes that the client says its archive will have: above 0 and up to 8388608. A body
// that does not parse ends in the same 400 as a size out of range, since the catch falls through
// to the throw.
std::int64_t AnnouncedSize(const Call& call) {
  try {
    const double size = JsonValue::Parse(call.Http.Body.value_or(""))["fileSize"].Number();
    if (size > 0 && size <= LargestArchive) return static_cast<std::int64_t>(size);
  } catch (const std::invalid_argument&) {
  }
  throw HttpError(400, "no such size");
}

HttpResponse IssuePolicy(Call& call, const PathValues&) {
  const std::int64_t user =
      call.Db.Number("SELECT id FROM avatar_service_tokens WHERE token_hash = ?",
                     Sha256Hex(call.Http.Headers.Get("X-Cluster-Access-Token")));
  // No row with this hash reads as 0, which is not an id the table gives out.
  if (user == 0) throw HttpError(401, "unknown token");
  CountDeposit(call, "avatar");
  // Behind its archive the address of an upload would be read slowly.
  const auto kept = call.Db.All(
      "SELECT id, address FROM avatar_uploads INDEXED BY avatar_uploads_by_address ORDER BY id");
  if (kept.size() >= KeptUploads) {
    call.Db.Run("DELETE FROM avatar_uploads WHERE id = ?", WhatGoes(call, kept));
  }
  // The key names the upload in the form, the storage address and the status address, so it is
  // kept as it is. The signature proves the right to store and is kept only as a hash.
  const std::string key = NewToken(), signature = NewToken();
  // No status is set here; RequirePolicy and Store count on a new row being WAITING.
  call.Db.Run("INSERT INTO avatar_uploads (key, signature_hash, size, address) VALUES (?, ?, ?, ?)", key,
              Sha256Hex(signature), AnnouncedSize(call), CallerOf(call));
  const std::int64_t id = call.Db.LastId();

  const std::string service = call.BaseUrl + "/avatar-service";
  // The field names are those of a signed form upload to S3. Store reads back only key,
  // X-Amz-Signature and the file.
  const Members form{{"Content-Type", "application/zip"},
                     {"Policy", key},
                     {"X-Amz-Algorithm", "AWS4-HMAC-SHA256"},
                     {"X-Amz-Credential", "city"},
                     {"X-Amz-Date", call.Now.Format("yyyyMMdd")},
                     {"X-Amz-Signature", signature},
                     {"key", key},
                     {"x-amz-meta-avatarid", std::to_string(id)},
                     {"x-amz-meta-filename", "avatar.zip"},
                     {"x-amz-meta-userid", std::to_string(user)}};
  return Answer(Members{{"form", form},
                        {"uploadUrl", service + "/storage/" + key},
                        {"statusApiUrl", service + "/status/" + key}});
}

// Goes from cheap to costly: both files must be there, the picture must decode, the model must
// have a humanoid, and it must have at least one mesh. A runtime_error on the way, as from a
// damaged archive, counts as no avatar and does not fail the request.
bool IsAvatar(std::string_view archive) {
  try {
    const std::vector<ZipEntry> files = ReadZip(archive, LargestAvatar);
    const auto vrm = std::ranges::find(files, "avatar.vrm", &ZipEntry::Name);
    const auto picture = std::ranges::find(files, "thumbnail.png", &ZipEntry::Name);
    if (vrm == files.end() || picture == files.end()) return false;
    // One after the other, since each takes a multiple of its file's memory.
    if (!Texture::Decode(picture->Bytes)) return false;
    // VRM 0.x keeps the humanoid under this extension. A 1.0 file that has only VRMC_vrm is
    // refused.
    if (GlbFile(vrm->Bytes).Json()["extensions"]["VRM"]["humanoid"].IsNull()) return false;
    return !ReadGlb(vrm->Bytes).Meshes.empty();
  } catch (const std::runtime_error&) {
    return false;
  }
}

// Looks at the path alone, so it can turn a request away without its body. Signature and size are
// left to Store.
void RequirePolicy(Call& call, const PathValues& path) {
  if (call.Town.IsDiskNearlyFull()) throw HttpError(NoRoomOnDisk, "the disk is nearly full");
  if (!call.Db.First("SELECT 1 FROM avatar_uploads WHERE key = ? AND status = 'WAITING'",
                     path[0].second)) {
    throw HttpError(403, "no such policy");
  }
}

// A policy is good for one archive of the size that was announced.
HttpResponse Store(Call& call, const PathValues&) {
  // Filled inside Aside but declared out here, since archive and the other fields are views that
  // must stay good until the last statement.
  std::vector<FormPart> parts;
  call.Aside([&] {
    if (!call.Http.Body) throw HttpError(400, "the request has no body");
    parts = ReadFormParts(call.Http.Headers.Get("Content-Type"), *call.Http.Body);
  });
  // An absent field reads as empty, which then matches no row below.
  const auto field = [&](std::string_view name) -> std::string_view {
    const auto part = std::ranges::find(parts, name, &FormPart::Name);
    return part == parts.end() ? std::string_view() : part->Data;
  };
  const std::string_view archive = field("file");
  // It counts as failed until it is found good: the city may be stopped before, and the app would ask
  // for ever.
  const std::int64_t stored = call.Db.Run(
      "UPDATE avatar_uploads SET status = 'ERROR' "
      "WHERE key = ? AND signature_hash = ? AND size = ? AND status = 'WAITING'",
      field("key"), Sha256Hex(field("X-Amz-Signature")), static_cast<std::int64_t>(archive.size()));
  // Key, signature, size and status are checked by the update itself, so a policy is used up in
  // the same step. With 5000 bytes announced, 5001 bytes change no row and the policy stays
  // WAITING; a second try after a match finds ERROR or COMPLETED and gets 403.
  if (stored == 0) throw HttpError(403, "the policy does not allow this");

  bool isAvatar = false;
  call.Aside([&] { isAvatar = IsAvatar(archive); });
  call.Db.Run("UPDATE avatar_uploads SET status = ?, archive = ? WHERE key = ?",
              isAvatar ? "COMPLETED" : "ERROR", isAvatar ? archive : "", field("key"));
  // In SQLite LIMIT -1 means no limit, so this takes all but the newest 20 completed ones. With 23
  // of them the three lowest ids lose their archive but keep their row, and Status still answers
  // COMPLETED.
  call.Db.Run(
      "UPDATE avatar_uploads SET archive = NULL WHERE archive NOT NULL AND id IN (SELECT id "
      "FROM avatar_uploads WHERE status = 'COMPLETED' ORDER BY id DESC LIMIT -1 OFFSET ?)",
      KeptArchives);
  return HttpResponse::Answer(204);
}

// What the client polls: WAITING before the archive has come, ERROR while it is examined or when
// it was refused, COMPLETED when it was found good.
HttpResponse Status(Call& call, const PathValues& path) {
  const auto upload =
      call.Db.First("SELECT status FROM avatar_uploads WHERE key = ?", path[0].second);
  if (!upload) throw HttpError(404, "no such upload");
  return Answer(Members{{"status", upload->Text("status")}});
}

}  // namespace

void AddAvatarServiceHandlers(Handlers& handlers) {
  handlers.OnPage(ApiMethod::Get, "/avatar-service/token", IssueToken);
  // The body is one small JSON object, hence the limit of 1024 bytes.
  handlers.OnPage(ApiMethod::Post, "/avatar-service/v1/upload/kelmor_avatar/policies", IssuePolicy,
                  Effort::Little, 1 << 10);
  // 64 KiB on top of the largest archive leave room for the form's other fields and its
  // boundaries.
  handlers.OnPage(ApiMethod::Post, "/avatar-service/storage/{key}", Store, Effort::File,
                  LargestArchive + (64 << 10), RequirePolicy);
  handlers.OnPage(ApiMethod::Get, "/avatar-service/status/{key}", Status);
}

}  // namespace Zorvan
