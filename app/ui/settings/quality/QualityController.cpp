/*
 * Fills the quality page with one item for each setting. The items receive references to the
 * settings held by QualityManager, not copies, so a choice made here acts on the same objects that
 * the manager applies again to later scenes.
 */
#include "app/ui/settings/quality/QualityController.h"

#include "app/ui/UiTexts.h"
#include "app/ui/settings/quality/QualityManager.h"
#include "app/ui/settings/quality/QualitySettingItem.h"
#include "engine/assets/Template.h"

namespace Zorvan {

void QualityController::OnCreate() {
  SetUpPage(Texts::QualitySettingText);
  LocalizedText::Show(_messageText, Texts::QualityMessageText);

  // Most settings pass no choices and leave the list empty; FPS and resolution name theirs.
  const auto add = [this](const char* name, QualitySetting& setting,
                          LocalizedText::CatalogueText title, LocalizedText::CatalogueText faq,
                          const std::vector<std::string>& options = {}) {
    auto* item = Template::Instantiate<QualitySettingItem>("Settings/QualitySettingItem", _items);
    // Named after creation, because all items come from the same template and would otherwise be
    // hard to tell apart.
    item->Owner()->SetName(name);
    item->Init(setting, title, faq, options);
  };
  // The items hold on to settings of this manager, so it has to outlive the page.
  QualityManager& quality = QualityManager::Current();
  add("itemFXAA", quality.FXAASetting, Texts::FxaaTitleText, Texts::FxaaFaqText);
  add("itemVisualEffect", quality.VisualEffectSetting, Texts::VisualEffectTitleText,
      Texts::VisualEffectFaqText);
  add("itemHDR", quality.HDRSetting, Texts::HdrTitleText, Texts::HdrFaqText);
  add("itemLipSync", quality.LipSyncSetting, Texts::LipSyncTitleText, Texts::LipSyncFaqText);
  // The choices are literal strings, not catalogue texts like the titles.
  add("itemFPS", quality.FPSSetting, Texts::FpsTitleText, Texts::FpsFaqText, {"30", "60"});
  add("itemResolution", quality.ResolutionSetting, Texts::ResolutionTitleText,
      Texts::ResolutionFaqText, {"Native", "Full HD", "HD", "SD"});
  add("itemSimplify", quality.SimplifySetting, Texts::SimplifyTitleText, Texts::SimplifyFaqText);
}

}  // namespace Zorvan
