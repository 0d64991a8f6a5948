#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/time/DateTime.h"

namespace Zorvan {

class DatabaseRow;
struct Call;

// The performers' streams, those of the past included. One whose performer's app gives no sign of
// life any more has ended with the last one; if the app is back before it gives up, it goes on.
namespace Streams {

// What is older than this counts for nothing.
DateTime OldestSign(const Call& call);

// Of the signed-in performer.
void Begin(Call& call, const std::string& portalText);
// Her fans have yet to be told. They know already if she was on the air until a moment ago.
bool IsNews(Call& call);
void SetTold(Call& call);
// False when there was none. Also ends one that is over for lack of signs: its app can't know.
bool End(Call& call);
// A sign of life. Where the performer's place has run out it counts for nothing.
void Beat(Call& call);

bool IsOnAir(Call& call, std::string_view performerId);
// Those that began or went on then, oldest first, with started_at, ended_at and portal_text. One that
// is still on the air ends now.
std::vector<DatabaseRow> Between(Call& call, std::string_view performerId, DateTime from,
                                 DateTime to);
// Days begin at midnight in Japan.
std::int32_t SecondsToday(Call& call, std::string_view performerId);

}  // namespace Streams

}  // namespace Zorvan
