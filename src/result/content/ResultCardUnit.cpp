/*
 * Shows a card's level and experience climbing from an earlier state to a later one. Init must
 * come first: it keeps both states and the maximum level, which the other methods read, and shows
 * the earlier state. The animation fills the gauge once for each level gained and then up to the
 * final share. SetCurrentUserCardData jumps to the end state, which also completes a climb that
 * was cut short.
 */
#include "result/content/ResultCardUnit.h"

#include "controls/gauge/CommonGauge.h"
#include "controls/icon/CardSUnit.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"

COMPONENT(ResultCardUnit)

namespace
{
constexpr float GAUGE_ANIME_DURATION = 0.5f;

float FillOf(const UserCardModel& card)
{
    const auto data = CardUtil::GetExpData(card);
    // A card that needs no more experience counts as full, which also avoids dividing by zero; 30
    // of 120 gives 0.25.
    return data.needExp > 0 ? std::clamp(static_cast<float>(data.exp) / data.needExp, 0.f, 1.f) : 1;
}
} // namespace

Task<> ResultCardUnit::Init(UserCardModel before, UserCardModel after, bool isSupporter)
{
    prevCard = std::move(before);
    userCard = std::move(after);
    // Must be set before ShowLevel, which chooses the marks by it.
    _maxLevel = CardUtil::GetExpData(userCard).maxLevel;

    _supportIcon->SetActive(isSupporter);
    ShowLevel(prevCard.level);
    levelGauge->SetValue(FillOf(prevCard));
    const int acquiredExp = userCard.experience - prevCard.experience;
    _acquiredExpText->SetText(fmt::format("+{}", acquiredExp));
    _acquiredExpText->GetNode().SetActive(acquiredExp != 0);
    _expNoChangesText->SetActive(acquiredExp == 0);
    return _cardUnit->SetData({.cardId = userCard.cardId, .imageId = userCard.imageId});
}

void ResultCardUnit::ShowLevel(int level)
{
    _levelText->SetText(fmt::format("Lv.{}", level));
    _lvMaxMark->SetActive(level >= _maxLevel);
    // At the maximum level the mark for it takes the place of the level-up mark.
    _levelUpMark->SetActive(level > prevCard.level && level < _maxLevel);
}

Task<> ResultCardUnit::PlayCardGaugeAnimation(CancelToken skipToken)
{
    if (prevCard.experience == userCard.experience || prevCard.level >= _maxLevel)
        co_return;
    auto& sounds = YarboSoundManager::Instance();
    // From level 3 to 5 the gauge fills twice, then climbs to the share reached within level 5.
    for (int level = prevCard.level + 1; level <= userCard.level; level++)
    {
        sounds.PlaySe("se_rise");
        co_await levelGauge->ValueTo(1, GAUGE_ANIME_DURATION, skipToken);
        // Ends a skipped climb before the next level is shown and its sound is played.
        skipToken.ThrowIfCancelled();
        ShowLevel(level);
        sounds.PlaySe("se_up");
        // At the maximum level the gauge stays full instead of starting again.
        if (level < _maxLevel)
            levelGauge->SetValue(0);
    }
    sounds.PlaySe("se_rise");
    co_await levelGauge->ValueTo(FillOf(userCard), GAUGE_ANIME_DURATION, skipToken);
}

void ResultCardUnit::SetCurrentUserCardData()
{
    ShowLevel(userCard.level);
    levelGauge->SetValue(FillOf(userCard));
}
