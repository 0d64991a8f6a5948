#pragma once

#include <map>
#include <stdexcept>
#include <vector>

#include "app/karaoke/roomview/KaraokeSubViewBase.h"
#include "engine/assets/Template.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

// The pages on which a song is chosen, one at a time, with a way back. Whoever has it as an element
// adds the pages, then calls Init:
//   _subViewPanel->AddPage<KaraokeFreeModeTopSubView>();
//   _subViewPanel->Init();
class KaraokeSubViewPanel : public Component {
 public:
  using Param = KaraokeSubViewBase::Param;

  // From the page's own template.
  template <class TPage>
  TPage* AddPage() {
    return Template::Instantiate<TPage>(_contentRoot);
  }
  void Init();
  // None when there is no such page; one of another class is a mistake.
  template <class T = KaraokeSubViewBase>
  T* GetContentView(KaraokeContentSubViewType type) const {
    const auto found = _contentViews.find(type);
    if (found == _contentViews.end()) return nullptr;
    T* page = dynamic_cast<T*>(found->second.Get());
    if (!page) throw std::logic_error("a karaoke page of another class");
    return page;
  }
  KaraokeContentSubViewType CurrentViewType() const { return _currentViewType; }

  // Forgets the way here and begins at this page.
  Task<> Reset(KaraokeContentSubViewType viewType, Param viewParam = nullptr);
  Task<> ShowViewTypeAsync(KaraokeContentSubViewType viewType, Param viewParam = nullptr,
                           CancelToken token = {});
  Task<> BackViewTypeAsync(CancelToken token = {});
  // What the back key does: one step. False where the way back ends.
  bool GoBackWithin();
  // Leaves the way back as it is. False while another change runs, and without such a page.
  Task<bool> ChangeViewTypeAsync(KaraokeContentSubViewType viewType, Param viewParam = nullptr,
                                 CancelToken token = {});
  Task<> DeactivateAllViewAsync(bool immediate);
  // The next way back leads past the page that is shown.
  bool TryDeleteCurrentViewHistory();

 private:
  ELEMENT(SceneObject, _contentRoot);
  ELEMENT(CanvasGroup, _canvasGroup);
  ELEMENT(SceneObject, _shield);
  std::map<KaraokeContentSubViewType, Ref<KaraokeSubViewBase>> _contentViews;
  // As they were added.
  std::vector<Ref<KaraokeSubViewBase>> _pages;
  // The newest last.
  std::vector<KaraokeContentSubViewType> _viewStack;
  std::map<KaraokeContentSubViewType, Param> _contentViewParams;
  KaraokeContentSubViewType _currentViewType = KaraokeContentSubViewType::None;
  bool _isChangingView = false;
};

}  // namespace Zorvan
