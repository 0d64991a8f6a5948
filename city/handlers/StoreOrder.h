#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// The app store posts here what a user has bought, with the user's token, until it gets an answer:
// 204 when the order counts, however often it comes, 404 when the city does not know the product,
// 403 when a minor has spent all that they may this month.
inline constexpr const char* StoreOrdersPath = "/store/orders";

struct StoreOrder {
  RECORD(StoreOrder, (String, OrderId, Required), (String, ProductId, Required));
};

}  // namespace Zorvan
