/*
 * Runs the show of a draw as a chain of animator states, driven by taps and by triggers from the
 * animation controller. Initialize gives each card a letter that may look plainer than its rarity
 * and plays the introduction; then come the letter list and the cards one by one. For each card
 * AnimationStateLoop loads the picture and starts a rise or the opening, and the "card_out_end"
 * trigger moves on to the next. After the last card, or on skip, the end callback is called.
 */
#include "gacha/draw/GachaCutEvent.h"

#include "api/localsave/LocalSaveSetting.h"
#include "api/userdata/CardUtil.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "engine/base/Animator.h"
#include "engine/base/Noise.h"
#include "engine/base/Random.h"
#include "gacha/rules/GachaRules.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/Member.h"
#include "resources/ResourceManager.h"

COMPONENT(GachaCardView)
COMPONENT(GachaCardImage)
COMPONENT(GachaMovie)
COMPONENT(GachaCutEvent, OnClickTap, OnSkipButtonPressed)

namespace
{
constexpr int sr = 2;
constexpr int ssr = 3;

// Used both for the download ahead and for playing, so the two agree on the path.
std::string MemberMovie(int memberId)
{
    return fmt::format("raw/movie/gacha/member/gacha_{}_mp4", memberId);
}
} // namespace

Task<> GachaCardView::SetCardData(int masterId)
{
    // A copy, as it is still needed after the awaits below.
    const DTOCard card = Master<CardMasterAccessor>().Require(masterId);
    const int imageId = CardUtil::GetFirstImageId(masterId);
    co_await SpriteLoader::card.LoadCardImage(imageId, CardSizeType::L, m_CardImage);
    co_await SpriteLoader::card.LoadCardImage(imageId, CardSizeType::L, m_CardImage_Shine);
    co_await SpriteLoader::card.LoadCardAttributeImage(card.attribute, m_AttributeImage);
    m_CardSeries->SetText("【" + Master<CardMasterAccessor>().GetCardSeriesName(masterId) + "】");
    m_CardName->SetText(Master<MemberMasterAccessor>().Require(card.memberId).name);
}

void GachaCardImage::SetCardImageWithWiggle(const Sprite& picture, CardSizeType cardSize)
{
    const Vec2 drawn{Random::Float(0.2f, 0.3f), Random::Float(0.2f, 0.3f)};
    _scale = cardSize == CardSizeType::L ? Vec2{0.8f, 0.8f} : drawn;
    _speed = Random::Float(0.2f, 0.3f);
    _cardImage->SetSprite(picture);
}

void GachaCardImage::Update()
{
    // The place is computed from the clock, not added up, so the letter cannot wander off. Noise
    // of 0.75 with a scale of 0.8 and a reach of 60 gives 0.25 * 0.8 * 60 = 12 units from the
    // centre.
    const auto at = static_cast<float>(Clock::Now() * _speed);
    _cardImage->GetNode().SetPosition(Vec2{PerlinNoise(at, 0) - 0.5f, PerlinNoise(0, at) - 0.5f} * _scale * _reach);
}

Task<> GachaMovie::Play(std::string movieName, std::function<void()> movieEnd)
{
    // Marks this call. Stop, Destroyed and a newer Play all raise `_play`, so after each await a
    // differing number means that this call is outdated and must end without calling `movieEnd`.
    const int play = ++_play;
    m_MovieComponent->SetActiveDisplay(false);
    co_await ResourceManager::DownloadAsset({movieName});
    if (play != _play)
        co_return;
    m_MovieComponent->PrepareMovie(movieName);
    const bool isLoaded = co_await m_MovieComponent->LoadMovie();
    if (play != _play)
        co_return;
    if (!isLoaded)
        co_return movieEnd();

    m_MovieComponent->SetVolume(LocalSaveSetting::Instance().movie);
    m_MovieComponent->Play();
    m_MovieComponent->SetActiveDisplay(true);
    EndInTime(play, std::move(movieEnd)).Forget();
}

