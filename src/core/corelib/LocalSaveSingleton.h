#pragma once

#include "engine/base/Record.h"

#include <stdexcept>

/// A local record could not be read from the device, or written to it.
struct LocalSaveError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

/// The enciphered file of one kind of record, and its backup copy.
class LocalSaveFile
{
public:
    /// The file is named after the record's stored type name.
    explicit LocalSaveFile(std::string_view typeName);

    enum class Content
    {
        Missing,
        Read,
        Restored, // from the backup: the main file was damaged, or could not be read and was set aside
        Damaged,  // neither could be deciphered: they were set aside
    };

    /// Fills a fresh record. `refresh` renews it after a damaged file has half filled it. Throws LocalSaveError, and
    /// changes no file, when one that may be whole cannot be read and the backup does not stand in for it.
    Content Read(const RecordType& type, void* record, void (*refresh)(void* record)) const;

    /// False, and logged, when the main file does not hold the record; it holds the former one then.
    bool Write(const RecordType& type, const void* record) const;

    void Delete() const;

    /// Throws LocalSaveError when a record can be read neither from its file nor from its backup, as after one start as
    /// another user: it would fail every access. The message names the folder.
    static void CheckAll();

private:
    std::string _name;
};

/// A record that the device keeps between runs: one for each type, read when first asked for and written by Save().
///
///     struct LocalSaveTips : LocalSaveSingleton<LocalSaveTips>
///     {
///         static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveTips"; // names the file: never change
///         std::vector<int> shownIds;
///         FIELDS(Record, shownIds)
///     };
template<class T>
class LocalSaveSingleton : public Record
{
public:
    static T& Instance()
    {
        if (!_loaded)
            Load();
        return Stored();
    }

    /// A record that cannot be written stays in memory, and the next save tries again. No page stops for it.
    static void Save() { File().Write(RecordTypeOf<T>(), &Instance()); }

    /// For what the player would lose: throws LocalSaveError when the record cannot be written.
    static void SaveOrThrow()
    {
        if (!File().Write(RecordTypeOf<T>(), &Instance()))
            throw LocalSaveError(std::string(T::TypeName) + " could not be written");
    }

    /// Reads the record again, in place of what memory holds. When that fails, all stays as it was.
    static void Load()
    {
        T record;
        const auto content = File().Read(RecordTypeOf<T>(), &record, Renew);
        Stored() = std::move(record);
        _loaded = true;
        if (content == LocalSaveFile::Content::Restored || content == LocalSaveFile::Content::Damaged)
            Save();
    }

    /// Deletes the record from the device; the next access gives a fresh one.
    static void Reset()
    {
        File().Delete();
        Forget();
    }

    /// Drops what memory holds, so that the next access reads the files.
    static void Forget() { _loaded = false; }

private:
    static const LocalSaveFile& File()
    {
        static const LocalSaveFile file(T::TypeName);
        return file;
    }
    // The object stays where it is for good, so that a reference from before a Load or Reset stays sound.
    static T& Stored()
    {
        static T record;
        return record;
    }
    static void Renew(void* record) { *static_cast<T*>(record) = T(); }

    inline static bool _loaded = false;
};
