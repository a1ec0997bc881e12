// The boyfriend ranking event with tables that lack rows.

#include "masterdata/Master.h"
#include "masterdata/tables/EventKrsMovieCommunication.h"
#include "masterdata/tables/EventKrsMovieRelationship.h"
#include "masterdata/tables/EventKrsMovieSpecialdate.h"
#include "tests/journeys/run/Verb.h"

namespace
{

// The rows stay in the table and only lose their member, so a search by a real member's id finds
// none for this event. The cast is needed because the accessor hands its rows out as const.
template<class Table>
void GiveToNobody(int eventId)
{
    for (auto& movie : const_cast<std::vector<typename Table::Dto>&>(Master<Table>().All(eventId)))
        movie.memberId = 0;
}

// All three tables are emptied of members for the same event, whose id is the step's first word.
void DropMovies(Player&, const Step& step)
{
    const int eventId = std::stoi(step.Word(0));
    GiveToNobody<EventKrsMovieCommunicationMasterAccessor>(eventId);
    GiveToNobody<EventKrsMovieRelationshipMasterAccessor>(eventId);
    GiveToNobody<EventKrsMovieSpecialdateMasterAccessor>(eventId);
}

const Verb UNNAMED[]{{"krs-without-movies", DropMovies}};

} // namespace
