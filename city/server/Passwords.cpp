/*
 * Makes and checks password hashes inside Call::Aside, and counts tries per guesser in the city's
 * Guesses. A check takes a try first and gives it back when the password was right, so only wrong
 * ones use up the allowance.
 */
#include "city/server/Passwords.h"

#include "city/City.h"
#include "city/server/Call.h"
#include "city/server/HttpError.h"
#include "city/server/HttpServer.h"
#include "engine/store/Hash.h"

namespace Zorvan {

std::string NewPasswordHash(Call& call, std::string_view password) {
  std::string hash;
  call.Aside([&] { hash = HashPassword(password, call.Town.Options().PasswordRounds); });
  return hash;
}

void TakeTry(Call& call, const std::string& guesser) {
  if (!call.Town.Guesses().Take(guesser, call.Now)) {
    throw HttpError(429, "too many wrong passwords; try again in a minute");
  }
}

bool CheckPassword(Call& call, const std::string& name, std::string_view password,
                   const std::string& hash) {
  // Counted by address too: whoever knows a name could keep its owner out.
  const std::string guesser = name + " " + call.Http.Headers.Get(HttpServer::CallerHeader);
  // Taken before the slow check, so that guesses running side by side are each counted before
  // their results are known.
  TakeTry(call, guesser);
  if (hash.empty()) {
    NewPasswordHash(call, password);
    return false;
  }
  bool isRight = false;
  call.Aside([&] { isRight = IsPassword(password, hash); });
  if (isRight) call.Town.Guesses().GiveBack(guesser);
  return isRight;
}

}  // namespace Zorvan
