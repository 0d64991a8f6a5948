#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/store/MappedFile.h"

namespace Zorvan {

// Several files in one, as they are downloaded together.
class Bundle {
 public:
  using Files = std::map<std::string, std::string, std::less<>>;

  static std::string Write(const Files& files);
  // None when the bytes are no whole bundle.
  static std::optional<Bundle> Read(std::string bytes);
  static std::optional<Bundle> Read(MappedFile file);

  const std::string_view* Find(std::string_view key) const;

 private:
  static std::optional<Bundle> Read(std::shared_ptr<const void> holder, std::string_view bytes);

  // Of the bytes.
  std::shared_ptr<const void> _holder;
  std::map<std::string, std::string_view, std::less<>> _files;
};

}  // namespace Zorvan
