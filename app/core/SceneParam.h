#pragma once

#include <memory>

namespace Zorvan {

// What a scene is entered with. It stays in the history, so nobody changes it once it is made.
class SceneParam {
 public:
  virtual ~SceneParam() = default;
};

using SceneParamPtr = std::shared_ptr<const SceneParam>;

}  // namespace Zorvan
