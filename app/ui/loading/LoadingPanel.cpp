/*
 * Runs the window shown while a scene changes: its texts, its progress bar and a tip that may have
 * a picture. SetTips puts up the text at once and leaves the picture to a task that runs beside
 * it. Hide cancels that task through _imageLoad.
 */
#include "app/ui/loading/LoadingPanel.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAbdlTipController.h"
#include "app/masterdata/controllers/MasterTipsTextController.h"
#include "app/text/LocalizedText.h"
#include "app/ui/UiTexts.h"
#include "engine/assets/AssetError.h"
#include "engine/core/Restart.h"
#include "engine/graphics/Sprite.h"

namespace Zorvan {

namespace {
constexpr float CoverFadeSeconds = 0.3f;
}

void LoadingPanel::OnCreate() {
  _fader->FadeOutDuration = _fader->FadeInDuration = CoverFadeSeconds;
  LocalizedText::Show(_loadingText, Texts::NowLoadingText);
  LocalizedText::Show(_orientationText, Texts::ScreenTurnsText);
  SetLoadingTipsTextActive(false);
  _loadingTipsImage->SetPreserveAspect(true);
  _loadingProgressBar->Fill()->Get<Image>()->SetColor(Color::White());
}

void LoadingPanel::Show(bool isForceOrientationChange) {
  // A virtual call, so a derived panel with its own SetProgress gets the 0 as well.
  SetProgress(0);
  _loadingText->Get<LocalizedText>()->UpdateLanguage();
  _orientationText->Get<LocalizedText>()->UpdateLanguage();
  _loadingWindow->SetActive(true);
  _forceOrientationChanging->SetActive(isForceOrientationChange);
}

void LoadingPanel::Hide() {
  // A picture still on its way has no window to appear in any more.
  _imageLoad.Cancel();
  _loadingWindow->SetActive(false);
  _forceOrientationChanging->SetActive(false);
}

void LoadingPanel::SetTips(std::int32_t id) {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterAbdlTip* tip = master.AbdlTip->GetRecordById(id);
  // An id without a record switches the tip off and ends here, before the text is set.
  SetLoadingTipsTextActive(tip != nullptr);
  if (!tip) return;
  SetLoadingTipsText(master.TipsText->GetTextById(tip->TextId));
  SetTipsImage(id);
}

void LoadingPanel::SetTipsImage(std::int32_t id) {
  // Hidden first, so that each early return below leaves the tip without a picture and not with
  // the one of another tip.
  HideLoadingTipsImage();
  Restart(_imageLoad, {LifeToken()});
  const MasterAbdlTip* tip = MasterDataManager::Current().AbdlTip->GetRecordById(id);
  if (!tip) return;
  const std::string address = MasterAbdlTipExtensions::LocalizedImageAddress(*tip).Str();
  // A picture is no reason for a download that the user has not agreed to.
  AssetLoader& loader = AssetLoader::Current();
  // Goes on only if the loader knows the address and has nothing left to fetch for it; any size
  // above 0 ends here.
  if (!loader.Has(address) || loader.DownloadSize({address}) > 0) return;
  LoadTipsImageAsync(address, _imageLoad.Token()).Forget();
}

Task<> LoadingPanel::LoadTipsImageAsync(std::string address, CancelToken token) {
  std::shared_ptr<Sprite> sprite;
  try {
    // An AssetError leaves sprite null, and the task then ends without showing a picture. Other
    // exceptions pass through.
    sprite = co_await MainSystem::Instance()->RemoteAssets->LoadAssetAsync<Sprite>(address, token);
  } catch (const AssetError&) {
    // The tip reads without it.
  }
  if (!sprite) co_return;
  // Gives back this one load. The local shared pointer still holds the sprite when it is handed to
  // the image below.
  MainSystem::Instance()->RemoteAssets->ReleaseAsset(address);
  SetLoadingTipsImage(sprite);
  ShowLoadingTipsImage();
}

void LoadingPanel::SetLoadingTipsImage(std::shared_ptr<const Sprite> sprite) {
  _loadingTipsImage->SetSprite(std::move(sprite));
}

}  // namespace Zorvan
