#pragma once

#include <string>
#include <utility>

#include "engine/core/SceneObject.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

// A control made of several parts. On a bare object it builds those that it lacks, in the theme's
// look and size, so that every control can be used at once; authored parts stay as they are.
class Widget : public Component {
 public:
  virtual void BuildParts() {}
};

// A control of any kind, ready for use.
template <class T>
T* CreateWidget(std::string name, SceneObject* parent) {
  T* widget = CreateUi(std::move(name), parent)->template Add<T>();
  widget->BuildParts();
  return widget;
}

}  // namespace Zorvan
