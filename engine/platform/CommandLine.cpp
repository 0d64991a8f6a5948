/*
 * Sorts the arguments into a map by option name once, in the constructor, and answers from that
 * map afterwards. Reading stops at the first argument that fits nothing; Refusal reports it, so a
 * program asks Refusal before it relies on Get.
 */
#include "engine/platform/CommandLine.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>

#include "engine/text/Terminal.h"

namespace Zorvan {

CommandLine::CommandLine(int argc, char** argv, std::vector<Option> options, Option word)
    : _program(std::filesystem::path(argv[0]).filename()),
      _options(std::move(options)),
      _word(std::move(word)) {
  _options.push_back({"help", "", "shows this"});
  for (int i = 1; i < argc && _notUnderstood.empty(); ++i) {
    const std::string argument = argv[i];
    const auto option = std::ranges::find_if(
        _options, [&](const Option& each) { return argument == "--" + each.Name; });
    // The next argument is taken as the value even if it starts with a dash; an option that lacks
    // its value at the end falls through to the last branch. Given twice, the later value stays.
    if (option != _options.end() && (option->Value.empty() || i + 1 < argc)) {
      _given[option->Name] = option->Value.empty() ? "" : argv[++i];
    } else if (!argument.starts_with('-') && !_word.Name.empty() && !Has(_word.Name)) {
      _given[_word.Name] = argument;
    } else {
      _notUnderstood = argument;
    }
  }
}

std::optional<int> CommandLine::Refusal() const {
  const bool isWrong = !_notUnderstood.empty();
  if (!isWrong && !Has("help")) return std::nullopt;
  std::FILE* to = isWrong ? stderr : stdout;
  if (isWrong) Terminal::Tell("Not understood: " + _notUnderstood);
  const auto line = [to](const std::string& what, const std::string& help) {
    std::fprintf(to, "  %-20s %s\n", what.c_str(), help.c_str());
  };
  std::fprintf(to, "%s\n", _program.c_str());
  if (!_word.Name.empty()) line(_word.Value, _word.Help);
  for (const Option& option : _options) line("--" + option.Name + " " + option.Value, option.Help);
  // A wrong argument wins over --help: 2 rather than 0.
  return isWrong ? 2 : 0;
}

std::string CommandLine::Get(const std::string& name, std::string otherwise) const {
  const auto found = _given.find(name);
  return found == _given.end() ? otherwise : found->second;
}

}  // namespace Zorvan
