/*
 * Ties the path of each listed table to the record type named by its accessor, so that code can
 * get from a table's name to its layout without knowing the accessor class. The list comes from
 * accessor classes given as template arguments and is filled at the first call of All. Find puts
 * numbered placeholders where a name has numbers and looks for the resulting path in that list. No
 * loaded master data is needed for this, and a newly loaded file leaves the list as it is. A new
 * table needs its header among the includes and its accessor among the arguments in All.
 */
#include "masterdata/TableList.h"

#include "masterdata/Cells.h"
#include "masterdata/tables/Accessory.h"
#include "masterdata/tables/AccessoryGrowth.h"
#include "masterdata/tables/AccessoryLevel.h"
#include "masterdata/tables/AccessoryMaxlevel.h"
#include "masterdata/tables/AccessoryPassiveskill.h"
#include "masterdata/tables/AccessoryRarity.h"
#include "masterdata/tables/Apierror.h"
#include "masterdata/tables/Attribution.h"
#include "masterdata/tables/Banner.h"
#include "masterdata/tables/BattleEnemy.h"
#include "masterdata/tables/BattleEnemyactiveskill.h"
#include "masterdata/tables/BattleEnemypassiveskill.h"
#include "masterdata/tables/BattleIcon.h"
#include "masterdata/tables/BattleIconsub.h"
#include "masterdata/tables/BattleIngamemember.h"
#include "masterdata/tables/BattleIngametext.h"
#include "masterdata/tables/BattleLoveBranch.h"
#include "masterdata/tables/BattleLoveMember.h"
#include "masterdata/tables/BattleMaterialQuest.h"
#include "masterdata/tables/BattleMaterialQuestStage.h"
#include "masterdata/tables/BattleMaterialQuestStageattribute.h"
#include "masterdata/tables/BattleMaterialTerm.h"
#include "masterdata/tables/BattleMission.h"
#include "masterdata/tables/Birthday.h"
#include "masterdata/tables/Boyfriend.h"
#include "masterdata/tables/BoyfriendMember.h"
#include "masterdata/tables/Campaign.h"
#include "masterdata/tables/CampaignHonoMessage.h"
#include "masterdata/tables/CampaignHonoPresent.h"
#include "masterdata/tables/CampaignHonoTips.h"
#include "masterdata/tables/CampaignHsupBadge.h"
#include "masterdata/tables/CampaignHsupBonus.h"
#include "masterdata/tables/CampaignItem.h"
#include "masterdata/tables/CampaignLotyCharacter.h"
#include "masterdata/tables/CampaignLotyNotation.h"
#include "masterdata/tables/CampaignLotySchedule.h"
#include "masterdata/tables/CampaignLotyTips.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/CardActiveskill.h"
#include "masterdata/tables/CardAttribute.h"
#include "masterdata/tables/CardBranchactiveskill.h"
#include "masterdata/tables/CardEvolve.h"
#include "masterdata/tables/CardExceed.h"
#include "masterdata/tables/CardGrowth.h"
#include "masterdata/tables/CardImage.h"
#include "masterdata/tables/CardIngamemember.h"
#include "masterdata/tables/CardLevel.h"
#include "masterdata/tables/CardMaxlevel.h"
#include "masterdata/tables/CardPassiveskill.h"
#include "masterdata/tables/CardRarity.h"
#include "masterdata/tables/CardSeries.h"
#include "masterdata/tables/ChallengeBeginner.h"
#include "masterdata/tables/ChallengeBeginnerComplete.h"
#include "masterdata/tables/ChallengeBeginnerDetail.h"
#include "masterdata/tables/ChallengeCommon.h"
#include "masterdata/tables/ChallengeCommonDetail.h"
#include "masterdata/tables/ChallengeContent.h"
#include "masterdata/tables/ChallengeDaily.h"
#include "masterdata/tables/ChallengeDailyComplete.h"
#include "masterdata/tables/ChallengeDailyDetail.h"
#include "masterdata/tables/ChallengeLimited.h"
#include "masterdata/tables/ChallengeLimitedComplete.h"
#include "masterdata/tables/ChallengeLimitedDetail.h"
#include "masterdata/tables/ChallengeLimitedTerm.h"
#include "masterdata/tables/Constant.h"
#include "masterdata/tables/Currency.h"
#include "masterdata/tables/Dictionary.h"
#include "masterdata/tables/EventItem.h"
#include "masterdata/tables/EventKrsBattleEnemy.h"
#include "masterdata/tables/EventKrsBattleEnemyactiveskill.h"
#include "masterdata/tables/EventKrsCollectionphoto.h"
#include "masterdata/tables/EventKrsCommunicationChoiceeffect.h"
#include "masterdata/tables/EventKrsCommunicationClearrank.h"
#include "masterdata/tables/EventKrsCommunicationHistory.h"
#include "masterdata/tables/EventKrsConstant.h"
#include "masterdata/tables/EventKrsDate.h"
#include "masterdata/tables/EventKrsEmotion.h"
#include "masterdata/tables/EventKrsLoginBonus.h"
#include "masterdata/tables/EventKrsMember.h"
#include "masterdata/tables/EventKrsMovieBoyfriend.h"
#include "masterdata/tables/EventKrsMovieCommunication.h"
#include "masterdata/tables/EventKrsMovieFirsthalf.h"
#include "masterdata/tables/EventKrsMovieMember.h"
#include "masterdata/tables/EventKrsMovieRelationship.h"
#include "masterdata/tables/EventKrsMovieSpecialdate.h"
#include "masterdata/tables/EventKrsNotation.h"
#include "masterdata/tables/EventKrsPromotionAnswer.h"
#include "masterdata/tables/EventKrsPromotionMovie.h"
#include "masterdata/tables/EventKrsQuest.h"
#include "masterdata/tables/EventKrsRelationship.h"
#include "masterdata/tables/EventKrsRewardEmotion.h"
#include "masterdata/tables/EventKrsRewardEpilogue.h"
#include "masterdata/tables/EventKrsRewardPoint.h"
#include "masterdata/tables/EventKrsRewardRankingFirsthalf.h"
#include "masterdata/tables/EventKrsRewardRankingTotal.h"
#include "masterdata/tables/EventKrsRewardRelationship.h"
#include "masterdata/tables/EventKrsSchedule.h"
#include "masterdata/tables/EventKrsSpecialCard.h"
#include "masterdata/tables/EventKrsSpecialCardparameter.h"
#include "masterdata/tables/EventKrsSpecialdate.h"
#include "masterdata/tables/EventKrsStory.h"
#include "masterdata/tables/EventKrsTips.h"
#include "masterdata/tables/EventMemoryrankprize.h"
#include "masterdata/tables/EventMesBattleEnemy.h"
#include "masterdata/tables/EventMesBattleEnemyactiveskill.h"
#include "masterdata/tables/EventMesConstant.h"
#include "masterdata/tables/EventMesLane.h"
#include "masterdata/tables/EventMesLoginBonus.h"
#include "masterdata/tables/EventMesLoverank.h"
#include "masterdata/tables/EventMesMovieMember.h"
#include "masterdata/tables/EventMesQuestStage.h"
#include "masterdata/tables/EventMesRewardEndLaneClear.h"
#include "masterdata/tables/EventMesRewardEndLaneTotal.h"
#include "masterdata/tables/EventMesRewardEndTotal.h"
#include "masterdata/tables/EventMesRewardLimitedPoint.h"
#include "masterdata/tables/EventMesRewardLimitedTerm.h"
#include "masterdata/tables/EventMesRewardPoint.h"
#include "masterdata/tables/EventMesRewardRanking.h"
#include "masterdata/tables/EventMesSpecialCard.h"
#include "masterdata/tables/EventMesStoryConditionEndbranch.h"
#include "masterdata/tables/EventMesStoryConditionLoverank.h"
#include "masterdata/tables/EventMesStoryEndcategory.h"
#include "masterdata/tables/EventMesStoryEpisode.h"
#include "masterdata/tables/EventMesTips.h"
#include "masterdata/tables/EventShopItem.h"
#include "masterdata/tables/EventSmrBattleEnemy.h"
#include "masterdata/tables/EventSmrBattleEnemyactiveskill.h"
#include "masterdata/tables/EventSmrCollectionphoto.h"
#include "masterdata/tables/EventSmrConstant.h"
#include "masterdata/tables/EventSmrFlashbattleCostume.h"
#include "masterdata/tables/EventSmrFlashbattleRaredropitem.h"
#include "masterdata/tables/EventSmrFlashbattleStage.h"
#include "masterdata/tables/EventSmrFlashbattleTerm.h"
#include "masterdata/tables/EventSmrGacha.h"
#include "masterdata/tables/EventSmrGachaDrawcount.h"
#include "masterdata/tables/EventSmrGachaReward.h"
#include "masterdata/tables/EventSmrGachaSetting.h"
#include "masterdata/tables/EventSmrLoginBonus.h"
#include "masterdata/tables/EventSmrMemoryrank.h"
#include "masterdata/tables/EventSmrQuestLane.h"
#include "masterdata/tables/EventSmrQuestMessage.h"
#include "masterdata/tables/EventSmrQuestStage.h"
#include "masterdata/tables/EventSmrQuestStorygauge.h"
#include "masterdata/tables/EventSmrRanking.h"
#include "masterdata/tables/EventSmrRewardLaneclear.h"
#include "masterdata/tables/EventSmrRewardLimitedPoint.h"
#include "masterdata/tables/EventSmrRewardLimitedTerm.h"
#include "masterdata/tables/EventSmrRewardPoint.h"
#include "masterdata/tables/EventSmrRewardRanking.h"
#include "masterdata/tables/EventSmrSpecialCard.h"
#include "masterdata/tables/EventSmrStory.h"
#include "masterdata/tables/EventSmrTips.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Gacha.h"
#include "masterdata/tables/GachaBeginner.h"
#include "masterdata/tables/GachaBundle.h"
#include "masterdata/tables/GachaChoice.h"
#include "masterdata/tables/GachaCommon.h"
#include "masterdata/tables/GachaLoopstep.h"
#include "masterdata/tables/GachaOddsRarity.h"
#include "masterdata/tables/GachaOddsReward.h"
#include "masterdata/tables/GachaPremium.h"
#include "masterdata/tables/GachaSelection.h"
#include "masterdata/tables/GachaSelectiongroup.h"
#include "masterdata/tables/GachaStep.h"
#include "masterdata/tables/GachaTutorial.h"
#include "masterdata/tables/HomeTriggerReward.h"
#include "masterdata/tables/Item.h"
#include "masterdata/tables/KareshiChapter.h"
#include "masterdata/tables/KareshiStory.h"
#include "masterdata/tables/Light.h"
#include "masterdata/tables/Lightmessage.h"
#include "masterdata/tables/LoginBonus.h"
#include "masterdata/tables/LoginBonusMessage.h"
#include "masterdata/tables/LoginBonusReward.h"
#include "masterdata/tables/LoveHint.h"
#include "masterdata/tables/LoveKeytalk.h"
#include "masterdata/tables/LoveMessage.h"
#include "masterdata/tables/LoveRoute.h"
#include "masterdata/tables/LoveStory.h"
#include "masterdata/tables/Medal.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "masterdata/tables/MypageCharacter.h"
#include "masterdata/tables/MypageTerm.h"
#include "masterdata/tables/MypageTime.h"
#include "masterdata/tables/Ngword.h"
#include "masterdata/tables/Notation.h"
#include "masterdata/tables/NotificationMessage.h"
#include "masterdata/tables/NotificationPush.h"
#include "masterdata/tables/OtherType.h"
#include "masterdata/tables/Reason.h"
#include "masterdata/tables/Recovery.h"
#include "masterdata/tables/RegisterInit.h"
#include "masterdata/tables/Resource.h"
#include "masterdata/tables/RewardType.h"
#include "masterdata/tables/ShopExchange.h"
#include "masterdata/tables/ShopExchangeItem.h"
#include "masterdata/tables/ShopItem.h"
#include "masterdata/tables/ShopProduct.h"
#include "masterdata/tables/ShopStamina.h"
#include "masterdata/tables/Stamina.h"
#include "masterdata/tables/Ticket.h"
#include "masterdata/tables/Tips.h"
#include "masterdata/tables/Top.h"
#include "masterdata/tables/Tutorial.h"
#include "masterdata/tables/TutorialCall.h"
#include "masterdata/tables/TutorialDeckorder.h"
#include "masterdata/tables/UserLevel.h"
#include "masterdata/tables/UserName.h"
#include "masterdata/tables/Voice.h"

