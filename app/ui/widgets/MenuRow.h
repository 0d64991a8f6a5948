#pragma once

#include "app/text/LocalizedText.h"
#include "app/ui/UiTexts.h"
#include "app/ui/widgets/NoticeBadge.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// A row of a menu: an icon, a label and a hint at where it leads.
//   MenuRow::Create(list, "volumeButton", "speaker", Texts::VolumeSettingText)
class MenuRow : public Button {
 public:
  // Without a label the caller sets one.
  static MenuRow* Create(SceneObject* parent, std::string name, std::string icon,
                         LocalizedText::CatalogueText label = nullptr);

  // An icon in place of the arrow; empty for none.
  MenuRow* SetHint(std::string icon);
  // For what can't be undone.
  MenuRow* SetDangerous();
  NoticeBadge& Badge() const { return *_noticeBadge; }

 protected:
  void OnStateChanged(SelectionState state, bool atOnce) override;

 private:
  ELEMENT(Image, _iconGround);
  ELEMENT(Image, _rowIcon);
  ELEMENT(Image, _hintIcon);
  ELEMENT(NoticeBadge, _noticeBadge);
};

}  // namespace Zorvan
