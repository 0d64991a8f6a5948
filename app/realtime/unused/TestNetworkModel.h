#pragma once

#include "app/realtime/avatars/NetworkModelBase.h"
#include "app/realtime/unused/SourceGenAttribute.h"

namespace Zorvan {

// A sample: the ways in which a model can tell of a property's changes.
class TestNetworkModel : public NetworkModelBase {
 public:
  REPLICATED(ReplicatedString<16>, networkString);
  REPLICATED(std::int32_t, reactiveProperty);
  REPLICATED(std::int32_t, subject);
  REPLICATED(std::int32_t, ignore);

  // The latest at once, then every notice.
  Stream<std::string>& networkStringObservable() { return networkString.Values(); }
  const std::string& networkStringValue() const { return networkString; }
  // The latest at once, then only values that differ.
  Stream<std::int32_t>& reactivePropertyObservable() { return _reactivePropertyRx; }
  // Only what comes later.
  Stream<std::int32_t>& subjectObservable() { return subject.Changes(); }

 protected:
  void OnCreate() override {
    reactiveProperty.Changes().Subscribe(this, [this](int now) { _reactivePropertyRx.Set(now); });
    ignore.Changes().Subscribe(this, [this] { OnIgnoreChanged(); });
  }

 private:
  void OnIgnoreChanged() { _reactivePropertyRx.Set(reactiveProperty); }

  CompanionRx<std::int32_t, {.RxOption = RxOptions::ReactiveProperty}> _reactivePropertyRx;
};

}  // namespace Zorvan
