#pragma once

#include <string>

// The browser that the desktop's user has chosen, and the programs for their files.
namespace Zorvan::SystemBrowser {

// http or https, with a host and without characters that disturb whoever shows it.
bool IsWebAddress(const std::string& url);
// The address is the opener's one argument: no shell reads it. Waits a moment at most; false for
// what is no web address, and where the program is missing or fails at once.
bool Open(const std::string& url, const std::string& opener = "xdg-open");
// The same for a file by its full path.
bool OpenFile(const std::string& path, const std::string& opener = "xdg-open");

}  // namespace Zorvan::SystemBrowser
