#pragma once

#include <vector>

#include "app/core/input/PlayerHold.h"
#include "app/masterdata/tables/ExpoTables.h"
#include "app/ui/views/UIViewBase.h"
#include "engine/core/Tween.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The professor talks, line by line. The visitor closes the window after the last one, not before.
class ExpoTutorialConversationView : public UIViewBase, public LandscapeSupportedView {
 public:
  struct Params {
    std::vector<MasterExpoTutorialText> TutorialTexts;
    // The professor, where he is there.
    Ref<SceneObject> Speaker;
    bool IsReplay = false;
    // Ends with the window.
    Zorvan::CompletionSource<> CompletionSource;
  };

  bool IsCachedView() const override { return true; }
  bool TakesWorldTaps() const override { return true; }
  bool CanCloseView() const override { return _canCloseView; }
  void BeginView() override { TalkAsync().Forget(); }
  Task<> EndViewAsync(CancelToken token) override;
  void Format() override;

 protected:
  Task<> InitAsync(const Params& params, CancelToken token);
  void OnEachFrame() override;

 private:
  Task<> TalkAsync();
  Task<> AppearAsync(CancelToken token);
  void SetSerifText(const MasterExpoTutorialText& tutorialText, bool immediate);
  Task<> WaitForNextAsync(CancelToken token);

  Params _params;
  bool _canCloseView = false;
  PlayerHold _standing;

  ELEMENT(SceneObject, _iconGroupRoot);
  ELEMENT(Image, _iconImage);
  ELEMENT(Text, _serifText);
  ELEMENT(SceneObject, _serifGroupRoot);
  ELEMENT(Button, _nextButton);
  ELEMENT(Image, _arrowImage);
};

}  // namespace Zorvan
