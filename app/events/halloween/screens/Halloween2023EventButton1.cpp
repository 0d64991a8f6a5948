/*
 * Runs one button that changes between cleaning and purifying. Follow picks what the player can
 * do, SetButtonMode sets up the button, its action, the balloon and the icon to match, and a tap
 * starts the skill on the player's own controller. The amount kept by SetGaugeValue decides
 * whether purifying is open, and _isGaugeMax is worked out from it before a balloon is chosen. As
 * Follow repeats this in every frame, the effects and the balloon skip what is already under way
 * or shown.
 */
#include "app/events/halloween/screens/Halloween2023EventButton1.h"

#include "app/avatar/character/LiveCharacter.h"
#include "app/core/PlayerDataManager.h"
#include "app/events/EventsTexts.h"
#include "app/events/halloween/player/HalloweenPlayer.h"
#include "engine/core/Tween.h"

namespace Zorvan {

namespace {

// The first fifth of the gauge lies under the pumpkin at its foot.
constexpr float FILL_AMOUNT_INIT = 0.2f;
// What the gauge adds to the covered part: 0.2 + 0.8 fills the whole circle.
constexpr float FILL_AMOUNT_MAX = 0.8f;
constexpr float GaugeBegin = 144;

constexpr Vector2 TALK_BALLOON_CLEAN_TEXT_POS{0, 7};
constexpr Vector2 TALK_BALLOON_ATTACK_TEXT_POS{0, 9};
constexpr float TALK_BALLOON_CLEAN_TEXT_SIZE = 26;
constexpr float TALK_BALLOON_ATTACK_TEXT_SIZE = 37;

// None while the player has no body, or one without skills.
MiniGamePlayerController* OwnSkills() {
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  return player ? player->Get<MiniGamePlayerController>() : nullptr;
}

void Start(ESkillName skill) {
  if (MiniGamePlayerController* skills = OwnSkills()) skills->ActiveSkill(skill);
}

bool IsPlaying(ESkillName skill) {
  const MiniGamePlayerController* skills = OwnSkills();
  return skills && skills->IsPlayingSkill(skill);
}

}  // namespace

void Halloween2023EventButton1::OnCreate() {
  _gaugeImage->SetFill({.Way = ImageFill::Direction::Radial,
                        .Amount = FILL_AMOUNT_INIT,
                        .StartDegrees = GaugeBegin});
  for (Image* overlay : {_flashEffectImage.Get(), _gaugeEffectImage.Get()}) overlay->SetAlpha(0);
  _talkBalloonImage->SetActive(false);
  ShowIcon();
  SetButtonState(false);
}

// Purifying goes before cleaning when both are possible. With neither, SetButtonState has to come
// before the balloon, because it refreshes the _isGaugeMax that the balloon depends on.
void Halloween2023EventButton1::Follow(HalloweenPlayer& player) {
  if (player.CanAttackZombie()) return SetButtonMode(true);
  if (player.CanCleanRubbish()) return SetButtonMode(false);
  SetButtonState(false);
  SetTalkBallonState(false, true);
  _buttonMode = ButtonMode::None;
}

void Halloween2023EventButton1::SetGaugeValue(float nowValue, float maxValue) {
  // A maximum of 0 or less counts as full, which also avoids dividing by zero. The amount itself
  // may go above 1; only the picture is capped. With 30 of 60 it is 0.5, and the fill is 0.2 + 0.8
  // * 0.5 = 0.6.
  _gaugeAmount = maxValue > 0 ? nowValue / maxValue : 1;
  _gaugeImage->SetFillAmount(FILL_AMOUNT_INIT + FILL_AMOUNT_MAX * std::min(_gaugeAmount, 1.f));
}

void Halloween2023EventButton1::SetButtonMode(bool attack) {
  _isAttackMode = attack;
  _isGaugeMax = _gaugeAmount >= 1;
  if (!attack) {
    // While the motion runs the button is off, nothing flashes, and the cleaner's balloon gives
    // way.
    const bool isCleaning = IsCleanAnimationPlaying();
    SetButtonState(!isCleaning);
    if (!isCleaning) StartFlashEffectAnimation();
    SetAction({this, &Halloween2023EventButton1::CleanAction});
    _buttonMode = ButtonMode::Cleaner;
    SetTalkBallonState(false, isCleaning);
  } else if (_isGaugeMax) {
    SetButtonState(!IsAttackAnimationPlaying());
    SetAction({this, &Halloween2023EventButton1::AttackZombieAction});
    _buttonMode = ButtonMode::Attack;
    SetTalkBallonState(true, false);
  } else {
    SetButtonState(false);
    _buttonMode = ButtonMode::None;
    SetTalkBallonState(false, true);
  }
}

void Halloween2023EventButton1::SetButtonState(bool enabled) {
  _button->SetInteractable(enabled);
  _isGaugeMax = _gaugeAmount >= 1;
  // Depends on the gauge alone, so a full one glows even while the button is off.
  if (_isGaugeMax) StartGaugeEffectAnimation();
}

void Halloween2023EventButton1::SetAction(Callback<void()> action) {
  // Without this the listeners would pile up with each call, and one tap would start the skill
  // many times.
  _button->OnClick.RemoveAllListeners();
  _button->OnClick.AddListener(std::move(action));
}

void Halloween2023EventButton1::SetTalkBallonState(bool isAttack, bool forcedHiding) {
  // Forced hiding takes away only the cleaner's balloon for good: with a full gauge the purify
  // balloon is shown instead. It returns before ShowIcon, so the icon stays as it was.
  if (forcedHiding) {
    _isGaugeMax ? ShowPurifyBalloon() : _talkBalloonImage->SetActive(false);
    return;
  }
  if (!isAttack) {
    ShowCleanerBalloon();
  } else if (_isGaugeMax) {
    ShowPurifyBalloon();
  } else {
    _talkBalloonText->SetActive(false);
  }
  ShowIcon();
}

void Halloween2023EventButton1::ShowIcon() {
  _button->Get<Image>()->SetSprite(_isAttackMode ? *_purifyIcon : *_cleanerIcon);
}

void Halloween2023EventButton1::ShowCleanerBalloon() {
  ShowBalloon(*_cleanerBalloon, Texts::HalloweenCleanReadyText(), TALK_BALLOON_CLEAN_TEXT_POS,
              TALK_BALLOON_CLEAN_TEXT_SIZE);
}

void Halloween2023EventButton1::ShowPurifyBalloon() {
  ShowBalloon(*_purifyBalloon, Texts::HalloweenPurifyReadyText(), TALK_BALLOON_ATTACK_TEXT_POS,
              TALK_BALLOON_ATTACK_TEXT_SIZE);
}

void Halloween2023EventButton1::ShowBalloon(const std::shared_ptr<const Sprite>& balloon,
                                            std::string text, Vector2 place, float size) {
  _talkBalloonImage->SetActive(true);
  _talkBalloonText->SetActive(true);
  // Saves setting the same balloon again in every frame. Size and place needn't be compared, as
  // each text comes with its own fixed pair.
  if (_talkBalloonImage->GetSprite() == balloon && _talkBalloonText->GetText() == text) return;
  _talkBalloonImage->SetSprite(balloon);
  // After the new sprite is set, since the size is taken from it.
  _talkBalloonImage->SetNativeSize();
  _talkBalloonText->SetText(std::move(text));
  _talkBalloonText->SetFontSize(size);
  _talkBalloonText->Rect()->SetAnchoredPosition(place);
}

void Halloween2023EventButton1::CleanAction() {
  Start(ESkillName::CleanRubbish);
}
void Halloween2023EventButton1::AttackZombieAction() {
  Start(ESkillName::AttackZombie);
}
bool Halloween2023EventButton1::IsCleanAnimationPlaying() const {
  return IsPlaying(ESkillName::CleanRubbish);
}
bool Halloween2023EventButton1::IsAttackAnimationPlaying() const {
  return IsPlaying(ESkillName::AttackZombie);
}

void Halloween2023EventButton1::StartFlashEffectAnimation() {
  // A flash under way is left to finish its 0.2 + 0.4 seconds; restarted in every frame, it would
  // never get past its beginning.
  if (_flash.IsPending()) return;
  _flash = PulseAsync(_flashEffectImage, {.Rise = 0.2, .Fall = 0.4}, LifeToken());
}

void Halloween2023EventButton1::StartGaugeEffectAnimation() {
  if (_glow.IsPending()) return;
  _glow = PulseAsync(_gaugeEffectImage, {.Rise = 0.5, .Fall = 0.5}, LifeToken());
}

// The fall starts only after the rise has ended, so a finished pulse leaves the overlay at alpha
// 0, as OnCreate set it.
Task<> Halloween2023EventButton1::PulseAsync(Image* overlay, Pulse pulse, CancelToken token) {
  const auto fade = [overlay](float alpha) { overlay->SetColor(Color::White().WithAlpha(alpha)); };
  co_await Animate(overlay, 0.f, 1.f, pulse.Rise, fade).Wait(token);
  co_await Animate(overlay, 1.f, 0.f, pulse.Fall, fade).Wait(token);
}

}  // namespace Zorvan
