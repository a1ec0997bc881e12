/*
 * Reads jump strings and carries them out by opening a page, a popup or the browser. Parse splits
 * a string into type, name and JSON object, and both Transition and GetTransitionScene build on
 * its result. For a page, the scene's number picks a context name, from which the page is made
 * with the JSON as its data. The template functions go the other way and write sample JSON for
 * authors of such strings.
 */
#include "shell/TransitionUtil.h"

#include "engine/base/Json.h"
#include "shell/contexts/HomeContexts.h"
#include "shell/page/BaseSceneTaskScheduler.h"
#include "shell/page/OpenPage.h"
#include "shell/services/PhoneServices.h"

#include <charconv>

namespace
{

/// By TransitionScene.
constexpr std::string_view contextNames[] = {
    "MyPageSceneContext",
    "GachaSceneContext",
    "CardListSceneContext",
    "CardDetailSceneContext",
    "AccessoryTopPageContext",
    "UserProfileSceneContext",
    "InGameTopSceneContext",
    "LoveMemberMainPageContext",
    "MaterialQuestMainPageContext",
    "EventSmrBattlePrepareSceneContext",
    "EventSmrFlashBattlePrepareSceneContext",
    "EventKrsBattlePrepareSceneContext",
    "EventKrsPromotionSceneContext",
    "EventSmrFlashMemberSceneContext",
    "EventMesPrepareSceneContext",
    "EventMesQuestListSceneContext",
};

struct UrlContext : Record
{
    std::string url;
    FIELDS(Record, url)
};

/// False for a number that the enumeration lacks.
template<class Enum>
bool Read(std::string_view word, Enum& value)
{
    // Accepts a member's number or its name. For a TransitionType, "1" gives POPUP, "7" gives
    // false, and "FOO" falls back to 0, which is SCENE. Something like "1x" is not wholly a number
    // and is looked up as a word.
    const char* members = EnumMembers(value);
    int number = 0;
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    const bool isNumber = error == std::errc() && end == word.data() + word.size();
    value = static_cast<Enum>(isNumber ? number : EnumValue(members, word).value_or(0));
    return !NameOf(value).empty();
}

} // namespace

std::optional<TransitionUtil::Jump> TransitionUtil::Parse(std::string_view transitionStr)
{
    // First opening and last closing brace, so nested objects stay inside the JSON.
    const std::size_t open = transitionStr.find('{');
    const std::size_t close = transitionStr.rfind('}');
    // A missing opening brace is caught too: npos is the largest value and so exceeds any close.
    if (close == std::string_view::npos || open > close)
        throw std::invalid_argument(fmt::format("the jump string \"{}\" has no JSON object", transitionStr));

    Jump jump = {.json = std::string(transitionStr.substr(open, close + 1 - open))};
    // Joins what stands before and after the JSON. SCENE-GACHA{"initGachaId": 5} leaves
    // "SCENE-GACHA", with the dash at 5, the type before it and the name after it.
    const std::string words = fmt::format("{}{}", transitionStr.substr(0, open), transitionStr.substr(close + 1));
    const std::size_t dash = words.find('-');
    if (!Read(words.substr(0, dash), jump.type))
        return std::nullopt;
    // Returns before the name is checked, because a URL jump has none.
    if (jump.type == TransitionType::URL)
        return jump;
    if (dash == std::string::npos)
        throw std::invalid_argument(fmt::format("the jump string \"{}\" has no name", transitionStr));

    // The name ends at the next dash, if there is one; otherwise the count is far too large and
    // substr stops at the end.
    const std::string name = words.substr(dash + 1, words.find('-', dash + 1) - dash - 1);
    const bool isKnown = jump.type == TransitionType::SCENE ? Read(name, jump.scene) : Read(name, jump.popup);
    return isKnown ? std::optional(jump) : std::nullopt;
}

Task<bool> TransitionUtil::Transition(std::string transitionStr)
{
    const std::optional<Jump> jump = Parse(transitionStr);
    if (!jump)
        co_return false;

    switch (jump->type)
    {
    case TransitionType::URL:
        if (UrlContext address; ReadJson(jump->json, address).empty())
            BrowserService::current->Open(address.url);
        break;
    case TransitionType::POPUP:
        // The parentheses choose one of the two doors first and then call it.
        co_await (jump->popup == TransitionPopup::DATA_TRANSFER ? showDataTransferPopup : showMypageSettings)();
        break;
    case TransitionType::SCENE:
        // The index is within the table because Parse turns away numbers without a member. The
        // table must keep the order of TransitionScene.
        const SceneSchedulerPtr page =
            MakePage(contextNames[std::to_underlying(jump->scene)], jump->json, {.force = true});
        if (const auto profile = page ? page->GetSceneContext<UserProfileSceneContext>() : nullptr)
            profile->userId.clear(); // always the player's own
        OpenPage(page);
        break;
    }
    co_return true;
}

std::optional<TransitionUtil::TransitionScene> TransitionUtil::GetTransitionScene(std::string_view transitionStr)
{
    // A malformed string throws here as well, as Parse does.
    const std::optional<Jump> jump = Parse(transitionStr);
    return jump && jump->type == TransitionType::SCENE ? std::optional(jump->scene) : std::nullopt;
}

std::string TransitionUtil::GetTemplateContextJsonStr(TransitionScene sceneType)
{
    // The name check comes first, since a number outside the enumeration would read past the
    // table.
    const PageKind* kind =
        NameOf(sceneType).empty() ? nullptr : PageKind::Find(contextNames[std::to_underlying(sceneType)]);
    // A page is made only for its context, whose initial values fill the template. It lasts until
    // the end of the statement, so the raw pointer stays usable while the JSON is written.
    return kind ? WriteJson(kind->fields(), kind->make()->sceneContext.get()) : "{}";
}

std::string TransitionUtil::GetTemplateUrlJsonStr()
{
    return WriteJson(UrlContext{.url = "https://example.com/"});
}
