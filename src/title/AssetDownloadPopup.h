#pragma once

#include "shell/popup/BasePopup.h"

class BaseText;

/// Asks before a large download.
class AssetDownloadPopup : public BasePopup
{
public:
    enum class DownloadType : int
    {
        All = 0,
        Initial = 1, // what the game needs from the start
    };

    Ptr<BaseText> _downloadSize;
    Ptr<BaseText> _message;
    Ptr<BaseText> _warningText;
    Ptr<BaseText> _warningText2;
    FIELDS(BasePopup, _downloadSize, _message, _warningText, _warningText2)

    std::function<void()> callBack;
    std::function<void()> callBackCancel;
    std::function<void(CloseType)> callBackClose;

    void SetData(std::int64_t downloadSize, DownloadType type);
    void SetText(DownloadType type);
    /// A tap beside the popup no longer closes it. For one that is open.
    void SetCloseLimit();

    Task<> OnCreate() override;
    Task<> OnClickPositive() override;
    Task<> OnClickPositiveDisabled() override;
    Task<> OnClickNegative() override;
    Task<> OnClose(CloseType closeType) override;

private:
    std::int64_t _size = 0;
};
