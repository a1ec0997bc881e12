/*
 * Runs a carousel that moves on by itself and lets the member in front speak. LoadProfiles gathers
 * the pictures, Initialize hands them to the scroll view, and Update moves to the next cell when
 * the waiting time is over. A change of selection comes back through OnSelectionChanged, which
 * sets name, colour and voice. _members has the order of the cells, so that an index leads to a
 * member's id.
 */
#include "shell/download/DownloadingProfileType.h"

#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "engine/base/Clock.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"
#include "resources/ResourceManager.h"
#include "rules/MemberUtil.h"

COMPONENT(DownloadingProfileType, OnClickLeft, OnClickRight, OnClickVoice)

Task<std::vector<DownloadMemberProfileUnit::Data>> DownloadingProfileType::LoadProfiles(CancelToken ct)
{
    const auto pictures = co_await ResourceManager::LoadAssetBundleAsync("common/textures/download", false, ct);
    std::vector<DownloadMemberProfileUnit::Data> list;
    for (const DTOMember* member : MemberUtil::GetReleaseMembers())
    {
        const auto figure = pictures.LoadAsset<Sprite>(fmt::format("member_{}", member->id));
        const auto message = pictures.LoadAsset<Sprite>(fmt::format("message_{}", member->id));
        if (!figure || !message) // he is newer than the program
            continue;
        DownloadMemberProfileUnit::Data& data = list.emplace_back();
        data.memberId = member->id;
        data.memberSprite = *figure;
        data.messageSprite = *message;
    }
    co_return list;
}

void DownloadingProfileType::Initialize(std::vector<DownloadMemberProfileUnit::Data> list)
{
    WaitAnew();
    _members.clear();
    // Filled before a cell is selected, because OnSelectionChanged looks the index up here.
    for (const auto& data : list)
        _members.push_back(data.memberId);
    _focusOnScroll->OnSelectionChanged([this](int index) { OnSelectionChanged(index); });
    _focusOnScroll->UpdateData(std::move(list));
    _focusOnScroll->SelectCell(_currentIndex);
}

void DownloadingProfileType::Show()
{
    _isShow = true;
    GetNode().SetActive(true);
    YarboSoundManager::Instance().ResumeBgm();
    YarboSoundManager::Instance().PlayBgm(_bgm);
    PlayVoice(true);
}

void DownloadingProfileType::Hide()
{
    _isShow = false;
    GetNode().SetActive(false);
    YarboSoundManager::Instance().PauseBgm();
}

void DownloadingProfileType::Update()
{
    // With _autoTimeSec at 6, the next cell comes once more than six seconds have passed since the
    // last WaitAnew. An empty list never moves.
    if (!_members.empty() && Clock::Now() > _lastAutoStartTime + _autoTimeSec)
        OnClickRight();
}

void DownloadingProfileType::OnClickLeft()
{
    WaitAnew();
    _focusOnScroll->SelectPrevCell();
}

void DownloadingProfileType::OnClickRight()
{
    WaitAnew();
    _focusOnScroll->SelectNextCell();
}

void DownloadingProfileType::OnSelectionChanged(int index)
{
    _currentIndex = index;
    const int memberId = _members[index];
    SpriteLoader::member.LoadMemberNameImage(memberId, _nameImage).Forget();
    Color plate = Master<MemberMasterAccessor>().GetMemberColor(memberId);
    // The member's colour is taken without its alpha, so the plate stays as transparent as it was.
    plate.a = _nameBaseImage->GetAlpha();
    _nameBaseImage->SetColor(plate);
    WaitAnew();
    // A cell may be selected while the movie is on screen; then the picture changes without a
    // voice.
    if (_isShow)
        PlayVoice(true);
}

void DownloadingProfileType::PlayVoice(bool isForced)
{
    // A forced call cuts off the speaker, as the unit's PlayVoice does nothing while a voice is
    // heard. A tap on the voice button is not forced and lets him finish.
    if (isForced)
        YarboSoundManager::Instance().StopVoice();
    std::vector<DownloadMemberProfileUnit*> units;
    _focusOnScroll->GetNode().CollectInChildren(units);
    // The cells are searched by the index they hold now, not by their place among the children. If
    // none holds the current index, nobody speaks.
    if (const auto unit = std::ranges::find(units, _currentIndex, &FocusOnCell::Index); unit != units.end())
        (*unit)->PlayVoice();
}

void DownloadingProfileType::WaitAnew()
{
    _lastAutoStartTime = Clock::Now();
}
