/*
 * Builds a news article from an InformationModel as a column of items, each instantiated from its
 * own layout and filled by its component. The header and the title with its banner come first,
 * then the content, which Markup::Convert splits into texts, headers, cards, pictures and links.
 * InstantiateItemLayout is the common path: an item that throws a runtime_error while being filled
 * is logged and removed, so one bad line does not cost the whole article. The page is built hidden
 * and faded in by SetData; WaitForBack later fades it out.
 */
#include "home/news/NewsInfoPage.h"

#include "api/localsave/LocalSaveNews.h"
#include "api/userdata/CardUtil.h"
#include "api/userdata/UserInfo.h"
#include "card/view/CardUnits.h"
#include "controls/button/BaseTextButton.h"
#include "controls/icon/IconDoors.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/ColorUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Fade.h"
#include "engine/view/ui/Image.h"
#include "engine/view/ui/LayoutGroup.h"
#include "home/news/NewsMarkup.h"
#include "masterdata/Master.h"
#include "masterdata/MasterDataCache.h"
#include "masterdata/tables/Card.h"
#include "resources/ResourceManager.h"
#include "shell/popup/MessagePopup.h"
#include "shell/services/PhoneServices.h"

using Markup = NewsMainContentLineConverter;

COMPONENT(NewsTypeIcon)

void NewsTypeIcon::Initialize(NewsPopup::Category type)
{
    // Indexed by the category's number, so the entries have to stay in the order of
    // NewsPopup::Category. The first of each pair is the colour, the second the label.
    static constexpr std::pair<const char*, int> byCategory[] = {
        {"759dc5", Msg::COMMON_LABEL_GACHA},       {"d786af", Msg::COMMON_LABEL_EVENT},
        {"69a882", Msg::COMMON_LABEL_CAMPAIGN},    {"9e9e9e", Msg::COMMON_LABEL_UPDATE},
        {"d7b443", Msg::COMMON_LABEL_NEWS},        {"b85c78", Msg::COMMON_LABEL_IMPORTANT},
        {"9e9e9e", Msg::COMMON_LABEL_MAINTENANCE}, {"9e9e9e", Msg::COMMON_LABEL_TROUBLE},
    };
    const auto index = static_cast<std::size_t>(type);
    // The icon is hidden for a category beyond the table, here from 8 on, and while there is no
    // master data to take the label from. A negative number turns into a huge index and is hidden
    // too.
    GetNode().SetActive(index < std::size(byCategory) && MasterDataCache::IsReady());
    if (!GetNode().IsActive())
        return;
    _baseImage->SetColor(ColorUtil::StringToColor(byCategory[index].first));
    _text->SetText(Message(byCategory[index].second));
}

// ---- What an article is made of ----

class NewsInfoItemHeader final : public Component
{
public:
    static inline const LayoutOf<NewsInfoItemHeader> LAYOUT{
        "common/prefabs/popup/news/newsinfoitem/newsinfoitemheader_prefab"};

    Ptr<NewsTypeIcon> _typeIcon;
    Ptr<BaseText> _dateText;
    FIELDS(Component, _typeIcon, _dateText)

    void SetData(const InformationModel& item)
    {
        _typeIcon->Initialize(NewsPopup::Category(item.category));
        _dateText->SetText(NewsPopup::DateOf(item, Msg::NEWS_DETAIL_DATE_FORMAT));
    }
};
COMPONENT(NewsInfoItemHeader)

class NewsInfoItemHeaderContent final : public Component
{
public:
    static inline const LayoutOf<NewsInfoItemHeaderContent> LAYOUT{
        "common/prefabs/popup/news/newsinfoitem/newsinfoitemheadercontent_prefab"};

    Ptr<BaseText> _titleText;
    Ptr<Node> _bannerRoot;
    Ptr<Image> _bannerImage;
    FIELDS(Component, _titleText, _bannerRoot, _bannerImage)

    Task<> SetData(const InformationModel& item)
    {
        _titleText->SetText(item.title);
        // An article whose banner is not among the assets hides the whole banner root, so no empty
        // frame is left, and nothing is loaded.
        _bannerRoot->SetActive(
            ResourceManager::IsAssetBundleExists(SpriteLoader::LoadBannerImage.Name(item.mBannerImage)));
        return _bannerRoot->IsActive() ? SpriteLoader::LoadBannerImage(item.mBannerImage, _bannerImage) : Task<>();
    }
};
COMPONENT(NewsInfoItemHeaderContent)

