/*
 * Fills a gauge from one state to another over at most four member pictures, whose faces change at
 * the end. EventRankUpBar::Play opens the view, waits in ShowLvUpAnimation and then closes it. The
 * wait and the animation run side by side: Celebrate is started without being awaited, and both
 * watch the token of _tap, which OnClickClose cancels. SetData must come first, as it chooses the
 * _members that both picture loads go through, slot by slot with _images.
 */
#include "event/common/EventRankUpBarView.h"

#include "card/raise/BaseLevelUpPopBar.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Random.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Image.h"

class EventRankUpBarView final : public BaseLevelUpPopBar
{
public:
    using Data = EventRankUpBar::Data;
    using Member = EventRankUpBar::MemberImageData;

    static inline const LayoutOf<EventRankUpBarView> LAYOUT{LayoutUiViewName::EVENT_MEMORY_RANKUP_VIEW};

    Ptr<BaseText> _exp;
    Ptr<Node> _animFront;
    Ptr<Node> _animBack;
    std::vector<Ptr<Image>> _images; // four
    Ptr<Node> _tapscreen;
    Ptr<Node> _levelObject;
    Ptr<Node> _infinity;
    FIELDS(BaseLevelUpPopBar, _exp, _animFront, _animBack, _images, _tapscreen, _levelObject, _infinity)

    void SetData(const Data& data)
    {
        BaseLevelUpPopBar::SetData(data.before, data.after);
        // A MaxLevel of INT32_MAX means there is no top level, so the infinity sign takes the
        // place of the level display.
        _levelObject->SetActive(data.after.MaxLevel != INT32_MAX);
        _infinity->SetActive(data.after.MaxLevel == INT32_MAX);
        _exp->SetText("+" + StringUtil::ToPriceFormat(data.exp));

        _members = ChooseMembers(data.members);
        // Indexed by the number of members, then by slot, as x offsets: three members stand at 0,
        // -300 and 300, the first in the middle. The table ends at four, which suffices because
        // ChooseMembers gives either fewer than five or exactly three.
        static const std::vector<float> positions[] = {{}, {0}, {-150, 150}, {0, -300, 300}, {-150, 150, -450, 450}};
        for (std::size_t i = 0; i < _members.size(); i++)
        {
            _images.at(i)->GetNode().SetX(positions[_members.size()][i]);
        }
        LoadMemberImages(&Member::beforeRankUpFileName).Forget();
    }

    void OnClickClose() override { _tap.Cancel(); }

    /// Ends at the tap, whenever that comes.
    Task<> ShowLvUpAnimation(BaseGaugeData before, BaseGaugeData after, CancelToken ct)
    {
        const CancelToken tapped = _tap.Token();
        Celebrate(before, after, tapped).Forget();
        co_await Until([&] { return tapped.IsCancelled() || ct.IsCancelled(); }, DestroyToken());
        // Stops Celebrate as well when ct, not a tap, has ended the wait.
        _tap.Cancel();
        YarboSoundManager::Instance().StopSe();
    }

private:
    static constexpr std::size_t DEFAULT_DISPLAY_MEMBER_NUM = 3;
    static constexpr std::size_t OVER_CAN_DISPLAY_MEMBER = 5;

    static std::vector<Member> ChooseMembers(std::vector<Member> candidates)
    {
        if (candidates.size() < OVER_CAN_DISPLAY_MEMBER)
            return candidates;
        std::vector<Member> chosen;
        while (chosen.size() < DEFAULT_DISPLAY_MEMBER_NUM)
        {
            const auto drawn = candidates.begin() + Random::Int(0, static_cast<int>(candidates.size()));
            chosen.push_back(*drawn);
            // A drawn entry leaves the candidates, so none is chosen twice.
            candidates.erase(drawn);
        }
        return chosen;
    }

    Task<> LoadMemberImages(std::string Member::* fileName)
    {
        std::vector<Task<>> pictures;
        for (std::size_t i = 0; i < _members.size(); i++)
            pictures.push_back(
                SpriteLoader::member.LoadStoryMemberImage(_members[i].memberId, _members[i].*fileName, _images[i]));
        // Taken before the wait, so that the check after it can end the task before a destroyed
        // view is touched.
        const CancelToken token = DestroyToken();
        co_await WhenAll(std::move(pictures));
        token.ThrowIfCancelled();
        for (std::size_t i = 0; i < _members.size(); i++)
            _images[i]->GetNode().SetActive(true);
    }

    Task<> Celebrate(BaseGaugeData before, BaseGaugeData after, CancelToken tapped)
    {
        co_await LevelUpPerformance(before, after, tapped);
        tapped.ThrowIfCancelled();
        // The effects are for a change of level; a gain within one level leaves them off.
        _animFront->SetActive(before.Level != after.Level);
        _animBack->SetActive(before.Level != after.Level);
        co_await LoadMemberImages(&Member::afterRankUpFileName);
        tapped.ThrowIfCancelled();
        _tapscreen->SetActive(true);
    }

    std::vector<Member> _members; // by their slots
    CancelSource _tap;
};
COMPONENT(EventRankUpBarView)

Task<> EventRankUpBar::Play(Data data, CancelToken ct)
{
    const auto bar = co_await YarboTooltipManager::Instance()->ShowCustomView(EventRankUpBarView::LAYOUT, data);
    co_await bar->ShowLvUpAnimation(data.before, data.after, ct);
    co_await YarboTooltipManager::Instance()->CloseCustomView(bar);
    // Thrown only after closing, so a cancelled caller leaves no bar on the screen.
    ct.ThrowIfCancelled();
}
