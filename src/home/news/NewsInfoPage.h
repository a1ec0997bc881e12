#pragma once

#include "engine/base/Wait.h"
#include "home/news/NewsPopup.h"

class BaseText;
namespace engine
{
class CanvasGroup;
class Image;
} // namespace engine

/// An article's category, on a plate of its colour.
class NewsTypeIcon final : public Component
{
public:
    /// Hidden for a category that the game does not know.
    void Initialize(NewsPopup::Category type);

    FIELDS(Component, _baseImage, _text)

private:
    Ptr<Image> _baseImage;
    Ptr<BaseText> _text;
};

/// One article.
class NewsInfoPage final : public Component
{
public:
    static inline const LayoutOf<NewsInfoPage> LAYOUT{"common/prefabs/popup/news/newsinfopage_prefab"};

    /// Builds it, marks it as read and fades it in. What cannot be shown of its body is left out.
    Task<> SetData(InformationModel information);
    /// Until the player has left it, and it has faded.
    Task<> WaitForBack();

    void OnClickBack() { _back.Set(); }

    FIELDS(Component, _contentRoot, _canvasGroup, _blockLayer)

private:
    Task<> InitMainContent(std::string content);
    Task<> FadeTo(float alpha);

    Ptr<Node> _contentRoot;
    Ptr<CanvasGroup> _canvasGroup;
    Ptr<Node> _blockLayer;
    Completion<> _back;
};
