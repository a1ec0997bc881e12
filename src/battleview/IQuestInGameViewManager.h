#pragma once

#include "engine/base/Node.h"

class IHomingView;
class QuestInGameModelManager;
class QuestMemberBase;

/// The battle's screen as the effects of skills see it.
class IQuestInGameViewManager
{
public:
    using Views = std::vector<Ptr<QuestMemberBase>>;

    /// In the deck's order.
    virtual const Views& members() const = 0;
    /// None before their group is made.
    virtual const Views& enemies() const = 0;
    virtual Node& transform() const = 0;
    virtual IHomingView& homingView() const = 0;
    virtual const QuestInGameModelManager& model() const = 0;

    /// Throws a std::out_of_range when no unit has this id.
    QuestMemberBase& GetTargetView(int targetId) const;

protected:
    ~IQuestInGameViewManager() = default;
};
