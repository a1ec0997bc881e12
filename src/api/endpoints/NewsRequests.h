/*
 * Fetches the list of news and the detail of one entry. The list is not stored but handed to
 * whoever listens to the event, whereas the detail request has no hook of its own.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/InformationModel.h"
#include "engine/base/Event.h"

struct NewsInformationListResponseData : BaseYarboResponse
{
    std::vector<InformationModel> information;
    FIELDS(BaseYarboResponse, information)
};

class NewsInformationListRequest
    : public BaseYarboStandardRequest<"api/information/list", BaseYarboPostBody, NewsInformationListResponseData>
{
public:
    /* Static, so one event serves all list requests, and a listener need not know which one was
       sent. */
    inline static Event<const NewsInformationListResponseData&> onReceiveObservable;

private:
    void OnYarboReceiveData() override { onReceiveObservable.Publish(GetResultBody()); }
};

struct NewsInformationDetailPostData : BaseYarboPostBody
{
    std::string hashedId;
    FIELDS(BaseYarboPostBody, hashedId)
};

/* Reuses the list's answer type, so the detail comes in a vector too, which may be empty. */
class NewsInformationDetailRequest
    : public BaseYarboStandardRequest<"api/information/detail", NewsInformationDetailPostData,
                                      NewsInformationListResponseData>
{
};
