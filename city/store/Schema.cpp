/*
 * Holds the tables of the city's database as a list of steps, each written for the tables as the
 * steps before it leave them. Migrate runs those that a database hasn't been through, in order and
 * in one transaction, and notes the length of the list in SQLite's user_version. A new file, whose
 * count is 0, goes through all of them, so new and old databases end with the same tables.
 * IsMigrated compares the count without changing anything. To learn what a table looks like today,
 * follow it through the whole list: later steps rename columns, add others and build some tables
 * anew.
 */
#include "city/store/Schema.h"

#include <cstdio>
#include <span>

#include "engine/store/Database.h"
#include "engine/store/Hash.h"

namespace Zorvan {

namespace {

// 50 << 20 is 52,428,800 bytes. With pages of 4096 bytes that is 12,800 pages, and the notice in
// Migrate comes from 12,801 on. It decides about nothing but that notice.
constexpr std::int64_t LargeDatabase = 50 << 20;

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

// The primary key of characters is code, so references to them have to name character_id; without
// a column, SQLite would take the primary key, as it does for items. AUTOINCREMENT keeps the code
// of a deleted character from being given to a new one. A friendship or a request goes when either
// side goes. A badge has the character as its key, so there is one at most, and it goes with the
// item that it shows. A part of an avatar may be without an item, but if it has one, it goes with
// it.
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

// Givers are kept in from_id without a reference, so presents and gifts stay when the giver's
// character goes. The item_id of a present has none either: it is unique among presents, but no
// row in items has to exist for it. An order outlives its account, with a null in its place, so
// its order_id stays taken and can't be stored twice. Purchases are tied to no account here; a
// later step builds that table anew with a reference, and gives presents their English texts and
// their expiry.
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

// An open room has a row of its own beside the one in rooms. Its character_id is unique, so a
// character has one room open at most, and opening another needs the former row gone. Invitations
// hang on open_rooms, not on rooms: deleting that row ends them all, and so does replacing it,
// which SQLite treats as a deletion. Furniture goes with its room as well as with the item that it
// shows, so nothing stands in a room that its owner no longer has.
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

// Where the key is made of the character and a number or name, a second row for the same pair is
// refused: a slip counts once however often it is drawn, and a page has one stamp. Phrases have
// ids of their own, so the same words may be there twice. Trades have neither a key nor a
// reference here, so each deal is a row; a later step builds the table anew, with the time of the
// deal and a reference to the character.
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

// These are the tables as they were before all other steps, and have to stay so. If login_key were
// already called login_key_hash here, the renaming in the next step would fail on every new
// database. IF NOT EXISTS lets a file that has these tables but a count of 0 pass through with its
// rows untouched.
void FirstTables(Database& db) {
  // Some tables refer to others that are created further on, as avatar_parts does to items. SQLite
  // allows that: it looks for the other table when rows are written, not when the table is
  // created.
  for (const char* tables : {Accounts, Characters, Holdings, Rooms, Encounters}) db.Script(tables);
}

// A function and not a script, because SQLite has no SHA-256 among its own functions. It may run
// only once, or the keys would be hashes of hashes. The count in Migrate sees to that, and the
// renaming would fail a second time anyway, as there is no login_key any more.
void HashLoginKeys(Database& db) {
  // The column keeps its values and its UNIQUE constraint under the new name. Until the loop below
  // is through, it still holds the keys themselves, so the renaming and the loop have to become
  // lasting together.
  db.Script("ALTER TABLE accounts RENAME COLUMN login_key TO login_key_hash");
  // All rows are read before the first is changed, so the updates don't disturb the reading.
  // Accounts without a key are left out and keep their null: UNIQUE allows many nulls, but hashes
  // of an empty text would all be the same, and the second would be refused.
  for (const DatabaseRow& row : db.All("SELECT * FROM accounts WHERE login_key_hash NOT NULL")) {
    // The hash has no salt, so the same key gives the same 64 hexadecimal digits each time. That
    // is what lets an account still be found by its key: hash what is shown, then look for it in
    // this column.
    db.Run("UPDATE accounts SET login_key_hash = ? WHERE id = ?",
           Sha256Hex(row.Text("login_key_hash")), row.Number("id"));
  }
}

// Everything that leads to an account, a character or a thing, so that they can go without a search
// through all that others have.
constexpr const char* KeysOfLargeTables = R"(
CREATE INDEX id_codes_of_user ON id_codes (id_user);
CREATE INDEX avatar_parts_of_item ON avatar_parts (item_id);
CREATE INDEX external_links_of_character ON external_links (character_id);
CREATE INDEX friends_of_friend ON friends (friend_id);
CREATE INDEX pictures_of_character ON pictures (character_id);
CREATE INDEX badges_of_item ON badges (item_id);
CREATE INDEX currency_history_of_account ON currency_history (account_id);
CREATE INDEX store_orders_of_account ON store_orders (account_id, created_at);
CREATE INDEX rooms_of_character ON rooms (character_id);
CREATE INDEX room_objects_of_item ON room_objects (item_id);
CREATE INDEX room_objects_of_room ON room_objects (room_id);
CREATE INDEX room_invitations_of_guest ON room_invitations (character_id);
CREATE INDEX phrases_of_character ON phrases (character_id);
CREATE INDEX custom_rooms_of_character ON custom_rooms (character_id);
CREATE INDEX fans_of_fan ON fans (fan_id);
CREATE INDEX mutes_of_character ON mutes (character_id);
CREATE INDEX visits_of_visitor ON visits (visitor_id);
CREATE INDEX karaoke_views_of_viewer ON karaoke_views (character_id, archive_id, viewed_at);
CREATE INDEX karaoke_likes_of_character ON karaoke_likes (character_id);
CREATE INDEX karaoke_votes_of_character ON karaoke_votes (character_id);
CREATE INDEX forum_moderators_of_account ON forum_moderators (account_id);
CREATE INDEX forum_bans_of_account ON forum_bans (account_id);
CREATE INDEX told_requests_to ON told_requests (to_id);
CREATE INDEX draw_queue_of_character ON draw_queue (character_id);

CREATE INDEX sessions_by_age ON sessions (renewed_at);
CREATE INDEX id_codes_by_age ON id_codes (created_at);
CREATE INDEX told_requests_by_age ON told_requests (told_at);
CREATE INDEX uncounted_views_by_age ON karaoke_views (viewed_at) WHERE is_counted = 0;
CREATE INDEX accounts_of_character ON accounts (character_id);
CREATE INDEX performers ON accounts (id) WHERE liver_rank NOT NULL;
CREATE INDEX accounts_of_city ON accounts (id) WHERE city_performer NOT NULL OR is_game_master;
CREATE INDEX accounts_of_city_performers ON accounts (city_performer) WHERE city_performer NOT NULL;
CREATE INDEX official_characters ON characters (code) WHERE is_official;
CREATE INDEX characters_by_name ON characters (name, account_id, character_id);
CREATE INDEX items_by_kind ON items (character_id, master_item_id);
CREATE INDEX draws_of_lottery ON draws (lottery_id, character_id, drawn_at);
CREATE INDEX latest_draws ON draws (lottery_id, drawn_at);
CREATE INDEX redirect_links_of_master ON redirect_links (master_id);
DROP INDEX purchases_of_package;
CREATE INDEX purchases_of_package ON purchases (package_id, bought_at, amount);
CREATE INDEX purchases_of_account ON purchases (account_id, package_id, bought_at, amount);
DROP INDEX trades_of_lineup;
CREATE INDEX trades_of_lineup ON trades (lineup_id, traded_at);
CREATE INDEX trades_of_character ON trades (character_id, lineup_id, traded_at);
DROP INDEX karaoke_songs_by_score;
DROP INDEX karaoke_songs_by_end;
CREATE INDEX karaoke_songs_by_end ON karaoke_songs (ended_at, score, song_id) WHERE score NOT NULL;
CREATE INDEX karaoke_archives_by_age ON karaoke_archives (uploaded_at);
)";

// Numbers that outlive what they were counted from, and that nobody has to count again.
constexpr const char* CountsOfThePast = R"(
ALTER TABLE characters ADD COLUMN presents_sent INTEGER NOT NULL DEFAULT 0;
UPDATE characters SET presents_sent = sent FROM
  (SELECT from_id, count(*) AS sent FROM presents WHERE from_id <> '' GROUP BY from_id)
  WHERE character_id = from_id;

-- Of recordings: all their viewings, and what has come since a ranking began. Kind 1 is a viewing, 2 a
-- like, 3 a vote.
ALTER TABLE karaoke_archives ADD COLUMN all_views INTEGER NOT NULL DEFAULT 0;
UPDATE karaoke_archives SET all_views = (SELECT count(*) FROM karaoke_views
  WHERE archive_id = karaoke_archives.id AND is_counted = 1);
CREATE INDEX karaoke_archives_of_song ON karaoke_archives
  (song_id, regular_views, all_views, uploaded_at, character_id) WHERE privacy = 1;
CREATE INDEX karaoke_archives_of_regulars ON karaoke_archives (id)
  WHERE regular_views + regular_likes + regular_votes > 0;
CREATE TABLE karaoke_counts (
  archive_id TEXT NOT NULL REFERENCES karaoke_archives ON DELETE CASCADE,
  kind INTEGER NOT NULL,
  since INTEGER NOT NULL,
  count INTEGER NOT NULL,
  PRIMARY KEY (archive_id, kind));
CREATE INDEX karaoke_counts_by_size ON karaoke_counts (kind, since, count DESC);
-- Rankings begin on Mondays at five in Japan.
CREATE TEMP TABLE this_week AS SELECT 1711915200000 +
  (strftime('%s', 'now') * 1000 - 1711915200000) / 604800000 * 604800000 AS since;
INSERT INTO karaoke_counts SELECT archive_id, 1, since, count(*) FROM this_week JOIN karaoke_views
  ON viewed_at >= since WHERE is_counted = 1 GROUP BY archive_id;
INSERT INTO karaoke_counts SELECT archive_id, 2, since, count(*) FROM this_week JOIN karaoke_likes
  ON liked_at >= since GROUP BY archive_id;
INSERT INTO karaoke_counts SELECT archive_id, 3, since, sum(votes) FROM this_week JOIN karaoke_votes
  ON voted_at >= since GROUP BY archive_id;
DROP TABLE this_week;

CREATE TABLE expo_totals (
  question1 INTEGER NOT NULL, question2 INTEGER NOT NULL, future INTEGER NOT NULL,
  answers INTEGER NOT NULL, PRIMARY KEY (question1, question2, future));
INSERT INTO expo_totals SELECT question1, question2, future, count(*) FROM expo_answers GROUP BY 1, 2, 3;
DROP INDEX expo_answers_by_time;
CREATE INDEX expo_answers_by_time ON expo_answers (answered_at, future);

-- Points of rounds on Pumpkin Lane that are no longer kept one by one, and of everybody until then.
CREATE TABLE halloween_points (
  character_id TEXT PRIMARY KEY REFERENCES characters (character_id) ON DELETE CASCADE,
  points INTEGER NOT NULL);
CREATE TABLE halloween_totals (until INTEGER PRIMARY KEY, points INTEGER NOT NULL);
CREATE INDEX halloween_games_by_end ON halloween_games (ended_at, points);
)";

