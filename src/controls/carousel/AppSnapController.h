#pragma once

#include "controls/list/ScrollRectView.h"

class AppFlickSnap;
class BaseButton;
class IndexPoint;
class TabController;

/// A carousel: one page at a time, turned by a flick, an arrow, a tab, or by itself. ui/carousel.
class AppSnapController final : public Component
{
public:
    /// For cells that are an AppSnapCellView. Pages derive their own.
    struct Context
    {
        virtual ~Context() = default;

        std::vector<std::string> cellIdList; // one for each page
        std::function<void(int index)> onIndexChanged;
        int initIndex = 0;
        std::any initContextData;

        const std::string& GetCellId(int dataIndex) const { return cellIdList.at(static_cast<std::size_t>(dataIndex)); }
    };

    /// A page for each item, shown by a ListCell of its type. The callback hears of the first page too.
    template<class Item>
    void Initialize(std::vector<Item> items, int initIndex = 0, std::function<void(int index)> onIndexChanged = {})
    {
        _scroller->SetItems(std::move(items));
        Start(initIndex, std::move(onIndexChanged));
    }
    void Initialize(std::shared_ptr<Context> data);

    int DataCount() const { return _scroller->DataCount(); }
    int CurrentIndex() const;
    /// For its items, its cells and their clicks.
    ScrollRectView& GetScroller() const { return *_scroller; }

    /// Nothing while a finger holds the pages or they still move.
    void JumpToDataIndex(int index, Ease tweenType = Ease::Linear, double tweenTime = 0);
    // Both go round at the ends.
    void OnClickPrev() { Step(-1); }
    void OnClickNext() { Step(1); }

    /// CurrentIndex or DataCount may have changed.
    Event<> onTurn;

    bool autoMove = false;
    float autoMoveTime = 1; // seconds between two moves
    FIELDS(Component, _scroller, _appFlickSnap, _indexPoint, _tabController, _moveAnimationTime, _leftArrowButton,
           _rightArrowButton, autoMove, autoMoveTime, _blockLayer, _customSE)

protected:
    void Update() override;

private:
    void Start(int initIndex, std::function<void(int)> onIndexChanged);
    void MakeDotsAndTabs();
    void Step(int direction);
    void Jump(int index, Ease tweenType, double tweenTime, int direction);
    void OnIndexChanged(int index, bool byFlick);
    void RefreshArrows();

    Ptr<ScrollRectView> _scroller;
    Ptr<AppFlickSnap> _appFlickSnap;
    OptionalPtr<IndexPoint> _indexPoint;
    OptionalPtr<TabController> _tabController;
    float _moveAnimationTime = 0.3f;
    OptionalPtr<BaseButton> _leftArrowButton;
    OptionalPtr<BaseButton> _rightArrowButton;
    OptionalPtr<Node> _blockLayer; // keeps touches from the pages during a jump
    std::string _customSE;         // of a flick

    std::function<void(int)> _onIndexChanged;
    double _lastAutoStartTime = 0;
};

/// A page of a carousel that is filled from the carousel's context.
class AppSnapCellView : public ListCell<std::string>
{
public:
    std::function<void(const std::string& cellId, int dataIndex)> callBackSetCellData;

    /// The token is cancelled when the cell gets another page, or ends.
    virtual Task<> SetData(std::shared_ptr<AppSnapController::Context> data, int dataIndex, CancelToken ct) = 0;

protected:
    void Destroyed() override { _fill.Cancel(); }

private:
    void UpdateContent(const std::string& cellId) final;

    CancelSource _fill;
};
