#pragma once

#include "engine/base/Node.h"

/// A row of dots that fill one by one.
class LoadingIndicator final : public Component
{
public:
    void Show() { GetNode().SetActive(true); }
    void Hide() { GetNode().SetActive(false); }
    bool IsShow() const { return GetNode().IsActive(); }

    FIELDS(Component, _dots, _dotAnimationInterval)

protected:
    void Update() override;

private:
    std::vector<Ptr<Node>> _dots;
    float _dotAnimationInterval = 0.2f; // seconds
    float _counter = 0;
    int _dotAnimationIndex = 0; // how many are lit
};

/// A turning circle, with or without something dark behind it.
class ConnectingIndicator final : public Component
{
public:
    void Show(bool isViewBG);
    void Hide() { GetNode().SetActive(false); }

    FIELDS(Component, _bg)

private:
    OptionalPtr<Node> _bg;
};

class Indicator final : public Component
{
public:
    /// Nothing dark while the other one is shown.
    void ShowConnecting() { _connecting->Show(!_loading->IsShow()); }
    void HideConnecting() { _connecting->Hide(); }
    void ShowLoading() { _loading->Show(); }
    void HideLoading() { _loading->Hide(); }

    FIELDS(Component, _connecting, _loading)

private:
    Ptr<ConnectingIndicator> _connecting;
    Ptr<LoadingIndicator> _loading;
};