class NewsInfoItemContent final : public Component
{
public:
    static inline const LayoutOf<NewsInfoItemContent> LAYOUT{
        "common/prefabs/popup/news/newsinfoitem/newsinfoitemcontent_prefab"};

    // The text component sits on the item's own node, so there is no field to bind.
    void SetData(const Markup::Text& block) { Get<BaseText>()->SetText(block.text); }
};
COMPONENT(NewsInfoItemContent)

class NewsInfoItemMiddleHeader final : public Component
{
public:
    static inline const LayoutOf<NewsInfoItemMiddleHeader> LAYOUT{
        "common/prefabs/popup/news/newsinfoitem/newsinfoitemmiddleheader_prefab"};

    Ptr<BaseText> _title;
    FIELDS(Component, _title)

    void SetData(const Markup::Header& header) { _title->SetText(header.text); }
};
COMPONENT(NewsInfoItemMiddleHeader)

class NewsInfoItemCardUnit final : public Component
{
public:
    static inline const LayoutOf<NewsInfoItemCardUnit> LAYOUT{
        "common/prefabs/popup/news/newsinfoitem/newsinfoitemcardunit_prefab"};

    Ptr<BaseText> _name;
    Ptr<CardMUnit> _card;
    FIELDS(Component, _name, _card)

    Task<> SetData(Markup::Card card)
    {
        // Kept for OnClickCard, which opens the detail of the same card.
        _cardId = card.cardId;
        const int imageId = CardUtil::GetFirstImageId(_cardId);
        // An unknown picture is thrown, not shown as a gap: InstantiateItemLayout catches it and
        // takes the item away.
        if (imageId == 0)
            throw std::runtime_error("the card has no picture");
        _name->SetText(Master<CardMasterAccessor>().GetCardName(_cardId));
        co_await _card->SetData(
            {.cardId = _cardId, .imageId = imageId, .isShowBottomLabel = false, .evolve = card.evolve});
    }

    Task<> OnClickCard() { return IconDoors::cardDetail(_cardId, DisplayStatusType::MAX_STATUS); }

private:
    int _cardId = 0;
};
COMPONENT(NewsInfoItemCardUnit, OnClickCard)

class NewsInfoItemWebLinkButton final : public Component
{
public:
    static inline const LayoutOf<NewsInfoItemWebLinkButton> LAYOUT{
        "common/prefabs/popup/news/newsinfoitem/newsinfoitemweblinkbutton_prefab"};
    // The same component in another look; LayoutFor chooses between the two by the link's
    // isButton.
    static inline const LayoutOf<NewsInfoItemWebLinkButton> TEXT_LAYOUT{
        "common/prefabs/popup/news/newsinfoitem/newsinfoitemweblinktext_prefab"};

    Ptr<BaseTextButton> _button;
    FIELDS(Component, _button)

    void SetData(const Markup::Link& link)
    {
        // Checked before the button gets its text or handler, so a refused address can never be
        // opened from here.
        if (!link.IsWebAddress())
            throw std::runtime_error(link.address + " is no web page");
        _button->SetText(link.title);
        // The address is copied into the handler, since the link's data does not live as long as
        // the button. Keep holds on to the subscription.
        Keep(_button->onClick.Subscribe([address = link.address] { OpenExternalLink(address).Forget(); }));
    }

private:
    // Static and with its own copy of the address, so it needs nothing of the item while the
    // question is open.
    static Task<> OpenExternalLink(std::string address)
    {
        // The title shows news also while there are no texts to ask with.
        if (!MasterDataCache::IsReady() || co_await Ask<MessagePopup>({.title = Message(Msg::COMMON_LABLE_CONFIRM),
                                                                       .message = Message(Msg::NEWS_OPEN_PAGE),
                                                                       .negativeName = Message(Msg::COMMON_LABEL_NO),
                                                                       .positiveName = Message(Msg::COMMON_LABEL_YES)}))
            BrowserService::current->Open(address);
    }
};
COMPONENT(NewsInfoItemWebLinkButton)

class NewsInfoItemImage final : public Component
{
public:
    static inline const LayoutOf<NewsInfoItemImage> LAYOUT{
        "common/prefabs/popup/news/newsinfoitem/newsinfoitemimage_prefab"};

    Ptr<Image> _image;
    FIELDS(Component, _image)

