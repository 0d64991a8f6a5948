#pragma once

#include <string>
#include <vector>

#include "engine/scene/DataAsset.h"

namespace Zorvan {

// Something that the host says at once, while the city still thinks about the answer.
struct AIFlashAnswerData {
  std::string Message;
  // The key of its sound.
  std::string VoiceAsset;

  bool operator==(const AIFlashAnswerData&) const = default;
};

//   line message="One moment, please." voiceAsset=voice/hoo/one_moment_en.ogg
struct AIFlashAnswerCollection : DataAsset<AIFlashAnswerCollection> {
  static Fields<AIFlashAnswerCollection> FieldList();

  std::vector<AIFlashAnswerData> DataArray;
};

struct AIFlashAnswerCollectionExtension {
  // Says nothing if the collection is empty.
  static AIFlashAnswerData GetRandom(const AIFlashAnswerCollection& collection);
};

}  // namespace Zorvan
