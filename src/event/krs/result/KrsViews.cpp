/*
 * Fills the views for a special date and for a risen relationship with the data handed to them.
 * The date view shows the output of a sub camera behind itself and has to close that source again
 * when it goes. For the relationship view, DataFor first gathers the texts, and SetData turns them
 * into labels, marks and a sound.
 */
#include "event/krs/result/KrsViews.h"

#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventKrsMovieRelationship.h"
#include "masterdata/tables/EventKrsRelationship.h"
#include "shell/subcamera/YarboUiSubCameraManager.h"

COMPONENT(KrsDatingEventView)
COMPONENT(KrsChanceEventView)
COMPONENT(KrsRelationUpView)

namespace
{
const LayoutOf<SubCameraTarget> DATING_BACKGROUND{"misc/prefabs/page/ingame_result/view/krs/krsdatingeventbg_prefab"};
}

Task<> KrsDatingEventView::SetData(Data data)
{
    EventOccurrenceViewBase::SetData(std::move(data));
    auto& camera = *YarboUiSubCameraManager::Instance();
    _backgroundSource = co_await camera.Show(DATING_BACKGROUND.path);
    // The view may be destroyed during the wait, when Destroyed had no source to close yet;
    // calling it again closes the one that has just arrived.
    if (!Exists())
        co_return Destroyed();
    _backgroundImage->SetSprite(Sprite(camera.Output()));
}

void KrsDatingEventView::Destroyed()
{
    if (_backgroundSource)
        _backgroundSource->Close();
}

std::optional<KrsRelationUpView::Data> KrsRelationUpView::DataFor(int eventId, int memberId, int beforeRelationshipId,
                                                                  int afterRelationshipId)
{
    const auto* movie = FindMovie(Master<EventKrsMovieRelationshipMasterAccessor>().All(eventId), memberId,
                                  &DTOEventKrsMovieRelationship::relationshipId, afterRelationshipId);
    if (!movie)
        return {};
    // Both ids must exist in the event's table, as the rows are read without a check.
    auto& relationships = Master<EventKrsRelationshipMasterAccessor>();
    return Data{EntranceOf(*movie), relationships.Find(eventId, beforeRelationshipId)->name,
                relationships.Find(eventId, afterRelationshipId)->name, afterRelationshipId};
}

void KrsRelationUpView::SetData(Data data)
{
    const int rank = data.afterRelationshipId;
    Prepare(std::move(data.entrance));
    _beforeRelationshipText->SetText(data.beforeRelationship);
    _afterRelationshipText->SetText(data.afterRelationship);
    // A rank of 3 lights the marks at 0, 1 and 2.
    for (int i = 0; i < std::ssize(_levelMarks); ++i)
        _levelMarks[i]->SetActive(i < rank);
    // Ranks 2, 3 and 4 take sounds 1, 2 and 3, and rank 5 shares sound 3. Other ranks leave
    // _entranceSe as it was.
    if (rank >= 2 && rank <= 5)
        _entranceSe = fmt::format("se_krs_kankei_{}", std::min(rank - 1, 3));
}
