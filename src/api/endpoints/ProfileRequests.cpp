/*
 * Tells listeners that the player's profile changed after an edit succeeded. All four hooks go
 * through one helper, which passes on the user's id and leaves the storing of the data to others.
 */
#include "api/endpoints/ProfileRequests.h"

#include "api/client/AnswerChanges.h"
#include "api/userdata/UserProfile.h"

namespace
{
// Needs an answer whose changes are present, as the id is read from the user in them.
void TellProfileChanged(const BaseYarboResponse& body)
{
    Store<UserProfile>().updateSubject.Publish(body.changes->user.id);
}
} // namespace

void EmblemUpdateRequest::OnYarboReceiveData()
{
    TellProfileChanged(GetResultBody());
}

void UserProfileEditNameRequest::OnYarboReceiveData()
{
    TellProfileChanged(GetResultBody());
}

void UserProfileEditIntroductionRequest::OnYarboReceiveData()
{
    TellProfileChanged(GetResultBody());
}

void UserProfileEditCardRequest::OnYarboReceiveData()
{
    TellProfileChanged(GetResultBody());
}
