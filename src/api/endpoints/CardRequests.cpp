/*
 * Handles the answers of the level up and both rank up requests, which differ in what they use up
 * but not in what follows. Each passes the posted card id and the changed cards to MarkNewSkills.
 */
#include "api/endpoints/CardRequests.h"

#include "api/client/AnswerChanges.h"
#include "api/localsave/LocalDataCardSkill.h"

namespace
{
/// Notes the skills that the card gained by the answer, which is in the store already.
void MarkNewSkills(const std::string& userCardId, const Rows<UserCardModel>& changed)
{
    const auto card = Store<UserCard>().GetById(userCardId);
    // The previous card is looked up by cardId, not by the user's card id. An unknown card gives
    // null and nothing is noted.
    const auto previous = card ? Store<UserCard>().GetPrevCardByCardId(card->cardId) : nullptr;
    if (previous && !changed.empty())
        LocalDataCardSkill::Instance().SetCardNewkills(*previous, *changed.front());
}
} // namespace

void UserCardLevelUpRequest::OnYarboReceiveData()
{
    MarkNewSkills(requestBody.userCardId, GetResultBody().changes->user_card);
}

void CardUseEvoLevelUpRequest::OnYarboReceiveData()
{
    MarkNewSkills(requestBody.userCardId, GetResultBody().changes->user_card);
}

void ItemUseEvoLevelUpRequest::OnYarboReceiveData()
{
    MarkNewSkills(requestBody.userCardId, GetResultBody().changes->user_card);
}
