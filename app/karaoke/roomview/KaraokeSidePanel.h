#pragma once

#include <map>
#include <stdexcept>

#include "app/karaoke/roomview/KaraokeRoomContents.h"
#include "app/karaoke/roomview/KaraokeViewBase.h"
#include "app/ui/gestures/PanelSwipeController.h"
#include "app/ui/panels/UIPanel.h"
#include "app/ui/panels/UISlideAnimation.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

// Slides in beside the room with one of its views.
class KaraokeSidePanel : public UIPanel {
 public:
  // With the type that was shown.
  UiEvent<KaraokeContentViewType> OnKaraokePanelHidden;

  // Once, while the panel is hidden.
  void BuildContents(KaraokeRoomKind kind);
  const std::map<KaraokeContentViewType, Ref<KaraokeViewBase>>& ContentViews() const {
    return _contentViews;
  }
  // None when the room has no such view; one of another class is a mistake.
  template <class T = KaraokeViewBase>
  T* GetContentView(KaraokeContentViewType type) const {
    const auto found = _contentViews.find(type);
    if (found == _contentViews.end()) return nullptr;
    T* view = dynamic_cast<T*>(found->second.Get());
    if (!view) throw std::logic_error("a karaoke view of another class");
    return view;
  }

  // Nothing for a type without a view.
  Task<> ShowWithViewTypeAsync(KaraokeContentViewType viewType, CancelToken token = {});
  bool IsShow() const { return Owner()->IsActiveSelf(); }
  RectTransform& Sheet() const { return *RectTransform::Of(_slideAnimation->Owner()); }
  void SetCanSwipe(bool canSwipe) { _swipeController->SetEnabled(canSwipe); }
  // None while it is hidden.
  KaraokeContentViewType CurrentViewType() const { return _currentViewType; }

 protected:
  void OnCreate() override;
  void OnEnabled() override;
  Task<> ShowInternalAsync(CancelToken token) override;
  Task<> HideInternalAsync(CancelToken token) override;
  Task<> ButtonSelectHideInternalAsync(CancelToken token) override;

 private:
  void OnBackKey();
  Task<> SlideOutAsync(CancelToken token);
  void DeactivateAllViews();

  ELEMENT(UISlideAnimation, _slideAnimation);
  ELEMENT(SceneObject, _contentRoot);
  ELEMENT(PanelSwipeController, _swipeController);
  std::map<KaraokeContentViewType, Ref<KaraokeViewBase>> _contentViews;
  KaraokeContentViewType _currentViewType = KaraokeContentViewType::None;
};

}  // namespace Zorvan
