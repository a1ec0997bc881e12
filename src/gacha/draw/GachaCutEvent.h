#pragma once

#include "controls/animation/AnimationController.h"
#include "controls/movie/UiMovieComponent.h"
#include "controls/text/BaseText.h"
#include "core/util/YarboEnum.h"
#include "engine/view/ui/Image.h"

/// The card that is being shown, with its name plate.
class GachaCardView final : public Component
{
public:
    Task<> SetCardData(int masterId);

    FIELDS(Component, m_CardImage, m_CardImage_Shine, m_AttributeImage, m_CardSeries, m_CardName)

private:
    Ptr<Image> m_CardImage;
    Ptr<Image> m_CardImage_Shine;
    Ptr<Image> m_AttributeImage;
    Ptr<BaseText> m_CardSeries;
    Ptr<BaseText> m_CardName;
};

/// A letter that has yet to be opened; it drifts a little about its place.
class GachaCardImage final : public Component
{
public:
    void SetCardImageWithWiggle(const Sprite& picture, CardSizeType cardSize);

    FIELDS(Component, _cardImage, _reach)

private:
    void Update() override;

    Ptr<Image> _cardImage;
    float _reach = 60; // screen units for a scale of 1
    Vec2 _scale;
    float _speed = 0;
};

/// One of the two movies of a draw.
class GachaMovie final : public Component
{
public:
    /// Calls `movieEnd` at the movie's end less `offSetEndTime`, at once when it cannot be played, and never after
    /// Stop. Ends when it begins to play.
    Task<> Play(std::string movieName, std::function<void()> movieEnd);
    void Stop();

    FIELDS(Component, m_MovieComponent, offSetEndTime)

private:
    void Destroyed() override { ++_play; }
    Task<> EndInTime(int play, std::function<void()> movieEnd);

    Ptr<UiMovieComponent> m_MovieComponent;
    float offSetEndTime = 0;
    int _play = 0;
};

/// The course of a draw: a movie, the letters side by side, and then each of them opened. A letter may look plainer
/// than its card is, and rises to the truth before it opens; an SSR brings its member's movie.
class GachaCutEvent final : public Component
{
public:
    /// Ends when the first movie plays and those of the members are on the device.
    Task<> Initialize(std::vector<int> cardMasterIds, std::function<void()> endCallback);

    void OnClickTap();
    void OnSkipButtonPressed();

    FIELDS(Component, m_Introduction, _movieMember, m_GachaCardView, _gachaAnimationController, _riseImages,
           _gachaCardImages, _rise1Image, _rise2Image, _rise2ImageShine)

private:
    enum class GachaStatus
    {
        NONE,
        INTRODUCTION,
        MASK_CARD_LIST_VIEW,
        MAINLOTVIEW,
    };
    struct Card
    {
        int masterId = 0;
        int memberId = 0;
        int rarity = 0;
        int shownRarity = 0; // what its letter looks like by now
    };

    void Destroyed() override;

    void ShowLetters();
    void ShowCardList();
    void ShowCards();
    void OnTrigger(const std::string& trigger);
    Task<> AnimationStateLoop();
    bool PlayRiseAnimation();
    void ResumeBgm();

    Animator& GetAnimator() const { return _gachaAnimationController->GetAnimator(); }
    void PlayAnimation(std::string_view stateName);
    const Sprite& LetterOf(int rarity) const;

    Ptr<GachaMovie> m_Introduction;
    Ptr<GachaMovie> _movieMember;
    Ptr<GachaCardView> m_GachaCardView;
    Ptr<AnimationController> _gachaAnimationController;
    std::vector<Sprite> _riseImages;                   // the letters of R, SR and SSR
    std::vector<Ptr<GachaCardImage>> _gachaCardImages; // the single one, then the ten
    Ptr<Image> _rise1Image;                            // the letter before a rise
    Ptr<Image> _rise2Image;                            // and after it, which is the one that opens
    Ptr<Image> _rise2ImageShine;

    GachaStatus m_GachaStatus = GachaStatus::NONE;
    std::vector<Card> _cards;
    std::size_t m_NowGachaTimes = 0;
    std::function<void()> _endCallback;
    bool _isBgmPaused = false;
};
