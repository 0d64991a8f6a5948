/*
 * Builds the city's content with the table of initial items replaced by the tour's own file. The
 * static local is made by the first call and shared by later ones; if loading throws, the next
 * call tries again.
 */
#include "tour/Wardrobe.h"

#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/TableFile.h"
#include "engine/platform/InProject.h"

namespace Zorvan {

const std::shared_ptr<const CityContent>& ContentWithWardrobe() {
  static const auto content =
      CityContent::Load(InProject("/city"))->With([](AllMasterdata& master) {
        master.MasterInitialItems =
            ReadTableFile<MasterInitialItem>(InProject("/tour/wardrobe.txt"));
      });
  return content;
}

}  // namespace Zorvan
