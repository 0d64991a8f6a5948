#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/time/DateTime.h"

namespace Zorvan {

class City;
class CityContent;
class Database;
struct HttpRequest;

// What a handler works with besides the request. Whose call it is follows from the token alone,
// never from anything that the request says.
struct Call {
  City& Town;
  Database& Db;
  const CityContent& Content;
  const HttpRequest& Http;
  // Scheme, host and port under which the caller reached the city.
  std::string BaseUrl;
  // One moment for the whole call.
  DateTime Now;

  // 0 when nobody is signed in, which only open operations meet.
  std::int64_t AccountId = 0;
  // The character that the account plays; empty before one is selected.
  std::string CharacterId;
  bool IsGameMaster = false;

  // Set by a handler whose refusal keeps what it has written.
  bool CountsAnyway = false;
  // Set by a handler whose answer is true for this moment only: a request that is sent again is
  // carried out again.
  bool AnswersForNow = false;

  // Runs slow work that needs no database, while other calls go on. What was written before is
  // kept even if this call is refused, and what was read before may have changed.
  std::function<void(const std::function<void()>& work)> Aside;
};

}  // namespace Zorvan
