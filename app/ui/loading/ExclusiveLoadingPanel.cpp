/*
 * Dresses the loading screen with the pictures and the moving part that a master record names,
 * loaded one after the other. Each loaded sprite's key is noted in _loadedKeys, so that
 * ReleaseAssets can give it back, while the moving part is released through its owner. Progress is
 * smoothed here and then goes both to the base class's bar and to the moving part.
 */
#include "app/ui/loading/ExclusiveLoadingPanel.h"

#include <algorithm>

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/controllers/MasterExclusiveLoadingController.h"
#include "app/ui/loading/ExclusiveLoadingPerformanceController.h"
#include "engine/core/App.h"
#include "engine/graphics/Sprite.h"
#include "engine/ui/AspectRatioFitter.h"

namespace Zorvan {

namespace {

RemoteAssetManager& Assets() {
  return *MainSystem::Instance()->RemoteAssets;
}

}  // namespace

Task<> ExclusiveLoadingPanel::SetExclusiveLoading(Box<MasterExclusiveLoading> record,
                                                  bool isPortrait) {
  ReleaseAssets();
  // The smoothing starts again from 0, or a new screen would begin where the last one stopped.
  _smoothedProgress = 0;
  co_await InstantiatePerformanceAssetAsync(record->PerformanceAssetId.Str());
  _portraitBackgroundSprite = co_await LoadSpriteAsync(record->PortraitBackgroundAssetId.Str());
  _landscapeBackgroundSprite = co_await LoadSpriteAsync(record->LandscapeBackgroundAssetId.Str());
  const SpritePtr gauge = co_await LoadSpriteAsync(record->LoadingAssetId.Str());

  isPortrait ? SetPortrait() : SetLandscape();
  // Without a gauge picture of its own the record gets no bar at all.
  SetProgressBarVisible(gauge != nullptr);
  _loadingProgressBar->Fill()->Get<Image>()->SetSprite(gauge);
}

Task<ExclusiveLoadingPanel::SpritePtr> ExclusiveLoadingPanel::LoadSpriteAsync(std::string key) {
  if (key.empty()) co_return nullptr;
  const SpritePtr sprite = co_await Assets().LoadAssetAsync<Sprite>(key, LifeToken());
  // One entry for each load that gave a sprite: a key used for both backgrounds is noted twice and
  // so released twice.
  if (sprite) _loadedKeys.push_back(key);
  co_return sprite;
}

Task<> ExclusiveLoadingPanel::InstantiatePerformanceAssetAsync(std::string assetId) {
  if (assetId.empty()) co_return;
  // The ending decides: a name with .png becomes an image that crosses the screen, and everything
  // else is instantiated as an object of its own.
  if (assetId.ends_with(".png")) {
    const SpritePtr sprite = co_await LoadSpriteAsync(assetId);
    if (!sprite) co_return;
    auto* image = CreateUi("Performance", _performanceRoot)->Add<Image>();
    image->SetSprite(sprite);
    image->SetNativeSize();
    _performanceController = image->Owner()->Add<ImageExclusiveLoadingPerformanceController>();
  } else {
    const Ref<SceneObject> object =
        co_await Assets().InstantiateAsync(assetId, _performanceRoot, LifeToken());
    _performanceController = object->GetOrAdd<AnimationExclusiveLoadingPerformanceController>();
  }
  _performanceController->Initialize();
}

// It covers the screen whatever its shape, also while that turns.
void ExclusiveLoadingPanel::SetBackgroundSprite(const SpritePtr& sprite) {
  _backgroundImage->SetSprite(sprite);
  _backgroundImage->SetEnabled(sprite != nullptr);
  if (!sprite) return;
  auto* fitter = _backgroundImage->Owner()->GetOrAdd<AspectRatioFitter>();
  fitter->Mode = AspectMode::EnvelopeParent;
  // Width divided by height: a sprite of 1920 by 1080 gives about 1.78.
  fitter->Ratio = sprite->NativeSize().X / sprite->NativeSize().Y;
}

void ExclusiveLoadingPanel::SetProgress(float progress) {
  // Goes the part of the remaining way that the frame time in seconds gives: with 0.02 and a goal
  // of 1, it gets from 0 to 0.02 and then to 0.0396. The clamp keeps a frame of more than a second
  // from overshooting the goal.
  _smoothedProgress +=
      (progress - _smoothedProgress) * std::clamp(App::Current().Time().Delta(), 0.f, 1.f);
  LoadingPanel::SetProgress(_smoothedProgress);
  if (_performanceController) _performanceController->SetProgress(_smoothedProgress);
}

// Passes by the smoothing, which on its own only draws near its goal. _smoothedProgress keeps its
// value.
void ExclusiveLoadingPanel::SetProgressMax() {
  LoadingPanel::SetProgressMax();
  if (_performanceController) _performanceController->SetProgressMax();
}

void ExclusiveLoadingPanel::Hide() {
  LoadingPanel::Hide();
  ReleaseAssets();
}

void ExclusiveLoadingPanel::ReleaseAssets() {
  if (_performanceController) RemoteAssetManager::ReleaseInstance(_performanceController->Owner());
  _portraitBackgroundSprite = _landscapeBackgroundSprite = nullptr;
  // The background and, below, the gauge let go of their sprites before the keys are given back.
  SetBackgroundSprite(nullptr);
  _loadingProgressBar->Fill()->Get<Image>()->SetSprite(nullptr);
  // The exchange empties the list before the loop, so a second call releases no key again.
  for (const std::string& key : std::exchange(_loadedKeys, {})) Assets().ReleaseAsset(key);
}

}  // namespace Zorvan
