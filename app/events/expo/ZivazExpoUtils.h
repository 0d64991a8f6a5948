#pragma once

#include <cstdint>

#include "app/core/SceneTransitionManager.h"
#include "app/core/util/TransformPoint.h"
#include "engine/core/Task.h"

namespace Zorvan {

struct MasterArea;
struct MasterExpoTutorialText;
struct MasterStampCard;
struct ZivazExpoTutorialProgressShowResponse;
struct ZivazExpoTutorialProgressShowResponseLocationPoint;

// The Expo for the rest of the app: whether it is open, its stamp card, and the ways into it.
struct ZivazExpoUtils {
  static bool IsExpoOpen();
  // The current scene is the guided tour, which has the Expo's scenery too.
  static bool IsTutorialScene();

  // The card that the binder stands for; 0 and none without one.
  static std::int32_t GetMasterStampCardId();
  static const MasterStampCard* TryGetMasterStampCard();

  // Or home, if there is no way.
  static void GoToExpoArea(GoToOptions options = {});
  // To where the visitor left off, else to the start. Whether there is a way.
  static bool TryGotoExpoTutorialArea(const ZivazExpoTutorialProgressShowResponse& response,
                                      const MasterArea& expoTutorialArea,
                                      GoToOptions options = {});

  static TransformPoint ToTransformPoint(
      const ZivazExpoTutorialProgressShowResponseLocationPoint& locationPoint);
  // Not awaited: the tour goes on whether the city has heard of it or not.
  static Task<> SaveExpoTutorialProgressAsync(const MasterExpoTutorialText& tutorialText,
                                              CancelToken token);
};

}  // namespace Zorvan
