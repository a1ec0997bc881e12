#pragma once

#include "engine/base/Node.h"

/// One dot of an IndexPoint.
class IndexPointOnOff final : public Component
{
public:
    int Id = 0;

    void SetEnable(bool enable);

    FIELDS(Component, _onNode, _offNode)

private:
    Ptr<Node> _onNode;
    Ptr<Node> _offNode;
    bool _enable = false;
};

/// A row of dots, one for each page: ui/page_dots.
class IndexPoint final : public Component
{
public:
    /// The first call uses the layout's dot, and copies of it.
    void Add(const std::vector<int>& idList);
    void Clear();
    void SetSelected(int id);
    void SetEnable(bool enable) { GetNode().SetActive(enable); }

    FIELDS(Component, _dot)

private:
    Ptr<IndexPointOnOff> _dot;
    std::vector<Ptr<IndexPointOnOff>> _indexList;
};
