#include "city/server/KeptAnswers.h"

#include "app/api/client/RequestId.h"
#include "city/store/ForeignEdit.h"
#include "engine/http/HttpRequest.h"
#include "engine/store/Database.h"
#include "engine/store/Hash.h"
#include "engine/store/Seal.h"

namespace Zorvan {

namespace {

// The app asks its user whether to try again, who may be out for the day.
constexpr TimeSpan AnswerLife = TimeSpan::FromDays(1);
// Of each owner, with what a row takes besides its answer. The latest one is kept whatever its
// size.
constexpr std::int64_t MostAnswerBytes = 256 << 10;
constexpr std::int64_t RowBytes = 200;

}  // namespace

std::string KeptAnswers::NameOf(const HttpRequest& request, const std::string& path) {
  const std::string id = request.Headers.Get(RequestIdHeader);
  if (id.empty()) return {};
  return path + "\n" + request.Headers.Get("Authorization") + "\n" + id;
}

KeptAnswers::Turn::Turn(KeptAnswers& answers, std::string name)
    : _answers(answers), _name(std::move(name)) {
  if (!_name.empty() && !_answers._underWay.insert(_name).second) throw ForeignEdit::TryLater();
}

KeptAnswers::Turn::~Turn() { _answers._underWay.erase(_name); }

// Answers hold tokens and passwords, so they are sealed with what only the sender knows.
std::optional<std::string> KeptAnswers::Find(Database& db, const std::string& name) {
  if (name.empty()) return std::nullopt;
  const auto row = db.First("SELECT answer FROM answers WHERE name_hash = ?", Sha256Hex(name));
  return row ? Unseal(row->Text("answer"), name) : std::nullopt;
}

void KeptAnswers::Keep(Database& db, const std::string& name, std::int64_t account,
                       const std::string& address, const std::string& answer, DateTime now) {
  const std::int64_t owner = account ? account : -1 - std::int64_t{Crc32(address)};
  db.Run("DELETE FROM answers WHERE made_at < ?", now - AnswerLife);
  db.Run(
      "INSERT OR REPLACE INTO answers (name_hash, account_id, answer, size, made_at) "
      "VALUES (?, ?, ?, ?, ?)",
      Sha256Hex(name), owner, Seal(answer, name), RowBytes + std::ssize(answer), now);
  db.Run(
      "DELETE FROM answers WHERE id <> ?3 AND id IN (SELECT id FROM "
      "(SELECT id, sum(size) OVER (ORDER BY id DESC) AS total FROM answers WHERE account_id = ?1) "
      "WHERE total > ?2)",
      owner, MostAnswerBytes, db.LastId());
}

}  // namespace Zorvan