// What rankings and the lists of performers show is kept ready, in their order.
constexpr const char* ReadyLists = R"(
-- The best that each singer has sung since a ranking began: of a song, and with list 0 of all songs.
CREATE TABLE karaoke_bests (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  list INTEGER NOT NULL,
  since INTEGER NOT NULL,
  song_id INTEGER NOT NULL,
  score REAL NOT NULL,
  sung_at INTEGER NOT NULL,
  PRIMARY KEY (character_id, list));
CREATE TEMP TABLE this_week AS SELECT 1711915200000 +
  (strftime('%s', 'now') * 1000 - 1711915200000) / 604800000 * 604800000 AS since;
INSERT INTO karaoke_bests SELECT character_id, song_id, since, song_id, max(score), ended_at
  FROM this_week JOIN karaoke_songs ON ended_at >= since WHERE score NOT NULL GROUP BY character_id, song_id;
INSERT INTO karaoke_bests SELECT character_id, 0, since, song_id, max(score), sung_at
  FROM karaoke_bests GROUP BY character_id;
DROP TABLE this_week;
CREATE INDEX karaoke_bests_by_score ON karaoke_bests (list, since, score DESC, sung_at);
DROP INDEX karaoke_songs_by_end;
-- With a column for the condition too: without it SQLite reads all rows.
DROP INDEX karaoke_archives_by_age;
CREATE INDEX latest_karaoke_archives ON karaoke_archives
  (uploaded_at, score, shows_score, song_id, id, privacy) WHERE privacy = 1;
