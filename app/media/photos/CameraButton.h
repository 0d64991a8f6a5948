#pragma once

#include "app/ui/global/RoundControl.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// Opens the camera. It rests while the album of one that has just closed is still being read.
class CameraButton : public RoundControl {
 public:
  // The taps that opened the camera.
  Stream<Unit>& ClickedObservable() { return _clickedSubject; }

  Task<> OnClickInternal() override;
  void SetInteractable(bool isInteractable) override;
  void SetCurrentArea(const std::string& name, std::int32_t) override { _areaName = name; }

 protected:
  void OnCreate() override;
  void OnEachFrame() override { Follow(); }
  void OnDestroyed() override { _clickedSubject.Complete(); }

 private:
  void Follow();

  std::string _areaName;
  // What the others want of it.
  bool _isWanted = true;
  Subject<> _clickedSubject;
};

}  // namespace Zorvan
