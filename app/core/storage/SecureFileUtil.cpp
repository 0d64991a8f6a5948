#include "app/core/storage/SecureFileUtil.h"

#include <stdexcept>

#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

std::string EncryptUtil::QuickProcess(std::string_view data, std::string_view mask) {
  if (mask.empty()) throw std::invalid_argument("a file without a pass phrase");
  std::string result(data);
  for (std::size_t i = 0; i < result.size(); ++i) result[i] ^= mask[i % mask.size()];
  return result;
}

void SecureFileUtil::WriteAllText(std::string_view text, std::string_view path,
                                  std::string_view passPhrase) {
  Platform::Current().Data().Write(path, EncryptUtil::QuickProcess(text, passPhrase));
}

std::string SecureFileUtil::ReadAllText(std::string_view path, std::string_view passPhrase) {
  return EncryptUtil::QuickProcess(Platform::Current().Data().Read(path).value_or(""), passPhrase);
}

bool SecureFileUtil::Exists(std::string_view path) {
  return Platform::Current().Data().Exists(path);
}

}  // namespace Zorvan
