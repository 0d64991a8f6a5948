/*
 * Keeps files in the platform's data store with their bytes XORed with a repeating pass phrase.
 * Writing and reading both go through QuickProcess, so a file has to be read with the phrase it
 * was written with. The text functions are the byte functions under other names.
 */
#include "app/core/storage/SecureFileUtil.h"

#include <filesystem>
#include <stdexcept>

#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

std::string EncryptUtil::QuickProcess(std::string_view data, std::string_view mask) {
  // Keeps the modulo below from dividing by zero; it throws even when there is no data.
  if (mask.empty()) throw std::invalid_argument("a file without a pass phrase");
  std::string result(data);
  // The mask starts over at its end: with 3 mask bytes, data byte 4 meets mask byte 1.
  for (std::size_t i = 0; i < result.size(); ++i) result[i] ^= mask[i % mask.size()];
  return result;
}

std::string SecureFileUtil::GetFullPath(std::string_view path) {
  return Platform::Current().Data().FullPath(path);
}

void SecureFileUtil::CreateDirectoryIfNeeded(std::string_view filePath) {
  // The last part of the path counts as the file's name and is not created.
  std::filesystem::create_directories(std::filesystem::path(GetFullPath(filePath)).parent_path());
}

void SecureFileUtil::WriteBytes(std::string_view bytes, std::string_view path,
                                  std::string_view passPhrase) {
  Platform::Current().Data().Write(path, EncryptUtil::QuickProcess(bytes, passPhrase));
}

std::string SecureFileUtil::ReadBytes(std::string_view path, std::string_view passPhrase) {
  // A missing file and an empty one give the same result; Exists tells them apart.
  return EncryptUtil::QuickProcess(Platform::Current().Data().Read(path).value_or(""), passPhrase);
}

void SecureFileUtil::WriteAllText(std::string_view text, std::string_view path,
                                  std::string_view passPhrase) {
  WriteBytes(text, path, passPhrase);
}

std::string SecureFileUtil::ReadAllText(std::string_view path, std::string_view passPhrase) {
  return ReadBytes(path, passPhrase);
}

bool SecureFileUtil::Exists(std::string_view path) {
  return Platform::Current().Data().Exists(path);
}

}  // namespace Zorvan
