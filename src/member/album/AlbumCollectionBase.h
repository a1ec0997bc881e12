#pragma once

#include "engine/base/Component.h"

class GridView;
struct AlbumCollectionTopContext;

/// A member's cards or voices, as one tab of the collection page.
class AlbumCollectionBase : public Component
{
public:
    void OnCreate(std::shared_ptr<AlbumCollectionTopContext> context);
    /// Does nothing for the member whom it shows already.
    void UpdateContent(int memberId);

    FIELDS(Component, _gridView)

protected:
    virtual void OnCreate() {}
    /// Fills the grid.
    virtual void ShowMember(int memberId) = 0;

    Ptr<GridView> _gridView;
    std::shared_ptr<AlbumCollectionTopContext> _context;

private:
    int _currentMemberId = 0;
};
