/*
 * Shows tips as pages while a download runs. The circle and the list get the same number of tips,
 * so one page number fits both. In each frame a swipe or the end of a rest leads to Turn, which
 * picks the page and starts the glide to it.
 */
#include "app/ui/progress/ProgressDialog.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAbdlTipController.h"
#include "app/ui/animation/UiAnimation.h"
#include "app/ui/sound/Se.h"
#include "engine/core/App.h"
#include "engine/core/Wait.h"
#include "engine/input/Input.h"

namespace Zorvan {

ProgressDialog* ProgressDialog::Open(EnumAbdlTipsSceneType sceneType, bool isPriority) {
  DialogOptions options = DefaultOptions();
  options.IsPriority = isPriority;
  return BaseDialog::Open({.SceneType = sceneType}, std::move(options));
}

void ProgressDialog::Initialize(const Argument& argument) {
  PlaySe(Se::Popup);
  std::vector<TipsData> tips;
  for (const MasterAbdlTip* tip :
       MasterDataManager::Current().AbdlTip->GetOpeningRecordsBySceneType(argument.SceneType)) {
    tips.push_back({*tip, static_cast<int>(tips.size())});
  }
  // The total is known only after the first loop, so a second one writes it into each tip.
  for (TipsData& tip : tips) tip.TotalTipsCount = static_cast<int>(tips.size());
  // The count is taken before the next line moves the tips away.
  _selectCircle->Set(0, static_cast<int>(tips.size()));
  _tipsList->Refill(std::move(tips));
  _download->Show(0, 0);
}

// The pages turn by themselves while nobody touches the screen.
void ProgressDialog::OnEachFrame() {
  if (const int pages = _swipe.PagesToTurn()) Turn(pages);
  _restSeconds += App::Current().Time().Delta();
  // A touch starts the rest anew, so the full delay passes after the finger is lifted.
  if (!Input::Current().Touches().empty()) _restSeconds = 0;
  if (_restSeconds < _tipsChangeDelay) return;
  _restSeconds = 0;
  Turn(1);
}

void ProgressDialog::Turn(int pages) {
  const int count = _selectCircle->Count();
  // This also keeps the remainder below from dividing by zero when there are no tips.
  if (count < 2) return;
  // Adding the count keeps a step back from going negative: of 5 pages, 0 - 1 + 5 gives page 4,
  // and one step on from 4 gives 0.
  const int page = (_tipsIndex + pages + count) % count;
  _selectCircle->Select(page);
  ShowTipAsync(page).Forget();
}

Task<> ProgressDialog::ShowTipAsync(int page) {
  // Stores the new page and compares it with the former one. Going round from the last page to the
  // first therefore counts as a way back.
  const bool isBack = page < std::exchange(_tipsIndex, page);
  _tipsList->GlideTo(page);
  // The life token ends the wait when the dialog goes, so the list isn't touched afterwards.
  co_await Delay(0.3, LifeToken());
  // Swings past its place a little.
  co_await UiAnimation::SlideCenterToEdgeHorizontalWithReturnAsync(_tipsList->Owner(), 20, isBack,
                                                                   0.1);
}

Task<> ProgressDialog::CloseDialogAsync() {
  co_await Delay(0.5);
  Close();
}

}  // namespace Zorvan
