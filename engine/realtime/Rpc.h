#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <tuple>
#include <type_traits>

#include "engine/realtime/PlayerRef.h"
#include "engine/realtime/protocol/Wire.h"

namespace Zorvan {

class SessionBehaviour;

// Base of the remote calls that a behaviour declares. They arrive reliably and in order; without a
// session nothing is sent.
class RpcBase {
 public:
  virtual ~RpcBase() = default;
  RpcBase(const RpcBase&) = delete;

  std::uint32_t NameHash() const { return _nameHash; }
  RpcTarget Target() const { return _target; }
  // Arguments that are not this call's are dropped.
  virtual void Receive(PlayerRef sender, std::string_view arguments) = 0;

 protected:
  RpcBase(SessionBehaviour* owner, const char* name, RpcTarget target);
  void Send(std::string arguments);

 private:
  SessionBehaviour* _owner;
  std::uint32_t _nameHash;
  RpcTarget _target;
};

template <class TSignature>
class Rpc;

template <class... TArgs>
class Rpc<void(TArgs...)> : public RpcBase {
 public:
  template <class TOwner>
  Rpc(TOwner* owner, const char* name, RpcTarget target,
      void (TOwner::*handler)(PlayerRef, TArgs...))
      : RpcBase(owner, name, target), _handler(std::bind_front(handler, owner)) {}

  void operator()(const std::decay_t<TArgs>&... args) { Send(ToWire(Arguments{{args...}})); }

  void Receive(PlayerRef sender, std::string_view bytes) override {
    if (const auto arguments = FromWire<Arguments>(bytes)) {
      std::apply([&](const auto&... args) { _handler(sender, args...); }, arguments->Values);
    }
  }

 private:
  struct Arguments {
    std::tuple<std::decay_t<TArgs>...> Values;

    auto& WireFields() { return Values; }
    const auto& WireFields() const { return Values; }
  };

  std::function<void(PlayerRef, TArgs...)> _handler;
};

}  // namespace Zorvan

// RPC(Others, RPC_Wave, int times); declares the call RPC_Wave(times), and the method that it runs
// on its targets, which the class defines: void OnRPC_Wave(PlayerRef sender, int times).
#define RPC(target, name, ...)                                                                 \
  void On##name(::Zorvan::PlayerRef sender __VA_OPT__(, ) __VA_ARGS__);                        \
  ::Zorvan::Rpc<void(__VA_ARGS__)> name {                                                      \
    this, #name, ::Zorvan::RpcTarget::target, &std::remove_pointer_t<decltype(this)>::On##name \
  }
