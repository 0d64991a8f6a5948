#pragma once

namespace Zorvan::SetUpHooks {

// Whether a class has a member of the name, private ones included: then the name is ambiguous in a
// class that also inherits another such member.
struct Names {
  void Initialize();
  void InitAsync();
};
template <class T>
struct WithNames : T, Names {};

template <class T>
constexpr bool HasInitialize = !requires { &WithNames<T>::Initialize; };
template <class T>
constexpr bool HasInitAsync = !requires { &WithNames<T>::InitAsync; };

}  // namespace Zorvan::SetUpHooks
