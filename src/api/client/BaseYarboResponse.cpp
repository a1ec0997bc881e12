/*
 * Makes and describes the shared record of changes where its type is complete; the header only
 * declares it.
 */
#include "api/client/BaseYarboResponse.h"

#include "api/client/AnswerChanges.h"

std::shared_ptr<const AnswerChanges> BaseYarboResponse::MakeChanges()
{
    return std::make_shared<AnswerChanges>();
}

FieldType FieldTraits<std::shared_ptr<const AnswerChanges>>::Make()
{
    // MakeChanges creates a non-const record, which is what makes writing through this cast valid.
    return {
        .kind = FieldKind::Rest,
        .record = &RecordTypeOf<AnswerChanges>,
        .target = [](const void* at) -> void*
        { return const_cast<AnswerChanges*>(static_cast<const std::shared_ptr<const AnswerChanges>*>(at)->get()); },
    };
}
