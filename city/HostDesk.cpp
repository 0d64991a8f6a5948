#include "city/HostDesk.h"

#include <map>
#include <stdexcept>
#include <vector>

#include "city/City.h"
#include "city/store/Accounts.h"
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

std::string HostDesk::Reports() const {
  constexpr int MostOfOne = 3;
  constexpr std::size_t Most = 20;
  std::map<std::string, int> told;
  std::string reports;
  std::size_t count = 0, leftOut = 0;
  for (const DatabaseRow& report : _db.All(
           "SELECT reports.*, coalesce(address, by_user_id, '') AS reporter FROM reports "
           "LEFT JOIN accounts ON accounts.user_id = by_user_id "
           "WHERE reports.id > (SELECT max(id) FROM reports) - 1000 ORDER BY reports.id DESC")) {
    if (++told[report.Text("reporter")] > MostOfOne) {
      ++leftOut;
    } else if (count < Most) {
      reports.insert(0, ToText(report));
      ++count;
    }
  }
  if (count == 0) return "Nobody was reported.\n";
  if (leftOut == 0) return reports;
  return reports + "Left out: " + std::to_string(leftOut) +
         " more of people who have reported often, or of newcomers from one address.\n";
}

std::string HostDesk::GivePassword(const std::string& name) const {
  const auto user = FindIdUser(_db, name);
  if (!user) throw std::runtime_error("Nobody has the ID \"" + name + "\".");
  // None that look alike.
  constexpr std::string_view Letters = "abcdefghijkmnpqrstuvwxyz23456789";
  std::string password;
  for (const unsigned char byte : RandomBytes(12)) password += Letters[byte % Letters.size()];
  _db.Run("UPDATE id_users SET password_hash = ? WHERE id = ?",
          HashPassword(password, CityOptions().PasswordRounds), user->Number("id"));
  return "The ID \"" + user->Text("name") + "\" has a new password: " + password + "\n";
}

}  // namespace Zorvan
