/*
 * Plays the three cut-ins of CutInLayer along one path: Play puts a copy of the layout under the
 * layer, runs its StartSequence and destroys the copy, also when the sequence throws. The
 * sequences are built from the steps in CutInBase, which wait, fade and play a movie. A part lasts
 * until _isEnd is set, by a tap or through EndPart, and each wait clears the flag before it
 * begins. The waits hold the cut-in's own DestroyToken, so a cut-in destroyed early does not run
 * on.
 */
#include "battleview/cutin/CutInLayer.h"

#include "api/localsave/LocalSaveSetting.h"
#include "battle/Battle.h"
#include "battle/BattleAssets.h"
#include "battle/QuestInGameUtil.h"
#include "controls/movie/MovieUtil.h"
#include "controls/movie/UiMovieComponent.h"
#include "controls/movie/UiMovieComponentProvider.h"
#include "controls/sound/SoundControllers.h"
#include "controls/sound/SoundManager.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Log.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/CanvasGroup.h"
#include "engine/view/ui/Image.h"
#include "engine/view/ui/Touch.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BaseBattleEnemy.h"
#include "masterdata/tables/BattleIngamemember.h"
#include "masterdata/tables/Lightmessage.h"
#include "masterdata/tables/Member.h"
#include "resources/LayoutOf.h"
#include "ui/member/MemberMessage.h"

/// What all cut-ins have: parts that a tap ends, and movies that the music gives way to.
class CutInBase : public Component, public ClickHandler
{
public:
    void OnPointerClick(const PointerEvent&) override { _isEnd = true; }
    /// For the animation of a part, and for its movie.
    void EndPart() { _isEnd = true; }

protected:
    // Clears the flag first, so that a tap made earlier, such as during loading, does not end the
    // part that starts now.
    Task<> WaitForPart()
    {
        _isEnd = false;
        co_await Until([this] { return _isEnd; }, DestroyToken());
    }

    Task<> Fade(Ptr<CanvasGroup> group, float alpha)
    {
        return Tween::To(*group, &CanvasGroup::GetAlpha, &CanvasGroup::SetAlpha, alpha, 0.2).Wait(DestroyToken());
    }

    // A failed load returns before the music or the group has been touched, so the caller can
    // simply go on with its next step.
    Task<> PlayMovie(Ptr<IUiMovieComponent> movie, Ptr<CanvasGroup> group, std::string path, MovieAlphaPacking packing)
    {
        movie->PrepareMovie(path, false, false);
        movie->SetAlphaPacking(packing);
        // The player may call this when the cut-in is already gone. The Ptr is then null and
        // nothing happens, where a plain `this` would dangle. It is passed for both callbacks, so
        // either of them ends the part.
        const auto end = [self = Ptr<CutInBase>(this)]
        {
            if (self)
                self->EndPart();
        };
        if (!co_await movie->LoadMovie(end, true, end, DestroyToken()))
        {
            LogWarning("Failed to load the cut in movie. {}", path);
            co_return;
        }
        FadeMusic(0.3f);
        movie->Play();
        // Waits for both, so a tap within the 0.2 seconds of the fade takes effect once the group
        // is fully shown. Otherwise two tweens would pull at the same alpha in opposite
        // directions.
        co_await WhenAll(WaitForPart(), Fade(group, 1));
        // Not awaited: the music rises while the movie fades out.
        FadeMusic(1);
        co_await Fade(group, 0);
        movie->Stop();
    }

    // Covers a cut-in destroyed in the middle of a movie, or before the music's last tween is
    // done: the volume is set back in one step. If no movie has played, _prevVolume is empty and
    // the volume stays as it is. The manager itself may be gone by then, hence the check.
    void Destroyed() override
    {
        if (_prevVolume && SoundManager::Exists())
            SoundManager::Instance()->bgmController->SetVolume(*_prevVolume);
    }

    bool _isEnd = false;

private:
    /// To this part of the volume that it had before the cut-in.
    void FadeMusic(float part)
    {
        SoundControllerBase& music = *SoundManager::Instance()->bgmController;
        // Stored at the first call only, as a later one would take the lowered volume for the
        // original. From 0.8 the music goes down to 0.24 with a part of 0.3, and a part of 1
        // brings it back to 0.8.
        if (!_prevVolume)
            _prevVolume = music.GetVolume();
        Tween::To(music, &SoundControllerBase::GetVolume, &SoundControllerBase::SetVolume, *_prevVolume * part, 0.15)
            .SetOwner(*this);
    }

