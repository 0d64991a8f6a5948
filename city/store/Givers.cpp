/*
 * Picks which of the things left for somebody has to go, in two rounds: first among crowds, then
 * among the givers within the chosen crowd. A crowd is everyone who shares an address, or a single
 * giver without one.
 */
#include "city/store/Givers.h"

#include <ranges>

#include "city/server/Call.h"
#include "engine/core/WhoMakesRoom.h"

namespace Zorvan {

namespace {

std::string GiverOf(const DatabaseRow& row) { return row.Text("giver"); }

std::string CrowdOf(const DatabaseRow& row) {
  return row.IsNull("address") ? GiverOf(row) : row.Text("address");
}

}  // namespace

std::optional<DatabaseRow> WhatMakesRoom(Call& call, const std::vector<DatabaseRow>& left) {
  const auto self = call.Db.First("SELECT ?1 AS giver, address FROM accounts WHERE id = ?2",
                                  call.CharacterId, call.AccountId);
  const std::string own = CrowdOf(*self);
  const auto greediest = WhoMakesRoom(left, own, CrowdOf);
  const auto isTheirs = [&](const DatabaseRow& row) {
    return CrowdOf(row) == greediest.value_or(own);
  };
  // Those behind one address may be a whole party.
  const auto giver = WhoMakesRoom(left | std::views::filter(isTheirs),
                                  greediest ? std::string() : call.CharacterId, GiverOf);
  if (!greediest && !giver) return std::nullopt;
  // The first match is the oldest, because the rows come in that order; a caller who sorts them
  // otherwise loses another one.
  const auto goes = std::ranges::find_if(left, [&](const DatabaseRow& row) {
    return isTheirs(row) && (!giver || GiverOf(row) == *giver);
  });
  return *goes;
}

}  // namespace Zorvan
