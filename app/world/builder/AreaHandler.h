#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AreaObjectFactory;
struct MasterRecommendDisplay;
struct MasterTalkTheme;
struct MasterWebviewDisplay;

// Loads one area and unloads it again; in between it tells the scene what the area is like.
class AreaHandler : public std::enable_shared_from_this<AreaHandler> {
 public:
  using Factories = std::vector<Ref<AreaObjectFactory>>;

  virtual ~AreaHandler() = default;

  // None for another kind of area: DataAs<MasterArea>(), DataAs<BuildingRoomWithFloorData>().
  template <class T>
  const T* DataAs() const;

  virtual std::string AreaName() const = 0;
  virtual std::int32_t AreaMotionGroupId() const = 0;
  virtual std::string AreaMotionButtonAssetId() const = 0;
  virtual std::int32_t VoiceMinDistance() const = 0;
  virtual std::int32_t VoiceMaxDistance() const = 0;
  virtual bool LandscapeViewAllowed() const = 0;
  virtual bool UiCameraAllowed() const = 0;
  virtual std::int32_t SpawnPointGroupId() const = 0;
  virtual std::vector<const MasterTalkTheme*> GetTalkThemes() const = 0;
  virtual std::vector<const MasterWebviewDisplay*> GetWebviewDisplays() const = 0;
  virtual std::vector<const MasterRecommendDisplay*> GetRecommendDisplays() const = 0;
  virtual std::string GetBgmKey() const = 0;
  virtual std::string GetAmbientKey() const = 0;

  virtual Task<> LoadAsync(Factories factories, CancelToken token) = 0;
  virtual Task<> UnloadAsync(CancelToken token) = 0;

 protected:
  // All at the same time. When one fails the others are stopped.
  Task<> BuildObjectsAsync(Factories factories, CancelToken token);

 private:
  CancelSource _building;
};

using AreaHandlerPtr = std::shared_ptr<const AreaHandler>;

template <class T>
class AreaHandlerOf : public AreaHandler {
 public:
  explicit AreaHandlerOf(T areaData) : AreaData(std::move(areaData)) {}

  const T AreaData;
};

template <class T>
const T* AreaHandler::DataAs() const {
  const auto* handler = dynamic_cast<const AreaHandlerOf<T>*>(this);
  return handler ? &handler->AreaData : nullptr;
}

}  // namespace Zorvan
