/*
 * Turns the gachas that the server lists into concrete ways to draw, by joining the gacha table
 * with the detail table of its type. Update builds these details and leaves sold-out gachas out of
 * the visible list, while the details themselves stay available for lookup. The button lookup then
 * picks the detail to offer, following the player's draw counts in gachas with steps. Draw counts
 * must be stored before Update runs, since the visible list is not worked out again when they
 * change, whereas DrawableCount reads them afresh on each call.
 */
#include "api/userdata/UserGacha.h"

#include "api/userdata/UserGachaCount.h"
#include "api/userdata/UserTicket.h"
#include "core/util/YarboEnum.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/Gacha.h"
#include "masterdata/tables/GachaBeginner.h"
#include "masterdata/tables/GachaChoice.h"
#include "masterdata/tables/GachaCommon.h"
#include "masterdata/tables/GachaLoopstep.h"
#include "masterdata/tables/GachaPremium.h"
#include "masterdata/tables/GachaSelection.h"
#include "masterdata/tables/GachaStep.h"
#include "masterdata/tables/GachaTutorial.h"
#include "masterdata/tables/Ticket.h"

using GachaDetail = UserGacha::GachaDetail;

namespace
{
constexpr int currencyReward = 1;
constexpr int ticketReward = 7;

/// Takes over what the row's kind has.
template<class Draw>
GachaDetail Detail(const DTOGacha& gacha, const Draw& draw)
{
    GachaDetail detail;
    detail.gachaId = gacha.id;
    detail.detailId = draw.id;
    detail.type = gacha.type;
    detail.name = gacha.name;
    detail.description = draw.description;
    detail.bundleId = draw.bundleId;
    detail.rewards = draw.rewards;
    // The detail tables have different columns, so each group is tested at compile time and fields
    // without a column keep their defaults. A group is tested by one column only: a table with
    // times must also have specialBundleId, and one with price must also have isPaid and
    // numberLimit.
    if constexpr (requires { draw.times; })
    {
        detail.times = draw.times;
        detail.specialBundleId = draw.specialBundleId;
    }
    if constexpr (requires { draw.price; })
    {
        detail.isPaid = draw.isPaid == 1;
        detail.price = draw.price;
        detail.numberLimit = draw.numberLimit;
    }
    if constexpr (requires { draw.isDaily; })
        detail.isDaily = draw.isDaily == 1;
    if constexpr (requires { draw.ticketId; })
        detail.ticketId = draw.ticketId;
    if constexpr (requires { draw.step; })
        detail.step = draw.step;
    return detail;
}

template<class Accessor>
std::vector<GachaDetail> Details(const DTOGacha& gacha)
{
    std::vector<GachaDetail> details;
    // A gacha without rows in this table gives an empty list, which later keeps it out of the
    // visible gachas.
    if (!Master<Accessor>().IsExists(gacha.id))
        return details;
    for (const auto& draw : Master<Accessor>().All(gacha.id))
        details.push_back(Detail(gacha, draw));
    return details;
}

/// Draws that only tickets pay for are called after them.
template<class Accessor>
std::vector<GachaDetail> TicketDetails(const DTOGacha& gacha)
{
    std::vector<GachaDetail> details = Details<Accessor>(gacha);
    for (GachaDetail& detail : details)
    {
        const DTOTicket* ticket = Master<TicketMasterAccessor>().Find(detail.ticketId);
        // Both texts become empty when the ticket is not in the table; the gacha's own name is not
        // kept as a fallback.
        detail.name = detail.description = ticket ? ticket->name : std::string();
    }
    return details;
}

bool IsSoldOut(const GachaDetail& detail)
{
    // The limit must be tested first: with numberLimit 0, which means no limit, DrawableCount is 0
    // as well and the draw would look sold out. Draws that are not paid never count as sold out.
    return detail.isPaid && detail.numberLimit > 0 && detail.DrawableCount() < 1;
}

// The pointer leads into the given range, so the range must outlive it.
template<class Range, class Value, class Field>
const GachaDetail* Find(const Range& details, Value value, Field field)
{
    const auto found = std::ranges::find(details, value, field);
    return found == details.end() ? nullptr : &*found;
}
} // namespace

UserGachaModel UserGachaModel::Of(const DTOGacha& row)
{
    // The values are matched to the fields by position, with the event id going into the base, so
    // this order must follow the declarations in the struct.
    return {{{}, row.eventId}, row.id,          row.groupId,      row.sort,        row.type,
            row.name,          row.description, row.isTermHidden, row.topMovieName};
}

