-- What the migrations of Schema.cpp have made of the city's database. Only for reading: CitySchemaTest
-- writes it anew when they have changed.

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
  last_seen INTEGER NOT NULL,
  is_muted INTEGER NOT NULL DEFAULT 0,
  visits INTEGER NOT NULL DEFAULT 0,
  city_performer INTEGER,
  address TEXT
);
CREATE INDEX accounts_of_character ON accounts (character_id);
CREATE INDEX accounts_of_city ON accounts (id) WHERE city_performer NOT NULL OR is_game_master;
CREATE INDEX accounts_of_city_performers ON accounts (city_performer) WHERE city_performer NOT NULL;
CREATE INDEX performers ON accounts (id) WHERE liver_rank NOT NULL;

CREATE TABLE answers (
  id INTEGER PRIMARY KEY,
  name_hash TEXT NOT NULL UNIQUE,
  account_id INTEGER NOT NULL,
  answer BLOB NOT NULL,
  size INTEGER NOT NULL,
  made_at INTEGER NOT NULL
);
CREATE INDEX answers_by_age ON answers (made_at);
CREATE INDEX answers_of_account ON answers (account_id);

CREATE TABLE applications (
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  campaign_id INTEGER NOT NULL,
  inputs TEXT NOT NULL,
  applied_at INTEGER NOT NULL
);
CREATE INDEX applications_of_account ON applications (account_id, campaign_id);

CREATE TABLE avatar_parts (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  position INTEGER NOT NULL,
  master_item_id INTEGER NOT NULL,
  item_id TEXT REFERENCES items ON DELETE CASCADE,
  PRIMARY KEY (character_id, position)
);
CREATE INDEX avatar_parts_of_item ON avatar_parts (item_id);

CREATE TABLE avatar_service_tokens (
  id INTEGER PRIMARY KEY,
  token_hash TEXT NOT NULL UNIQUE,
  address TEXT NOT NULL DEFAULT ''
);

CREATE TABLE avatar_uploads (
  id INTEGER PRIMARY KEY,
  key TEXT NOT NULL UNIQUE,
  signature_hash TEXT NOT NULL,
  size INTEGER NOT NULL,
  status TEXT NOT NULL DEFAULT 'WAITING',
  archive BLOB,
  address TEXT NOT NULL DEFAULT ''
);
CREATE INDEX avatar_uploads_by_address ON avatar_uploads (address);

CREATE TABLE badges (
  character_id TEXT PRIMARY KEY REFERENCES characters (character_id) ON DELETE CASCADE,
  item_id TEXT NOT NULL REFERENCES items ON DELETE CASCADE
);
CREATE INDEX badges_of_item ON badges (item_id);

CREATE TABLE boards (
  performer_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  kind TEXT NOT NULL,
  picture TEXT NOT NULL DEFAULT '',
  is_shown INTEGER NOT NULL DEFAULT 1,
  PRIMARY KEY (performer_id, kind)
);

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
  created_at INTEGER NOT NULL,
  presents_sent INTEGER NOT NULL DEFAULT 0
);
CREATE INDEX characters_by_name ON characters (name, account_id, character_id);
CREATE INDEX characters_of_account ON characters (account_id);
CREATE INDEX official_characters ON characters (code) WHERE is_official;

CREATE TABLE currency_history (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  amount INTEGER NOT NULL,
  package_id INTEGER NOT NULL DEFAULT 0,
  reason TEXT NOT NULL,
  count INTEGER NOT NULL,
  created_at INTEGER NOT NULL
);
CREATE INDEX currency_history_of_account ON currency_history (account_id);

CREATE TABLE custom_rooms (
  id INTEGER PRIMARY KEY,
  room_id TEXT NOT NULL UNIQUE,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  content TEXT NOT NULL
);
CREATE INDEX custom_rooms_of_character ON custom_rooms (character_id);

CREATE TABLE draw_queue (
  lottery_id INTEGER NOT NULL,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  asked_at INTEGER NOT NULL,
  PRIMARY KEY (lottery_id, character_id)
);
CREATE INDEX draw_queue_of_character ON draw_queue (character_id);

