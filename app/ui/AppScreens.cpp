/*
 * Builds the canvases and managers for views, dialogs and touches on the resident object, then
 * serves the core as its way to them. The object itself holds no state: each call looks up the
 * main system and passes the request on. AddTo must therefore have run before the other methods
 * are called.
 */
#include "app/ui/AppScreens.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/core/scene/ViewTransitionShield.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/touch/TouchEffectManager.h"
#include "app/ui/layout/UiLayers.h"
#include "app/ui/views/ViewManager.h"
#include "app/ui/views/ViewTransitionProvider.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

constexpr int LeftButtonTop = 65;

// The canvas follows the UI manager's reference resolution. One without a width is passed over,
// and the canvas keeps what it has.
Canvas* AddCanvas(UIManager& ui, SceneObject* parent, const char* name, int order) {
  Canvas* canvas = Canvas::Create(name, order, parent);
  ui.ReferenceResolutions.Resolution().Subscribe(canvas, [canvas](Vector2 resolution) {
    if (resolution.X > 0) canvas->SetReferenceResolution(resolution);
  });
  return canvas;
}

// The shield component sits on the canvas, its group on the stretched child, so the group acts on
// the dark picture alone.
ViewTransitionShield* AddShield(SceneObject* canvas) {
  SceneObject* cover = CreateUi("ViewShield", canvas);
  RectTransform::Of(cover)->Stretch();
  // It comes over the world, mostly in the evening. A light one would be a flash.
  cover->Add<Image>()->SetColor(Theme::Current().Ink);
  auto* shield = canvas->Add<ViewTransitionShield>();
  shield->Group = cover->Add<CanvasGroup>();
  return shield;
}

}  // namespace

void AppScreens::AddTo(MainSystem& mainSystem) {
  SceneObject* resident = mainSystem.Owner();
  mainSystem.Dialog = resident->Add<DialogManager>();
  // Comes before the canvases, because AddCanvas subscribes to this manager's resolutions.
  auto* ui = resident->Add<UIManager>();
  ui->Dialoger = resident->Add<Dialoger>();
  mainSystem.UIManager = ui;

  const Canvas* views = AddCanvas(*ui, resident, "Views", UiLayers::Views);
  const Canvas* popUps = AddCanvas(*ui, resident, "AdditiveViews", UiLayers::AdditiveViews);
  const Canvas* shield = AddCanvas(*ui, resident, "ViewTransition", UiLayers::ViewShield);
  mainSystem.PopupRoot = popUps->Owner();
  // The view manager takes over the transition provider, and shares the remote assets if there are
  // some; otherwise it gets null.
  mainSystem.ViewManager = std::make_unique<ViewManager>(
      views->Owner(), popUps->Owner(),
      std::make_unique<ViewTransitionProvider>(AddShield(shield->Owner())),
      mainSystem.RemoteAssets ? mainSystem.RemoteAssets->shared_from_this() : nullptr);

  // Comes after the dialog, UI and view managers are set, so they are in place for whatever it
  // looks up in the main system.
  GlobalUIManager::AddTo(mainSystem, views->Owner());
  const Canvas* touches = AddCanvas(*ui, resident, "TouchEffects", UiLayers::TouchEffects);
  ui->TouchEffects = touches->Owner()->Add<TouchEffectManager>();
  mainSystem.Screens = std::make_unique<AppScreens>();
}

// With a dialog open the view manager isn't asked at all and the answer is false. The dialog
// manager gets the key through its own handle.
bool AppScreens::EnterBackButton() {
  const Ref<MainSystem> mainSystem = MainSystem::Instance();
  // A dialog over the screen closes first.
  return !mainSystem->Dialog->IsOpenDialog() && mainSystem->ViewManager->EnterBackButton();
}

std::optional<int> AppScreens::DialogLayer() const {
  return MainSystem::Instance()->Dialog->TopLayer();
}

// The pointers are borrowed from the managers and own nothing.
std::vector<IBackButtonHandle*> AppScreens::BackButtonHandles() {
  const Ref<MainSystem> mainSystem = MainSystem::Instance();
  // From the top down. The views come last: a scene's main view takes the key and does nothing.
  return {mainSystem->Dialog.Get(), &GlobalUIManager::Current(), mainSystem->ViewManager.Get()};
}

// Passes on the view manager's task as it is, so the caller awaits the closing itself.
Task<> AppScreens::CloseViewsAsync(CancelToken token) {
  return MainSystem::Instance()->ViewManager->CloseAllAsync(token);
}

// On the way to the title only DropQuestions is called on the dialogs, otherwise all are closed.
// The shared controls are reset in both cases.
void AppScreens::CloseDialogsAndPanels(bool isToTitle) {
  DialogManager& dialogs = *MainSystem::Instance()->Dialog;
  isToTitle ? dialogs.DropQuestions() : dialogs.CloseDialogAll();
  GlobalUIManager& globalUi = GlobalUIManager::Current();
  // Puts back the place of the left buttons, which a screen may have moved.
  globalUi.SetShareControlLeftButtonTop(LeftButtonTop, LeftButtonTop);
  globalUi.CloseGlobalSideMenu();
  globalUi.CloseAllSharePanels();
}

Task<> AppScreens::RotateAsync() {
  return GlobalUIManager::Current().ScreenRotate();
}

}  // namespace Zorvan
