#pragma once

#include <vector>

#include "app/ui/loading/LoadingPanel.h"

namespace Zorvan {

class ExclusiveLoadingPerformanceController;

// The loading screen of a world or portal that has one of its own: its picture, its gauge, and
// something that moves with the progress.
class ExclusiveLoadingPanel : public LoadingPanel {
 public:
  // For the way in which the screen will lie.
  Task<> SetExclusiveLoading(Box<MasterExclusiveLoading> record, bool isPortrait) override;
  void Hide() override;
  void SetProgress(float progress) override;
  void SetProgressMax() override;

  void SetPortrait() { SetBackgroundSprite(_portraitBackgroundSprite); }
  void SetLandscape() { SetBackgroundSprite(_landscapeBackgroundSprite); }
  void ReleaseAssets();

 private:
  using SpritePtr = std::shared_ptr<const Sprite>;

  Task<SpritePtr> LoadSpriteAsync(std::string key);
  // The asset is a picture, or a template with an animator.
  Task<> InstantiatePerformanceAssetAsync(std::string assetId);
  void SetBackgroundSprite(const SpritePtr& sprite);

  float _smoothedProgress = 0;
  Ref<ExclusiveLoadingPerformanceController> _performanceController;
  SpritePtr _portraitBackgroundSprite;
  SpritePtr _landscapeBackgroundSprite;
  std::vector<std::string> _loadedKeys;

  ELEMENT(Image, _backgroundImage);
  ELEMENT(SceneObject, _performanceRoot);
};

}  // namespace Zorvan
