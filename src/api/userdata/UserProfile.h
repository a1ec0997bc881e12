/*
 * Keeps the list of player profiles that was handed over last. Storing a list and telling
 * listeners are separate steps: UpdateProfile does not publish updateSubject.
 */
#pragma once

#include "api/userdata/Row.h"
#include "api/userdata/Store.h"
#include "engine/base/Event.h"

/// What a player shows to others.
struct ProfileModel : Record
{
    std::string playerId;
    std::string name;
    int level = 0;
    std::string firstName;
    std::string lastName;
    std::string profileBirthday;
    int emblemId1 = 0;
    int emblemId2 = 0;
    // One string, unlike the vector of image ids in UserModel.
    std::string profileCards;
    std::string introduction;
    std::string registerAt;
    int totalLoginCount = 0;
    int totalQuestClearCount = 0;
    int totalLiveClearCount = 0;
    std::string loginAt;
    int cardCount101 = 0; // cards held of each member
    int cardCount102 = 0;
    int cardCount103 = 0;
    int cardCount104 = 0;
    int cardCount105 = 0;
    int cardCount106 = 0;
    int cardCount107 = 0;
    int cardCount108 = 0;
    int cardCount109 = 0;
    int cardCount110 = 0;
    int cardCount111 = 0;
    FIELDS(Record, playerId, name, level, firstName, lastName, profileBirthday, emblemId1, emblemId2, profileCards,
           introduction, registerAt, totalLoginCount, totalQuestClearCount, totalLiveClearCount, loginAt, cardCount101,
           cardCount102, cardCount103, cardCount104, cardCount105, cardCount106, cardCount107, cardCount108,
           cardCount109, cardCount110, cardCount111)
};

class UserProfile
{
public:
    /// The id of the player whose profile changed.
    Event<const std::string&> updateSubject;

    // Replaces the whole list, so profiles missing from the new one are gone. The list is taken by
    // value and moved in, which spares a caller with a temporary the copy.
    void UpdateProfile(Rows<ProfileModel> list) { _profile = std::move(list); }
    // Refers to the store's own list: the next UpdateProfile changes what the caller sees and ends
    // the use of iterators into it.
    const Rows<ProfileModel>& All() const { return _profile; }

private:
    Rows<ProfileModel> _profile;
};
