#pragma once

#include <string>
#include <string_view>

namespace Zorvan {

struct Call;

// Slow on purpose, and aside (see Call): whoever calls this or CheckPassword is a handler of
// Effort::Password.
std::string NewPasswordHash(Call& call, std::string_view password);
// `name` tells whose password it is; too many wrong ones end the call with 429. Without a hash the
// answer takes as long, so that names can't be found out by the clock.
bool CheckPassword(Call& call, const std::string& name, std::string_view password,
                   const std::string& hash);
// Ends the call with 429 when this guesser has made too many wrong guesses.
void TakeTry(Call& call, const std::string& guesser);

}  // namespace Zorvan
