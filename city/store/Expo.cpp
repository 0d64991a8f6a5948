/*
 * Keeps each character's tour of the expo and its answers to two questions, and shows how three
 * futures share the answers. RecordAnswers stores an answer and brings expo_totals into line, from
 * which CountAnswers and AggregateFutures read without going through the single answers. What the
 * terminals have counted is not stored but worked out from the content and the clock. A tour may
 * be saved many times until FinishExpoTour closes it. Opening times, the entrance and the stamp
 * card are found through the masterdata's settings.
 */
#include "city/store/Expo.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "app/core/util/StringExtensions.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/server/Call.h"
#include "city/server/HttpError.h"
#include "city/store/Characters.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

constexpr int Levels = 9;
// The terminals have counted since then.
const DateTime FirstWeekend(2026, 1, 2, 15, 0, 0, 0, DateTime::Kind::Utc);

// A key without a row gives an empty text, so callers must cope with one: numbers fall back to 0,
// and IsExpoOpen takes the expo for closed.
std::string ExpoSetting(const Call& call, std::string_view key) {
  const auto* row = FindRow(call.Content.Master().MasterExpoBasics,
                            [&](const MasterExpoBasic& each) { return each.Key.View() == key; });
  return row ? row->Value.Str() : "";
}

// By future X, Y and Z.
using Shares = std::array<double, 3>;

// Another mix each weekend, which all who ask see alike.
std::int64_t VisitorsOf(const ExpoFuture& row, std::int64_t weekend) {
  return row.Visitors * (2 + (weekend * 5 + row.Id * 3) % 5) / 4;
}

// Whole weeks since the first weekend, and 0 before it. After 20 days this is 2.
std::int64_t WeekendsUntil(DateTime now) {
  return std::max<std::int64_t>(0, static_cast<std::int64_t>((now - FirstWeekend).TotalDays() / 7));
}

// Both ends count. After 20 days, a first weekend of 0 adds up weekends 0, 1 and 2, while
// WeekendsUntil(now) takes just the latest.
Shares AtTerminals(const Call& call, std::int64_t firstWeekend) {
  Shares shares{};
  for (const ExpoFuture& row : call.Content.ExpoFutures) {
    for (std::int64_t weekend = firstWeekend; weekend <= WeekendsUntil(call.Now); ++weekend) {
      // Futures are numbered from 1 to 3, and their places in the array from 0.
      shares[static_cast<int>(row.Future) - 1] += VisitorsOf(row, weekend);
    }
  }
  return shares;
}

// Rows with a future and its answers.
Shares InTheCity(const std::vector<DatabaseRow>& rows) {
  Shares shares{};
  for (const DatabaseRow& row : rows)
    shares[row.Int("future") - 1] += static_cast<double>(row.Number("answers"));
  return shares;
}

std::vector<DatabaseRow> AllAnswers(Call& call) { return call.Db.All("SELECT * FROM expo_totals"); }

// With -1 an answer is taken back. The statement leans on a unique key of the table: when the row
// is there already, the new number is added to the old, so 5 and -1 become 4.
void AddToTotals(Call& call, const DatabaseRow& answer, int times) {
  call.Db.Run(
      "INSERT INTO expo_totals (question1, question2, future, answers) VALUES (?, ?, ?, ?) "
      "ON CONFLICT DO UPDATE SET answers = answers + excluded.answers",
      answer.Int("question1"), answer.Int("question2"), answer.Int("future"), times);
}

Shares Both(Shares one, const Shares& other) {
  for (std::size_t i = 0; i < one.size(); ++i) one[i] += other[i];
  return one;
}

// Turns counts into levels from 1 to 9 by their part of the sum. Counts of 50, 30 and 20 give 1 +
// 4, 1 + 2 and 1 + 2, thus 5, 3 and 3. The sum is taken as 1 at least, so without answers nothing
// is divided by zero and the three levels are 1.
List<VirtualCpsDistributionPerFuture> LevelsOf(const Shares& shares) {
  const double all = std::max(1., shares[0] + shares[1] + shares[2]);
  List<VirtualCpsDistributionPerFuture> levels;
  for (int i = 0; i < 3; ++i) {
    const auto level = 1 + std::lround(shares[i] / all * (Levels - 1));
    levels.Add({static_cast<EnumZivazExpoVirtualCpsFuture>(i + 1),
                static_cast<EnumZivazExpoVirtualCpsFutureDistribution>(level)});
  }
  return levels;
}

}  // namespace

