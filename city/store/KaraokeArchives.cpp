/*
 * Keeps and finds karaoke recordings, ranks them and lends out their files. What reads recordings
 * first calls SettleSongHouse, so that those that come with the content are there too; their
 * singing_id is NULL, and their regular_ columns hold numbers that are added to what guests give.
 * Playing goes from BeginViewing through OpenFiles, which saves a token in karaoke_views, to
 * FindOpened, which turns that token back into a recording. Credit writes the karaoke_counts that
 * Best reads, and both tell rankings apart by their OpenAt.
 */
#include "city/store/KaraokeArchives.h"

#include "app/api/ops/karaoke/KaraokeArchiveAdminRecords.h"
#include "city/store/Accounts.h"
#include "city/store/Characters.h"
#include "city/store/KaraokeSongs.h"
#include "city/store/Outfits.h"
#include "city/store/Paging.h"
#include "city/store/Pictures.h"
#include "city/store/ToArray.h"
#include "city/store/Token.h"

namespace Zorvan::KaraokeArchives {

namespace {

// The queries below write these two as plain 1 and 2, so the enum's values and the SQL have to
// change together.
constexpr auto Public = static_cast<std::int32_t>(EnumKaraokeArchivePrivacyStatus::PUBLIC);
constexpr auto Private = static_cast<std::int32_t>(EnumKaraokeArchivePrivacyStatus::PRIVATE);

// Long enough for a room to load it, guests who come late included. Who looks again meanwhile goes on
// with the same one.
const TimeSpan OneViewing = TimeSpan::FromHours(1), ViewingLife = TimeSpan::FromHours(2);
// Measured back from now and not from midnight: a view counted at 20:00 keeps the next from
// counting until 20:00 on the day after.
const TimeSpan CountedAgain = TimeSpan::FromDays(1);

// With an account and a character, they can be looked up like everybody else.
void SettleSinger(Call& call, const SongHouseSinger& singer, const std::string& id) {
  if (call.Db.Number("SELECT count(*) FROM characters WHERE character_id = ?", id)) return;
  call.Db.Run("INSERT INTO accounts (user_id, character_id, last_seen) VALUES (?, ?, 0)",
              NewUserId(call.Db), id);
  // LastId is the account just inserted, so no other insert may come between these two statements.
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
  // Once there are as many rows without a singing_id as the content has recordings, nothing is
  // left to do, and later calls stop at this one count.
  if (known >= static_cast<std::int64_t>(call.Content.SongHouseRecordings.size())) return;
  for (const SongHouseRecording& recording : call.Content.SongHouseRecordings) {
    const auto* singer = FindId(call.Content.SongHouseSingers, recording.SingerId);
    if (!singer) continue;
    const std::string singerId = "song-house-" + std::to_string(singer->Id);
    SettleSinger(call, *singer, singerId);
    // With OR IGNORE a row that is there already keeps its numbers, so the list can be gone
    // through again when it has grown. The upload times are spread backwards by id: recording 1
    // lies 31 hours back, recording 2 lies 62.
    call.Db.Run(
        "INSERT OR IGNORE INTO karaoke_archives (id, character_id, song_id, score, shows_score, "
        "privacy, uploaded_at, regular_views, regular_likes, regular_votes) "
        "VALUES (?, ?, ?, ?, 1, ?, ?, ?, ?, ?)",
        "song-house-recording-" + std::to_string(recording.Id), singerId, recording.SongId,
        recording.Score, Public, call.Now.AddHours(-31 * recording.Id), recording.Views,
        recording.Likes, recording.Votes);
  }
}

// One by its id, or all of a singer.
std::vector<DatabaseRow> Rows(Call& call, std::optional<std::string_view> id,
                              std::optional<std::string_view> singer) {
  SettleSongHouse(call);
  // The argument that is left out is NULL, and a comparison with NULL matches no row, so one
  // statement serves both uses. Likes are counted by rows while votes are summed; a sum over no
  // rows is NULL and would make the whole total NULL without coalesce.
  return call.Db.All(
      "SELECT a.*, name, icon, user_id, regular_views + all_views AS views, "
      "regular_likes + (SELECT count(*) FROM karaoke_likes WHERE archive_id = a.id) AS likes, "
      "regular_votes + (SELECT coalesce(sum(votes), 0) FROM karaoke_votes WHERE archive_id = a.id) "
      "AS votes FROM karaoke_archives AS a JOIN characters USING (character_id) "
      "JOIN accounts ON accounts.id = account_id WHERE a.id = ?1 OR a.character_id = ?2 "
      "ORDER BY uploaded_at DESC",
      id, singer);
}

std::optional<DatabaseRow> Find(Call& call, std::string_view id) {
  auto rows = Rows(call, id, std::nullopt);
  return rows.empty() ? std::nullopt : std::optional(std::move(rows.front()));
}

// An empty list matches no song in the queries that take it, so with nothing on sale the rankings
// come out empty.
std::string SongsForSale(const Call& call) {
  std::vector<std::int32_t> songs;
  for (const MasterKaraokeSong& song : call.Content.Master().MasterKaraokeSongs) {
    if (IsForSale(call, song)) songs.push_back(song.Id);
  }
  return ToArray(songs);
}

// Songs come and go, and their recordings with them.
bool HasSong(const Call& call, const DatabaseRow& archive) {
  const MasterKaraokeSong* song = SongOf(call, archive.Number("song_id"));
  return song && IsForSale(call, *song);
}

// What the operator has stopped, nobody hears.
bool IsOpenTo(const Call& call, const DatabaseRow& archive, std::string_view characterId) {
  const std::int32_t privacy = archive.Int("privacy");
  // The song has to be on sale even for the singer's own recording. A privacy that is neither of
  // the two gives false for everybody, the singer included.
  return HasSong(call, archive) &&
         (privacy == Public ||
          (privacy == Private && archive.Text("character_id") == characterId));
}

}  // namespace

std::vector<DatabaseRow> Own(Call& call) { return Rows(call, std::nullopt, OwnCharacter(call)); }

std::optional<DatabaseRow> FindOwn(Call& call, std::string_view id) {
  auto archive = Find(call, id);
  // Only the singer is checked, neither the privacy nor the sale of the song, so singers still
  // reach recordings of their own that FindOpen refuses them. Somebody else's looks the same as
  // one that does not exist.
  if (archive && archive->Text("character_id") != OwnCharacter(call)) archive.reset();
  return archive;
}

std::optional<DatabaseRow> FindOpen(Call& call, std::string_view id) {
  auto archive = Find(call, id);
  if (archive && !IsOpenTo(call, *archive, OwnCharacter(call))) archive.reset();
  return archive;
}

// The + keeps SQLite from going through all recordings of a song: those of a singer, of a ranking or of
// the regulars are far fewer.
std::string LatestOf(Call& call, std::string_view singer, std::int32_t songId) {
  SettleSongHouse(call);
  const MasterKaraokeSong* song = SongOf(call, songId);
  const auto archive = call.Db.First(
      "SELECT id FROM karaoke_archives WHERE character_id = ? AND +song_id = ? AND privacy = 1 "
      "ORDER BY uploaded_at DESC LIMIT 1",
      singer, songId);
  // An unknown song, or one that is not on sale now, gives the empty string even when a recording
  // was found.
  return archive && song && IsForSale(call, *song) ? archive->Text("id") : "";
}

// There is no other way to hear a private one of one's own.
std::vector<DatabaseRow> Search::Find(Call& call, const Paging& page) const {
  SettleSongHouse(call);
  // The inner query sorts and cuts the page, and only its rows are joined with their singers; IN
  // keeps no order, so the outer query sorts again. The halves of the UNION ALL cannot share a
  // row, since one takes privacy 1 and the other privacy 2. A Limit of 20 with an Offset of 40
  // gives places 41 to 60. The sale is not checked here, so Songs has to hold only songs that may
  // be heard.
  return call.Db.All(
      "SELECT a.*, name, icon, user_id, regular_views + all_views AS views "
      "FROM karaoke_archives AS a JOIN characters USING (character_id) "
      "JOIN accounts ON accounts.id = account_id WHERE a.rowid IN (SELECT rowid FROM ("
      "SELECT rowid, regular_views + all_views AS views, uploaded_at FROM karaoke_archives "
      "WHERE privacy = 1 AND song_id IN (SELECT value FROM json_each(?1)) "
      "AND (?2 IS NULL OR character_id IN "
      "(SELECT character_id FROM characters WHERE has_folded(name, ?2))) "
      "UNION ALL SELECT rowid, all_views, uploaded_at FROM karaoke_archives "
      "WHERE character_id = ?3 AND privacy = 2 AND +song_id IN (SELECT value FROM json_each(?1)) "
      "AND (?2 IS NULL OR has_folded((SELECT name FROM characters WHERE character_id = ?3), ?2))) "
      "ORDER BY views DESC, uploaded_at DESC LIMIT ?4 OFFSET ?5) "
      "ORDER BY views DESC, uploaded_at DESC",
      ToArray(Songs), Singer, OwnCharacter(call), page.Limit, page.Offset);
}

std::int32_t Search::Count(Call& call) const {
  SettleSongHouse(call);
  // Adds up the counts of both halves of Find under the same conditions. A change to one has to be
  // made in the other, or the total no longer fits the pages.
  return static_cast<std::int32_t>(call.Db.Number(
      "SELECT (SELECT count(*) FROM karaoke_archives WHERE privacy = 1 "
      "AND song_id IN (SELECT value FROM json_each(?1)) AND (?2 IS NULL OR character_id IN "
      "(SELECT character_id FROM characters WHERE has_folded(name, ?2)))) + "
      "(SELECT count(*) FROM karaoke_archives "
      "WHERE character_id = ?3 AND privacy = 2 AND +song_id IN (SELECT value FROM json_each(?1)) "
      "AND (?2 IS NULL OR has_folded((SELECT name FROM characters WHERE character_id = ?3), ?2)))",
      ToArray(Songs), Singer, OwnCharacter(call)));
}

// A negative RankingBorder is raised to 0, because SQLite takes a negative LIMIT for no limit at
// all.
std::vector<DatabaseRow> Best(Call& call, Merit merit, const MasterKaraokeRanking& ranking) {
  SettleSongHouse(call);
  // Recordings without regular numbers have only their karaoke_counts, so the highest of these
  // suffice, cut at the border; the extra SELECT is there because SQLite takes no ORDER BY or
  // LIMIT inside one half of a UNION. Those with regular numbers are all weighed, as their value
  // is the fixed number plus this ranking's count: 500 views and 12 counted make 512. Counts saved
  // under another OpenAt add nothing.
  return call.Db.All(
      "SELECT a.*, name, icon, user_id, best.value FROM (SELECT * FROM "
      "(SELECT archive_id, count AS value FROM karaoke_counts JOIN karaoke_archives ON id = archive_id "
      "WHERE kind = ?1 AND since = ?2 AND count > 0 AND privacy = 1 "
      "AND song_id IN (SELECT value FROM json_each(?3)) "
      "AND regular_views + regular_likes + regular_votes = 0 ORDER BY count DESC LIMIT ?4) "
      "UNION ALL SELECT id, CASE ?1 WHEN 1 THEN regular_views WHEN 2 THEN regular_likes "
      "ELSE regular_votes END + coalesce((SELECT count FROM karaoke_counts "
      "WHERE archive_id = id AND kind = ?1 AND since = ?2), 0) "
      "FROM karaoke_archives WHERE regular_views + regular_likes + regular_votes > 0 "
      "AND privacy = 1 AND +song_id IN (SELECT value FROM json_each(?3))) AS best "
      "JOIN karaoke_archives AS a ON a.id = best.archive_id JOIN characters USING (character_id) "
      "JOIN accounts ON accounts.id = account_id WHERE best.value > 0 "
      "ORDER BY best.value DESC, uploaded_at LIMIT ?4",
      static_cast<std::int32_t>(merit), ranking.OpenAt, SongsForSale(call),
      std::max(ranking.RankingBorder, 0));
}

std::vector<DatabaseRow> BestSung(Call& call, std::int32_t parts,
                                  const MasterKaraokeRanking& ranking) {
  SettleSongHouse(call);
  // With 100 parts a score of 0.876 is ranked as 88. Recordings that come with the content are
  // taken whatever their upload time. One of them that also lies after OpenAt is found by both
  // halves, and UNION, unlike UNION ALL, keeps it once. The inner LIMIT holds for both halves
  // together.
  return call.Db.All(
      "SELECT a.*, name, icon, user_id, best.value FROM ("
      "SELECT id, CAST(round(score * ?1) AS INTEGER) AS value, uploaded_at FROM karaoke_archives "
      "WHERE uploaded_at >= ?2 AND privacy = 1 AND shows_score AND score > 0 "
      "AND +song_id IN (SELECT value FROM json_each(?3)) "
      "UNION SELECT id, CAST(round(score * ?1) AS INTEGER), uploaded_at FROM karaoke_archives "
      "WHERE singing_id IS NULL AND privacy = 1 AND shows_score AND score > 0 "
      "AND +song_id IN (SELECT value FROM json_each(?3)) ORDER BY value DESC, uploaded_at LIMIT ?4) "
      "AS best JOIN karaoke_archives AS a ON a.id = best.id JOIN characters USING (character_id) "
      "JOIN accounts ON accounts.id = account_id ORDER BY best.value DESC, uploaded_at",
      parts, ranking.OpenAt, SongsForSale(call), std::max(ranking.RankingBorder, 0));
}

void Credit(Call& call, std::string_view id, Merit merit, std::int64_t amount) {
  const MasterKaraokeRanking* ranking = OpenRanking(call);
  // Between rankings a credit is dropped; the totals that Rows adds up do not depend on it.
  if (!ranking) return;
  // A recording has one row for each merit, which holds the count of a single ranking. A count of
  // 7 grows to 8 while since stays the same, but starts again at 1 when the credit belongs to
  // another ranking, so nothing has to clear the table in between.
  call.Db.Run(
      "INSERT INTO karaoke_counts (archive_id, kind, since, count) VALUES (?, ?, ?, ?) "
      "ON CONFLICT DO UPDATE "
      "SET count = iif(since = excluded.since, count, 0) + excluded.count, since = excluded.since",
      id, static_cast<std::int32_t>(merit), ranking->OpenAt, amount);
}

std::string OpenFiles(Call& call, const DatabaseRow& archive) {
  // A token is handed out again for one hour but opens the files for two, so whoever gets it has
  // about an hour left at the least. One made at 12:00 is given again until 13:00 and works until
  // 14:00.
  const auto current = call.Db.First(
      "SELECT id FROM karaoke_views WHERE archive_id = ? AND character_id = ? AND viewed_at > ?",
      archive.Text("id"), OwnCharacter(call), call.Now - OneViewing);
  if (current) return current->Text("id");
  // Only uncounted rows are thrown away. BeginViewing still needs the counted ones after their
  // token has run out, to see whether a day has passed.
  call.Db.Run("DELETE FROM karaoke_views WHERE is_counted = 0 AND viewed_at < ?",
              call.Now - ViewingLife);
  const std::string id = NewToken();
  call.Db.Run(
      "INSERT INTO karaoke_views (id, archive_id, character_id, is_counted, viewed_at) "
      "VALUES (?, ?, ?, 0, ?)",
      id, archive.Text("id"), call.CharacterId, call.Now);
  return id;
}

std::string BeginViewing(Call& call, const DatabaseRow& archive) {
  const std::string id = OpenFiles(call, archive);
  const bool isCounted =
      call.Db.Number("SELECT count(*) FROM karaoke_views "
                     "WHERE archive_id = ? AND is_counted = 1 AND viewed_at > ? AND character_id = ?",
                     archive.Text("id"), call.Now - CountedAgain, OwnCharacter(call)) > 0;
  if (isCounted) return id;
  // Marks the row that OpenFiles gave and starts its time anew: files opened at 12:00 and played
  // at 12:50 stay open until 14:50. The mark, the total and the credit belong together, for a mark
  // alone would keep the view out of the numbers for a day.
  call.Db.Run("UPDATE karaoke_views SET is_counted = 1, viewed_at = ? WHERE id = ?", call.Now, id);
  call.Db.Run("UPDATE karaoke_archives SET all_views = all_views + 1 WHERE id = ?",
              archive.Text("id"));
  Credit(call, archive.Text("id"), Merit::Views);
  return id;
}

std::optional<DatabaseRow> FindOpened(Call& call, std::string_view id) {
  const auto opened = call.Db.First("SELECT * FROM karaoke_views WHERE id = ? AND viewed_at > ?", id,
                                    call.Now - ViewingLife);
  if (!opened) return std::nullopt;
  auto archive = Find(call, opened->Text("archive_id"));
  // Checked again at each request, and for whoever opened it instead of the caller. A recording
  // that has become private closes for other people's tokens, and one whose song is no longer on
  // sale closes for all.
  if (archive && !IsOpenTo(call, *archive, opened->Text("character_id"))) archive.reset();
  return archive;
}

}  // namespace Zorvan::KaraokeArchives