DROP INDEX karaoke_archives_of_song;
CREATE INDEX karaoke_archives_of_song ON karaoke_archives
  (song_id, regular_views, all_views, uploaded_at, character_id, privacy) WHERE privacy = 1;
DROP INDEX karaoke_counts_by_size;
CREATE INDEX karaoke_counts_by_size ON karaoke_counts (kind, since, count DESC, archive_id);

DROP INDEX gifts_of_character;
CREATE INDEX gifts_of_character ON gifts (character_id, from_id, el);
CREATE INDEX latest_gifts ON gifts (character_id, id);
CREATE INDEX notified_fans ON fans (performer_id, fan_id) WHERE is_notified;

-- Or the first who asks would have all former evenings added up. The last two may still go on.
INSERT INTO halloween_totals SELECT until, sum(points) FROM
  (SELECT strftime('%s', 'now') * 1000 - 172800000 AS until) JOIN halloween_games ON ended_at < until
  WHERE NOT EXISTS (SELECT 1 FROM halloween_totals) HAVING count(*) > 0;
)";

// What tells things apart that one person leaves in many names.
constexpr const char* WhoeverLeavesMuch = R"(
ALTER TABLE accounts ADD COLUMN address TEXT;
ALTER TABLE items ADD COLUMN from_id TEXT NOT NULL DEFAULT '';
ALTER TABLE avatar_service_tokens ADD COLUMN address TEXT NOT NULL DEFAULT '';
ALTER TABLE avatar_uploads ADD COLUMN address TEXT NOT NULL DEFAULT '';
CREATE INDEX avatar_uploads_by_address ON avatar_uploads (address);

