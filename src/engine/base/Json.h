#pragma once

#include "engine/base/Record.h"

namespace engine
{

/// Reads one JSON object into a record: fields by name, unknown keys passed over, absent ones left as they are.
/// Returns an empty text, or what is wrong and where; the record may then be half filled, so read into a fresh one.
/// `readable` is how many bytes may be read from the text's start on; with 64 more than its size nothing is copied.
std::string ReadJson(std::string_view text, std::size_t readable, const RecordType& type, void* record);

/// One object without white space, keys in declaration order; characters beyond ASCII and "/" stand as they are.
std::string WriteJson(const RecordType& type, const void* record);

template<class T>
std::string ReadJson(std::string_view text, T& record)
{
    return ReadJson(text, text.size(), RecordTypeOf<T>(), &record);
}

template<class T>
std::string WriteJson(const T& record)
{
    return WriteJson(RecordTypeOf<T>(), &record);
}

/// The text as a JSON string, with its quotes.
std::string QuoteJson(std::string_view text);

} // namespace engine
