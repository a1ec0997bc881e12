#include "masterdata/tables/Message.h"

#include "masterdata/Rows.h"

void DTOMessage::Prepare()
{
    for (std::size_t at = 0; (at = message.find("\\n", at)) != std::string::npos; at++)
        message.replace(at, 2, "\n");
}

std::string MessageMasterAccessor::GetMessage(int id)
{
    const DTOMessage* row = Master<MessageMasterAccessor>().Find(id);
    return row ? row->message : std::string();
}

std::string MessageMasterAccessor::GetMessage(const std::string& messageId)
{
    const DTOMessage* row = Master<MessageMasterAccessor>().FindByMessageId(messageId);
    return row ? row->message : std::string();
}

const DTOMessage* MessageMasterAccessor::FindByMessageId(const std::string& messageId)
{
    if (!_messageIdMap)
        _messageIdMap = IndexBy(All(), &DTOMessage::messageId);
    return RowAt(*_messageIdMap, messageId);
}

const DTOMessage& MessageMasterAccessor::RequireByMessageId(const std::string& messageId)
{
    if (const DTOMessage* row = FindByMessageId(messageId))
        return *row;
    throw std::runtime_error(fmt::format("master data {} has no text {}", FilePath, messageId));
}
