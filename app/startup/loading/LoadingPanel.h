/*
 * Offers the scene change one panel made of a fader, a loading window and an orientation notice.
 * The panel and the window in it are switched separately: SetActive turns the whole component on
 * or off, while Show and Hide work on the parts inside.
 */
#pragma once

#include "app/core/scene/Fader.h"
#include "app/core/scene/ILoadingPanel.h"
#include "app/ui/progress/ProgressBar.h"
#include "engine/assets/Element.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// What the user sees while a scene changes: a cover with a progress bar and a tip.
class LoadingPanel : public Component, public ILoadingPanel {
 public:
  void SetActive(bool isActive) override { Component::SetActive(isActive); }
  Fader* Cover() override { return _fader; }
  void Show(bool isForceOrientationChange) override;
  void Hide() override;
  bool IsLoadingWindowActive() const override { return _loadingWindow->IsActive(); }
  void SetProgress(float value) override { _loadingProgressBar->SetProgress(value); }
  void SetProgressMax() override { _loadingProgressBar->SetProgressMax(); }

 protected:
  // An enabled panel starts with its window hidden, so Show has to come after the panel is
  // enabled.
  void OnEnabled() override { Hide(); }

 private:
  void ShowTip();

  ELEMENT(Fader, _fader);
  ELEMENT(SceneObject, _loadingWindow);
  ELEMENT(ProgressBar, _loadingProgressBar);
  ELEMENT(Text, _loadingTipsText);
  ELEMENT(SceneObject, _forceOrientationChanging);
};

}  // namespace Zorvan
