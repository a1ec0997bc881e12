/*
 * Shows a row of dots, one for each id, with the selected one lit. The laid-out dot is both the
 * first of the row and the pattern for the others, so Clear hides it and destroys only the copies.
 */
#include "controls/carousel/IndexPoint.h"

#include "engine/base/ComponentClass.h"

COMPONENT(IndexPointOnOff)
COMPONENT(IndexPoint)

void IndexPointOnOff::SetEnable(bool enable)
{
    if (std::exchange(_enable, enable) == enable)
        return;
    _onNode->SetActive(enable);
    _offNode->SetActive(!enable);
}

void IndexPoint::Add(const std::vector<int>& idList)
{
    for (const int id : idList)
    {
        IndexPointOnOff& dot = _indexList.empty() ? *_dot : CopyOf(*_dot);
        dot.Id = id;
        dot.SetEnable(false);
        dot.GetNode().SetActive(true);
        _indexList.push_back(&dot);
    }
}

void IndexPoint::Clear()
{
    _dot->GetNode().SetActive(false);
    for (const auto& dot : std::exchange(_indexList, {}))
        if (dot.Get() != _dot.Get())
            dot->GetNode().Destroy();
}

void IndexPoint::SetSelected(int id)
{
    const auto selected = std::ranges::find_if(_indexList, [id](const auto& dot) { return dot->Id == id; });
    // An unknown id puts all dots out; of equal ids the first is lit.
    for (auto dot = _indexList.begin(); dot != _indexList.end(); ++dot)
        (*dot)->SetEnable(dot == selected);
}
