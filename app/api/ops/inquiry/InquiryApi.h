#pragma once

#include "app/api/client/Operation.h"
#include "engine/record/Record.h"

namespace Zorvan {

struct InquiryReportRequest {
  RECORD(InquiryReportRequest,
         (String, TargetId),
         (int64_t, TargetCode),
         (int32_t, ReportType, Required),
         (String, ReportText, Required));
};

RESPONSE_CODE(InquiryReportResponseCode, 0x6C2F93C1, (_0, 0), (_9201, 9201), (_9202, 9202));

struct InquiryReportResponse {
  RECORD(InquiryReportResponse, (InquiryReportResponseCode, ResponseCode, Required));
};

struct InquirySend {
  RECORD(InquirySend,
         (int32_t, Category, Required),
         (String, OsType, Required),
         (String, ConsoleInfo, Required),
         (String, Message, Required));
};

struct InquirySendRequest {
  RECORD(InquirySendRequest, (Box<InquirySend>, Inquiry, Required));
};

RESPONSE_CODE(InquirySendResponseCode, 0xB7923585, (_0, 0), (_9001, 9001), (_9002, 9002),
              (_9003, 9003));

struct InquirySendResponse {
  RECORD(InquirySendResponse, (InquirySendResponseCode, ResponseCode, Required));
};

struct InquiryApi {
  API_GROUP(InquiryApi);
  OPERATION(InquiryReportPost, Post, "/inquiry/report", Secured, InquiryReportRequest,
            InquiryReportResponse);
  OPERATION(InquirySendPost, Post, "/inquiry/send", Secured, InquirySendRequest,
            InquirySendResponse);
};

}  // namespace Zorvan
