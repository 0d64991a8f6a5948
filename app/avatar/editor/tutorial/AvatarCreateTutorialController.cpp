/*
 * Runs the introduction: a navigator is built on the stage of SelectCharacterManager, three
 * windows are shown one after the other, and then the avatar is loaded behind a shield.
 * ShowWindowAsync starts a window's emote and lip movement and waits for _isNext, which both
 * buttons set through NextProc. The navigator may be missing, so whatever moves her checks for her
 * animator first. The waits are tied to the component's life.
 */
#include "app/avatar/editor/tutorial/AvatarCreateTutorialController.h"

#include "app/audio/SoundManager.h"
#include "app/avatar/AvatarTexts.h"
#include "app/avatar/assembly/AvatarFactory.h"
#include "app/avatar/assembly/LoadFor.h"
#include "app/avatar/editor/preview/SelectCharacterManager.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/gestures/YesKey.h"
#include "app/ui/sound/Se.h"
#include "app/user/AvatarData.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/core/Wait.h"
#include "engine/math/Math.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/ui/Graphic.h"

namespace Zorvan {

namespace {

constexpr float FadeTime = 0.3f;
constexpr float TalkingTime = 2.6f;
constexpr std::string_view TutorialVoices[] = {
    "voice/0001_Voice_Tutorial.wav", "voice/0002_Voice_Tutorial.wav",
    "voice/0003_Voice_Tutorial.wav", "voice/0004_Voice_Tutorial.wav"};

Tween Fade(CanvasGroup* group, float to) {
  return Animate(group, group->Alpha, to, FadeTime, [group](float alpha) { group->Alpha = alpha; });
}

// The resting place is read once, when the endless motion begins, so this must be called only once
// for a mark or the second motion would start from a displaced one.
void Bob(SceneObject* mark) {
  const Vector3 rest = mark->LocalPosition();
  Animate(mark, rest, rest + Vector3{0, 10, 0}, 0.5,
          [mark](Vector3 place) { mark->SetLocalPosition(place); },
          {.Loops = -1, .BackAndForth = true});
}

}  // namespace

void AvatarCreateTutorialController::OnCreate() {
  for (const Ref<Text>& name : _ibuText) LocalizedText::Show(name, Texts::IbuText);
  LocalizedText::Show(_okButton->Label(), Texts::OKText);
  LocalizedText::Show(_avatarCreateTutorialText1, Texts::AvatarCreateTutorial1Text);
  LocalizedText::Show(_avatarCreateTutorialText2, Texts::AvatarCreateTutorial2Text);
  LocalizedText::Show(_avatarCreateTutorialText3, Texts::AvatarCreateTutorial3Text);
  LocalizedText::Show(_avatarCreateTutorialText4, Texts::AvatarCreateTutorial4Text);
  _nextTapButton->OnClick.AddListener([this] { NextProc(); });
  _nextTapButton->AddClickSeEvent(Se::Ok);
  _okButton->AddClickWithAnimation({this, &AvatarCreateTutorialController::NextProc}, Se::Ok);
  Owner()->Add<YesKey>();
}

Task<> AvatarCreateTutorialController::StartTutorialAvatar(std::function<Task<>()> avatarLoadTask) {
  const CancelToken token = LifeToken();
  _parentObj->SetActive(true);
  // Her words are worth reading even if she can't be built.
  const Task<> navigator = CreateNavigatorAsync();
  // Waiting for the task to settle, instead of awaiting it, keeps a failure from being thrown
  // here.
  co_await WaitUntil([navigator] { return !navigator.IsPending(); }, token);

  for (const Ref<CanvasGroup>& window : _window)
    Bob(window->Owner()->FindDescendant("Mark")->Children()[0]);
  // The last window is left with the OK button and not with a tap anywhere, so it has no mark.
  _window[_window.size() - 1]->Owner()->FindDescendant("Mark")->SetActive(false);
  Fade(_bgCanvas, 1);
  co_await ShowWindowAsync(0, "hi01_0");
  co_await ShowWindowAsync(1, "talk01_0");
  co_await ShowWindowAsync(2, "yes01_0");

  // She is absent if building her failed.
  if (_tutorialCharacterAnimator) Destroy(_tutorialCharacterAnimator->Owner());
  const Task<> load = avatarLoadTask();
  _loadingShield->SetActive(true);
  // A failed load also counts as settled, so the shield and the tutorial are taken away in either
  // case.
  co_await WaitUntil([load] { return !load.IsPending(); }, token);
  _loadingShield->SetActive(false);
  SoundManager::Current().StopVoice();
  _parentObj->SetActive(false);
}

Task<> AvatarCreateTutorialController::CreateNavigatorAsync() {
  const CancelToken token = LifeToken();
  const Ref<SceneObject> stage = SelectCharacterManager::Instance()->Owner();
  const AvatarData look = co_await AvatarData::LoadAsync("MasterData/NavigatorAvatarData", token);
  const auto controller =
      co_await LoadForAsync<AnimatorController>(stage, "Models/Avatar/Animation/Navigator", token);
  const auto model = co_await AvatarFactory::CreateAvatarAsync(look.ToAvatar(), stage, token);
  model->SetName("Navigator");
  // The stage has a shadow of its own.
  Destroy(model->FindChild("Shadow(Clone)"));
  // Assigned only after all the loading, so an earlier failure leaves it null and the windows go
  // on without her.
  _tutorialCharacterAnimator = model->GetOrAdd<Animator>();
  _tutorialCharacterAnimator->SetController(controller);
  _tutorialCharacterAnimator->CullingMode = AnimatorCullingMode::AlwaysAnimate;
}

Task<> AvatarCreateTutorialController::ShowWindowAsync(int index, const char* emote) {
  // The first window has none before it to fade out.
  if (index > 0) Fade(_window[index - 1], 0);
  Fade(_window[index], 1);
  const bool isLast = index + 1 == std::ssize(_window);
  // Cleared before the wait, or the tap that closed the previous window would close this one too.
  _isNext = false;
  // Just one of the two buttons is active: with three windows, OK appears at index 2.
  _okButton->SetActive(isLast);
  _nextTapButton->SetActive(!isLast);
  // Each window has a bit of its own: indexes 0, 1 and 2 give 1, 2 and 4. It must be set before
  // PlayBlendShape starts, which remembers the bits.
  EmotePlay(emote, 1 << index);
  // Not awaited, so the user can go on while she is still talking.
  PlayBlendShape(index, TalkingTime).Forget();
  co_await WaitUntil([this] { return _isNext; }, LifeToken());
}

void AvatarCreateTutorialController::EmotePlay(const char* emote, int state) {
  // Returns when every bit of the state has been played already. With bits 1 and 2 set, a state of
  // 2 is ignored and 4 goes through.
  if (!(state & ~_tutorialState)) return;
  _tutorialState |= state;
  if (_tutorialCharacterAnimator) _tutorialCharacterAnimator->CrossFadeInFixedTime(emote, 0.2f);
}

Task<> AvatarCreateTutorialController::PlayBlendShape(int num, float time) {
  // The length of the name sets the pace: 29 characters over 2.6 seconds make about 0.09 seconds
  // for each opening or closing.
  const float interval = time / static_cast<float>(TutorialVoices[num].size());
  const int window = _tutorialState;
  for (float passed = 0; passed < time; passed += App::Current().Time().Delta()) {
    // The next window may have cleared _isNext before this loop runs again, so a change in the
    // played states ends it as well.
    if (_isNext || window != _tutorialState) co_return;
    // Starts with the mouth open, shuts it after one interval and opens it again after two.
    SetMouth(1 - Math::PingPong(passed / interval, 1));
    co_await NextFrame(LifeToken());
  }
  SetMouth(0);
}

void AvatarCreateTutorialController::SetMouth(float weight) {
  if (!_tutorialCharacterAnimator) return;
  for (auto* mesh : _tutorialCharacterAnimator->Owner()->AllInChildren<SkinnedMeshRenderer>()) {
    // The engine's blend shape weights run to 100, so a weight of 0.5 becomes 50.
    mesh->SetBlendShapeWeight(mesh->GetMesh()->BlendShapeIndex("A"), 100 * weight);
  }
}

}  // namespace Zorvan
