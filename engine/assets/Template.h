#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/core/SceneObject.h"

namespace Zorvan {

// How the default template lays out a component's parts.
enum class TemplateForm { Panel, Dialog, Screen, Row };

// A component whose default template is no plain panel says so; its subclasses follow.
struct ITemplateForm {
  virtual TemplateForm GetTemplateForm() const = 0;
};

// Builds objects from templates. A template is authored as a small text file below
// assets/templates, named by its key; where there is none, the parts that the component declares
// are laid out by the rules of the theme.
class Template {
 public:
  // All parts are linked before any hook of the new component runs.
  template <class T>
  static T* Instantiate(std::string_view key, SceneObject* parent) {
    SceneObject* object = Begin(key, parent);
    T* component = object->Add<T>();
    Finish(key, object);
    return component;
  }

  // A copy without authored file gets the default template of its class.
  template <class T>
  static T* Instantiate(SceneObject* parent) {
    return Instantiate<T>(ShortNameOf<T>(), parent);
  }

  static bool IsAuthored(std::string_view key) { return FindText(key).has_value(); }

  // Where authored templates come from besides the app's own files, such as downloaded assets.
  static void AddSource(std::function<std::optional<std::string>(std::string_view key)> source);

  // Lays out and links the parts of all components on an object that is still inactive.
  static void Build(std::string_view key, SceneObject* object);

  // A class's name without namespaces.
  template <class T>
  static std::string ShortNameOf() {
    return ShortName(__PRETTY_FUNCTION__);
  }

 private:
  static SceneObject* Begin(std::string_view key, SceneObject* parent);
  static void Finish(std::string_view key, SceneObject* object);
  static std::optional<std::string> FindText(std::string_view key);
  static std::string ShortName(std::string_view function);
};

}  // namespace Zorvan
