#pragma once

#include <memory>

#include "app/masterdata/tables/ExpoTables.h"
#include "app/ui/views/UIViewBase.h"
#include "engine/core/Stream.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// One line about what to do now. It stays while the visitor does it, and closes when its source
// completes.
class ExpoTutorialTelopView : public UIViewBase, public LandscapeSupportedView {
 public:
  struct Params {
    std::shared_ptr<ObservableValue<MasterExpoTutorialText>> TutorialTextSource;
    bool IsReplay = false;
  };

  bool IsCachedView() const override { return true; }
  bool CanCloseView() const override { return _source->IsCompleted(); }

 protected:
  Task<> InitAsync(const Params& params, CancelToken token);

 private:
  void OnMessageTextChanged(const MasterExpoTutorialText& tutorialText);
  Task<> CloseWithSourceAsync();

  std::shared_ptr<ObservableValue<MasterExpoTutorialText>> _source;
  bool _isResumeEnable = true;

  ELEMENT(Text, _messageText);
  ELEMENT(SceneObject, _telopBase);
};

}  // namespace Zorvan