    Task<> SetData(Markup::Picture picture)
    {
        constexpr float widest = 1024;
        // The content gives only the bare name, and the asset may be listed under either ending.
        const auto isListed = [&](const char* ending)
        { return ResourceManager::IsAssetBundleExists("misc/textures/" + picture.name + ending); };
        if (!isListed("_png") && !isListed("_jpg"))
            throw std::runtime_error("there is no picture " + picture.name);

        co_await SpriteLoader::LoadNewsImage(picture.name, _image);
        // The size is known only once the picture has loaded, so the width can be checked no
        // earlier.
        const Vec2 size = _image->PreferredSize();
        if (size.x > widest)
            throw std::runtime_error(picture.name + " is too wide");
        // One that is wider than the page shrinks to fit it.
        Get<LayoutElement>()->height = size.y * std::min(1.0f, _image->GetNode().Width() / size.x);
        // The layout element and the node get the same height. On a node 800 wide, a picture of
        // 1000 by 500 is scaled by 0.8 to a height of 400; one that is 600 wide keeps its own
        // height, as the factor stops at 1.
        _image->GetNode().SetHeight(Get<LayoutElement>()->height);
    }
};
COMPONENT(NewsInfoItemImage)

// ---- The article ----

namespace
{

// These overloads pair each kind of block with its layout. The visit in InitMainContent needs one
// for every alternative of Markup::Item, so a new kind does not compile until it has its own.
const auto& LayoutFor(const Markup::Text&)
{
    return NewsInfoItemContent::LAYOUT;
}
const auto& LayoutFor(const Markup::Header&)
{
    return NewsInfoItemMiddleHeader::LAYOUT;
}
const auto& LayoutFor(const Markup::Card&)
{
    return NewsInfoItemCardUnit::LAYOUT;
}
const auto& LayoutFor(const Markup::Picture&)
{
    return NewsInfoItemImage::LAYOUT;
}
const auto& LayoutFor(const Markup::Link& link)
{
    return link.isButton ? NewsInfoItemWebLinkButton::LAYOUT : NewsInfoItemWebLinkButton::TEXT_LAYOUT;
}

/// One that fails is taken away again.
template<class Item, class Data>
Task<> InstantiateItemLayout(LayoutOf<Item> layout, Ptr<Node> root, Data data)
{
    // Outside the try: if the layout itself cannot be instantiated there is no item to remove, and
    // the failure goes on to the caller.
    const Ptr<Item> item = co_await layout.Instantiate(*root);
    try
    {
        co_await asking::Fill(*item, data);
    }
    catch (const std::runtime_error& failure)
    {
        LogWarning("a line of the news is left out: {}", failure.what());
        item->GetNode().Destroy();
    }
}

} // namespace

COMPONENT(NewsInfoPage, OnClickBack)

Task<> NewsInfoPage::SetData(InformationModel information)
{
    // Nothing is seen while the items come in one by one, and the alpha of 0 keeps the page
    // invisible when the root is switched on before the fade.
    _contentRoot->SetActive(false);
    _canvasGroup->SetAlpha(0);
    co_await InstantiateItemLayout(NewsInfoItemHeader::LAYOUT, _contentRoot, information);
    // Marked as read before the content is built, so an article with broken lines still loses its
    // badge.
    LocalSaveNews::Instance().UpdateReadBadgeData(information.miscInformationId, information.displayAt);
    co_await InstantiateItemLayout(NewsInfoItemHeaderContent::LAYOUT, _contentRoot, information);
    co_await InitMainContent(information.content);

    co_await Frames(2, DestroyToken());
    _contentRoot->SetActive(true);
    co_await FadeTo(1);
    // Input stays blocked until the fade is over.
    _blockLayer->SetActive(false);
}

Task<> NewsInfoPage::InitMainContent(std::string content)
{
    // There may be no user yet, as when news is read from the title; the converter then gets an
    // empty id.
    const Row<UserModel> user = Store<UserInfo>().user;
    // Each item is awaited before the next begins, which keeps them in the order of the text,
    // however long a picture takes to load.
    for (const Markup::Item& item : Markup::Convert(content, user ? user->id : ""))
        co_await std::visit([this](const auto& data)
                            { return InstantiateItemLayout(LayoutFor(data), _contentRoot, data); }, item);
}

Task<> NewsInfoPage::WaitForBack()
{
    co_await _back.Wait(DestroyToken());
    // Blocked before the fade begins, so that no link or card can be tapped on a page that is
    // going away.
    _blockLayer->SetActive(true);
    co_await FadeTo(0);
}

Task<> NewsInfoPage::FadeTo(float alpha)
{
    constexpr double seconds = 0.5;
    // Bound to the destroy token, so the wait ends with the page.
    return Fade(*_canvasGroup, alpha, seconds).Wait(DestroyToken());
}
