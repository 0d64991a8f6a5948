#pragma once

#include <memory>

#include "app/npc/screens/SerifItem.h"
#include "app/ui/views/ViewBase.h"
#include "engine/core/Stream.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Shows what somebody says, letter by letter. A tap shows the rest of the line, the next one goes
// on. The view stays for the next line and closes when its source completes, not before.
class SerifConversationView : public ViewBase,
                              public EmptyTransitionView,
                              public LandscapeSupportedView {
 public:
  using SerifItem = Zorvan::SerifItem;
  using Lines = ObservableValue<SerifItem>;
  struct Params {
    std::shared_ptr<Lines> ItemSource;
  };

  void BeginView() override;
  Task<> EndViewAsync(CancelToken token) override;
  bool CanCloseView() const override { return _itemSource->IsCompleted(); }
  // Nobody else is tapped through the talk.
  bool TakesWorldTaps() const override { return true; }

 protected:
  Task<> InitAsync(const Params& params, CancelToken token);
  void OnEachFrame() override;
  void OnDestroyed() override;

 private:
  void ShowSpeaker(const SerifItem& line);
  Task<> StartShowAnimationAsync();
  void StartDisplayMessage();
  Task<> DisplayMessageAsync(CancelToken token);
  // As soon as nothing lies over it.
  Task<> CloseWhenOnTopAsync();

  std::shared_ptr<Lines> _itemSource;
  CancelSource _message;
  bool _hasAppeared = false;

  ELEMENT(SceneObject, _iconGroupRoot);
  ELEMENT(Image, _iconImage);
  ELEMENT(Text, _nameText);
  ELEMENT(SceneObject, _serifGroupRoot);
  ELEMENT(Text, _serifText);
  ELEMENT(Button, _nextButton);
  ELEMENT(Image, _arrowImage);
};

}  // namespace Zorvan
