/*
 * Declares a list item for area motions together with the data it is filled with, a shared
 * controller and a callback for the click.
 */
#pragma once

#include <memory>

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/assets/Element.h"
#include "engine/core/Callback.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class AreaMotionController;

struct AreaMotionScrollData {
  std::shared_ptr<AreaMotionController> Controller;
  Callback<void()> OnClick;

  // The controllers are compared by address, so two of them for the same motion make the data
  // unequal.
  bool operator==(const AreaMotionScrollData&) const = default;
};

class AreaMotionScrollItem : public ScrollItemBase<AreaMotionScrollData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const AreaMotionScrollData& data) override;

 private:
  Task<> PlayAsync(AreaMotionScrollData data);

  ELEMENT(Button, _button);
  ELEMENT(Image, _icon);
  ELEMENT(Text, _motionName);
};

}  // namespace Zorvan