CREATE TABLE draws (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  slip_id INTEGER NOT NULL,
  lottery_id INTEGER NOT NULL,
  drawn_at INTEGER NOT NULL,
  PRIMARY KEY (character_id, slip_id)
);
CREATE INDEX draws_of_lottery ON draws (lottery_id, character_id, drawn_at);
CREATE INDEX latest_draws ON draws (lottery_id, drawn_at);

CREATE TABLE expo_answers (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  day INTEGER NOT NULL,
  question1 INTEGER NOT NULL,
  question2 INTEGER NOT NULL,
  future INTEGER NOT NULL,
  answered_at INTEGER NOT NULL,
  PRIMARY KEY (character_id, day)
);
CREATE INDEX expo_answers_by_time ON expo_answers (answered_at, future);

CREATE TABLE expo_letters (
  character_id TEXT PRIMARY KEY REFERENCES characters (character_id) ON DELETE CASCADE,
  token TEXT NOT NULL UNIQUE
);

CREATE TABLE expo_totals (
  question1 INTEGER NOT NULL,
  question2 INTEGER NOT NULL,
  future INTEGER NOT NULL,
  answers INTEGER NOT NULL,
  PRIMARY KEY (question1, question2, future)
);

CREATE TABLE expo_tours (
  character_id TEXT PRIMARY KEY REFERENCES characters (character_id) ON DELETE CASCADE,
  is_finished INTEGER NOT NULL,
  text_id INTEGER NOT NULL,
  x INTEGER NOT NULL,
  y INTEGER NOT NULL,
  z INTEGER NOT NULL,
  view_x INTEGER NOT NULL,
  view_y INTEGER NOT NULL,
  view_z INTEGER NOT NULL
);

CREATE TABLE external_links (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  name TEXT NOT NULL,
  url TEXT NOT NULL,
  created_at INTEGER NOT NULL
);
CREATE INDEX external_links_of_character ON external_links (character_id);

CREATE TABLE fans (
  performer_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  fan_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  is_notified INTEGER NOT NULL DEFAULT 0,
  created_at INTEGER NOT NULL,
  PRIMARY KEY (performer_id, fan_id)
);
CREATE INDEX fans_of_fan ON fans (fan_id);
CREATE INDEX notified_fans ON fans (performer_id, fan_id) WHERE is_notified;

CREATE TABLE flags (
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  label TEXT NOT NULL,
  value TEXT NOT NULL,
  created_at INTEGER NOT NULL,
  updated_at INTEGER NOT NULL,
  PRIMARY KEY (account_id, label)
);

CREATE TABLE forum_bans (
  event_id TEXT NOT NULL,
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  PRIMARY KEY (event_id, account_id)
);
CREATE INDEX forum_bans_of_account ON forum_bans (account_id);

CREATE TABLE forum_events (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  area_id INTEGER NOT NULL,
  start_at INTEGER NOT NULL,
  end_at INTEGER NOT NULL
);
CREATE INDEX forum_events_of_area ON forum_events (area_id, end_at);

CREATE TABLE forum_moderators (
  event_id INTEGER NOT NULL REFERENCES forum_events ON DELETE CASCADE,
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  position INTEGER NOT NULL,
  PRIMARY KEY (event_id, account_id)
);
CREATE INDEX forum_moderators_of_account ON forum_moderators (account_id);

CREATE TABLE friend_requests (
  from_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  to_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  created_at INTEGER NOT NULL,
  PRIMARY KEY (from_id, to_id)
);
CREATE INDEX friend_requests_to ON friend_requests (to_id);

CREATE TABLE friends (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  friend_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  created_at INTEGER NOT NULL,
  PRIMARY KEY (character_id, friend_id)
);
CREATE INDEX friends_of_friend ON friends (friend_id);

CREATE TABLE gifts (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  from_id TEXT NOT NULL,
  master_item_id INTEGER NOT NULL,
  is_used INTEGER NOT NULL DEFAULT 0,
  created_at INTEGER NOT NULL,
  el INTEGER NOT NULL DEFAULT 0,
  message TEXT NOT NULL DEFAULT '',
  is_for_song INTEGER NOT NULL DEFAULT 0
);
CREATE INDEX gifts_of_character ON gifts (character_id, from_id, el);
CREATE INDEX latest_gifts ON gifts (character_id, id);