GachaButtonType GachaDetail::ButtonType() const
{
    if (times == 1)
        return isPaid ? GachaButtonType::SINGLE_PAID : GachaButtonType::SINGLE_FREE;
    if (times == 10)
        return isPaid ? GachaButtonType::MULTI_PAID : GachaButtonType::MULTI_FREE;
    return GachaButtonType::NONE;
}

bool GachaDetail::UseTicket() const
{
    // Premium and Choice draws use tickets even when the player has none. Other kinds switch to
    // tickets as soon as one is held, so the answer can change between calls.
    return type == "Premium" || IsChoiceType() || Store<UserTicket>().GetUserTicketCount(ticketId) >= 1;
}

int GachaDetail::ConsumeRewardTypeId() const
{
    return UseTicket() ? ticketReward : currencyReward;
}

int GachaDetail::DrawableCount() const
{
    // A limit of 10 with 3 draws made leaves 7; a limit of 5 with 7 made gives 0, not -2. Without
    // a limit the result is 0 too, so check numberLimit before reading it as used up.
    return std::max(0, numberLimit - Store<UserGachaCount>().GetUserGachaDrawCount(gachaId, detailId, isDaily));
}

std::string GachaDetail::ResetAt() const
{
    const auto count = Store<UserGachaCount>().GetUserGachaCount(gachaId, detailId);
    return count ? count->resetAt : std::string();
}

void UserGacha::Update(const Rows<UserGachaModel>& userGacha, bool cleanSet)
{
    // Without cleanSet, details of gachas missing from this list can still be looked up, though
    // the visible list below is rebuilt from this list alone.
    if (cleanSet)
        _map.clear();
    _list.clear();
    for (const auto& gacha : userGacha)
    {
        const auto& details = _map[gacha->id] = CreateGachaList(gacha->id);
        // all_of is true for an empty list, so a gacha with no ways to draw is hidden just like
        // one whose draws are all sold out.
        if (!std::ranges::all_of(details, IsSoldOut))
            _list.push_back(gacha);
    }
}

std::vector<GachaDetail> UserGacha::CreateGachaList(int gachaId)
{
    const DTOGacha* gacha = Master<GachaMasterAccessor>().Find(gachaId);
    if (!gacha)
        return {};
    if (gacha->type == "Tutorial")
    {
        auto details = Details<GachaTutorialMasterAccessor>(*gacha);
        // A tutorial draw is offered once. When all of them were used, the list is empty and
        // Update hides the gacha.
        std::erase_if(details,
                      [](const GachaDetail& detail)
                      {
                          return Store<UserGachaCount>().GetUserGachaDrawCount(detail.gachaId, detail.detailId,
                                                                               detail.isDaily) > 0;
                      });
        return details;
    }
    if (gacha->type == "Common")
    {
        auto details = Details<GachaCommonMasterAccessor>(*gacha);
        for (GachaDetail& detail : details)
            detail.description.clear();
        return details;
    }
    if (gacha->type == "Choice")
    {
        auto details = TicketDetails<GachaChoiceMasterAccessor>(*gacha);
        // Choice draws are set to one card, so that ButtonType gives a single button for them.
        for (GachaDetail& detail : details)
            detail.times = 1;
        return details;
    }
    if (gacha->type == "Premium")
        return TicketDetails<GachaPremiumMasterAccessor>(*gacha);
    if (gacha->type == "Beginner")
        return Details<GachaBeginnerMasterAccessor>(*gacha);
    if (gacha->type == "Step")
        return Details<GachaStepMasterAccessor>(*gacha);
    if (gacha->type == "Loopstep")
        return Details<GachaLoopstepMasterAccessor>(*gacha);
    if (gacha->type == "Selection")
        return Details<GachaSelectionMasterAccessor>(*gacha);
    // An unknown type has no ways to draw, so Update leaves it out of the visible list.
    return {};
}

std::optional<GachaDetail> UserGacha::CreateGachaDetail(int gachaId, int detailId)
{
    const std::vector<GachaDetail> details = CreateGachaList(gachaId);
    const GachaDetail* detail = Find(details, detailId, &GachaDetail::detailId);
    // The detail is copied out, because the list it was found in ends with this call.
    return detail ? std::optional(*detail) : std::nullopt;
}

const std::vector<GachaDetail>* UserGacha::GetGachaDetails(int gachaId) const
{
    const auto details = _map.find(gachaId);
    return details == _map.end() ? nullptr : &details->second;
}

const GachaDetail* UserGacha::GetGachaDetail(int gachaId, int detailId) const
{
    const auto* details = GetGachaDetails(gachaId);
    return details ? Find(*details, detailId, &GachaDetail::detailId) : nullptr;
}

