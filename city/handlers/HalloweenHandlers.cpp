/*
 * Runs the rounds of the Halloween street and hands out the material that they earn. A round is a
 * row in halloween_games: starting inserts it, ending sets its points and time, and sharing adds a
 * bonus once. Its points feed the totals that GetUserInfo shows, and its rewards count against the
 * limit of the evening. A player's next start drops an unfinished round and joins the others of
 * the evening into one, so a round has to be shared before that.
 */
#include <algorithm>
#include <cmath>

#include "app/api/ops/halloween2023/Halloween2023Api.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/handlers/Distinct.h"
#include "city/handlers/Limit.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/store/Characters.h"
#include "city/store/Items.h"
#include "city/store/Token.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

// Before that nobody has cleaned up anything: the round begins with a banner.
constexpr TimeSpan Beginning = TimeSpan::FromSeconds(3);
// Who began before the street closed may finish.
constexpr TimeSpan LongestRound = TimeSpan::FromMinutes(10);
// Goes into MostPoints as a factor, so raising it lets every round report more.
constexpr int MostPiecesInASecond = 1;
// Still subject to the limit of the evening, so less may arrive.
constexpr std::int32_t RewardForSharing = 2;

// Null while no event is open.
const MasterHalloween2023Event* OpenEvent(const Call& call) {
  return FindRow(call.Content.Master().MasterHalloween2023Events, [&](const auto& event) {
    return IsBetween(call.Now, event.OpenAt, event.CloseAt);
  });
}

// Of the evening, or of a day where the street is always open.
DateTime LimitBegan(const Call& call) {
  const auto* event = OpenEvent(call);
  const DateTime dayAgo = call.Now.AddDays(-1);
  // An event that opened three hours ago gives its opening. One that has been open for months
  // gives this time yesterday, a window that moves along with the clock.
  return event ? std::max(event->OpenAt, dayAgo) : dayAgo;
}

bool IsOpenTo(Call& call) {
  // The round is only looked for when no event is open. It counts whether it has ended or not, so
  // it can still be shared: with closing at 22:00, a round from 21:55 keeps the street open to its
  // player until 22:05.
  return OpenEvent(call) ||
         call.Db.First("SELECT 1 FROM halloween_games WHERE character_id = ? AND started_at > ?",
                       OwnCharacter(call), call.Now - LongestRound);
}

// A setting that is missing counts as 0. Without "time_limit", for example, MostPoints is 0 and no
// round scores.
std::int32_t Setting(const Call& call, std::string_view key) {
  const auto* row = FindRow(call.Content.Master().MasterHalloween2023IngameParameters,
                            [&](const auto& each) { return each.Key.View() == key; });
  return row ? row->Value : 0;
}

// Finds only the caller's own rounds, so the id of somebody else's is as good as unknown.
std::optional<DatabaseRow> FindGame(Call& call, const String& id) {
  return call.Db.First("SELECT * FROM halloween_games WHERE id = ? AND character_id = ?", id,
                       OwnCharacter(call));
}

// A sum over no rows is null and would make the whole addition null, hence the two defaults of 0.
// The result is cut to what the 32 bits of the answer can hold.
std::int32_t PointsOf(Call& call, std::string_view characterId) {
  return static_cast<std::int32_t>(std::min<std::int64_t>(
      INT32_MAX,
      call.Db.Number(
          "SELECT coalesce((SELECT sum(points) FROM halloween_games WHERE character_id = ?1), 0) + "
          "coalesce((SELECT points FROM halloween_points WHERE character_id = ?1), 0)",
          characterId)));
}

// Everybody's, of the evenings before this one. Each of them is added up once.
std::int64_t PointsBefore(Call& call, DateTime evening) {
  // The latest total that does not reach beyond this evening. Only the rounds after it have to be
  // added.
  const auto known = call.Db.First(
      "SELECT * FROM halloween_totals WHERE until <= ? ORDER BY until DESC LIMIT 1", evening);
  const DateTime since = known ? known->Date("until") : DateTime::FromUnixMilliseconds(0);
  const std::int64_t points = known ? known->Number("points") : 0;
  // This evening was added up before, so nothing is read or written again.
  if (since == evening) return points;
  // The start is included and the end is not, so a round that ended exactly on the border is
  // counted in one total only. With 500 known and 70 since, 570 is stored for this evening.
  const std::int64_t sum =
      points + call.Db.Number(
                   "SELECT sum(points) FROM halloween_games WHERE ended_at >= ? AND ended_at < ?",
                   since, evening);
  // Older totals go, but the one that was just built upon stays beside the new one.
  call.Db.Run("DELETE FROM halloween_totals WHERE until < ?", since);
  call.Db.Run("INSERT INTO halloween_totals (until, points) VALUES (?, ?)", evening, sum);
  return sum;
}

// --- What a round can come to.

