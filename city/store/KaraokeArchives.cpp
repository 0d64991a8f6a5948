#include "city/store/KaraokeArchives.h"

#include "app/api/ops/karaoke/KaraokeArchiveAdminRecords.h"
#include "city/store/Accounts.h"
#include "city/store/Characters.h"
#include "city/store/KaraokeSongs.h"
#include "city/store/Outfits.h"
#include "city/store/Pictures.h"
#include "city/store/Token.h"

namespace Zorvan::KaraokeArchives {

namespace {

constexpr auto Public = static_cast<std::int32_t>(EnumKaraokeArchivePrivacyStatus::PUBLIC);
constexpr auto Private = static_cast<std::int32_t>(EnumKaraokeArchivePrivacyStatus::PRIVATE);

// Long enough for a room to load it, guests who come late included. Who looks again meanwhile goes on
// with the same one.
const TimeSpan OneViewing = TimeSpan::FromHours(1), ViewingLife = TimeSpan::FromHours(2);
const TimeSpan CountedAgain = TimeSpan::FromDays(1);

// With an account and a character, they can be looked up like everybody else.
void SettleSinger(Call& call, const SongHouseSinger& singer, const std::string& id) {
  if (call.Db.Number("SELECT count(*) FROM characters WHERE character_id = ?", id)) return;
  call.Db.Run("INSERT INTO accounts (user_id, character_id, last_seen) VALUES (?, ?, 0)",
              NewUserId(call.Db), id);
  call.Db.Run(
      "INSERT INTO characters (character_id, account_id, avatar_id, name, icon, created_at) "
      "VALUES (?, ?, ?, ?, ?, ?)",
      id, call.Db.LastId(), id, singer.Name, SongHousePicture(singer.Id), call.Now);
  Dress(call.Db, id, {singer.Outfit.begin(), singer.Outfit.end()});
}

// The people of the Song House recorded theirs before the first guest asked.
void SettleSongHouse(Call& call) {
  const auto known =
      call.Db.Number("SELECT count(*) FROM karaoke_archives WHERE singing_id IS NULL");
  if (known >= static_cast<std::int64_t>(call.Content.SongHouseRecordings.size())) return;
  for (const SongHouseRecording& recording : call.Content.SongHouseRecordings) {
    const auto* singer = FindId(call.Content.SongHouseSingers, recording.SingerId);
    if (!singer) continue;
    const std::string singerId = "song-house-" + std::to_string(singer->Id);
    SettleSinger(call, *singer, singerId);
    call.Db.Run(
        "INSERT OR IGNORE INTO karaoke_archives (id, character_id, song_id, score, shows_score, "
        "privacy, uploaded_at, regular_views, regular_likes, regular_votes) "
        "VALUES (?, ?, ?, ?, 1, ?, ?, ?, ?, ?)",
        "song-house-recording-" + std::to_string(recording.Id), singerId, recording.SongId,
        recording.Score, Public, call.Now.AddHours(-31 * recording.Id), recording.Views,
        recording.Likes, recording.Votes);
  }
}

template <class... T>
std::vector<DatabaseRow> Rows(Call& call, const std::string& condition, DateTime since,
                              const T&... values) {
  SettleSongHouse(call);
  return call.Db.All(
      "SELECT a.*, name, icon, user_id, "
      "regular_views + (SELECT count(*) FROM karaoke_views "
      "WHERE archive_id = a.id AND is_counted = 1 AND viewed_at >= ?1) AS views, "
      "regular_likes + (SELECT count(*) FROM karaoke_likes "
      "WHERE archive_id = a.id AND liked_at >= ?1) AS likes, "
      "regular_votes + (SELECT coalesce(sum(votes), 0) FROM karaoke_votes "
      "WHERE archive_id = a.id AND voted_at >= ?1) AS votes "
      "FROM karaoke_archives AS a JOIN characters USING (character_id) "
      "JOIN accounts ON accounts.id = account_id WHERE " +
          condition + " ORDER BY uploaded_at DESC",
      since, values...);
}

std::optional<DatabaseRow> Find(Call& call, std::string_view id) {
  auto rows = Rows(call, "a.id = ?2", {}, id);
  return rows.empty() ? std::nullopt : std::optional(std::move(rows.front()));
}

// Songs come and go, and their recordings with them.
bool HasSong(const Call& call, const DatabaseRow& archive) {
  const MasterKaraokeSong* song = SongOf(call, archive.Number("song_id"));
  return song && IsForSale(call, *song);
}

// What the operator has stopped, nobody hears.
bool IsOpenTo(const Call& call, const DatabaseRow& archive, std::string_view characterId) {
  const std::int32_t privacy = archive.Int("privacy");
  return HasSong(call, archive) &&
         (privacy == Public ||
          (privacy == Private && archive.Text("character_id") == characterId));
}

}  // namespace

std::vector<DatabaseRow> Published(Call& call, DateTime since) {
  auto archives = Rows(call, "privacy = ?2", since, Public);
  std::erase_if(archives, [&](const DatabaseRow& archive) { return !HasSong(call, archive); });
  return archives;
}

std::vector<DatabaseRow> Own(Call& call) {
  return Rows(call, "a.character_id = ?2", {}, OwnCharacter(call));
}

std::optional<DatabaseRow> FindOwn(Call& call, std::string_view id) {
  auto archive = Find(call, id);
  if (archive && archive->Text("character_id") != OwnCharacter(call)) archive.reset();
  return archive;
}

std::optional<DatabaseRow> FindOpen(Call& call, std::string_view id) {
  auto archive = Find(call, id);
  if (archive && !IsOpenTo(call, *archive, OwnCharacter(call))) archive.reset();
  return archive;
}

std::string BeginViewing(Call& call, const DatabaseRow& archive) {
  const auto current = call.Db.First(
      "SELECT id FROM karaoke_views WHERE archive_id = ? AND character_id = ? AND viewed_at > ?",
      archive.Text("id"), OwnCharacter(call), call.Now - OneViewing);
  if (current) return current->Text("id");
  call.Db.Run("DELETE FROM karaoke_views WHERE is_counted = 0 AND viewed_at < ?",
              call.Now - ViewingLife);
  const bool isCounted =
      !call.Db.Number("SELECT count(*) FROM karaoke_views "
                      "WHERE archive_id = ? AND is_counted = 1 AND viewed_at > ? AND character_id = ?",
                      archive.Text("id"), call.Now - CountedAgain, OwnCharacter(call));
  const std::string id = NewToken();
  call.Db.Run("INSERT INTO karaoke_views VALUES (?, ?, ?, ?, ?)", id, archive.Text("id"),
              call.CharacterId, isCounted, call.Now);
  return id;
}

std::optional<DatabaseRow> FindViewed(Call& call, std::string_view viewingId) {
  const auto viewing = call.Db.First("SELECT * FROM karaoke_views WHERE id = ? AND viewed_at > ?",
                                     viewingId, call.Now - ViewingLife);
  if (!viewing) return std::nullopt;
  auto archive = Find(call, viewing->Text("archive_id"));
  if (archive && !IsOpenTo(call, *archive, viewing->Text("character_id"))) archive.reset();
  return archive;
}

}  // namespace Zorvan::KaraokeArchives
