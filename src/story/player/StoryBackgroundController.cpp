// What lies around the members: the place, the effects and the telephone.

#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/base/Tween.h"
#include "engine/view/ui/Image.h"
#include "rules/StoryText.h"
#include "story/player/StoryAssetManager.h"
#include "story/player/StoryController.h"
#include "story/script/StoryScript.h"

/// What shows the places of a script.
class StoryPlaceController : public BaseStoryController
{
public:
    // Runs for every row before loading starts. A place that several rows name is noted once, as
    // the names are kept in a set.
    void BuildFromCSVRow(const StoryData& row) override
    {
        if (!row.bg.empty())
            _assetManager.AddNeedAsset(StoryUtil::GetBgAssetPath(row.bg));
    }

    Task<> LoadResources() override { co_await _assetManager.LoadAsset(); }

protected:
    /// Null when the row names none.
    const Sprite* PlaceOf(const StoryData& row) const
    {
        // Also null when the catalog lacks the picture. Rows that name the same place get the same
        // pointer, which Change relies on to recognise it.
        return _assetManager.GetLoadedAsset(StoryUtil::GetBgAssetPath(row.bg));
    }

private:
    // Keeps the loaded pictures alive, so the pointers from PlaceOf stay valid as long as this
    // controller does.
    StoryAssetManager<Sprite> _assetManager;
};

// Shows the first place before play starts, then changes, shakes or blurs it row by row. PlayStory
// never waits for a tween, so a fade runs on while the next controllers play the row.
class StoryBackgroundController final : public StoryPlaceController
{
public:
    Ptr<Image> _backImage; // the place before, while the new one fades in
    Ptr<Image> _frontImage;
    float _scale = 1.05f; // of what covers the screen: leaves room to shake
    float _blur = 18;
    float _fadeTime = 0.6f;
    FIELDS(StoryPlaceController, _backImage, _frontImage, _scale, _blur, _fadeTime)

    void ReadyStory() override
    {
        GetNode().SetScale(_scale);
        // Sets the first row's place without a fade, so that it is already there when play begins.
        if (const auto& rows = _controller->Reading().Rows(); !rows.empty())
            SetFirstBackground(rows.front());
    }

    Task<> PlayStory(const StoryData& row) override
    {
        // ReadyStory has already shown row 1, so its place and action are skipped the first time.
        // The exchange returns false then and sets the flag; if row 1 is played again, it returns
        // true and the row is handled like any other.
        const bool isShownAlready = row.id == 1 && !std::exchange(_isFirstBg, true);
        if (const Sprite* place = PlaceOf(row); place && !isShownAlready)
        {
            const auto action = static_cast<StoryAction>(row.bgAction);
            // A shake moves the present picture and does not change it, even if the row names
            // another. A row without a place does neither.
            if (action == StoryAction::SHAKE)
                Shake();
            else
                Change(*place, action == StoryAction::FADE_IN);
        }
        // Done for every row, so one with an empty zoom cell takes the blur away again.
        SetBlurEffect(row);
        return {};
    }

private:
    void SetFirstBackground(const StoryData& row)
    {
        if (const Sprite* place = PlaceOf(row))
            Change(*place, false);
        SetBlurEffect(row);
    }

    void Change(const Sprite& place, bool fades)
    {
        // Rows often repeat their place; without this test the picture would fade in over itself.
        if (&place == _place)
            return;
        _place = &place;
        // Must come before the images are touched. A fade still running would empty the back image
        // in the middle of the new one, and a change without a fade counts on the front image
        // being fully opaque.
        _fade.Complete();
        // Takes over the old picture before the next line replaces it. Without a fade the back
        // image is emptied instead.
        _backImage->SetSprite(fades ? _frontImage->GetSprite() : Sprite());
        _frontImage->SetSprite(place);
        if (!fades)
            return;
        _frontImage->SetAlpha(0);
        // Once the new place covers the old one, the back image is no longer needed and is
        // emptied.
        _fade = Tween::To(*_frontImage, &Image::GetAlpha, &Image::SetAlpha, 1, _fadeTime)
                    .SetEase(Ease::InOutSine)
                    .OnComplete([this] { _backImage->SetSprite({}); });
    }

    void Shake()
    {
        // Ends a running shake first, so that the new one starts from the node's resting position.
        _shake.Complete();
        _shake = Tween::Punch(GetNode(), {20, 10}, 0.5, 20);
    }

    void SetBlurEffect(const StoryData& row)
    {
        // Treats both images alike, or a fade would mix a sharp picture with a blurred one. Any
        // text in the zoom cell turns the blur on.
        for (const auto& image : {_backImage, _frontImage})
            image->SetBlur(row.zoom.empty() ? 0 : _blur);
    }