CREATE TABLE halloween_games (
  id TEXT PRIMARY KEY,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  started_at INTEGER NOT NULL,
  ended_at INTEGER,
  points INTEGER NOT NULL DEFAULT 0,
  rewards INTEGER NOT NULL DEFAULT 0,
  is_shared INTEGER NOT NULL DEFAULT 0
);
CREATE INDEX halloween_games_by_end ON halloween_games (ended_at, points);
CREATE INDEX halloween_games_of_character ON halloween_games (character_id, started_at);

CREATE TABLE halloween_points (
  character_id TEXT PRIMARY KEY REFERENCES characters (character_id) ON DELETE CASCADE,
  points INTEGER NOT NULL
);

CREATE TABLE halloween_totals (
  until INTEGER PRIMARY KEY,
  points INTEGER NOT NULL
);

CREATE TABLE id_campaigns (
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  campaign_id INTEGER NOT NULL,
  PRIMARY KEY (account_id, campaign_id)
);

CREATE TABLE id_codes (
  code_hash TEXT PRIMARY KEY,
  state TEXT NOT NULL,
  id_user INTEGER NOT NULL REFERENCES id_users ON DELETE CASCADE,
  created_at INTEGER NOT NULL
);
CREATE INDEX id_codes_by_age ON id_codes (created_at);
CREATE INDEX id_codes_of_user ON id_codes (id_user);

CREATE TABLE id_users (
  id INTEGER PRIMARY KEY,
  name TEXT NOT NULL UNIQUE,
  password_hash TEXT NOT NULL,
  social_links TEXT NOT NULL DEFAULT ''
);

CREATE TABLE items (
  item_id TEXT PRIMARY KEY,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  master_item_id INTEGER NOT NULL,
  is_presented INTEGER NOT NULL DEFAULT 0,
  gift_info TEXT,
  created_at INTEGER NOT NULL,
  from_id TEXT NOT NULL DEFAULT ''
);
CREATE INDEX items_by_kind ON items (character_id, master_item_id);
CREATE INDEX items_of_character ON items (character_id, created_at);

CREATE TABLE karaoke_archives (
  id TEXT PRIMARY KEY,
  singing_id TEXT UNIQUE,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  song_id INTEGER NOT NULL,
  score REAL,
  shows_score INTEGER NOT NULL,
  privacy INTEGER NOT NULL,
  uploaded_at INTEGER NOT NULL,
  regular_views INTEGER NOT NULL DEFAULT 0,
  regular_likes INTEGER NOT NULL DEFAULT 0,
  regular_votes INTEGER NOT NULL DEFAULT 0,
  all_views INTEGER NOT NULL DEFAULT 0
);
CREATE INDEX karaoke_archives_of_regulars ON karaoke_archives (id)
  WHERE regular_views + regular_likes + regular_votes > 0;
CREATE INDEX karaoke_archives_of_singer ON karaoke_archives (character_id, uploaded_at);
CREATE INDEX karaoke_archives_of_song ON karaoke_archives
  (song_id, regular_views, all_views, uploaded_at, character_id, privacy) WHERE privacy = 1;
CREATE INDEX latest_karaoke_archives ON karaoke_archives
  (uploaded_at, score, shows_score, song_id, id, privacy) WHERE privacy = 1;

CREATE TABLE karaoke_bests (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  list INTEGER NOT NULL,
  since INTEGER NOT NULL,
  song_id INTEGER NOT NULL,
  score REAL NOT NULL,
  sung_at INTEGER NOT NULL,
  PRIMARY KEY (character_id, list)
);
CREATE INDEX karaoke_bests_by_score ON karaoke_bests (list, since, score DESC, sung_at);

CREATE TABLE karaoke_counts (
  archive_id TEXT NOT NULL REFERENCES karaoke_archives ON DELETE CASCADE,
  kind INTEGER NOT NULL,
  since INTEGER NOT NULL,
  count INTEGER NOT NULL,
  PRIMARY KEY (archive_id, kind)
);
CREATE INDEX karaoke_counts_by_size ON karaoke_counts (kind, since, count DESC, archive_id);

