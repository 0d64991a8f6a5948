#pragma once

#include <optional>

#include "app/world/areas/AreaArrivalParams.h"

namespace Zorvan {

// What the scene "ExpoTutorial" is entered with.
struct ExpoTutorialSceneParams : AreaArrivalParams {
  static constexpr const char* SceneName = "ExpoTutorial";

  ExpoTutorialSceneParams(Box<Zorvan::MasterArea> masterArea, TransformPoint spawnPoint,
                          std::optional<std::int32_t> masterExpoTutorialTextId, bool isReplay)
      : AreaArrivalParams(std::move(masterArea), spawnPoint),
        MasterExpoTutorialTextId(masterExpoTutorialTextId),
        IsReplay(isReplay) {}

  bool IsForceLandscapeScene() const override { return true; }

  // The text at which the visitor left off; none for those who begin.
  const std::optional<std::int32_t> MasterExpoTutorialTextId;
  const bool IsReplay;
};

}  // namespace Zorvan
