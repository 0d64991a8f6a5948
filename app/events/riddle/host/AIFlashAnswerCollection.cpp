/*
 * Maps each "line" group of a data asset to one entry of DataArray, and picks an entry at random.
 */
#include "app/events/riddle/host/AIFlashAnswerCollection.h"

#include "app/core/util/CollectionExtensions.h"

namespace Zorvan {

Fields<AIFlashAnswerCollection> AIFlashAnswerCollection::FieldList() {
  return Fields<AIFlashAnswerCollection>().Group(
      "line", &AIFlashAnswerCollection::DataArray,
      Fields<AIFlashAnswerData>()
          .Field("message", &AIFlashAnswerData::Message)
          .Field("voiceAsset", &AIFlashAnswerData::VoiceAsset));
}

AIFlashAnswerData AIFlashAnswerCollectionExtension::GetRandom(
    const AIFlashAnswerCollection& collection) {
  const std::vector<AIFlashAnswerData>& lines = collection.DataArray;
  // An empty list gives a default entry, so the random pick is not asked to choose from nothing.
  return lines.empty() ? AIFlashAnswerData() : Zorvan::GetRandom(lines);
}

}  // namespace Zorvan
