/*
 * Serves texts by number or by name through static functions, which fetch the shared accessor from
 * Master. GetMessage logs a miss and returns an empty text, while IdOf throws, which is what
 * formatting by name relies on.
 */
#include "masterdata/tables/Message.h"

#include "masterdata/Cells.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"

void DTOMessage::Prepare()
{
    message = Cells::WithLineBreaks(std::move(message));
}

std::string MessageMasterAccessor::GetMessage(int id)
{
    const DTOMessage* row = Master<MessageMasterAccessor>().Find(id);
    // Only a positive id counts as a real request; 0 or less returns the empty text without a log
    // entry.
    if (!row && id > 0)
        LogError("the table {} has no row {}", FilePath, id);
    return row ? row->message : std::string();
}

std::string MessageMasterAccessor::GetMessage(std::string_view messageId)
{
    const DTOMessage* row = LastWith(Master<MessageMasterAccessor>().All(), &DTOMessage::messageId, messageId);
    if (!row && !messageId.empty())
        LogError("the table {} has no row {}", FilePath, messageId);
    return row ? row->message : std::string();
}

bool MessageMasterAccessor::Has(int id)
{
    return Master<MessageMasterAccessor>().Find(id) != nullptr;
}

int MessageMasterAccessor::IdOf(std::string_view messageId)
{
    if (const auto* row = LastWith(Master<MessageMasterAccessor>().All(), &DTOMessage::messageId, messageId))
        return row->id;
    throw MissingRow(FilePath, messageId);
}