namespace
{
// Expands the pack into one entry for each accessor, in the order of the template arguments. An
// accessor class has to offer a static FilePath and a nested type Dto; one that lacks either stops
// the build here instead of failing at run time. The classes serve as names only: no accessor
// object is made, so listing a table neither parses it nor hands anything to
// MasterDataAccessor::Keep. With CardMasterAccessor and CardLevelMasterAccessor as arguments the
// result has two entries, the one for cards first.
template<class... Accessors>
std::vector<TableList::Table> List()
{
    // The dots repeat the inner braces for each accessor, and each pair makes one Table, so the
    // order inside the braces has to follow that of Table. Only the address of the record type is
    // stored: what RecordTypeOf returns must be an object that lives as long as the list, not a
    // temporary.
    return {{Accessors::FilePath, &RecordTypeOf<typename Accessors::Dto>()}...};
}
} // namespace

// Hands out the same vector at each call. There is one for the whole program, unlike the loaded
// tables and the accessors, which each thread has for itself. C++ guards the first run of a local
// static: if two threads arrive together, one builds the list while the other waits, and
// afterwards it is only read. Callers may therefore keep references and pointers to entries beyond
// a change of the master data.
const std::vector<TableList::Table>& TableList::All()
{
    // The compiler cannot tell when an included table is left out here: it would be missing from
    // All, and Find would answer null for it. The paths have to differ, because with two equal
    // ones both entries would appear in All but Find would stop at the earlier. As long as they
    // differ, the order of the names decides only the order of the entries. The const keeps
    // entries from being added later, which could move the others in memory and break the pointers
    // that Find gave out.
    static const std::vector<Table> tables = List<
        AccessoryMasterAccessor, AccessoryGrowthMasterAccessor, AccessoryLevelMasterAccessor,
        AccessoryMaxlevelMasterAccessor, AccessoryPassiveskillMasterAccessor, AccessoryRarityMasterAccessor,
        ApierrorMasterAccessor, AttributionMasterAccessor, BannerMasterAccessor, BattleEnemyMasterAccessor,
        BattleEnemyactiveskillMasterAccessor, BattleEnemypassiveskillMasterAccessor, BattleIconMasterAccessor,
        BattleIconsubMasterAccessor, BattleIngamememberMasterAccessor, BattleIngametextMasterAccessor,
        BattleLoveBranchMasterAccessor, BattleLoveMemberMasterAccessor, BattleMaterialQuestMasterAccessor,
        BattleMaterialQuestStageMasterAccessor, BattleMaterialQuestStageattributeMasterAccessor,
        BattleMaterialTermMasterAccessor, BattleMissionMasterAccessor, BirthdayMasterAccessor, BoyfriendMasterAccessor,
        BoyfriendMemberMasterAccessor, CampaignMasterAccessor, CampaignHonoMessageMasterAccessor,
        CampaignHonoPresentMasterAccessor, CampaignHonoTipsMasterAccessor, CampaignHsupBadgeMasterAccessor,
        CampaignHsupBonusMasterAccessor, CampaignItemMasterAccessor, CampaignLotyCharacterMasterAccessor,
        CampaignLotyNotationMasterAccessor, CampaignLotyScheduleMasterAccessor, CampaignLotyTipsMasterAccessor,
        CardMasterAccessor, CardActiveskillMasterAccessor, CardAttributeMasterAccessor,
        CardBranchactiveskillMasterAccessor, CardEvolveMasterAccessor, CardExceedMasterAccessor,
        CardGrowthMasterAccessor, CardImageMasterAccessor, CardIngamememberMasterAccessor, CardLevelMasterAccessor,
        CardMaxlevelMasterAccessor, CardPassiveskillMasterAccessor, CardRarityMasterAccessor, CardSeriesMasterAccessor,
        ChallengeBeginnerMasterAccessor, ChallengeBeginnerCompleteMasterAccessor, ChallengeBeginnerDetailMasterAccessor,
        ChallengeCommonMasterAccessor, ChallengeCommonDetailMasterAccessor, ChallengeContentMasterAccessor,
        ChallengeDailyMasterAccessor, ChallengeDailyCompleteMasterAccessor, ChallengeDailyDetailMasterAccessor,
        ChallengeLimitedMasterAccessor, ChallengeLimitedCompleteMasterAccessor, ChallengeLimitedDetailMasterAccessor,
        ChallengeLimitedTermMasterAccessor, ConstantMasterAccessor, CurrencyMasterAccessor, DictionaryMasterAccessor,
        EventItemMasterAccessor, EventKrsBattleEnemyMasterAccessor, EventKrsBattleEnemyactiveskillMasterAccessor,
        EventKrsCollectionphotoMasterAccessor, EventKrsCommunicationChoiceeffectMasterAccessor,
        EventKrsCommunicationClearrankMasterAccessor, EventKrsCommunicationHistoryMasterAccessor,
        EventKrsConstantMasterAccessor, EventKrsDateMasterAccessor, EventKrsEmotionMasterAccessor,
        EventKrsLoginBonusMasterAccessor, EventKrsMemberMasterAccessor, EventKrsMovieBoyfriendMasterAccessor,
        EventKrsMovieCommunicationMasterAccessor, EventKrsMovieFirsthalfMasterAccessor,
        EventKrsMovieMemberMasterAccessor, EventKrsMovieRelationshipMasterAccessor,
        EventKrsMovieSpecialdateMasterAccessor, EventKrsNotationMasterAccessor, EventKrsPromotionAnswerMasterAccessor,
        EventKrsPromotionMovieMasterAccessor, EventKrsQuestMasterAccessor, EventKrsRelationshipMasterAccessor,
        EventKrsRewardEmotionMasterAccessor, EventKrsRewardEpilogueMasterAccessor, EventKrsRewardPointMasterAccessor,
        EventKrsRewardRankingFirsthalfMasterAccessor, EventKrsRewardRankingTotalMasterAccessor,
        EventKrsRewardRelationshipMasterAccessor, EventKrsScheduleMasterAccessor, EventKrsSpecialCardMasterAccessor,
        EventKrsSpecialCardparameterMasterAccessor, EventKrsSpecialdateMasterAccessor, EventKrsStoryMasterAccessor,
        EventKrsTipsMasterAccessor, EventMemoryrankprizeMasterAccessor, EventMesBattleEnemyMasterAccessor,
        EventMesBattleEnemyactiveskillMasterAccessor, EventMesConstantMasterAccessor, EventMesLaneMasterAccessor,
        EventMesLoginBonusMasterAccessor, EventMesLoverankMasterAccessor, EventMesMovieMemberMasterAccessor,
        EventMesQuestStageMasterAccessor, EventMesRewardEndLaneClearMasterAccessor,
        EventMesRewardEndLaneTotalMasterAccessor, EventMesRewardEndTotalMasterAccessor,
        EventMesRewardLimitedPointMasterAccessor, EventMesRewardLimitedTermMasterAccessor,
        EventMesRewardPointMasterAccessor, EventMesRewardRankingMasterAccessor, EventMesSpecialCardMasterAccessor,
        EventMesStoryConditionEndbranchMasterAccessor, EventMesStoryConditionLoverankMasterAccessor,
        EventMesStoryEndcategoryMasterAccessor, EventMesStoryEpisodeMasterAccessor, EventMesTipsMasterAccessor,
        EventShopItemMasterAccessor, EventSmrBattleEnemyMasterAccessor, EventSmrBattleEnemyactiveskillMasterAccessor,
        EventSmrCollectionphotoMasterAccessor, EventSmrConstantMasterAccessor, EventSmrFlashbattleCostumeMasterAccessor,
        EventSmrFlashbattleRaredropitemMasterAccessor, EventSmrFlashbattleStageMasterAccessor,
        EventSmrFlashbattleTermMasterAccessor, EventSmrGachaMasterAccessor, EventSmrGachaDrawcountMasterAccessor,
        EventSmrGachaRewardMasterAccessor, EventSmrGachaSettingMasterAccessor, EventSmrLoginBonusMasterAccessor,
        EventSmrMemoryrankMasterAccessor, EventSmrQuestLaneMasterAccessor, EventSmrQuestMessageMasterAccessor,
        EventSmrQuestStageMasterAccessor, EventSmrQuestStorygaugeMasterAccessor, EventSmrRankingMasterAccessor,
        EventSmrRewardLaneclearMasterAccessor, EventSmrRewardLimitedPointMasterAccessor,
        EventSmrRewardLimitedTermMasterAccessor, EventSmrRewardPointMasterAccessor, EventSmrRewardRankingMasterAccessor,
        EventSmrSpecialCardMasterAccessor, EventSmrStoryMasterAccessor, EventSmrTipsMasterAccessor,
        EventsMasterAccessor, GachaMasterAccessor, GachaBeginnerMasterAccessor, GachaBundleMasterAccessor,
        GachaChoiceMasterAccessor, GachaCommonMasterAccessor, GachaLoopstepMasterAccessor,
        GachaOddsRarityMasterAccessor, GachaOddsRewardMasterAccessor, GachaPremiumMasterAccessor,
        GachaSelectionMasterAccessor, GachaSelectiongroupMasterAccessor, GachaStepMasterAccessor,
        GachaTutorialMasterAccessor, HomeTriggerRewardMasterAccessor, ItemMasterAccessor, KareshiChapterMasterAccessor,
        KareshiStoryMasterAccessor, LightMasterAccessor, LightmessageMasterAccessor, LoginBonusMasterAccessor,
        LoginBonusMessageMasterAccessor, LoginBonusRewardMasterAccessor, LoveHintMasterAccessor,
        LoveKeytalkMasterAccessor, LoveMessageMasterAccessor, LoveRouteMasterAccessor, LoveStoryMasterAccessor,
        MedalMasterAccessor, MemberMasterAccessor, MessageMasterAccessor, MypageCharacterMasterAccessor,
        MypageTermMasterAccessor, MypageTimeMasterAccessor, NgwordMasterAccessor, NotationMasterAccessor,
        NotificationMessageMasterAccessor, NotificationPushMasterAccessor, OtherTypeMasterAccessor,
        ReasonMasterAccessor, RecoveryMasterAccessor, RegisterInitMasterAccessor, ResourceMasterAccessor,
        RewardTypeMasterAccessor, ShopExchangeMasterAccessor, ShopExchangeItemMasterAccessor, ShopItemMasterAccessor,
        ShopProductMasterAccessor, ShopStaminaMasterAccessor, StaminaMasterAccessor, TicketMasterAccessor,
        TipsMasterAccessor, TopMasterAccessor, TutorialMasterAccessor, TutorialCallMasterAccessor,
        TutorialDeckorderMasterAccessor, UserLevelMasterAccessor, UserNameMasterAccessor, VoiceMasterAccessor>();
    // A reference and not a copy: Find compares iterators from separate calls of All and gives out
    // addresses of entries, and both need the one vector behind them.
    return tables;
}

