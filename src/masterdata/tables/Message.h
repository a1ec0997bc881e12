#pragma once

#include "engine/base/Format.h"
#include "generated/masterdata/Msg.h"
#include "masterdata/BaseMasterDataAccessor.h"

struct DTOMessage : BaseDto
{
    std::string messageId;
    std::string message;
    FIELDS(BaseDto, messageId, message)

    /// The table writes a line break as a backslash and an n.
    void Prepare();
};

/// The fixed texts of the game, by number and a few by name. Pages say Message(...), below.
class MessageMasterAccessor : public BaseMasterDataAccessor<DTOMessage, "/message">
{
public:
    /// Empty when there is no such text, which is logged as an error. Numbers below 1 and the empty name ask for none.
    static std::string GetMessage(int id);
    static std::string GetMessage(std::string_view messageId);

    /// For a number that need not have a text, as a result code.
    static bool Has(int id);

    /// The text with its placeholders filled. Empty when there is no such text or the id is below 1.
    template<class... Args>
    static std::string GetFormatMessage(int id, const Args&... args)
    {
        return id < 1 ? std::string() : FormatText(GetMessage(id), args...);
    }

    /// The same by name, but throws a std::runtime_error when there is no such text.
    template<class... Args>
    static std::string GetFormatMessage(std::string_view messageId, const Args&... args)
    {
        return GetFormatMessage(IdOf(messageId), args...);
    }

private:
    static int IdOf(std::string_view messageId);
};

/// A text of the game: Message(Msg::SHOP_SOLD_OUT). The names are those of world/tables/message.json.
inline std::string Message(int id)
{
    return MessageMasterAccessor::GetMessage(id);
}

/// With its placeholders filled: Message(Msg::SHOP_NOT_ENOUGH, item.name).
template<class... Args>
std::string Message(int id, const Args&... args)
{
    return MessageMasterAccessor::GetFormatMessage(id, args...);
}
