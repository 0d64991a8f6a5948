/*
 * Holds the system lines that conversation NPCs speak and the helpers that read them. An NPC names
 * a group, the controller gives the lines of that group, and the line extensions then pick the
 * text and voice by language.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

class MasterConversationNpcSystemSerifController
    : public MasterController<MasterConversationNpcSystemSerif> {
 public:
  using MasterController::MasterController;

  // NPCs with the same SystemSerifGroupId share these lines.
  Rows<const MasterConversationNpcSystemSerif*> GetRecordsByGroupId(int32_t groupId) const {
    return Data().Where(&MasterConversationNpcSystemSerif::GroupId, groupId);
  }
};

struct MasterConversationNpcSystemSerifExtensions {
  static const String& LocalizedSerif(const MasterConversationNpcSystemSerif& line) {
    return Localized(line.SerifJp, line.SerifEn);
  }
  // Text and voice are chosen by the same call to Localized, each from its own pair of fields, so
  // a line needs both pairs filled for the two to match.
  static const String& LocalizedVoiceAssetId(const MasterConversationNpcSystemSerif& line) {
    return Localized(line.VoiceAssetIdJp, line.VoiceAssetIdEn);
  }
};

struct MasterConversationNpcExtensions {
  // What the NPC says of itself, such as to greet.
  static Rows<const MasterConversationNpcSystemSerif*> GetMasterConversationNpcSystemSerifs(
      const MasterConversationNpc& npc);
  // One of that type by chance; none when there is none.
  static const MasterConversationNpcSystemSerif* GetRandomMasterConversationNpcSystemSerif(
      const MasterConversationNpc& npc, EnumConversationNpcSystemSerifType serifType);
};

}  // namespace Zorvan
