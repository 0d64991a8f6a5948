#pragma once

#include <memory>
#include <string>

#include "engine/core/Component.h"

namespace Zorvan {

class RemoteAssetManager;

// On every instance that the manager has made: the instance counts as a user of its template until
// it is handed back, which with automatic release its destruction does.
class RemoteAssetInstanceAutoRelease : public Component {
 public:
  RemoteAssetInstanceAutoRelease(std::weak_ptr<RemoteAssetManager> manager, std::string address,
                                 bool autoRelease)
      : _manager(std::move(manager)), _address(std::move(address)), _autoRelease(autoRelease) {}

  // A second call does nothing.
  void Release();

 protected:
  void OnAppQuitting() override { _autoRelease = false; }
  void OnDestroyed() override;

 private:
  std::weak_ptr<RemoteAssetManager> _manager;
  std::string _address;
  bool _autoRelease;
};

}  // namespace Zorvan
