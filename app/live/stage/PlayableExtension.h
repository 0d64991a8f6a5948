#pragma once

#include <algorithm>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/timeline/TimelinePlayer.h"

namespace Zorvan {

// Finds what a timeline's clips do, and binds its tracks.
class PlayableExtension {
 public:
  // Track by track and clip by clip; none of a player without a timeline.
  template <class T>
  static std::vector<std::shared_ptr<T>> GetBehaviours(const PlayableGraph* graph) {
    std::vector<std::shared_ptr<T>> found;
    if (!graph) return found;
    for (const PlayableGraph::Output& output : graph->Outputs()) {
      if (output.Track->IsScript()) std::ranges::copy(GetBehaviours<T>(output.Source), Into(found));
    }
    return found;
  }

  template <class T>
  static std::vector<std::shared_ptr<T>> GetBehaviours(const Playable& playable) {
    std::vector<std::shared_ptr<T>> found;
    for (const Playable& input : playable.Inputs()) {
      if (!input.Inputs().empty()) {
        std::ranges::copy(GetBehaviours<T>(input), Into(found));
      } else if (auto behaviour = std::dynamic_pointer_cast<T>(input.Behaviour());
                 behaviour && std::ranges::find(found, behaviour) == found.end()) {
        found.push_back(std::move(behaviour));
      }
    }
    return found;
  }

  // To every track whose target is exactly a T.
  template <class T>
  static void BindObject(TimelinePlayer& player, T* object) {
    player.Bind<T>(object);
  }
  // To the first track of this name.
  static void BindObject(TimelinePlayer& player, Object* object, std::string_view trackName) {
    player.Bind(trackName, object);
  }

 private:
  template <class T>
  static auto Into(std::vector<T>& list) {
    return std::back_inserter(list);
  }
};

}  // namespace Zorvan
