#include "city/store/Schema.h"

#include <span>

#include "engine/store/Database.h"
#include "engine/store/Hash.h"

namespace Zorvan {

namespace {

// Times are milliseconds since 1970. What belongs to an account goes with it. Passwords, tokens and
// codes are kept as hashes only.
constexpr const char* Accounts = R"(
CREATE TABLE IF NOT EXISTS accounts (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  user_id TEXT NOT NULL UNIQUE,
  login_key TEXT UNIQUE,
  password_hash TEXT,
  id_user INTEGER UNIQUE REFERENCES id_users ON DELETE SET NULL,
  language INTEGER,
  birth_date INTEGER,
  character_id TEXT,
  balance INTEGER NOT NULL DEFAULT 0 CHECK (balance >= 0),
  is_game_master INTEGER NOT NULL DEFAULT 0,
  liver_rank INTEGER,
  last_seen INTEGER NOT NULL);
CREATE TABLE IF NOT EXISTS sessions (
  token_hash TEXT PRIMARY KEY,
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  created_at INTEGER NOT NULL);
CREATE TABLE IF NOT EXISTS id_users (
  id INTEGER PRIMARY KEY,
  name TEXT NOT NULL UNIQUE,
  password_hash TEXT NOT NULL,
  social_links TEXT NOT NULL DEFAULT '');
CREATE TABLE IF NOT EXISTS id_codes (
  code_hash TEXT PRIMARY KEY,
  state TEXT NOT NULL,
  id_user INTEGER NOT NULL REFERENCES id_users ON DELETE CASCADE,
  created_at INTEGER NOT NULL);
CREATE TABLE IF NOT EXISTS flags (
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  label TEXT NOT NULL,
  value TEXT NOT NULL,
  created_at INTEGER NOT NULL,
  updated_at INTEGER NOT NULL,
  PRIMARY KEY (account_id, label));
CREATE TABLE IF NOT EXISTS login_bonuses (
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  bonus_id INTEGER NOT NULL,
  count INTEGER NOT NULL,
  counted_at INTEGER NOT NULL,
  PRIMARY KEY (account_id, bonus_id));
CREATE TABLE IF NOT EXISTS id_campaigns (
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  campaign_id INTEGER NOT NULL,
  PRIMARY KEY (account_id, campaign_id));
CREATE TABLE IF NOT EXISTS short_links (code TEXT PRIMARY KEY, url TEXT NOT NULL UNIQUE);
CREATE TABLE IF NOT EXISTS redirect_links (uuid TEXT PRIMARY KEY, master_id INTEGER NOT NULL);
)";

constexpr const char* Characters = R"(
CREATE TABLE IF NOT EXISTS characters (
  code INTEGER PRIMARY KEY AUTOINCREMENT,
  character_id TEXT NOT NULL UNIQUE,
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  avatar_id TEXT NOT NULL UNIQUE,
  name TEXT NOT NULL,
  profile TEXT NOT NULL DEFAULT '',
  icon TEXT NOT NULL DEFAULT '',
  header TEXT NOT NULL DEFAULT '',
  status INTEGER NOT NULL DEFAULT 0,
  is_official INTEGER NOT NULL DEFAULT 0,
  created_at INTEGER NOT NULL);
CREATE TABLE IF NOT EXISTS avatar_parts (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  position INTEGER NOT NULL,
  master_item_id INTEGER NOT NULL,
  item_id TEXT REFERENCES items ON DELETE CASCADE,
  PRIMARY KEY (character_id, position));
CREATE TABLE IF NOT EXISTS external_links (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  name TEXT NOT NULL,
  url TEXT NOT NULL,
  created_at INTEGER NOT NULL);
CREATE TABLE IF NOT EXISTS friends (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  friend_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  created_at INTEGER NOT NULL,
  PRIMARY KEY (character_id, friend_id));
CREATE TABLE IF NOT EXISTS friend_requests (
  from_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  to_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  created_at INTEGER NOT NULL,
  PRIMARY KEY (from_id, to_id));
CREATE TABLE IF NOT EXISTS pictures (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  name TEXT UNIQUE,
  bytes BLOB NOT NULL);
CREATE TABLE IF NOT EXISTS badges (
  character_id TEXT PRIMARY KEY REFERENCES characters (character_id) ON DELETE CASCADE,
  item_id TEXT NOT NULL REFERENCES items ON DELETE CASCADE);
)";

