/*
 * Prepares and runs the page that plays a finished draw. The scheduler checks that the draw's
 * detail exists and downloads the card pictures; the controller then hands the card ids to the cut
 * event and starts the music. Whether the cut event ends or the player goes back, the same draw is
 * passed on to the result page.
 */
#include "api/userdata/CardUtil.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "core/util/StringUtil.h"
#include "gacha/draw/GachaCutEvent.h"
#include "gacha/rules/GachaRules.h"
#include "resources/ResourceManager.h"
#include "shell/contexts/GachaContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"

namespace
{
// Keeps the order and the duplicates of the draw, because the cut event opens one letter per
// entry.
std::vector<int> CardIdsOf(const GachaAnimationSceneContext& context)
{
    std::vector<int> cardIds;
    for (const GachaRules::DrawnCard& card : GachaRules::DrawnCards(context.Rewards))
        cardIds.push_back(card.cardId);
    return cardIds;
}

/// All pictures of the cards, also those that come with their levels and ranks.
Task<> GachaDownloadTask(const std::vector<int>& cardIds)
{
    std::vector<std::string> pictures;
    // The set drops cards drawn twice: ten cards with one pair give nine ids, and each image of
    // those gives three paths, one per size.
    for (const int cardId : std::set(cardIds.begin(), cardIds.end()))
        for (const int imageId : CardUtil::ConvertImageIds(cardId))
            for (const CardSizeType size : {CardSizeType::S, CardSizeType::M, CardSizeType::L})
                pictures.push_back(SpriteLoader::card.GetCardSpriteAssetBundlePath(imageId, size));
    return ResourceManager::DownloadAsset(std::move(pictures), {.includeDependencies = true});
}
} // namespace

class GachaAnimationPageScheduler : public PageScheduler<GachaAnimationSceneContext, LayoutSceneName::GACHA_ANIMATION>
{
    Task<> Prepare() override
    {
        if (!UserGacha::CreateGachaDetail(GetContext().gachaId, GetContext().detailId))
            Refuse("no such draw");
        return GachaDownloadTask(CardIdsOf(GetContext()));
    }
};
PAGE(GachaAnimationPageScheduler)

/// Plays a draw that has been made, and leads to its result.
class GachaAnimationLayoutSceneController final : public BaseLayoutSceneController
{
public:
    Ptr<GachaCutEvent> _gachaCutEvent;
    // A blank name starts no music.
    std::string _bgmNameAfterPreparation = "bgm_gachaanimation";
    FIELDS(BaseLayoutSceneController, _gachaCutEvent, _bgmNameAfterPreparation)

    Task<> OnClickBack() override
    {
        // Back leads forward to the result, since the draw is already made and its rewards must
        // still be shown.
        SetGachaResult();
        return {};
    }

private:
    Task<> OnCreate() override
    {
        // Returns once the first movie is playing and the members' movies are loaded, so the music
        // starts after that and not with the page.
        co_await _gachaCutEvent->Initialize(CardIdsOf(GetSceneContext<GachaAnimationSceneContext>()),
                                            [this] { SetGachaResult(); });
        if (!StringUtil::IsBlank(_bgmNameAfterPreparation))
            YarboSoundManager::Instance().PlayBgm(_bgmNameAfterPreparation);
    }

    void SetGachaResult()
    {
        const auto& draw = GetSceneContext<GachaAnimationSceneContext>();
        OpenPage(GachaResultSceneContext{.gachaId = draw.gachaId,
                                         .detailId = draw.detailId,
                                         .Rewards = draw.Rewards,
                                         .transactionId = draw.transactionId},
                 {.recordHistory = false});
    }
};
COMPONENT(GachaAnimationLayoutSceneController)
