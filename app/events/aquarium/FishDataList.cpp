/*
 * Picks the texts of a fish record by language and ties the members of the records to the names of
 * their stored fields.
 */
#include "app/events/aquarium/FishDataList.h"

#include "app/text/LocalizeUtil.h"

namespace Zorvan {

// Nothing is kept between calls: both texts go to LocalizeUtil each time, so a caller that asks
// again gets the current choice.
std::string FishData::LocalizedName() const {
  return LocalizeUtil::GetLocalizeText(name, nameEnglish);
}

std::string FishData::LocalizedInfo() const {
  return LocalizeUtil::GetLocalizeText(info, infoEnglish);
}

Fields<FishDataList> FishDataList::FieldList() {
  // The strings are the names in the stored data, apart from the C++ members; a member can be
  // renamed freely, but a changed string no longer matches existing data.
  return Fields<FishDataList>().Group("fish", &FishDataList::Elements,
                                      Fields<FishData>()
                                          .Field("id", &FishData::id)
                                          .Field("name", &FishData::name)
                                          .Field("nameEnglish", &FishData::nameEnglish)
                                          .Field("scientificName", &FishData::scientificName)
                                          .Field("motionBasePath", &FishData::motionBasePath)
                                          .Field("info", &FishData::info)
                                          .Field("infoEnglish", &FishData::infoEnglish)
                                          .Field("speed", &FishData::speed)
                                          .Field("scale", &FishData::scale));
}

}  // namespace Zorvan
