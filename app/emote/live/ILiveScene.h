#pragma once

#include "engine/core/Stream.h"

namespace Zorvan {

// A scene in which a show plays, as the show's timeline knows it.
struct ILiveScene {
  // What the show switches while it runs.
  class RealtimeParams {
   public:
    ObservableValue<bool>& EnableLiveEmote() { return _enableLiveEmote; }
    void SetEnableLiveEmote(bool isOn) { _enableLiveEmote.Set(isOn); }

   private:
    ObservableValue<bool> _enableLiveEmote;
  };

  virtual ~ILiveScene() = default;
  virtual RealtimeParams& LiveRealtimeParams() = 0;
};

}  // namespace Zorvan
