/*
 * Lets the user pick a member and a size on two drums, type a name and play the movie that these
 * make up. OnCreate fills the drums, and OnClickPlay turns their selected indexes back into a
 * member and a size.
 */
#include "controls/list/SimpleFocusOnCell.h"
#include "controls/movie/MovieUtil.h"
#include "engine/view/ui/TextInput.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"
#include "shell/contexts/StoryContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "ui/movie/UiMovieBufferUnit.h"

using MemberMovieViewerScheduler = PageScheduler<MemberMovieViewerSceneContext, LayoutSceneName::MEMBER_MOVIE_VIEWER>;
PAGE(MemberMovieViewerScheduler)

/// For those who make the members' movies: plays one by its member, size and name.
class MemberMovieViewerSceneController : public BaseLayoutSceneController
{
public:
    Ptr<FocusOnScrollView> _memberDrum;
    Ptr<FocusOnScrollView> _sizeDrum;
    std::vector<std::string> _sizes;
    Ptr<TextInput> _fileName;
    Ptr<UiMovieBufferUnit> _movie;
    FIELDS(BaseLayoutSceneController, _memberDrum, _sizeDrum, _sizes, _fileName, _movie)

    Task<> OnClickPlay()
    {
        const auto chosen = [](const FocusOnScrollView& drum)
        { return static_cast<std::size_t>(drum.SelectedIndex()); };
        // The index on the drum counts the rows of the member table, because OnCreate adds one
        // item for each row in the same order. Sorting or filtering there must be repeated here.
        // An index outside the table makes at() throw.
        const int memberId = Master<MemberMasterAccessor>().All().at(chosen(*_memberDrum)).id;
        return _movie->PlayMovie(
            MovieUtil::MemberMovieName(memberId, _fileName->GetText(), _sizes.at(chosen(*_sizeDrum))), false);
    }

protected:
    Task<> OnCreate() override
    {
        std::vector<SimpleFocusOnCellItemData> members, sizes;
        for (const DTOMember& member : Master<MemberMasterAccessor>().All())
            members.emplace_back(member.id, member.name);
        // Sizes share the id 0; the index alone tells them apart.
        for (const std::string& size : _sizes)
            sizes.emplace_back(0, size);
        _memberDrum->UpdateData(std::move(members));
        _memberDrum->SelectCell(0, 0);
        _sizeDrum->UpdateData(std::move(sizes));
        _sizeDrum->SelectCell(0, 0);
        co_return;
    }
};
COMPONENT(MemberMovieViewerSceneController, OnClickPlay)
