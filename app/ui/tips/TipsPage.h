#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Task.h"

namespace Zorvan {

class Sprite;

// One page of tips, in the user's language and with its pictures loaded.
struct TipsPage {
  std::string Title;
  std::string Text;
  std::shared_ptr<const Sprite> Picture;
  std::shared_ptr<const Sprite> Icon;
  // A page of its own behind a button.
  std::shared_ptr<const TipsPage> SubPage;
  bool HasFaqButton = false;
  bool IsLarge = false;

  static Task<std::vector<TipsPage>> OfTutorialAsync(int tutorialType);
  static Task<std::vector<TipsPage>> OfAreaAsync(int tipsType);
  static Task<std::vector<TipsPage>> OfRiddleGameAsync(int groupId);
};

}  // namespace Zorvan
