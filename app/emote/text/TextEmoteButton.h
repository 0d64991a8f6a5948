#pragma once

#include "app/core/SceneMainBase.h"
#include "app/ui/global/RoundControl.h"
#include "engine/core/Task.h"

namespace Zorvan {

class TextEmotePanel;

// Opens the saved phrases, the first time after a word on what they are.
class TextEmoteButton : public RoundControl {
 public:
  void SetPanel(TextEmotePanel* panel);

  void Activate(SceneMainBase* sceneBase) override;
  void Deactivate() override;
  Task<> OnClickInternal() override;

 protected:
  void OnCreate() override;

 private:
  Task<> CheckTipsTextEmoteAsync();

  Ref<TextEmotePanel> _panel;
};

}  // namespace Zorvan
