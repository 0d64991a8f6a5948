#pragma once

#include <functional>
#include <memory>
#include <typeindex>

#include "app/realtime/session/ILiveService.h"

namespace Zorvan {

// The live services of the app, one of each class. A feature names its own once, in its function:
//   LiveServices::Register<PublicAreaService>();
class LiveServices {
 public:
  // It is made with the session manager, or at once when that is there already.
  template <class T>
  static void Register() {
    Register(typeid(T), [] { return std::make_unique<T>(); });
  }
  // None for a class that is not registered.
  template <class T>
  static T* Get() {
    return static_cast<T*>(Find(typeid(T)));
  }

  static void Initialize(ILiveSessionManager& manager);
  static void CleanUp();

 private:
  static void Register(std::type_index type, std::function<std::unique_ptr<ILiveService>()> make);
  static ILiveService* Find(std::type_index type);
};

}  // namespace Zorvan
