#pragma once

#include <string>

#include "engine/time/DateTime.h"

// Dates and times as the user's language writes them. They show the value as it is, in no other
// time zone.
namespace Zorvan::DateTimeExtensions {

std::string ToLocalizedFullDateTime(DateTime value);  // to the minute
std::string ToLocalizedLongDateTime(DateTime value);  // to the second
std::string ToLocalizedDateTime(DateTime value);      // to the hour
std::string ToLocalizedDateOnly(DateTime value);
std::string ToLocalizedDayMonthOnly(DateTime value);

// How long something still lasts; empty when it is over.
std::string GetLocalizedRemainingText(DateTime target, DateTime current);

std::string GetWeekTextEn(DateTime value);
std::string GetWeekTextJa(DateTime value);

}  // namespace Zorvan::DateTimeExtensions
