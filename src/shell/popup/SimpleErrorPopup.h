#pragma once

#include "masterdata/MasterDataCache.h"
#include "masterdata/tables/Message.h"
#include "shell/popup/BasePopup.h"

class BaseText;

/// Tells of an error. Before the game's texts are loaded it says so in its own words and can only be closed.
class SimpleErrorPopup : public BasePopup
{
public:
    static inline const LayoutOf<SimpleErrorPopup> LAYOUT{LayoutPopupName::SIMPLE_ERROR_POPUP};

    MEMBER_ENUM(ShowButtonType, int, CLOSE = 1, CONFIRM = 2, BOTH = 3)

    Ptr<BaseText> _description;
    std::string _defaultTitle = "エラー";
    std::string _defaultDescription = "予期せぬエラーが発生しました";
    ShowButtonType _defaultShowButtonType = ShowButtonType::CLOSE;
    FIELDS(BasePopup, _description, _defaultTitle, _defaultDescription, _defaultShowButtonType)

    // What the buttons lead to is done at the tap, before those who wait for the popup go on.
    std::function<void()> callBackClose;
    std::function<void()> callBackConfirm;

    /// Its texts are messages by number, as for SetMessageData.
    template<class... Args>
    static Task<Ptr<SimpleErrorPopup>>
    ShowSimpleErrorPopup(int titleId, int errorMessageId, std::string addMessage = {},
                         std::function<void()> clickConfirm = {}, std::function<void()> clickClose = {},
                         ShowButtonType showButtonType = ShowButtonType::CONFIRM, Args... errorMessageArgs)
    {
        const auto popup = co_await OpenPopup<SimpleErrorPopup>();
        popup->SetTitle(titleId);
        popup->SetMessageData(errorMessageId, addMessage, errorMessageArgs...);
        popup->SetButtonType(showButtonType);
        popup->callBackConfirm = std::move(clickConfirm);
        popup->callBackClose = std::move(clickClose);
        co_return popup;
    }

    using BasePopup::SetTitle;
    void SetTitle(int titleId);
    /// The text of the id, or `addMessage` when there is none.
    template<class... Args>
    void SetMessageData(int errorMessageId, const std::string& addMessage, const Args&... errorMessageArgs)
    {
        ShowMessage(MasterDataCache::IsReady()
                        ? MessageMasterAccessor::GetFormatMessage(errorMessageId, errorMessageArgs...)
                        : _defaultDescription,
                    addMessage);
    }
    void SetButtonType(ShowButtonType showButtonType);
    /// `isInit`: also when the game's texts are not there.
    void SetTitleMessage(const std::string& title, const std::string& message, bool isInit);

    Task<> OnClickPositive() override;
    Task<> OnClickClose() override;

private:
    void ShowMessage(const std::string& message, const std::string& otherwise);
};
