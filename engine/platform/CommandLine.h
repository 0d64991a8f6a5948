#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

// What a program was started with, read by the list of its options.
class CommandLine {
 public:
  struct Option {
    // Without the dashes.
    std::string Name;
    // What follows it, such as "FOLDER"; empty for a switch.
    std::string Value;
    std::string Help;
  };

  // `word` names the one argument that may stand without an option, if there is such.
  CommandLine(int argc, char** argv, std::vector<Option> options, Option word = {});

  // When the program is not to run: prints the help, and gives the code to end with.
  std::optional<int> Refusal() const;
  bool Has(const std::string& name) const { return _given.contains(name); }
  std::string Get(const std::string& name, std::string otherwise = {}) const;

 private:
  std::string _program;
  std::vector<Option> _options;
  Option _word;
  std::map<std::string, std::string> _given;
  std::string _notUnderstood;
};

}  // namespace Zorvan
