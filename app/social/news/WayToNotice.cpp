/*
 * Shows a button that warps the user to a spawn point, and wires up its tap. Whether the way is
 * open is decided twice: when the button is set up, and again in GoTo, since things may have
 * changed by the time of the tap.
 */
#include "app/social/news/WayToNotice.h"

#include "app/core/MainSystem.h"
#include "app/core/scene/OutsideSceneBase.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/sound/Se.h"
#include "app/world/move/menu/MoveUtil.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "engine/core/SceneManager.h"
#include "engine/ui/Button.h"

namespace Zorvan {

namespace {

bool CanGoTo(std::int32_t spawnPointId) {
  return !App::Current().Scenes().FindFirst<OutsideSceneBase>() &&
         WarpParamsBuilder::TryBuildWarpParam(spawnPointId);
}

void GoTo(std::int32_t spawnPointId) {
  MainSystem::Instance()->Dialog->CloseDialogAll();
  // Checked after the dialogs are closed, so these are gone even if the area turns out to be
  // refused.
  if (RefuseClosedArea(spawnPointId)) return;
  if (const auto warp = WarpParamsBuilder::TryBuildWarpParam(spawnPointId)) warp->Go();
}

}  // namespace

void ShowWayToNotice(Button& button, std::optional<std::int32_t> spawnPointId) {
  button.SetActive(spawnPointId && CanGoTo(*spawnPointId));
  LocalizedText::Show(button.Label(), Texts::MoveDoText);
  if (spawnPointId) {
    button.AddClickWithAnimation([place = *spawnPointId] { GoTo(place); }, Se::Ok);
  }
}

}  // namespace Zorvan
