/*
 * Binds toggles to the contents they show. A tap arrives through the toggle's change event and
 * code through Select; both end in Choose, which switches the contents, runs the page's OnChosen
 * and then raises OnSelected.
 */
#include "app/ui/tabs/TabPages.h"

#include "app/ui/icons/ToggleChangeController.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/ToggleGroup.h"

namespace Zorvan {

TabPages* TabPages::Create(SceneObject* body, std::vector<TabPage> pages, int slideDistance,
                           const std::string& sound) {
  auto* tabs = body->Add<TabPages>();
  std::vector<Toggle*> toggles;
  for (TabPage& page : pages) {
    toggles.push_back(page.Tab);
    tabs->Add(std::move(page), sound);
  }
  if (slideDistance > 0) tabs->_slide = body->Add<ToggleChangeController>(toggles, slideDistance);
  return tabs;
}

void TabPages::Add(TabPage page, const std::string& sound) {
  const int index = static_cast<int>(_pages.size());
  page.Tab->SetIsOnWithoutNotify(false);
  page.Tab->SetGroup(Owner()->GetOrAdd<ToggleGroup>());
  page.Tab->AddClickSeEvent(sound);
  page.Tab->OnValueChanged.AddListener(this, [this, index](bool isOn) {
    // A tab that goes off reports too, but only the one that goes on chooses a page.
    if (isOn) Choose(index);
  });
  if (page.Caption) LocalizedText::Show(page.Tab->GetInChildren<Text>(true), page.Caption);
  if (page.Content) page.Content->SetActive(false);
  _pages.push_back({page.Tab, page.Content, std::move(page.OnChosen)});
}

void TabPages::Select(int page) {
  // Keeps the listener silent, so that Choose runs once from here, even if the tab was on already.
  _pages.at(page).Tab->SetIsOnWithoutNotify(true);
  if (_slide) _slide->SetCurrent(page);
  Choose(page);
}

void TabPages::Choose(int chosen) {
  _selected = chosen;
  const Ref<SceneObject> content = _pages[chosen].Content;
  for (const Page& page : _pages) {
    // Compares contents, not indices: if tabs 0 and 1 share a list, choosing 1 leaves it active.
    if (page.Content) page.Content->SetActive(page.Content == content);
  }
  if (const auto onChosen = _pages[chosen].OnChosen) onChosen();
  OnSelected.Invoke(chosen);
}

}  // namespace Zorvan