constexpr const char* Holdings = R"(
CREATE TABLE IF NOT EXISTS items (
  item_id TEXT PRIMARY KEY,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  master_item_id INTEGER NOT NULL,
  is_presented INTEGER NOT NULL DEFAULT 0,
  gift_info TEXT,
  created_at INTEGER NOT NULL);
CREATE INDEX IF NOT EXISTS items_of_character ON items (character_id, created_at);
CREATE TABLE IF NOT EXISTS presents (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  from_id TEXT NOT NULL DEFAULT '',
  item_id TEXT NOT NULL UNIQUE,
  master_item_id INTEGER NOT NULL,
  title TEXT NOT NULL,
  text TEXT NOT NULL,
  created_at INTEGER NOT NULL,
  is_announced INTEGER NOT NULL DEFAULT 0,
  opened_at INTEGER);
CREATE TABLE IF NOT EXISTS gifts (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  from_id TEXT NOT NULL,
  master_item_id INTEGER NOT NULL,
  is_used INTEGER NOT NULL DEFAULT 0,
  created_at INTEGER NOT NULL);
CREATE TABLE IF NOT EXISTS currency_history (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  amount INTEGER NOT NULL,
  package_id INTEGER NOT NULL DEFAULT 0,
  reason TEXT NOT NULL,
  count INTEGER NOT NULL,
  created_at INTEGER NOT NULL);
CREATE TABLE IF NOT EXISTS store_orders (
  order_id TEXT PRIMARY KEY,
  account_id INTEGER REFERENCES accounts ON DELETE SET NULL,
  price INTEGER NOT NULL,
  created_at INTEGER NOT NULL);
CREATE TABLE IF NOT EXISTS purchases (
  account_id INTEGER NOT NULL,
  package_id INTEGER NOT NULL,
  amount INTEGER NOT NULL);
CREATE INDEX IF NOT EXISTS purchases_of_package ON purchases (package_id, account_id);
)";

constexpr const char* Rooms = R"(
CREATE TABLE IF NOT EXISTS rooms (
  room_id TEXT PRIMARY KEY,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  name TEXT NOT NULL,
  attribute INTEGER NOT NULL,
  room_data INTEGER NOT NULL,
  floor_style INTEGER NOT NULL,
  wall_style INTEGER NOT NULL,
  light INTEGER NOT NULL DEFAULT 0,
  created_at INTEGER NOT NULL,
  updated_at INTEGER NOT NULL);
CREATE TABLE IF NOT EXISTS room_objects (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  room_id TEXT NOT NULL REFERENCES rooms ON DELETE CASCADE,
  item_id TEXT NOT NULL REFERENCES items ON DELETE CASCADE,
  type INTEGER NOT NULL,
  x REAL NOT NULL, y REAL NOT NULL, z REAL NOT NULL,
  turn_x INTEGER NOT NULL, turn_y INTEGER NOT NULL, turn_z INTEGER NOT NULL,
  direction INTEGER NOT NULL);
CREATE TABLE IF NOT EXISTS open_rooms (
  room_id TEXT PRIMARY KEY,
  character_id TEXT NOT NULL UNIQUE REFERENCES characters (character_id) ON DELETE CASCADE,
  name TEXT NOT NULL,
  visibility INTEGER NOT NULL,
  capacity INTEGER NOT NULL,
  valid_from INTEGER NOT NULL,
  seen_at INTEGER NOT NULL);
CREATE TABLE IF NOT EXISTS room_invitations (
  room_id TEXT NOT NULL REFERENCES open_rooms ON DELETE CASCADE,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  PRIMARY KEY (room_id, character_id));
)";

constexpr const char* Encounters = R"(
CREATE TABLE IF NOT EXISTS npc_flags (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  name TEXT NOT NULL,
  value INTEGER NOT NULL,
  PRIMARY KEY (character_id, name));
CREATE TABLE IF NOT EXISTS trades (character_id TEXT NOT NULL, lineup_id INTEGER NOT NULL);
CREATE INDEX IF NOT EXISTS trades_of_lineup ON trades (lineup_id, character_id);
CREATE TABLE IF NOT EXISTS draws (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  slip_id INTEGER NOT NULL,
  lottery_id INTEGER NOT NULL,
  drawn_at INTEGER NOT NULL,
  PRIMARY KEY (character_id, slip_id));
