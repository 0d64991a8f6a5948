#pragma once

#include "app/realtime/session/LiveServices.h"
#include "engine/core/Cancel.h"

namespace Zorvan {

// A scene that is in the sessions of a live service: ILiveServiceSubscriber<PublicAreaService>.
// Whoever only needs to know that there is one asks for ILiveServiceSubscriber<>.
template <class T = void>
class ILiveServiceSubscriber;

template <>
class ILiveServiceSubscriber<void> {
 public:
  virtual ~ILiveServiceSubscriber() = default;
  virtual ILiveService* LiveService() const = 0;
};

template <class T>
class ILiveServiceSubscriber : public ILiveServiceSubscriber<> {
 public:
  ILiveService* LiveService() const override { return LiveServices::Get<T>(); }
  // Ends the flow that asks while the app is closing.
  T* GetLiveService() const {
    ILiveService* service = LiveService();
    if (!service) throw Canceled();
    return static_cast<T*>(service);
  }
};

}  // namespace Zorvan
