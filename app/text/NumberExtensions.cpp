#include "app/text/NumberExtensions.h"

namespace Zorvan::NumberExtensions {

namespace {

std::string WithOneDecimal(std::int64_t tenths) {
  return std::to_string(tenths / 10) + "." + std::to_string(tenths % 10);
}

std::string WithThousands(std::int64_t value) {
  std::string text = std::to_string(value);
  if (text.size() < 2) text.insert(0, "0");
  if (text.size() > 3) text.insert(text.size() - 3, ",");
  return text;
}

}  // namespace

std::string CalcNumText(std::int64_t value) {
  if (value <= 0) return std::to_string(value);
  if (value < 1'0000) return WithThousands(value);
  if (value < 1'0000'0000) return WithOneDecimal(value / 1000) + "万";
  if (value < 1'0000'0000'0000) return WithOneDecimal(value / 1000'0000) + "億";
  return "1兆以上";
}

}  // namespace Zorvan::NumberExtensions
