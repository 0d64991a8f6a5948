#pragma once

#include <functional>
#include <vector>

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Component.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

class ToggleChangeController;

// A tab and what it shows.
struct TabPage {
  Toggle* Tab = nullptr;
  // Of the tab's first text; none leaves that alone.
  LocalizedText::CatalogueText Caption = nullptr;
  // Shows while the tab is on, such as its list; several tabs may share one.
  SceneObject* Content = nullptr;
  // Each time that the tab is chosen, for what it loads or fills.
  std::function<void()> OnChosen;
};

// The tabs of a screen, on the part of it that slides when another one is chosen:
//   _tabs = TabPages::Create(
//       _body, {{_avatarTab, Texts::AvatarText, _avatarList->Owner()},
//               {_myroomTab, Texts::ShopTagMyRoomText, _myroomList->Owner(), [this] { Fill(); }}});
//   _tabs->Select(0);
class TabPages : public Component {
 public:
  static constexpr int SlideDistance = 900;
  static constexpr int None = -1;

  // None is selected yet. Without a distance the content changes on the spot.
  static TabPages* Create(SceneObject* body, std::vector<TabPage> pages,
                          int slideDistance = SlideDistance, const std::string& sound = Se::Select);

  // By a tap or by code, after the page's own OnChosen.
  UiEvent<int> OnSelected;

  // Without sound and slide. A tab that is selected already is chosen again, so that it loads anew.
  void Select(int page);
  int Selected() const { return _selected; }

 private:
  struct Page {
    Ref<Toggle> Tab;
    Ref<SceneObject> Content;
    std::function<void()> OnChosen;
  };
  void Add(TabPage page, const std::string& sound);
  void Choose(int page);

  std::vector<Page> _pages;
  Ref<ToggleChangeController> _slide;
  int _selected = None;
};

}  // namespace Zorvan
