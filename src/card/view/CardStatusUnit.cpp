/*
 * Shows a card's HP, attack and defense, each as a total with a gauge and up to two bonuses.
 * SetValues turns the card's values into three rows of data, and each CardStatusUnit paints one.
 * When there is a second bonus, the two bonus texts fade in turn in an endless sequence.
 */
#include "card/view/CardStatusUnit.h"

#include "controls/gauge/CommonGauge.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/view/ui/Fade.h"
#include "masterdata/tables/Message.h"

COMPONENT(CardStatusUnit)
COMPONENT(CardBaseStatus)

namespace
{
constexpr double APPEND_INTERVAL = 1.5;
constexpr double FADE_DURATION = 0.25;
} // namespace

void CardStatusUnit::SetData(const Data& data)
{
    _bg->SetActive(data.showBg);
    _name->SetText(data.name);
    // The total includes both bonuses, but the gauge does not: 1000 with bonuses of 200 and 50
    // reads as 1250, while a maximum of 2000 puts the gauge at 0.5. A maximum of 0 hides the gauge
    // and avoids the division.
    _value->SetText(StringUtil::ToPriceFormat(data.value + data.plusValue + data.plusValueFavrite));
    _gauge->GetNode().SetActive(data.maxValue > 0);
    if (data.maxValue > 0)
        _gauge->SetValue(static_cast<float>(data.value) / static_cast<float>(data.maxValue));
    _plusRoot->SetActive(data.showPlusValue);
    _plus->SetText(fmt::format("(+{})", data.plusValue));
    _plusFavorite->SetText(fmt::format("(+{})", data.plusValueFavrite));
    TakeTurns(data.plusValueFavrite >= 1);
}

void CardStatusUnit::TakeTurns(bool hasTwoBonuses)
{
    // A running sequence goes on, so new data does not restart the fade.
    if (hasTwoBonuses && _sequence.IsActive())
        return;
    CanvasGroup& plus = *_plus->Get<CanvasGroup>();
    CanvasGroup& favorite = *_plusFavorite->Get<CanvasGroup>();
    // Killed before the alphas are reset, or it could go on changing them.
    _sequence.Kill();
    plus.SetAlpha(1);
    favorite.SetAlpha(0);
    // One round lasts 1.5 + 0.25 + 0.25, twice over: 4 in all.
    if (hasTwoBonuses)
        _sequence = Sequence()
                        .Pause(APPEND_INTERVAL)
                        .Then(Fade(plus, 0, FADE_DURATION))
                        .Then(Fade(favorite, 1, FADE_DURATION))
                        .Pause(APPEND_INTERVAL)
                        .Then(Fade(favorite, 0, FADE_DURATION))
                        .Then(Fade(plus, 1, FADE_DURATION))
                        .SetLoops(Tween::Endless)
                        .SetOwner(*this);
}

void CardBaseStatus::SetData(const Data& data)
{
    _hp->SetData(data.hp);
    _attack->SetData(data.attack);
    _defense->SetData(data.defense);
}

void CardBaseStatus::SetValues(const Values& values)
{
    // The member pointer picks the same field from each set of values. Without plus the bonus
    // counts as 0 and its root is hidden; a plus of zeros still shows "(+0)".
    const auto row = [&](std::string name, int Status::* field)
    {
        return CardStatusUnit::Data{.name = std::move(name),
                                    .value = values.own.*field,
                                    .plusValue = values.plus.value_or(Status()).*field,
                                    .plusValueFavrite = values.favorite.*field,
                                    .showBg = values.showBg,
                                    .showPlusValue = values.plus.has_value(),
                                    .maxValue = values.max.*field};
    };
    SetData({row(Message(Msg::COMMON_LABEL_HP), &Status::hp), row(Message(Msg::COMMON_LABEL_ATTACK), &Status::attack),
             row(Message(Msg::COMMON_LABEL_DEFENSE), &Status::defense)});
}
