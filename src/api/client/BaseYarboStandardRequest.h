#pragma once

#include "api/client/BaseRequest.h"
#include "api/client/BaseYarboResponse.h"

struct BaseYarboPostBody : BasePostBody
{
    std::string playerId; // only set to look at another player's data
    FIELDS(BasePostBody, playerId)
};

/// Takes over what any answer may carry, and tells of it. False when the answer is about another player: it is for the
/// caller alone then.
bool ReceiveYarboResponse(BaseYarboResponse& response, const ResponseCommonData& common, const std::string& playerId);

/// A request of the game. What any answer may carry has reached the stores when OnYarboReceiveData runs.
template<ApiPath path, class PostBody, class ResponseBody>
class BaseYarboStandardRequest : public BaseStandardRequest<path, PostBody, ResponseBody>
{
protected:
    /// The endpoint's own handler.
    virtual void OnYarboReceiveData() {}

private:
    bool NeedsBody() const final { return true; }
    void OnReceiveData() final
    {
        if (ReceiveYarboResponse(this->_response, this->common, this->requestBody.playerId))
            OnYarboReceiveData();
    }
};
