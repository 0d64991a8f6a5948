#pragma once

#include "engine/core/Component.h"
#include "engine/core/Tween.h"

namespace Zorvan {

class CanvasGroup;

// A panel that fades in and out, in real time.
class KindUi : public Component {
 public:
  enum class HideType { None, Disable, Destroy };

  double Duration = 0.2;
  // What becomes of the panel when it has faded out.
  HideType WhenHidden = HideType::Disable;

  void Show();
  void Hide();

 protected:
  void OnCreate() override;
  void OnEnabled() override { Show(); }
  void OnDisabled() override { _fade.Stop(); }

 private:
  void FadeTo(float alpha, std::function<void()> onCompleted);

  Ref<CanvasGroup> _group;
  Tween _fade;
};

}  // namespace Zorvan
