#pragma once

#include <vector>

#include "app/api/ops/item/StampCard.h"

namespace Zorvan {

struct MasterStampCardPage;

// A page of the user's card, with what is printed on it.
struct StampCardPageDetails {
  // In the order of their numbers. A page that the master data does not know is left out.
  static std::vector<StampCardPageDetails> Of(const StampCard& stampCard);

  Zorvan::StampCardPage StampCardPage;
  const Zorvan::MasterStampCardPage* MasterStampCardPage = nullptr;
};

}  // namespace Zorvan
