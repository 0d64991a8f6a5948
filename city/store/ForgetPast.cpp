#include "city/store/ForgetPast.h"

#include "city/server/LetOthersIn.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

class Past {
 public:
  // The schema itself says what belongs to what.
  explicit Past(Call& call)
      : _call(call),
        _links(call.Db.All(
            "SELECT tables.name AS child, \"from\" AS field, \"table\" AS owner, coalesce(\"to\", "
            "(SELECT name FROM pragma_table_info(\"table\") WHERE pk = 1)) AS key "
            "FROM main.sqlite_master AS tables JOIN pragma_foreign_key_list(tables.name) "
            "WHERE tables.type = 'table' AND on_delete = 'CASCADE'")) {}

  // What belongs to these rows of a table, and before it what belongs to that.
  void Forget(const std::string& owner, const std::string& rows) {
    for (const DatabaseRow& link : _links) {
      if (link.Text("owner") != owner) continue;
      const std::string child = link.Text("child");
      const std::string owned = link.Text("field") + " IN (SELECT " + link.Text("key") + " FROM " +
                                owner + " WHERE " + rows + ")";
      Forget(child, owned);
      // Without these nobody could ask again.
      if (child != "characters" && child != "sessions") Remove(child, owned);
    }
  }

 private:
  void Remove(const std::string& table, const std::string& rows) {
    // A recording goes with its sound, which may be megabytes.
    const bool isLarge = table == "karaoke_archives" || table == "pictures";
    const std::string some = "DELETE FROM " + table + " WHERE rowid IN (SELECT rowid FROM " + table +
                             " WHERE " + rows + " LIMIT ?2)";
    while (_call.Db.Run(some, _call.AccountId, isLarge ? 1 : 50)) LetOthersIn(_call);
  }

  Call& _call;
  const std::vector<DatabaseRow> _links;
};

}  // namespace

void ForgetPast(Call& call) { Past(call).Forget("accounts", "id = ?1"); }

}  // namespace Zorvan