    // Empty until the first movie starts; Destroyed takes it as the sign that there is something
    // to restore.
    std::optional<float> _prevVolume;
};

/// The card's picture with the skill's name, and then the skill's movie if it has one.
class CardSkillPictureCutIn : public CutInBase
{
public:
    static inline const LayoutOf<CardSkillPictureCutIn> LAYOUT{
        "misc/prefabs/page/quest_ingame/ui/cutin/skill/card_skill_cut_in_prefab"};

    Ptr<Node> _picturePart;
    Ptr<Image> _image;
    Ptr<BaseText> _skillNameText;
    Ptr<UiMovieComponent> _movie;
    Ptr<CanvasGroup> _movieCanvasGroup;
    FIELDS(CutInBase, _picturePart, _image, _skillNameText, _movie, _movieCanvasGroup)

    Task<> StartSequence(std::shared_ptr<Battle> battle, CardSkillCutIn data)
    {
        _skillNameText->SetText(data.skill->name);
        co_await SpriteLoader::card.LoadCardImage(data.imageId, CardSizeType::L, _image, true, DestroyToken());
        // Switched on only now that the picture has loaded, so that the sound, the voice and the
        // picture start together.
        _picturePart->SetActive(true);
        YarboSoundManager::Instance().PlaySe("se_ingame_skillopen");
        if (!battle->model.noSkillVoice() && !data.voiceId.empty())
            YarboSoundManager::Instance().PlayVoice(data.voiceId);
        co_await WaitForPart();
        _picturePart->SetActive(false);
        // The movie needs both: a setting that allows it and a path. Without either the cut-in
        // ends with the picture.
        if (!battle->model.noSkillMovie() && !data.moviePath.empty())
            co_await PlayMovie(_movie, _movieCanvasGroup, data.moviePath, MovieAlphaPacking::NONE);
    }
};
COMPONENT(CardSkillPictureCutIn, EndPart)

class EnemySkillCutIn : public CutInBase
{
public:
    static inline const LayoutOf<EnemySkillCutIn> LAYOUT{
        "misc/prefabs/page/quest_ingame/ui/cutin/enemyskill/enemyskill_cut_in_prefab"};

    Ptr<Node> _cutInRoot;
    Ptr<Image> _memberImage;
    Ptr<BaseText> _descriptionText;
    FIELDS(CutInBase, _cutInRoot, _memberImage, _descriptionText)

    Task<> StartSequence(std::shared_ptr<Battle> battle, const EnemyData* enemy,
                         std::shared_ptr<const ActiveSkill> skill)
    {
        _descriptionText->SetText(skill->description);
        // The enemy is a plain pointer and is read again after this wait, so the caller has to
        // keep him alive while the picture loads.
        co_await SpriteLoader::LoadImageFromAssetBundlePath(
            fmt::format("misc/textures/103_story/member/{}/{}_png", enemy->memberId(), enemy->dtoBattleMember().image),
            _memberImage, DestroyToken());
        MovieUtil::PlaceMember(_memberImage->GetNode(), enemy->memberId());
        _cutInRoot->SetActive(true);
        // A voice of 0 means that the skill has none.
        if (!battle->model.noSkillVoice() && skill->voice != 0)
            YarboSoundManager::Instance().PlayVoice(std::to_string(skill->voice));
        co_await WaitForPart();
    }
};
COMPONENT(EnemySkillCutIn, EndPart)

/// An enemy between two of his phases: a movie of him, and then what he has to say.
class StopperCutIn : public CutInBase
{
public:
    static inline const LayoutOf<StopperCutIn> LAYOUT{
        "misc/prefabs/page/quest_ingame/ui/cutin/stopper/stopper_cut_in_prefab"};

    Ptr<CanvasGroup> _canvasGroup;
    Ptr<CanvasGroup> _movieCanvasGroup;
    Ptr<UiMovieComponentProvider> _movie;
    Ptr<MemberMessage> _messageBox;
    FIELDS(CutInBase, _canvasGroup, _movieCanvasGroup, _movie, _messageBox)

