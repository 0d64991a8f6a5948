/*
 * Reads the text of a template into a tree of nodes. Parse goes line by line, has SplitWords cut
 * each into words, sorts these into kind, name and values, and hangs the node below the nearest
 * earlier line that is indented less. What a line may take in memory is reckoned before it is
 * split, and the depth is limited. Malformed lines and length errors reach the caller as
 * TemplateError.
 */
#include "engine/assets/TemplateNode.h"

#include <algorithm>

#include "engine/core/UnfoldedBytes.h"

namespace Zorvan {

namespace {

// Whoever walks the tree calls itself for each level.
constexpr std::size_t MostDepth = 64;
// While a list grows it is there twice.
constexpr std::size_t LineBytes = 2 * sizeof(TemplateNode);
// A word is one string in the list of words and can become two more, a key and its value.
constexpr std::size_t WordBytes = 2 * 3 * sizeof(std::string);

// Words are parted by blanks; double quotes keep blanks in them, and \n is a line break.
std::vector<std::string> SplitWords(std::string_view line, int number) {
  std::vector<std::string> words;
  std::string word;
  bool quoted = false, any = false;
  for (std::size_t i = 0; i < line.size(); ++i) {
    const char c = line[i];
    if (quoted && c == '\\' && i + 1 < line.size()) {
      const char next = line[++i];
      word += next == 'n' ? '\n' : next;
    } else if (c == '"') {
      quoted = !quoted;
      any = true;
    } else if (c == ' ' && !quoted) {
      // The flag decides, not the word's length, so that "" counts as an empty word.
      if (any) words.push_back(std::exchange(word, {}));
      any = false;
    } else {
      word += c;
      any = true;
    }
  }
  if (quoted) throw TemplateError("line " + std::to_string(number) + ": a quote is not closed");
  if (any) words.push_back(std::move(word));
  return words;
}

}  // namespace

TemplateNode TemplateNode::Parse(std::string_view text) try {
  TemplateNode root;
  std::vector<std::pair<std::size_t, std::vector<std::size_t>>> open;  // indent, path of indices
  UnfoldedBytes unfolded;
  int number = 0;
  while (!text.empty()) {
    const std::size_t end = text.find('\n');
    std::string_view line = text.substr(0, end);
    if (line.ends_with('\r')) line.remove_suffix(1);
    text = end == std::string_view::npos ? std::string_view() : text.substr(end + 1);
    ++number;
    const std::size_t indent = line.find_first_not_of(' ');
    if (indent == std::string_view::npos || line[indent] == '#') continue;

    const auto mostWords = static_cast<std::size_t>(std::ranges::count(line.substr(indent), ' ')) + 1;
    unfolded.Take(1, LineBytes + 2 * line.size());
    unfolded.Take(mostWords, WordBytes);
    const std::vector<std::string> words = SplitWords(line.substr(indent), number);
    TemplateNode node;
    // There is a first word, since the line starts with something other than a blank.
    node.Kind = words[0];
    node.Line = number;
    for (std::size_t i = 1; i < words.size(); ++i) {
      // Only the first equals sign divides: "a=b=c" gives the key "a" and the value "b=c".
      const std::size_t equals = words[i].find('=');
      if (equals == std::string::npos) {
        if (!node.Name.empty()) {
          throw TemplateError("line " + std::to_string(number) + ": two names");
        }
        node.Name = words[i];
      } else {
        node.Values.emplace_back(words[i].substr(0, equals), words[i].substr(equals + 1));
      }
    }

    while (!open.empty() && open.back().first >= indent) open.pop_back();
    if (open.size() >= MostDepth) throw node.Error("nested too deeply");
    TemplateNode* parent = &root;
    // Indices, because pointers to nodes would dangle once a list of children grows. {0, 1} is the
    // second child of the first top line.
    std::vector<std::size_t> path = open.empty() ? std::vector<std::size_t>() : open.back().second;
    for (const std::size_t index : path) parent = &parent->Children[index];
    path.push_back(parent->Children.size());
    parent->Children.push_back(std::move(node));
    open.emplace_back(indent, std::move(path));
  }
  return root;
} catch (const std::length_error& error) {
  throw TemplateError(error.what());
}

TemplateError TemplateNode::Error(const std::string& what) const {
  return TemplateError("line " + std::to_string(Line) + ": " + what);
}

const std::string* TemplateNode::Find(std::string_view key) const {
  // If a key is there twice, the first one counts.
  for (const auto& [name, value] : Values) {
    if (name == key) return &value;
  }
  return nullptr;
}

}  // namespace Zorvan
