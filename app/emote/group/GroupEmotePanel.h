/*
 * Declares the singleton that maps emote sources to their gauges.
 */
#pragma once

#include <map>
#include <memory>

#include "app/core/SingletonComponent.h"

namespace Zorvan {

class GroupEmoteTimeGuageElement;
class IGroupEmoteSource;

// Keeps a time gauge on each balloon.
class GroupEmotePanel : public SingletonComponent<GroupEmotePanel> {
 public:
  void Register(std::shared_ptr<IGroupEmoteSource> source);
  void Unregister(const std::shared_ptr<IGroupEmoteSource>& source);

 protected:
  void OnLateFrame() override;

 private:
  static constexpr float MaxDistance = 30;

  // The pointer serves as a key; the gauge itself shares ownership of the source, which keeps the
  // address from being used again meanwhile.
  std::map<const IGroupEmoteSource*, Ref<GroupEmoteTimeGuageElement>> _elements;
};

}  // namespace Zorvan