    Task<> StartSequence(std::shared_ptr<Battle> battle, const EnemyData* enemy)
    {
        // Movie, costume and text come from the phase that is still ahead, while the name in the
        // message box is that of the enemy as he is now. He is read again after the movie, so he
        // has to stay alive until then.
        const BaseDTOBattleEnemy& next = enemy->nextStopper().dtoBattleEnemy;
        const auto moviePath = [&](std::string_view name)
        { return BattleAssets::MemberMoviePath(next.memberId, "l", name); };
        const Ptr<IUiMovieComponent> movie = &_movie->GetUiMovieComponent();
        // Copies, because with light movies a line from the master data may replace both the text
        // and the costume.
        std::string text = next.stopperText;
        std::string costume = next.costume;

        MovieUtil::PlaceMember(_movie->GetNode(), next.memberId);
        co_await Fade(_canvasGroup, 1);
        // With full movies the stopper movie is played and the enemy's own text follows. With
        // light ones the movie is left out and the line found for it takes over; if there is none,
        // text and costume stay as they were.
        if (QuestInGameUtil::IsValidText(next.stopperMovie))
        {
            if (!LocalSaveSetting::Instance().isMovieLightWeight)
                co_await PlayMovie(movie, _movieCanvasGroup, moviePath(next.stopperMovie),
                                   MovieAlphaPacking::LEFT_RIGHT);
            else if (const DTOLightmessage* line = FindLightMessage(next))
                std::tie(text, costume) = std::tie(line->message, line->expression);
        }
        if (QuestInGameUtil::IsValidText(text))
        {
            co_await movie->PlayLoop(moviePath(costume), DestroyToken());
            // PlayMovie leaves this group faded out, so it has to be faded in again for the loop
            // behind the message.
            co_await Fade(_movieCanvasGroup, 1);
            _messageBox->Play(
                {.name = Master<MemberMasterAccessor>().Require(enemy->memberId()).name, .message = text});
            co_await WaitForReader(battle);
        }
        co_await Fade(_canvasGroup, 0);
    }

private:
    // Looks for the line by member and stopper movie together. A look-up that throws counts as one
    // that found nothing.
    static const DTOLightmessage* FindLightMessage(const BaseDTOBattleEnemy& enemy)
    {
        try
        {
            return Master<LightmessageMasterAccessor>().Find(enemy.memberId, enemy.stopperMovie);
        }
        catch (const std::runtime_error&)
        {
            return nullptr; // the enemy's own line will do
        }
    }

    /// Auto play leaves two seconds for the line, at any speed.
    Task<> WaitForReader(std::shared_ptr<Battle> battle)
    {
        // WaitForPart will not do here, since auto play is a second way out. It is asked anew at
        // each check: switched on after three seconds, it ends the wait at once, and while it is
        // off only a tap does.
        _isEnd = false;
        const Tween reading = Sequence().Pause(2).SetTime(TimeKind::Real);
        co_await Until([&] { return _isEnd || (battle->model.isAutoPlay() && !reading.IsActive()); }, DestroyToken());
    }
};
COMPONENT(StopperCutIn)

namespace
{
// Takes its arguments by value, because the coroutine goes on after the function that called it
// has returned; references to that function's parameters would dangle.
template<class CutIn, class... Args>
Task<> Play(Ptr<Node> layer, Args... args)
{
    // The destructor removes the copy on a normal end, a failure and a cancellation alike. The
    // check is for a copy that has already been destroyed, for instance along with its layer.
    const struct Copy
    {
        Ptr<CutIn> cutIn;
        ~Copy()
        {
            if (cutIn)
                cutIn->GetNode().Destroy();
        }
    } copy{co_await CutIn::LAYOUT.Instantiate(*layer)};
    co_await copy.cutIn->StartSequence(std::move(args)...);
}
} // namespace

Task<> CutInLayer::PlayCardSkill(Ptr<Node> layer, std::shared_ptr<Battle> battle, CardSkillCutIn data)
{
    return Play<CardSkillPictureCutIn>(layer, std::move(battle), std::move(data));
}

Task<> CutInLayer::PlayEnemySkill(Ptr<Node> layer, std::shared_ptr<Battle> battle, const EnemyData* enemy,
                                  std::shared_ptr<const ActiveSkill> skill)
{
    return Play<EnemySkillCutIn>(layer, std::move(battle), enemy, std::move(skill));
}

Task<> CutInLayer::PlayStopper(Ptr<Node> layer, std::shared_ptr<Battle> battle, const EnemyData* enemy)
{
    return Play<StopperCutIn>(layer, std::move(battle), enemy);
}