// Finds the entry for a table's name with its keys filled in. "/event/krs/12/date/3" and
// "/event/krs/7/date/1" both become "/event/krs/{0}/date/{1}" and lead to the same entry, while
// "/card" stays as it is. Null means that no listed path fits, and the caller has to check for it.
// Whether the loaded file holds the table is another question, which MasterDataCache::IsExists
// answers: an entry found here does not promise that there is a table for these keys.
const TableList::Table* TableList::Find(std::string_view csvName)
{
    // Grows by a slash and a word at a time, so it begins with a slash whether or not the name
    // did: "card" and "/card" both end as "/card".
    std::string path;
    // Counts the numbers met so far, not the words: in "/event/krs/12/date/3" the 12 is the third
    // word but gets 0, and the 3 gets 1. The placeholders have to rise from 0, left to right, as
    // in the listed paths, or the comparison below finds nothing.
    int key = 0;
    // The result of starts_with serves as the position 1 or 0, so a leading slash is cut off and
    // an empty name is left alone. In the format the doubled braces print single ones around the
    // key, so 0 gives "/{0}". Only one branch of the conditional runs, so the key goes up at
    // numbers alone. Since a number becomes a placeholder wherever it stands, a listed path cannot
    // have a fixed number as a word: "/stage/2" would be looked for as "/stage/{0}".
    for (const std::string_view word : Cells::Split(csvName.substr(csvName.starts_with('/')), '/'))
        path += Cells::TryInt(word) ? fmt::format("/{{{}}}", key++) : fmt::format("/{}", word);
    // Compares whole paths from the front of the list, so upper and lower case count, and so does
    // the number of keys: "/event/krs/12" becomes "/event/krs/{0}", which does not fit
    // "/event/krs/{0}/date/{1}". The projection makes the search compare the path alone and not
    // the whole entry. A name that is not listed costs a comparison with each entry, so a caller
    // that needs the same table often does better to keep the pointer.
    const auto found = std::ranges::find(All(), path, &Table::path);
    // The end of the list has no entry whose address could be taken, so it is turned into null
    // first. Otherwise the pointer leads into the static list and not to a copy, which is why it
    // stays valid after the return and must not be deleted by the caller.
    return found == All().end() ? nullptr : &*found;
}
