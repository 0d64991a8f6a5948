#pragma once

#include <memory>

#include "app/events/aquarium/FishDataList.h"
#include "engine/assets/Element.h"
#include "engine/core/Tween.h"
#include "engine/render/Camera.h"
#include "engine/render/WorldCanvas.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class FishBase;

// A fish's label in the world. It fades in and out without being painted anew.
class FishInfoPresenterBase : public Component {
 public:
  // Every frame, from its fish.
  virtual void UpdateAppearance(const FishBase& target) = 0;
  virtual void SetData(std::shared_ptr<const FishData> data) = 0;

  // In place of the main camera.
  void SetCamera(Camera* camera) { _camera = camera; }
  // Whether the label is in use at all.
  void SetEnable(bool isEnabled);
  bool IsEnable() const { return _isEnable; }
  void SetAppear(bool appears);
  bool IsAppear() const { return _isAppear; }

 protected:
  void OnCreate() override { SetAlpha(*_disAppearAlpha); }
  void OnFirstFrame() override { SetAppear(false); }

  Camera* Viewer() const;
  // From so far its texts look as large as those of the screen.
  float MetresOfScreenSize(const Camera& viewer) const;
  // The text follows the user's language.
  static void Show(Text* label, std::function<std::string()> text);

  ELEMENT(Text, _nameLabel);
  // The part that is placed or turned.
  ELEMENT(SceneObject, _anchorTrans);
  ELEMENT(WorldCanvas, _canvas);
  TUNED(float, _appearAlpha, 0.5f);
  TUNED(float, _disAppearAlpha, 0);

 private:
  void SetAlpha(float alpha);

  Ref<Camera> _camera;
  Tween _fade;
  float _alpha = 0;
  bool _isAppear = true;
  bool _isEnable = true;
};

}  // namespace Zorvan
