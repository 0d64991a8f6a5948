#pragma once

#include "app/ui/panels/WindowPanelBase.h"
#include "engine/assets/Element.h"

namespace Zorvan {

// Plays the window's states "Open" and "Close": it rises a little as it comes and fades as it goes.
// Also while the game's time stands still.
class AnimatedWindowPanel : public WindowPanelBase, public ITemplateContainer {
 public:
  SceneObject* PartsRoot() override;

 protected:
  Task<> DoOpen(CancelToken token) override;
  Task<> DoClose(CancelToken token) override;

 private:
  // Hands on the way through a state, from 0 to 1.
  Task<> PlayAsync(double seconds, std::function<void(float)> show, CancelToken token);
};

}  // namespace Zorvan
