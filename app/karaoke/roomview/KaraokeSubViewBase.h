#pragma once

#include "app/karaoke/roomview/KaraokeContentViewType.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"

namespace Zorvan {

class KaraokeSubViewPanel;

// What a page is shown with; each page derives its own.
struct KaraokeSubViewParamBase {
  virtual ~KaraokeSubViewParamBase() = default;
};

// Base of the pages on which a song is chosen.
class KaraokeSubViewBase : public Component {
 public:
  using Param = std::shared_ptr<const KaraokeSubViewParamBase>;

  Ref<KaraokeSubViewPanel> SubViewPanel;

  virtual KaraokeContentSubViewType ContentViewType() const = 0;
  // Before it is seen; the parameter may be none. One that is cancelled leaves the page as it is.
  virtual Task<> OnShowAsync(Param viewParam) { co_return; }
  virtual Task<> OnShowAnimationAsync() { co_return; }
  virtual void OnHide() {}
  virtual Task<> OnHideAnimationAsync() { co_return; }

  // True when the back key did something within the page; else the last page comes.
  virtual bool GoBackWithin() { return false; }
};

}  // namespace Zorvan