ZivazExpoTutorialProgressShowResponse ShowExpoTour(Call& call) {
  const auto tour =
      call.Db.First("SELECT * FROM expo_tours WHERE character_id = ?", OwnCharacter(call));
  ZivazExpoTutorialProgressShowResponse response;
  if (!tour) return response;
  response.IsCompleted = tour->Number("is_finished");
  // FinishExpoTour has put zeros into the other columns, so they aren't passed on as a place to
  // return to.
  if (response.IsCompleted) return response;
  response.MasterExpoTutorialTextId = tour->Int("text_id");
  response.LocationPoint =
      ZivazExpoTutorialProgressShowResponseLocationPoint{.X = tour->Int("x"),
                                                         .Y = tour->Int("y"),
                                                         .Z = tour->Int("z"),
                                                         .ViewX = tour->Int("view_x"),
                                                         .ViewY = tour->Int("view_y"),
                                                         .ViewZ = tour->Int("view_z")};
  return response;
}

// The condition at the end of the statement protects a finished tour: a save that arrives late
// changes nothing and raises no error.
void SaveExpoTour(Call& call, const ZivazExpoTutorialProgressSaveRequest& progress) {
  if (!FindId(call.Content.Master().MasterExpoTutorialTexts, progress.MasterExpoTutorialTextId)) {
    throw HttpError(400, "no such text");
  }
  const auto& place = *progress.LocationPoint;
  call.Db.Run(
      "INSERT INTO expo_tours (character_id, is_finished, text_id, x, y, z, view_x, view_y, "
      "view_z) VALUES (?, 0, ?, ?, ?, ?, ?, ?, ?) "
      "ON CONFLICT DO UPDATE SET text_id = excluded.text_id, x = excluded.x, "
      "y = excluded.y, z = excluded.z, view_x = excluded.view_x, "
      "view_y = excluded.view_y, view_z = excluded.view_z WHERE NOT is_finished",
      OwnCharacter(call), progress.MasterExpoTutorialTextId, place.X, place.Y, place.Z, place.ViewX,
      place.ViewY, place.ViewZ);
}

// Replaces the saved progress, or makes a row for somebody who never saved any.
void FinishExpoTour(Call& call) {
  call.Db.Run(
      "INSERT OR REPLACE INTO expo_tours (character_id, is_finished, text_id, x, y, z, view_x, "
      "view_y, view_z) VALUES (?, 1, 0, 0, 0, 0, 0, 0, 0)",
      OwnCharacter(call));
}

// A finished tour counts too, since its row stays.
bool HasBegunExpoTour(const Call& call) {
  return call.Db.First("SELECT 1 FROM expo_tours WHERE character_id = ?", OwnCharacter(call))
      .has_value();
}

std::int32_t ExpoTourArea(const Call& call) {
  return StringExtensions::ToInt32(ExpoSetting(call, "expo_tutorial_area"), 0);
}

// A character has one answer a day, and a later one on the same day replaces it. Days are counted
// from FirstWeekend, which is at 15:00 UTC, so a new one begins at midnight in Japan. The two
// answers together decide the future, and a pair that the content doesn't know is refused before
// anything is written.
EnumZivazExpoVirtualCpsFuture RecordAnswers(Call& call, const ExpoAnswers& answers) {
  const auto* row = FindRow(call.Content.ExpoFutures, [&](const ExpoFuture& one) {
    return one.Question1 == answers.Question1 && one.Question2 == answers.Question2;
  });
  if (!row) throw HttpError(400, "no such answers");
  const std::int64_t day = static_cast<std::int64_t>((call.Now - FirstWeekend).TotalDays());
  // The deleted row tells what to take out of the totals. Leaving that out would count somebody
  // who changes from future 1 to 2 under both. OwnCharacter also makes sure here that the id used
  // in the insert below isn't empty.
  if (const auto former =
          call.Db.First("DELETE FROM expo_answers WHERE character_id = ? AND day = ? RETURNING *",
                        OwnCharacter(call), day)) {
    AddToTotals(call, *former, -1);
  }
  // Gives the row back with the same columns as the deletion above, so AddToTotals can work with
  // either.
  const auto latest = call.Db.First(
      "INSERT INTO expo_answers (character_id, day, question1, question2, future, answered_at) "
      "VALUES (?, ?, ?, ?, ?, ?) RETURNING *",
      call.CharacterId, day, static_cast<std::int32_t>(answers.Question1),
      static_cast<std::int32_t>(answers.Question2), static_cast<std::int32_t>(row->Future),
      call.Now);
  AddToTotals(call, *latest, 1);
  return row->Future;
}

