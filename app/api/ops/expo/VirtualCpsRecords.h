#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

TEXT_ENUM(EnumZivazExpoVirtualCpsQuestion1Choice, (A, 1), (B, 2), (C, 3));
TEXT_ENUM(EnumZivazExpoVirtualCpsQuestion2Choice, (A, 1), (B, 2), (C, 3));
TEXT_ENUM(EnumZivazExpoVirtualCpsFuture, (X, 1), (Y, 2), (Z, 3));

TEXT_ENUM(EnumZivazExpoVirtualCpsFutureDistribution, (_1, 1, "DISTRIBUTION_1"),
          (_2, 2, "DISTRIBUTION_2"), (_3, 3, "DISTRIBUTION_3"), (_4, 4, "DISTRIBUTION_4"),
          (_5, 5, "DISTRIBUTION_5"), (_6, 6, "DISTRIBUTION_6"), (_7, 7, "DISTRIBUTION_7"),
          (_8, 8, "DISTRIBUTION_8"), (_9, 9, "DISTRIBUTION_9"));

RESPONSE_CODE(ZivazExpoVirtualCpsGetCountResponseCode, 0xF02C7D26, (SUCCESS, 0));

struct ZivazExpoVirtualCpsGetCountResponse {
  RECORD(ZivazExpoVirtualCpsGetCountResponse,
         (ZivazExpoVirtualCpsGetCountResponseCode, ResponseCode, Required),
         (int32_t, Count));
};

// How one future ranks, on a scale of 1 to 9.
struct VirtualCpsDistributionPerFuture {
  RECORD(VirtualCpsDistributionPerFuture,
         (EnumZivazExpoVirtualCpsFuture, Future, Required),
         (EnumZivazExpoVirtualCpsFutureDistribution, Distribution, Required));
};

struct VirtualCpsFutureAggregateReal {
  RECORD(VirtualCpsFutureAggregateReal,
         (List<VirtualCpsDistributionPerFuture>, Total, Required),
         (List<VirtualCpsDistributionPerFuture>, Recent, Required));
};

struct VirtualCpsFutureAggregateVirtual {
  RECORD(VirtualCpsFutureAggregateVirtual,
         (List<VirtualCpsDistributionPerFuture>, Total, Required),
         (List<VirtualCpsDistributionPerFuture>, Recent, Required));
};

struct VirtualCpsFutureAggregateBoth {
  RECORD(VirtualCpsFutureAggregateBoth,
         (List<VirtualCpsDistributionPerFuture>, Total, Required),
         (List<VirtualCpsDistributionPerFuture>, Recent, Required));
};

struct VirtualCpsFutureAggregate {
  RECORD(VirtualCpsFutureAggregate,
         (Box<VirtualCpsFutureAggregateReal>, Real, Required),
         (Box<VirtualCpsFutureAggregateVirtual>, Virtual, Required),
         (Box<VirtualCpsFutureAggregateBoth>, Both, Required));
};

struct ZivazExpoVirtualCpsResultRequestChoices {
  RECORD(ZivazExpoVirtualCpsResultRequestChoices,
         (EnumZivazExpoVirtualCpsQuestion1Choice, Question1, Required),
         (EnumZivazExpoVirtualCpsQuestion2Choice, Question2, Required));
};

struct ZivazExpoVirtualCpsResultRequest {
  RECORD(ZivazExpoVirtualCpsResultRequest,
         (Box<ZivazExpoVirtualCpsResultRequestChoices>, Choices, Required));
};

RESPONSE_CODE(ZivazExpoVirtualCpsResultResponseCode, 0xCAE27D5F, (SUCCESS, 0));

struct ZivazExpoVirtualCpsResultResponse {
  RECORD(ZivazExpoVirtualCpsResultResponse,
         (ZivazExpoVirtualCpsResultResponseCode, ResponseCode, Required),
         (std::optional<EnumZivazExpoVirtualCpsFuture>, Future),
         (Box<VirtualCpsFutureAggregate>, Aggregate));
};

RESPONSE_CODE(ZivazExpoVirtualCpsShowAggregateResponseCode, 0xF4BB8868, (SUCCESS, 0));

struct ZivazExpoVirtualCpsShowAggregateResponse {
  RECORD(ZivazExpoVirtualCpsShowAggregateResponse,
         (ZivazExpoVirtualCpsShowAggregateResponseCode, ResponseCode, Required),
         (Box<VirtualCpsFutureAggregate>, Aggregate));
};

struct ZivazExpoVirtualCpsDataShareResponseQuestion1 {
  RECORD(ZivazExpoVirtualCpsDataShareResponseQuestion1,
         (int32_t, ChoiceACount, Required),
         (int32_t, ChoiceBCount, Required),
         (int32_t, ChoiceCCount, Required));
};

struct ZivazExpoVirtualCpsDataShareResponseQuestion2 {
  RECORD(ZivazExpoVirtualCpsDataShareResponseQuestion2,
         (int32_t, ChoiceACount, Required),
         (int32_t, ChoiceBCount, Required),
         (int32_t, ChoiceCCount, Required));
};

struct ZivazExpoVirtualCpsDataShareResponseResult {
  RECORD(ZivazExpoVirtualCpsDataShareResponseResult,
         (int32_t, FutureXCount, Required),
         (int32_t, FutureYCount, Required),
         (int32_t, FutureZCount, Required));
};

struct ZivazExpoVirtualCpsDataShareResponse {
  RECORD(ZivazExpoVirtualCpsDataShareResponse,
         (DateTime, UpdateAt, Required),
         (Box<ZivazExpoVirtualCpsDataShareResponseQuestion1>, Question1, Required),
         (Box<ZivazExpoVirtualCpsDataShareResponseQuestion2>, Question2, Required),
         (Box<ZivazExpoVirtualCpsDataShareResponseResult>, Result, Required));
};

struct ZivazExpoVirtualCpsRealAggregateRequest {
  RECORD(ZivazExpoVirtualCpsRealAggregateRequest, (std::optional<DateTime>, Day, DateOnly));
};

RESPONSE_CODE(ZivazExpoVirtualCpsRealAggregateResponseCode, 0xAFA12FFD, (SUCCESS, 0));

struct ZivazExpoVirtualCpsRealAggregateResponse {
  RECORD(ZivazExpoVirtualCpsRealAggregateResponse,
         (ZivazExpoVirtualCpsRealAggregateResponseCode, ResponseCode, Required));
};

}  // namespace Zorvan
