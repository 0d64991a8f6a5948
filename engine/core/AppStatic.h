#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "engine/core/App.h"

namespace Zorvan {

std::size_t NextStaticIndex();

// A variable that every running app has its own copy of, made at its first use:
//   static inline AppStatic<int> _opened;
//   static inline AppStatic<Settings> _settings{[] { return Settings::Load(); }};
template <class T>
class AppStatic {
 public:
  AppStatic() : _index(NextStaticIndex()) {}
  explicit AppStatic(std::function<T()> make) : _index(NextStaticIndex()), _make(std::move(make)) {}
  AppStatic(const AppStatic&) = delete;

  T& operator*() const { return Get(); }
  T* operator->() const { return &Get(); }

  T& Get() const {
    App& app = App::Current();
    if (void* made = app.FindStatic(_index)) return *static_cast<T*>(made);
    const std::shared_ptr<T> made(_make ? new T(_make()) : new T());
    app.AddStatic(_index, made);
    return *made;
  }

 private:
  std::size_t _index;
  std::function<T()> _make;
};

}  // namespace Zorvan
