#pragma once

#include <functional>

#include "app/ui/views/UIViewBase.h"
#include "app/ui/widgets/MenuRow.h"

namespace Zorvan {

// Leads to the pages on which performers and game masters manage their things. Each feature adds
// its own; a page that nobody has added has no row.
class SideMenuManagementView : public UIViewBase {
 public:
  enum class Page { Liver, KaraokeArchive, Gift, Event };

  static void AddPage(Page page, std::function<Task<>()> open);
  static bool HasPages();

  void BeginView() override { UpdateNotification(); }
  Task<> BackButtonActionAsync() override;
  void UpdateNotification();

 protected:
  Task<> InitAsync(CancelToken token);

 private:
  MenuRow* AddRow(Page page, std::string name, std::string icon,
                  LocalizedText::CatalogueText label);

  Ref<MenuRow> _giftManagementButton;

  ELEMENT(Text, _titleText);
  ELEMENT(SceneObject, _rows);
};

}  // namespace Zorvan
