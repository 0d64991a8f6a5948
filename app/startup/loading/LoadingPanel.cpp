/*
 * Fills, shows and hides the loading window. Show resets the bar and picks a tip before the window
 * becomes active, so that nothing of the last change is seen in it, and Hide takes the orientation
 * notice away together with the window.
 */
#include "app/startup/loading/LoadingPanel.h"

#include <random>

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAbdlTipController.h"
#include "app/masterdata/controllers/MasterTipsTextController.h"
#include "engine/core/App.h"

namespace Zorvan {

void LoadingPanel::Show(bool isForceOrientationChange) {
  SetProgress(0);
  ShowTip();
  _loadingWindow->SetActive(true);
  _forceOrientationChanging->SetActive(isForceOrientationChange);
}

void LoadingPanel::Hide() {
  _loadingWindow->SetActive(false);
  _forceOrientationChanging->SetActive(false);
}

// One of the tips that the downloads show.
void LoadingPanel::ShowTip() {
  const MasterDataManager& master = MasterDataManager::Current();
  // Tips whose text is not found are dropped here, so that the draw below picks among usable texts
  // only.
  std::vector<const MasterTipsText*> texts;
  for (const MasterAbdlTip* tip :
       master.AbdlTip->GetOpeningRecordsBySceneType(EnumAbdlTipsSceneType::ADD_DL)) {
    if (const MasterTipsText* text = master.TipsText->GetRecordById(tip->TextId)) {
      texts.push_back(text);
    }
  }
  _loadingTipsText->SetActive(!texts.empty());
  // Has to come before the draw, since size() - 1 would wrap to a huge number for an empty list.
  if (texts.empty()) return;
  // Both bounds are included: 4 texts give an index from 0 to 3.
  std::uniform_int_distribution<std::size_t> any(0, texts.size() - 1);
  const MasterTipsText& text = *texts[any(App::Current().Random())];
  _loadingTipsText->SetText(Localized(text.Japanese, text.English));
}

}  // namespace Zorvan