// As an answer replaces that of the same day, this is the number of days on which the character
// has answered.
std::int64_t CountOwnAnswers(Call& call) {
  return call.Db.Number("SELECT count(*) FROM expo_answers WHERE character_id = ?",
                        OwnCharacter(call));
}

// The totals carry no time, so the city's recent share is counted from the single answers of the
// last seven days. The terminals' recent share is that of their latest weekend.
VirtualCpsFutureAggregate AggregateFutures(Call& call) {
  const Shares real = AtTerminals(call, 0), recentReal = AtTerminals(call, WeekendsUntil(call.Now));
  const Shares city = InTheCity(AllAnswers(call)),
               recentCity = InTheCity(call.Db.All(
                   "SELECT future, count(*) AS answers FROM expo_answers WHERE answered_at >= ? "
                   "GROUP BY future",
                   call.Now.AddDays(-7)));
  // The counts are added before they become levels, so the larger crowd weighs more. With 80 for
  // the first future at the terminals and 20 for the second in the city, both together give 7, 3
  // and 1.
  return {.Real = VirtualCpsFutureAggregateReal{LevelsOf(real), LevelsOf(recentReal)},
          .Virtual = VirtualCpsFutureAggregateVirtual{LevelsOf(city), LevelsOf(recentCity)},
          .Both = VirtualCpsFutureAggregateBoth{LevelsOf(Both(real, city)),
                                                LevelsOf(Both(recentReal, recentCity))}};
}

// The totals are read once and summed up nine times. An answer appears once under each question
// and once in the result.
ZivazExpoVirtualCpsDataShareResponse CountAnswers(Call& call) {
  const auto totals = AllAnswers(call);
  const auto count = [&](const char* column, int value) {
    std::int32_t answers = 0;
    for (const DatabaseRow& row : totals)
      if (row.Int(column) == value) answers += row.Int("answers");
    return answers;
  };
  return {.UpdateAt = call.Now,
          .Question1 =
              ZivazExpoVirtualCpsDataShareResponseQuestion1{
                  count("question1", 1), count("question1", 2), count("question1", 3)},
          .Question2 =
              ZivazExpoVirtualCpsDataShareResponseQuestion2{
                  count("question2", 1), count("question2", 2), count("question2", 3)},
          .Result = ZivazExpoVirtualCpsDataShareResponseResult{
              count("future", 1), count("future", 2), count("future", 3)}};
}

// Both times must be there and readable. They are brought to UTC, as the call's own time is.
bool IsExpoOpen(const Call& call) {
  const auto openAt = DateTime::Parse(ExpoSetting(call, "expo_open_at"));
  const auto closeAt = DateTime::Parse(ExpoSetting(call, "expo_close_at"));
  return openAt && closeAt && IsBetween(call.Now, openAt->ToUtc(), closeAt->ToUtc());
}

// Asks about the area's world, not the area alone: it is enough that some area of the same world
// has the spawn point group of the entrance. Without an entrance in the masterdata no area belongs
// to the expo.
bool IsOfExpo(const Call& call, const MasterArea& area) {
  const AllMasterdata& master = call.Content.Master();
  const auto* entrance =
      FindId(master.MasterSpawnPoints,
             StringExtensions::ToInt32(ExpoSetting(call, "expo_spawn_point"), 0));
  return entrance && FindRow(master.MasterAreas, [&](const MasterArea& row) {
           return row.WorldId == area.WorldId && row.SpawnPointGroupId == entrance->GroupId;
         });
}

// Null when no card has the item that the setting names.
const MasterStampCard* ExpoStampCard(const Call& call) {
  const std::int32_t item =
      StringExtensions::ToInt32(ExpoSetting(call, "expo_tutorial_stamp_card_item"), 0);
  return FindRow(call.Content.Master().MasterStampCards,
                 [&](const MasterStampCard& card) { return card.ItemId == item; });
}

// Pages of other cards pass without a look into the database, and the first page without a stamp
// ends the search. A card that has no pages counts as full.
bool HasAllStamps(Call& call, const MasterStampCard& card) {
  return std::ranges::all_of(
      call.Content.Master().MasterStampCardPages, [&](const MasterStampCardPage& page) {
        return page.GroupId != card.StampCardPageGroupId ||
               call.Db.First("SELECT 1 FROM stamps WHERE character_id = ? AND page_id = ?",
                             OwnCharacter(call), page.Id);
      });
}

}  // namespace Zorvan
