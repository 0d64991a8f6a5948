/*
 * Holds packets that can't be read yet, and picks the next by what addresses and accounts have
 * left to spend. Add puts a member among those waiting at their address, Take gives out one packet
 * at a time, and Charge books what reading it has cost. A member stands in Waiting just as long as
 * their Unread is not empty, and each change to Unread has to keep that.
 */
#include "city/relay/ReadingQueue.h"

#include <algorithm>
#include <utility>

#include "engine/realtime/protocol/RelayLimits.h"

namespace Zorvan {

namespace {

std::size_t SizeOf(const std::optional<std::string>& packet) {
  // The overhead is added even for an empty packet or a closing, so many tiny ones still count.
  return (packet ? packet->size() : 0) + RelayLimits::BytesOfDatagram;
}

bool HasSpentAll(const std::shared_ptr<RelayMember>& member) {
  return member->Account->Postage.Left() <= 0;
}

}  // namespace

bool ReadingQueue::MayRead(const RelayMember& from) const {
  const auto address = _addresses.find(from.Address);
  // Whoever has something unread must wait, or the new packet would overtake the older ones. An
  // address without an entry has nothing to its charge.
  return from.Unread.empty() && from.Account->Postage.Left() > 0 &&
         (address == _addresses.end() || address->second.Postage.Left() > 0);
}

void ReadingQueue::Add(Packet packet) {
  RelayMember& from = *packet.From;
  if (from.Unread.empty())
    _addresses[from.Address].Waiting.push_back(std::move(packet.From));
  Count(from, SizeOf(packet.Bytes));
  from.Unread.push_back(std::move(packet.Bytes));
}

std::optional<ReadingQueue::Packet> ReadingQueue::Take() {
  Address* next = nullptr;
  for (auto& [name, address] : _addresses) {
    const double least = next ? next->Postage.Left() : 0;
    if (address.Postage.Left() > least && !std::ranges::all_of(address.Waiting, HasSpentAll))
      next = &address;
  }
  if (!next) return std::nullopt;
  // Members of an address take turns: the first who can pay is taken out, and goes to the back if
  // more is unread.
  const auto first = std::ranges::find_if_not(next->Waiting, HasSpentAll);
  const std::shared_ptr<RelayMember> member = std::move(*first);
  next->Waiting.erase(first);
  std::optional<std::string> bytes = std::move(member->Unread.front());
  member->Unread.pop_front();
  Count(*member, -SizeOf(bytes));
  if (!member->Unread.empty()) next->Waiting.push_back(member);
  return Packet{member, std::move(bytes)};
}

void ReadingQueue::Charge(const RelayMember& sender, std::size_t bytes) {
  if (bytes == 0) return;
  sender.Account->Postage.Take(bytes);
  _addresses[sender.Address].Postage.Take(bytes);
}

void ReadingQueue::Refill(double seconds) {
  for (auto& [name, address] : _addresses) address.Postage.Refill(seconds);
  // An address is forgotten only when full, or it would come back with a fresh allowance too
  // early.
  std::erase_if(_addresses, [](const auto& entry) {
    return entry.second.Waiting.empty() && entry.second.Postage.IsFull();
  });
}

void ReadingQueue::Forget(RelayMember& member) {
  if (member.Unread.empty()) return;
  const auto isMember = [&](const auto& other) { return other.get() == &member; };
  std::erase_if(_addresses[member.Address].Waiting, isMember);
  Count(member, -member.UnreadBytes);
  member.Unread.clear();
}

void ReadingQueue::Count(RelayMember& member, std::size_t bytes) {
  // Callers subtract by passing a negated size, which wraps round: 150 plus the size_t of -100 is
  // 50.
  member.UnreadBytes += bytes;
  _bytes += bytes;
}

}  // namespace Zorvan
