/*
 * Puts clothes on a character, and first gives them whatever of these they lack.
 */
#include "city/store/Outfits.h"

#include "engine/store/Database.h"

namespace Zorvan {

void SeeThatOwned(Database& db, std::string_view characterId, std::int32_t masterItemId) {
  // The new id is the character's with the item's number behind it: c7 and 12 make c712.
  db.Run(
      "INSERT INTO items (item_id, character_id, master_item_id, created_at) "
      "SELECT ?1 || ?2, ?1, ?2, 0 WHERE NOT EXISTS (SELECT 1 FROM items "
      "WHERE character_id = ?1 AND master_item_id = ?2)",
      characterId, masterItemId);
}

void Dress(Database& db, std::string_view characterId, const std::vector<std::int32_t>& outfit) {
  db.Run("DELETE FROM avatar_parts WHERE character_id = ?", characterId);
  std::int32_t position = 0;
  for (const std::int32_t part : outfit) {
    // This has to come first: the statement below copies from items, and would add nothing for a
    // part that isn't owned.
    SeeThatOwned(db, characterId, part);
    // Somebody may own several of one kind, and LIMIT 1 takes one of them for this position.
    db.Run(
        "INSERT INTO avatar_parts (character_id, position, master_item_id, item_id) "
        "SELECT character_id, ?, master_item_id, item_id FROM items "
        "WHERE character_id = ? AND master_item_id = ? LIMIT 1",
        position++, characterId, part);
  }
}

}  // namespace Zorvan
