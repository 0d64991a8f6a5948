#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Remembers which tips the user has seen. Those of a tutorial are bits of a flag that the server
// keeps for the account; those of an area are kept in a file on the device.
class TutorialTipsManager : public Component {
 public:
  static TutorialTipsManager& Current();

  // A value of Constants::TutorialType.
  bool LoadTutorialTipsShowState(int tutorialType) const;
  std::int32_t GetTutorialFlag() const;
  // Marks a tutorial as shown, without waiting for the server.
  void SendTutorialFlag(int tutorialType);
  Task<> SetTutorialFlag(std::int32_t flag);
  static bool CheckIsKaraokeTutorial(int tutorialType);

  // The tips that an area shows when it is entered, shown before or not; -1 for none.
  int CheckTipsShowState(int areaId) const;
  bool CheckLocalTipsLoadData(std::int64_t tipsType, std::int64_t areaId) const;
  void AddLocalTipsData(std::int64_t tipsType, std::int64_t areaId);
  void TipsClearLocalData();

  // Hands on what earlier versions of the app kept on the device, once after each login. It stays
  // until the server has it.
  Task<> CarryOverLocalDataAsync();
  // At logout.
  void DeleteLocalData();

  // The app's copy of a flag that the server keeps for the user; whoever has those sets this.
  std::function<std::string(const std::string& label)> GetSystemFlag;
  // By default through the network client.
  std::function<Task<>(std::string label, std::string value)> SetSystemFlag;

 protected:
  void OnCreate() override;
};

}  // namespace Zorvan
