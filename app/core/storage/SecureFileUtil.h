#pragma once

#include <string>
#include <string_view>

// Files below the app's persistent data folder whose content does not lie there in the clear. Each
// has exactly the length of its content. Reading never fails: what is missing reads as empty.
// Failed writes throw.
namespace Zorvan::SecureFileUtil {

std::string GetFullPath(std::string_view path);
void CreateDirectoryIfNeeded(std::string_view filePath);
void WriteBytes(std::string_view bytes, std::string_view path, std::string_view passPhrase);
std::string ReadBytes(std::string_view path, std::string_view passPhrase);
void WriteAllText(std::string_view text, std::string_view path, std::string_view passPhrase);
std::string ReadAllText(std::string_view path, std::string_view passPhrase);
bool Exists(std::string_view path);

}  // namespace Zorvan::SecureFileUtil

namespace Zorvan::EncryptUtil {

// Enciphers and deciphers: the same call undoes itself. Keeps readers out, not attackers.
std::string QuickProcess(std::string_view data, std::string_view mask);

}  // namespace Zorvan::EncryptUtil
