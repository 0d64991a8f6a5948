#pragma once

#include "app/avatar/camera/CameraViewController.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// A view that a feature brings along, such as the selfie camera. Its owner registers it with the
// manager and asks for the camera; the manager decides.
class CustomViewCameraController : public CameraViewController {
 public:
  using Request = Ref<CustomViewCameraController>;

  void RequestActivate() { _requestActivate.Publish(this); }
  void RequestDeactivate() { _requestDeactivate.Publish(this); }
  Stream<Request>& RequestActivateObservable() { return _requestActivate; }
  Stream<Request>& RequestDeactivateObservable() { return _requestDeactivate; }

  bool IsActivated() const { return _isActivated.Value(); }
  ObservableValue<bool>& IsActivatedObservable() { return _isActivated; }

  CharacterCameraMode TargetMode() const override { return CharacterCameraMode::Custom; }
  void SetActivate(bool isActivate) override {
    if (isActivate == IsActivated()) return;
    _isActivated.Set(isActivate);
    OnActivateChanged(isActivate);
  }

 protected:
  virtual void OnActivateChanged(bool isActivate) = 0;
  void OnDestroyed() override {
    _requestActivate.Complete();
    _requestDeactivate.Complete();
  }

 private:
  Subject<Request> _requestActivate;
  Subject<Request> _requestDeactivate;
  ObservableValue<bool> _isActivated;
};

}  // namespace Zorvan