Task<> GachaMovie::EndInTime(int play, std::function<void()> movieEnd)
{
    // A duration of 8 with an offset of 1 waits 7. The movie is not stopped here; that is left to
    // whoever gets `movieEnd`.
    co_await Delay(m_MovieComponent->GetDuration() - offSetEndTime, DestroyToken());
    if (play == _play)
        movieEnd();
}

void GachaMovie::Stop()
{
    ++_play;
    m_MovieComponent->Stop();
    m_MovieComponent->SetActiveDisplay(false);
}

Task<> GachaCutEvent::Initialize(std::vector<int> cardMasterIds, std::function<void()> endCallback)
{
    _endCallback = std::move(endCallback);
    Keep(_gachaAnimationController->customTriggerSubject.Subscribe([this](const std::string& trigger)
                                                                   { OnTrigger(trigger); }));

    std::vector<std::string> memberMovies;
    for (const int masterId : cardMasterIds)
    {
        const DTOCard& card = Master<CardMasterAccessor>().Require(masterId);
        const int fake = GachaRules::FakeRarity(card.rarity, static_cast<int>(_cards.size()), Random::Int(0, 100));
        _cards.push_back({masterId, card.memberId, card.rarity, fake});
        if (card.rarity == ssr)
            memberMovies.push_back(MemberMovie(card.memberId));
    }
    ShowLetters();

    m_GachaStatus = GachaStatus::INTRODUCTION;
    const bool hasSRCard = std::ranges::find(_cards, sr, &Card::rarity) != _cards.end();
    const int movie = GachaRules::IntroductionMovie(!memberMovies.empty(), hasSRCard, Random::Int(1, 101));
    // Play returns when the movie begins, so the members' movies below are downloaded while it
    // runs.
    co_await m_Introduction->Play(fmt::format("raw/movie/gacha/confirm/gacha_{}_mp4", movie),
                                  [this] { ShowCardList(); });
    co_await ResourceManager::DownloadAsset(memberMovies);
}

void GachaCutEvent::ShowLetters()
{
    // A single card uses image 0. With 11 images, ten cards use images 1 to 10; for any other
    // number no letter is set.
    if (_cards.size() == 1)
        _gachaCardImages[0]->SetCardImageWithWiggle(LetterOf(_cards[0].shownRarity), CardSizeType::L);
    else if (_cards.size() == _gachaCardImages.size() - 1)
        for (std::size_t i = 0; i < _cards.size(); ++i)
            _gachaCardImages[i + 1]->SetCardImageWithWiggle(LetterOf(_cards[i].shownRarity), CardSizeType::M);
}

void GachaCutEvent::ShowCardList()
{
    m_GachaStatus = GachaStatus::MASK_CARD_LIST_VIEW;
    // Needed when a tap cuts the introduction short: without it the movie's end would call
    // ShowCardList a second time.
    m_Introduction->Stop();
    _gachaAnimationController->GetNode().SetActive(true);
    // If the list animation cannot be played, the cards follow directly, without waiting for a tap
    // and "card_list_out_end".
    if (!GetAnimator().Play(fmt::format("card_list_{}_in", _cards.size())))
        ShowCards();
}

void GachaCutEvent::ShowCards()
{
    m_GachaStatus = GachaStatus::MAINLOTVIEW;
    AnimationStateLoop().Forget();
}

void GachaCutEvent::OnTrigger(const std::string& trigger)
{
    if (trigger == "card_list_out_end")
        ShowCards();
    else if (trigger == "rise_end")
    {
        // A letter may have to rise twice, so another rise is tried before the card opens.
        if (!PlayRiseAnimation())
            GetAnimator().Play(_cards[m_NowGachaTimes].rarity == ssr ? "rise_SSR_in" : "rise_SR_in");
    }
    else if (trigger == "card_out_end")
    {
        ++m_NowGachaTimes;
        AnimationStateLoop().Forget();
    }
    else if (trigger == "ssr_in")
    {
        _isBgmPaused = true;
        YarboSoundManager::Instance().PauseBgm();
        _movieMember->Play(MemberMovie(_cards[m_NowGachaTimes].memberId), [this] { GetAnimator().Play("SSR_movie"); })
            .Forget();
    }
    else if (trigger == "ssr_card_in")
    {
        _movieMember->Stop();
        ResumeBgm();
    }
}

