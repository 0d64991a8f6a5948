#pragma once

#include <cstdint>
#include <string>

namespace Zorvan {

// Whoever has entered a lottery has a flag of this name and the lottery's id.
struct LotteryConstants {
  static constexpr const char* SHOP_APPLIED_FLAG_NAME = "Shop_";
  static constexpr const char* SHOP_APPLIED_FLAG_TRUE = "1";

  static std::string AppliedFlagOf(std::int32_t lotteryId) {
    return SHOP_APPLIED_FLAG_NAME + std::to_string(lotteryId);
  }
};

}  // namespace Zorvan
