#pragma once

#include <map>
#include <memory>
#include <string>

#include "app/ui/MainServices.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AudioClip;
struct AIFlashAnswerCollection;

// The sounds of flash answers. Whatever was needed once is there at once afterwards.
class AIFlashAnswerVoices : private MainServices {
 public:
  using Voice = std::shared_ptr<AudioClip>;

  Task<> PreloadAsync(const AIFlashAnswerCollection& collection, CancelToken token);
  // None for a sound that is missing.
  Task<Voice> LoadAsync(std::string voiceAsset, CancelToken token);
  // None while it is not loaded.
  Voice Find(const std::string& voiceAsset) const;

 private:
  std::map<std::string, Voice> _voices;
};

}  // namespace Zorvan
