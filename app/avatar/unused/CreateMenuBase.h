#pragma once

#include <any>
#include <vector>

#include "engine/core/Component.h"

namespace Zorvan {

// A page of menus.
class CreateMenuBase : public Component {
 public:
  virtual void Init() {}
  virtual void Show() { SetActive(true); }
  virtual void Hide() { SetActive(false); }
  virtual void SelectReset() {}
  virtual std::vector<std::any> GetData() const { return {std::any()}; }
};

// Marks the panel of the whole-figure preview.
class PreviewMenuController : public Component {};

}  // namespace Zorvan
