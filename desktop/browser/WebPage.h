#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

// A simple page of the service: a heading, texts, pictures, links and one form.
struct WebPage {
  enum class Kind { Heading, Text, Picture, Link, Hidden, Field, Password, Box, Submit };

  struct Part {
    Kind Type = Kind::Text;
    // What the user reads on it.
    std::string Text;
    // Of an input.
    std::string Name;
    std::string Value;
    // Where a link leads, or where a picture lies.
    std::string Target;
  };

  std::vector<Part> Parts;
  // Where the form goes.
  std::string Action;

  static WebPage Parse(std::string_view html);
};

}  // namespace Zorvan
