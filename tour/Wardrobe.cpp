#include "tour/Wardrobe.h"

#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/TableFile.h"

namespace Zorvan {

const std::shared_ptr<const CityContent>& ContentWithWardrobe() {
  static const auto content =
      CityContent::Load(ZORVAN_SOURCE_DIR "/city")->With([](AllMasterdata& master) {
        master.MasterInitialItems =
            ReadTableFile<MasterInitialItem>(ZORVAN_SOURCE_DIR "/tour/wardrobe.txt");
      });
  return content;
}

}  // namespace Zorvan
