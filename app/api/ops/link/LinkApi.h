/*
 * Describes how a redirect link is published and then opened. Publishing is a Secured POST that
 * sends a MasterLinkRedirectUrlId and gets back a Uuid; that id fills the {uuid} part of the Open
 * GET route, which answers with a plain JsonBody.
 */
#pragma once

#include "app/api/client/Operation.h"

namespace Zorvan {

RESPONSE_CODE(LinkRedirectUrlPublishResponseCode, 0xDCC2305A, (SUCCESS, 0), (NOT_FOUND, 480101));

struct LinkRedirectUrlPublishRequest {
  RECORD(LinkRedirectUrlPublishRequest, (int32_t, MasterLinkRedirectUrlId, Required));
};

struct LinkRedirectUrlPublishResponse {
  // The type is spelled ::Zorvan::Uuid because the field of the same name would hide it inside the
  // struct. Uuid is not Required, so check ResponseCode before using it.
  RECORD(LinkRedirectUrlPublishResponse,
         (LinkRedirectUrlPublishResponseCode, ResponseCode, Required),
         (::Zorvan::Uuid, Uuid));
};

struct LinkRedirectUrlToRequest {
  RECORD(LinkRedirectUrlToRequest, (::Zorvan::Uuid, Uuid));
};

struct LinkApi {
  API_GROUP(LinkApi);
  OPERATION(LinkRedirectUrlPublishPost, Post, "/link/redirectUrl/publish", Secured,
            LinkRedirectUrlPublishRequest, LinkRedirectUrlPublishResponse);
  // The address that a published link leads through; browsers open it, not the app.
  OPERATION(LinkRedirectUrlToGet, Get, "/link/redirectUrl/to/{uuid}", Open,
            LinkRedirectUrlToRequest, JsonBody);
  OPERATION(LinkShortCodeGet, Get, "/link/dummy", Open, NoRequest, JsonBody);
};

}  // namespace Zorvan
