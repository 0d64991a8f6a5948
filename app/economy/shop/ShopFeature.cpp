#include "app/economy/shop/ShopFeature.h"

namespace Zorvan {

void AddShopFeature(MainSystem&) {}

}  // namespace Zorvan