CREATE TABLE karaoke_likes (
  archive_id TEXT NOT NULL REFERENCES karaoke_archives ON DELETE CASCADE,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  liked_at INTEGER NOT NULL,
  PRIMARY KEY (archive_id, character_id)
);
CREATE INDEX karaoke_likes_of_character ON karaoke_likes (character_id);

CREATE TABLE karaoke_popularity (
  song_id INTEGER PRIMARY KEY,
  times INTEGER NOT NULL
);

CREATE TABLE karaoke_singers (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  song_id INTEGER NOT NULL,
  day INTEGER NOT NULL,
  sung_at INTEGER NOT NULL,
  PRIMARY KEY (character_id, song_id)
);

CREATE TABLE karaoke_songs (
  id TEXT PRIMARY KEY,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  song_id INTEGER NOT NULL,
  kind INTEGER NOT NULL,
  is_rated INTEGER NOT NULL,
  started_at INTEGER NOT NULL,
  ended_at INTEGER,
  score REAL
);
CREATE INDEX karaoke_songs_of_singer ON karaoke_songs (character_id, started_at);

CREATE TABLE karaoke_views (
  id TEXT PRIMARY KEY,
  archive_id TEXT NOT NULL REFERENCES karaoke_archives ON DELETE CASCADE,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  is_counted INTEGER NOT NULL,
  viewed_at INTEGER NOT NULL
);
CREATE INDEX karaoke_views_of_archive ON karaoke_views (archive_id, is_counted, viewed_at);
CREATE INDEX karaoke_views_of_viewer ON karaoke_views (character_id, archive_id, viewed_at);
CREATE INDEX uncounted_views_by_age ON karaoke_views (viewed_at) WHERE is_counted = 0;

CREATE TABLE karaoke_votes (
  id INTEGER PRIMARY KEY,
  archive_id TEXT NOT NULL REFERENCES karaoke_archives ON DELETE CASCADE,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  votes INTEGER NOT NULL,
  voted_at INTEGER NOT NULL
);
CREATE INDEX karaoke_votes_of_archive ON karaoke_votes (archive_id, voted_at);
CREATE INDEX karaoke_votes_of_character ON karaoke_votes (character_id);

CREATE TABLE live_areas (
  performer_id TEXT PRIMARY KEY REFERENCES characters (character_id) ON DELETE CASCADE,
  area_id INTEGER,
  building_id INTEGER,
  room_number INTEGER,
  style_id INTEGER,
  custom_room_id TEXT NOT NULL,
  portal_text TEXT NOT NULL DEFAULT '',
  expires_at INTEGER NOT NULL
);

CREATE TABLE login_bonuses (
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  bonus_id INTEGER NOT NULL,
  count INTEGER NOT NULL,
  counted_at INTEGER NOT NULL,
  PRIMARY KEY (account_id, bonus_id)
);

CREATE TABLE lottery_entries (
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  lottery_id INTEGER NOT NULL,
  drawn_at INTEGER NOT NULL,
  PRIMARY KEY (account_id, lottery_id)
);
CREATE INDEX lottery_entries_by_draw ON lottery_entries (drawn_at);

CREATE TABLE mutes (
  performer_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  created_at INTEGER NOT NULL,
  PRIMARY KEY (performer_id, character_id)
);
CREATE INDEX mutes_of_character ON mutes (character_id);

CREATE TABLE npc_flags (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  name TEXT NOT NULL,
  value INTEGER NOT NULL,
  PRIMARY KEY (character_id, name)
);

CREATE TABLE npc_gifts (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  npc_id INTEGER NOT NULL,
  group_id INTEGER NOT NULL,
  PRIMARY KEY (character_id, npc_id, group_id)
);

CREATE TABLE npc_questions (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  npc_id INTEGER NOT NULL,
  day INTEGER NOT NULL,
  asked INTEGER NOT NULL,
  PRIMARY KEY (character_id, npc_id)
);

