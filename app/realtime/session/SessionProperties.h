#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <variant>
#include <vector>

namespace Zorvan {

// What a session is found by. A feature derives its own set, keeps the constructor and lists its
// further fields:
//   std::vector<Field> OwnFields() override { return {{"isMainRoom", &isMainRoom}}; }
struct SessionProperties {
  using Place = std::variant<std::string*, std::int32_t*, bool*>;
  using Field = std::pair<std::string, Place>;

  explicit SessionProperties(std::string masterId) : MasterId(std::move(masterId)) {}
  virtual ~SessionProperties() = default;
  virtual std::vector<Field> OwnFields() { return {}; }

  std::string MasterId;
};

}  // namespace Zorvan
