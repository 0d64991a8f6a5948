/*
 * Makes the large mode buttons from a template and fills them from a Look. The button for the
 * recordings is the general one with a fixed look and action, so that pages can share it.
 */
#include "app/karaoke/catalogue/KaraokeModeButton.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/roomview/KaraokeSubViewPanel.h"
#include "app/ui/sound/Se.h"
#include "engine/assets/Template.h"

namespace Zorvan {

// The look is only read while the button is made, so a temporary will do; the action is kept for
// the taps.
KaraokeModeButton* KaraokeModeButton::Create(SceneObject* parent, const Look& look,
                                             std::function<void()> action) {
  auto* mode = Template::Instantiate<KaraokeModeButton>(parent);
  mode->Owner()->SetName(look.Name);
  mode->_modeIcon->SetIcon(look.Icon);
  mode->_modeDisc->SetColor(Color::Rgb(look.Color));
  LocalizedText::Show(mode->_modeTitle, look.Title);
  LocalizedText::Show(mode->_modeInfo, look.Info);
  mode->_modeButton->AddClickWithAnimation(std::move(action), Se::Ok);
  return mode;
}

KaraokeModeButton* KaraokeModeButton::CreateForArchives(std::string name, SceneObject* parent,
                                                        KaraokeSubViewBase& page) {
  return Create(parent,
                {.Name = std::move(name),
                 .Icon = "play",
                 .Color = 0x3a8fd8,
                 .Title = Texts::KaraokeArchiveModeText,
                 .Info = Texts::KaraokeArchiveModeInfoText},
                [&page] {
                  // The page is held by reference and its panel is looked up at the tap, so the
                  // page has to live as long as the button can be tapped.
                  page.SubViewPanel
                      ->ShowViewTypeAsync(KaraokeContentSubViewType::ArchiveTab, nullptr,
                                          page.LifeToken())
                      .Forget();
                });
}

}  // namespace Zorvan
