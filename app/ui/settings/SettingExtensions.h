#pragma once

#include <functional>
#include <map>

#include "app/ui/settings/SettingPage.h"
#include "engine/assets/Template.h"

namespace Zorvan {

enum class SettingTool { Transfer, EventAreaKick, Console, Display };

// The pages and tools of the settings, as the features have added them; the row of one that is
// missing is not shown.
//   SettingExtensions::Current().AddPage<NotificationController>(SettingPageKind::Notification);
class SettingExtensions {
 public:
  struct Page {
    Ref<SceneObject> Object;
    std::function<void()> EnterBackKey;
  };
  using PageMaker = std::function<Page(SceneObject* parent, std::function<void()> onBack)>;

  static SettingExtensions& Current();

  // A SettingPage, or anything else with its OnClickBackButton and EnterBackKey.
  template <class T>
  void AddPage(SettingPageKind kind) {
    Pages[kind] = [](SceneObject* parent, std::function<void()> onBack) -> Page {
      T* page = Template::Instantiate<T>("Settings/" + Template::ShortNameOf<T>(), parent);
      page->OnClickBackButton.AddListener(std::move(onBack));
      return {page->Owner(), [page = Ref<T>(page)] { page->EnterBackKey(); }};
    };
  }

  std::map<SettingPageKind, PageMaker> Pages;
  // What a game master's row opens.
  std::map<SettingTool, std::function<void()>> Tools;
};

}  // namespace Zorvan
