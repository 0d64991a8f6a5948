/*
 * Runs a palette of colour toggles on a panel that slides up and down. SetColor builds the toggles
 * anew and reports their changes to the caller's callback, while ShowChosen only marks and filters
 * those that exist. The colour button slides the panel up or down according to _isShowMenu, which
 * SetRaised keeps in step with whether the panel takes touches.
 */
#include "app/avatar/editor/menus/UnderSlideMenu.h"

#include "app/avatar/editor/menus/PalletMenuToggle.h"
#include "app/ui/sound/Se.h"
#include "engine/assets/Template.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ToggleGroup.h"

namespace Zorvan {

namespace {
constexpr float MoveSpeed = 0.5f;
}

UnderSlideMenu::UnderSlideMenu() = default;
UnderSlideMenu::~UnderSlideMenu() = default;

void UnderSlideMenu::OnCreate() {
  if (!CheckInstance()) return;
  _colorShowButton->OnClick.AddListener([this] { OnColorMenu(); });
  _colorShowButton->AddClickSeEvent(Se::Ok);
  // Lowered, it hangs just below the window through which it shows.
  _moveContent->SetAnchors({0, 0}, {1, 0});
  _moveContent->SetPivot({0.5f, 1});
  _moveContent->SetSizeDelta({0, _baseTrans->Height()});
  _moveContent->SetAnchoredPosition({});
  SetRaised(false);
}

void UnderSlideMenu::SetColor(const std::vector<Color>& colors, const OnColor& callback,
                              std::int32_t selectColor, const std::vector<std::int32_t>& indices) {
  Clear();
  for (std::size_t i = 0; i < colors.size(); ++i) {
    // Where indices is too short the place is used: three colours with indices {7, 9} get the
    // numbers 7, 9 and 2.
    CreateToggle(colors[i], callback, i < indices.size() ? indices[i] : static_cast<int>(i));
  }
  // Chosen only after all toggles stand in their group. A selectColor that no entry has switches
  // none on.
  for (const Ref<PalletMenuToggle>& entry : _palletList) {
    if (entry->SelectNumber() == selectColor) entry->ToggleObj().SetIsOn(true);
  }
}

void UnderSlideMenu::CreateToggle(const Color& color, const OnColor& callback,
                                  std::int32_t number) {
  auto* entry = Template::Instantiate<PalletMenuToggle>("Create/PalletMenuToggle", _content);
  entry->Owner()->SetName("color" + std::to_string(number));
  // Copies callback and number, because the listener outlives this call.
  entry->ToggleObj().OnValueChanged.AddListener([=](bool isOn) { callback(isOn, number); });
  entry->Set(_content->GetOrAdd<ToggleGroup>(), color, number);
  _palletList.emplace_back(entry);
}

void UnderSlideMenu::ShowChosen(std::int32_t number, const std::vector<std::int32_t>& offered) {
  for (const Ref<PalletMenuToggle>& entry : _palletList) {
    entry->ToggleObj().SetIsOnWithoutNotify(entry->SelectNumber() == number);
    entry->SetActive(std::ranges::count(offered, entry->SelectNumber()));
  }
  _content->SetActive(!offered.empty());
}

void UnderSlideMenu::ResetColor() {
  if (!_palletList.empty()) _palletList.front()->ToggleObj().SetIsOn(true);
}

void UnderSlideMenu::Clear() {
  // The list is emptied before the first toggle is destroyed, so it holds no entry that is on its
  // way out.
  for (const Ref<PalletMenuToggle>& entry : std::exchange(_palletList, {})) Destroy(entry->Owner());
}

void UnderSlideMenu::ColorButtonShow(bool flag) {
  _colorShowButton->SetActive(flag);
}

// Of two slides at once the later one decides.
Task<> UnderSlideMenu::SlideAsync(bool isUp) {
  // With the pivot at the panel's top edge, Y is how much of it shows: 0 is none, and the height
  // of _baseTrans, which OnCreate also gave the panel, is all.
  const float to = isUp ? _baseTrans->Height() : 0;
  co_await Animate(this, _moveContent->AnchoredPosition().Y, to, MoveSpeed, [this](float y) {
    _moveContent->SetAnchoredPosition({0, y});
    // Going down, the panel counts as raised until it is within 0.1 of the bottom; going up, it
    // counts as lowered until the slide has ended.
    if (y <= 0.1f) SetRaised(false);
  }).Wait();
  SetRaised(isUp);
}

void UnderSlideMenu::SetRaised(bool isRaised) {
  _isShowMenu = isRaised;
  _moveContent->Owner()->GetOrAdd<CanvasGroup>()->BlocksTouches = isRaised;
}

}  // namespace Zorvan
