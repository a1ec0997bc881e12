#include "core/localsave/LocalSaveUtil.h"

#include "core/corelib/DirectoryUtil.h"
#include "core/corelib/VyxFilePath.h"
#include "core/localsave/LocalDataCardCollection.h"
#include "core/localsave/LocalDataCardSkill.h"
#include "core/localsave/LocalSaveAccessory.h"
#include "core/localsave/LocalSaveAlbum.h"
#include "core/localsave/LocalSaveCampaign.h"
#include "core/localsave/LocalSaveCard.h"
#include "core/localsave/LocalSaveCardDetail.h"
#include "core/localsave/LocalSaveCardList.h"
#include "core/localsave/LocalSaveCardListBadge.h"
#include "core/localsave/LocalSaveCardStorage.h"
#include "core/localsave/LocalSaveDeck.h"
#include "core/localsave/LocalSaveDownloadedJasrac.h"
#include "core/localsave/LocalSaveEmblem.h"
#include "core/localsave/LocalSaveEventKrs.h"
#include "core/localsave/LocalSaveEventMes.h"
#include "core/localsave/LocalSaveEventNotation.h"
#include "core/localsave/LocalSaveEventSmr.h"
#include "core/localsave/LocalSaveFriend.h"
#include "core/localsave/LocalSaveGacha.h"
#include "core/localsave/LocalSaveLive.h"
#include "core/localsave/LocalSaveLove.h"
#include "core/localsave/LocalSaveMember.h"
#include "core/localsave/LocalSaveMypage.h"
#include "core/localsave/LocalSaveNews.h"
#include "core/localsave/LocalSaveNotationVersion.h"
#include "core/localsave/LocalSavePresent.h"
#include "core/localsave/LocalSaveQuestAppealStage.h"
#include "core/localsave/LocalSaveQuestInGame.h"
#include "core/localsave/LocalSaveReview.h"
#include "core/localsave/LocalSaveSetting.h"
#include "core/localsave/LocalSaveShop.h"
#include "core/localsave/LocalSaveTips.h"
#include "core/localsave/LocalSaveUser.h"
#include "core/localsave/LocalSaveVoiceCollection.h"

namespace
{
template<class... Records>
struct RecordList
{
    static void Reset() { (Records::Reset(), ...); }
    static void Forget() { (Records::Forget(), ...); }
};

using UserRecords =
    RecordList<LocalDataCardCollection, LocalSaveAlbum, LocalSaveCard, LocalSaveCardDetail, LocalSaveCardList,
               LocalSaveDeck, LocalSaveDownloadedJasrac, LocalSaveEmblem, LocalSaveFriend, LocalSaveGacha,
               LocalSaveLive, LocalSaveMember, LocalSaveMypage, LocalSaveNews, LocalSavePresent,
               LocalSaveQuestAppealStage, LocalSaveQuestInGame, LocalSaveSetting, LocalSaveShop, LocalSaveTips,
               LocalSaveVoiceCollection, LocalSaveAccessory, LocalSaveLove, LocalDataCardSkill, LocalSaveCardListBadge,
               LocalSaveNotationVersion, LocalSaveEventSmr, LocalSaveEventNotation, LocalSaveEventKrs, LocalSaveReview,
               LocalSaveCampaign, LocalSaveEventMes>;
} // namespace

void LocalSaveUtil::ResetUserLocalSave()
{
    UserRecords::Reset();
}

void LocalSaveUtil::TruncateDataBase()
{
    VyxFilePath::Init(false);
    DirectoryUtil::TrancateDirctory(VyxFilePath::GetLocalSaveDataDir());
    UserRecords::Forget();
    LocalSaveCardStorage::Forget();
    LocalSaveUser::Forget();
}