CREATE TABLE IF NOT EXISTS stamps (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  page_id INTEGER NOT NULL,
  PRIMARY KEY (character_id, page_id));
CREATE TABLE IF NOT EXISTS phrases (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  value TEXT NOT NULL,
  created_at INTEGER NOT NULL);
)";

void FirstTables(Database& db) {
  for (const char* tables : {Accounts, Characters, Holdings, Rooms, Encounters}) db.Script(tables);
}

void HashLoginKeys(Database& db) {
  db.Script("ALTER TABLE accounts RENAME COLUMN login_key TO login_key_hash");
  for (const DatabaseRow& row : db.All("SELECT * FROM accounts WHERE login_key_hash NOT NULL")) {
    db.Run("UPDATE accounts SET login_key_hash = ? WHERE id = ?",
           Sha256Hex(row.Text("login_key_hash")), row.Number("id"));
  }
}

// A database knows how many of these it has been through. Add a change at the end; never edit or
// move one that was released.
const std::variant<const char*, void (*)(Database&)> Migrations[] = {
    FirstTables,
    HashLoginKeys,
    "ALTER TABLE sessions RENAME COLUMN created_at TO renewed_at",
    "ALTER TABLE accounts ADD COLUMN is_muted INTEGER NOT NULL DEFAULT 0",
    "ALTER TABLE open_rooms ADD COLUMN password_hash TEXT NOT NULL DEFAULT ''",
    "CREATE TABLE avatar_service_tokens (id INTEGER PRIMARY KEY, token_hash TEXT NOT NULL UNIQUE);"
    "CREATE TABLE avatar_uploads (id INTEGER PRIMARY KEY, key TEXT NOT NULL UNIQUE, "
    "signature_hash TEXT NOT NULL, size INTEGER NOT NULL, status TEXT NOT NULL DEFAULT 'WAITING', "
    "archive BLOB)",
    "CREATE TABLE custom_rooms (id INTEGER PRIMARY KEY, room_id TEXT NOT NULL UNIQUE, "
    "character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "content TEXT NOT NULL)",
    "CREATE TABLE live_areas ("
    "performer_id TEXT PRIMARY KEY REFERENCES characters (character_id) ON DELETE CASCADE, "
    "area_id INTEGER, building_id INTEGER, room_number INTEGER, style_id INTEGER, "
    "custom_room_id TEXT NOT NULL, portal_text TEXT NOT NULL DEFAULT '', "
    "expires_at INTEGER NOT NULL, streaming_since INTEGER)",
    "CREATE TABLE fans ("
    "performer_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "fan_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "is_notified INTEGER NOT NULL DEFAULT 0, created_at INTEGER NOT NULL, "
    "PRIMARY KEY (performer_id, fan_id));"
    "CREATE TABLE mutes ("
    "performer_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "created_at INTEGER NOT NULL, PRIMARY KEY (performer_id, character_id))",
    "CREATE TABLE opening (id INTEGER PRIMARY KEY CHECK (id = 1), opened_at INTEGER NOT NULL)",
    "CREATE TABLE push_devices (id INTEGER PRIMARY KEY, token TEXT NOT NULL UNIQUE, "
    "token_hash TEXT NOT NULL REFERENCES sessions ON DELETE CASCADE);"
    "CREATE TABLE push_messages (id INTEGER PRIMARY KEY, "
    "token TEXT NOT NULL REFERENCES push_devices (token) ON DELETE CASCADE, "
    "notice TEXT NOT NULL, sent_at INTEGER NOT NULL);"
    "CREATE INDEX push_devices_of_session ON push_devices (token_hash);"
    "CREATE INDEX push_messages_of_device ON push_messages (token)",
    "ALTER TABLE open_rooms ADD COLUMN opening TEXT NOT NULL DEFAULT ''",
    "CREATE TABLE answers (id INTEGER PRIMARY KEY, name_hash TEXT NOT NULL UNIQUE, "
    "account_id INTEGER NOT NULL, answer BLOB NOT NULL, size INTEGER NOT NULL, "
    "made_at INTEGER NOT NULL);"
    "CREATE INDEX answers_of_account ON answers (account_id);"
    "CREATE INDEX answers_by_age ON answers (made_at)",
    "ALTER TABLE presents ADD COLUMN title_en TEXT NOT NULL DEFAULT '';"
    "ALTER TABLE presents ADD COLUMN text_en TEXT NOT NULL DEFAULT '';"
    "ALTER TABLE presents ADD COLUMN expires_at INTEGER;"
    // What is sold or traded for a time is counted from its beginning. Earlier deals are from today.
    "ALTER TABLE purchases ADD COLUMN bought_at INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE trades ADD COLUMN traded_at INTEGER NOT NULL DEFAULT 0;"
    "UPDATE purchases SET bought_at = strftime('%s', 'now') * 1000;"
    "UPDATE trades SET traded_at = strftime('%s', 'now') * 1000;"
    "ALTER TABLE accounts ADD COLUMN visits INTEGER NOT NULL DEFAULT 0;"
    "CREATE TABLE lottery_entries ("
    "account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE, "
    "lottery_id INTEGER NOT NULL, drawn_at INTEGER NOT NULL, PRIMARY KEY (account_id, lottery_id));"
    "CREATE INDEX lottery_entries_by_draw ON lottery_entries (drawn_at);"
    "CREATE TABLE applications ("
    "account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE, "
    "campaign_id INTEGER NOT NULL, inputs TEXT NOT NULL, applied_at INTEGER NOT NULL);"
    "CREATE INDEX applications_of_account ON applications (account_id, campaign_id)",
    // A stream without an end is on the air for as long as its performer's app gives signs of life.
    "CREATE TABLE streams (id INTEGER PRIMARY KEY, "
    "performer_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "portal_text TEXT NOT NULL, started_at INTEGER NOT NULL, seen_at INTEGER NOT NULL, "
    "ended_at INTEGER);"
    "CREATE INDEX streams_of_performer ON streams (performer_id, started_at);"
    "CREATE UNIQUE INDEX open_streams ON streams (performer_id) WHERE ended_at IS NULL;"
    "ALTER TABLE live_areas DROP COLUMN streaming_since;"
    // Pictures that performers put up: the poster hangs in the building, the signboard at the door.
    "CREATE TABLE boards ("
    "performer_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "kind TEXT NOT NULL, picture TEXT NOT NULL DEFAULT '', is_shown INTEGER NOT NULL DEFAULT 1, "
    "PRIMARY KEY (performer_id, kind))",
    // What performers learn of their audience. What a gift was worth then stays so.
    "CREATE TABLE visits (id INTEGER PRIMARY KEY, "
    "performer_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "visitor_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "is_to_stream INTEGER NOT NULL, created_at INTEGER NOT NULL);"
    "CREATE INDEX visits_of_performer ON visits (performer_id, visitor_id, created_at);"
    "ALTER TABLE gifts ADD COLUMN el INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE gifts ADD COLUMN message TEXT NOT NULL DEFAULT '';"
    "ALTER TABLE gifts ADD COLUMN is_for_song INTEGER NOT NULL DEFAULT 0;"
    "CREATE INDEX gifts_of_character ON gifts (character_id, from_id)",
    // What somebody has had from an NPC, which gives it once.
    "CREATE TABLE npc_gifts ("
    "character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "npc_id INTEGER NOT NULL, group_id INTEGER NOT NULL, "
    "PRIMARY KEY (character_id, npc_id, group_id))",
    // How much somebody has asked an NPC on the last day on which they did.
    "CREATE TABLE npc_questions ("
    "character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "npc_id INTEGER NOT NULL, day INTEGER NOT NULL, asked INTEGER NOT NULL, "
    "PRIMARY KEY (character_id, npc_id))",
    // Every song that somebody has begun to sing, with its result. Who only tests a microphone has a
    // score of none and is in no ranking.
    "CREATE TABLE karaoke_songs ("
    "id TEXT PRIMARY KEY, "
    "character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "song_id INTEGER NOT NULL, kind INTEGER NOT NULL, is_rated INTEGER NOT NULL, "
    "started_at INTEGER NOT NULL, ended_at INTEGER, score REAL);"
    "CREATE INDEX karaoke_songs_of_singer ON karaoke_songs (character_id, started_at);"
    "CREATE INDEX karaoke_songs_by_score ON karaoke_songs (song_id, score)",
    // A row of content/performers.txt.
    "ALTER TABLE accounts ADD COLUMN city_performer INTEGER",
    // Recorded performances. Those of the city's own people belong to no singing: their sound lies
    // with the songs, and the regular_ counts are what the people of the house give them each week.
    "CREATE TABLE karaoke_archives ("
    "id TEXT PRIMARY KEY, singing_id TEXT UNIQUE, "
    "character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "song_id INTEGER NOT NULL, score REAL, shows_score INTEGER NOT NULL, privacy INTEGER NOT NULL, "
    "uploaded_at INTEGER NOT NULL, regular_views INTEGER NOT NULL DEFAULT 0, "
    "regular_likes INTEGER NOT NULL DEFAULT 0, regular_votes INTEGER NOT NULL DEFAULT 0);"
    "CREATE INDEX karaoke_archives_of_singer ON karaoke_archives (character_id, uploaded_at);"
    "CREATE TABLE karaoke_recordings ("
    "archive_id TEXT PRIMARY KEY REFERENCES karaoke_archives ON DELETE CASCADE, "
    "pitch TEXT NOT NULL, mix BLOB NOT NULL);"
    "CREATE TABLE karaoke_views (id TEXT PRIMARY KEY, "
    "archive_id TEXT NOT NULL REFERENCES karaoke_archives ON DELETE CASCADE, "
    "character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "is_counted INTEGER NOT NULL, viewed_at INTEGER NOT NULL);"
    "CREATE INDEX karaoke_views_of_archive ON karaoke_views (archive_id, is_counted, viewed_at);"
    "CREATE TABLE karaoke_likes ("
    "archive_id TEXT NOT NULL REFERENCES karaoke_archives ON DELETE CASCADE, "
    "character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "liked_at INTEGER NOT NULL, PRIMARY KEY (archive_id, character_id));"
    "CREATE TABLE karaoke_votes (id INTEGER PRIMARY KEY, "
    "archive_id TEXT NOT NULL REFERENCES karaoke_archives ON DELETE CASCADE, "
    "character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "votes INTEGER NOT NULL, voted_at INTEGER NOT NULL);"
    "CREATE INDEX karaoke_votes_of_archive ON karaoke_votes (archive_id, voted_at)",
    // Bans may also be from the city's own programme, which has no rows.
    "CREATE TABLE forum_events (id INTEGER PRIMARY KEY AUTOINCREMENT, area_id INTEGER NOT NULL, "
    "start_at INTEGER NOT NULL, end_at INTEGER NOT NULL);"
    "CREATE INDEX forum_events_of_area ON forum_events (area_id, end_at);"
    "CREATE TABLE forum_moderators ("
    "event_id INTEGER NOT NULL REFERENCES forum_events ON DELETE CASCADE, "
    "account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE, position INTEGER NOT NULL, "
    "PRIMARY KEY (event_id, account_id));"
    "CREATE TABLE forum_bans (event_id TEXT NOT NULL, "
    "account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE, "
    "PRIMARY KEY (event_id, account_id))",
    // The Expo: who has been shown around, what they answered, and what their report has brought.
    "CREATE TABLE expo_tours ("
    "character_id TEXT PRIMARY KEY REFERENCES characters (character_id) ON DELETE CASCADE, "
    "is_finished INTEGER NOT NULL, text_id INTEGER NOT NULL, "
    "x INTEGER NOT NULL, y INTEGER NOT NULL, z INTEGER NOT NULL, "
    "view_x INTEGER NOT NULL, view_y INTEGER NOT NULL, view_z INTEGER NOT NULL);"
    "CREATE TABLE expo_answers ("
    "character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "day INTEGER NOT NULL, question1 INTEGER NOT NULL, question2 INTEGER NOT NULL, "
    "future INTEGER NOT NULL, answered_at INTEGER NOT NULL, PRIMARY KEY (character_id, day));"
    "CREATE INDEX expo_answers_by_time ON expo_answers (answered_at);"
    "CREATE TABLE expo_letters ("
    "character_id TEXT PRIMARY KEY REFERENCES characters (character_id) ON DELETE CASCADE, "
    "token TEXT NOT NULL UNIQUE);"
    "CREATE TABLE report_rewards ("
    "character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "share_card_id INTEGER NOT NULL, PRIMARY KEY (character_id, share_card_id));"
    "CREATE TABLE report_shares ("
    "character_id TEXT PRIMARY KEY REFERENCES characters (character_id) ON DELETE CASCADE, "
    "shares INTEGER NOT NULL)",
    // The singer as they looked when they sang it, as JSON.
    "ALTER TABLE karaoke_recordings ADD COLUMN avatar TEXT;"
    // The regulars of the Song House have got faces.
    "UPDATE characters SET icon = 'Songs/singer_' || substr(character_id, 12) || '.png' "
    "WHERE character_id LIKE 'song-house-%'",
    // Rounds on Pumpkin Lane. One that goes on has no end yet.
    "CREATE TABLE halloween_games (id TEXT PRIMARY KEY, "
    "character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "started_at INTEGER NOT NULL, ended_at INTEGER, points INTEGER NOT NULL DEFAULT 0, "
    "rewards INTEGER NOT NULL DEFAULT 0, is_shared INTEGER NOT NULL DEFAULT 0);"
    "CREATE INDEX halloween_games_of_character ON halloween_games (character_id, started_at)",
    // Riddles: the questions of a day, and when one was solved last.
    "CREATE TABLE riddle_rooms ("
    "character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "event_id INTEGER NOT NULL, day INTEGER NOT NULL, asked INTEGER NOT NULL, "
    "solved_at INTEGER, PRIMARY KEY (character_id, event_id))",
    // Of whom somebody has been told that they want to be friends.
    "CREATE TABLE told_requests ("
    "from_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "to_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "told_at INTEGER NOT NULL, PRIMARY KEY (from_id, to_id));"
    "CREATE INDEX sessions_of_account ON sessions (account_id);"
    "CREATE INDEX characters_of_account ON characters (account_id);"
    "CREATE INDEX friend_requests_to ON friend_requests (to_id);"
    "CREATE INDEX presents_of_character ON presents (character_id)",
    // What the relay knows of its places.
    "CREATE TABLE relay_memory (id INTEGER PRIMARY KEY, content BLOB NOT NULL)",
    // Who has sung what, when they did last, and how popular that makes each song: it counts once a day
    // for each singer. Of the songs themselves only the last and those with a score or a recording
    // are kept.
    "CREATE TABLE karaoke_singers ("
    "character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "song_id INTEGER NOT NULL, day INTEGER NOT NULL, sung_at INTEGER NOT NULL, "
    "PRIMARY KEY (character_id, song_id));"
    "CREATE TABLE karaoke_popularity (song_id INTEGER PRIMARY KEY, times INTEGER NOT NULL);"
    "INSERT INTO karaoke_singers SELECT character_id, song_id, 0, max(started_at) "
    "FROM karaoke_songs WHERE kind <> 3 GROUP BY character_id, song_id;"
    "INSERT INTO karaoke_popularity "
    "SELECT song_id, count(DISTINCT character_id || (started_at + 32400000) / 86400000) "
    "FROM karaoke_songs WHERE kind <> 3 GROUP BY song_id;"
    "CREATE INDEX karaoke_songs_by_end ON karaoke_songs (ended_at) WHERE score IS NOT NULL",
    // Who waits for a fortune slip.
    "CREATE TABLE draw_queue (lottery_id INTEGER NOT NULL, "
    "character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, "
    "asked_at INTEGER NOT NULL, PRIMARY KEY (lottery_id, character_id))",
};

}  // namespace

void Migrate(Database& db) {
  db.Script("PRAGMA secure_delete = ON");
  Database::Transaction transaction(db);
  const auto done = static_cast<std::size_t>(db.Number("PRAGMA user_version"));
  if (done > std::size(Migrations)) {
    throw std::runtime_error("The city's database is of a later version than this program");
  }
  for (const auto& migration : std::span(Migrations).subspan(done)) {
    if (const auto* script = std::get_if<const char*>(&migration)) {
      db.Script(*script);
    } else {
      std::get<1>(migration)(db);
    }
  }
  db.Script(("PRAGMA user_version = " + std::to_string(std::size(Migrations))).c_str());
  transaction.Commit();
}

}  // namespace Zorvan
