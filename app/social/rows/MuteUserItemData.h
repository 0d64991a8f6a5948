#pragma once

#include <memory>
#include <string>

#include "app/api/ops/liver/LiverFanRecords.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class Texture;

// Somebody whom a performer has muted. Copies share the icon and its load, so only they are equal.
class MuteUserItemData {
 public:
  using ObservableIcon = ObservableValue<std::shared_ptr<Texture>>;

  // Begins to load the icon.
  explicit MuteUserItemData(const LiverMuteListResponseMuteUsers& entry);

  std::string UserId;
  std::string CharacterId;
  std::string CharacterName;
  DateTime RegisteredAt;
  // White until it has come.
  std::shared_ptr<ObservableIcon> Icon;

  Task<> LoadIconAsync(std::string iconUrl, CancelToken token) const;
  // Ends the load and lets go of the icon and of those who follow it.
  void Dispose();

  std::string ToString() const;
  bool operator==(const MuteUserItemData&) const = default;

 private:
  std::shared_ptr<CancelSource> _cts;
};

}  // namespace Zorvan
