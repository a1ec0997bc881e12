#pragma once

#include "engine/base/Node.h"
#include "engine/base/Task.h"

class BaseText;
class EventKrsFirstHalfTotalRanking;
class EventKrsRelationShip;
class MemberMessage;
class UiMovieComponentProvider;

/// On the top page: the courted member, and how the player stands with him.
class EventKrsMemberPanel : public Component
{
public:
    /// Member 0 is nobody yet.
    Task<> UpdateMemberInfo(int eventId, int memberId);
    /// How far it is to the border.
    void SetMessage();
    /// Once a second: the time that is left of a special date, and a word when it is over.
    void LoadSpecialDate();
    void PlayKareshiRangeVoice();

    FIELDS(Component, _memberName, _memberRank, _eventPoint, _message, _txtMessage, _firstHalfTotalRanking,
           _relationShip, _specialDateObject, _specialRemain, _memberMessage, _uiMovieComponentProvider, _movieRoot)

private:
    void LoadMemberRank();

    Ptr<BaseText> _memberName;
    Ptr<BaseText> _memberRank;
    Ptr<BaseText> _eventPoint;
    Ptr<Node> _message;
    Ptr<BaseText> _txtMessage;
    Ptr<EventKrsFirstHalfTotalRanking> _firstHalfTotalRanking;
    Ptr<EventKrsRelationShip> _relationShip;
    Ptr<Node> _specialDateObject;
    Ptr<BaseText> _specialRemain;
    Ptr<MemberMessage> _memberMessage;
    Ptr<UiMovieComponentProvider> _uiMovieComponentProvider;
    Ptr<Node> _movieRoot;

    int _eventId = 0;
    int _memberId = 0;
};

/// Shows a member as the event's present half has him; without such a movie, what was there stays.
Task<> PlayKrsMemberMovie(Ptr<UiMovieComponentProvider> provider, Ptr<Node> root, int eventId, int memberId);
