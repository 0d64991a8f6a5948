/*
 * Keeps a text saying how long is left until a deadline, in the largest whole unit that fits. Show
 * finds or adds the countdown on the text's object, Update writes the words and works out when
 * they go stale, and the frame handler calls Update again once the server time gets there.
 */
#include "app/economy/itembox/DeadlineText.h"

#include "app/economy/EconomyTexts.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/text/UserLanguage.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Text.h"

namespace Zorvan {

namespace {

constexpr int NeverDays = 20000;

struct Remaining {
  std::string Text;
  // The text holds until so much is left; none: for ever.
  std::optional<TimeSpan> Until;
};

// Larger units come first, so the hours and minutes are read only when less than a day is left.
Remaining RemainingOf(std::optional<TimeSpan> left) {
  if (!left || left->Days() >= NeverDays) return {Texts::IndefiniteText()};
  if (const int days = left->Days(); days >= 1) {
    return {days >= 100 ? Texts::RemainDaysText({"99+"}) : Texts::RemainDaysText({days}),
            TimeSpan::FromDays(days)};
  }
  if (const int hours = left->Hours(); hours >= 1) {
    return {Texts::RemainHoursText({hours}), TimeSpan::FromHours(hours)};
  }
  if (const int minutes = left->Minutes(); minutes >= 1) {
    return {Texts::RemainMinutesText({minutes}), TimeSpan::FromMinutes(minutes)};
  }
  // Under a minute, or already past. Without Until these words stay.
  return {Texts::DeadlineText()};
}

}  // namespace

void DeadlineText::Show(Text* text, std::optional<DateTime> deadline) {
  auto* countdown = text->Owner()->GetOrAdd<DeadlineText>();
  countdown->_deadline = deadline;
  countdown->Update();
}

void DeadlineText::OnCreate() {
  UserLanguage().Subscribe(this, [this] { Update(); });
}

void DeadlineText::OnEachFrame() {
  if (ServerDateTime::Now() >= _nextChange) Update();
}

void DeadlineText::Update() {
  // Clocks may be put forward or back until then.
  const auto left = _deadline ? std::optional(_deadline->ToUtc() - ServerDateTime::Now().ToUtc())
                              : std::nullopt;
  const Remaining remaining = RemainingOf(left);
  // With 3 days and 5 hours left, Until is 3 days, so this falls 5 hours from now.
  _nextChange = remaining.Until ? (_deadline->ToUtc() - *remaining.Until).ToLocal()
                                : DateTime::MaxValue();
  Get<Text>()->SetText(remaining.Text);
}

}  // namespace Zorvan
