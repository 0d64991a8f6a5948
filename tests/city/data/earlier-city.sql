CREATE TABLE accounts (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  user_id TEXT NOT NULL UNIQUE,
  login_key_hash TEXT UNIQUE,
  password_hash TEXT,
  id_user INTEGER UNIQUE REFERENCES id_users ON DELETE SET NULL,
  language INTEGER,
  birth_date INTEGER,
  character_id TEXT,
  balance INTEGER NOT NULL DEFAULT 0 CHECK (balance >= 0),
  is_game_master INTEGER NOT NULL DEFAULT 0,
  liver_rank INTEGER,
  last_seen INTEGER NOT NULL, is_muted INTEGER NOT NULL DEFAULT 0, visits INTEGER NOT NULL DEFAULT 0, city_performer INTEGER);
CREATE TABLE sessions (
  token_hash TEXT PRIMARY KEY,
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  renewed_at INTEGER NOT NULL);
CREATE TABLE id_users (
  id INTEGER PRIMARY KEY,
  name TEXT NOT NULL UNIQUE,
  password_hash TEXT NOT NULL,
  social_links TEXT NOT NULL DEFAULT '');
CREATE TABLE id_codes (
  code_hash TEXT PRIMARY KEY,
  state TEXT NOT NULL,
  id_user INTEGER NOT NULL REFERENCES id_users ON DELETE CASCADE,
  created_at INTEGER NOT NULL);
CREATE TABLE flags (
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  label TEXT NOT NULL,
  value TEXT NOT NULL,
  created_at INTEGER NOT NULL,
  updated_at INTEGER NOT NULL,
  PRIMARY KEY (account_id, label));
CREATE TABLE login_bonuses (
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  bonus_id INTEGER NOT NULL,
  count INTEGER NOT NULL,
  counted_at INTEGER NOT NULL,
  PRIMARY KEY (account_id, bonus_id));
CREATE TABLE id_campaigns (
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  campaign_id INTEGER NOT NULL,
  PRIMARY KEY (account_id, campaign_id));
