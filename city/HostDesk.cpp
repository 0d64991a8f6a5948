/*
 * Gives a host text to read from the city's database: a digest of who was reported, and a new
 * password for an ID. The constructor throws unless IsMigrated accepts the database, so the
 * queries below can rely on its tables. Reports picks ids in batches from the newest down, and
 * then fetches whole rows only for those it shows. What people wrote in a report passes through
 * Quoted first.
 */
#include "city/HostDesk.h"

#include <algorithm>
#include <cstdint>
#include <limits>
#include <map>
#include <optional>
#include <stdexcept>
#include <vector>

#include "city/City.h"
#include "city/store/Accounts.h"
#include "city/store/Schema.h"
#include "engine/store/Database.h"
#include "engine/store/Hash.h"
#include "engine/store/Random.h"
#include "engine/text/Terminal.h"

namespace Zorvan {

namespace {

// No line is so long that the terminal would begin the next one without a bar.
std::string Quoted(std::string_view text) {
  const std::string bar = "\n  | ";
  return bar + Terminal::Harmless(text, bar, 60);
}

std::string ToText(const DatabaseRow& report) {
  const std::string by = report.Text("by_user_id");
  return report.Date("reported_at").ToLocal().Format("yyyy-MM-dd HH:mm") + "  " +
         report.Text("user_id") + " was reported by " + (by.empty() ? "somebody who has left" : by) +
         "\nTheir name, and where:" + Quoted(report.Text("name")) + Quoted(report.Text("place")) +
         "\nWhy:" + Quoted(report.Text("text")) + "\nWhat they had written there:" +
         Quoted(report.Text("chat")) + "\n\n";
}

}  // namespace

HostDesk::HostDesk(Database& db) : _db(db) {
  if (IsMigrated(db)) return;
  throw std::runtime_error(
      "The city's files are not those of this version. Restart the city first: it brings them to it.");
}

// Nobody reads a year of them. But whoever is reported may have many accounts, and bury that report.
std::string HostDesk::Reports() const {
  const TimeSpan Lately = TimeSpan::FromDays(30);
  constexpr int MostOfOne = 3;
  constexpr std::size_t Least = 20;
  constexpr int AtOnce = 1000;
  struct Report {
    std::int64_t Id;
    std::string Crowd;
  };
  std::vector<Report> reports;
  std::map<std::string, int> counts;
  std::optional<DateTime> last;
  bool isOver = false;
  for (auto next = std::numeric_limits<std::int64_t>::max(); !isOver;) {
    // The crowd is the reporter's address, so that many accounts from one address count as one.
    // Without an address it is the account itself, and reports with neither share the empty crowd.
    // Going on below the last id read, not by an offset, keeps new reports from shifting the
    // batches.
    const auto some = _db.All(
        "SELECT reports.id, reported_at, coalesce(address, by_user_id, '') AS crowd FROM reports "
        "LEFT JOIN accounts ON accounts.user_id = by_user_id "
        "WHERE reports.id < ? ORDER BY reports.id DESC LIMIT ?",
        next, AtOnce);
    isOver = some.empty();
    for (const DatabaseRow& row : some) {
      if (!last) last = row.Date("reported_at");
      // The month is counted back from the newest report, not from today. An older row ends the
      // search only once 20 are picked: with 5 from the last month, it reads on into older ones.
      isOver = reports.size() >= Least && row.Date("reported_at") < *last - Lately;
      if (isOver) break;
      next = row.Number("id");
      // Counting goes on past three, for the order and the total below need it: of seven from one
      // crowd, the newest three are kept and four are told as left out.
      if (++counts[row.Text("crowd")] <= MostOfOne) reports.push_back({next, row.Text("crowd")});
    }
  }
  if (reports.empty()) return "Nobody was reported.\n";

  // Whoever reports often is read last, from below.
  std::ranges::reverse(reports);
  // Stable, so that both parts keep the latest last.
  std::ranges::stable_partition(
      reports, [&](const Report& report) { return counts[report.Crowd] > MostOfOne; });
  std::string text;
  for (const Report& report : reports)
    text += ToText(*_db.First("SELECT * FROM reports WHERE id = ?", report.Id));
  int leftOut = 0;
  for (const auto& [crowd, count] : counts) leftOut += std::max(count - MostOfOne, 0);
  if (leftOut == 0) return text;
  return text + "Left out: " + std::to_string(leftOut) +
         " more of people who have reported often, or of newcomers from one address. The others of "
         "theirs stand first.\n";
}

std::string HostDesk::GivePassword(const std::string& name) const {
  const auto user = FindIdUser(_db, name);
  if (!user) throw std::runtime_error("Nobody has the ID \"" + name + "\".");
  // None that look alike.
  constexpr std::string_view Letters = "abcdefghijkmnpqrstuvwxyz23456789";
  std::string password;
  // There are 32 letters, which divide the 256 values of a byte evenly, so each is equally likely.
  // Twelve of them make 60 random bits.
  for (const unsigned char byte : RandomBytes(12)) password += Letters[byte % Letters.size()];
  // Only the hash is stored, so the returned line is the one place where the password can be read.
  _db.Run("UPDATE id_users SET password_hash = ? WHERE id = ?",
          HashPassword(password, CityOptions().PasswordRounds), user->Number("id"));
  return "The ID \"" + user->Text("name") + "\" has a new password: " + password + "\n";
}

}  // namespace Zorvan
