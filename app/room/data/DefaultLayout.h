#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "app/room/data/RoomItemData.h"
#include "engine/core/Task.h"
#include "engine/json/JsonValue.h"

namespace Zorvan {

// The file that says how a first room is furnished. What it lacks reads as 0 or empty.
class DefaultLayout {
 public:
  static constexpr std::string_view Suffixes = ".json";
  static std::shared_ptr<DefaultLayout> FromFile(std::string_view json, const std::string& key);
  static Task<DefaultLayout> LoadAsync(std::string address, CancelToken token);
  explicit DefaultLayout(std::string_view json = "{}") : _file(JsonValue::Parse(json)) {}

  std::int32_t Number(std::string_view key) const;
  const std::string& Text(std::string_view key) const { return _file[key].Text(); }
  // Each takes a copy of its item that the player owns and that no other has taken, if there is
  // one.
  std::vector<InteriorItemData> InteriorItems() const;
  std::vector<StreamItemData> StreamItems() const;

 private:
  JsonValue _file;
};

}  // namespace Zorvan
