#pragma once

#include "core/corelib/FileUtil.h"
#include "engine/base/Json.h"

/// Each start of the game is a process of its own; what has to outlast it is a record in a file.
template<class T>
void WriteNotes(const std::string& file, const T& notes)
{
    if (!FileUtil::WriteSafely(file, WriteJson(notes)))
        throw std::runtime_error("cannot write " + file);
}

/// A fresh record when there is no such file.
template<class T>
T ReadNotes(const std::string& file)
{
    T notes;
    if (std::filesystem::exists(file))
        if (const std::string error = ReadJson(FileUtil::Read(file), notes); !error.empty())
            throw std::runtime_error(file + ": " + error);
    return notes;
}
