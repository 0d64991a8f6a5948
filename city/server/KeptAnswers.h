#pragma once

#include <optional>
#include <set>
#include <string>

#include "engine/time/DateTime.h"

namespace Zorvan {

class Database;
struct HttpRequest;

// An app that has lost an answer sends its request again, with the same id. What the request
// changed is kept together with the answer, in one transaction, so that the second one is told the
// first answer and changes nothing.
class KeptAnswers {
 public:
  // Tells the request from all others: by its id, its address and who sends it. Whoever does not
  // know all of that gets no answer. Empty for a request without an id.
  static std::string NameOf(const HttpRequest& request, const std::string& path);

  // This request is being carried out, until the turn ends. Throws ForeignEdit::TryLater while the same
  // one already is, so that twins hold no worker. The city's lock must be held for both.
  class Turn {
   public:
    Turn(KeptAnswers& answers, std::string name);
    ~Turn();
    Turn(const Turn&) = delete;

   private:
    KeptAnswers& _answers;
    const std::string _name;
  };

  static std::optional<std::string> Find(Database& db, const std::string& name);
  // Strangers, with the account 0, count by their address.
  static void Keep(Database& db, const std::string& name, std::int64_t account,
                   const std::string& address, const std::string& answer, DateTime now);

 private:
  std::set<std::string> _underWay;
};

}  // namespace Zorvan