CREATE TABLE short_links (code TEXT PRIMARY KEY, url TEXT NOT NULL UNIQUE);
CREATE TABLE redirect_links (uuid TEXT PRIMARY KEY, master_id INTEGER NOT NULL);
CREATE TABLE characters (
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
CREATE TABLE avatar_parts (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  position INTEGER NOT NULL,
  master_item_id INTEGER NOT NULL,
  item_id TEXT REFERENCES items ON DELETE CASCADE,
  PRIMARY KEY (character_id, position));
CREATE TABLE external_links (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  name TEXT NOT NULL,
  url TEXT NOT NULL,
  created_at INTEGER NOT NULL);
CREATE TABLE friends (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  friend_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  created_at INTEGER NOT NULL,
  PRIMARY KEY (character_id, friend_id));
CREATE TABLE friend_requests (
  from_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  to_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  created_at INTEGER NOT NULL,
  PRIMARY KEY (from_id, to_id));
CREATE TABLE pictures (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  name TEXT UNIQUE,
  bytes BLOB NOT NULL);
CREATE TABLE badges (
  character_id TEXT PRIMARY KEY REFERENCES characters (character_id) ON DELETE CASCADE,
  item_id TEXT NOT NULL REFERENCES items ON DELETE CASCADE);
CREATE TABLE items (
  item_id TEXT PRIMARY KEY,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  master_item_id INTEGER NOT NULL,
  is_presented INTEGER NOT NULL DEFAULT 0,
  gift_info TEXT,
  created_at INTEGER NOT NULL);
CREATE INDEX items_of_character ON items (character_id, created_at);
CREATE TABLE presents (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  from_id TEXT NOT NULL DEFAULT '',
  item_id TEXT NOT NULL UNIQUE,
  master_item_id INTEGER NOT NULL,
  title TEXT NOT NULL,
  text TEXT NOT NULL,
  created_at INTEGER NOT NULL,
  is_announced INTEGER NOT NULL DEFAULT 0,
  opened_at INTEGER, title_en TEXT NOT NULL DEFAULT '', text_en TEXT NOT NULL DEFAULT '', expires_at INTEGER);
CREATE TABLE gifts (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  from_id TEXT NOT NULL,
  master_item_id INTEGER NOT NULL,
  is_used INTEGER NOT NULL DEFAULT 0,
  created_at INTEGER NOT NULL, el INTEGER NOT NULL DEFAULT 0, message TEXT NOT NULL DEFAULT '', is_for_song INTEGER NOT NULL DEFAULT 0);
CREATE TABLE currency_history (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  amount INTEGER NOT NULL,
  package_id INTEGER NOT NULL DEFAULT 0,
  reason TEXT NOT NULL,
  count INTEGER NOT NULL,
  created_at INTEGER NOT NULL);
CREATE TABLE store_orders (
  order_id TEXT PRIMARY KEY,
  account_id INTEGER REFERENCES accounts ON DELETE SET NULL,
  price INTEGER NOT NULL,
  created_at INTEGER NOT NULL);
CREATE TABLE purchases (
  account_id INTEGER NOT NULL,
  package_id INTEGER NOT NULL,
  amount INTEGER NOT NULL, bought_at INTEGER NOT NULL DEFAULT 0);
CREATE INDEX purchases_of_package ON purchases (package_id, account_id);
CREATE TABLE rooms (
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
CREATE TABLE room_objects (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  room_id TEXT NOT NULL REFERENCES rooms ON DELETE CASCADE,
  item_id TEXT NOT NULL REFERENCES items ON DELETE CASCADE,
  type INTEGER NOT NULL,
  x REAL NOT NULL, y REAL NOT NULL, z REAL NOT NULL,
  turn_x INTEGER NOT NULL, turn_y INTEGER NOT NULL, turn_z INTEGER NOT NULL,
  direction INTEGER NOT NULL);
CREATE TABLE open_rooms (
  room_id TEXT PRIMARY KEY,
  character_id TEXT NOT NULL UNIQUE REFERENCES characters (character_id) ON DELETE CASCADE,
  name TEXT NOT NULL,
  visibility INTEGER NOT NULL,
  capacity INTEGER NOT NULL,
  valid_from INTEGER NOT NULL,
  seen_at INTEGER NOT NULL, password_hash TEXT NOT NULL DEFAULT '', opening TEXT NOT NULL DEFAULT '');
CREATE TABLE room_invitations (
  room_id TEXT NOT NULL REFERENCES open_rooms ON DELETE CASCADE,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  PRIMARY KEY (room_id, character_id));
CREATE TABLE npc_flags (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  name TEXT NOT NULL,
  value INTEGER NOT NULL,
  PRIMARY KEY (character_id, name));
CREATE TABLE trades (character_id TEXT NOT NULL, lineup_id INTEGER NOT NULL, traded_at INTEGER NOT NULL DEFAULT 0);
CREATE INDEX trades_of_lineup ON trades (lineup_id, character_id);
CREATE TABLE draws (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  slip_id INTEGER NOT NULL,
  lottery_id INTEGER NOT NULL,
  drawn_at INTEGER NOT NULL,
  PRIMARY KEY (character_id, slip_id));
CREATE TABLE stamps (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  page_id INTEGER NOT NULL,
  PRIMARY KEY (character_id, page_id));
CREATE TABLE phrases (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  value TEXT NOT NULL,
  created_at INTEGER NOT NULL);
CREATE TABLE avatar_service_tokens (id INTEGER PRIMARY KEY, token_hash TEXT NOT NULL UNIQUE);
CREATE TABLE avatar_uploads (id INTEGER PRIMARY KEY, key TEXT NOT NULL UNIQUE, signature_hash TEXT NOT NULL, size INTEGER NOT NULL, status TEXT NOT NULL DEFAULT 'WAITING', archive BLOB);
CREATE TABLE custom_rooms (id INTEGER PRIMARY KEY, room_id TEXT NOT NULL UNIQUE, character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, content TEXT NOT NULL);
CREATE TABLE live_areas (performer_id TEXT PRIMARY KEY REFERENCES characters (character_id) ON DELETE CASCADE, area_id INTEGER, building_id INTEGER, room_number INTEGER, style_id INTEGER, custom_room_id TEXT NOT NULL, portal_text TEXT NOT NULL DEFAULT '', expires_at INTEGER NOT NULL);
CREATE TABLE fans (performer_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, fan_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, is_notified INTEGER NOT NULL DEFAULT 0, created_at INTEGER NOT NULL, PRIMARY KEY (performer_id, fan_id));
CREATE TABLE mutes (performer_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, created_at INTEGER NOT NULL, PRIMARY KEY (performer_id, character_id));
CREATE TABLE opening (id INTEGER PRIMARY KEY CHECK (id = 1), opened_at INTEGER NOT NULL);
CREATE TABLE push_devices (id INTEGER PRIMARY KEY, token TEXT NOT NULL UNIQUE, token_hash TEXT NOT NULL REFERENCES sessions ON DELETE CASCADE);
CREATE TABLE push_messages (id INTEGER PRIMARY KEY, token TEXT NOT NULL REFERENCES push_devices (token) ON DELETE CASCADE, notice TEXT NOT NULL, sent_at INTEGER NOT NULL);
CREATE INDEX push_devices_of_session ON push_devices (token_hash);
CREATE INDEX push_messages_of_device ON push_messages (token);
CREATE TABLE answers (id INTEGER PRIMARY KEY, name_hash TEXT NOT NULL UNIQUE, account_id INTEGER NOT NULL, answer BLOB NOT NULL, size INTEGER NOT NULL, made_at INTEGER NOT NULL);
CREATE INDEX answers_of_account ON answers (account_id);
CREATE INDEX answers_by_age ON answers (made_at);
CREATE TABLE lottery_entries (account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE, lottery_id INTEGER NOT NULL, drawn_at INTEGER NOT NULL, PRIMARY KEY (account_id, lottery_id));
CREATE INDEX lottery_entries_by_draw ON lottery_entries (drawn_at);
CREATE TABLE applications (account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE, campaign_id INTEGER NOT NULL, inputs TEXT NOT NULL, applied_at INTEGER NOT NULL);
CREATE INDEX applications_of_account ON applications (account_id, campaign_id);
CREATE TABLE streams (id INTEGER PRIMARY KEY, performer_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, portal_text TEXT NOT NULL, started_at INTEGER NOT NULL, seen_at INTEGER NOT NULL, ended_at INTEGER);
CREATE INDEX streams_of_performer ON streams (performer_id, started_at);
CREATE UNIQUE INDEX open_streams ON streams (performer_id) WHERE ended_at IS NULL;
CREATE TABLE boards (performer_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, kind TEXT NOT NULL, picture TEXT NOT NULL DEFAULT '', is_shown INTEGER NOT NULL DEFAULT 1, PRIMARY KEY (performer_id, kind));
CREATE TABLE visits (id INTEGER PRIMARY KEY, performer_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, visitor_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, is_to_stream INTEGER NOT NULL, created_at INTEGER NOT NULL);
CREATE INDEX visits_of_performer ON visits (performer_id, visitor_id, created_at);
CREATE INDEX gifts_of_character ON gifts (character_id, from_id);
CREATE TABLE npc_gifts (character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, npc_id INTEGER NOT NULL, group_id INTEGER NOT NULL, PRIMARY KEY (character_id, npc_id, group_id));
CREATE TABLE npc_questions (character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, npc_id INTEGER NOT NULL, day INTEGER NOT NULL, asked INTEGER NOT NULL, PRIMARY KEY (character_id, npc_id));
CREATE TABLE karaoke_songs (id TEXT PRIMARY KEY, character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, song_id INTEGER NOT NULL, kind INTEGER NOT NULL, is_rated INTEGER NOT NULL, started_at INTEGER NOT NULL, ended_at INTEGER, score REAL);
CREATE INDEX karaoke_songs_of_singer ON karaoke_songs (character_id, started_at);
CREATE INDEX karaoke_songs_by_score ON karaoke_songs (song_id, score);
CREATE TABLE karaoke_archives (id TEXT PRIMARY KEY, singing_id TEXT UNIQUE, character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, song_id INTEGER NOT NULL, score REAL, shows_score INTEGER NOT NULL, privacy INTEGER NOT NULL, uploaded_at INTEGER NOT NULL, regular_views INTEGER NOT NULL DEFAULT 0, regular_likes INTEGER NOT NULL DEFAULT 0, regular_votes INTEGER NOT NULL DEFAULT 0);
CREATE INDEX karaoke_archives_of_singer ON karaoke_archives (character_id, uploaded_at);
CREATE TABLE karaoke_recordings (archive_id TEXT PRIMARY KEY REFERENCES karaoke_archives ON DELETE CASCADE, pitch TEXT NOT NULL, mix BLOB NOT NULL, avatar TEXT);
CREATE TABLE karaoke_views (id TEXT PRIMARY KEY, archive_id TEXT NOT NULL REFERENCES karaoke_archives ON DELETE CASCADE, character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, is_counted INTEGER NOT NULL, viewed_at INTEGER NOT NULL);
CREATE INDEX karaoke_views_of_archive ON karaoke_views (archive_id, is_counted, viewed_at);
CREATE TABLE karaoke_likes (archive_id TEXT NOT NULL REFERENCES karaoke_archives ON DELETE CASCADE, character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, liked_at INTEGER NOT NULL, PRIMARY KEY (archive_id, character_id));
CREATE TABLE karaoke_votes (id INTEGER PRIMARY KEY, archive_id TEXT NOT NULL REFERENCES karaoke_archives ON DELETE CASCADE, character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, votes INTEGER NOT NULL, voted_at INTEGER NOT NULL);
CREATE INDEX karaoke_votes_of_archive ON karaoke_votes (archive_id, voted_at);
CREATE TABLE forum_events (id INTEGER PRIMARY KEY AUTOINCREMENT, area_id INTEGER NOT NULL, start_at INTEGER NOT NULL, end_at INTEGER NOT NULL);
CREATE INDEX forum_events_of_area ON forum_events (area_id, end_at);
CREATE TABLE forum_moderators (event_id INTEGER NOT NULL REFERENCES forum_events ON DELETE CASCADE, account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE, position INTEGER NOT NULL, PRIMARY KEY (event_id, account_id));
CREATE TABLE forum_bans (event_id TEXT NOT NULL, account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE, PRIMARY KEY (event_id, account_id));
CREATE TABLE expo_tours (character_id TEXT PRIMARY KEY REFERENCES characters (character_id) ON DELETE CASCADE, is_finished INTEGER NOT NULL, text_id INTEGER NOT NULL, x INTEGER NOT NULL, y INTEGER NOT NULL, z INTEGER NOT NULL, view_x INTEGER NOT NULL, view_y INTEGER NOT NULL, view_z INTEGER NOT NULL);
CREATE TABLE expo_answers (character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, day INTEGER NOT NULL, question1 INTEGER NOT NULL, question2 INTEGER NOT NULL, future INTEGER NOT NULL, answered_at INTEGER NOT NULL, PRIMARY KEY (character_id, day));
CREATE INDEX expo_answers_by_time ON expo_answers (answered_at);
CREATE TABLE expo_letters (character_id TEXT PRIMARY KEY REFERENCES characters (character_id) ON DELETE CASCADE, token TEXT NOT NULL UNIQUE);
CREATE TABLE report_rewards (character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, share_card_id INTEGER NOT NULL, PRIMARY KEY (character_id, share_card_id));
CREATE TABLE report_shares (character_id TEXT PRIMARY KEY REFERENCES characters (character_id) ON DELETE CASCADE, shares INTEGER NOT NULL);
CREATE TABLE halloween_games (id TEXT PRIMARY KEY, character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, started_at INTEGER NOT NULL, ended_at INTEGER, points INTEGER NOT NULL DEFAULT 0, rewards INTEGER NOT NULL DEFAULT 0, is_shared INTEGER NOT NULL DEFAULT 0);
CREATE INDEX halloween_games_of_character ON halloween_games (character_id, started_at);
CREATE TABLE riddle_rooms (character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, event_id INTEGER NOT NULL, day INTEGER NOT NULL, asked INTEGER NOT NULL, solved_at INTEGER, PRIMARY KEY (character_id, event_id));
CREATE TABLE told_requests (from_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, to_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, told_at INTEGER NOT NULL, PRIMARY KEY (from_id, to_id));
CREATE INDEX sessions_of_account ON sessions (account_id);
CREATE INDEX characters_of_account ON characters (account_id);
CREATE INDEX friend_requests_to ON friend_requests (to_id);
CREATE INDEX presents_of_character ON presents (character_id);
CREATE TABLE relay_memory (id INTEGER PRIMARY KEY, content BLOB NOT NULL);
CREATE TABLE karaoke_singers (character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, song_id INTEGER NOT NULL, day INTEGER NOT NULL, sung_at INTEGER NOT NULL, PRIMARY KEY (character_id, song_id));
CREATE TABLE karaoke_popularity (song_id INTEGER PRIMARY KEY, times INTEGER NOT NULL);
CREATE INDEX karaoke_songs_by_end ON karaoke_songs (ended_at) WHERE score IS NOT NULL;
CREATE TABLE draw_queue (lottery_id INTEGER NOT NULL, character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE, asked_at INTEGER NOT NULL, PRIMARY KEY (lottery_id, character_id));
INSERT INTO accounts (id, user_id, character_id, balance, last_seen) VALUES (1, '1000000001', 'mio', 700, 1774000000000), (2, '1000000002', 'riku', 300, 1774000000000);
INSERT INTO characters (character_id, account_id, avatar_id, name, created_at) VALUES ('mio', 1, 'mio', 'みお', 1760000000000), ('riku', 2, 'riku', 'りく', 1760000000000);
INSERT INTO presents (character_id, from_id, item_id, master_item_id, title, text, created_at) VALUES ('riku', 'mio', 'p1', 7201, '', '', 1773000000000), ('riku', '', 'p2', 7201, '', '', 1773000000000);
INSERT INTO items (item_id, character_id, master_item_id, gift_info, created_at) VALUES ('print', 'mio', 7012, '{"liverName":"りく","photoUrl":"photo.png"}', 1773000000000);
INSERT INTO pictures (character_id, name, bytes) VALUES ('riku', 'photo.png', X'FF'), ('riku', 'icon.png', X'FF');
INSERT INTO karaoke_archives (id, singing_id, character_id, song_id, shows_score, privacy, uploaded_at) VALUES ('first', 's1', 'mio', 1, 1, 1, 1773000000000), ('second', 's2', 'mio', 2, 1, 1, 1773000000000);
INSERT INTO karaoke_recordings VALUES ('first', '[1]', X'4F676701', NULL), ('second', '[2]', X'4F676702', '{}');
INSERT INTO karaoke_views VALUES ('v1', 'first', 'riku', 1, 1773000000000), ('v2', 'first', 'riku', 0, 1773000000000), ('v3', 'first', 'riku', 1, 1773500000000);
INSERT INTO expo_answers VALUES ('mio', 1, 1, 2, 3, 1773000000000);
PRAGMA user_version = 30;
