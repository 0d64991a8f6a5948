/*
 * Keeps the open dialogs in one vector whose back is the top, and after each push or pop brings
 * the active dialogs, the shade and the back key flag into line with it. Closing goes through
 * CloseTop, which removes a single entry and collects the callbacks of those who wait; the outer
 * call runs them once the stack has settled. The shade is placed by a coroutine, since it may stay
 * a moment after the last dialog. OnCreate has to run before the rest, as it makes the canvases
 * and the shade.
 */
#include "app/ui/dialogs/DialogManager.h"

#include <algorithm>

#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/ui/dialogs/DialogBase.h"
#include "app/ui/layout/ReferenceResolutionManager.h"
#include "app/ui/layout/UiLayers.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceReports.h"
#include "engine/platform/Platform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/WayOut.h"

namespace Zorvan {

namespace {

// Deeper ones are hidden and cost nothing.
constexpr std::size_t DisplayedDialogs = 5;
constexpr Color DefaultShade{0, 0, 0, 200 / 255.f};
// A dialog that opens right after the last one has closed finds the shade still there.
constexpr double ShadeSeconds = 0.05;

}  // namespace

void DialogManager::OnCreate() {
  _normalCanvas = Canvas::Create("Dialogs", UiLayers::Dialogs, Owner());
  _priorityCanvas = Canvas::Create("PriorityDialogs", UiLayers::PriorityDialogs, Owner());
  _normalRoot = _normalCanvas->Owner();
  _priorityRoot = _priorityCanvas->Owner();

  // The shade starts inactive on the normal canvas. PlaceBackgroundAsync later switches it on and
  // moves it to the canvas in use.
  SceneObject* background = CreateUi("DialogBackground", _normalRoot.Get());
  RectTransform::Of(background)->Stretch();
  _background = background->Add<Image>();
  background->SetActive(false);
}

void DialogManager::Initialize(ReferenceResolutionManager& resolutions) {
  resolutions.DialogResolution().Subscribe(this, [this](Vector2 resolution) {
    _normalCanvas->SetReferenceResolution(resolution);
    _priorityCanvas->SetReferenceResolution(resolution);
  });
}

void DialogManager::FollowShields(ObservableValue<int>& count) {
  count.Subscribe(this, [this](int shields) {
    _shields = shields;
    // Lowers the mark when shields go, so that later ones count as new. A dialog opened under 2
    // shields gets 1 when the count falls to 1; back at 2 it waits, since 2 > 1. With the old mark
    // of 2 it would go on taking taps.
    for (OpenDialogEntry& entry : _dialogs) entry.Shields = std::min(entry.Shields, shields);
    CloseToTaps();
  });
}

void DialogManager::CloseToTaps() {
  for (const OpenDialogEntry& entry : _dialogs) {
    if (!entry.Object) continue;
    auto* group = entry.Object->GetOrAdd<CanvasGroup>();
    // The taps go to the shade behind.
    group->BlocksTouches = !IsWaiting(entry);
    // A control that is pressed already still acts: by leaving a field it may have begun the
    // request.
    group->KeepsPresses = true;
  }
}

bool DialogManager::IsWaiting(const OpenDialogEntry& entry) const {
  return _shields > entry.Shields && !entry.IsQuestion();
}

DialogBase* DialogManager::Top() const {
  return _dialogs.empty() ? nullptr : _dialogs.back().Dialog.Get();
}

bool DialogManager::OpenDialogEntry::IsQuestion() const {
  return Dialog && Dialog->DialogType() == EDialogType::Question;
}

bool DialogManager::HasQuestion() const {
  return std::ranges::any_of(_dialogs, &OpenDialogEntry::IsQuestion);
}

std::optional<int> DialogManager::TopLayer() const {
  if (_dialogs.empty()) return std::nullopt;
  // A priority dialog counts wherever it is in the stack, so the newest entry need not decide the
  // layer.
  const bool hasPriority = std::ranges::any_of(_dialogs, [](const OpenDialogEntry& entry) {
    return entry.Dialog && entry.Dialog->IsHighPriority();
  });
  return (hasPriority ? _priorityCanvas : _normalCanvas)->SortOrder;
}

std::optional<int> DialogManager::WaitingLayer() const {
  const bool isWaiting = IsOpenDialog() && IsWaiting(_dialogs.back());
  return isWaiting ? TopLayer() : std::nullopt;
}

void DialogManager::OpenDialog(DialogBase* dialog) {
  Platform::Current().Device().CrashReports->SetKey(CrashReportKeys::OPEN_DIALOG_KEY,
                                                    dialog->_className);
  // Read before the push, while Top() is still the dialog underneath. It is tested again below
  // because the new dialog's own code runs in between.
  const Ref<DialogBase> parent = Top();
  const Color shade = dialog->_options.BlackoutColor.value_or(DefaultShade);

  try {
    // Until the push below, the dialog is not in the stack, so a failure here needs no pop.
    dialog->RunInitialize();
  } catch (...) {
    Destroy(dialog->Owner());  // Nobody could close it.
    throw;
  }
  dialog->OnOpen(dialog->_options.HasPopUpAnimation);
  // The entry records the shield count of this moment: only shields that come later make the
  // dialog wait.
  _dialogs.push_back({dialog, dialog->Owner(), shade, _shields});
  _standing = PlayerHold::TakeForDialog();
  if (parent) parent->OnOpenChildDialog();
  ShowOnlyNearestDialogs();
  ApplyBackground();
  UpdateBackActions();
  PlaceBackgroundAsync().Forget();
}

void DialogManager::CloseDialog() {
  const auto top = std::ranges::find_if_not(_dialogs.rbegin(), _dialogs.rend(),
                                            &OpenDialogEntry::IsQuestion);
  // base() points one past the element that a reverse iterator stands for, hence the step back. In
  // [A, B, question], `top` is B, base() is the question and base() - 1 is B again. With nothing
  // but questions open, nothing closes.
  if (top != _dialogs.rend()) Close(top.base() - 1);
}

void DialogManager::Close(DialogBase& dialog) {
  const auto entry = std::ranges::find(_dialogs, &dialog,
                                       [](const OpenDialogEntry& one) { return one.Dialog.Get(); });
  if (entry != _dialogs.end()) Close(entry);
}

// What lies above it may be a question of somebody else's, which nobody has answered yet.
void DialogManager::Close(Entry entry) {
  // Must be read before the rotation, after which `entry` points at whatever has moved into its
  // place.
  const bool isTop = entry + 1 == _dialogs.end();
  // Brings the entry to the back, where CloseTop pops, and keeps the order of the others: closing
  // B in [A, B, C] first gives [A, C, B].
  std::rotate(entry, entry + 1, _dialogs.end());
  std::vector<std::function<void()>> answers;
  // Those below follow only a dialog that was on top already. One taken from under another goes
  // alone.
  isTop ? CloseWithFollowers(answers) : CloseTop(answers);
  for (const auto& answer : answers) answer();
}

void DialogManager::CloseDialogAll() {
  const auto questions = std::ranges::count_if(_dialogs, &OpenDialogEntry::IsQuestion);
  // Questions sink to the bottom in their old order, so closing down to their count takes just the
  // others: [A, Q1, B, Q2] becomes [Q1, Q2, A, B] and is cut to 2.
  std::ranges::stable_partition(_dialogs, &OpenDialogEntry::IsQuestion);
  CloseDownTo(static_cast<std::size_t>(questions));
}

void DialogManager::DropQuestions() { CloseDownTo(0); }

// The size is read afresh on each turn, so a dialog that is pushed while another closes is taken
// down as well.
void DialogManager::CloseDownTo(std::size_t count) {
  std::vector<std::function<void()>> answers;
  while (_dialogs.size() > count) CloseTop(answers);
  for (const auto& answer : answers) answer();
}

// Pops the top and goes on while the dialog uncovered is of the Default type; a dialog of another
// type stays and ends the walk. Parents hear of the closed child as the recursion returns, the
// lowest first.
void DialogManager::CloseWithFollowers(std::vector<std::function<void()>>& answers) {
  if (_dialogs.empty()) return;
  CloseTop(answers);
  const Ref<DialogBase> parent = Top();
  if (!parent) return;
  if (parent->DialogType() == EDialogType::Default) CloseWithFollowers(answers);
  // Tested again, since the call above may have closed the parent too, and its object may be gone.
  if (parent) parent->OnCloseChildDialog();
}

void DialogManager::CloseTop(std::vector<std::function<void()>>& answers) {
  const Ref<DialogBase> dialog = Top();
  _dialogs.pop_back();
  ShowOnlyNearestDialogs();
  // An entry whose dialog was destroyed from elsewhere is still popped, only without answers or
  // OnClose.
  if (dialog) {
    dialog->_isClosed = true;
    // The exchange empties the dialog's own list, so each callback is handed out once.
    std::ranges::move(std::exchange(dialog->_onClosed, {}), std::back_inserter(answers));
    dialog->OnClose();
  }
  ApplyBackground();
  UpdateBackActions();
  if (_dialogs.empty()) _standing = {};
  _closed.Publish();
  PlaceBackgroundAsync().Forget();
}

void DialogManager::ShowOnlyNearestDialogs() {
  for (std::size_t i = 0; i < _dialogs.size(); ++i) {
    // Written as a sum because the sizes are unsigned: with fewer than five dialogs a subtraction
    // would wrap round. With 7 open, indices 0 and 1 are switched off and 2 to 6 stay.
    if (_dialogs[i].Object) _dialogs[i].Object->SetActive(i + DisplayedDialogs >= _dialogs.size());
  }
}

void DialogManager::SetBackGroundSprite(std::shared_ptr<const Sprite> sprite) {
  if (!sprite) return;
  _background->SetSprite(std::move(sprite));
  // Replaces the colour of the shade, which is still set from the last dialog.
  _background->SetColor(Color::White());
}

void DialogManager::ApplyBackground() {
  // With no dialog left, the shade keeps its last look for the short time it stays.
  if (_dialogs.empty()) return;
  _background->SetSprite(nullptr);
  _background->SetColor(_dialogs.back().Shade);
}

// They belong to what lies below the dialogs.
void DialogManager::UpdateBackActions() {
  const Ref<MainSystem> mainSystem = MainSystem::Instance();
  if (mainSystem) mainSystem->IsBackKeyEventTmpAvoidance = IsOpenDialog();
}

// Directly under the newest dialog of the upper layer in use. What is still closing stays above.
Task<> DialogManager::PlaceBackgroundAsync() {
  const CancelToken token = LifeToken();
  // Only an empty stack waits. The search comes afterwards, so a dialog opened in the meantime is
  // found and the shade stays on.
  if (_dialogs.empty()) co_await Delay(ShadeSeconds, token);
  const auto find = [this](bool isPriority) {
    return std::find_if(_dialogs.rbegin(), _dialogs.rend(), [&](const OpenDialogEntry& entry) {
      return entry.Dialog && entry.Dialog->IsHighPriority() == isPriority;
    });
  };
  auto top = find(true);
  if (top == _dialogs.rend()) top = find(false);
  SceneObject* background = _background->Owner();
  background->SetActive(top != _dialogs.rend());
  if (top == _dialogs.rend()) co_return;
  SceneObject* root = top->Object->Parent();
  if (background->Parent() != root) {
    background->SetParent(root, false);
    RectTransform::Of(background)->Stretch();
  }
  // Out of the way first, so that the dialog's place counts without it.
  background->SetSiblingIndex(static_cast<int>(root->Children().size()) - 1);
  // Taking the dialog's index puts the shade just before it. From [A, B, shade], B has index 1 and
  // the result is [A, shade, B]. Starting from [shade, A, B], index 2 would have put the shade on
  // top of B.
  background->SetSiblingIndex(top->Object->SiblingIndex());
}

// An open dialog never lets the key through, whether it closes or not.
bool DialogManager::BackButtonPressHandle() {
  DialogBase* top = Top();
  if (!top) return false;
  // The order matters: a waiting dialog swallows the key before GoBackByKey can act on it.
  if (IsWaiting(_dialogs.back()) || top->GoBackByKey()) return true;
  if (top->CanCloseByBackKey()) {
    CloseByBackKeyAsync().Forget();
  } else if (const WayOut* wayOut = top->GetInChildren<WayOut>()) {
    wayOut->Get<Button>()->Click();
  }
  return true;
}

Task<> DialogManager::CloseByBackKeyAsync() {
  const Ref<DialogBase> pressed = Top();
  co_await NextFrame(LifeToken());
  // The stack may have changed during the frame. A second press in the same frame no longer finds
  // its dialog on top and closes nothing more.
  if (pressed && Top() == pressed.Get()) Close(*pressed);
}

}  // namespace Zorvan