-- What is sold only so many times goes back to the shop with its buyer.
ALTER TABLE purchases RENAME TO former_purchases;
CREATE TABLE purchases (
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  package_id INTEGER NOT NULL,
  amount INTEGER NOT NULL,
  bought_at INTEGER NOT NULL);
INSERT INTO purchases SELECT account_id, package_id, amount, bought_at FROM former_purchases
  WHERE account_id IN (SELECT id FROM accounts);
DROP TABLE former_purchases;
CREATE INDEX purchases_of_account ON purchases (account_id, package_id, bought_at, amount);
CREATE INDEX purchases_of_package ON purchases (package_id, bought_at, amount);
ALTER TABLE trades RENAME TO former_trades;
CREATE TABLE trades (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  lineup_id INTEGER NOT NULL,
  traded_at INTEGER NOT NULL);
INSERT INTO trades SELECT character_id, lineup_id, traded_at FROM former_trades
  WHERE character_id IN (SELECT character_id FROM characters);
DROP TABLE former_trades;
CREATE INDEX trades_of_character ON trades (character_id, lineup_id, traded_at);
CREATE INDEX trades_of_lineup ON trades (lineup_id, traded_at);
)";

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
    KeysOfLargeTables,
    CountsOfThePast,
    ReadyLists,
    // As it was then: who is reported may take another name, or write no more.
    "CREATE TABLE reports (id INTEGER PRIMARY KEY AUTOINCREMENT, reported_at INTEGER NOT NULL, "
    "user_id TEXT NOT NULL REFERENCES accounts (user_id) ON DELETE CASCADE, name TEXT NOT NULL, "
    "by_user_id TEXT REFERENCES accounts (user_id) ON DELETE SET NULL, text TEXT NOT NULL, "
    "place TEXT NOT NULL, chat TEXT NOT NULL);"
    "CREATE INDEX reports_of_user ON reports (user_id);"
    "CREATE INDEX reports_by_user ON reports (by_user_id)",
    // The photo on a print was the performer's, and went with them.
    "UPDATE pictures SET character_id = prints.character_id FROM (SELECT character_id, CASE WHEN "
    "json_valid(gift_info) THEN json_extract(gift_info, '$.photoUrl') END AS photo FROM items "
    "WHERE gift_info IS NOT NULL) AS prints WHERE name = photo",
    // Whether the performer's fans know of it.
    "ALTER TABLE streams ADD COLUMN is_told INTEGER NOT NULL DEFAULT 1",
    WhoeverLeavesMuch,
    // What guests see of an open room, as it stood when it was opened.
    "ALTER TABLE open_rooms ADD COLUMN room_data INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE open_rooms ADD COLUMN floor_style INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE open_rooms ADD COLUMN wall_style INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE open_rooms ADD COLUMN light INTEGER NOT NULL DEFAULT 0;"
    "CREATE TABLE open_room_objects (id INTEGER NOT NULL, "
    "room_id TEXT NOT NULL REFERENCES open_rooms ON DELETE CASCADE, item_id TEXT NOT NULL, "
    "type INTEGER NOT NULL, x REAL NOT NULL, y REAL NOT NULL, z REAL NOT NULL, "
    "turn_x INTEGER NOT NULL, turn_y INTEGER NOT NULL, turn_z INTEGER NOT NULL, "
    "direction INTEGER NOT NULL, master_item_id INTEGER NOT NULL, gift_info TEXT, "
    "PRIMARY KEY (room_id, id));"
    "UPDATE open_rooms SET room_data = rooms.room_data, floor_style = rooms.floor_style, "
    "wall_style = rooms.wall_style, light = rooms.light FROM rooms "
    "WHERE rooms.room_id = open_rooms.room_id;"
    "INSERT INTO open_room_objects SELECT room_objects.*, master_item_id, gift_info "
    "FROM room_objects JOIN items USING (item_id) WHERE room_id IN (SELECT room_id FROM open_rooms)",
};

}  // namespace

