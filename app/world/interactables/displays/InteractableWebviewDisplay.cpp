/*
 * Shows a localized thumbnail on a board's faces and opens a localized page when the player uses
 * it. Initialize sets the data and has Display run on a change of language; _loadedKey names the
 * one texture the board holds, which Release gives back when another replaces it or the board is
 * destroyed.
 */
#include "app/world/interactables/displays/InteractableWebviewDisplay.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/device/InAppBrowser.h"
#include "app/masterdata/controllers/MasterWebviewDisplayAssetController.h"
#include "app/masterdata/controllers/MasterWebviewDisplayController.h"
#include "app/text/UserLanguage.h"
#include "engine/core/Restart.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Platform.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

void InteractableWebviewDisplay::AddKind() {
  InteractableObject::AddKind<InteractableWebviewDisplay>("InteractableWebviewDisplay")
      .Field("imageRenderer", &InteractableWebviewDisplay::_imageRenderer);
}

void InteractableWebviewDisplay::Initialize(const MasterWebviewDisplay& data) {
  // Only the address is kept, so the data has to outlive the board.
  _displayData = &data;
  UserLanguage().Subscribe(this, [this] { Display().Forget(); });
}

const MasterWebviewDisplayAsset* InteractableWebviewDisplay::Asset() const {
  // Null before Initialize too, which is why the callers check it first.
  return _displayData ? MasterWebviewDisplayExtensions::GetAsset(*_displayData) : nullptr;
}

Task<> InteractableWebviewDisplay::Display() {
  // Restarted even if nothing needs loading: when the language goes from A to B and back, the key
  // for A is still loaded, but the load for B has to be canceled.
  const CancelToken token = Restart(_loading, {LifeToken()});
  if (!Asset()) co_return;
  const std::string key = MasterWebviewDisplayAssetExtensions::LocalizedThumbnailAssetId(*Asset());
  if (key.empty() || key == _loadedKey) co_return;
  const auto picture = co_await assets().LoadAssetAsync<Texture>(key);
  if (!picture) co_return;
  // The load has succeeded all the same, so its asset must be given back here; _loadedKey never
  // gets to name it.
  if (token.IsCanceled()) co_return assets().ReleaseAsset(key);
  // Before the new key is stored, as Release goes by the old one.
  Release();
  _loadedKey = key;
  for (const Ref<Renderer>& face : _imageRenderer) {
    face->OwnMaterial()->SetMainTexture(picture);
    face->OwnMaterial()->SetTexture("_EmissionMap", picture);
    face->OwnMaterial()->SetMainColor(Color::White());
  }
}

std::string InteractableWebviewDisplay::ConfirmMessage() const {
  if (!Asset()) return {};
  return MasterWebviewDisplayAssetExtensions::LocalizedInteractText(*Asset());
}

Task<> InteractableWebviewDisplay::InteractInternalAsync(Ref<CharacterBase> character,
                                                         CancelToken token) {
  if (!character->IsUserControl() || !Asset()) co_return;
  const std::string url = MasterWebviewDisplayAssetExtensions::LocalizedWebviewUrl(*Asset());
  // BROWSER leaves for the device's browser, WEBVIEW stays in the app, and another link type opens
  // nothing.
  if (_displayData->LinkType == EnumWebViewDisplayLinkType::BROWSER)
    Platform::Current().Device().Browser->Open(url);
  if (_displayData->LinkType == EnumWebViewDisplayLinkType::WEBVIEW) InAppBrowser::Show(url);
}

void InteractableWebviewDisplay::OnDestroyed() {
  InteractableObject::OnDestroyed();
  Release();
}

void InteractableWebviewDisplay::Release() {
  // At the end of the app the board may go after MainSystem, and then nothing is released.
  if (!_loadedKey.empty() && MainSystem::IsInstance()) assets().ReleaseAsset(_loadedKey);
}

}  // namespace Zorvan
