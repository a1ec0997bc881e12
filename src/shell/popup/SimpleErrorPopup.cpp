/*
 * Fills the error popup with its title, text and buttons, and answers taps on them. While the
 * master data is not ready, the setters fall back on the popup's own default texts and button
 * type. The taps run the callbacks stored on the popup, and closing takes a different path before
 * the master data is ready and during the tutorial.
 */
#include "shell/popup/SimpleErrorPopup.h"

#include "api/userdata/UserInfo.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "resources/ResourceManager.h"
#include "shell/PageReturn.h"
#include "shell/popup/RootPopup.h"
#include "shell/transition/YarboUiViewTransitionManager.h"

COMPONENT(SimpleErrorPopup)

void SimpleErrorPopup::SetTitle(int titleId)
{
    SetTitle(MasterDataCache::IsReady() ? MessageMasterAccessor::GetMessage(titleId) : _defaultTitle);
}

void SimpleErrorPopup::ShowMessage(const std::string& message, const std::string& otherwise)
{
    _description->SetText(StringUtil::IsBlank(message) ? otherwise : message);
}

void SimpleErrorPopup::SetButtonType(ShowButtonType showButtonType)
{
    // The type is a set of two bits. BOTH is 3, so 3 & 1 and 3 & 2 are both non-zero and both
    // buttons are asked for; CONFIRM is 2, so 2 & 1 gives 0 and leaves the close button out.
    const int types = static_cast<int>(MasterDataCache::IsReady() ? showButtonType : _defaultShowButtonType);
    rootPopup->SetButtonType(types & static_cast<int>(ShowButtonType::CLOSE),
                             types & static_cast<int>(ShowButtonType::CONFIRM));
}

void SimpleErrorPopup::SetTitleMessage(const std::string& title, const std::string& message, bool isInit)
{
    // With isInit the caller's strings are shown even before the master data is ready, since they
    // need no lookup there.
    const bool isKnown = isInit || MasterDataCache::IsReady();
    SetTitle(isKnown ? title : _defaultTitle);
    _description->SetText(isKnown ? message : _defaultDescription);
}

Task<> SimpleErrorPopup::OnClickPositive()
{
    if (callBackConfirm)
        callBackConfirm();
    return {};
}

Task<> SimpleErrorPopup::OnClickClose()
{
    // Before the master data is ready, a tap ends here and callBackClose is not run.
    if (!MasterDataCache::IsReady())
        co_return;
    if (Store<UserInfo>().IsNotCompleteTutorial())
    {
        // An unfinished tutorial goes on from the title page.
        ResourceManager::ResetDownloadData();
        co_await ReturnToTitle(false);
        co_return;
    }
    // The callback waits until the close has finished, so what it opens does not meet a view still
    // closing.
    co_await YarboUiViewTransitionManager::Instance()->Close();
    if (callBackClose)
        callBackClose();
}
