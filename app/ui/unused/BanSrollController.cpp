/*
 * Hangs a guard on the buttons found below the list at the first frame; the guards switch the
 * scroll view off and on as the pointer enters and leaves.
 */
#include "app/ui/unused/BanSrollController.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/ScrollView.h"

namespace Zorvan {

namespace {

class HoverGuard : public Component, public IPointerEnterHandler, public IPointerExitHandler {
 public:
  explicit HoverGuard(BanSrollController* list) : _list(list) {}
  void OnPointerEnter(PointerEvent&) override { _list->UnenabledScroll(); }
  void OnPointerExit(PointerEvent&) override { _list->EnabledScroll(); }

 protected:
  // A button that goes away under the pointer is never told that it left.
  void OnDisabled() override {
    // The list is tested first, since a guard can be disabled when the list is already gone.
    if (_list) _list->EnabledScroll();
  }

 private:
  Ref<BanSrollController> _list;
};

}  // namespace

void BanSrollController::OnFirstFrame() {
  if (!Get<ScrollView>()) return;
  for (Button* button : Owner()->AllInChildren<Button>()) button->Owner()->Add<HoverGuard>(this);
}

void BanSrollController::SetScrolls(bool scrolls) {
  // Looked up on every call, so without a scroll view this does nothing.
  if (auto* scroll = Get<ScrollView>()) scroll->SetEnabled(scrolls);
}

}  // namespace Zorvan
