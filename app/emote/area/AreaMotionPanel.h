#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "app/emote/area/AreaMotionScrollItem.h"
#include "app/emote/widgets/SlidingPanel.h"
#include "app/ui/lists/LoopList.h"
#include "engine/assets/Element.h"
#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class AreaMotionController;

// The motions of the area that the player can do now.
class AreaMotionPanel : public SlidingPanel {
 public:
  using Controllers = std::vector<std::shared_ptr<AreaMotionController>>;

  bool IsCloseAfterPlayEmote = true;

  // The provider is a component that is an IAreaMotionValidatorProvider.
  void Initialize(Ref<Component> provider, std::int32_t motionGroupId,
                  Callback<void()> onSelect = nullptr);
  // Made anew at each call, which forgets what was spent.
  const Controllers& PlayableMotionList();
  void UpdateCanPlayMotions();

 protected:
  void OnCreate() override;
  Task<> ShowInternalAsync(CancelToken token) override;
  Task<> HideInternalAsync(CancelToken token) override { return SlideOutAsync(token); }

 private:
  void OnClickRow();

  Ref<Component> _provider;
  std::int32_t _motionGroupId = 0;
  Controllers _playableMotionList;
  Callback<void()> _onSelect;
  ELEMENT(Text, _titleText);
  ELEMENT(LoopList<AreaMotionScrollItem>, _scroll);
  ELEMENT(Text, _emptyText);
};

}  // namespace Zorvan
