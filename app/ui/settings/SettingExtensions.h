#pragma once

#include <map>
#include <vector>

#include "app/ui/settings/SettingPage.h"
#include "app/ui/settings/SettingRow.h"
#include "engine/assets/Template.h"

namespace Zorvan {

// The pages of the settings, and the rows that lead to them or open something else, as the features
// have added them.
//   SettingExtensions::Current().AddPage<NotificationController>(
//       {SettingSection::General, 50, "notificationButton", "bell", Texts::NotificationCacheText});
class SettingExtensions {
 public:
  struct Page {
    Ref<SceneObject> Object;
    std::function<void()> EnterBackKey;
  };
  using PageMaker = std::function<Page(SceneObject* parent, std::function<void()> onBack)>;
  struct RowToAdd : SettingRow {
    std::function<void()> Open;
    // In place of Open: the page that it leads to.
    std::string Page;
  };

  static SettingExtensions& Current();

  // A SettingPage, or anything else with its OnClickBackButton and EnterBackKey. Without a row
  // only SettingPopupWindow::ShowPage leads there.
  template <class T>
  void AddPage() {
    Pages[Template::ShortNameOf<T>()] = [](SceneObject* parent,
                                           std::function<void()> onBack) -> Page {
      T* page = Template::Instantiate<T>("Settings/" + Template::ShortNameOf<T>(), parent);
      page->OnClickBackButton.AddListener(std::move(onBack));
      return {page->Owner(), [page = Ref<T>(page)] { page->EnterBackKey(); }};
    };
  }
  template <class T>
  void AddPage(SettingRow row) {
    AddPage<T>();
    _rows.push_back({std::move(row), nullptr, Template::ShortNameOf<T>()});
  }
  void AddRow(SettingRow row, std::function<void()> open) {
    _rows.push_back({std::move(row), std::move(open), ""});
  }

  // In their order, those that this user has.
  std::vector<RowToAdd> RowsOf(SettingSection section) const;

  // Under the names of their classes.
  std::map<std::string, PageMaker> Pages;

 private:
  std::vector<RowToAdd> _rows;
};

}  // namespace Zorvan
