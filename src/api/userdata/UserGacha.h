#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/Row.h"
#include "api/userdata/Store.h"

enum class GachaButtonType : int;
struct DTOGacha;

/// A gacha that the server lists for the player.
struct UserGachaModel : BaseEventModel
{
    int id = 0;
    int groupId = 0;
    int sort = 0;
    std::string type;
    std::string name;
    std::string description;
    int isTermHidden = 0;
    std::string topMovieName;
    FIELDS(BaseEventModel, id, groupId, sort, type, name, description, isTermHidden, topMovieName)

    static UserGachaModel Of(const DTOGacha& row);
};

/// The gacha that was chosen from a group.
struct UserGachaSelectionModel : Record
{
    int gachaId = 0;
    int groupId = 0;
    FIELDS(Record, gachaId, groupId)
};

/// The gachas that the player can draw, and the ways to draw each.
class UserGacha
{
public:
    /// One way to draw: so many cards for such a price. Its numbers are 0 where its kind has no such thing.
    struct GachaDetail
    {
        int eventId = 0;
        int gachaId = 0;
        int detailId = 0;
        std::string type; // the gacha's kind
        std::string name;
        std::string description;
        std::string alertMessage;
        int times = 0; // cards
        int bundleId = 0;
        int specialBundleId = 0;
        bool isPaid = false;
        bool isFree = false;
        int price = 0;
        int ticketId = 0;
        bool isDaily = false; // the limit counts for a day
        int numberLimit = 0;  // 0: none
        int costItemId = 0;
        int costItemCount = 0;
        std::string rewards;
        int step = 0;
        bool special = false;
        std::vector<int> bundleIds;
        int boxDrawTimes = 0;
        int selectedOddRewardId = 0;

        bool IsTutorialType() const { return type == "Tutorial"; }
        bool IsBeginnerType() const { return type == "Beginner"; }
        bool IsCommonType() const { return type == "Common"; }
        bool IsStepType() const { return type == "Step"; }
        bool IsLootStepType() const { return type == "Loopstep"; }
        bool IsSelectionType() const { return type == "Selection"; }
        bool IsChoiceType() const { return type == "Choice"; }
        bool IsPaidOnly() const { return !isFree && isPaid && price > 0 && ticketId == 0; }
        bool IsFree() const { return isFree; }

        /// The draw button that stands for it: one or ten cards, with paid currency or with any; NONE for other counts.
        GachaButtonType ButtonType() const;

        bool UseTicket() const;
        int ConsumeRewardTypeId() const; // Constants::RewardType: a ticket or currency
        int DrawableCount() const;
        std::string ResetAt() const;
    };

    /// Takes the server's list. The ways to draw are worked out with the draw counts that are known by now.
    void Update(const Rows<UserGachaModel>& userGacha, bool cleanSet);

    /// Those that are not sold out.
    const Rows<UserGachaModel>& UserGachaModels() const { return _list; }

    /// Null when the gacha or the way to draw it is not listed. Good until the next update.
    const std::vector<GachaDetail>* GetGachaDetails(int gachaId) const;
    const GachaDetail* GetGachaDetail(int gachaId, int detailId) const;

    /// From the tables alone, listed or not.
    static std::vector<GachaDetail> CreateGachaList(int gachaId);
    static std::optional<GachaDetail> CreateGachaDetail(int gachaId, int detailId);

    /// The way to draw behind a button: in gachas with steps, that of the player's next step.
    const GachaDetail* GetGachaDetail(int gachaId, GachaButtonType buttonType) const;

    /// The last step repeats; a loop begins again after it. 0 when there is none.
    int GetNextStepDetailId(int gachaId, int detailId) const;
    int GetNextLootStepDetailId(int gachaId, int detailId) const;

private:
    const GachaDetail* FindNextStep(const std::vector<GachaDetail>& details, GachaButtonType buttonType) const;
    const GachaDetail* FindNextLoopStep(const std::vector<GachaDetail>& details, GachaButtonType buttonType) const;

    std::map<int, std::vector<GachaDetail>> _map; // by gacha
    Rows<UserGachaModel> _list;
};
