#pragma once

#include <vector>

#include "app/masterdata/tables/NpcTables.h"
#include "app/world/builder/AreaObjectFactory.h"

namespace Zorvan {

class NPCController;

// Brings the people of an area into it, and single ones onto a performer's stage.
class NPCFactory : public AreaObjectFactory {
 public:
  Task<> BuildAsync(AreaHandlerPtr handler, CancelToken token) override;

  // Where the master data places it. Without a parent it stands at the top of the scene.
  static Task<Ref<NPCController>> GenerateNPCAsync(Ref<SceneObject> parent,
                                                   const MasterNpc& npcRecord, CancelToken token);
  // A fixture of a performer's room: the room places it, and people walk around it.
  static Task<Ref<SceneObject>> GenerateFixtureAsync(std::int32_t masterNpcId, CancelToken token);

 private:
  static std::vector<const MasterNpc*> NpcsOf(const AreaHandler& handler);
  static Task<> GenerateInAreaAsync(Ref<SceneObject> root, const MasterNpc& npcRecord,
                                    CancelToken token);
};

}  // namespace Zorvan