CREATE TABLE open_room_objects (
  id INTEGER NOT NULL,
  room_id TEXT NOT NULL REFERENCES open_rooms ON DELETE CASCADE,
  item_id TEXT NOT NULL,
  type INTEGER NOT NULL,
  x REAL NOT NULL,
  y REAL NOT NULL,
  z REAL NOT NULL,
  turn_x INTEGER NOT NULL,
  turn_y INTEGER NOT NULL,
  turn_z INTEGER NOT NULL,
  direction INTEGER NOT NULL,
  master_item_id INTEGER NOT NULL,
  gift_info TEXT,
  PRIMARY KEY (room_id, id)
);

CREATE TABLE open_rooms (
  room_id TEXT PRIMARY KEY,
  character_id TEXT NOT NULL UNIQUE REFERENCES characters (character_id) ON DELETE CASCADE,
  name TEXT NOT NULL,
  visibility INTEGER NOT NULL,
  capacity INTEGER NOT NULL,
  valid_from INTEGER NOT NULL,
  seen_at INTEGER NOT NULL,
  password_hash TEXT NOT NULL DEFAULT '',
  opening TEXT NOT NULL DEFAULT '',
  room_data INTEGER NOT NULL DEFAULT 0,
  floor_style INTEGER NOT NULL DEFAULT 0,
  wall_style INTEGER NOT NULL DEFAULT 0,
  light INTEGER NOT NULL DEFAULT 0
);

CREATE TABLE opening (
  id INTEGER PRIMARY KEY CHECK (id = 1),
  opened_at INTEGER NOT NULL
);

CREATE TABLE phrases (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  value TEXT NOT NULL,
  created_at INTEGER NOT NULL
);
CREATE INDEX phrases_of_character ON phrases (character_id);

CREATE TABLE pictures (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  name TEXT UNIQUE,
  bytes BLOB NOT NULL
);
CREATE INDEX pictures_of_character ON pictures (character_id);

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
  opened_at INTEGER,
  title_en TEXT NOT NULL DEFAULT '',
  text_en TEXT NOT NULL DEFAULT '',
  expires_at INTEGER
);
CREATE INDEX presents_of_character ON presents (character_id);

CREATE TABLE purchases (
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  package_id INTEGER NOT NULL,
  amount INTEGER NOT NULL,
  bought_at INTEGER NOT NULL
);
CREATE INDEX purchases_of_account ON purchases (account_id, package_id, bought_at, amount);
CREATE INDEX purchases_of_package ON purchases (package_id, bought_at, amount);

CREATE TABLE push_devices (
  id INTEGER PRIMARY KEY,
  token TEXT NOT NULL UNIQUE,
  token_hash TEXT NOT NULL REFERENCES sessions ON DELETE CASCADE
);
CREATE INDEX push_devices_of_session ON push_devices (token_hash);

CREATE TABLE push_messages (
  id INTEGER PRIMARY KEY,
  token TEXT NOT NULL REFERENCES push_devices (token) ON DELETE CASCADE,
  notice TEXT NOT NULL,
  sent_at INTEGER NOT NULL
);
CREATE INDEX push_messages_of_device ON push_messages (token);

CREATE TABLE redirect_links (
  uuid TEXT PRIMARY KEY,
  master_id INTEGER NOT NULL
);
CREATE INDEX redirect_links_of_master ON redirect_links (master_id);

CREATE TABLE relay_memory (
  id INTEGER PRIMARY KEY,
  content BLOB NOT NULL
);

CREATE TABLE report_rewards (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  share_card_id INTEGER NOT NULL,
  PRIMARY KEY (character_id, share_card_id)
);

CREATE TABLE report_shares (
  character_id TEXT PRIMARY KEY REFERENCES characters (character_id) ON DELETE CASCADE,
  shares INTEGER NOT NULL
);

CREATE TABLE reports (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  reported_at INTEGER NOT NULL,
  user_id TEXT NOT NULL REFERENCES accounts (user_id) ON DELETE CASCADE,
  name TEXT NOT NULL,
  by_user_id TEXT REFERENCES accounts (user_id) ON DELETE SET NULL,
  text TEXT NOT NULL,
  place TEXT NOT NULL,
  chat TEXT NOT NULL
);
CREATE INDEX reports_by_user ON reports (by_user_id);
CREATE INDEX reports_of_user ON reports (user_id);

