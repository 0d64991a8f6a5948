/*
 * Keeps a clock for each member that runs up while they are unseen and down while they are seen,
 * between 0 and 60 seconds. Nothing ticks: Count works out the present value from the last noted
 * one and the time since. Begin has to come first, since the other methods look the member up with
 * at(), which throws for a stranger.
 */
#include "city/relay/UnseenTimes.h"

#include "city/relay/RelaySession.h"

namespace Zorvan {

namespace {

// Nobody counts further.
constexpr double LongestUnseen = 60;

auto HeirsOf(const RelayMember& member) {
  return std::tuple(member.Session->Realm(), member.Session->Info().Name, member.Admitted->Crowd);
}

}  // namespace

void UnseenTimes::Begin(const RelayMember& member, const RelayMember* leaver) {
  const double now = member.Session->Now();
  if (leaver && leaver->Admitted->Crowd == member.Admitted->Crowd) {
    // The leaver's clock is reset, or their End would leave the same seconds behind once more. If
    // the leaver was seen and had 50 seconds noted 20 seconds ago, Show settles the newcomer at 30
    // and counts up from there.
    _members[&member] = std::exchange(_members.at(leaver), {0, now});
    return Show(member, false);
  }
  std::erase_if(_left,
                [now](const auto& left) { return now - left.second.CountedAt > LongestUnseen; });
  // Taken out, so that only one newcomer inherits it.
  const auto left = _left.extract(HeirsOf(member));
  _members[&member] = {left ? left.mapped().Seconds : 0, now};
}

void UnseenTimes::Show(const RelayMember& member, bool isSeen) {
  _members.at(&member) = {Count(member), member.Session->Now(), isSeen};
}

void UnseenTimes::End(const RelayMember& member) {
  // Before the entry that Count reads is extracted.
  const double seconds = Count(member);
  const bool wasSeen = _members.extract(&member).mapped().IsSeen;
  if (!wasSeen && seconds > 0) _left.insert({HeirsOf(member), {seconds, member.Session->Now()}});
}

bool UnseenTimes::IsLong(const RelayMember& member) const {
  return !_members.at(&member).IsSeen && Count(member) >= LongestUnseen;
}

double UnseenTimes::Count(const RelayMember& member) const {
  const Time& time = _members.at(&member);
  const double passed = member.Session->Now() - time.CountedAt;
  return std::clamp(time.Seconds + (time.IsSeen ? -passed : passed), 0.0, LongestUnseen);
}

}  // namespace Zorvan
