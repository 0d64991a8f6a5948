#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Zorvan {

class ReplicatedObject;
class SceneObject;

// The templates that can be spawned, by key. Other peers name what they spawn, so nothing is made
// that is not listed here.
class ReplicatedTemplates {
 public:
  // Makes a new object with a ReplicatedObject on its root, the same on every peer.
  using Build = std::function<SceneObject*()>;

  static void Register(const std::string& key, Build build);
  static std::vector<std::string> Keys();
  // None for an unknown key.
  static ReplicatedObject* Instantiate(const std::string& key);
};

}  // namespace Zorvan
