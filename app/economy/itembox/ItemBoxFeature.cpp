#include "app/economy/itembox/ItemBoxFeature.h"

namespace Zorvan {

void AddItemBoxFeature(MainSystem&) {}

}  // namespace Zorvan
