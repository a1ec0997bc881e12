/*
 * Shows help pages as a carousel over the darkened screen. ShowTips fetches the pictures, lets the
 * tooltip manager build the view and pass the pages to SetData, then waits until that view is
 * gone. SetData gives the pages to the snap controller, whose index callback decides which of the
 * two buttons is seen. The close button has the manager fade and destroy the view, and that ends
 * the waiting ShowTips.
 */
#include "shell/tooltip/TipsTooltip.h"

#include "controls/carousel/AppSnapController.h"
#include "controls/image/BaseAsyncImage.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "resources/ResourceManager.h"
#include "shell/tooltip/YarboTooltipManager.h"

namespace
{

/// One page. Its words come with its picture.
class TipBanner : public WaitingListCell<TipsToolTipData>
{
public:
    Ptr<BaseText> _textTitle;
    Ptr<BaseText> _textPageNumber;
    Ptr<BaseAsyncImage> _bannerImage;
    FIELDS(ListCellBase, _textTitle, _textPageNumber, _bannerImage)

private:
    Task<> Fill(TipsToolTipData page) override
    {
        // Counts from one: index 0 of three pages reads "1/3".
        const std::string number = fmt::format("{}/{}", Index() + 1, GetList().DataCount());
        // Emptied before the wait, so that no words stand beside a picture that is still loading.
        _textTitle->SetText("");
        _textPageNumber->SetText("");
        co_await _bannerImage->Load(page.imageId + "_png", DestroyToken());
        _textTitle->SetText(page.title);
        _textPageNumber->SetText(number);
    }
};

} // namespace

COMPONENT(TipBanner)
COMPONENT(TipsTooltip, OnClickNext, OnClickClose)

Task<> TipsTooltip::ShowTips(TipsPages::Pages pages, OpenType openType)
{
    if (pages.empty())
        co_return;
    std::vector<std::string> pictures; // what is said of a lost connection would lie under the sheet
    for (const TipsToolTipData& page : pages)
        pictures.push_back(page.imageId + "_png");
    co_await ResourceManager::DownloadAsset(std::move(pictures));
    const auto tips = co_await YarboTooltipManager::Instance()->ShowCustomView(LAYOUT, std::move(pages), openType);
    co_await YarboTooltipManager::WaitForClose(tips);
}

void TipsTooltip::SetData(const TipsPages::Pages& pages, OpenType openType)
{
    const int last = static_cast<int>(pages.size()) - 1;
    _controller->Initialize(pages, 0,
                            [this, openType, last](int index)
                            {
                                // With three pages `last` is 2: under CLOSE_AT_LAST, indices 0 and
                                // 1 show the next button and 2 the close button. A single page can
                                // be closed at once.
                                const bool mayClose = openType == OpenType::CLOSE_ANY_TIME || index == last;
                                _goNextButton->SetActive(!mayClose);
                                _goCloseButton->SetActive(mayClose);
                            });
}

void TipsTooltip::OnClickNext()
{
    _controller->OnClickNext();
}

Task<> TipsTooltip::OnClickClose()
{
    return YarboTooltipManager::Instance()->CloseCustomView(this, FADE_TIME);
}
