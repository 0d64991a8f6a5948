/*
 * Fills the UI managers that already exist with the app's common parts: loading panels, quality
 * handling, shared controls, side menu entries and setting pages. It runs once at start and leaves
 * two subscriptions behind, one that fits the loading canvas to the resolution and one that
 * applies the quality to each loaded scene. The rest is registration by type, with a place and
 * mostly an icon and caption.
 */
#include "app/ui/GlobalUIFeature.h"

#include "app/audio/settings/VolumeController.h"
#include "app/avatar/camera/SideMenuFPPButton.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/ui/UIManager.h"
#include "app/ui/UiTexts.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/HudController.h"
#include "app/ui/global/ScreenRotateButton.h"
#include "app/ui/global/nameplates/NameplatePanel.h"
#include "app/ui/global/nameplates/PlayerNameSwitcher.h"
#include "app/ui/layout/UiLayers.h"
#include "app/ui/loading/ExclusiveLoadingPanel.h"
#include "app/ui/settings/LocalizationController.h"
#include "app/ui/settings/SettingExtensions.h"
#include "app/ui/settings/account/NFTLinkageController.h"
#include "app/ui/settings/history/BillingHistoryScrollController.h"
#include "app/ui/settings/playing/PlayingPanelController.h"
#include "app/ui/settings/quality/QualityController.h"
#include "app/ui/settings/quality/QualityManager.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"
#include "app/ui/sidemenu/entries/SideMenuDressUpButton.h"
#include "app/ui/sidemenu/entries/SideMenuManagementButton.h"
#include "app/ui/sidemenu/entries/SideMenuSettingButton.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

namespace {

// As many as a full area has people.
constexpr int MostNameplates = 100;

void AddLoadingPanels(MainSystem& mainSystem) {
  // Stands under the resident object, on the layer of the scene fade, apart from the canvases of
  // the views. It also follows a resolution of its own, the one for fades.
  auto* canvas = Canvas::Create("Loading", UiLayers::SceneFade, mainSystem.Owner());
  mainSystem.UIManager->ReferenceResolutions.FadeCanvasResolution().SubscribeChanges(
      canvas, [canvas](Vector2 resolution) { canvas->SetReferenceResolution(resolution); });
  auto* standard = Template::Instantiate<LoadingPanel>(canvas->Owner());
  auto* exclusive = Template::Instantiate<ExclusiveLoadingPanel>(canvas->Owner());
  // Only the standard panel is left as its template made it; the exclusive one waits hidden. Both
  // go to the scene transition together.
  exclusive->SetActive(false);
  mainSystem.SceneTransition->SetLoadingPanels(standard, exclusive);
}

void AddQuality(MainSystem& mainSystem) {
  // The manager is stored in the main system before Init runs. The handler below looks up the
  // current manager at each scene load and holds no pointer to it.
  mainSystem.QualityManager = std::make_unique<QualityManager>();
  mainSystem.QualityManager->Init();
  // Many scenes make their camera while they initialise.
  mainSystem.SceneTransition->OnSceneMainBaseLoaded.Subscribe(
      &mainSystem, [] { QualityManager::Current().ApplyToScene(); });
}

void AddControls(GlobalUIManager& ui) {
  // Reaches into the nameplate panel of the manager, so that panel must exist before the controls
  // are added.
  ui.NameplatePanel()->MaxCount = MostNameplates;
  // The HUD has a free place, while the three buttons after it share the left side. Each is
  // registered under its own control type.
  ui.AddControl<HudController>(ControlType::HUD, ControlPlace::Free);
  ui.AddControl<PlayerNameSwitcher>(ControlType::NameSwitcher, ControlPlace::Left);
  ui.AddControl<SideMenuFPPButton>(ControlType::FPPCamera, ControlPlace::Left);
  ui.AddControl<ScreenRotateButton>(ControlType::Landscape, ControlPlace::Left);

  GlobalSideMenuPanel& menu = ui.SideMenu();
  // The places rise from 80 over 150 to 160. The gaps leave numbers free for entries that are
  // added elsewhere.
  menu.AddEntry<SideMenuDressUpButton>(
      {.Icon = "shirt", .Caption = Texts::DressUpText, .Place = 80});
  menu.AddEntry<SideMenuManagementButton>(
      {.Icon = "sliders", .Caption = Texts::ManagementButtonText, .Place = 150});
  menu.AddEntry<SideMenuSettingButton>(
      {.Icon = "gear", .Caption = Texts::SettingButtonText, .Place = 160});
}

void AddSettingPages() {
  using enum SettingSection;
  SettingExtensions& settings = SettingExtensions::Current();
  // A page names its section, a number, its button, an icon and a caption. The numbers run 10, 20,
  // 30 in General and begin again at 10 in Top and in Account, so the same number in two sections
  // is no clash.
  settings.AddPage<QualityController>(
      {General, 10, "qualityButton", "gauge", Texts::QualitySettingText});
  settings.AddPage<VolumeController>(
      {General, 20, "volumeButton", "speaker", Texts::VolumeSettingText});
  settings.AddPage<LocalizationController>(
      {General, 30, "langSettingButton", "globe", Texts::LanguageSettingText});
  settings.AddPage<PlayingPanelController>({Top, 10, "playingButton", "book", Texts::PlayingText});
  settings.AddPage<BillingHistoryScrollController>(
      {Account, 10, "purchaseHistoryButton", "receipt", Texts::PurchaseHistoryText});
  // Gets no description here, unlike the pages above.
  settings.AddPage<NFTLinkageController>();
}

}  // namespace

// The UI manager, the scene transition and the global UI manager are all dereferenced here and
// must be set before. AppScreens::AddTo provides the UI manager. The setting pages go through
// their own current instance and need nothing from the main system.
void AddGlobalUIFeature(MainSystem& mainSystem) {
  AddLoadingPanels(mainSystem);
  AddQuality(mainSystem);
  AddControls(*mainSystem.GlobalUIManager);
  AddSettingPages();
}

}  // namespace Zorvan
