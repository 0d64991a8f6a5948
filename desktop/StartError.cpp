/*
 * Turns exceptions into messages in English and Japanese and shows them on the terminal or in a
 * window, each by its own language setting.
 */
#include "desktop/StartError.h"

#include <filesystem>

#include "app/core/Constants.h"
#include "engine/platform/UserSystem.h"
#include "engine/text/Terminal.h"
#include "engine/window/MessageBox.h"

namespace Zorvan {

StartError StartError::From(const std::exception& error) {
  // One that is already worded for the user stays as it is.
  if (const auto* known = dynamic_cast<const StartError*>(&error)) return *known;
  // Has to come before the general case, which would take it too and lose the advice about writing
  // rights.
  if (const auto* file = dynamic_cast<const std::filesystem::filesystem_error*>(&error)) {
    const std::string path = "\n" + file->path1().string();
    return {"The app can't keep its files here. Make sure that you may write to this place." + path,
            "ここにはアプリのファイルを保存できません。書き込みの権限を確認してください。" + path};
  }
  const std::string detail = std::string("\n") + error.what();
  return {"Something went wrong, and the app can't go on." + detail,
          "問題が発生したため、アプリを続けられません。" + detail};
}

std::string StartError::TextIn(SystemLanguage language) const {
  // what() is the English text.
  return language == SystemLanguage::Japanese ? _japanese : what();
}

void StartError::TellOnTerminal() const {
  Terminal::Tell(TextIn(UserSystem::TerminalLanguage()));
}

void StartError::TellInWindow() const {
  ShowMessageBox(Constants::PRODUCT_NAME, TextIn(UserSystem::Language()));
}

}  // namespace Zorvan
