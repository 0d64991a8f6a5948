#pragma once

#include <cstdint>
#include <type_traits>

#include "engine/core/Stream.h"

namespace Zorvan {

// How a stream beside a networked property tells of it.
enum class RxOptions : std::int32_t {
  Subject = 0,          // only what comes later
  BehaviorSubject = 1,  // the latest at once, then every notice
  ReactiveProperty = 2  // the latest at once, then only values that differ
};

// What a model says of a property; one that is ignored gets no stream.
struct SourceGenAttribute {
  bool Ignore = false;
  RxOptions RxOption = RxOptions::BehaviorSubject;
};

// Before the first notice the latest is the type's own value, such as an empty text.
template <class T>
struct BehaviorSubject : ReplaySubject<T> {
  BehaviorSubject() { this->Publish(T()); }
};

//   CompanionRx<int, {.RxOption = RxOptions::ReactiveProperty}> _scoreRx;
template <class T, SourceGenAttribute Mark = {}>
requires(!Mark.Ignore) using CompanionRx =
    std::conditional_t<Mark.RxOption == RxOptions::Subject, Subject<T>,
                       std::conditional_t<Mark.RxOption == RxOptions::BehaviorSubject,
                                          BehaviorSubject<T>, ObservableValue<T>>>;

}  // namespace Zorvan
