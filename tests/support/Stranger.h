#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/api/ops/character/CharacterApi.h"
#include "app/realtime/avatars/AvatarKeys.h"
#include "city/relay/Relay.h"
#include "engine/realtime/protocol/Allowance.h"
#include "engine/realtime/protocol/RelayLimits.h"
#include "engine/store/Hash.h"
#include "tests/support/TestCity.h"

namespace Zorvan {

// A member with a program of their own, in the same session as somebody's whole app. They say
// whatever the test likes, and as much as they can without being thrown out for it: the rest is not
// said.
//   Stranger liar(Town(), mio.UserId, Sessions(mio).Runner()->Session().Name);
//   liar.Say(Messages::VoiceBegan{.IsStereo = true});
//   liar.Live(0.1);
class Stranger {
 public:
  Stranger(City& city, const std::string& followedUserId, const std::string& session)
      : _relay(city.Relay()), _link(std::make_shared<Link>()), _account(city) {
    static int count = 0;
    const std::string name = "stranger" + std::to_string(++count);
    _account.SignUp(name);
    CharacterCreateRequest create{.CharacterName = name};
    for (const int part : {2011, 3031, 3041, 3061}) create.AvatarParts.Add({part});
    CharacterId = _account.Ask(CharacterApi::CharacterCreatePost, create).CharacterId.Str();
    std::optional<Admission> admission = PlaceOf(city, followedUserId);
    if (!admission) {
      ADD_FAILURE() << "nobody to follow";
      return;
    }
    admission->Who = {UserId(), CharacterId, name};
    admission->IsHost = admission->HasOwnSeat = false;
    _listener = _relay.Accept(_link);
    Say(Messages::JoinSession{
        .Ticket = _relay.IssueTicket(*admission), .Name = session, .MayCreate = false});
  }
  ~Stranger() { Leave(); }
  Stranger(const Stranger&) = delete;
  // Where the relay sees somebody. Their phone learns late that it has lost the line.
  static std::optional<Admission> PlaceOf(City& city, const std::string& userId) {
    for (const Admission& admission : city.Relay().Admissions()) {
      if (admission.Who.UserId == userId && admission.Service == RelayService::Session)
        return admission;
    }
    return std::nullopt;
  }

  void Say(const Messages::ToRelay& message) {
    const std::string packet = Messages::Encode(message);
    const bool isSound = std::holds_alternative<Messages::VoiceFrame>(message);
    if (!_listener || (!isSound && !_bytes.TryTake(packet.size() + RelayLimits::BytesOfDatagram)))
      return;
    _listener->OnPacket(packet);
  }
  // Time passes for them, who stay awake.
  void Live(double seconds) {
    if (!_listener) return;
    _bytes.Refill(seconds);
    _sinceSign += seconds;
    if (_sinceSign < RelayLimits::SignSeconds) return;
    _sinceSign = 0;
    _listener->OnPacket(Messages::Encode(Messages::SignOfLife{}));
  }
  // To the whole session, by the name of the call.
  template <class TArgs>
  void Call(const std::string& name, const TArgs& args) {
    Say(Messages::RemoteCall{.NameHash = Crc32(name), .Arguments = ToWire(args)});
  }
  ReplicatedObjectId Spawn(Messages::ObjectDescription description) {
    Say(Messages::Spawn{.Description = std::move(description)});
    const auto answer = Last<Messages::SpawnAnswer>();
    return answer ? answer->Object : 0;
  }
  ReplicatedObjectId TakeBody() {
    Body = Spawn({.Template = AvatarKeys::Normal});
    Say(Messages::PlayerObject{.Object = Body});
    return Body;
  }
  void Leave() {
    if (_listener) std::exchange(_listener, nullptr)->OnClosed();
  }

  bool IsThere() const { return _listener && !_link->IsClosed; }
  const std::string& UserId() const { return _account.UserId; }
  // The latest of a kind that came.
  template <class T>
  std::optional<T> Last() const {
    for (auto packet = _link->Packets.rbegin(); packet != _link->Packets.rend(); ++packet) {
      const auto message = Messages::DecodeAnswer(*packet);
      if (const auto* found = std::get_if<T>(&message.value())) return *found;
    }
    return std::nullopt;
  }
  // Of the first object that came of this template; 0 for none.
  ReplicatedObjectId Find(const std::string& templateKey) const {
    for (const std::string& packet : _link->Packets) {
      const auto message = Messages::DecodeAnswer(packet);
      const auto* spawned = std::get_if<Messages::Spawned>(&message.value());
      if (spawned && spawned->Description.Template == templateKey) return spawned->Object;
    }
    return 0;
  }

  std::string CharacterId;
  ReplicatedObjectId Body = 0;

 private:
  struct Link : RelayLink {
    void Send(std::string packet, Delivery delivery) override {
      if (delivery == Delivery::Reliable) Packets.push_back(std::move(packet));
    }
    void Close() override { IsClosed = true; }
    double RoundTrip() const override { return 0; }

    std::vector<std::string> Packets;
    bool IsClosed = false;
  };

  Relay& _relay;
  const std::shared_ptr<Link> _link;
  std::shared_ptr<ILinkListener> _listener;
  TestCity::Client _account;
  // A little less than the relay allows, for the signs of life.
  Allowance _bytes{RelayLimits::BytesPerSecond - 500, RelayLimits::BytesAtOnce - 5000};
  double _sinceSign = 0;
};

}  // namespace Zorvan
