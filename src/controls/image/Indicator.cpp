/*
 * Lights a row of dots step by step, and shows a node with an optional background.
 */
#include "controls/image/Indicator.h"

#include "engine/base/Clock.h"
#include "engine/base/ComponentClass.h"

COMPONENT(LoadingIndicator)
COMPONENT(ConnectingIndicator)
COMPONENT(Indicator)

void LoadingIndicator::Update()
{
    _counter += Clock::Delta();
    if (_counter < _dotAnimationInterval)
        return;
    _counter = 0;
    const int count = static_cast<int>(_dots.size());
    // The index runs from 0 to count: three dots show 1, 2, 3, then none for one step.
    _dotAnimationIndex = _dotAnimationIndex >= count ? 0 : _dotAnimationIndex + 1;
    for (int i = 0; i < count; ++i)
        _dots[i]->SetActive(i < _dotAnimationIndex);
}

void ConnectingIndicator::Show(bool isViewBG)
{
    GetNode().SetActive(true);
    if (_bg)
        _bg->SetActive(isViewBG);
}