    const Sprite* _place = nullptr;
    // Turns true when row 1 is played for the first time, and stays so.
    bool _isFirstBg = false;
    Tween _fade;
    Tween _shake;
};
COMPONENT(StoryBackgroundController)

/// On the layout of the stamp's effect.
class StoryStamp final : public Component
{
public:
    Ptr<Image> _image;
    FIELDS(Component, _image)

    void SetStampImage(Sprite stamp) { _image->SetSprite(std::move(stamp)); }
};
COMPONENT(StoryStamp)

/// The effect of a row, before the members or behind them.
class StoryBgEffectController final : public BaseStoryController
{
public:
    MEMBER_ENUM(EffectLayer, int, BACK = 1, FRONT = 2)

    EffectLayer _effectLayer = EffectLayer::FRONT;
    FIELDS(BaseStoryController, _effectLayer)

    void BuildFromCSVRow(const StoryData& row) override
    {
        const int effect = StoryUtil::GetBgEffectValue(CellOf(row));
        if (effect <= 0)
            return;
        _assetManager.AddNeedAsset(StoryUtil::GetBgEffectAssetPath(effect));
        // The stamp is the one effect that needs a picture besides its layout, and the row's cell
        // says which.
        if (effect == StoryConst::BG_EFFECT_STAMP)
            _spriteAssetManger.AddNeedAsset(StampOf(row));
        // Reserves an empty entry that LoadResources fills; a repeated effect keeps its one entry.
        _effects.try_emplace(effect);
    }

    Task<> LoadResources() override
    {
        co_await WhenAll(_assetManager.LoadAsset(), _spriteAssetManger.LoadAsset());
        // The page may have closed during the wait, so this is checked before nodes are created.
        DestroyToken().ThrowIfCancelled();
        for (auto& [effect, node] : _effects)
            if (const Layout* layout = _assetManager.GetLoadedAsset(StoryUtil::GetBgEffectAssetPath(effect)))
            {
                // Each effect is created once, hidden, and then only switched on and off. If its
                // layout was not loaded, the entry stays null and PlayStory passes over it.
                node = &layout->Instantiate(GetNode());
                node->SetActive(false);
            }
    }

    // Rain that the next row names too falls on; a stamp lands anew.
    Task<> PlayStory(const StoryData& row) override
    {
        const int shown = StoryUtil::GetBgEffectValue(CellOf(row));
        for (const auto& [effect, node] : _effects)
        {
            if (!node)
                continue;
            if (auto* stamp = node->Get<StoryStamp>(); stamp && effect == shown)
            {
                // Switching off before switching on makes a stamp start again even when the row
                // before showed one. The picture is set in between, as each row can name another.
                node->SetActive(false);
                stamp->SetStampImage(_spriteAssetManger.GetOrEmpty(StampOf(row)));
            }
            // At most one effect of this layer is on; a value without an entry turns them all off.
            node->SetActive(effect == shown);
        }
        return {};
    }

private:
    const std::string& CellOf(const StoryData& row) const
    {
        return _effectLayer == EffectLayer::BACK ? row.bgEffectBack : row.bgEffectFront;
    }

    std::string StampOf(const StoryData& row) const
    {
        // The cell's second value picks the stamp. Noting and showing both use this function, so
        // the name looked up is the one that was loaded.
        return StoryUtil::GetStampAssetPath(StoryUtil::GetBgEffectSecondValue(CellOf(row)));
    }

    std::map<int, Ptr<Node>> _effects;
    StoryAssetManager<Layout> _assetManager;
    StoryAssetManager<Sprite> _spriteAssetManger;
};
COMPONENT(StoryBgEffectController)

class StoryPhoneModeController final : public StoryPlaceController
{
public:
    Ptr<Node> _root;
    Ptr<Image> _bgImage;
    Ptr<BaseText> _name;
    Ptr<BaseText> _message;
    FIELDS(StoryPlaceController, _root, _bgImage, _name, _message)

    void ReadyStory() override { _root->SetActive(false); }

    Task<> PlayStory(const StoryData& row) override
    {
        // A row that is not for the telephone hides it again and leaves its texts as they were.
        _root->SetActive(StoryUtil::IsPhoneRow(row));
        if (!_root->IsActive())
            return {};
        // Without a place in the row, the picture of the earlier one stays.
        if (const Sprite* place = PlaceOf(row))
            _bgImage->SetSprite(*place);
        _name->SetText(StoryUtil::ReplaceUserName(row.name));
        _message->SetText(StoryUtil::ReplaceUserName(row.message));
        return {};
    }
};
COMPONENT(StoryPhoneModeController)
