/*
 * Holds the data of a seasonal game: the event, its start items, titles, areas, zombies and
 * rubbish. The event row is the root and points by group id to start items, areas and titles. Each
 * area in turn points to its zombies and placement restrictions, and each zombie to its
 * purification texts. Quantities are integers whose scale differs from column to column.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

struct MasterHalloween2023Event {
  RECORD(MasterHalloween2023Event,
         (int32_t, Id), (String, Name), (String, AssetId), (String, Summary),
         (int32_t, Halloween2023GameStartItemGroupId), (int32_t, Halloween2023AreasGroupId),
         (int32_t, Halloween2023TitlesGroupId), (DateTime, OpenAt), (DateTime, CloseAt),
         (int32_t, MaterialItemId));
};

// The scales are in thousandths.
struct MasterHalloween2023GameStartItem {
  // A scale of 1000 leaves the value as it is, and 1500 makes it one and a half times as large.
  // Divide as floating point, since integer division would turn 1500 into 1.
  RECORD(MasterHalloween2023GameStartItem,
         (int32_t, Id), (int32_t, GroupId), (int32_t, ItemId), (int32_t, EventPointScale),
         (int32_t, PowerChargeScale), (String, AssetId));
};

struct MasterHalloween2023Title {
  RECORD(MasterHalloween2023Title,
         (int32_t, Id), (int32_t, GroupId), (String, TitleName), (int32_t, RequiredEventPoint),
         (String, AssetId), (String, ListThumbnailAssetId));
};

struct MasterHalloween2023Area {
  RECORD(MasterHalloween2023Area,
         (int32_t, Id), (int32_t, GroupId), (int32_t, TransportMenuId), (int32_t, SpawnPointId),
         (int32_t, Halloween2023PlacementRestrictionsGroupId),
         (int32_t, Halloween2023ZombiesGroupId));
};

// Rubbish has no GroupId, so unlike zombies it cannot be assigned to an area by group.
struct MasterHalloween2023Rubbish {
  RECORD(MasterHalloween2023Rubbish,
         (int32_t, Id), (String, AssetId), (String, EffectAssetId1), (String, EffectAssetId2),
         (String, EffectAssetId3), (int32_t, Score), (String, CollectTextAssetId));
};

// Speeds are in thousandths of the player's, times in milliseconds, distances in thousandths of a
// unit, angles in hundredths of a degree.
struct MasterHalloween2023Zombie {
  // For example, ZombieMovingSpeedChase 800 is 0.8 of the player's speed, WaitTime 2000 is 2
  // seconds and SightDistance 5000 is 5 units. SightAngle 9000 is 90 degrees; the thousandths used
  // for building angles would wrongly give 9.
  RECORD(MasterHalloween2023Zombie,
         (int32_t, Id), (int32_t, GroupId), (String, AssetId), (int32_t, ZombieMovingSpeedNormal),
         (int32_t, ZombieMovingSpeedChase), (int32_t, WaitTime), (int32_t, SightDistance),
         (int32_t, SightAngle), (int32_t, AttackDistance), (int32_t, AttackAngle),
         (int32_t, AttackTime), (int32_t, ChaseTime), (String, VoiceAddress1),
         (String, VoiceAddress2), (String, VoiceAddress3), (String, VoiceAddress4),
         (int32_t, Halloween2023ZombiePurificationTextGroupId));
};

// Zombies, rubbish and vaccines each have their own pair of spawn interval and placement limit, so
// each kind can be tuned without touching the others.
struct MasterHalloween2023PlacementRestriction {
  RECORD(MasterHalloween2023PlacementRestriction,
         (int32_t, Id), (int32_t, GroupId), (int32_t, ZombieSpawnInterval),
         (int32_t, ZombiePlacementLimit), (int32_t, RubbishSpawnInterval),
         (int32_t, RubbishPlacementLimit), (int32_t, VaccineSpawnInterval),
         (int32_t, VaccinePlacementLimit));
};

// Parameters are rows found by Key and not columns, so a misspelt key is not caught at compile
// time. Values are integers only.
struct MasterHalloween2023IngameParameter {
  RECORD(MasterHalloween2023IngameParameter, (int32_t, Id), (String, Key), (int32_t, Value));
};

struct MasterHalloween2023ZombiePurificationText {
  RECORD(MasterHalloween2023ZombiePurificationText,
         (int32_t, Id), (int32_t, GroupId), (String, Text));
};

}  // namespace Zorvan
