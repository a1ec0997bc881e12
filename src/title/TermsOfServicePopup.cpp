#include "title/TermsOfServicePopup.h"

#include "api/localsave/LocalSaveNotationVersion.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Notation.h"
#include "popup/text/ScrollTextPopup.h"

COMPONENT(TermsOfServicePopup, OnClickTerms, OnClickPolicy)

namespace
{

Task<> ShowNotation(int id)
{
    const DTONotation& notation = Master<NotationMasterAccessor>().Require(id);
    co_await ScrollTextPopup::Show(notation.title, notation.text);
}

} // namespace

void TermsOfServicePopup::SetMessage(const std::string& msg)
{
    _message->SetText(msg);
}

void TermsOfServicePopup::SetButtonDisplay(bool showTermOfService, bool showPolicy)
{
    _termOfService->SetActive(showTermOfService);
    _policy->SetActive(showPolicy);
}

void TermsOfServicePopup::SaveVersion()
{
    for (const int id :
         {NotationMasterAccessor::TERM_OF_SERVICE_ANDROID, NotationMasterAccessor::PRIVATE_POLICY_ANDROID})
        LocalSaveNotationVersion::Instance().SetVersion(id, Master<NotationMasterAccessor>().GetVersion(id));
}

Task<> TermsOfServicePopup::OnClickPositive()
{
    SaveVersion();
    if (callBackConfirmed)
        callBackConfirmed();
    Close(true);
    return {};
}

Task<> TermsOfServicePopup::OnClickTerms()
{
    return ShowNotation(NotationMasterAccessor::TERM_OF_SERVICE_ANDROID);
}

Task<> TermsOfServicePopup::OnClickPolicy()
{
    return ShowNotation(NotationMasterAccessor::PRIVATE_POLICY_ANDROID);
}
