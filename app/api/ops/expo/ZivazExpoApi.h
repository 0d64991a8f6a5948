#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/expo/ExpoRecords.h"
#include "app/api/ops/expo/VirtualCpsRecords.h"

namespace Zorvan {

struct ZivazExpoApi {
  API_GROUP(ZivazExpoApi);
  OPERATION(ZivazExpoCollectLettersPublishUrl, Post, "/zivazExpo/collectLetters/publishUrl",
            Secured, NoRequest, ZivazExpoCollectLettersPublishUrlResponse);
  OPERATION(ZivazExpoItemAddPost, Post, "/zivazExpo/item/add", Secured, ZivazExpoItemAddRequest,
            ZivazExpoItemAddResponse);
  OPERATION(ZivazExpoTutorialProgressComplete, Post, "/zivazExpo/tutorial/progress/complete",
            Secured, NoRequest, ZivazExpoTutorialProgressCompleteResponse);
  OPERATION(ZivazExpoTutorialProgressSave, Post, "/zivazExpo/tutorial/progress/save", Secured,
            ZivazExpoTutorialProgressSaveRequest, ZivazExpoTutorialProgressSaveResponse);
  OPERATION(ZivazExpoTutorialProgressShow, Post, "/zivazExpo/tutorial/progress/show", Secured,
            NoRequest, ZivazExpoTutorialProgressShowResponse);
  OPERATION(ZivazExpoVirtualCpsDataShare, Post, "/zivazExpo/virtualCps/dataShare", Secured,
            NoRequest, ZivazExpoVirtualCpsDataShareResponse);
  OPERATION(ZivazExpoVirtualCpsGetCount, Post, "/zivazExpo/virtualCps/getCount", Secured, NoRequest,
            ZivazExpoVirtualCpsGetCountResponse);
  OPERATION(ZivazExpoVirtualCpsRealAggregate, Post, "/zivazExpo/virtualCps/realAggregate", Open,
            ZivazExpoVirtualCpsRealAggregateRequest, ZivazExpoVirtualCpsRealAggregateResponse);
  OPERATION(ZivazExpoVirtualCpsResult, Post, "/zivazExpo/virtualCps/result", Secured,
            ZivazExpoVirtualCpsResultRequest, ZivazExpoVirtualCpsResultResponse);
  OPERATION(ZivazExpoVirtualCpsShowAggregate, Post, "/zivazExpo/virtualCps/showAggregate", Secured,
            NoRequest, ZivazExpoVirtualCpsShowAggregateResponse);
};

}  // namespace Zorvan
