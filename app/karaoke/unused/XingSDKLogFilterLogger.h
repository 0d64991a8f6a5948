/*
 * Wraps another log handler and passes its calls on, except for plain Log messages that begin with
 * one of three fixed words.
 */
#pragma once

#include <algorithm>
#include <array>
#include <exception>
#include <functional>
#include <string_view>

namespace Zorvan {

enum class LogType { Error, Assert, Warning, Log, Exception };

class ILogHandler {
 public:
  virtual ~ILogHandler() = default;
  virtual void LogFormat(LogType logType, std::string_view message) = 0;
  virtual void LogException(std::exception_ptr exception) = 0;
};

// Keeps the karaoke engine's chatter out of a log.
class XingSDKLogFilterLogger : public ILogHandler {
 public:
  // The handler is kept by reference and not owned, so it must outlive this object.
  explicit XingSDKLogFilterLogger(ILogHandler& defaultLogHandler) : _default(defaultLogHandler) {}

  void LogFormat(LogType logType, std::string_view message) override {
    constexpr std::array chatter = {"Decode", "Progress", "ReceiveData"};
    const bool isChatter = std::ranges::any_of(
        chatter, [&](std::string_view start) { return message.starts_with(start); });
    // Both conditions must hold to drop a message: "Progress 10" vanishes as a Log but passes as a
    // Warning, and "In Progress" passes as either.
    if (logType != LogType::Log || !isChatter) _default.LogFormat(logType, message);
  }
  void LogException(std::exception_ptr exception) override { _default.LogException(exception); }

 private:
  ILogHandler& _default;
};

}  // namespace Zorvan
