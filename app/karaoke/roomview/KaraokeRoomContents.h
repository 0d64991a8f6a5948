#pragma once

#include <functional>

#include "engine/assets/Template.h"

namespace Zorvan {

enum class KaraokeRoomKind { Shared, Single };

// The views in the side panel of the karaoke rooms, each made from its own template.
class KaraokeRoomContents {
 public:
  template <class TView>
  static void Add(KaraokeRoomKind kind) {
    Add(kind, [](SceneObject* parent) { Template::Instantiate<TView>(parent); });
  }
  static void Build(KaraokeRoomKind kind, SceneObject* parent);

 private:
  using Maker = std::function<void(SceneObject* parent)>;
  static void Add(KaraokeRoomKind kind, Maker maker);
};

}  // namespace Zorvan
