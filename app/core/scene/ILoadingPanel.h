#pragma once

#include "app/core/scene/IProgressIndicator.h"
#include "engine/core/Task.h"
#include "engine/record/Box.h"

namespace Zorvan {

class Fader;
struct MasterExclusiveLoading;

// What covers a scene change: a cover that fades, and a window with a progress bar on it.
class ILoadingPanel : public IProgressIndicator {
 public:
  // The object with all of the panel.
  virtual void SetActive(bool isActive) = 0;
  virtual Fader* Cover() = 0;
  // The window; with a notice when the screen turns because the next scene wants it so.
  virtual void Show(bool isForceOrientationChange) = 0;
  virtual void Hide() = 0;
  virtual bool IsLoadingWindowActive() const = 0;

  // A tip of the master data, with its picture; the picture alone.
  virtual void SetTips(std::int32_t id) {}
  virtual void SetTipsImage(std::int32_t id) {}

  // Only panels that look as the master data says need to get ready.
  virtual Task<> SetExclusiveLoading(Box<MasterExclusiveLoading> record, bool isPortrait);
};

}  // namespace Zorvan
