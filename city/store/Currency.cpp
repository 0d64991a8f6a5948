/*
 * Reads the signed-in account's balance and changes it along with its history.
 */
#include "city/store/Currency.h"

#include "city/server/Call.h"
#include "engine/store/Database.h"

namespace Zorvan {

std::int64_t BalanceOf(Call& call) {
  return call.Db.Number("SELECT balance FROM accounts WHERE id = ?", call.AccountId);
}

// The database does the sum itself, so no balance read earlier is written back. An Amount of -300
// turns 1000 into 700.
void ChangeBalance(Call& call, const CurrencyChange& change) {
  call.Db.Run("UPDATE accounts SET balance = balance + ? WHERE id = ?", change.Amount,
              call.AccountId);
  call.Db.Run(
      "INSERT INTO currency_history (account_id, amount, package_id, reason, count, created_at) "
      "VALUES (?, ?, ?, ?, ?, ?)",
      call.AccountId, change.Amount, change.PackageId, change.Reason, change.Count, call.Now);
}

}  // namespace Zorvan
