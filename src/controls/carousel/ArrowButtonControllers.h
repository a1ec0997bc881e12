#pragma once

#include "engine/base/Node.h"

class AppSnapController;

/// Arrows that stand apart from their carousel, shown where there is a page to go to.
class AppSnapArrowButtonController final : public Component
{
public:
    /// After the carousel's. From then on the arrows follow it.
    void Initialize();

    FIELDS(Component, _snapController, _buttonRoot, _prevButton, _nextButton)

private:
    void Show();

    Ptr<AppSnapController> _snapController;
    Ptr<Node> _buttonRoot;
    Ptr<Node> _prevButton;
    Ptr<Node> _nextButton;
    bool _isInitialized = false;
};

/// The same for pages that are no carousel, and say where they are.
class LRArrowMovementButtonController final : public Component
{
public:
    int NumberOfPages() const { return _numberOfPages; }
    void SetNumberOfPages(int n);
    void UpdateIndex(int i);

    FIELDS(Component, _root, _left, _right)

private:
    Ptr<Node> _root;
    Ptr<Node> _left;
    Ptr<Node> _right;
    int _numberOfPages = 0;
};
