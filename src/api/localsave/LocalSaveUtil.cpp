/*
 * Clears the player's records in two ways. ResetUserLocalSave calls Reset on each type in
 * UserRecords, while TruncateDataBase empties the save and backup directories and then calls
 * Forget on the same types and two more. The list is kept by hand: a new record type has to be
 * added to it, or its Reset and Forget are not called here.
 */
#include "api/localsave/LocalSaveUtil.h"

#include "api/localsave/LocalDataCardCollection.h"
#include "api/localsave/LocalDataCardSkill.h"
#include "api/localsave/LocalSaveAccessory.h"
#include "api/localsave/LocalSaveAlbum.h"
#include "api/localsave/LocalSaveCampaign.h"
#include "api/localsave/LocalSaveCard.h"
#include "api/localsave/LocalSaveCardDetail.h"
#include "api/localsave/LocalSaveCardList.h"
#include "api/localsave/LocalSaveCardListBadge.h"
#include "api/localsave/LocalSaveCardStorage.h"
#include "api/localsave/LocalSaveDeck.h"
#include "api/localsave/LocalSaveDownloadedJasrac.h"
#include "api/localsave/LocalSaveEmblem.h"
#include "api/localsave/LocalSaveEventKrs.h"
#include "api/localsave/LocalSaveEventMes.h"
#include "api/localsave/LocalSaveEventNotation.h"
#include "api/localsave/LocalSaveEventSmr.h"
#include "api/localsave/LocalSaveFriend.h"
#include "api/localsave/LocalSaveGacha.h"
#include "api/localsave/LocalSaveLive.h"
#include "api/localsave/LocalSaveLove.h"
#include "api/localsave/LocalSaveMember.h"
#include "api/localsave/LocalSaveMypage.h"
#include "api/localsave/LocalSaveNews.h"
#include "api/localsave/LocalSaveNotationVersion.h"
#include "api/localsave/LocalSavePresent.h"
#include "api/localsave/LocalSaveQuestAppealStage.h"
#include "api/localsave/LocalSaveQuestInGame.h"
#include "api/localsave/LocalSaveReview.h"
#include "api/localsave/LocalSaveSetting.h"
#include "api/localsave/LocalSaveShop.h"
#include "api/localsave/LocalSaveTips.h"
#include "api/localsave/LocalSaveUser.h"
#include "api/localsave/LocalSaveVoiceCollection.h"
#include "core/corelib/DirectoryUtil.h"
#include "core/corelib/VyxFilePath.h"

namespace
{
// Holds no data; the template arguments themselves are the list. Each function folds over the
// comma operator, which calls the types from left to right: for the types A and B, Reset() becomes
// A::Reset(), B::Reset(). One entry in the list therefore covers both functions, and each type in
// it must have both as static functions.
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
    // LocalSaveCardStorage and LocalSaveUser are not in the list, so this call does not reset
    // them.
    UserRecords::Reset();
}

void LocalSaveUtil::TruncateDataBase()
{
    // Comes first, because both directories below are taken from VyxFilePath.
    VyxFilePath::Init(false);
    DirectoryUtil::TrancateDirctory(VyxFilePath::GetLocalSaveDataDir());
    DirectoryUtil::TrancateDirctory(VyxFilePath::GetLocalSaveBackUpDataDir());
    UserRecords::Forget();
    // These two are named one by one because UserRecords leaves them out; adding them there would
    // make ResetUserLocalSave reset them as well.
    LocalSaveCardStorage::Forget();
    LocalSaveUser::Forget();
}
