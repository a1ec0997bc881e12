#pragma once

#include "resources/AssetBundleDownloader.h"
#include "shell/popup/BasePopup.h"

class BaseText;

/// Asks before a large download.
class AssetDownloadPopup : public BasePopup
{
public:
    static inline const LayoutOf<AssetDownloadPopup> LAYOUT{LayoutPopupName::ASSET_DOWNLOAD_POPUP};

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

    /// Offers all that is not on the device yet, fetches it, and leads to the title page.
    static Task<> ShowAllAssetDownloadPopup(std::function<void()> callbackCancel = {});

    /// What the device lacks of these bundles, by their stored names.
    static Task<AssetBundleDownloadProcessInfo> Missing(std::vector<std::string> names);
    /// Fetches them while the player watches. False when the player leaves before the end.
    static Task<bool> Download(std::vector<std::string> names);

    void SetData(std::int64_t downloadSize, DownloadType type);
    void SetText(DownloadType type);
    /// A tap beside the popup no longer closes it. For one that is open.
    void SetCloseLimit();

    Task<> OnClickPositiveDisabled() override;
};
