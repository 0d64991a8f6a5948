#include "city/store/Tidying.h"

#include <iterator>

#include "engine/store/Database.h"
#include "engine/store/NextRows.h"

namespace Zorvan {

namespace {

struct Rule {
  double Days;
  const char* Table;
  // In a step.
  int Rows;
  // Each takes the rows after ?1 up to ?2, and what is older than ?3. The first keeps what is still
  // needed of them.
  const char* Keep;
  const char* Remove;
  bool IsForGuests = false;
};

constexpr Rule Rules[] = {
    {30, "presents", 40, nullptr,
     "DELETE FROM presents WHERE id > ?1 AND id <= ?2 AND (opened_at < ?3 OR expires_at < ?3)"},
    // They are in the counts of their recordings.
    {30, "karaoke_views", 40, nullptr,
     "DELETE FROM karaoke_views WHERE rowid > ?1 AND rowid <= ?2 AND viewed_at < ?3"},
    {365, "visits", 40, nullptr,
     "DELETE FROM visits WHERE id > ?1 AND id <= ?2 AND created_at < ?3"},
    {365, "reports", 40, nullptr,
     "DELETE FROM reports WHERE id > ?1 AND id <= ?2 AND reported_at < ?3"},
    {30, "halloween_games", 40,
     "INSERT INTO halloween_points (character_id, points) "
     "SELECT character_id, sum(points) FROM halloween_games "
     "WHERE rowid > ?1 AND rowid <= ?2 AND started_at < ?3 GROUP BY character_id "
     "ON CONFLICT DO UPDATE SET points = points + excluded.points",
     "DELETE FROM halloween_games WHERE rowid > ?1 AND rowid <= ?2 AND started_at < ?3"},
    // Where they came from told newcomers apart.
    {30, "accounts", 40, nullptr,
     "UPDATE accounts SET address = NULL WHERE id > ?1 AND id <= ?2 AND last_seen < ?3 "
     "AND address NOT NULL"},
    // Guests who looked around on one day and never came back. Who has linked an ID, paid, sung or made
    // friends may still come for it.
    {180, "accounts", 5, nullptr,
     "DELETE FROM accounts WHERE id > ?1 AND id <= ?2 AND last_seen < ?3 AND last_seen > 0 "
     "AND id_user IS NULL AND liver_rank IS NULL AND city_performer IS NULL "
     "AND NOT is_game_master AND NOT is_muted "
     "AND NOT EXISTS (SELECT 1 FROM store_orders WHERE account_id = accounts.id) "
     "AND NOT EXISTS (SELECT 1 FROM characters WHERE account_id = accounts.id AND (is_official "
     "OR created_at < last_seen - 86400000 "
     "OR EXISTS (SELECT 1 FROM karaoke_songs WHERE character_id = characters.character_id) "
     "OR EXISTS (SELECT 1 FROM karaoke_archives WHERE character_id = characters.character_id) "
     "OR EXISTS (SELECT 1 FROM friends WHERE character_id = characters.character_id)))",
     true},
    // Of accounts that were removed with another tool.
    {0, "karaoke_recordings", 20, nullptr,
     "DELETE FROM karaoke_recordings WHERE rowid > ?1 AND rowid <= ?2 AND ?3 NOT NULL "
     "AND archive_id NOT IN (SELECT id FROM karaoke_archives)"},
};

}  // namespace

// Whoever wakes a city from a long silence may be the very guest who would go, still at the title.
bool Tidying::MayForgetGuests(DateTime now) {
  constexpr TimeSpan Silence = TimeSpan::FromHours(1), Patience = TimeSpan::FromHours(1);
  if (!_lastStep || now - *_lastStep > Silence) _awakeSince = now;
  _lastStep = now;
  return !_keepsGuests && now - *_awakeSince > Patience;
}

void Tidying::Step(Database& db, DateTime now) {
  const Rule& rule = Rules[_rule];
  const bool isSpared = !MayForgetGuests(now) && rule.IsForGuests;
  const std::int64_t last = isSpared ? 0 : LastOfNextRows(db, rule.Table, _reached, rule.Rows);
  if (!last) {
    _rule = (_rule + 1) % std::size(Rules);
    _reached = 0;
    return;
  }
  Database::Transaction transaction(db);
  const DateTime oldest = now.AddDays(-rule.Days);
  if (rule.Keep) db.Run(rule.Keep, _reached, last, oldest);
  db.Run(rule.Remove, _reached, last, oldest);
  transaction.Commit();
  _reached = last;
}

}  // namespace Zorvan
