#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <tuple>
#include <type_traits>

#include "engine/realtime/PlayerRef.h"
#include "engine/realtime/SpokenText.h"
#include "engine/realtime/protocol/Wire.h"
#include "engine/realtime/protocol/WireType.h"

namespace Zorvan {

class SessionBehaviour;

// Base of the remote calls that a behaviour declares. They arrive reliably and in order; without a
// session nothing is sent.
class RpcBase {
 public:
  virtual ~RpcBase() = default;
  RpcBase(const RpcBase&) = delete;

  const char* Name() const { return _name; }
  std::uint32_t NameHash() const { return _nameHash; }
  RpcTarget Target() const { return _target; }
  virtual std::string TypeOfArguments() const = 0;
  // Arguments that are not this call's are dropped.
  virtual void Receive(PlayerRef sender, std::string_view arguments, const std::string& speech) = 0;

 protected:
  RpcBase(SessionBehaviour* owner, const char* name, RpcTarget target);
  void Send(std::string arguments, std::string speech);

 private:
  SessionBehaviour* _owner;
  const char* _name;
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

  void operator()(const std::decay_t<TArgs>&... args) {
    std::string speech;
    (ExchangeSpeech(speech, args), ...);
    Send(ToWire(Arguments{{args...}}), std::move(speech));
  }

  std::string TypeOfArguments() const override { return WireType<Arguments>::Name(); }
  void Receive(PlayerRef sender, std::string_view bytes, const std::string& speech) override {
    auto arguments = FromWire<Arguments>(bytes);
    if (!arguments) return;
    std::apply(
        [&](auto&... args) {
          (ExchangeSpeech(args, speech), ...);
          _handler(sender, args...);
        },
        arguments->Values);
  }

 private:
  struct Arguments {
    std::tuple<std::decay_t<TArgs>...> Values;

    auto& WireFields() { return Values; }
    const auto& WireFields() const { return Values; }
  };
  static_assert((0 + ... + std::is_same_v<std::decay_t<TArgs>, SpokenText>) <= 1);

  // Does something only between a SpokenText and the text that stands for it on the way.
  template <class T, class TOther>
  static void ExchangeSpeech(T& to, const TOther& from) {
    if constexpr (std::is_same_v<T, SpokenText> || std::is_same_v<TOther, SpokenText>) to = from;
  }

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
