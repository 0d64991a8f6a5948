#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Zorvan {

struct ReservationInfo;

// The songs that were reserved with this app. Others could reserve one in the user's name, and for
// such a song no microphone opens. They outlive the app, so that a singer finds their way back.
namespace ReservedSongs {

void Add(const std::string& characterId, std::int32_t id, std::int32_t songId);
bool Has(const ReservationInfo& reservation);
// Its turn is over.
void Remove(std::int32_t id);
// The user goes elsewhere, and knows what they leave.
void Leave();
// Those of this place that its queue no longer has: the app was killed, and came back too late.
// Whether there were any.
bool RemoveLost(const std::vector<ReservationInfo>& queue);

}  // namespace ReservedSongs

}  // namespace Zorvan
