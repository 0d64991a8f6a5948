#pragma once

#include <memory>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Task.h"
#include "engine/record/List.h"
#include "engine/record/String.h"

namespace Zorvan {

class LiveSessionMemberManager;
class MuteReminder;
class NetworkAvatarModel;
struct BuildingArea;
struct CharacterCheckIsMuteResponseCharacters;
struct MasterArea;

// Adds to a session's members what only the server knows of them. Every join gets a new one.
class IMemberDataInjector {
 public:
  virtual ~IMemberDataInjector() = default;

  virtual Task<> StartAsync(LiveSessionMemberManager& members, CancelToken token) = 0;
  virtual void ShutDown() = 0;
  virtual Task<> InjectAsync(Ref<NetworkAvatarModel> model, CancelToken token) = 0;
  // The token ends before the injector does.
  virtual Task<> InjectAllAsync(CancelToken token) = 0;
};

// For a user's room, where nobody is muted.
class DefaultMemberDataInjector : public IMemberDataInjector {
 public:
  Task<> StartAsync(LiveSessionMemberManager&, CancelToken) override { co_return; }
  void ShutDown() override {}
  Task<> InjectAsync(Ref<NetworkAvatarModel> model, CancelToken token) override;
  Task<> InjectAllAsync(CancelToken) override { co_return; }
};

// Keeps track of who is muted in a place, the player too. Who can't be checked is not muted.
class MemberDataInjector : public DefaultMemberDataInjector {
 public:
  MemberDataInjector();
  ~MemberDataInjector() override;

  Task<> StartAsync(LiveSessionMemberManager& members, CancelToken token) override;
  void ShutDown() override;
  Task<> InjectAsync(Ref<NetworkAvatarModel> model, CancelToken token) override;
  Task<> InjectAllAsync(CancelToken token) override;

 protected:
  using Row = CharacterCheckIsMuteResponseCharacters;

  virtual Task<Row> RequestAsync(String characterId, CancelToken token) = 0;
  virtual Task<List<Row>> RequestAsync(std::vector<String> characterIds, CancelToken token) = 0;

 private:
  Task<bool> IsMuteAsync(std::string characterId, CancelToken token);
  Task<> CheckPlayerAsync(CancelToken token);

  // None outside its session.
  LiveSessionMemberManager* _memberManager = nullptr;
  std::unique_ptr<MuteReminder> _muteReminder;
};

class AreaMemberDataInjector : public MemberDataInjector {
 public:
  explicit AreaMemberDataInjector(const MasterArea& area);

 private:
  Task<Row> RequestAsync(String characterId, CancelToken token) override;
  Task<List<Row>> RequestAsync(std::vector<String> characterIds, CancelToken token) override;

  std::int32_t _masterAreaId;
};

class BuildingMemberDataInjector : public MemberDataInjector {
 public:
  explicit BuildingMemberDataInjector(const BuildingArea& area);

 private:
  Task<Row> RequestAsync(String characterId, CancelToken token) override;
  Task<List<Row>> RequestAsync(std::vector<String> characterIds, CancelToken token) override;

  std::int64_t _buildingAreaId;
};

}  // namespace Zorvan
