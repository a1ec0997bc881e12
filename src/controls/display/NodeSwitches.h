#pragma once

#include "engine/base/Node.h"

/// Shows one of several nodes.
class ChangeNodeActive final : public Component
{
public:
    /// None for an index that it does not have.
    void Change(int index);

    FIELDS(Component, _nodes)

private:
    std::vector<Ptr<Node>> _nodes;
};

/// Hides a node while the app is under the store's review.
class ReviewHideComponent final : public Component
{
public:
    FIELDS(Component, _targetObject)

protected:
    void Started() override;

private:
    Ptr<Node> _targetObject;
};

/// Shows a node only from a date on, or only until then. It looks at the game's clock once.
class NodeHideComponent final : public Component
{
public:
    FIELDS(Component, _dateTime, _hideBeforeDateTime, _targetObject)

protected:
    void Started() override;

private:
    std::string _dateTime; // one that cannot be read is long past
    bool _hideBeforeDateTime = true;
    OptionalPtr<Node> _targetObject;
};

/// The mark that tells whether a voice plays. The template is ui/voice_icon.
class VoiceIcon final : public Component
{
public:
    void SetPlaying(bool isPlaying);

    FIELDS(Component, _On, _Off)

protected:
    void Created() override { SetPlaying(false); }

private:
    Ptr<Node> _On;
    Ptr<Node> _Off;
};

/// A line towards a choice, which lights up when that is chosen. The template is ui/link_line.
class LineLinkUnit final : public Component
{
public:
    /// The id of another choice changes nothing.
    void SetLinked(std::string_view id);
    void Reset() { Light(false); }

    FIELDS(Component, _line1, _line2, _id)

private:
    void Light(bool isLit);

    Ptr<Node> _line1;
    Ptr<Node> _line2; // lit
    std::string _id;
};