// Of the best cleaner that the player owns.
double BestScale(Call& call) {
  // Scales are in thousandths, so 1000 stands for no bonus at all and is what a player without a
  // cleaner gets.
  std::int32_t best = 1000;
  for (const auto& cleaner : call.Content.Master().MasterHalloween2023GameStartItems) {
    // The scale is compared first, so ownership is only looked up for a cleaner that would improve
    // the result.
    if (cleaner.EventPointScale > best && Owns(call, cleaner.ItemId))
      best = cleaner.EventPointScale;
  }
  return best / 1000.;
}

std::int32_t MostPoints(Call& call, TimeSpan played) {
  std::int32_t bestScore = 0;
  for (const auto& rubbish : call.Content.Master().MasterHalloween2023Rubbishes) {
    bestScore = std::max(bestScore, rubbish.Score);
  }
  // Time beyond the limit earns nothing, so leaving a round open does not raise what it may
  // report.
  const double seconds = std::min<double>(played.TotalSeconds(), Setting(call, "time_limit"));
  // A begun second counts in full. After 42.3 seconds with a best score of 10 and a scale of 1.5,
  // the most is 43 * 1 * 10 * 1.5 = 645.
  return static_cast<std::int32_t>(std::ceil(seconds) * MostPiecesInASecond * bestScore *
                                   BestScale(call));
}

// One for each rank; nothing for nothing.
std::int32_t RewardFor(const Call& call, std::int32_t points) {
  if (points <= 0) return 0;
  const auto& settings = call.Content.Master().MasterHalloween2023IngameParameters;
  // Each threshold that is reached adds one. With thresholds of 100, 300 and 600, 350 points give
  // 2. Zero points return above, so even a threshold of 0 gives nothing for them.
  return static_cast<std::int32_t>(std::ranges::count_if(settings, [&](const auto& row) {
    return row.Key.View().starts_with("required_event_point_rank_") && row.Value <= points;
  }));
}

// As much of the material as the limit still allows, and what the player then has earned.
template <class TResponse>
TResponse Reward(Call& call, const String& game, std::int32_t amount) {
  // Called twice: before the update for what is left of the limit, and after it for the new total
  // in the answer.
  const auto earned = [&] {
    return call.Db.Number(
        "SELECT sum(rewards) FROM halloween_games WHERE character_id = ? AND started_at >= ?",
        call.CharacterId, LimitBegan(call));
  };
  const std::int32_t rest = RestOf(Setting(call, "event_coin_limit"), earned());
  amount = std::min(amount, rest);
  // The round notes what was really granted and not what was asked for, since these notes are what
  // the limit is measured by.
  call.Db.Run("UPDATE halloween_games SET rewards = rewards + ? WHERE id = ?", amount, game);
  TResponse response{.MyEventPoint = PointsOf(call, call.CharacterId),
                     .TotalRewardCount = static_cast<std::int32_t>(earned())};
  response.Items.Edit();
  const auto& events = call.Content.Master().MasterHalloween2023Events;
  // Grants one piece at a time, so the answer has an entry for each. The material comes from the
  // first event and not from the open one, because a round may end after closing.
  for (std::int32_t i = 0; i < amount && !events.empty(); ++i) {
    response.Items.Add(
        GrantItem(call, {.Owner = call.CharacterId, .MasterItemId = events[0].MaterialItemId}));
  }
  return response;
}

// --- The operations.

// One that was left counts for nothing. The others of an evening become one, or somebody who plays
// without end would fill the city with them; only the last round can still be shared.
void AddUpRounds(Call& call) {
  call.Db.Run("DELETE FROM halloween_games WHERE character_id = ? AND ended_at IS NULL",
              OwnCharacter(call));
  // A sum without groups always gives one row, so "first" being null is the sign that there were
  // no rounds.
  const auto sum = call.Db.First(
      "SELECT min(rowid) AS first, sum(points) AS points, sum(rewards) AS rewards "
      "FROM halloween_games WHERE character_id = ? AND started_at >= ?",
      call.CharacterId, LimitBegan(call));
  if (sum->IsNull("first")) return;
  // The sums are already read, so the later rows can go. The earliest stays and takes them over.
  call.Db.Run("DELETE FROM halloween_games WHERE character_id = ? AND started_at >= ? AND rowid > ?",
              call.CharacterId, LimitBegan(call), sum->Number("first"));
  // Rounds with 100 points and 1 reward and with 250 and 2 become one with 350 and 3. The player's
  // points and the limit stay the same, and the mark keeps the joined round from being shared.
  call.Db.Run(
      "UPDATE halloween_games SET points = ?, rewards = ?, is_shared = 1 WHERE rowid = ?",
      sum->Number("points"), sum->Number("rewards"), sum->Number("first"));
}

// There is one round at a time.
Halloween2023GameStartResponse StartGame(Call& call) {
  // Asks for an open event and not IsOpenTo: the extra time is for finishing, not for another
  // round.
  if (!OpenEvent(call)) return {Halloween2023GameStartResponseCode::NOT_IN_EVENT_TERM};
  // Has to come before the insert, as it deletes every round of the player that has not ended.
  AddUpRounds(call);
  const std::string id = NewToken();
  call.Db.Run("INSERT INTO halloween_games (id, character_id, started_at) VALUES (?, ?, ?)", id,
              call.CharacterId, call.Now);
  return {.GameSessionId = id};
}