// Handles one card per call, despite its name. When a rise starts it returns early, and the
// "rise_end" trigger carries on.
Task<> GachaCutEvent::AnimationStateLoop()
{
    if (m_NowGachaTimes >= _cards.size())
        co_return _endCallback();
    const Card card = _cards[m_NowGachaTimes];
    co_await m_GachaCardView->SetCardData(card.masterId);
    if (PlayRiseAnimation())
        co_return;
    _rise2Image->SetSprite(LetterOf(card.rarity));
    GetAnimator().Play(card.rarity == ssr ? "SSR_in" : card.rarity == sr ? "SR_in" : "R_in");
}

// Lifts the letter by one rarity and returns false once it shows the truth. An SSR that looks like
// an R goes from 1 to 2 with "rise_SSR2_1", then from 2 to 3 with "rise_SSR"; the third call
// returns false.
bool GachaCutEvent::PlayRiseAnimation()
{
    Card& card = _cards[m_NowGachaTimes];
    if (card.shownRarity >= card.rarity)
        return false;
    _rise1Image->SetSprite(LetterOf(card.shownRarity++));
    _rise2Image->SetSprite(LetterOf(card.shownRarity));
    _rise2ImageShine->SetSprite(LetterOf(card.shownRarity));
    GetAnimator().Play(card.rarity != ssr ? "rise_SR" : card.shownRarity == ssr ? "rise_SSR" : "rise_SSR2_1");
    return true;
}

void GachaCutEvent::OnClickTap()
{
    const std::string state = GetAnimator().CurrentState();
    if (m_GachaStatus == GachaStatus::INTRODUCTION)
        ShowCardList();
    else if (m_GachaStatus == GachaStatus::MASK_CARD_LIST_VIEW)
    {
        // A second tap must not restart the list's way out.
        if (!state.ends_with("_out"))
            GetAnimator().Play(fmt::format("card_list_{}_out", _cards.size()));
    }
    else if (state == "R_in" || state == "R_loop")
        GetAnimator().Play("R_out");
    else if (state == "SR_in" || state == "SR_loop" || state == "rise_SR_in")
        PlayAnimation("SR_out");
    else if (state == "SSR_in" || state == "rise_SSR_in")
    {
        // Stopping also cancels the movie's end callback, which would otherwise play "SSR_movie"
        // over the card.
        _movieMember->Stop();
        PlayAnimation("SSR_card_in");
    }
    else if (state == "SSR_card_in" || state == "SSR_loop")
    {
        PlayAnimation("SSR_out");
        ResumeBgm();
    }
}

void GachaCutEvent::OnSkipButtonPressed()
{
    YarboSoundManager::Instance().StopSe();
    _endCallback();
}

void GachaCutEvent::Destroyed()
{
    // Leaving during a member's movie would otherwise keep the music paused.
    ResumeBgm();
}

void GachaCutEvent::ResumeBgm()
{
    // The flag is cleared as it is read, so repeated calls resume the music once, and only if it
    // was paused here.
    if (std::exchange(_isBgmPaused, false))
        YarboSoundManager::Instance().ResumeBgm();
}

void GachaCutEvent::PlayAnimation(std::string_view stateName)
{
    // Cuts off the sounds of the state that is being left.
    YarboSoundManager::Instance().StopSe();
    GetAnimator().Play(stateName);
}

const Sprite& GachaCutEvent::LetterOf(int rarity) const
{
    // Anything but 1 and 2 gets the third letter; at() throws if fewer sprites are set.
    return _riseImages.at(rarity == 1 ? 0 : rarity == sr ? 1 : 2);
}
