/*
 * Shortens counts for display: plain digits below 10,000, then one decimal and a unit that depends
 * on the language.
 */
#include "app/text/NumberExtensions.h"

#include "app/masterdata/Localized.h"

namespace Zorvan::NumberExtensions {

namespace {

std::string WithOneDecimal(std::int64_t tenths) {
  // Takes a count of tenths, already cut off by the caller's division: 15,999 / 1000 is 15, shown
  // as 1.5万.
  return std::to_string(tenths / 10) + "." + std::to_string(tenths % 10);
}

std::string WithThousands(std::int64_t value) {
  std::string text = std::to_string(value);
  if (text.size() < 2) text.insert(0, "0");
  // Inserts one comma only, which is enough because the caller stays below 10,000.
  if (text.size() > 3) text.insert(text.size() - 3, ",");
  return text;
}

std::string ShortInEnglish(std::int64_t value) {
  if (value < 1'000'000) return WithOneDecimal(value / 100) + "K";
  if (value < 1'000'000'000) return WithOneDecimal(value / 100'000) + "M";
  if (value < 1'000'000'000'000) return WithOneDecimal(value / 100'000'000) + "B";
  return "over 1T";
}

}  // namespace

std::string CalcNumText(std::int64_t value) {
  // Zero and negative numbers skip the padding, so 0 stays "0" while 5 becomes "05".
  if (value <= 0) return std::to_string(value);
  if (value < 1'0000) return WithThousands(value);
  if (!IsJapaneseChosen()) return ShortInEnglish(value);
  if (value < 1'0000'0000) return WithOneDecimal(value / 1000) + "万";
  if (value < 1'0000'0000'0000) return WithOneDecimal(value / 1000'0000) + "億";
  return "1兆以上";
}

}  // namespace Zorvan::NumberExtensions
