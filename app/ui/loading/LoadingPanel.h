/*
 * Declares the base of the loading screens: the calls of ILoadingPanel and small setters that pass
 * on to the panel's elements. Show and Hide switch the window inside the panel, not the panel
 * itself. A derived panel can override the virtual calls and add to them.
 */
#pragma once

#include <memory>

#include "app/core/scene/Fader.h"
#include "app/core/scene/ILoadingPanel.h"
#include "app/ui/progress/ProgressBar.h"
#include "engine/assets/Element.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// What the user sees while a scene changes: a cover with a progress bar and a tip.
class LoadingPanel : public Component, public ILoadingPanel {
 public:
  // The class name in front matters: without it the method would call itself without end.
  void SetActive(bool isActive) override { Component::SetActive(isActive); }
  Fader* Cover() override { return _fader; }

  void Show(bool isForceOrientationChange) override;
  void Hide() override;
  // Asks the window and not the panel, since Hide leaves the panel itself active.
  bool IsLoadingWindowActive() const override { return _loadingWindow->IsActive(); }

  void SetProgress(float value) override { _loadingProgressBar->SetProgress(value); }
  void SetProgressMax() override { _loadingProgressBar->SetProgressMax(); }
  void SetProgressBarVisible(bool isVisible) { _loadingProgressBar->SetActive(isVisible); }

  void SetTips(std::int32_t id) override;
  void SetTipsImage(std::int32_t id) override;
  void SetLoadingTipsText(std::string text) { _loadingTipsText->SetText(std::move(text)); }
  // Switches the object of the whole tip, while SetLoadingTipsText changes only the words.
  void SetLoadingTipsTextActive(bool isActive) { _loadingTips->SetActive(isActive); }
  void SetLoadingTipsImage(std::shared_ptr<const Sprite> sprite);
  void ShowLoadingTipsImage() { _loadingTipsImage->SetActive(true); }
  void HideLoadingTipsImage() { _loadingTipsImage->SetActive(false); }

 protected:
  void OnCreate() override;
  // Named with its class, so that this Hide runs even in a derived panel whose own does more, such
  // as releasing assets.
  void OnEnabled() override { LoadingPanel::Hide(); }

  // Protected, because a derived panel puts its own gauge picture on the fill.
  ELEMENT(ProgressBar, _loadingProgressBar);

 private:
  Task<> LoadTipsImageAsync(std::string address, CancelToken token);

  CancelSource _imageLoad;

  ELEMENT(Fader, _fader);
  ELEMENT(SceneObject, _loadingWindow);
  ELEMENT(Text, _loadingText);
  ELEMENT(SceneObject, _loadingTips);
  ELEMENT(Text, _loadingTipsText);
  ELEMENT(Image, _loadingTipsImage);
  ELEMENT(SceneObject, _forceOrientationChanging);
  ELEMENT(Text, _orientationText);
};

}  // namespace Zorvan
