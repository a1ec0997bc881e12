/*
 * Small components that switch nodes on and off, either when they are called or once in Started.
 */
#include "controls/display/NodeSwitches.h"

#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"
#include "core/util/YarboEnvironment.h"

COMPONENT(ChangeNodeActive, Change)
COMPONENT(ReviewHideComponent)
COMPONENT(NodeHideComponent)
COMPONENT(VoiceIcon)
COMPONENT(LineLinkUnit)

void ChangeNodeActive::Change(int index)
{
    for (Node* node : _nodes)
        node->SetActive(false);
    // An index outside the list, such as -1, leaves all nodes hidden, as the loop has already
    // switched them off.
    if (index >= 0 && index < std::ssize(_nodes))
        _nodes[static_cast<std::size_t>(index)]->SetActive(true);
}

void ReviewHideComponent::Started()
{
    _targetObject->SetActive(YarboEnvironment::data.isReview != 1);
}

void NodeHideComponent::Started()
{
    // With the flag true the node shows if the comparison holds, with the flag false if it does
    // not.
    if (_targetObject)
        _targetObject->SetActive(DateTimeUtil::CompareDatetime(_dateTime, GameClock::Now(), 0) == _hideBeforeDateTime);
}

void VoiceIcon::SetPlaying(bool isPlaying)
{
    _On->SetActive(isPlaying);
    _Off->SetActive(!isPlaying);
}

void LineLinkUnit::SetLinked(std::string_view id)
{
    // This only lights: a line lit for an earlier choice stays lit until Reset.
    if (id == _id)
        Light(true);
}

void LineLinkUnit::Light(bool isLit)
{
    _line1->SetActive(!isLit);
    _line2->SetActive(isLit);
}
