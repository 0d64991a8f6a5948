/*
 * Declares the view that stands between the presentation's script and the controllers that draw
 * it. The script's actions call the public methods, most of which pass their arguments and the
 * cancel token straight on to one child controller and return its task. Camera focus is handled by
 * the view itself, together with a camera controller that exists from InitAsync until Format. The
 * log and the content share the screen by swapping their roots.
 */
#pragma once

#include <memory>

#include "app/core/input/PlayerHold.h"
#include "app/events/expo/presentation/VirtualCpsAggregateResultController.h"
#include "app/events/expo/presentation/VirtualCpsImageController.h"
#include "app/events/expo/presentation/VirtualCpsMaximizeController.h"
#include "app/events/expo/presentation/VirtualCpsMessageController.h"
#include "app/events/expo/presentation/VirtualCpsMessageLogScrollRect.h"
#include "app/events/expo/presentation/VirtualCpsSelectionCarouselController.h"
#include "app/events/expo/presentation/VirtualCpsSelectionListController.h"
#include "app/events/expo/presentation/VirtualCpsVideoController.h"
#include "app/ui/views/UIViewBase.h"

namespace Zorvan {

class VirtualCpsCameraController;
class VirtualCpsOperator;

// A presentation in which one is asked what one thinks. It runs by its script and closes with it;
// the visitor may leave at any moment, and is let go whatever fails.
class VirtualCpsView : public UIViewBase, public LandscapeSupportedView {
 public:
  // Constructor and destructor are defined in the source file because the unique_ptr to
  // VirtualCpsOperator needs the complete type there, and this header just declares it.
  VirtualCpsView();
  ~VirtualCpsView() override;

  // It goes on where it was, after what a notice leads to.
  bool IsCachedView() const override { return true; }
  void BeginView() override;
  // Also has to cope with an InitAsync that stopped halfway, so the camera may not exist yet.
  void Format() override;
  Task<> BackButtonActionAsync() override;
  bool TakesWorldTaps() const override { return true; }

  // --- For the script's actions.
  Task<> DisplayMessageAsync(CpsMessage message, CancelToken token) {
    return _cpsMessageController->DisplayMessageAsync(std::move(message), token);
  }
  Task<> HideMessageAsync(CancelToken token) {
    return _cpsMessageController->HideMessageAsync(token);
  }
  Task<> PlayVideoAsync(std::string videoAssetPath, CancelToken token) {
    return _cpsVideoController->PlayAsync(std::move(videoAssetPath), token);
  }
  Task<> WaitForVideoFinishAsync(CancelToken token) {
    return _cpsVideoController->WaitForFinishAsync(token);
  }
  Task<> DisplayImageAsync(std::string imageAssetPath, CancelToken token) {
    return _cpsImageController->DisplayImageAsync(std::move(imageAssetPath), token);
  }
  Task<> HideImageAsync(CancelToken token) { return _cpsImageController->HideImageAsync(token); }
  // The two overloads are told apart by their arguments: items alone go to the list, while a
  // title, a description and carousel items go to the carousel. The awaited result is an item of
  // the matching type.
  Task<CpsSelectionListItem> DisplaySelectionAsync(std::vector<CpsSelectionListItem> items,
                                                   CancelToken token) {
    return _cpsSelectionListController->DisplaySelectionAsync(std::move(items), token);
  }
  Task<CpsSelectionCarouselItem> DisplaySelectionAsync(std::string title, std::string description,
                                                       std::vector<CpsSelectionCarouselItem> items,
                                                       CancelToken token) {
    return _cpsSelectionCarouselController->DisplaySelectionAsync(
        std::move(title), std::move(description), std::move(items), token);
  }
  // Both distributions have the same type, so the compiler won't notice if recent and total are
  // swapped. The result controller gets the master's futures in InitAsync, before a script can
  // call this.
  Task<> ShowAggregateResultAsync(VirtualCpsAggregateResultController::Distributions recent,
                                  VirtualCpsAggregateResultController::Distributions total,
                                  CancelToken token) {
    return _cpsAggregateResultController->ShowAsync(std::move(recent), std::move(total), token);
  }
  // waitForEnd matters when the camera is already active; a first activation is waited for in
  // either case.
  Task<> FocusCameraAsync(std::string targetTag, bool waitForEnd, CancelToken token);
  // Does nothing when the camera isn't active, so a script may call it without having focused
  // first.
  Task<> DeactivateCameraFocus(CancelToken token);
  // None where the place has none of this tag.
  Ref<SceneObject> FindTarget(const std::string& targetTag) const;

 protected:
  void OnCreate() override;
  Task<> InitAsync(CancelToken token);

 private:
  Task<> RunAsync();
  void ShowLog();
  Task<> HideLogAsync();
  void ReleaseCamera();

  // Empty until late in InitAsync. It is built with a reference to this view, so the view owns it.
  std::unique_ptr<VirtualCpsOperator> _operator;
  // Empty until InitAsync creates it; the focus methods and FindTarget use it without a test.
  Ref<VirtualCpsCameraController> _cameraController;
  // Nobody walks away from a seat by a key that was meant for the next line.
  PlayerHold _hold;

  ELEMENT(SceneObject, _contentRoot);
  ELEMENT(VirtualCpsMessageController, _cpsMessageController);
  ELEMENT(VirtualCpsImageController, _cpsImageController);
  ELEMENT(VirtualCpsVideoController, _cpsVideoController);
  ELEMENT(VirtualCpsSelectionListController, _cpsSelectionListController);
  ELEMENT(VirtualCpsSelectionCarouselController, _cpsSelectionCarouselController);
  ELEMENT(VirtualCpsAggregateResultController, _cpsAggregateResultController);
  // Shared by the image and video controllers, which are both given it in OnCreate.
  ELEMENT(VirtualCpsMaximizeController, _cpsMaximizeController);
  ELEMENT(Button, _showLogButton);
  ELEMENT(SceneObject, _logRoot);
  ELEMENT(VirtualCpsMessageLogScrollRect, _cpsMessageLogScrollRect);
  ELEMENT(Button, _hideLogButton);
};

}  // namespace Zorvan
