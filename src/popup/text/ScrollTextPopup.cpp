/*
 * Cuts a long text into paragraphs and pictures and stacks them under one parent, each made from
 * its own layout. SetData creates the pieces, and OnCreate measures them to choose the size of the
 * sheet, so the pieces have to exist by then.
 */
#include "popup/text/ScrollTextPopup.h"

#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/view/ui/LayoutGroup.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Notation.h"
#include "popup/text/ScrollTextImageUnit.h"

#include <ranges>

COMPONENT(ScrollTextPopup)

Task<Ptr<ScrollTextPopup>> ScrollTextPopup::ShowScrollTextPopup(std::string title, std::string text, bool isAgreement)
{
    return OpenPopup<ScrollTextPopup>(std::move(title), std::move(text), isAgreement);
}

void ScrollTextPopup::SetData(int notationId)
{
    const DTONotation& notation = Master<NotationMasterAccessor>().Require(notationId);
    SetData(notation.title, notation.text, false);
}

void ScrollTextPopup::SetData(const std::string& title, const std::string& bodyText, bool isAgreement)
{
    SetTitle(title);
    _showPositiveButton = isAgreement;
    // "a[:img]textures/x.png[:img]\nb" splits into "a", the path and "\nb". The prefix "textures/"
    // makes a piece a picture, not its place between two markers.
    for (const auto part : std::views::split(std::string_view(bodyText), std::string_view("[:img]")))
    {
        std::string_view piece(part);
        if (piece.starts_with("textures/"))
        {
            _hasPicture = true;
            // Loading goes on unawaited, so the picture may still lack its height when OnCreate
            // measures the text.
            _imageUnitLayout->Instantiate(*_contentParent)
                .Get<ScrollTextImageUnit>()
                ->SetImage(std::string(piece))
                .Forget();
        }
        else if (!piece.empty())
        {
            // One leading line break is dropped, such as the one that follows a marker; further
            // ones stay.
            piece.remove_prefix(piece.starts_with('\n') ? 1 : 0);
            _textUnitLayout->Instantiate(*_contentParent).Get<BaseText>()->SetText(std::string(piece));
        }
    }
}

Task<> ScrollTextPopup::OnCreate()
{
    const PopupSizeType full = _popupSizeType;
    // The small sheet is tried first, because the view must have that size for the comparison. A
    // picture, or a text taller than the view, brings back the layout's size.
    Resize(PopupSizeType::SIZE_S);
    const Node& view = *_contentParent->Parent();
    if (_hasPicture || _contentParent->Get<LayoutGroup>()->PreferredSize(view.Width()).y > view.Height())
        Resize(full);
    return {};
}
