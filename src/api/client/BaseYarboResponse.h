#pragma once

#include "api/client/RequestRecords.h"
#include "core/corelib/DateTime.h"

#include <memory>

struct AnswerChanges;

/// Any answer may carry changes of the player's data beside its own content. They stand in a record apart, so that a
/// page which sends a request need not know every kind of row; who reads them includes "api/client/AnswerChanges.h".
struct BaseYarboResponse : BaseResponseBody
{
    DateTime t; // server time of the answer, from its common part

    std::shared_ptr<const AnswerChanges> changes = MakeChanges(); // never null
    FIELDS(BaseResponseBody, changes)

private:
    static std::shared_ptr<const AnswerChanges> MakeChanges();
};

template<>
struct engine::FieldTraits<std::shared_ptr<const AnswerChanges>>
{
    static FieldType Make();
};