// Only says whether the cleaner may be used. Nothing is written or taken away, and BestScale later
// goes by what the player owns.
Halloween2023GameUseItemResponse UseItem(Call& call,
                                         const Halloween2023GameUseItemRequest& request) {
  using enum Halloween2023GameUseItemResponseCode;
  if (!IsOpenTo(call)) return {NOT_IN_EVENT_TERM};
  const auto item = FindOwnItem(call, request.ItemId.View());
  if (!item) return {NOT_EXIST_ITEM};
  const bool isCleaner =
      FindRow(call.Content.Master().MasterHalloween2023GameStartItems,
              [&](const auto& row) { return row.ItemId == item->Number("master_item_id"); });
  if (!isCleaner) return {NOT_EVENT_ITEM};
  const bool isPlaying =
      call.Db
          .First("SELECT 1 FROM halloween_games WHERE character_id = ? AND ended_at IS NULL",
                 call.CharacterId)
          .has_value();
  return {isPlaying ? SUCCESS : NOT_IN_GAME};
}

Halloween2023GameEndResponse EndGame(Call& call, const Halloween2023GameEndRequest& request) {
  using enum Halloween2023GameEndResponseCode;
  if (!IsOpenTo(call)) return {NOT_IN_EVENT_TERM};
  const auto game = FindGame(call, request.GameSessionId);
  // A round that has ended is refused, so its points and rewards can't be claimed twice.
  if (!game || !game->IsNull("ended_at")) return {INVALID_GAME_SESSION_ID};
  const TimeSpan played = call.Now - game->Date("started_at");
  // A round without points may end at any time, even at once.
  if (request.EventPoint > 0 && played < Beginning) return {INVALID_GAME_SESSION_ID};
  // Negative points become 0, and more than the time allows becomes the most that it allows.
  const std::int32_t points = std::clamp(request.EventPoint, 0, MostPoints(call, played));
  // Stored before the reward, whose answer reads the player's points from this table.
  call.Db.Run("UPDATE halloween_games SET ended_at = ?, points = ? WHERE id = ?", call.Now, points,
              request.GameSessionId);
  return Reward<Halloween2023GameEndResponse>(call, request.GameSessionId, RewardFor(call, points));
}

Halloween2023GameNotifySnsSharedResponse RewardSharing(
    Call& call, const Halloween2023GameNotifySnsSharedRequest& request) {
  using enum Halloween2023GameNotifySnsSharedResponseCode;
  if (!IsOpenTo(call)) return {NOT_IN_EVENT_TERM};
  // Rounds of former evenings would not count for the limit.
  const auto game = FindGame(call, request.GameSessionId);
  if (!game || game->Date("started_at") < LimitBegan(call)) return {NOT_EXIST_GAME_SESSION_ID};
  if (game->IsNull("ended_at")) return {NOT_ENDED_GAME_SESSION_ID};
  if (game->Number("is_shared")) return {HAS_SHARED_GAME_SESSION_ID};
  // A round without points is marked as well, though it brings no bonus.
  call.Db.Run("UPDATE halloween_games SET is_shared = 1 WHERE id = ?", request.GameSessionId);
  return Reward<Halloween2023GameNotifySnsSharedResponse>(
      call, request.GameSessionId, game->Number("points") ? RewardForSharing : 0);
}

Halloween2023GetUserInfoResponse GetUserInfo(Call& call,
                                             const Halloween2023GetUserInfoRequest& request) {
  using enum Halloween2023GetUserInfoResponseCode;
  if (!IsOpenTo(call)) return {NOT_IN_EVENT_TERM};
  Halloween2023GetUserInfoResponse response;
  response.Users.Edit();
  // The same number for everybody in the answer, so it is worked out once, before the loop.
  const std::int64_t before = PointsBefore(call, LimitBegan(call));
  for (const String& userId : Distinct(request.UserIds)) {
    const auto user = call.Db.First("SELECT character_id FROM accounts WHERE user_id = ?", userId);
    // One unknown user fails the whole call, and the users found so far are not returned.
    if (!user) return {NOT_EXIST_USER};
    response.Users.Add({userId, PointsOf(call, user->Text("character_id")), before});
  }
  return response;
}

}  // namespace

// These handlers are local to the file, and this is where the server gets to know them. Starting
// needs no request, so StartGame takes the call alone.
void AddHalloweenHandlers(Handlers& handlers) {
  handlers.On(Halloween2023Api::Halloween2023GameStartPost, StartGame);
  handlers.On(Halloween2023Api::Halloween2023GameUseItemPost, UseItem);
  handlers.On(Halloween2023Api::Halloween2023GameEndPost, EndGame);
  handlers.On(Halloween2023Api::Halloween2023GameNotifySnsSharedPost, RewardSharing);
  handlers.On(Halloween2023Api::Halloween2023GetUserInfoPost, GetUserInfo);
}

}  // namespace Zorvan
