#pragma once

#include "masterdata/MasterDataCache.h"
#include "masterdata/tables/Message.h"
#include "shell/popup/BasePopup.h"

class BaseText;

/// Tells of an error. Before the game's texts are loaded it says so in its own words and can only be closed.
class SimpleErrorPopup : public BasePopup
{
public:
    MEMBER_ENUM(ShowButtonType, int, CLOSE = 1, CONFIRM = 2, BOTH = 3)

    Ptr<BaseText> _description;
    std::string _defaultTitle = "エラー";
    std::string _defaultDescription = "予期せぬエラーが発生しました";
    ShowButtonType _defaultShowButtonType = ShowButtonType::CLOSE;
    FIELDS(BasePopup, _description, _defaultTitle, _defaultDescription, _defaultShowButtonType)

    std::function<void()> callBackClose;
    std::function<void()> callBackConfirm;

    /// Opens one. Its texts are messages by number, as for SetData.
    template<class... Args>
    static Task<Ptr<SimpleErrorPopup>>
    Show(int titleId, int errorMessageId, std::string addMessage = {}, std::function<void()> clickConfirm = {},
         std::function<void()> clickClose = {}, ShowButtonType showButtonType = ShowButtonType::CONFIRM,
         const Args&... errorMessageArgs)
    {
        return ShowWith(
            [=](SimpleErrorPopup& popup)
            {
                popup.SetData(titleId, errorMessageId, addMessage, showButtonType, errorMessageArgs...);
                popup.callBackConfirm = clickConfirm;
                popup.callBackClose = clickClose;
            });
    }

    template<class... Args>
    void SetData(int titleId, int errorMessageId, const std::string& addMessage, ShowButtonType showButtonType,
                 const Args&... errorMessageArgs)
    {
        SetTitle(titleId);
        SetMessageData(errorMessageId, addMessage, errorMessageArgs...);
        SetButtonType(showButtonType);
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

    Task<> OnOpen() override;
    Task<> OnClickPositive() override;
    Task<> OnClickClose() override;

private:
    static Task<Ptr<SimpleErrorPopup>> ShowWith(std::function<void(SimpleErrorPopup&)> fill);
    void ShowMessage(const std::string& message, const std::string& otherwise);
    void ShowButtons();

    ShowButtonType _showButtonType = ShowButtonType::CLOSE;
};