// The settings below belong to the connection and not to the file, so they are made on each call,
// even when no step is due. A negative cache_size counts in KiB: 65,536 of them are 64 MB. The log
// is counted in pages: 10,000 of 4096 bytes are about 40 MB. With secure_delete, SQLite overwrites
// with zeros what is deleted. That is set before the steps, one of which puts hashes in the place
// of login keys.
void Migrate(Database& db) {
  // 64 MB of memory for what is read often; 40 MB of log before a call has to empty it.
  db.Script("PRAGMA secure_delete = ON; PRAGMA cache_size = -65536; PRAGMA wal_autocheckpoint = 10000");
  Database::Transaction transaction(db);
  // SQLite keeps user_version in the file's header for programs to use, and it is 0 in a new file.
  // It is read inside the transaction, so it belongs to the same state as the tables that the
  // steps will find. A negative number turns into a huge one with this cast, and is refused below
  // like that of a later version.
  const auto done = static_cast<std::size_t>(db.Number("PRAGMA user_version"));
  // An equal count is the usual case, a database that is up to date, and passes. The test has to
  // stand before the loop, since subspan must not begin behind the end of the list: with 40 steps,
  // a count of 40 leaves nothing to do, and 41 would read past them.
  if (done > std::size(Migrations)) {
    // Later steps may have renamed or removed what this program's statements ask for, as sessions
    // lost created_at to renewed_at. So it stops before a step has run, and the tables stay as the
    // later version left them.
    throw std::runtime_error("The city's database is of a later version than this program");
  }
  // The size of the main database in bytes, free pages included: 20,000 pages of 4096 bytes are
  // 81,920,000, which is above the limit. Free pages make the notice come a little early, which
  // does no harm.
  const std::int64_t bytes = db.Number("PRAGMA page_count") * db.Number("PRAGMA page_size");
  // Both have to hold. A large database that is up to date has nothing to wait for, and a new one
  // goes through all steps but has hardly a page yet. So whoever starts the city for the first
  // time doesn't read of an earlier version.
  if (done < std::size(Migrations) && bytes > LargeDatabase) {
    std::puts("The city's database is of an earlier version and brought to this one. That can take some "
              "minutes.");
    // Output to a file or a pipe is held back until its buffer is full. Without this, the notice
    // could appear only after the minutes that it is meant to explain.
    std::fflush(stdout);
  }
  // Leaves out as many steps as are done, from the front. With a count of 2, the tables and the
  // hashing of login keys are behind it, and it begins with the third entry, the renaming in
  // sessions. With a full count the span is empty. The order can't be changed, since steps rely on
  // each other: ReadyLists drops the index karaoke_songs_by_end, which an earlier step has to have
  // made.
  for (const auto& migration : std::span(Migrations).subspan(done)) {
    // get_if gives a null pointer when the entry is a function, so this both asks for the kind and
    // fetches the text. Text is enough for what SQL can do alone; a function is for a step that
    // has to calculate in C++.
    if (const auto* script = std::get_if<const char*>(&migration)) {
      // One text may hold many statements. It gets no values from here, so steps that need the
      // present time ask SQLite for it: strftime gives seconds, and times 1000 they are the
      // milliseconds that the tables keep. All steps share the connection and so its temporary
      // tables. A step has to drop its own, as two of them each create a this_week, and the second
      // would fail if the first were still there.
      db.Script(*script);
    } else {
      // What is no text is the second kind, a function. If the variant ever gets a third, it needs
      // a branch of its own, or get throws here.
      std::get<1>(migration)(db);
    }
  }
  db.Script(("PRAGMA user_version = " + std::to_string(std::size(Migrations))).c_str());
  // Nothing before this lasts without it, neither the steps nor the new count. As both become
  // lasting at once, no database can have a step behind it that its count doesn't know of, or the
  // other way round. So a start that was broken off is simply begun again from the former count.
  transaction.Commit();
}

// True only for exactly this program's count. It is false for an empty file, for an earlier
// version and also for a later one, so false alone doesn't mean that Migrate would succeed: for a
// later version it throws.
bool IsMigrated(Database& db) {
  // ssize gives the length as a signed number, like the one from the database, so a negative count
  // isn't turned into a large one by the comparison.
  return db.Number("PRAGMA user_version") == std::ssize(Migrations);
}

}  // namespace Zorvan