CREATE TABLE riddle_rooms (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  event_id INTEGER NOT NULL,
  day INTEGER NOT NULL,
  asked INTEGER NOT NULL,
  solved_at INTEGER,
  PRIMARY KEY (character_id, event_id)
);

CREATE TABLE room_invitations (
  room_id TEXT NOT NULL REFERENCES open_rooms ON DELETE CASCADE,
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  PRIMARY KEY (room_id, character_id)
);
CREATE INDEX room_invitations_of_guest ON room_invitations (character_id);

CREATE TABLE room_objects (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  room_id TEXT NOT NULL REFERENCES rooms ON DELETE CASCADE,
  item_id TEXT NOT NULL REFERENCES items ON DELETE CASCADE,
  type INTEGER NOT NULL,
  x REAL NOT NULL,
  y REAL NOT NULL,
  z REAL NOT NULL,
  turn_x INTEGER NOT NULL,
  turn_y INTEGER NOT NULL,
  turn_z INTEGER NOT NULL,
  direction INTEGER NOT NULL
);
CREATE INDEX room_objects_of_item ON room_objects (item_id);
CREATE INDEX room_objects_of_room ON room_objects (room_id);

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
  updated_at INTEGER NOT NULL
);
CREATE INDEX rooms_of_character ON rooms (character_id);

CREATE TABLE sessions (
  token_hash TEXT PRIMARY KEY,
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  renewed_at INTEGER NOT NULL
);
CREATE INDEX sessions_by_age ON sessions (renewed_at);
CREATE INDEX sessions_of_account ON sessions (account_id);

CREATE TABLE short_links (
  code TEXT PRIMARY KEY,
  url TEXT NOT NULL UNIQUE
);

CREATE TABLE stamps (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  page_id INTEGER NOT NULL,
  PRIMARY KEY (character_id, page_id)
);

CREATE TABLE store_orders (
  order_id TEXT PRIMARY KEY,
  account_id INTEGER REFERENCES accounts ON DELETE SET NULL,
  price INTEGER NOT NULL,
  created_at INTEGER NOT NULL
);
CREATE INDEX store_orders_of_account ON store_orders (account_id, created_at);

CREATE TABLE streams (
  id INTEGER PRIMARY KEY,
  performer_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  portal_text TEXT NOT NULL,
  started_at INTEGER NOT NULL,
  seen_at INTEGER NOT NULL,
  ended_at INTEGER,
  is_told INTEGER NOT NULL DEFAULT 1
);
CREATE UNIQUE INDEX open_streams ON streams (performer_id) WHERE ended_at IS NULL;
CREATE INDEX streams_of_performer ON streams (performer_id, started_at);

CREATE TABLE told_requests (
  from_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  to_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  told_at INTEGER NOT NULL,
  PRIMARY KEY (from_id, to_id)
);
CREATE INDEX told_requests_by_age ON told_requests (told_at);
CREATE INDEX told_requests_to ON told_requests (to_id);

CREATE TABLE trades (
  character_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  lineup_id INTEGER NOT NULL,
  traded_at INTEGER NOT NULL
);
CREATE INDEX trades_of_character ON trades (character_id, lineup_id, traded_at);
CREATE INDEX trades_of_lineup ON trades (lineup_id, traded_at);

CREATE TABLE visits (
  id INTEGER PRIMARY KEY,
  performer_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  visitor_id TEXT NOT NULL REFERENCES characters (character_id) ON DELETE CASCADE,
  is_to_stream INTEGER NOT NULL,
  created_at INTEGER NOT NULL
);
CREATE INDEX visits_of_performer ON visits (performer_id, visitor_id, created_at);
CREATE INDEX visits_of_visitor ON visits (visitor_id);

-- Beside it, in a file of its own.

CREATE TABLE karaoke_recordings (
  archive_id TEXT PRIMARY KEY,
  pitch TEXT NOT NULL,
  mix BLOB NOT NULL,
  avatar TEXT
);
