/*
 * Runs the move menu: builds its lists, loads them and turns a tapped row into a warp. A tap locks
 * the rows, refreshes the event inventory if the row is an event, and gives the Expo tutorial
 * screen the first say; an ordinary warp is tried only if that began no move. The rows are
 * unlocked when the attempt ends without a move, and also when a dialog closes.
 */
#include "app/world/move/menu/MoveMenuView.h"

#include "app/api/facade/NetworkClientInventory.h"
#include "app/text/LocalizedText.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/lists/ScrollReloader.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/world/WorldTexts.h"
#include "app/world/move/menu/MoveMenuLandscapeController.h"
#include "app/world/move/menu/MoveScrollController.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "engine/core/AtEnd.h"

namespace Zorvan {

void MoveMenuView::OnCreate() {
  UIViewBase::OnCreate();
  LocalizedText::Show(_titleText, Texts::MoveText);
  // Has to precede the listeners below, as it sets _moveScrollController.
  BuildLists();
  _moveScrollController->OnSelectCityScrollItem().AddListener(
      [this](const CityMoveScrollData& city) {
        OnSelectMoveScroll(city.SpawnPointId, false).Forget();
      });
  _moveScrollController->OnSelectRecommendScrollItem().AddListener(
      [this](const RecommendMoveScrollData& pickUp) {
        const bool isEvent = pickUp.TargetType == RecommendMoveTargetType::SpecialEvent;
        OnSelectMoveScroll(pickUp.SpawnPointId, isEvent).Forget();
      });
  _nestedScrollRect->Owner()->Add<ScrollReloader>()->OnReload.AddListener(
      [this] { _moveScrollController->ReloadAll(); });
  // Such as the question before a download, after a no.
  dialogManager().CloseObservable().Subscribe(
      this, [this] { _moveScrollController->SetScrollItemButtonEnable(true); });
}

// The two share one template.
void MoveMenuView::BuildLists() {
  _moveScrollController = _lists->Add<MoveScrollController>();
  _lists->Add<MoveMenuLandscapeController>();
  Template::Build("Move/Lists", _lists);
  _lists->SetActive(true);
}

Task<> MoveMenuView::InitAsync(CancelToken) {
  _moveScrollController->ReloadAll();
  co_return;
}

// After a move that has begun the rows stay deaf until the scene changes.
Task<> MoveMenuView::OnSelectMoveScroll(std::int32_t spawnPointId, bool needsTickets) {
  bool isMoving = false;
  // Runs however the coroutine ends. It holds its own Ref to the lists and tests it, because the
  // view may be gone by then, and isMoving is declared first so that it is still alive here.
  const AtEnd done([&isMoving, lists = _moveScrollController] {
    if (lists && !isMoving) lists->SetScrollItemButtonEnable(true);
  });
  // Locked before the first wait, so a second tap cannot start another move meanwhile.
  _moveScrollController->SetScrollItemButtonEnable(false);
  if (needsTickets)
    co_await NetworkClientInventory::Current().RequestUpdateCharacterSpecialEventInventory(
        RequestLevel::Block, LifeToken());
  isMoving = co_await SharedScreen<ExpoTutorialParam>::OpenAsync({spawnPointId});
  // Somebody may have been taken elsewhere meanwhile.
  if (!isMoving && !IsDestroyed()) isMoving = TryMove(spawnPointId);
}

bool MoveMenuView::TryMove(std::int32_t spawnPointId) {
  const auto warp = WarpParamsBuilder::TryBuildWarpParam(spawnPointId);
  if (warp) warp->Go();
  // False when no warp could be built for the spawn point, which makes the caller's guard unlock
  // the rows.
  return warp.has_value();
}

}  // namespace Zorvan
