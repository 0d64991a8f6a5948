#include "app/events/halloween/screens/HalloweenTitles.h"

#include "app/text/LocalizeUtil.h"

namespace Zorvan {

// The table has one column for the name: other languages stand among the texts.
std::string HalloweenTitles::NameOf(const MasterHalloween2023Title* title) {
  if (!title) return {};
  return LocalizeUtil::GetTextByMasterData("Halloween2023Title" + std::to_string(title->Id),
                                           title->TitleName.Str());
}

}  // namespace Zorvan
