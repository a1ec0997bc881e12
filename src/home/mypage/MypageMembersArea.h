#pragma once

#include "engine/base/Node.h"
#include "engine/view/asset/AssetSource.h"

class MemberMessage;
class MypageSkillMovie;
class UiMovieComponentProvider;
struct DTOMypageCharacter;
namespace engine
{
class Image;
}

/// The member on my page, in the place of the hour and with what he says. When he has stood for a while, the movie of
/// one of his cards' skills comes in between.
class MypageMembersArea final : public Component
{
public:
    /// Shows one of the display members, and nobody when none has a line for now.
    Task<> Initialize();
    /// The place without him, as the tutorial begins.
    Task<> ShowPlaceAlone();
    void PlayMemberMessage();

    /// A tap on him; none counts during a skill movie.
    Task<> OnClickMember();
    /// Lets the player choose the display members, and shows one of them.
    Task<> ChooseMembers();
    /// Shows another of several display members.
    Task<> ChangeMember();
    /// Shows his movie from its start.
    void SetSeek();

    FIELDS(Component, _movieRoot, _bg, _defaultBg, _memberMoviePathFormat, _cardMoviePathFormat, _autoChangeSec,
           _memberMovieProvider, _messageUnit, _skillMovieRoot, _skillMovieAnimation)

private:
    void SetTargetMember();
    Task<> ShowNewTarget();
    void ShowMember(bool shows);
    Task<> PlayCharacterMovie();
    Task<> PlayTargetMovie(const DTOMypageCharacter* target);
    Task<> LoadMovie(std::string path);
    Task<> PlaySkillMoviesWhileIdle(CancelToken ct);
    Task<> PlayCardSkillMovie(std::string path, CancelToken ct);
    std::vector<std::string> SkillMovies() const;
    bool IsInPlainView() const;
    void EndSkillMovie();

    Ptr<Node> _movieRoot;
    Ptr<Image> _bg;
    std::string _defaultBg; // while there is no member
    std::string _memberMoviePathFormat = "raw/movie/{0}/l/{1}_mp4";
    std::string _cardMoviePathFormat = "raw/movie/ingame/skillcutin/{0}_mp4";
    float _autoChangeSec = 10;
    Ptr<UiMovieComponentProvider> _memberMovieProvider;
    Ptr<MemberMessage> _messageUnit;
    Ptr<Node> _skillMovieRoot;
    std::shared_ptr<const Layout> _skillMovieAnimation;

    const DTOMypageCharacter* _targetMember = nullptr;
    std::string _currentMoviePath;
    Ptr<MypageSkillMovie> _mypageSkillMovie; // while one is on show
    CancelSource _idle;
};
