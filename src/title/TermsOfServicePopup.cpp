/*
 * Shows the terms and the policy on request and records the agreement. The saved versions are what
 * the title page compares at the next start.
 */
#include "title/TermsOfServicePopup.h"

#include "api/localsave/LocalSaveNotationVersion.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Notation.h"
#include "popup/text/ScrollTextPopup.h"

COMPONENT(TermsOfServicePopup, OnClickTerms, OnClickPolicy)

void TermsOfServicePopup::SetData(const std::string& message, bool showTermOfService, bool showPolicy)
{
    _message->SetText(message);
    _termOfService->SetActive(showTermOfService);
    _policy->SetActive(showPolicy);
}

void TermsOfServicePopup::SaveVersion()
{
    // Both versions are saved even if one text was new, so neither is asked about again until its
    // version changes. The tables must be loaded by then.
    for (const int id :
         {NotationMasterAccessor::TERM_OF_SERVICE_ANDROID, NotationMasterAccessor::PRIVATE_POLICY_ANDROID})
        LocalSaveNotationVersion::Instance().SetVersion(id, Master<NotationMasterAccessor>().GetVersion(id));
}

Task<> TermsOfServicePopup::OnClickPositive()
{
    // Saved only on this button; leaving the popup otherwise keeps the old versions.
    SaveVersion();
    return {};
}

Task<> TermsOfServicePopup::OnClickTerms()
{
    co_await OpenPopup<ScrollTextPopup>(NotationMasterAccessor::TERM_OF_SERVICE_ANDROID);
}

Task<> TermsOfServicePopup::OnClickPolicy()
{
    co_await OpenPopup<ScrollTextPopup>(NotationMasterAccessor::PRIVATE_POLICY_ANDROID);
}
