#pragma once

#include "api/userdata/BaseUserBattleModel.h"
#include "api/userdata/EventBattleResultModel.h"
#include "api/userdata/EventKrsUserEmotion.h"
#include "api/userdata/EventKrsUserMember.h"
#include "api/userdata/EventKrsUserRelationship.h"
#include "api/userdata/EventSmrUserStatus.h"
#include "api/userdata/RewardModel.h"
#include "battle/StageKind.h"
#include "core/corelib/DateTime.h"
#include "masterdata/tables/BattleIngamemember.h"

struct DTOEventSmrQuestLane;
struct DTOEventSmrQuestStage;
struct DTOEvents;
struct InGameResultSceneContext;

/// What the result page shows, gathered from the one answer that ended or skipped the stage, and the flags by which
/// its pieces keep in step.
class InGameResultModelManager
{
public:
    struct Mission
    {
        std::string text; // empty: the stage has none in this place
        bool isCleared = false;
        bool isNew = false; // for the first time, in this battle
    };

    /// Of a flash battle only the last two are filled.
    struct SmrEventData
    {
        const DTOEventSmrQuestStage* stage = nullptr;
        const DTOEventSmrQuestLane* lane = nullptr;
        int acquireExperience = 0; // of the lane's story gauge
        int totalExperience = 0;
        bool isLaneMax = false; // before this battle already
        std::optional<EventSmrUserStatusModel> smrUserStatus;
        bool flashBattleOccur = false;
        int flashBattleMemberId = 0;
        DateTime flashBattleExpireAt;

        int previousExperience() const { return std::max(totalExperience - acquireExperience, 0); }
    };

    struct KrsEventData
    {
        Rows<EventKrsUserMemberModel> eventKrsUserMember;
        Rows<EventKrsUserEmotionModel> eventKrsUserEmotion; // these two only after a quest
        Rows<EventKrsUserRelationshipModel> eventKrsUserRelationship;
        bool isKrsOccurSpecialDate = false;

        int eventKrsScheduleId() const;
    };

    /// Throws a std::runtime_error for a stage that the tables lack.
    void Init(const InGameResultSceneContext& context);

    bool isTutorial() const;

    bool isNextSceneButtonVisible = false; // the rewards have all been shown
    bool isNextButtonActive = false;       // a tap is waited for
    bool isSceneChangeRequested = false;

    StageKind stageKind = StageKind::Unknown;
    bool isSkipped = false;
    std::vector<RewardModel> rewards; // as the answer lists them
    /// One for each kind, id and reason, in the order in which the answer first names them.
    std::vector<RewardModel> summedUpRewards;
    /// The store also remembers how the other cards were, but from before some earlier answer.
    std::vector<int> changedCardIds;
    std::array<Mission, 3> missions;
    int stageBg = 0;
    int stageStamina = 0;
    int specialSkipTicketId = 0;
    DTOBattleIngamemember firstEnemyMember;

    const DTOEvents* eventInfo = nullptr;
    EventBattleResultModel eventBattleResult;
    std::optional<SmrEventData> smrEvent;
    std::optional<KrsEventData> krsEvent;

private:
    /// Hands an answer that is there to each of the parts.
    template<class Response, class... Parts>
    bool Read(const std::shared_ptr<const Response>& response, const Parts&... parts);
    void ReadAnswer(const InGameResultSceneContext& context);
    void AddReward(const RewardModel& reward);
    void InitCommonStageData(const InGameResultSceneContext& context, const BaseBattleStage& stage);
    void InitDataFromSmrEventNormalQuest(int eventId, const DTOEventSmrQuestStage& stage);
};
