#pragma once

#include "engine/base/Node.h"

class BaseText;
class NameTag;

/// A line that a member says on a page, <use layout="ui/member_message"/>: typed at the player's speed, with its voice.
class MemberMessage final : public Component
{
public:
    struct Data
    {
        std::string name;
        std::string message;   // may hold "<br>" and the placeholders of the player's names
        std::string voiceName; // empty for none
    };

    /// Shows the widget; a line that is still being typed ends.
    void Play(Data data);

    /// Told in every frame in which a whole line stands, unless it is empty. Subscribe before Play.
    Event<> finishPlayObservable;

    FIELDS(Component, _name, _message)

private:
    Task<> PlayMessage(CancelToken ct);

    Ptr<NameTag> _name;
    Ptr<BaseText> _message;
    CancelSource _typing;
};