const GachaDetail* UserGacha::GetGachaDetail(int gachaId, GachaButtonType buttonType) const
{
    const auto* details = GetGachaDetails(gachaId);
    if (!details || details->empty())
        return nullptr;
    const GachaDetail* next = nullptr;
    if (details->front().IsStepType())
        next = FindNextStep(*details, buttonType);
    else if (details->front().IsLootStepType())
        next = FindNextLoopStep(*details, buttonType);
    // The fallback covers gachas without steps, players without counts, and a next step that
    // belongs to another button. It gives the first detail with the wanted button, or null.
    return next ? next : Find(*details, buttonType, &GachaDetail::ButtonType);
}

const GachaDetail* UserGacha::FindNextStep(const std::vector<GachaDetail>& details, GachaButtonType buttonType) const
{
    const int gachaId = details.front().gachaId;
    const auto counts = Store<UserGachaCount>().GetUserGachaCounts(gachaId);
    // Nothing drawn yet: the caller falls back to the first detail for the button. The check also
    // guards max below, which needs at least one element.
    if (counts.empty())
        return nullptr;
    // The highest detail id that was drawn is taken as the latest step, which relies on ids rising
    // with the steps.
    const auto last = std::ranges::max(counts, {}, [](const auto& count) { return count->gachaDetailId; });
    const GachaDetail* next = GetGachaDetail(gachaId, GetNextStepDetailId(gachaId, last->gachaDetailId));
    return next && next->ButtonType() == buttonType ? next : nullptr;
}

const GachaDetail* UserGacha::FindNextLoopStep(const std::vector<GachaDetail>& details,
                                               GachaButtonType buttonType) const
{
    const int gachaId = details.front().gachaId;
    auto counts = Store<UserGachaCount>().GetUserGachaCounts(gachaId);
    // The scan below needs the counts in order of detail id, which stands for the order of steps.
    std::ranges::sort(counts, {}, [](const auto& count) { return count->gachaDetailId; });

    // The steps of the present round were drawn once more than the ones after them.
    int current = 0;
    int drawn = 0;
    for (const auto& count : counts)
    {
        const GachaDetail* detail = GetGachaDetail(gachaId, count->gachaDetailId);
        // Equal counts move on to the later step, lower ones are passed over. With counts 2, 2, 1
        // for steps 1 to 3, step 2 is current and step 3 comes next; with 2, 1, 1 step 1 is
        // current. Draws outside the steps, with step below 1, are ignored.
        if (!detail || detail->step < 1 || count->drawCount < drawn)
            continue;
        current = count->gachaDetailId;
        drawn = count->drawCount;
    }
    // If no step was drawn, current is still 0; unless a detail has that id, nothing is found and
    // the caller uses its fallback.
    const GachaDetail* next = GetGachaDetail(gachaId, GetNextLootStepDetailId(gachaId, current));
    return next && next->ButtonType() == buttonType ? next : nullptr;
}

int UserGacha::GetNextStepDetailId(int gachaId, int detailId) const
{
    const GachaDetail* detail = GetGachaDetail(gachaId, detailId);
    if (!detail)
        return 0;
    // A draw that is not part of the steps is its own successor.
    if (detail->step < 1)
        return detail->detailId;
    const auto& steps = Master<GachaStepMasterAccessor>().All(gachaId);
    const int highest = steps.empty() ? 0 : std::ranges::max(steps, {}, &DTOGachaStep::step).step;
    // The cap makes the last step repeat: at step 3 of 3, min(4, 3) looks for step 3 again. A gap
    // in the numbers ends in 0, as with steps 1 and 3, where step 2 is not found.
    const DTOGachaStep* next = FirstWith(steps, &DTOGachaStep::step, std::min(detail->step + 1, highest));
    return next ? next->id : 0;
}

int UserGacha::GetNextLootStepDetailId(int gachaId, int detailId) const
{
    const GachaDetail* detail = GetGachaDetail(gachaId, detailId);
    if (!detail)
        return 0;
    if (detail->step < 1)
        return detail->detailId;
    const auto& steps = Master<GachaLoopstepMasterAccessor>().All(gachaId);
    const int highest = steps.empty() ? 0 : std::ranges::max(steps, {}, &DTOGachaLoopstep::step).step;
    // After the highest step the search is for a row with step 0. If the table has none, the
    // result is 0 and the button lookup falls back to the first detail with that button.
    const int nextStep = detail->step < highest ? detail->step + 1 : 0;
    const DTOGachaLoopstep* next = FirstWith(steps, &DTOGachaLoopstep::step, nextStep);
    return next ? next->id : 0;
}
