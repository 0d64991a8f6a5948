#pragma once

#include <string>
#include <type_traits>

#include "app/core/SceneMainBase.h"
#include "engine/assets/Template.h"

namespace Zorvan {

class ViewBase;

// Base classes that mark views, together with EmptyTransitionView:
// the view may take its own place when the screen turns,
struct RotatableView {
  virtual ~RotatableView() = default;
};
// and it has a second template for landscape.
struct LandscapeSupportedView : RotatableView {};
// While such a view is on top, links and notifications lead nowhere.
struct DeeplinkRejectingView {};

// Which view it is: the exact class, not one derived from it.
class ViewClass {
 public:
  ViewClass() = default;
  template <class T>
  static ViewClass Of() {
    static const Info info{
        .Name = Template::ShortNameOf<T>(),
        .IsRotatable = std::is_base_of_v<RotatableView, T>,
        .IsLandscapeSupported = std::is_base_of_v<LandscapeSupportedView, T>,
        .HasEmptyTransition = std::is_base_of_v<EmptyTransitionView, T>,
        .RejectsDeeplinks = std::is_base_of_v<DeeplinkRejectingView, T>,
        .Instantiate = [](std::string_view key, SceneObject* parent) -> ViewBase* {
          return Template::Instantiate<T>(key, parent);
        }};
    return ViewClass(&info);
  }

  const std::string& Name() const { return _info->Name; }
  bool IsRotatable() const { return _info->IsRotatable; }
  bool HasEmptyTransition() const { return _info->HasEmptyTransition; }
  DeeplinkNavigationAllowable Allowable() const {
    return _info->RejectsDeeplinks ? DeeplinkNavigationAllowable::Reject
                                   : DeeplinkNavigationAllowable::Allow;
  }
  // "View/ShopView", or "View/LandscapeShopView" while the screen lies and there is one.
  std::string TemplateKey() const;
  ViewBase* Instantiate(SceneObject* parent) const { return Instantiate(TemplateKey(), parent); }
  ViewBase* Instantiate(std::string_view key, SceneObject* parent) const {
    return _info->Instantiate(key, parent);
  }

  explicit operator bool() const { return _info != nullptr; }
  bool operator==(const ViewClass&) const = default;

 private:
  struct Info {
    std::string Name;
    bool IsRotatable;
    bool IsLandscapeSupported;
    bool HasEmptyTransition;
    bool RejectsDeeplinks;
    ViewBase* (*Instantiate)(std::string_view key, SceneObject* parent);
  };
  explicit ViewClass(const Info* info) : _info(info) {}

  const Info* _info = nullptr;
};

}  // namespace Zorvan
