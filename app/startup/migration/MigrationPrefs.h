/*
 * Remembers how far migrations have run; another key would forget it.
 */
#pragma once

#include "app/core/Preference.h"

namespace Zorvan::Prefs {

inline constexpr Integer LastMigrationRunVersionCode{
    "MigrationManager.lastMigrationRunVersionCode"};

}  // namespace Zorvan::Prefs
