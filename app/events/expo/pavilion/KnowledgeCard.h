#pragma once

#include <span>
#include <string>

namespace Zorvan {

// Something worth knowing about railways, and where in the pavilion one comes across it.
struct KnowledgeCard {
  struct Words {
    std::string Title;
    std::string Text;
    std::string Hint;
  };

  std::string Picture;
  Words Japanese;
  Words English;

  static std::span<const KnowledgeCard> OfStage1();
  static std::span<const KnowledgeCard> OfStage2();
};

}  // namespace Zorvan
