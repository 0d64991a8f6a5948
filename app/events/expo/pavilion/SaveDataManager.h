#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Task.h"

namespace Zorvan {

// What a visitor has reached in the pavilion. The city keeps it as flags, 1 for yes.
class SaveDataManager : public std::enable_shared_from_this<SaveDataManager> {
 public:
  static constexpr const char* FlagPrefix = "zivaz_expo_0";
  static constexpr const char* Stage1ClearFlagName = "zivaz_expo_001";
  static constexpr const char* Stage2ClearFlagName = "zivaz_expo_002";
  static std::string Stage1KnowledgeFlagName(int index);
  static std::string Stage2KnowledgeFlagName(int index);

  SaveDataManager();
  SaveDataManager(const SaveDataManager&) = delete;

  bool Stage1Clear = false;
  bool Stage2Clear = false;
  // The cards that were found.
  std::array<bool, 7> Stage1Knowledge{};
  std::array<bool, 1> Stage2Knowledge{};

  Task<> LoadAsync(CancelToken token);
  // What was found once stays found. All of it shows at once, and goes on being saved when the
  // visitor leaves.
  Task<> SetStage1Knowledge(const std::vector<bool>& knowledgeStates);
  Task<> SetStage2Knowledge(const std::vector<bool>& knowledgeStates);
  Task<> ClearStage1();
  Task<> ClearStage2();

 private:
  struct Flag {
    std::string Name;
    bool* Value;
  };

  void TakeKnownFlags();
  Task<> SaveAsync();

  std::vector<Flag> _flags;
  bool _isLoaded = false;
};

}  // namespace Zorvan
